#include <algorithm>

#include "kit/net/common_interaction_messages.h"
#include "kit/net/feature_messages.h"
#include "kit/net/login_messages.h"
#include "kit/net/prompt_box_messages.h"
#include "kit/net/queue_messages.h"
#include "native/network/frame.h"
#include "native/network/library_message.h"
#include "tests/fuzz/target.h"

using namespace BKPublic::XB;

namespace {

// Whatever a packet holds, it may be taken for any message.
template <class... Messages>
void ReadAsEach(std::string_view packet) {
    auto read = [packet]<class Message>(Message*) {
        PNet::PacketReader reader(packet);
        auto message = PNet::Read<Message>(reader);
        PNet::PacketWriter again;
        PNet::Write(again, message);
    };
    (read(static_cast<Messages*>(nullptr)), ...);
}

}  // namespace

// The first byte tells in pieces of how many bytes the rest arrives.
static const FuzzTarget target(__FILE__, {"tests/fuzz/packet/*"}, [](std::string_view bytes) {
    if (bytes.empty()) return;
    std::string_view stream = bytes.substr(1);
    std::size_t piece = 1 + static_cast<unsigned char>(bytes[0]);
    PNet::FrameReader frames(4096);
    if (piece % 2) frames.session.emplace(piece);
    for (; !stream.empty(); stream.remove_prefix(std::min(piece, stream.size()))) {
        frames.Filled(stream.copy(frames.Room().data(), piece));
        while (auto packet = frames.Next())
            ReadAsEach<PNet::Ping, PNet::RelayGoal, GS2C::Hello, GS2C::HelloAccepted, GS2C::Roles, GS2C::Role,
                       GS2C::SwitchServer, GS2C::ComputerLoginKey, GS2C::MobileAccount, GS2C::QueuePlace,
                       GS2C::PhoneChanged, GS2C::CIPType, GS2C::OpenReport, GS2C::PromptBox,
                       C2GS::LoginAccount, C2GS::LoginChannelAccount, C2GS::UploadReport>(packet->substr(2));
    }
});
