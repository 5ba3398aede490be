<?php

declare(strict_types=1);

// The records of one kind and one studio.
final class Records
{
    private readonly array $about;

    public function __construct(private readonly Store $store, private readonly string $kind, private readonly int $studio)
    {
        $this->about = KINDS[$kind] + ['local' => 'localID', 'modified' => 'modifiedOn', 'deleted' => 'deletedOn'];
    }

    public function count(bool $deleted, int $since): int
    {
        return $this->store->one("SELECT COUNT(*) {$this->after($deleted)}", $this->kind, $this->studio, $since);
    }

    public function page(bool $deleted, int $since, int $start, int $count): string
    {
        $time = $deleted ? 'deleted' : 'modified';
        // Only the index is read up to the start.
        return implode('', $this->store->run(
            "SELECT xml FROM (SELECT kind, studio, id {$this->after($deleted)} ORDER BY $time, id LIMIT ? OFFSET ?)
             JOIN records USING (kind, studio, id) ORDER BY $time, id",
            $this->kind, $this->studio, $since, $count, $start
        )->fetchAll(PDO::FETCH_COLUMN));
    }

    private function after(bool $deleted): string
    {
        return 'FROM records WHERE kind = ? AND studio = ? AND ' . ($deleted ? 'deleted > ?' : 'deleted = 0 AND modified > ?');
    }

    // Stores the record as it came, but for its IDs and times; gives what is stored.
    public function write(string $xml, bool $deletes = false): string
    {
        $document = new DOMDocument();
        if (!@$document->loadXML($xml)) {
            throw new Refusal('The record is not well-formed');
        }
        $record = $document->documentElement;
        $sentID = (int) $this->text($record, $this->about['id']);
        $id = $sentID > 0 ? $sentID : $this->store->nextID();
        $now = $this->store->now();
        $this->set($record, $this->about['id'], $id);
        $this->set($record, $this->about['local'], $sentID > 0 ? 0 : $sentID);
        $this->set($record, $this->about['modified'], $now);
        $this->set($record, $this->about['deleted'], $deletes ? $now : 0);
        foreach (NESTED_IDS as $name => $idName) {
            foreach ($record->getElementsByTagName($name) as $nested) {
                $nestedID = (int) $this->text($nested, $idName);
                if ($nestedID < 0) {
                    $this->set($nested, $idName, $this->store->nextID());
                    $this->set($nested, $name === 'LedgerEntry' ? 'localID' : null, $nestedID);
                }
            }
        }
        $this->checkReferences($record, $sentID, $id);
        $stored = $document->saveXML($record);
        $this->store->run('INSERT OR REPLACE INTO records VALUES (?, ?, ?, ?, ?, ?)',
            $this->kind, $this->studio, $id, $stored, $now, $deletes ? $now : 0);
        // IDs that a studio brings along are never given again.
        $this->store->setNumber('lastID', max($id, $this->store->number('lastID')));
        return $stored;
    }

    // A device's own ID means nothing here, but for the record's own, which its rows may name.
    private function checkReferences(DOMElement $record, int $sentID, int $id): void
    {
        foreach ($record->getElementsByTagName('*') as $element) {
            $named = in_array($element->nodeName, REFERENCES, true) ? (int) $element->textContent : 0;
            if ($named >= -1 || $named === -10) { // none
                continue;
            }
            if ($named !== $sentID || !in_array($element->nodeName, [$this->about['id'], 'packageID'], true)) {
                throw new Refusal("$this->kind $sentID refers to $element->nodeName $named, which isn't known here");
            }
            $element->textContent = (string) $id;
        }
    }

    private function child(DOMElement $element, string $name): ?DOMElement
    {
        foreach ($element->childNodes as $child) {
            if ($child->nodeName === $name) {
                return $child;
            }
        }
        return null;
    }

    private function text(DOMElement $element, string $name): string
    {
        return $this->child($element, $name)?->textContent ?? '';
    }

    private function set(DOMElement $element, ?string $name, int $value): void
    {
        if ($name !== null) {
            $child = $this->child($element, $name) ?? $element->appendChild(new DOMElement($name));
            $child->textContent = (string) $value;
        }
    }
}
