/*
 * Carries one form post at a time: Request sends it and wakes the object, OnFrame polls until it
 * is done, tells the manager and returns the agent to its free list.
 */
#include "frame/update/web_request_agent.h"

#include "engine/base/log.h"
#include "engine/scene/scene_object.h"
#include "frame/update/web_request_mgr.h"

namespace DAvevorizi {

void WebRequestAgent::Init(int id, int timeOut) {
    m_ID = id;
    m_TimeOut = timeOut;
    Owner().SetActive(false);
}

void WebRequestAgent::Request(const std::string& url, const std::map<std::string, std::string>& form) {
    std::vector<Engine::FormPart> parts;
    for (const auto& [name, value] : form) parts.push_back({name, value});
    m_Request = Engine::WebRequest::PostForm(url, std::move(parts));
    m_Request->SetTimeout(m_TimeOut);
    m_Request->Send();
    Owner().SetActive(true);
}

void WebRequestAgent::OnFrame(float /*step*/) {
    if (!m_Request || !m_Request->Done()) return;
    auto manager = WebRequestMgr::Instance();
    // An exception from a callback ends here, or the agent would skip its cleanup and tell the
    // same answer again.
    try {
        manager->OnRequestError(m_ID, m_Request->IsNetworkError() ? m_Request->Error() : m_Request->Bytes());
    } catch (const std::exception& error) {
        Engine::Log::Exception(error);
    }
    m_Request.reset();
    Owner().SetActive(false);
    // Comes last, so a request sent from within the callback takes another agent and the reset
    // above can't drop it.
    manager->AddWebRequestAgent(this);
}

}  // namespace DAvevorizi
