<?php

// Fills a new account with a studio that looks like a real one, around today: php studio.php SEED-DATABASE. On later
// days it brings the studio up to date. The folder for its data stands in KESTROW_DEMO_FOLDER. Log in with
// "Northlight", "ann" and "demo".

declare(strict_types=1);

require 'services.php';
require 'Store.php';
require 'Records.php';

const STUDIO = 1;
const NAME = 'Northlight';
const TAX = 8.25;

mt_srand(2027); // the same studio each time
$store = new Store(getenv('KESTROW_DEMO_FOLDER'));
$nextID = 100;

// Markup from an array: a list of records stands as [[name, values], ...], or [name, values, type] where an attribute
// tells them apart.
function markupOf(string $name, array $values, string $type = ''): string
{
    $inner = '';
    foreach ($values as $key => $value) {
        $inner .= match (true) {
            is_int($key) => markupOf(...$value),
            is_array($value) => markupOf($key, $value),
            default => "<$key>" . htmlspecialchars(is_bool($value) ? ($value ? 'true' : 'false') : (string) $value, ENT_XML1) . "</$key>",
        };
    }
    return "<$name" . ($type === '' ? '' : " type=\"$type\"") . ">$inner</$name>";
}

// Stores a record and gives its ID.
function record(string $kind, array $values): int
{
    global $store, $nextID;
    $id = $values[KINDS[$kind]['id']] ?? $nextID++;
    (new Records($store, $kind, $kind === 'Studio' ? 0 : STUDIO))->write(markupOf($kind, [KINDS[$kind]['id'] => $id] + $values));
    return $id;
}

function newID(): int
{
    global $nextID;
    return $nextID++;
}

function any(array $from): mixed
{
    return $from[mt_rand(0, count($from) - 1)];
}

// Milliseconds of a day's hour, in the time zone of this machine.
function at(DateTimeImmutable $day, float $hour): string
{
    return $day->setTime((int) $hour, (int) (($hour - (int) $hour) * 60))->getTimestamp() . '000';
}

date_default_timezone_set(getenv('TZ') ?: trim((string) @file_get_contents('/etc/timezone')) ?: 'UTC');
$today = new DateTimeImmutable('today');

function fill(): array
{
    global $today;
    $studio = ['studioID' => STUDIO, 'studioName' => NAME, 'displayName' => 'Northlight Photography',
        'studioContactFirst' => 'Ann', 'studioContactLast' => 'Lee', 'studioContactEmail' => 'ann@northlight.example',
        'studioStreet' => '12 Elm Street', 'studioCity' => 'Springfield', 'studioState' => 'IL', 'studioZip' => '62701',
        'studioPhone' => '555 0100', 'language' => 'en_US', 'country' => 'United States of America'];
    record('Studio', $studio);

    $rights = fn (array $sections) => '<permissions><permissions><MobileDevices>10</MobileDevices><MobileAccess>'
        . implode('', array_map(fn ($section) => "<$section>1</$section>", $sections))
        . '</MobileAccess></permissions></permissions>';
    $roles = [];
    foreach ([['Administrator', ['Clients', 'Calendar', 'POS', 'Projects', 'Bookkeeping', 'Timecard']],
        ['Photographer', ['Clients', 'Calendar', 'Projects', 'Timecard']]] as [$name, $sections]) {
        $role = ['roleID' => newID(), 'name' => $name, 'permissions' => $rights($sections)];
        record('Role', $role);
        $roles[] = $role;
    }

    $tags = $dateTypes = $organizations = [];
    foreach (['VIP', 'Newborn', 'Wedding', 'Family', 'Business', 'Referred by a friend', 'School', 'Pets'] as $name) {
        $tags[$name] = record('Tag', ['name' => $name]);
    }
    foreach (['Birthday', 'Anniversary', 'Due Date'] as $name) {
        $dateTypes[$name] = record('DateType', ['name' => $name]);
    }
    foreach (['Parent', 'Child', 'Partner', 'Friend', 'Unknown'] as $name) {
        record('RelationshipType', ['name' => $name]);
    }
    foreach ([['Springfield Guild', 'Club'], ['Lincoln High School', 'School'], ['Lakeside Hotel', 'Venue']] as [$name, $type]) {
        $organizations[$name] = record('Organization', ['name' => $name, 'type' => $type, 'city' => 'Springfield',
            'state' => 'IL', 'phone' => '555 02' . mt_rand(10, 99)]);
    }

    $employees = [];
    foreach ([['Ann', 'Lee', 'ann', 0], ['Marco', 'Rossi', 'marco', 1], ['Priya', 'Nair', 'priya', 1], ['Jonas', 'Berg', 'jonas', 1]]
        as [$first, $last, $username, $role]) {
        $employees[] = record('User', ['firstName' => $first, 'lastName' => $last, 'username' => $username,
            'password' => 'demo', 'email' => "$username@northlight.example", 'categoryType' => 'Employee', 'status' => 5,
            'isShownInList' => true, 'Role' => $roles[$role], 'Studio' => $studio]);
    }
    return [$employees, clients($tags, $dateTypes, $organizations)];
}

