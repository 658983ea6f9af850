#include "engine/scene/world.h"
#include "native/bridge/java.h"
#include "native/bridge/phone_thread.h"
#include "native/stores/market.h"

// Services that tell the game's server of a payment themselves. What the game hands them names a payment that
// the server has announced to them.
namespace Stores::PaymentServices {
namespace {

constexpr int screenOpened = 10000;

// How one service tells the three outcomes.
struct Codes {
    int paid, canceled, refused;

    int Of(Outcome outcome) const {
        return outcome == Outcome::Paid ? paid : outcome == Outcome::Canceled ? canceled : refused;
    }
};

void Pay(const std::string& store, const std::string& announced, const std::string& object,
         const std::string& method, Codes codes) {
    Tell(object, method, Coded(screenOpened, ""));
    AskToPay({.store = store, .order = announced}, [=](Outcome outcome, const Payment&) {
        Engine::World::PostMessage(object, method, Coded(codes.Of(outcome), ""));
    });
}

void RegisterUnionPay() {
    Java::Register(
        "com.brasko.unionpay.UnionActivity",
        {{"actionStart", [](const Java::Object& /*activity*/, const std::string& mode,
                            const std::string& number, const std::string& object, const std::string& method) {
              constexpr Codes codes{.paid = 0, .canceled = 4, .refused = 1};
              if ((mode == "01") != storeSettings->testPayments)
                  return Tell(object, method, Coded(codes.refused, "another environment has this payment"));
              Pay("UnionPay", number, object, method, codes);
          }}});
}

void RegisterWxPay() {
    struct Listener {
        std::string object, method;
    };
    auto listener = std::make_shared<Listener>();
    const Java::Methods methods{
        {"setListener",
         [=](const std::string& object, const std::string& method) { *listener = {object, method}; }},
        {"initiatePay", [=](const Java::TextMap& request) {
             constexpr int wrongParameters = 2;
             for (const char* name : {"AppID", "Partner", "PrePayID", "Package", "Nonce", "Stamp", "Sign"})
                 if (!request.contains(name) || request.at(name).empty())
                     return Tell(listener->object, listener->method, Coded(wrongParameters, name));
             Pay("WxPay", request.at("PrePayID"), listener->object, listener->method,
                 {.paid = 0, .canceled = -2, .refused = -1});
         }}};
    const std::string name = "com.brasko.wxpay.WXActivity";
    Java::Register(name, {{"getInstance",
                           [=](const Java::Object& /*activity*/) { return Java::Object(name, methods); }}});
}

// This one calls back on the phone's own thread.
void RegisterAliPay() {
    auto listener = std::make_shared<Java::Object>();
    const Java::Methods methods{
        {"setListener", [=](const Java::Object& callback) { *listener = callback; }},
        {"initiatePay", [=](const std::string& announced) {
             Java::PhoneThread::Run([callback = *listener] { callback.Call("payResult", screenOpened, ""); });
             AskToPay({.store = "AliPay", .order = announced},
                      [callback = *listener](Outcome outcome, const Payment&) {
                          constexpr Codes codes{.paid = 9000, .canceled = 6001, .refused = 4000};
                          callback.Call("payResult", codes.Of(outcome), "");
                      });
         }}};
    const std::string name = "com.brasko.alipay.Activity";
    Java::Register(name, {{"GetInstance",
                           [=](const Java::Object& /*activity*/) { return Java::Object(name, methods); }}});
}

}  // namespace

void Register() {
    RegisterAliPay();
    RegisterUnionPay();
    RegisterWxPay();
}

}  // namespace Stores::PaymentServices
