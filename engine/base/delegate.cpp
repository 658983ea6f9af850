/*
 * Implements what delegates of all signatures share: joining, removing and comparing lists of
 * functions. A list is never changed once it is held; += and -= build a new one and swap the
 * pointer, so copies and running calls keep theirs. No functions at all is a null pointer, not an
 * empty list.
 */
#include "engine/base/delegate.h"

#include <algorithm>

namespace Engine {
namespace {

bool Same(const std::shared_ptr<const DelegateList::Entry>& a,
          const std::shared_ptr<const DelegateList::Entry>& b) {
    return a->Equals(*b);
}

}  // namespace

DelegateList::DelegateList(std::shared_ptr<const Entry> entry)
    : entries_(std::make_shared<const Entries>(1, std::move(entry))) {}

void DelegateList::Hold(const Entry* entry) { *this = DelegateList(std::shared_ptr<const Entry>(entry)); }

void DelegateList::RefuseEmpty() { throw NullReferenceError("the callback is empty"); }

const DelegateList::Entries& DelegateList::List() const {
    static const Entries none;
    return entries_ ? *entries_ : none;
}

DelegateList& DelegateList::operator+=(const DelegateList& other) {
    if (!other.entries_) return *this;
    if (!entries_) return *this = other;
    auto joined = std::make_shared<Entries>(*entries_);
    joined->insert(joined->end(), other.entries_->begin(), other.entries_->end());
    entries_ = std::move(joined);
    return *this;
}

DelegateList& DelegateList::operator-=(const DelegateList& other) {
    if (!entries_ || !other.entries_) return *this;
    // Only an unbroken run in the same order matches, and the last one is taken: A, B, A without A
    // leaves A, B.
    auto found = std::find_end(entries_->begin(), entries_->end(), other.entries_->begin(),
                               other.entries_->end(), Same);
    if (found == entries_->end()) return *this;
    Entries rest(entries_->begin(), found);
    rest.insert(rest.end(), found + static_cast<std::ptrdiff_t>(other.entries_->size()), entries_->end());
    // An empty list must become null, because operator bool and the comparison below go by the
    // pointer.
    entries_ = rest.empty() ? nullptr : std::make_shared<const Entries>(std::move(rest));
    return *this;
}

bool DelegateList::operator==(const DelegateList& other) const {
    // With at least one of them null, the pointers are equal only if both are.
    if (!entries_ || !other.entries_) return entries_ == other.entries_;
    return std::ranges::equal(*entries_, *other.entries_, Same);
}

}  // namespace Engine
