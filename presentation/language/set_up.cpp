#include "presentation/language/language_item_base.h"

namespace SetUp {

void presentation_language() {
    Engine::ComponentClass::Register<LanguageFontSwitch, DAvevorizi::LanguageTextItem>();
}

}  // namespace SetUp
