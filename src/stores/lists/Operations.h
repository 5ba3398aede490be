/*
 * Wraps member functions of a record list in small callable objects, so that a cache can offer
 * them as fields under its own names. The function is a template argument, fixed when compiling,
 * and the object holds just a reference to its list. Two specialisations take apart the types of
 * changing and of const functions, and the aliases below apply them to RecordCollection.
 */
#pragma once

#include "stores/lists/RecordCollection.h"

// An operation of one list, under the name that the cache has for it. It is called like a function.
template <auto operation, class Type = decltype(operation)>
class Operation;

// Matching the pointer's type yields the list, the result and the parameters. The address of an
// overloaded function has no single type, so a second overload of a function named below would
// break its alias.
template <auto operation, class List, class Result, class... Args>
class Operation<operation, Result (List::*)(Args...)> {
public:
    Operation(List &list)
        : m_list(list) {}
    // Args are the function's own parameter types, so arguments convert as in a direct call.
    // Default arguments don't come through a member pointer; callers have to pass them all.
    Result operator()(Args... args) const { return (m_list.*operation)(std::forward<Args>(args)...); }

private:
    // The list has to outlive this object, and a copy of the object works on the same list.
    List &m_list;
};

// A trailing const makes another pointer type, which needs its own match. The base gets the type
// without const by hand, which selects the specialisation above, while the operation itself
// remains the const function.
template <auto operation, class List, class Result, class... Args>
class Operation<operation, Result (List::*)(Args...) const>
    : public Operation<operation, Result (List::*)(Args...)> {
    using Operation<operation, Result (List::*)(Args...)>::Operation;
};

// For example, a ReplaceAll<User> built with a list of users calls replaceAll on that list.
template <class R>
using ReplaceAll = Operation<&RecordCollection<R>::replaceAll>;
template <class R>
using Share = Operation<&RecordCollection<R>::share>;
template <class R>
using Shared = Operation<&RecordCollection<R>::shared>;

template <class R>
using FirstIndex = Operation<&RecordCollection<R>::firstIndex>;
template <class R>
using LastIndex = Operation<&RecordCollection<R>::lastIndex>;
template <class R>
using FirstIndexByID = Operation<&RecordCollection<R>::firstIndexByID>;
template <class R>
using LastIndexByID = Operation<&RecordCollection<R>::lastIndexByID>;
template <class R>
using FirstIndexByName = Operation<&RecordCollection<R>::firstIndexByName>;

template <class R>
using FirstByID = Operation<&RecordCollection<R>::firstByID>;
template <class R>
using LastByID = Operation<&RecordCollection<R>::lastByID>;
template <class R>
using LastByIDOrNew = Operation<&RecordCollection<R>::lastByIDOrNew>;
template <class R>
using FirstByName = Operation<&RecordCollection<R>::firstByName>;
template <class R>
using LastByName = Operation<&RecordCollection<R>::lastByName>;
template <class R>
using LastByNameOrNew = Operation<&RecordCollection<R>::lastByNameOrNew>;

template <class R>
using Update = Operation<&RecordCollection<R>::update>;
template <class R>
using Put = Operation<&RecordCollection<R>::put>;
template <class R>
using Append = Operation<&RecordCollection<R>::append>;
template <class R>
using AppendAll = Operation<&RecordCollection<R>::appendAll>;
template <class R>
using AppendNew = Operation<&RecordCollection<R>::appendNew>;
template <class R>
using Remove = Operation<&RecordCollection<R>::remove>;

template <class R>
using MergePage = Operation<&RecordCollection<R>::mergePage>;
template <class R>
using MergePageAndTell = Operation<&RecordCollection<R>::mergePageAndTell>;
template <class R>
using RemovePage = Operation<&RecordCollection<R>::removePage>;