function clients(array $tags, array $dateTypes, array $organizations): array
{
    global $today;
    $names = ['Ann Adams', 'Maria del Carmen Álvarez-Fuentes de la Vega', 'Bob Baker', 'Bella Bell', 'Cole Carter', 'Zoë Lindqvist',
        'Bob Ray', 'Søren Østergaard', 'Małgorzata Wójcik', 'Nguyễn Thị Hạnh', '美咲 田中', '伟 王', 'Ольга Иванова', 'Γιώργος Παππάς',
        'فاطمة الزهراء', 'דנה כהן', 'आरव शर्मा', '지우 김', 'Siobhán O’Connor', 'François Lefèvre', 'Jürgen Müller', 'Ingrid Nilsen',
        'Luca Bianchi', 'Chiara Conti', 'João Silva', 'Inês Ferreira', 'Dvořák Tomáš', 'Eszter Nagy', 'Ayşe Yılmaz', 'Kwame Mensah',
        'Amara Okafor', 'Tane Ngata', 'Leilani Kealoha', 'Emma Fischer', 'Noah Weber', 'Grace Hopper-Jones', 'Henry Hall', 'Isla Hughes',
        'Jack Irving', 'Kate Jensen', 'Liam Keller', 'Mia Lopez', 'Nora Martin', 'Oscar Nguyen', 'Paula Ortiz', 'Quentin Price',
        'Rosa Quinn', 'Samuel Reed', 'Tara Singh', 'Uma Patel', 'Victor Stone', 'Wendy Turner', 'Xavier Underwood', 'Yara Vance',
        'Zachary Wood', 'Olivia Young', 'Peter Zimmer', 'Ruth Abbott', 'Simon Brooks', 'Theresa Clark'];
    $streets = ['Elm Street', 'Oak Avenue', 'Lake Road', 'Maple Drive', 'Station Street', 'Hill Lane'];
    $clients = [];
    foreach ($names as $i => $name) {
        [$first, $last] = str_starts_with($name, 'Maria') ? ['Maria del Carmen', 'Álvarez-Fuentes de la Vega'] : explode(' ', $name, 2);
        $tag = any(array_keys($tags));
        $id = newID();
        $dates = $i % 2 ? [] : [['UserDate', ['userDateID' => newID(), 'userID' => $id,
            'timestamp' => $today->modify('-' . mt_rand(8000, 18000) . ' days')->getTimestamp() . '000',
            'DateType' => ['dateTypeID' => $dateTypes['Birthday'], 'name' => 'Birthday']]]];
        record('User', ['userID' => $id, 'firstName' => $first, 'lastName' => $last, 'isShownInList' => true,
            'businessName' => $i % 7 === 0 ? "$last & Sons" : '', 'email' => "client$i@example.com", 'categoryType' => 'Customer',
            'prospective' => $i % 6 === 5, 'clientNumber' => 1000 + $i, 'types' => 'Customer',
            'notes' => $i % 5 === 0 ? 'Prefers mornings. Allergic to lilies.' : '',
            'Phones' => [['Phone', ['phoneID' => newID(), 'regionalNumber' => '555 01' . (10 + $i), 'primary' => true], 'cellPhone'],
                ['Phone', ['phoneID' => newID(), 'regionalNumber' => '555 03' . (10 + $i)], 'homePhone']],
            'Addresses' => [['Address', ['addressID' => newID(), 'street' => mt_rand(1, 180) . ' ' . any($streets),
                'city' => 'Springfield', 'state' => 'IL', 'zipCode' => '6270' . mt_rand(1, 9)], 'homeAddress']],
            'Tags' => $i % 3 ? [['UserTag', ['userTagID' => newID(), 'userID' => $id, 'tagID' => $tags[$tag], 'tagName' => $tag]]] : [],
            'Dates' => $dates]);
        $clients[] = ['id' => $id, 'name' => "$first $last", 'last' => $last];
    }
    return $clients;
}

