#pragma once

#include <string>

#include "engine/base/settings.h"

namespace BKPublic {

// The sites of the customer service, and what they share with the game.
struct CustomerSites {
    std::string key;   // Hides who asks.
    std::string pass;  // Opens the upload of files.
    std::string overseasTest, overseas, newOverseasTest, newOverseas;
    std::string innerTest, test, mainland;

    void Fields(auto& io) {
        io("key", key);
        io("pass", pass);
        io("overseasTest", overseasTest);
        io("overseas", overseas);
        io("newOverseasTest", newOverseasTest);
        io("newOverseas", newOverseas);
        io("innerTest", innerTest);
        io("test", test);
        io("mainland", mainland);
    }
};
extern const Engine::SettingsGroup<CustomerSites> customerSites;

// What scripts know of the sites. They call some of the paths themselves.
struct CustomerServiceDefine {
    using Text = const std::string&;
    static Text OVERSEAS_OUT_TEST_URL() { return customerSites->overseasTest; }
    static Text OVERSEAS_OFFICIAL_URL() { return customerSites->overseas; }
    static Text OVERSEAS_NEW_OUT_TEST_URL() { return customerSites->newOverseasTest; }
    static Text OVERSEAS_NEW_OFFICIAL_URL() { return customerSites->newOverseas; }
    static Text CONTINENT_INNER_TEST_URL() { return customerSites->innerTest; }
    static Text CONTINENT_OUT_TEST_URL() { return customerSites->test; }
    static Text CONTINENT_OFFICIAL_URL() { return customerSites->mainland; }

    static std::string Topic(const char* act) {
        return std::string("/funcback/funccs.aspx?act=game.topic&act2=") + act;
    }
    static std::string CONTINENT_GET_FAQ_LIST_STATE() { return Topic("getfaqs"); }
    static std::string CONTINENT_SUBMIT_QS_STATE() { return Topic("submitquestion"); }
    static std::string CONTINENT_GET_QS_STATE() { return Topic("getquestions"); }
    static std::string CONTINENT_GET_REPLY_AND_QS_STATE() { return Topic("getreplys"); }
    static std::string CONTINENT_SUBMIT_ADVICE_STATE() { return Topic("submitadvice"); }
    static std::string CONTINENT_GET_ADVICE_STATE() { return Topic("getadvice"); }
    static std::string CONTINENT_HOT_QS_STATE() { return Topic("gethotqs"); }
    static std::string CONTINENT_GET_FAQ_TYPES_STATE() { return Topic("getfaqtypes"); }
    static std::string CONTINENT_GET_FAQ_BY_TYPES_STATE() { return Topic("getfaqbytype"); }
    static std::string CONTINENT_HAVE_READ_STATE() { return Topic("updatereplystate"); }
    static std::string CONTINENT_DELETE_QUESTION() { return Topic("deletequestion"); }
    static std::string CONTINENT_UPLOAD_FILE_STATE() { return "/kf/uploadfiles"; }

    static inline bool bUseNewPath = false;  // Of the overseas sites.
    static void SetIsUseNewPath(bool isUse) { bUseNewPath = isUse; }
    static bool IsUseNewPath() { return bUseNewPath; }
};

}  // namespace BKPublic
