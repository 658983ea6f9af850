#include "kit/social/links/link_settings.h"
#include "tools/kit_service/answers.h"

namespace Answers {

// The game's places elsewhere: a page for each, so that whoever follows a link sees where it leads.
void places(Tools::WebServices& services) {
    struct Place {
        std::vector<std::string> urls;
        const char* title;
    };
    const BKPublic::Links& links = *BKPublic::links;
    const Place places[] = {
        {{links.innerForum, links.testForum, "https://forum.brasko.example"}, "The forum of all cats"},
        {{links.storePage}, "The game's page in the store"},
        {{"https://group.brasko.example"}, "Cat lovers"}};  // The sample's scripts name these two.
    for (const Place& place : places)
        services.Add(place.urls, [title = place.title](Tools::HttpServer& server) {
            server.Answer("/", {{.body = std::string("<!doctype html><meta charset=utf-8><title>") + title +
                                         "</title><h1>" + title + "</h1>",
                                 .type = "text/html"}});
        });
}

}  // namespace Answers
