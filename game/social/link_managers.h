#pragma once

#include "kit/social/links/app_links.h"
#include "kit/social/links/forum.h"

// What scripts know of the game's places elsewhere: its forum, its page in the store and its group.

class ForumManager {
public:
    static void OpenForum(const std::string& url) { BKPublic::Forum::OpenForum(url); }
};

class ReviewManager {
public:
    using Links = BKPublic::AppLinks;
    static void ShowReview() {}  // Only other phones have it.
    static void ShowAndroidReview() { Links::OpenWithStore(Links::StorePage()); }
    static void OpenURlWithGooglePlay(const std::string& url) { Links::OpenWithStore(url); }
    static bool IsFacebookInstalled() { return Links::HasFacebook(); }
    static void OpenURLWithFacebook(const std::string& url) { Links::OpenWithFacebook(url); }
    static void OpenURLWithApplication(const std::string& url, const std::string& packageName) {
        Links::OpenWithApplication(url, packageName);
    }
};

class DiscussGroupManager {
public:
    static void ShowGroup() {}  // Only other phones have it.
    static void ShowAndroidGroup(const std::string& url) { BKPublic::AppLinks::OpenWithFacebook(url); }
};
