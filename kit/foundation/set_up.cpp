/*
 * Registers the text translator as a component class of the engine.
 */
#include "kit/foundation/texts/ugui_text_translator.h"

namespace SetUp {

void kit_foundation() { Engine::ComponentClass::Register<BKPublic::XB::International::UguiTextTranslator>(); }

}  // namespace SetUp
