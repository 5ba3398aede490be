<?php

declare(strict_types=1);

// What the service says no to, with its code.
final class Refusal extends Exception
{
    public function __construct(string $message, int $code = 1)
    {
        parent::__construct($message, $code);
    }
}

// Without the line that declares a document.
function markup(SimpleXMLElement $element): string
{
    $node = dom_import_simplexml($element);
    return $node->ownerDocument->saveXML($node);
}

// Answers the operations. Each method gives the markup of the answer's message.
final class Account
{
    // A sparse service leaves out what devices note for themselves, answers uploads without lists, and sends records
    // as text. An unnumbered one gives the payments in its sales no IDs.
    public function __construct(
        private readonly Store $store,
        private readonly string $file,
        private readonly bool $documentForm,
        private readonly bool $sparse,
        private readonly bool $unnumbered,
        private readonly ?string $trouble,
    ) {
    }

    public function __call(string $operation, array $given): mixed
    {
        [$method, $arguments] = operationsOf($this->file)[$operation];
        if ($method === 'told') {
            $answer = "<answer><operation>$operation</operation>{$this->store->told($operation)}</answer>";
            return $this->documentForm ? ['return' => $answer] : $answer;
        }
        if ($this->documentForm) {
            $given = array_map(fn ($name) => $given[0]->$name, array_keys($arguments));
        }
        try {
            if ($this->trouble === 'refuse') {
                throw new Refusal('The service refuses this', 5);
            }
            [$code, $message] = [0, $this->store->whole(fn () => $this->$method(...$given))];
            if ($this->trouble === 'empty') {
                $message = '';
            } elseif ($this->trouble === 'miscount') {
                $message = (string) 0x7fffffff;
            } elseif ($this->trouble === 'half') {
                $message = htmlspecialchars(substr($message, 0, intdiv(strlen($message), 2)), ENT_XML1 | ENT_SUBSTITUTE);
            }
        } catch (Refusal $refusal) {
            [$code, $message] = [$refusal->getCode(), htmlspecialchars($refusal->getMessage(), ENT_XML1)];
        }
        $answer = "<answer><operation>$operation</operation><code>$code</code><message>$message</message></answer>";
        return $this->documentForm ? ['return' => $answer] : $answer;
    }

    private function records(int $studio): Records
    {
        return new Records($this->store, kindServedBy($this->file), $studio, $this->unnumbered);
    }

    private function sent(string $records, bool $answersUpload = false): string
    {
        if (!$this->sparse || $records === '') {
            return $records;
        }
        $document = new DOMDocument();
        $document->loadXML("<records>$records</records>");
        foreach (iterator_to_array($document->getElementsByTagName('*')) as $element) {
            $lists = $answersUpload ? KINDS[$element->parentNode->nodeName]['lists'] ?? [] : [];
            if (in_array($element->nodeName, [...LOCAL_FIELDS, ...$lists], true)) {
                $element->remove();
            }
        }
        return htmlspecialchars($document->saveXML($document->documentElement), ENT_XML1);
    }

    private function countChanged(int $studio, float $since): string
    {
        return (string) $this->records($studio)->count(false, (int) $since);
    }

    private function countDeleted(int $studio, float $since): string
    {
        return (string) $this->records($studio)->count(true, (int) $since);
    }

    private function pageChanged(int $studio, float $since, int $start, int $count): string
    {
        return $this->sent($this->records($studio)->page(false, (int) $since, $start, $count));
    }

    private function pageDeleted(int $studio, float $since, int $start, int $count): string
    {
        return $this->sent($this->records($studio)->page(true, (int) $since, $start, $count));
    }

    private function write(int $studio, string $record): string
    {
        return $this->sent($this->records($studio)->write($record), true);
    }

    private function delete(int $studio, string $record): string
    {
        return $this->sent($this->records($studio)->delete($record), true);
    }

    private function time(): string
    {
        return (string) $this->store->now();
    }