function calendar(array $employees, array $clients): array
{
    global $today;
    $types = $subTypes = $equipment = $locations = [];
    foreach ([['Portrait', '#2f7fc1', 1.0], ['Wedding', '#c0487a', 6.0], ['Newborn', '#d98a1f', 2.0], ['Family', '#3d8f52', 1.5],
        ['Consultation', '#7a5fb5', 0.5], ['Product', '#59707f', 2.0]] as [$name, $color, $hours]) {
        $id = record('SessionType', ['name' => $name, 'parentID' => 0, 'color' => hexdec(substr($color, 1))]);
        $types[] = ['id' => $id, 'name' => $name, 'color' => hexdec(substr($color, 1)), 'hours' => $hours];
    }
    foreach (['In Studio', 'Outdoors', 'Second Shooting'] as $i => $name) {
        $subTypes[] = record('SessionType', ['name' => $name, 'parentID' => $types[$i]['id'], 'color' => $types[$i]['color']]);
    }
    foreach (['Camera A', 'Camera B', 'Flash Kit', 'White Backdrop'] as $i => $name) {
        $equipment[] = ['Equipment', ['equipmentID' => record('Equipment', ['name' => $name, 'sortOrder' => $i]), 'name' => $name]];
    }
    foreach (['Studio 1', 'Studio 2', 'Lakeside Park', 'Town Hall'] as $i => $name) {
        $locations[] = ['Location', ['locationID' => record('Location', ['name' => $name, 'type' => $i < 2 ? 'In Studio' : 'On Location', 'sortOrder' => $i]), 'name' => $name]];
    }
    record('CalendarFilter', ['name' => 'Weddings', 'sessionTypes' => $types[1]['id']]);

    $sessions = [];
    $photographers = array_slice($employees, 0, 4);
    for ($day = $today->modify('-16 days'); $day <= $today->modify('+24 days'); $day = $day->modify('+1 day')) {
        $isSunday = $day->format('N') === '7';
        for ($hour = 9.0, $n = $isSunday ? 0 : mt_rand(2, 5); $n > 0 && $hour < 18; --$n) {
            $type = $day->format('N') === '6' && $n === 2 ? $types[1] : any([$types[0], $types[2], $types[3], $types[4], $types[5]]);
            $client = any($clients);
            $id = record('Session', ['name' => "{$type['name']} {$client['last']}", 'startDateTime' => at($day, $hour),
                'endDateTime' => at($day, min(23.5, $hour + $type['hours'])), 'eventColor' => $type['color'],
                'notes' => $n === 1 ? 'Bring the white backdrop.' : '', 'confirmed' => mt_rand(0, 1),
                'PrimarySessionType' => ['sessionTypeID' => $type['id'], 'name' => $type['name'], 'color' => $type['color']],
                'Photographers' => [['User', ['userID' => any($photographers)]]],
                'Customers' => [['User', ['userID' => $client['id']]]],
                'Equipment' => [any($equipment)], 'Locations' => [any($locations)]]);
            $sessions[] = ['id' => $id, 'client' => $client, 'day' => $day, 'type' => $type['name']];
            $hour += $n % 3 ? $type['hours'] + 0.5 : 0.5; // some overlap
        }
    }
    return $sessions;
}

