#pragma once

#include "stores/lists/RecordList.h"

// An operation of one list, under the name that the cache has for it. It is called like a function.
template <auto operation, class Type = decltype(operation)>
class Operation;

template <auto operation, class List, class Result, class... Args>
class Operation<operation, Result (List::*)(Args...)> {
public:
    Operation(List &list)
        : m_list(list) {}
    Result operator()(Args... args) const { return (m_list.*operation)(std::forward<Args>(args)...); }

private:
    List &m_list;
};

template <auto operation, class List, class Result, class... Args>
class Operation<operation, Result (List::*)(Args...) const>
    : public Operation<operation, Result (List::*)(Args...)> {
    using Operation<operation, Result (List::*)(Args...)>::Operation;
};

template <class R>
using ReplaceAll = Operation<&RecordList<R>::replaceAll>;
template <class R>
using Share = Operation<&RecordList<R>::share>;
template <class R>
using Shared = Operation<&RecordList<R>::shared>;

template <class R>
using FirstIndex = Operation<&RecordList<R>::firstIndex>;
template <class R>
using LastIndex = Operation<&RecordList<R>::lastIndex>;
template <class R>
using FirstIndexByID = Operation<&RecordList<R>::firstIndexByID>;
template <class R>
using LastIndexByID = Operation<&RecordList<R>::lastIndexByID>;
template <class R>
using FirstIndexByName = Operation<&RecordList<R>::firstIndexByName>;

template <class R>
using FirstByID = Operation<&RecordList<R>::firstByID>;
template <class R>
using LastByID = Operation<&RecordList<R>::lastByID>;
template <class R>
using LastByIDOrNew = Operation<&RecordList<R>::lastByIDOrNew>;
template <class R>
using FirstByName = Operation<&RecordList<R>::firstByName>;
template <class R>
using LastByName = Operation<&RecordList<R>::lastByName>;
template <class R>
using LastByNameOrNew = Operation<&RecordList<R>::lastByNameOrNew>;

template <class R>
using Update = Operation<&RecordList<R>::update>;
template <class R>
using Put = Operation<&RecordList<R>::put>;
template <class R>
using Append = Operation<&RecordList<R>::append>;
template <class R>
using AppendAll = Operation<&RecordList<R>::appendAll>;
template <class R>
using AppendNew = Operation<&RecordList<R>::appendNew>;
template <class R>
using Remove = Operation<&RecordList<R>::remove>;

template <class R>
using MergePage = Operation<&RecordList<R>::mergePage>;
template <class R>
using MergePageAndTell = Operation<&RecordList<R>::mergePageAndTell>;
template <class R>
using RemovePage = Operation<&RecordList<R>::removePage>;
