#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/net/web_request.h"
#include "engine/scene/component.h"

namespace DAvevorizi {

// Sends one request after the other for the WebRequestMgr. Its object is active while one is on its way.
class WebRequestAgent : public Engine::Component {
public:
    void Init(int id, int timeOut);  // In seconds.
    void Request(const std::string& url, const std::map<std::string, std::string>& form);
    int ID() const { return m_ID; }

    void OnFrame(float step) override;

private:
    std::optional<Engine::WebRequest> m_Request;
    int m_ID = 0, m_TimeOut = 0;
};

}  // namespace DAvevorizi
