#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "debug/pages/debugger_window.h"

namespace DAvevorizi {

// Pages and groups of pages, one of which is chosen. "Input/Touch" is the page "Touch" in the group "Input";
// of two with one name the first is found.
class DebuggerWindowGroup final : public IDebuggerWindow {
public:
    using Page = std::shared_ptr<IDebuggerWindow>;

    int DebuggerWindowCount() const { return static_cast<int>(m_DebuggerWindows.size()); }
    int SelectedIndex() const { return m_SelectedIndex; }
    void SetSelectedIndex(int index) { m_SelectedIndex = index; }  // Tells no page.
    Page SelectedWindow() const;                                   // Nothing when there are none.
    const std::vector<std::string>& GetDebuggerWindowNames() const { return m_DebuggerWindowNames; }

    Page GetDebuggerWindow(std::string_view path) const;
    // Makes the groups on the way. Tells whether it has its place now; if not, the reason is logged.
    bool RegisterDebuggerWindow(std::string_view path, Page page);
    // With the groups on the way, and without telling any page. False when there is no such page.
    bool SelectDebuggerWindow(std::string_view path);

    void Shutdown() override;
    void OnEnter() override;
    void OnLeave() override;
    void OnUpdate(float elapseSeconds, float realElapseSeconds) override;

private:
    int Find(std::string_view name) const;  // -1 when there is none.
    std::shared_ptr<DebuggerWindowGroup> GroupAt(int index) const;
    void Add(std::string_view name, Page page);

    std::vector<Page> m_DebuggerWindows;
    std::vector<std::string> m_DebuggerWindowNames;
    int m_SelectedIndex = 0;
};

}  // namespace DAvevorizi
