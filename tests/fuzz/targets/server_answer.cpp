#include "engine/base/fields.h"
#include "kit/foundation/web/server_pack.h"
#include "kit/net/ktx_records.h"
#include "tests/fuzz/target.h"

using namespace BKPublic;

namespace {

template <class Answer>
void ReadAs(const std::string& text) {
    try {
        Engine::ReadJson<Answer>(text);
    } catch (const Engine::Error&) {
    }
}

}  // namespace

// Whatever a web server answers, it may be taken for any answer.
static const FuzzTarget target(
    __FILE__,
    {R"({"bsid":1,"port":9000,"proid":7,"token":"t","servers":[{"s":[{"normal":["10.0.0.1","81","91","0"]}]}]})",
     R"({"bsid":1,"port":2,"proid":3,"s":["10.0.0.9,89,99","12.5"],"s_type":1})",
     R"(["hello {0}",{"{0}":"cat"}])"},
    [](std::string_view bytes) {
        std::string answer(bytes);
        ReadAs<KTX::TokenInfoForJson>(answer);
        ReadAs<KTX::KtxDelayInfoForJson>(answer);
        XB::International::ServerPack::Parse(answer);
    });
