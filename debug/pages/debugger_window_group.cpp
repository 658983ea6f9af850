/*
 * Holds a tree of pages that are found by paths with slashes. Each group cuts off the first part
 * of a path, looks it up among its own names and hands the rest to the inner group. Names and
 * pages lie in two vectors with matching indexes, so both must change together. Updates, entering
 * and leaving follow the chosen branch only, while Shutdown reaches the whole tree.
 */
#include "debug/pages/debugger_window_group.h"

#include <algorithm>

#include "frame/base/log.h"

namespace DAvevorizi {
namespace {

struct PagePath {
    std::string_view first, rest;  // No rest for a page itself.

    explicit PagePath(std::string_view path) : first(path) {
        auto slash = path.find('/');
        // "Input/Touch/Raw" becomes "Input" and "Touch/Raw". A slash at the very end cuts nothing,
        // so "Input/" stays one name, slash included.
        if (slash == path.npos || slash + 1 == path.size()) return;
        first = path.substr(0, slash);
        rest = path.substr(slash + 1);
    }
};

}  // namespace

DebuggerWindowGroup::Page DebuggerWindowGroup::SelectedWindow() const {
    // A negative index turns into a huge one here, so a single comparison covers it, an index past
    // the end and an empty group.
    auto index = static_cast<std::size_t>(m_SelectedIndex);
    return index < m_DebuggerWindows.size() ? m_DebuggerWindows[index] : nullptr;
}

int DebuggerWindowGroup::Find(std::string_view name) const {
    auto found = std::ranges::find(m_DebuggerWindowNames, name);
    return found == m_DebuggerWindowNames.end() ? -1
                                                : static_cast<int>(found - m_DebuggerWindowNames.begin());
}

std::shared_ptr<DebuggerWindowGroup> DebuggerWindowGroup::GroupAt(int index) const {
    // Null both for -1 from Find and for a page that is no group; callers that must tell these
    // apart look at the index as well.
    return index < 0 ? nullptr
                     : std::dynamic_pointer_cast<DebuggerWindowGroup>(
                           m_DebuggerWindows[static_cast<std::size_t>(index)]);
}

void DebuggerWindowGroup::Add(std::string_view name, Page page) {
    m_DebuggerWindows.push_back(std::move(page));
    m_DebuggerWindowNames.emplace_back(name);
}

DebuggerWindowGroup::Page DebuggerWindowGroup::GetDebuggerWindow(std::string_view path) const {
    auto [first, rest] = PagePath(path);
    int index = Find(first);
    if (!rest.empty()) {
        auto group = GroupAt(index);
        return group ? group->GetDebuggerWindow(rest) : nullptr;
    }
    return index < 0 ? nullptr : m_DebuggerWindows[static_cast<std::size_t>(index)];
}

bool DebuggerWindowGroup::SelectDebuggerWindow(std::string_view path) {
    auto [first, rest] = PagePath(path);
    int index = Find(first);
    if (index < 0) return false;
    m_SelectedIndex = index;
    auto group = GroupAt(index);
    return rest.empty() || (group && group->SelectDebuggerWindow(rest));
}

bool DebuggerWindowGroup::RegisterDebuggerWindow(std::string_view path, Page page) {
    if (path.empty()) {
        Log::Error("Path is invalid.");
        return false;
    }
    auto [first, rest] = PagePath(path);
    int index = Find(first);
    if (rest.empty()) {
        // A second page with the same name is reported but still gets its tab; by path the first
        // one is found.
        if (index >= 0) Log::Error("Debugger window has been registered.");
        Add(first, std::move(page));
        return true;
    }
    auto group = GroupAt(index);
    // The name belongs to a plain page, which can hold no others, so the path cannot go on through
    // it.
    if (!group && index >= 0) {
        Log::Error("Debugger window has been registered, can not create debugger window group.");
        return false;
    }
    // The assignment inside the call leaves group set for the next line, whether it was found or
    // has just been made.
    if (!group) Add(first, group = std::make_shared<DebuggerWindowGroup>());
    return group->RegisterDebuggerWindow(rest, std::move(page));
}

void DebuggerWindowGroup::Shutdown() {
    // Pages are told before they are released. The index stays as it was, and SelectedWindow
    // answers null while the group is empty.
    for (const Page& page : m_DebuggerWindows) page->Shutdown();
    m_DebuggerWindows.clear();
    m_DebuggerWindowNames.clear();
}

void DebuggerWindowGroup::OnEnter() {
    if (auto page = SelectedWindow()) page->OnEnter();
}

void DebuggerWindowGroup::OnLeave() {
    if (auto page = SelectedWindow()) page->OnLeave();
}

void DebuggerWindowGroup::OnUpdate(float elapseSeconds, float realElapseSeconds) {
    if (auto page = SelectedWindow()) page->OnUpdate(elapseSeconds, realElapseSeconds);
}

}  // namespace DAvevorizi