    // The keys that the file store of this server takes, whatever is signed with them.
    private function fileStoreKeys(): string
    {
        return '<AWSData><first>demo</first><second>demo-secret</second><timestamp>' . $this->store->now()
            . '</timestamp></AWSData>';
    }

    private function studioCalled(string $name): ?SimpleXMLElement
    {
        $studios = $this->store->run("SELECT xml FROM records WHERE kind = 'Studio'")->fetchAll(PDO::FETCH_COLUMN);
        foreach (array_map(simplexml_load_string(...), $studios) as $studio) {
            if (strcasecmp((string) $studio->studioName, $name) === 0) {
                return $studio;
            }
        }
        return null;
    }

    private function login(string $business, string $username, string $password): string
    {
        $studio = $this->studioCalled($business);
        $users = $this->store->run("SELECT xml FROM records WHERE kind = 'User' AND studio = ? AND deleted = 0",
            (int) $studio?->studioID)->fetchAll(PDO::FETCH_COLUMN);
        foreach (array_map(simplexml_load_string(...), $users) as $user) {
            if ($username !== '' && strcasecmp((string) $user->username, $username) === 0
                && (string) $user->password === $password) {
                return '<Login>' . markup($user) . markup($studio) . '<authenticated>true</authenticated></Login>';
            }
        }
        throw new Refusal('Unknown business, username or password');
    }

    private function signUp(string $studio, string $password): string
    {
        $given = simplexml_load_string($studio);
        $name = (string) $given->studioName;
        if ($name === '' || (string) $given->studioContactEmail === '' || $password === '') {
            throw new Refusal('A required field is empty');
        }
        if ($this->studioCalled($name)) {
            throw new Refusal("There is a business called $name already", 2);
        }
        $made = simplexml_load_string((new Records($this->store, 'Studio', 0))->write($studio));
        $user = new SimpleXMLElement('<User><userID>0</userID></User>');
        $user->username = $name;
        $user->password = $password;
        $user->email = (string) $given->studioContactEmail;
        $user->Role->roleID = $this->store->nextID();
        $user->Role->name = 'Administrator';
        $user->Role->permissions = '<permissions/>';
        (new Records($this->store, 'User', (int) $made->studioID))->write($user->asXML());
        return '';
    }

    private function onlineFile(int $studio, string $file): string
    {
        $image = simplexml_load_string($file)->Image;
        $image->photoID = $this->store->nextID();
        return markup($image);
    }

    private function latestTimeCard(int $studio, int $user): string
    {
        return $this->store->one("SELECT xml FROM records WHERE kind = 'TimeCard' AND studio = ? AND deleted = 0
            AND xml LIKE ? ORDER BY id DESC LIMIT 1", $studio, "%<userID>$user</userID>%") ?? '';
    }

    private function clockIn(int $studio): string
    {
        return $this->keepTimeCard($studio, $this->store->nextID(), 0);
    }

    // Answers with the card as it was until now.
    private function clockOut(int $studio): string
    {
        return preg_replace('#<timeOut>\d+#', '<timeOut>0', $this->keepTimeCard($studio, 0, $this->store->now()));
    }

    // The card stands in the request as an element, not as text.
    private function keepTimeCard(int $studio, int $newID, int $ended): string
    {
        $request = new DOMDocument();
        $request->loadXML(file_get_contents('php://input'));
        $element = $request->getElementsByTagName('TimeCard')->item(0) ?? throw new Refusal('There is no time card');
        $card = simplexml_import_dom($element);
        if ($newID !== 0) {
            $card->timeCardID = $newID;
        }
        $xml = $request->saveXML($element);
        $this->store->run("INSERT OR REPLACE INTO records VALUES ('TimeCard', ?, ?, ?, ?, ?, 0)",
            $studio, (int) $card->timeCardID, $xml, $this->store->now(), $ended);
        return $xml;
    }
}
