<?php

// Answers one request: a service's description or call, a file, or a wish of whoever runs the demo.

declare(strict_types=1);

require 'services.php';
require 'description.php';
require 'Store.php';
require 'Records.php';
require 'Troubles.php';
require 'Account.php';

$store = new Store(getenv('KESTROW_DEMO_FOLDER'));
$path = rawurldecode(parse_url($_SERVER['REQUEST_URI'], PHP_URL_PATH));
$isRead = $_SERVER['REQUEST_METHOD'] === 'GET';

// An answer that is empty, or doesn't say its length, can get lost on its way to a client that is quicker than
// its network library.
function answer(string $content, int $status = 200): void
{
    http_response_code($status);
    header('Content-Length: ' . strlen($content));
    echo $content;
}

// Ends the connection in the middle of what was announced.
function breakOff(string $begun): never
{
    header('Content-Length: ' . strlen($begun) + 1000);
    exit($begun);
}

// Lets happen to a request what was ordered for it. Gives the kinds of trouble that need its answer, or ''; null
// when it has had its answer.
function strike(Store $store, string $operation): ?string
{
    switch ($trouble = (new Troubles($store))->hitting($operation)) {
        case 'lost':
            breakOff('');
        case 'slow':
            sleep(5);
            return '';
        case 'garbage':
            header('Content-Type: text/html');
            answer('<!DOCTYPE html><html><head><title>Welcome to our hotspot<body><p>Log in &amp; enjoy');
            return null;
        case 'moved':
            header("Location: http://{$_SERVER['HTTP_HOST']}{$_SERVER['REQUEST_URI']}");
            answer('It is elsewhere', 307);
            return null;
        default:
            return $trouble ?? '';
    }
}

// Lets a colleague type what waits for this moment, say "before Task edit", or for any.
function passMoment(Store $store, string $moment = ''): void
{
    $typed = json_decode($store->told('colleague'), true);
    if ($typed && ($moment === '' || $typed['moment'] === $moment)) {
        $store->tell('colleague', '');
        $store->whole(fn () => (new Records($store, $typed['kind'], (int) $typed['studio']))
            ->type((int) $typed['id'], $typed['field'], $typed['text']));
    }
}

function soap(Store $store, string $path, string $file, bool $describes): void
{
    $documentForm = str_contains($path, '/document/');
    $endpoint = "http://{$_SERVER['HTTP_HOST']}$path";
    $description = description($file, $endpoint, $documentForm);
    header('Content-Type: text/xml; charset=utf-8');
    if ($describes) {
        answer($description);
        return;
    }
    // Named after the operation in both forms.
    $request = file_get_contents('php://input');
    $operation = preg_match('/<(?:[\w-]+:)?Body[^>]*>\s*<(?:[\w-]+:)?(\w+)/', $request, $found) ? $found[1] : '';
    $store->run('INSERT INTO calls VALUES (?)', "$file $operation");
    $trouble = strike($store, $operation);
    if ($trouble === null) {
        return;
    }
    $server = new SoapServer('data://text/xml;base64,' . base64_encode($description), ['cache_wsdl' => WSDL_CACHE_MEMORY]);
    if ($trouble === 'fault') {
        $server->fault('Server', 'The service is being looked after');
        return;
    }
    $has = fn ($habit) => str_contains($path, "/$habit/") || $store->number($habit) > 0;
    $server->setObject(new Account($store, $file, $documentForm, $has('sparse'), $has('unnumbered'), $trouble));
    $call = kindServedBy($file) . " $operation";
    passMoment($store, "before $call");
    ob_start();
    $server->handle($request);
    passMoment($store, "after $call");
    $answer = ob_get_clean();
    if ($trouble === 'cut') {
        breakOff(substr($answer, 0, intdiv(strlen($answer), 2)));
    }
    answer($answer);
}

function storedFile(Store $store, string $name, bool $isRead): void
{
    $stored = "$store->folder/files/" . rawurlencode($name);
    $trouble = strike($store, $isRead ? 'getFile' : 'putFile');
    if ($trouble === null) {
        return;
    }
    if ($trouble === 'refuse') {
        answer('This is refused', 403);
    } elseif (!$isRead) {
        @mkdir(dirname($stored));
        file_put_contents($stored, fopen('php://input', 'r'));
        header('Content-Type: text/plain');
        answer('Stored');
    } elseif ($trouble === 'cut') {
        breakOff(file_get_contents($stored, length: intdiv(filesize($stored), 2)));
    } elseif (is_file($stored)) {
        header('Content-Type: application/octet-stream');
        header('Content-Length: ' . filesize($stored));
        readfile($stored);
    } else {
        answer('There is no such file', 404);
    }
}

// What a person or a test asks of the demo itself.
function wish(Store $store, string $wish, bool $isRead): string
{
    $about = $_GET + ['studio' => 1, 'kind' => '', 'operation' => '', 'every' => 1, 'times' => 0, 'ahead' => 0,
        'step' => 1, 'sparse' => 0, 'unnumbered' => 0, 'id' => 0, 'field' => '', 'moment' => ''];
    switch ($wish . ($isRead ? '' : '!')) {
        case 'records': // all live ones, or those that have ended
            $records = new Records($store, $about['kind'], (int) $about['studio']);
            return '<records>' . $records->all(isset($about['deleted'])) . '</records>';
        case 'records!': // stores those that come, as if a colleague had written them
            $given = new DOMDocument();
            $given->loadXML(file_get_contents('php://input'));
            $store->whole(function () use ($store, $given, $about) {
                foreach ($given->documentElement->childNodes as $record) {
                    if ($record instanceof DOMElement) {
                        (new Records($store, $record->nodeName, (int) $about['studio']))
                            ->write($given->saveXML($record), isset($about['deleted']));
                    }
                }
            });
            return 'Stored';
        case 'colleague!': // types a text into a record at the moment of a call, or else when peace comes
            $store->tell('colleague', json_encode($about + ['text' => file_get_contents('php://input')]));
            return 'Understood';
        case 'answer!': // of an operation that the demo has no work for
            $store->tell($about['operation'], file_get_contents('php://input'));
            return 'Kept';
        case 'calls': // since the last time that they were forgotten
            return implode("\n", $store->run('SELECT name FROM calls')->fetchAll(PDO::FETCH_COLUMN));
        case 'calls!':
            $store->run('DELETE FROM calls');
            return 'Forgotten';
        case 'clock!':
            $store->setNumber('clockAhead', (int) $about['ahead']);
            $store->setNumber('clockStep', (int) $about['step']);
            return 'Moved';
        case 'habits!': // for whoever calls; one alone gets them by its address, "/sparse/api/..."
            foreach (['sparse', 'unnumbered'] as $habit) {
                $store->setNumber($habit, (int) $about[$habit]);
            }
            return 'Taken on';
        case 'trouble!':
            (new Troubles($store))->order($about['kind'], $about['operation'], (int) $about['every'], (int) $about['times']);
            return 'Ordered';
        case 'peace!':
            $store->run('DELETE FROM troubles');
            passMoment($store);
            return 'Ended';
        default:
            return "Nobody knows about $wish";
    }
}

if (preg_match('~/(?:api/[^/]+|webservices)/(\w+)\.php$~', $path, $found) && operationsOf($found[1])) {
    soap($store, $path, $found[1], $isRead);
} elseif (preg_match('~^/files/(.+)$~', $path, $found)) {
    storedFile($store, $found[1], $isRead);
} elseif (preg_match('~^/demo/(\w+)$~', $path, $found)) {
    answer(wish($store, $found[1], $isRead));
} else {
    answer('There is nothing here', 404);
}
