/*
 * Takes a phone and a code, and pairs them with the key that the server sent for that phone. Start
 * fills the fields, builds the reader on top of number, then registers both request buttons; Read
 * needs it to have run. KeepKey stores the newest key with its phone, and Read compares that phone
 * with the typed one before it uses the key.
 */
#include "kit/account_dialogs/codes/phone_proof.h"

#include "engine/base/text.h"
#include "kit/account/ql_config.h"
#include "kit/account/rules/utilities.h"

namespace BKPublic::DaDed::Vessel::UI {

void PhoneProof::Start(std::optional<SMSCode_UseScene> useScene, const std::string& areaCode,
                       const std::string& known) {
    Clear();
    view->phone->SetText(Utilities::EncodeQuillonAccount(known));
    number = MakePhoneInput({view->phone, view->areaCodes, view->areaCode}, areaCode);
    number->SetAreaCodeContent(areaCode);
    reader = PhoneForCode(Ref(number.get()), known);

    view->request->Reg(reader, useScene, {this, &PhoneProof::KeepKey}, [this] {
        if (!QLConfig::IsOverseaVersion) view->call->Open();
    });
    // Reg comes first, since Open asks the request button whether a countdown has ended.
    view->call->Reg(view->request);
    if (QLConfig::IsOverseaVersion)
        view->call->Close();
    else
        view->call->Open();
}

void PhoneProof::Clear() {
    view->phone->SetText("");
    view->code->SetText("");
}

void PhoneProof::KeepKey(const std::string& key, const std::string& phone) {
    smsKey = key;
    provenPhone = phone;
}

std::optional<PhoneProof::Proof> PhoneProof::Read() {
    auto phone = reader.Read();
    if (!phone) return std::nullopt;
    Proof proof{.areaCode = number->GetAreaCode(false, true),
                .code = std::string(Engine::Trim(view->code->Text()))};
    // The phone starts with this area code: "12" before "3456" leaves "3456".
    proof.mobile = phone->substr(proof.areaCode.size());
    // A code that the player has from elsewhere belongs to the number itself.
    proof.newestKey = provenPhone == *phone && !smsKey.empty() ? smsKey : *phone;
    // After two requests for one phone it is unclear which key fits, so the number itself serves.
    proof.key = view->request->AskedAgain(*phone) ? *phone : proof.newestKey;
    // Tested last, so a wrong phone is told before a missing code.
    if (!proof.code.empty()) return proof;
    QLImplGS::ErrorOccur("w3001");
    return std::nullopt;
}

std::string PhoneProof::Proof::DialledCode() const {
    if (!QLConfig::IsOverseaVersion) return "";
    return areaCode.empty() ? "86" : Utilities::FindAreaCode(areaCode);
}

std::string PhoneProof::Country() const {
    return TaiwanAreaCodeFacade::GetCountryNameByAreaCode(number->GetAreaCode(true, true));
}

}  // namespace BKPublic::DaDed::Vessel::UI
