<?php

declare(strict_types=1);

// The records of one kind and one studio. A sale's payments are entries of the books, too: each is a record of its own
// and stands in its sale whenever that is read.
final class Records
{
    private readonly array $about;

    // An unnumbered service calls the payments in its sales what the devices called them that sent them.
    public function __construct(
        private readonly Store $store,
        private readonly string $kind,
        private readonly int $studio,
        private readonly bool $unnumbered = false,
    ) {
        $this->about = (KINDS[$kind] ?? []) + ['local' => 'localID', 'modified' => 'modifiedOn', 'deleted' => 'deletedOn'];
    }

    public function count(bool $deleted, int $since): int
    {
        return $this->store->one("SELECT COUNT(*) {$this->after($deleted)}", $this->kind, $this->studio, $since);
    }

    // All live ones, or those that have ended.
    public function all(bool $deleted): string
    {
        return $this->read('SELECT id, xml FROM records WHERE kind = ? AND studio = ? AND (deleted > 0) = ? ORDER BY id',
            $this->kind, $this->studio, (int) $deleted);
    }

    public function page(bool $deleted, int $since, int $start, int $count): string
    {
        $time = $deleted ? 'deleted' : 'modified';
        // Only the index is read up to the start.
        return $this->read(
            "SELECT id, xml FROM (SELECT kind, studio, id {$this->after($deleted)} ORDER BY $time, id LIMIT ? OFFSET ?)
             JOIN records USING (kind, studio, id) ORDER BY $time, id",
            $this->kind, $this->studio, $since, $count, $start
        );
    }

    private function after(bool $deleted): string
    {
        return 'FROM records WHERE kind = ? AND studio = ? AND ' . ($deleted ? 'deleted > ?' : 'deleted = 0 AND modified > ?');
    }

    private function read(string $text, mixed ...$values): string
    {
        $found = $this->store->run($text, ...$values)->fetchAll(PDO::FETCH_KEY_PAIR);
        return implode('', array_map($this->whole(...), array_keys($found), $found));
    }

    private function whole(int $id, string $xml): string
    {
        if ($this->kind !== 'Invoice') {
            return $xml;
        }
        $payments = array_filter($this->payments($id), fn ($payment) => $payment['deleted'] === 0);
        return str_replace('<LedgerEntries/>',
            '<LedgerEntries>' . implode('', array_map($this->asNamed(...), $payments)) . '</LedgerEntries>', $xml);
    }

    private function asNamed(array $payment): string
    {
        if (!$this->unnumbered) {
            return $payment['xml'];
        }
        $element = $this->parsed($payment['xml']);
        $this->set($element, 'entryID', (int) $this->text($element, 'localID'));
        $this->set($element, 'localID', 0);
        return $element->ownerDocument->saveXML($element);
    }

    private function payments(int $sale): array
    {
        return $this->store->run('SELECT id, xml, deleted FROM records WHERE studio = ? AND sale > 0 AND sale = ? ORDER BY id',
            $this->studio, $sale)->fetchAll(PDO::FETCH_UNIQUE);
    }

    public function delete(string $xml): string
    {
        $id = (int) $this->text($this->parsed($xml), $this->about['id']);
        if ($this->store->one('SELECT deleted FROM records WHERE kind = ? AND studio = ? AND id = ?', $this->kind, $this->studio, $id) !== 0) {
            throw new Refusal("There is no $this->kind $id", 3);
        }
        return $this->write($xml, deletes: true);
    }

    // Puts a text into one field of a record that is there.
    public function type(int $id, string $field, string $text): void
    {
        $xml = $this->store->one('SELECT xml FROM records WHERE kind = ? AND studio = ? AND id = ? AND deleted = 0', $this->kind, $this->studio, $id);
        if ($xml !== null) {
            $record = $this->parsed($xml);
            $this->set($record, $field, $text);
            $this->write($record->ownerDocument->saveXML($record));
        }
    }

