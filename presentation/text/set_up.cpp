#include "presentation/text/acquire_resource_by_net.h"
#include "presentation/text/hyperlink_text.h"

namespace SetUp {

void presentation_text() {
    Engine::ComponentClass::Register<DAvevorizi::AcquireResourceByNet, HyperlinkText>();
}

}  // namespace SetUp
