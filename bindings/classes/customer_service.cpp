#include "kit/social/customer_service/customer_service.h"
#include "bindings/modules.h"
#include "game/social/link_managers.h"
#include "kit/social/customer_service/customer_server_action.h"
#include "kit/social/customer_service/customer_service_define.h"
#include "script/lua/any_value.h"
#include "script/lua/list.h"

namespace Bindings::Classes {

void customer_service(const Lua::Module& global) {
    using namespace BKPublic;
    const Lua::Module module(global, "BKPublic");
    module.Library("CustomerService")
        .Method<&CustomerService::Init>("Init")
        .Method<&CustomerService::OpenCustomerService>("OpenCustomerService")
        .Method<&CustomerService::GetCustomerServiceUrl>("GetCustomerServiceUrl")
        .Method<&CustomerService::BuildUrl>("BuildUrl")
        .Method<&CustomerService::GetWWW>("GetWWW")
        .Method<&CustomerService::GetGateLanguageWWW>("GetGateLanguageWWW")
        .Method<&CustomerService::GetFAQQuestionList>("GetFAQQuestionList")
        .Method<&CustomerService::GetHotPointList>("GetHotPointList")
        .Method<&CustomerService::GetFaqClassesList>("GetFaqClassesList")
        .Method<&CustomerService::GetClassesFaq>("GetClassesFaq")
        .Method<&CustomerService::UploadFile>("UploadFile")
        .Method<&CustomerService::DeleteQuestion>("DeleteQuestion")
        .Method<&CustomerService::SubmitQuestion>("SubmitQuestion")
        .Method<&CustomerService::GetQuestionAndReply>("GetQuestionAndReply")
        .Method<&CustomerService::SetHaveReadState>("SetHaveReadState")
        .Method<&CustomerService::SetQuestionReadState>("SetQuestionReadState")
        .Method<&CustomerService::EvaluateReply>("EvaluateReply")
        .Method<&CustomerService::SubmitAdvise>("SubmitAdvise")
        .Method<&CustomerService::GetAdviseList>("GetAdviseList")
        .Method<&CustomerService::GetSubmitToken>("GetSubmitToken")
        .Variable<&CustomerService::CustomerDomain>("CustomerDomain");

    using Define = CustomerServiceDefine;
    module.Library("CustomerServiceDefine")
        .Method<&Define::SetIsUseNewPath>("SetIsUseNewPath")
        .Method<&Define::IsUseNewPath>("IsUseNewPath")
        .ReadOnly<&Define::OVERSEAS_OUT_TEST_URL>("OVERSEAS_OUT_TEST_URL")
        .ReadOnly<&Define::OVERSEAS_OFFICIAL_URL>("OVERSEAS_OFFICIAL_URL")
        .ReadOnly<&Define::OVERSEAS_NEW_OUT_TEST_URL>("OVERSEAS_NEW_OUT_TEST_URL")
        .ReadOnly<&Define::OVERSEAS_NEW_OFFICIAL_URL>("OVERSEAS_NEW_OFFICIAL_URL")
        .ReadOnly<&Define::CONTINENT_INNER_TEST_URL>("CONTINENT_INNER_TEST_URL")
        .ReadOnly<&Define::CONTINENT_OUT_TEST_URL>("CONTINENT_OUT_TEST_URL")
        .ReadOnly<&Define::CONTINENT_OFFICIAL_URL>("CONTINENT_OFFICIAL_URL")
        .ReadOnly<&Define::CONTINENT_GET_FAQ_LIST_STATE>("CONTINENT_GET_FAQ_LIST_STATE")
        .ReadOnly<&Define::CONTINENT_SUBMIT_QS_STATE>("CONTINENT_SUBMIT_QS_STATE")
        .ReadOnly<&Define::CONTINENT_GET_QS_STATE>("CONTINENT_GET_QS_STATE")
        .ReadOnly<&Define::CONTINENT_GET_REPLY_AND_QS_STATE>("CONTINENT_GET_REPLY_AND_QS_STATE")
        .ReadOnly<&Define::CONTINENT_SUBMIT_ADVICE_STATE>("CONTINENT_SUBMIT_ADVICE_STATE")
        .ReadOnly<&Define::CONTINENT_GET_ADVICE_STATE>("CONTINENT_GET_ADVICE_STATE")
        .ReadOnly<&Define::CONTINENT_HOT_QS_STATE>("CONTINENT_HOT_QS_STATE")
        .ReadOnly<&Define::CONTINENT_GET_FAQ_TYPES_STATE>("CONTINENT_GET_FAQ_TYPES_STATE")
        .ReadOnly<&Define::CONTINENT_GET_FAQ_BY_TYPES_STATE>("CONTINENT_GET_FAQ_BY_TYPES_STATE")
        .ReadOnly<&Define::CONTINENT_HAVE_READ_STATE>("CONTINENT_HAVE_READ_STATE")
        .ReadOnly<&Define::CONTINENT_DELETE_QUESTION>("CONTINENT_DELETE_QUESTION")
        .ReadOnly<&Define::CONTINENT_UPLOAD_FILE_STATE>("CONTINENT_UPLOAD_FILE_STATE")
        .Variable<&Define::bUseNewPath>("bUseNewPath");

    using Action = Customer::CustomerServerAction;
    Lua::Module(global, "BKPublic.Customer")
        .Class<Action>("CustomerServerAction")
        .New()
        .Variable<&Action::UnreadAdviseCB>("UnreadAdviseCB")
        .Variable<&Action::UnreadQuestionCB>("UnreadQuestionCB")
        .Variable<&Action::GetAdviseListCB>("GetAdviseListCB")
        .Variable<&Action::SubmitAdviseCB>("SubmitAdviseCB")
        .Variable<&Action::SubmitQuestionCB>("SubmitQuestionCB")
        .Variable<&Action::GetQuestionAndReplyCB>("GetQuestionAndReplyCB")
        .Variable<&Action::AppraiseReplyCB>("AppraiseReplyCB")
        .Variable<&Action::GetSubmitTokenCB>("GetSubmitTokenCB")
        .Variable<&Action::UploadLogFile>("UploadLogFile");

    global.Class<ForumManager>("ForumManager").New().Method<&ForumManager::OpenForum>("OpenForum");
    global.Class<ReviewManager>("ReviewManager")
        .New()
        .Method<&ReviewManager::ShowReview>("ShowReview")
        .Method<&ReviewManager::ShowAndroidReview>("ShowAndroidReview")
        .Method<&ReviewManager::OpenURLWithFacebook>("OpenURLWithFacebook")
        .Method<&ReviewManager::OpenURlWithGooglePlay>("OpenURlWithGooglePlay")
        .Method<&ReviewManager::IsFacebookInstalled>("IsFacebookInstalled")
        .Method<&ReviewManager::OpenURLWithApplication>("OpenURLWithApplication");
    global.Class<DiscussGroupManager>("DiscussGroupManager")
        .New()
        .Method<&DiscussGroupManager::ShowGroup>("ShowGroup")
        .Method<&DiscussGroupManager::ShowAndroidGroup>("ShowAndroidGroup");
}

}  // namespace Bindings::Classes
