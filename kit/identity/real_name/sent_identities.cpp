#include "kit/identity/real_name/sent_identities.h"

#include "kit/net/net_client_mgr.h"

namespace BKPublic::Verification {

void SentIdentities::Add(const std::string& account) {
    ForgetLostConnection();
    accounts.push_back(account);
}

std::string SentIdentities::TakeAnswered() {
    ForgetLostConnection();
    if (accounts.empty()) return "";
    std::string account = std::move(accounts.front());
    accounts.pop_front();
    return account;
}

void SentIdentities::ForgetLostConnection() {
    auto current = XB::NetClientMgr::Instance()->GetNetInstance();
    if (connection.lock() != current) accounts.clear();
    connection = current;
}

}  // namespace BKPublic::Verification