function catalogue(): array
{
    $products = [];
    foreach ([['Photo', 'Print 8 x 10', 35, 4], ['Photo', 'Print 16 x 20', 95, 14], ['Photo', 'Canvas 24 x 36', 320, 88],
        ['Photo', 'Album, 20 pages', 450, 130], ['Photo', 'Digital files', 250, 0], ['Photo', 'Frame, oak', 120, 45],
        ['Session', 'Portrait session', 180, 0], ['Session', 'Newborn session', 290, 0], ['Session', 'Wedding day', 2400, 0]]
        as [$type, $name, $price, $cost]) {
        $products[] = ['productID' => newID(), 'type' => $type, 'name' => $name, 'price' => $price, 'cost' => $cost,
            'code' => strtoupper(substr(preg_replace('/\W/', '', $name), 0, 5)), 'taxStatus' => $type === 'Session' ? 1 : 0];
        record('Product', end($products));
    }
    foreach ([['Family package', 449, [0, 0, 1, 6]], ['Wedding package', 3150, [3, 4, 8]]] as [$name, $price, $members]) {
        $id = newID();
        $children = [];
        foreach ($members as $i => $member) {
            $children[] = ['PackageProduct', ['packageProductID' => newID(), 'packageID' => $id, 'Product' => $products[$member],
                'quantity' => 1, 'priority' => $i, 'productName' => $products[$member]['name']]];
        }
        record('Product', ['productID' => $id, 'type' => 'Package', 'name' => $name, 'price' => $price, 'packageChildren' => $children]);
    }
    foreach (['Standard' => 1.0, 'Friends of the studio' => 0.85] as $name => $share) {
        $id = newID();
        $entries = [];
        foreach ($products as $i => $product) {
            $entries[] = ['ProductListProduct', ['productListProductID' => newID(), 'productListID' => $id, 'Product' => $product,
                'price' => round($product['price'] * $share, 2), 'cost' => $product['cost'], 'priority' => $i]];
        }
        record('ProductList', ['productListID' => $id, 'name' => $name, 'priority' => 0, 'products' => $entries]);
    }
    return $products;
}

// Gives the payments that are due later: only a backup can carry them.
function sales(array $sessions, array $products, array $employees): array
{
    global $today;
    $accounts = $methods = $instalments = [];
    foreach (['Checking' => 12500, 'Petty Cash' => 300] as $name => $balance) {
        $accounts[] = ['Account', ['accountID' => newID(), 'name' => $name, 'type' => 'BANK', 'paymentDefault' => !$accounts, 'startingBalance' => $balance]];
        record('Account', end($accounts)[1]);
    }
    foreach (['Cash', 'Check', 'Credit Card', 'Bank Transfer'] as $name) {
        $methods[] = ['LedgerEntryType', ['ledgerEntryTypeID' => newID(), 'name' => $name]];
        record('LedgerEntryType', end($methods)[1]);
    }
    $payment = function (string $payer, float $amount, DateTimeImmutable $day, array $more = []) use ($accounts, $methods) {
        $method = any($methods);
        return ['entryID' => newID(), 'dateOccurred' => at($day, 12), 'forRevenue' => true, 'amount' => $amount, 'personOther' => '',
            'entryTypeName' => $method[1]['name'], 'quantity' => 1, $method, $accounts[0], ['LedgerPerson', ['ledgerPersonID' => newID(), 'name' => $payer, 'expense' => false]]] + $more;
    };
    foreach (array_slice($sessions, 0, 48) as $n => $session) {
        $id = newID();
        $lines = [];
        $taxed = $free = 0.0;
        foreach (array_rand($products, mt_rand(2, 4)) as $i => $chosen) {
            $product = $products[$chosen];
            $quantity = $product['type'] === 'Photo' ? mt_rand(1, 3) : 1;
            $product['taxStatus'] ? $free += $quantity * $product['price'] : $taxed += $quantity * $product['price'];
            $lines[] = ['InvoiceProduct', ['invoiceProductID' => newID(), 'invoiceID' => $id, 'quantity' => $quantity, 'invoiceOrder' => $i] + $product];
        }
        $total = round($free + $taxed + round($taxed * TAX / 100, 2), 2);
        $isEstimate = $n % 6 === 5;
        $paid = $isEstimate ? 0 : [1, 1, 0.5, 0, 0.5][$n % 5];
        $payments = $paid ? [['LedgerEntry', $payment($session['client']['name'], round($total * $paid, 2), $session['day'], ['forInvoice' => true])]] : [];
        if ($paid === 0.5) { // the rest in two parts
            foreach ([1, 2] as $month) {
                $amount = $month === 1 ? round($total / 4, 2) : round($total - round($total * 0.5, 2) - round($total / 4, 2), 2);
                $instalments[] = [$id, $amount, at($today->modify("+$month month"), 12)];
            }
        }
        record('Invoice', ['invoiceID' => $id, 'invoiceNumber' => 1041 + $n, 'orderDate' => at($session['day'], 12), 'estimate' => $isEstimate,
            'dueDate' => at($session['day']->modify('+14 days'), 12), 'total' => $total, 'discountType' => 'percentage', 'balance' => round($total * (1 - $paid), 2),
            'firstTaxName' => 'Sales Tax', 'firstTaxValue' => TAX, 'salesTax' => TAX, 'User' => ['userID' => $session['client']['id']],
            'dueDateSession' => ['sessionID' => $session['id']], 'completed' => $paid === 1, 'InvoiceProducts' => $lines, 'LedgerEntries' => $payments,
            'Sessions' => [['Session', ['sessionID' => $session['id']]]], 'Employees' => ['employeeID' => any($employees)]]);
    }
    foreach (['Power Company' => 143.20, 'Studio Rent' => 1850, 'Lens Repair' => 219.99, 'Print Lab' => 612.45, 'Insurance' => 98] as $payee => $amount) {
        record('LedgerEntry', ['forRevenue' => false, 'note' => "$payee, this month"] + $payment($payee, $amount, $today->modify('-' . mt_rand(1, 25) . ' days')));
    }
    return $instalments;
}

