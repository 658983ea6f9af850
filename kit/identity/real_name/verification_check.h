#pragma once

#include <string>
#include <vector>

namespace BKPublic::Verification {

// Rules for identity numbers and names. What is wrong is told as a text for the player, in his language where
// it holds a number; an empty one means that all is well.
class VerificationCheck {
public:
    using Text = const std::string&;

    enum IDCardInfo {
        Success = 1,
        LengthError = 2,
        FormatError = 3,
        AreaIDError = 4,
        DateError = 5,
        CheckCodeError = 6,
        OtherIDError = 8,  // From a region whose people have other papers.
    };

    static inline int accessAge = 6;  // Nobody younger may play.
    static int GetAccessAge() { return accessAge; }
    static void SetAccessFlag(bool bFlag, int iAge) { accessAge = bFlag ? iAge : 18; }

    // A resident of the mainland has a number of 18 characters: province and place, the day of birth, a
    // running number and a check character.
    static int CheckIDCard(Text idCardNumber);
    static std::string GetIDCardTips(Text idCardNumber);
    static std::string GetRealNameTips(Text iName);
    static int GetIDCardAge(Text sIDCard);  // In whole years.

    // For people from elsewhere.
    static std::string GetOtherCardTips(Text otherCardNumber);
    static std::string GetOverSeaNameTips(Text iName);

    // The first two digits of a number: known provinces, and those that the form refuses.
    static inline std::vector<std::string> areaid_array = {
        "11", "12", "13", "14", "15", "21", "22", "23", "31", "32", "33", "34", "35", "36", "37", "41",
        "42", "43", "44", "45", "46", "50", "51", "52", "53", "54", "61", "62", "63", "64", "65"};
    static inline std::vector<std::string> other_array = {"71", "81", "82", "91"};
};

}  // namespace BKPublic::Verification
