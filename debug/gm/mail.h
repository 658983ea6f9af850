#pragma once

#include <string>

// A mail that the server sends at its time.
struct Mail {
    int iReceiverID = 0, iMailID = 0;
    std::string sContent, Icon;
    int iSendType = 0;
    std::string Attachment;
    int iSendTime = 0;  // In seconds since 1970.
    std::string sTitle;
    int iKeepTime = 0;

    void Fields(auto& io) {
        io("iReceiverID", iReceiverID);
        io("iMailID", iMailID);
        io("sContent", sContent);
        io("Icon", Icon);
        io("iSendType", iSendType);
        io("Attachment", Attachment);
        io("iSendTime", iSendTime);
        io("sTitle", sTitle);
        io("iKeepTime", iKeepTime);
    }
};

// "2024-03-05 07:08:09", the device's own time.
std::string Second2Date(int second);
int Data2Second(const std::string& str);  // 0 for an empty text; throws when it is no such time.