// Gives the pipelines as rows, since a first login doesn't bring them otherwise.
function projects(array $sessions, array $employees): array
{
    global $today;
    $pipelines = $rows = [];
    $pipeline = function (string $name, int $parent, int $priority, string $type) use (&$rows) {
        $id = record('WorkflowCategory', ['name' => $name, 'parentID' => $parent, 'priority' => $priority, 'pipelineType' => $type,
            'defaultPipeline' => $parent === 0]);
        $rows[] = ['WorkflowCategoryID' => $id, 'StudioID' => NAME, 'WorkflowCategoryParentID' => $parent, 'WorkflowCategoryName' => $name,
            'WorkflowCategoryPriority' => $priority, 'PipelineType' => $type, 'PipelineDefault' => (int) ($parent === 0)];
        return $id;
    };
    foreach ([['clienttracking', 'New clients', ['Inquiry', 'Meeting', 'Booked']], ['eventtracking', 'Weddings', ['Planned', 'Photographed', 'Edited', 'Delivered']],
        ['ordertracking', 'Orders', ['Ordered', 'At the lab', 'Ready', 'Picked up']], ['projecttracking', 'Projects', ['To do', 'Doing', 'Done']]]
        as $priority => [$type, $name, $stages]) {
        $id = $pipeline($name, 0, $priority + 1, $type);
        foreach ($stages as $i => $stage) {
            $pipelines[$type][] = $pipeline($stage, $id, $i + 1, $type);
        }
    }
    $steps = ["Choose %s's best pictures", "Retouch %s's pictures", "Order %s's prints", 'Call %s'];
    foreach (array_slice($sessions, 20, 14) as $i => $session) {
        $task = fn (string $name, int $parent, int $due, bool $done) => record('Task', ['parentID' => $parent, 'name' => $name,
            'createdOn' => at($session['day'], 10), 'dueOn' => at($today->modify("$due days"), 17), 'completedOn' => $done ? at($today->modify('-1 day'), 15) : '',
            'priority' => mt_rand(1, 5), 'userID' => $session['client']['id'], 'sessionID' => $session['id'], 'employeeID' => any($employees),
            'workflowID' => $parent === 0 ? any($pipelines['projecttracking']) : 0, 'User' => ['userID' => $employees[0]]]);
        $project = $task("{$session['type']} {$session['client']['last']}", 0, $i + 3, false);
        foreach ($steps as $step => $name) {
            $task(sprintf($name, $session['client']['name']), $project, $i - 4 + $step, $step < $i % 4);
        }
    }
    foreach (['Order paper', 'Clean the lenses', 'Renew the insurance'] as $i => $name) {
        record('Task', ['parentID' => -10, 'name' => $name, 'createdOn' => at($today, 8), 'dueOn' => at($today->modify("+$i days"), 17),
            'priority' => 3, 'employeeID' => any($employees), 'User' => ['userID' => $employees[0]]]);
    }
    return $rows;
}

