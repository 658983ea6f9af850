#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/net/web_request.h"
#include "kit/foundation/web/account_centre.h"

namespace BKPublic::DataCenter::Domain {

// One environment of the account centre.
class Domain {
public:
    virtual ~Domain() = default;
    virtual std::vector<std::string> Urls() const = 0;
    virtual std::vector<std::string> BackupUrls() const = 0;

protected:
    using Environment = AccountCentreSettings::Environment;
    static std::vector<std::string> Hosts(const Environment& environment);      // "https://host"
    static std::vector<std::string> Addresses(const Environment& environment);  // "http://1.2.3.4"
};

class Product_CN_Mainland : public Domain {
public:
    std::vector<std::string> Urls() const override { return Hosts(accountCentre->productCN); }
    std::vector<std::string> BackupUrls() const override { return Addresses(accountCentre->productCN); }
};

// The mainland's service reached from abroad: the same addresses in another order.
class Product_CN_Oversea : public Domain {
public:
    std::vector<std::string> Urls() const override { return Hosts(accountCentre->productCN); }
    std::vector<std::string> BackupUrls() const override;
};

class Product_TW : public Domain {
public:
    std::vector<std::string> Urls() const override { return Hosts(accountCentre->productTW); }
    std::vector<std::string> BackupUrls() const override { return Addresses(accountCentre->productTW); }
};

class ExternalReview_CN : public Domain {
public:
    std::vector<std::string> Urls() const override { return Hosts(accountCentre->reviewCN); }
    std::vector<std::string> BackupUrls() const override { return Addresses(accountCentre->reviewCN); }
};

class IOSReview : public Domain {
public:
    std::vector<std::string> Urls() const override { return Hosts(accountCentre->reviewIOS); }
    std::vector<std::string> BackupUrls() const override { return {""}; }
};

class ExternalDevelop_CN : public Domain {
public:
    std::vector<std::string> Urls() const override { return Hosts(accountCentre->developCN); }
    std::vector<std::string> BackupUrls() const override { return Addresses(accountCentre->developCN); }
};

class ExternalDevelop_TW : public Domain {
public:
    std::vector<std::string> Urls() const override { return Hosts(accountCentre->developTW); }
    std::vector<std::string> BackupUrls() const override { return Addresses(accountCentre->developTW); }
};

class InternalDevelop_CN : public Domain {
public:
    std::vector<std::string> Urls() const override { return Hosts(accountCentre->developCN); }
    std::vector<std::string> BackupUrls() const override { return Addresses(accountCentre->developInternal); }
};

class InternalDevelop_TW : public Domain {
public:
    std::vector<std::string> Urls() const override { return Hosts(accountCentre->developCN); }
    std::vector<std::string> BackupUrls() const override { return Addresses(accountCentre->developInternal); }
};

// The environment in use, and the full addresses of a path there.
class DomainManager {
public:
    void SetDomain(std::shared_ptr<Domain> domain) { currentDomain = std::move(domain); }
    std::vector<std::string> GetUrls(const std::string& query) const;
    std::vector<std::string> GetBackupUrls(const std::string& query) const;

private:
    const Domain& Current() const;  // Throws before an environment was set.

    std::shared_ptr<Domain> currentDomain;
};

// The order in which a requester tries them: the main addresses until three tries failed, then each backup,
// from any of them on. Without backups the main ones go on. A backup is asked as safely as the first main
// address and must prove that name, although it is told as a plain number.
std::vector<Engine::ServerAddress> Turns(const std::vector<std::string>& urls,
                                         const std::vector<std::string>& backupUrls);

}  // namespace BKPublic::DataCenter::Domain
