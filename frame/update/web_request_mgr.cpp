/*
 * Gives each form to an agent that has finished or, when none is free, to a new child object with
 * the next number. Agents put themselves back on the list after their answer.
 */
#include "frame/update/web_request_mgr.h"

namespace DAvevorizi {
namespace {

constexpr int timeOut = 3;

}  // namespace

int WebRequestMgr::AddWebRequest(const std::string& url, const std::map<std::string, std::string>& form) {
    Engine::Ref<WebRequestAgent> agent;
    // The agent freed last goes first; references that turn out empty are dropped on the way.
    while (!agent && !m_FreeAgents.empty()) {
        agent = m_FreeAgents.back();
        m_FreeAgents.pop_back();
    }
    if (!agent) {
        // With 0 and 1 both under way, a third request makes agent 2.
        int id = m_Index++;
        agent =
            &Engine::SceneObject::Create("WebRequest-" + std::to_string(id), &Owner()).Add<WebRequestAgent>();
        agent->Init(id, timeOut);
    }
    agent->Request(url, form);
    return agent->ID();
}

void WebRequestMgr::OnRequestError(int id, const std::string& error) const {
    if (onRequestError) onRequestError(id, error);
}
void WebRequestMgr::OnRequestComplete(int id, const std::string& result) const {
    if (onRequestComplete) onRequestComplete(id, result);
}

}  // namespace DAvevorizi
