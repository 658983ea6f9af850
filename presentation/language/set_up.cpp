/*
 * Registers the language components as component classes of the engine in one call; a component
 * left out of the list stays unregistered.
 */
#include "presentation/language/language_items.h"

namespace SetUp {

void presentation_language() {
    using namespace DAvevorizi;
    Engine::ComponentClass::Register<LanguageFontSwitch, LanguageGameObjectItem, LanguageImageItem,
                                     LanguageInputItem, LanguageLaunchImageItem, LanguageResourceItem,
                                     LanguageSpriteItem, LanguageTextItem>();
}

}  // namespace SetUp
