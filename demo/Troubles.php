<?php

declare(strict_types=1);

// What goes wrong on order, so that a client can show what it does about it.
final class Troubles
{
    public const KINDS = [
        'refuse',   // the answer has a code and a text
        'fault',    // a SOAP fault
        'slow',     // the answer takes five seconds
        'cut',      // the work is done, the answer breaks off
        'lost',     // the request is lost before anything is done
        'garbage',  // a page of HTML instead of an answer, as a hotspot sends it
        'moved',    // the call is sent to another place
        'empty',    // a success without a record
        'half',     // a success with half a record
        'miscount', // more records than there can be
    ];

    public function __construct(private readonly Store $store)
    {
    }

    // Hits one call in `every` of the operation, or of all, in no order that a client could fall in with; `times`
    // times, or for ever. The file host's operations are "getFile" and "putFile".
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
        $waiting = $this->store->run(
            "SELECT rowid, kind, every, seen FROM troubles WHERE operation IN (?, '') AND times <> 0", $operation
        )->fetchAll(PDO::FETCH_ASSOC);
        $hits = array_filter($waiting, fn ($trouble) => crc32("$trouble[kind] $trouble[seen]") % $trouble['every'] === 0);
        $hit = reset($hits);
        if (!$hit) {
            return null;
        }
        $this->store->run('UPDATE troubles SET times = times - 1 WHERE rowid = ?', $hit['rowid']);
        return $hit['kind'];
    }
}