// What the service doesn't exchange record by record comes with the studio's backup.
function backUp(string $seed, array $instalments, array $pipelines): void
{
    global $store;
    $copy = "$store->folder/Kestrow.s3db";
    copy($seed, $copy);
    $database = new PDO("sqlite:$copy");
    $insert = function (string $table, array $row) use ($database) {
        $columns = implode(', ', array_keys($row));
        $database->prepare("INSERT INTO $table ($columns) VALUES (" . implode(', ', array_fill(0, count($row), '?')) . ')')->execute(array_values($row));
    };
    $insert('tblstudios', ['StudioID' => STUDIO, 'StudioName' => NAME, 'StudioDisplayName' => 'Northlight Photography']);
    $insert('tblsettings', ['SettingsID' => 1, 'StudioID' => NAME, 'SalesTax' => TAX,
        'SalesTaxXML' => '<taxSettings><firstTaxName>Sales Tax</firstTaxName><firstTaxValue>' . TAX . '</firstTaxValue></taxSettings>',
        'GeneralXML' => '<general><locale><currencyCharacter>$</currencyCharacter><temperature>F</temperature><dateFormat>MM/DD/YYYY</dateFormat></locale></general>']);
    $insert('tbltaxprofiles', ['TaxProfileID' => 1, 'StudioID' => NAME, 'TaxProfileName' => 'Springfield', 'FirstTaxName' => 'Sales Tax', 'FirstTaxValue' => TAX]);
    foreach (['Customer', 'Employee'] as $i => $type) {
        $insert('tblusertypes', ['UserTypeID' => $i + 1, 'StudioID' => NAME, 'UserTypeName' => $type]);
    }
    foreach (['Sales', 'Rent', 'Supplies', 'Repairs', 'Insurance'] as $i => $category) {
        $insert('tblledgercategories', ['LedgerCategoryID' => $i + 1, 'StudioID' => NAME, 'LedgerCategoryName' => $category,
            'LedgerCategoryIsRevenue' => (int) ($i === 0), 'LedgerCategoryIsDefaultPayment' => (int) ($i === 0)]);
    }
    foreach ($pipelines as $row) {
        $insert('tblworkflowcategories', $row);
    }
    foreach ($instalments as [$invoice, $amount, $due]) {
        $insert('tblledgerentries', ['LedgerEntryID' => newID(), 'StudioID' => NAME, 'InvoiceID' => $invoice, 'LedgerEntryForInvoice' => 1,
            'LedgerEntryIsRevenue' => 1, 'LedgerEntryAmount' => $amount, 'LedgerEntryDateOccurred' => $due, 'IsPaymentPlan' => 1, 'PaymentPlanDeadline' => $due]);
    }
    $database = null;
    @mkdir("$store->folder/files");
    $archive = new ZipArchive();
    $archive->open("$store->folder/files/1_0_" . rawurlencode(NAME) . '.sip', ZipArchive::CREATE | ZipArchive::OVERWRITE);
    $archive->addFile($copy, 'Kestrow.s3db');
    $archive->close();
    unlink($copy);
}

// Takes the studio along to this week: whatever nobody has touched since it was written.
function moveOn(): void
{
    global $store;
    $weeks = intdiv($store->now() - $store->number('studioDay'), 7 * 86_400_000);
    if ($weeks === 0) {
        return;
    }
    $dates = '/(<(?:startDateTime|endDateTime|orderDate|dueDate|createdOn|dueOn|completedOn|dateOccurred)>)(\d+)000</';
    $later = fn (array $found) => $found[1] . (new DateTimeImmutable())->setTimestamp((int) $found[2])->modify("+$weeks weeks")->getTimestamp() . '000<';
    $untouched = $store->run('SELECT kind, xml FROM records WHERE studio = ? AND deleted = 0 AND modified <= ?', STUDIO, $store->number('studioWritten'));
    foreach ($untouched->fetchAll(PDO::FETCH_NUM) as [$kind, $xml]) {
        if (($moved = preg_replace_callback($dates, $later, $xml)) !== $xml) {
            (new Records($store, $kind, STUDIO))->write($moved);
        }
    }
    $store->setNumber('studioDay', $store->number('studioDay') + $weeks * 7 * 86_400_000);
    $store->setNumber('studioWritten', $store->now());
}

$store->whole(function () use ($argv, $store) {
    if ($store->number('studioDay') > 0) {
        moveOn();
        return;
    }
    [$employees, $clients] = fill();
    $sessions = calendar($employees, $clients);
    $instalments = sales($sessions, catalogue(), $employees);
    backUp($argv[1], $instalments, projects($sessions, $employees));
    $store->setNumber('lastID', newID()); // those in the backup are taken, too
    $store->setNumber('studioDay', $store->now());
    $store->setNumber('studioWritten', $store->now());
});
