#pragma once

#include <string>
#include <vector>

namespace BKPublic {

// Addresses of the maker's servers for when their names can't be looked up, in the order in which they are
// tried. `region` is the answer of the IP location service, 0 to 4. They are the settings group "fallback".
class IPData {
public:
    static std::vector<std::string> UpdateConfigHostIPs(int region);
    static std::vector<std::string> OpsDownloadHostIPs(int region);
    static std::vector<std::string> DownloadHostIPs(int region);
    static std::vector<std::string> BrandDownloadHostIPs(int region);
    static std::vector<std::string> IPLibHostIPs();
};

}  // namespace BKPublic
