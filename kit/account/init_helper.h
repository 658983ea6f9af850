#pragma once

namespace BKPublic::DaDed {

// An edition of the account kit. Dialogs ask for the class of the active one.
class InitHelper {
public:
    virtual ~InitHelper() = default;
    virtual void Init() const = 0;  // Sets the switches of QLConfig.
};

namespace Vessel {

struct InitHelperCN : InitHelper {
    void Init() const override;
};
struct InitHelperCNReview : InitHelper {
    void Init() const override;
};
struct InitHelperCNAppstoreReview : InitHelper {
    void Init() const override;
};
struct InitHelperEN : InitHelper {
    void Init() const override;
};
struct InitHelperTW : InitHelper {
    void Init() const override;
};

}  // namespace Vessel

}  // namespace BKPublic::DaDed
