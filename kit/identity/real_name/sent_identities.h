#pragma once

#include <deque>
#include <memory>
#include <string>

#include "kit/net/net_interface.h"

namespace BKPublic::Verification {

// Whose identities the server has still to answer. It answers in turn without a name, and what it owed on a
// lost connection never comes.
class SentIdentities {
public:
    // An account that was just registered, or an empty text for the one that plays.
    void Add(const std::string& account);
    std::string TakeAnswered();  // Answers that nobody waits for are about the one that plays.

private:
    void ForgetLostConnection();

    std::deque<std::string> accounts;
    std::weak_ptr<XB::NetInterface> connection;
};

}  // namespace BKPublic::Verification
