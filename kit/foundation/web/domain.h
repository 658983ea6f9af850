#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace BKPublic::DataCenter::Domain {

// One environment of the account centre, the web service behind accounts and device identifiers. Its hosts
// and addresses are settings, "accountCentre.productCN.hosts" for example.
class Domain {
public:
    virtual ~Domain() = default;
    virtual std::vector<std::string> Urls() const = 0;
    virtual std::vector<std::string> BackupUrls() const = 0;

protected:
    static std::vector<std::string> Hosts(std::string_view environment);      // "https://host"
    static std::vector<std::string> Addresses(std::string_view environment);  // "http://1.2.3.4"
};

class Product_CN_Mainland : public Domain {
public:
    std::vector<std::string> Urls() const override { return Hosts("productCN"); }
    std::vector<std::string> BackupUrls() const override { return Addresses("productCN"); }
};

// The mainland's service reached from abroad: the same addresses in another order.
class Product_CN_Oversea : public Domain {
public:
    std::vector<std::string> Urls() const override { return Hosts("productCN"); }
    std::vector<std::string> BackupUrls() const override;
};

class Product_TW : public Domain {
public:
    std::vector<std::string> Urls() const override { return Hosts("productTW"); }
    std::vector<std::string> BackupUrls() const override { return Addresses("productTW"); }
};

class ExternalReview_CN : public Domain {
public:
    std::vector<std::string> Urls() const override { return Hosts("reviewCN"); }
    std::vector<std::string> BackupUrls() const override { return Addresses("reviewCN"); }
};

class IOSReview : public Domain {
public:
    std::vector<std::string> Urls() const override { return Hosts("reviewIOS"); }
    std::vector<std::string> BackupUrls() const override { return {""}; }
};

class ExternalDevelop_CN : public Domain {
public:
    std::vector<std::string> Urls() const override { return Hosts("developCN"); }
    std::vector<std::string> BackupUrls() const override { return Addresses("developCN"); }
};

class ExternalDevelop_TW : public Domain {
public:
    std::vector<std::string> Urls() const override { return Hosts("developTW"); }
    std::vector<std::string> BackupUrls() const override { return Addresses("developTW"); }
};

class InternalDevelop_CN : public Domain {
public:
    std::vector<std::string> Urls() const override { return Hosts("developCN"); }
    std::vector<std::string> BackupUrls() const override { return Addresses("developInternal"); }
};

class InternalDevelop_TW : public Domain {
public:
    std::vector<std::string> Urls() const override { return Hosts("developCN"); }
    std::vector<std::string> BackupUrls() const override { return Addresses("developInternal"); }
};

// The environment in use, and the full addresses of a path there. A requester tries the backups last.
class DomainManager {
public:
    void SetDomain(std::shared_ptr<Domain> domain) { currentDomain = std::move(domain); }
    std::vector<std::string> GetUrls(const std::string& query) const;
    std::vector<std::string> GetBackupUrls(const std::string& query) const;

private:
    const Domain& Current() const;  // Throws before an environment was set.

    std::shared_ptr<Domain> currentDomain;
};

}  // namespace BKPublic::DataCenter::Domain
