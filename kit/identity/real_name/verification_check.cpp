#include "kit/identity/real_name/verification_check.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/text.h"
#include "kit/foundation/misc.h"

namespace BKPublic::Verification {

using XB::International::Misc;

namespace {

using std::chrono::year_month_day;

constexpr std::size_t numberLength = 18, longestForeignText = 64;
constexpr int weights[] = {7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2};
constexpr std::string_view checkCharacters = "10x98765432";  // By the remainder of the weighted sum.

bool IsAsciiDigit(char letter) { return letter >= '0' && letter <= '9'; }

year_month_day BirthOf(std::string_view number) {
    auto read = [&](std::size_t start, std::size_t length) {
        return number.size() < start + length
                   ? 0
                   : Engine::ParseNumber<int>(number.substr(start, length)).value_or(0);
    };
    return {std::chrono::year(read(6, 4)), std::chrono::month(static_cast<unsigned>(read(10, 2))),
            std::chrono::day(static_cast<unsigned>(read(12, 2)))};
}

// A text with the age that players must have reached.
std::string WithAccessAge(const std::string& key) {
    return Engine::ReplaceAll(Misc::GetPubLan(key), "{0}", std::to_string(VerificationCheck::accessAge));
}

std::string ForeignTips(const std::string& text, const char* missing, const char* tooLong) {
    return text.empty() ? missing : Engine::Utf16Length(text) > longestForeignText ? tooLong : "";
}

}  // namespace

int VerificationCheck::CheckIDCard(Text idCardNumber) {
    if (Engine::Utf16Length(idCardNumber) != numberLength) return LengthError;
    const char last = idCardNumber.back();
    if (idCardNumber.size() != numberLength || idCardNumber[0] == '0' ||
        !std::all_of(idCardNumber.begin(), idCardNumber.end() - 1, IsAsciiDigit) ||
        !(IsAsciiDigit(last) || last == 'x' || last == 'X'))
        return FormatError;

    const std::string province = idCardNumber.substr(0, 2);
    if (std::ranges::count(other_array, province)) return OtherIDError;
    if (!std::ranges::count(areaid_array, province)) return AreaIDError;
    if (!BirthOf(idCardNumber).ok()) return DateError;

    int sum = 0;
    for (std::size_t i = 0; i < std::size(weights); ++i) sum += (idCardNumber[i] - '0') * weights[i];
    return checkCharacters[sum % 11] == (last == 'X' ? 'x' : last) ? Success : CheckCodeError;
}

std::string VerificationCheck::GetIDCardTips(Text idCardNumber) {
    switch (CheckIDCard(idCardNumber)) {
        case Success:
            return GetIDCardAge(idCardNumber) >= accessAge
                       ? ""
                       : WithAccessAge("未满{0}岁，请使用符合年龄要求的身份证");
        case LengthError:
            return "身份证号码必须为18位，请检查确认";
        case FormatError:
            return "身份证号码只允许输入数字及X字母";
        case DateError:
        case CheckCodeError:
            return "身份证号码无效，请检查确认";
        case OtherIDError:
            return "设置实名失败，请联系客服并提供本人手持身份证正反面照片进行实名";
        default:
            return WithAccessAge("请输入年满{0}岁的有效身份证号码");
    }
}

std::string VerificationCheck::GetRealNameTips(Text iName) {
    if (iName.empty()) return "姓名不能为空";
    constexpr char16_t dot = u'\u00B7';
    const std::u16string name = Engine::ToUtf16(iName);
    for (std::size_t i = 0; i < name.size(); ++i) {
        bool inside = i > 0 && i + 1 < name.size();
        bool ideograph =
            name[i] >= u'\u3400' && name[i] <= u'\u9FEF' && !(name[i] >= u'\u4DB6' && name[i] <= u'\u4DFF');
        if (name[i] == dot ? !inside : !ideograph) return "请检查当前姓名格式";
    }
    return name.size() < 2 || name.size() > 25 ? "姓名只能输入2~25个汉字。请重新确认" : "";
}

int VerificationCheck::GetIDCardAge(Text sIDCard) {
    const std::tm today = Engine::Clock::Local(Engine::Clock::Now());
    const year_month_day birth = BirthOf(sIDCard);
    int age = today.tm_year + 1900 - static_cast<int>(birth.year());
    auto month = static_cast<unsigned>(today.tm_mon + 1), day = static_cast<unsigned>(today.tm_mday);
    bool hadBirthday = std::pair(month, day) >= std::pair(unsigned(birth.month()), unsigned(birth.day()));
    return hadBirthday ? age : age - 1;
}

std::string VerificationCheck::GetOtherCardTips(Text otherCardNumber) {
    return ForeignTips(otherCardNumber, "证件号码不能为空", "证件号码长度过长。请检查确认");
}

std::string VerificationCheck::GetOverSeaNameTips(Text iName) {
    return ForeignTips(iName, "姓名不能为空", "姓名长度过长。请检查确认");
}

}  // namespace BKPublic::Verification
