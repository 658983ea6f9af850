#pragma once

#include <memory>
#include <string>

namespace BKPublic::DaDed::Vessel {

// Each checks what the player typed, and tells what is wrong with it.
struct IAccountValidator {
    virtual ~IAccountValidator() = default;
    virtual bool Validate(const std::string& account) const = 0;
    virtual bool Validate(const std::string& areaCode,
                          const std::string& account) const;  // Throws unless overridden.
};

struct AccountValidatorCN : IAccountValidator {
    using IAccountValidator::Validate;
    bool Validate(const std::string& account) const override;
};
struct AccountValidatorCNReview : IAccountValidator {
    using IAccountValidator::Validate;
    bool Validate(const std::string& account) const override;
};
struct AccountValidatorEN : IAccountValidator {
    using IAccountValidator::Validate;
    bool Validate(const std::string& account) const override;
};
struct AccountValidatorTW : AccountValidatorCN {
    using AccountValidatorCN::Validate;
    bool Validate(const std::string& areaCode, const std::string& account) const override;
};

struct LoginPasswordValidator {
    bool Validate(const std::string& password) const;
};
struct RegistPasswordValidator {
    bool Validate(const std::string& password) const;
};

}  // namespace BKPublic::DaDed::Vessel
