#pragma once

#include <string>
#include <vector>

#include "engine/net/web_request.h"

namespace Engine {

inline bool Answered(const WebRequest& request) { return !request.Failed(); }

// Asks one address after the other until a good answer comes, and leaves it in `answer`, or else the last
// failure. `ask` makes the request for an address, and `good` judges each that is done.
//
//     co_await AskInTurn(request, urls, [](const std::string& url) { return WebRequest::Get(url); });
template <class Address, class Ask, class Good = bool (*)(const WebRequest&)>
Routine AskInTurn(WebRequest& answer, std::vector<Address> addresses, Ask ask, Good good = &Answered) {
    for (const Address& address : addresses) {
        answer = ask(address);
        co_await answer.Send();
        if (good(answer)) co_return;
    }
}

}  // namespace Engine
