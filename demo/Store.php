<?php

declare(strict_types=1);

// What the account keeps: records as the XML that came, beside their IDs and times, and a few values.
final class Store
{
    private PDO $database;

    public function __construct(public readonly string $folder)
    {
        $this->database = new PDO("sqlite:$folder/service.db", options: [PDO::ATTR_PERSISTENT => true]);
        $version = $this->one('PRAGMA user_version');
        if ($version === 0) {
            $this->database->exec('PRAGMA journal_mode = WAL');
            $this->database->exec(
                'CREATE TABLE records (kind TEXT, studio INTEGER, id INTEGER, xml TEXT, modified INTEGER,
                     deleted INTEGER DEFAULT 0, PRIMARY KEY (kind, studio, id)) WITHOUT ROWID;
                 CREATE INDEX changed ON records (kind, studio, deleted, modified, id);
                 CREATE TABLE numbers (name TEXT PRIMARY KEY, value INTEGER);
                 CREATE TABLE calls (name TEXT);
                 CREATE TABLE troubles (kind TEXT, operation TEXT, every INTEGER, times INTEGER, seen INTEGER);'
            );
        }
        if ($version < 2) {
            $this->whole($this->separatePayments(...));
        }
        // Nothing here outlives the machine, but a lot is asked.
        $this->database->exec('PRAGMA synchronous = OFF');
    }

    // The payments of a sale, each of which names it, once stood in the sale's text.
    private function separatePayments(): void
    {
        $this->database->exec('ALTER TABLE records ADD sale INTEGER DEFAULT 0;
            CREATE INDEX payments ON records (studio, sale) WHERE sale > 0;');
        $sales = $this->run("SELECT studio, id, xml, modified, deleted FROM records WHERE kind = 'Invoice'");
        foreach ($sales->fetchAll(PDO::FETCH_NUM) as [$studio, $id, $xml, $modified, $deleted]) {
            foreach (simplexml_load_string($xml)->LedgerEntries->LedgerEntry ?? [] as $payment) {
                $this->run("INSERT OR REPLACE INTO records VALUES ('LedgerEntry', ?, ?, ?, ?, ?, ?)",
                    $studio, (int) $payment->entryID, $payment->asXML(), $modified, $deleted, $id);
            }
            $this->run("UPDATE records SET xml = ? WHERE kind = 'Invoice' AND studio = ? AND id = ?",
                preg_replace('#<LedgerEntries>.*</LedgerEntries>#s', '<LedgerEntries/>', $xml), $studio, $id);
        }
        $this->database->exec('PRAGMA user_version = 2');
    }

    public function run(string $text, mixed ...$values): PDOStatement
    {
        $statement = $this->database->prepare($text);
        foreach (array_values($values) as $place => $value) {
            $statement->bindValue($place + 1, $value, is_int($value) ? PDO::PARAM_INT : PDO::PARAM_STR);
        }
        $statement->execute();
        return $statement;
    }

    public function one(string $text, mixed ...$values): mixed
    {
        $value = $this->run($text, ...$values)->fetchColumn();
        return $value === false ? null : $value;
    }

    public function number(string $name): int
    {
        return $this->one('SELECT value FROM numbers WHERE name = ?', $name) ?? 0;
    }

    public function setNumber(string $name, int $value): void
    {
        $this->run('INSERT OR REPLACE INTO numbers VALUES (?, ?)', $name, $value);
    }

    // What an operation is to answer: a code and a message.
    public function told(string $operation): string
    {
        return (string) @file_get_contents("$this->folder/$operation.xml");
    }

    public function tell(string $operation, string $answer): void
    {
        file_put_contents("$this->folder/" . basename($operation) . '.xml', $answer);
    }

    public function nextID(): int
    {
        $this->setNumber('lastID', $id = $this->number('lastID') + 1);
        return $id;
    }

    // Milliseconds since 1970. A test may have moved the clock, or have it go in steps.
    public function now(): int
    {
        $now = (int) (microtime(true) * 1000) + $this->number('clockAhead');
        return $now - $now % max(1, $this->number('clockStep'));
    }

    // Everything in the function happens, or nothing.
    public function whole(callable $work): mixed
    {
        $this->database->beginTransaction();
        try {
            $result = $work();
            $this->database->commit();
            return $result;
        } catch (Throwable $fault) {
            $this->database->rollBack();
            throw $fault;
        }
    }
}
