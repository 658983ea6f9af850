#pragma once

#include <map>
#include <string>
#include <vector>

#include "frame/base/mono_singleton.h"
#include "frame/update/web_request_agent.h"

namespace DAvevorizi {

// Posts forms for the scripts. Each request has a number, which is free again once its result was told.
class WebRequestMgr : public MonoSingleton<WebRequestMgr> {
public:
    using Finished = Engine::Delegate<void(int id, std::string result)>;

    // Gets every answer: the body, whatever the status, or why there is none. Scripts rely on the name.
    Finished onRequestError;
    Finished onRequestComplete;  // Only what is handed to OnRequestComplete.

    int AddWebRequest(const std::string& url, const std::map<std::string, std::string>& form);
    void AddWebRequestAgent(const Engine::Ref<WebRequestAgent>& agent) { m_FreeAgents.push_back(agent); }
    void OnRequestError(int id, const std::string& error) const;
    void OnRequestComplete(int id, const std::string& result) const;

private:
    std::vector<Engine::Ref<WebRequestAgent>> m_FreeAgents;
    int m_Index = 0;
};

}  // namespace DAvevorizi
