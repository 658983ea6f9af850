/*
 * Reads the receiver of a code from one of two sources: an account input with an area code if it
 * is set, else a plain field. Each failed check reports its own error and ends with no phone.
 */
#include "kit/account_dialogs/codes/phone_for_code.h"

#include "engine/base/text.h"
#include "kit/account/ql_impl_gs.h"
#include "kit/account/rules/utilities.h"

namespace BKPublic::DaDed::Vessel::UI {
namespace {

std::nullopt_t NoPhone(const char* error) {
    QLImplGS::ErrorOccur(error);
    return std::nullopt;
}

}  // namespace

std::optional<std::string> PhoneForCode::Read() const {
    if (account) return ReadWithAreaCode();
    const std::string typed(Engine::Trim(field->Text()));
    if (typed.empty()) return NoPhone("w1001");
    // Compared before the format check, since the masked text is not the number itself.
    if (ShowsKnown(typed)) return known;
    if (Utilities::FindAccountType(typed) != QuillonAccountType::Phone) return NoPhone("w1002");
    return typed;
}

std::optional<std::string> PhoneForCode::ReadWithAreaCode() const {
    const std::string areaCode = account->GetAreaCode(true, true);
    if (areaCode.empty()) return NoPhone("w1004");
    if (!Utilities::IsDigit(areaCode)) return NoPhone("w1005");
    std::string mobile = account->GetMobile();
    if (mobile.empty()) return NoPhone("w1001");
    // The stars are swapped for the real number before it is validated and sent.
    if (ShowsKnown(mobile)) mobile = known;
    if (!account->ValidateMobile(mobile)) return NoPhone("w1002");
    return account->GetAreaCode(false, true) + mobile;
}

bool PhoneForCode::ShowsKnown(const std::string& typed) const {
    return !known.empty() && Utilities::EncodeQuillonAccount(known) == typed;
}

}  // namespace BKPublic::DaDed::Vessel::UI
