#pragma once

struct Role;

// The rights that a role gives on the device.
struct Permissions {
    explicit Permissions(const Role &role);

    enum class Verdict { Allowed, Denied, VirtualEmployee };
    Verdict verdict = Verdict::Denied;

    // The sections that are open; none for a role that is refused.
    bool clients = false;
    bool calendar = false;
    bool pointOfSale = false; // invoices and estimates
    bool projects = false;    // and tasks
    bool bookkeeping = false;
    bool timecard = false;
};