    // Stores the record as it came, but for its IDs and times; gives what is stored.
    public function write(string $xml, bool $deletes = false, int $sale = 0): string
    {
        $record = $this->parsed($xml);
        $sentID = (int) $this->text($record, $this->about['id']);
        $id = $sentID > 0 ? $sentID : $this->store->nextID();
        $now = $this->store->now();
        $this->set($record, $this->about['id'], $id);
        $this->set($record, $this->about['local'], $sentID > 0 ? 0 : $sentID);
        $this->set($record, $this->about['modified'], $now);
        $this->set($record, $this->about['deleted'], $deletes ? $now : 0);
        foreach (NESTED_IDS as $name => $idName) {
            foreach ($record->getElementsByTagName($name) as $nested) {
                if ((int) $this->text($nested, $idName) < 0) {
                    $this->set($nested, $idName, $this->store->nextID());
                }
            }
        }
        if ($this->kind === 'Invoice') {
            $this->number($record, $id);
            $this->keepPayments($record, $id, $deletes);
        }
        $this->checkReferences($record, $sentID, $id);
        $stored = $record->ownerDocument->saveXML($record);
        $this->store->run(
            'INSERT INTO records VALUES (?, ?, ?, ?, ?, ?, ?) ON CONFLICT DO UPDATE
             SET xml = excluded.xml, modified = excluded.modified, deleted = excluded.deleted',
            $this->kind, $this->studio, $id, $stored, $now, $deletes ? $now : 0, $sale
        );
        // IDs that a studio brings along are never given again.
        $this->store->setNumber('lastID', max($id, $this->store->number('lastID')));
        return $this->whole($id, $stored);
    }

    // A sale that has no number yet gets the next one.
    private function number(DOMElement $sale, int $id): void
    {
        if ((int) $this->text($sale, 'invoiceNumber') === 0) {
            $known = $this->store->one("SELECT xml FROM records WHERE kind = 'Invoice' AND studio = ? AND id = ?", $this->studio, $id);
            $number = $known ? (int) $this->text($this->parsed($known), 'invoiceNumber') : 0;
            $this->set($sale, 'invoiceNumber', $number ?: $this->store->number("lastSale$this->studio") + 1);
        }
        $this->store->setNumber("lastSale$this->studio",
            max((int) $this->text($sale, 'invoiceNumber'), $this->store->number("lastSale$this->studio")));
    }

    // Adds or changes those that come with a sale and keeps the others. They go with their sale and come back with it;
    // one that was deleted by itself stays so, whatever an old copy of the sale says.
    private function keepPayments(DOMElement $sale, int $id, bool $deletes): void
    {
        $entries = new Records($this->store, 'LedgerEntry', $this->studio);
        $list = $this->child($sale, 'LedgerEntries') ?? $sale->appendChild(new DOMElement('LedgerEntries'));
        $sent = $deletes ? [] : iterator_to_array($list->getElementsByTagName('LedgerEntry'));
        while ($list->firstChild) {
            $list->firstChild->remove();
        }
        $saleDeleted = $this->store->one("SELECT deleted FROM records WHERE kind = 'Invoice' AND studio = ? AND id = ?",
            $this->studio, $id) ?: INF;
        $known = $this->payments($id);
        $gone = array_filter($known, fn ($payment) => $payment['deleted'] > 0 && $payment['deleted'] < $saleDeleted);
        foreach (array_diff_key($known, $gone) as $payment) {
            if (($payment['deleted'] > 0) !== $deletes) {
                $entries->write($payment['xml'], $deletes);
            }
        }
        foreach ($sent as $payment) {
            if ($this->unnumbered && (int) $this->text($payment, 'entryID') <= 0) {
                $same = array_filter(array_diff_key($known, $gone), fn ($other) => $this->isSamePayment($payment, $this->parsed($other['xml'])));
                $this->set($payment, 'entryID', array_key_first($same) ?? 0);
            }
            $paymentID = (int) $this->text($payment, 'entryID');
            if (!isset($gone[$paymentID])) {
                $entries->write($sale->ownerDocument->saveXML($payment), sale: $id);
            }
            unset($known[$paymentID]); // it is no other one, too
        }
    }

    private function isSamePayment(DOMElement $one, DOMElement $other): bool
    {
        $says = fn ($payment) => array_map(fn ($name) => $this->text($payment, $name), ['dateOccurred', 'amount', 'forRevenue']);
        return $says($one) === $says($other);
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

    private function parsed(string $xml): DOMElement
    {
        $document = new DOMDocument();
        if (!@$document->loadXML($xml)) {
            throw new Refusal('The record is not well-formed');
        }
        return $document->documentElement;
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

    private function set(DOMElement $element, ?string $name, int|string $value): void
    {
        if ($name !== null) {
            $child = $this->child($element, $name) ?? $element->appendChild(new DOMElement($name));
            $child->textContent = (string) $value;
        }
    }
}
