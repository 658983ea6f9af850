#pragma once

#include <string>
#include <vector>

#include "kit/ui/pub_dropdown.h"

namespace BKPublic::DaDed::Vessel::UI {

// A country that phone numbers come from.
struct ConfigItemEntity {
    std::string DisplayName, AreaCode, CountryName;  // "台湾", "+886", "Taiwan"

    static ConfigItemEntity Read(const std::string& line);  // "台湾:+886:Taiwan"
};

// A list of countries with their area codes. Closed, it shows only the code.
class DropdownWithRegion : public BKPublic::UI::PubDropdown {
protected:
    std::string CaptionFor(const std::string& option) const override;
};

// The countries of each edition. The number of a row is the value of a dropdown.
class TaiwanAreaCodeFacade {
public:
    static const std::vector<ConfigItemEntity>& Items();

    static void InitDropdownComponent(DropdownWithRegion& dropdown);
    static int GetDropdownValueByAreaCode(const std::string& areaCode);  // "886" or "+886"; 0 for others.
    static std::string GetCountryNameByIndex(int index);
    static std::string GetCountryNameByAreaCode(const std::string& areaCode);
};

}  // namespace BKPublic::DaDed::Vessel::UI
