<?php

declare(strict_types=1);

// What goes wrong on order, so that a client can show what it does about it.
final class Troubles
{
    public const KINDS = [
        'refuse',  // the answer has a code and a text
        'fault',   // a SOAP fault
        'slow',    // the answer takes five seconds
        'cut',     // the work is done, the answer breaks off
        'lost',    // the request is lost before anything is done
        'garbage', // a page of HTML instead of an answer, as a hotspot sends it
        'moved',   // the call is sent to another place
        'empty',   // a success without a record
    ];

    public function __construct(private readonly Store $store)
    {
    }

    // Hits every n-th call of the operation, or of all; `times` times, or for ever.
    public function order(string $kind, string $operation, int $every, int $times): void
    {
        if (!in_array($kind, self::KINDS, true)) {
            throw new Refusal("There is no trouble called $kind");
        }
        $this->store->run('INSERT INTO troubles VALUES (?, ?, ?, ?, 0)', $kind, $operation, max(1, $every), $times ?: -1);
    }

    // What hits this call, or nothing.
    public function hitting(string $operation): ?string
    {
        $this->store->run("UPDATE troubles SET seen = seen + 1 WHERE operation IN (?, '')", $operation);
        $hit = $this->store->run(
            "SELECT rowid, kind FROM troubles WHERE operation IN (?, '') AND seen % every = 0 AND times <> 0 LIMIT 1",
            $operation
        )->fetch(PDO::FETCH_ASSOC);
        if (!$hit) {
            return null;
        }
        $this->store->run('UPDATE troubles SET times = times - 1 WHERE rowid = ?', $hit['rowid']);
        return $hit['kind'];
    }
}
