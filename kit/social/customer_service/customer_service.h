#pragma once

#include <memory>
#include <optional>
#include <string>

#include "kit/foundation/text_map.h"
#include "kit/foundation/web/domain.h"
#include "kit/foundation/web/http_client.h"

namespace BKPublic {

// The players' way to people who help: a web page, lists of common questions, and questions of their own.
class CustomerService {
public:
    using Url = const std::string&;
    using CallBack = WebUtil::HttpClient::HttpCallBack;  // Gets the finished request.

    static void Init();

    // The page learns who asks and on which phone.
    static void OpenCustomerService(bool isLogin);
    static Url GetCustomerServiceUrl();  // The site's address.
    static std::string BuildUrl(Url url, const TextMap& pairs);

    static TextMap GetWWW() { return {}; }  // A form to begin with,
    static TextMap GetGateLanguageWWW();    // and one that tells game and language.
    static void GetFAQQuestionList(CallBack callback);
    static void GetHotPointList(CallBack callback);
    static void GetFaqClassesList(CallBack callback);
    static void GetClassesFaq(CallBack callback, const std::string& typeguid);
    static void DeleteQuestion(CallBack callback, const std::string& guid, const std::string& email);

    // Goes to the first address of this environment. `files` are bytes by name.
    static inline std::shared_ptr<DataCenter::Domain::Domain> CustomerDomain;
    static void UploadFile(CallBack callback, const TextMap& files);

    // By way of the game server; CustomerServerAction hears the answers.
    static void SubmitQuestion(const std::string& firstType, const std::string& secondType,
                               const std::string& content, const std::string& extraFile,
                               const std::optional<TextMap>& extraData,
                               const std::optional<TextMap>& extraParam);
    static void GetQuestionAndReply();
    static void SetHaveReadState(const std::string& guid);
    static void SetQuestionReadState(const std::string& guid);
    static void EvaluateReply(int level, const std::string& guid);
    static void SubmitAdvise(int type, const std::string& content, const std::string& extraParam);
    static void GetAdviseList();
    static void GetSubmitToken();
};

}  // namespace BKPublic
