#include "engine/draw/painter.h"
#include "engine/scene/animator.h"
#include "game/identity/cert_manager.h"
#include "kit/identity/certificates/cert_system.h"
#include "kit/identity/real_name/net_verification.h"
#include "kit/identity/real_name/verification_mgr.h"
#include "kit/net/common_interaction.h"
#include "kit/net/net_confirm_panel_mgr.h"
#include "kit/net/xb_public_protocol.h"
#include "kit/report/players/report_module.h"
#include "kit/social/customer_service/customer_service.h"
#include "kit/ui/pub_button.h"
#include "native/device/device_classes.h"
#include "native/network/packet.h"
#include "tests/fuzz/target.h"
#include "tests/support/fake_game.h"
#include "tests/support/game_content.h"
#include "tests/support/test_screen.h"

namespace SetUp {
void kit_identity();
}

namespace {

using namespace BKPublic;

// A command that came from the game server.
struct Command : XB::NetInterface {
    explicit Command(std::string_view bytes) : packet(bytes) {}
    PNet::PacketReader packet;
    void SetProxy(const std::string&, int) override {}
    void SetServerCommandHandler(const Engine::Delegate<void(int)>&) override {}
    void SetConnectFailHandler(const Engine::Delegate<void()>&) override {}
    void SetErrorHandler(const Engine::Delegate<void()>&) override {}
    void SetSeed(int) override {}
    void NakeSendSeed(int) override {}
    void PacketPrepare(int) override {}
    void PacketAddI(int, int) override {}
    void PacketAddS(const std::string&, int) override {}
    void PacketAddBinaryS(const std::string&, int) override {}
    int PacketAddSL(const std::string&, int) override { return 0; }
    void PacketSend() override {}
    int NakedSendBinaryS(const std::string&, int) override { return 0; }
    int UnpackInt(int len) override { return static_cast<int>(packet.UnpackInt(len)); }
    std::string UnpackString(int len) override { return packet.UnpackString(len); }
    std::string UnpackBinaryString(int len) override { return packet.UnpackBinaryString(len); }
    std::string UnpackSL(int len) override { return packet.UnpackSL(len); }
    bool Overrun() override { return packet.Overrun(); }
    void Connect(const std::string&, int) override {}
    void Disconnect() override {}
    bool IsConnected() override { return true; }
    void ProcessServerCommand() override {}
    int SetClientMaxPackSize(int) override { return 0; }
    std::string GetPacketData() override { return ""; }
};

struct Stage {
    GameContent content;
    FakeGame game;
    TestScreen screen{640, 360};
    Stage() {
        Java::RegisterDeviceClasses();
        SetUp::kit_ui();
        SetUp::kit_identity();
        Engine::ComponentClass::Register<Engine::Animator>();
        XB::NetVerification::NetVerification::Instance()->Init();
        XB::NetVerification::NetPubVerification::Instance()->Init();
        Verification::VerificationMgr::Instance()->SetGuideToBindPathUIPath("prefab/GuideToBind",
                                                                            "com.brasko.verification");
        Cert::CertSystem::Instance()->Init();
        CertManager::SetCertInform(nullptr, nullptr);
        CustomerService::Init();
        Report::ReportModule::Instance()->Init();
        XB::NetReport::NetReport::CreateInstance();
    }
};

// Commands behind their lengths. One of length 0 presses a button: the next byte tells which.
const FuzzTarget target(
    __FILE__,
    {std::string("\x04\x4b\x07\x01\x00\x00\x01\x06\x5e\x06\x02\x01\x31\x01", 14),
     std::string("\x05\x56\x02\x01\x00\x00\x00\x03\x09\x5e\x07\x00\x00\x00\x01\x01\x00\x02[]\x00\x02", 22),
     std::string("\x03\x49\x08\x00\x03\x4b\x08\x02\x03\x56\x08\x02", 12)},
    [](std::string_view bytes) {
        static Stage& stage = *new Stage;
        while (!bytes.empty()) {
            const std::size_t length = static_cast<unsigned char>(bytes[0]);
            bytes.remove_prefix(1);
            if (length == 0) {
                if (bytes.empty()) break;
                std::vector<Engine::Ref<UI::PubButton>> buttons;
                for (const auto& button : Engine::World::Current().FindAll<UI::PubButton>())
                    if (button->CanInteract()) buttons.push_back(button);
                if (!buttons.empty()) try {
                        buttons[static_cast<unsigned char>(bytes[0]) % buttons.size()]->onClick();
                    } catch (const std::exception&) {
                    }
                bytes.remove_prefix(1);
            } else {
                try {
                    XBPublicProtocol::Instance()->GS2CPublic(
                        std::make_shared<Command>(bytes.substr(0, std::min(length, bytes.size()))));
                } catch (const Engine::Error&) {
                }
                bytes.remove_prefix(std::min(length, bytes.size()));
            }
            stage.screen.Step(0.05f);
        }
        for (int i = 0; i < 3; ++i) stage.screen.Step(5);
    });

}  // namespace
