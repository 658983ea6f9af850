#include "kit/foundation/device/permission.h"
#include "kit/ui/demo/navigation_demo.h"
#include "kit/ui/demo/sample_link.h"
#include "kit/ui/demo/scroll_view_demo.h"
#include "kit/ui/gamepad/handle_input_manager.h"
#include "kit/ui/gamepad/ui_group.h"
#include "kit/ui/pub_audio_source.h"
#include "kit/ui/pub_button.h"
#include "kit/ui/pub_image.h"
#include "kit/ui/pub_slider.h"
#include "kit/ui/pub_text.h"
#include "kit/ui/pub_toggle.h"
#include "kit/ui/rich_text/emoji.h"
#include "kit/ui/rich_text/rich_text.h"
#include "kit/ui/scroll/horizontal_scroll_view.h"
#include "kit/ui/scroll/vertical_scroll_view.h"
#include "kit/ui/tips.h"
#include "kit/ui/tips_manager.h"

namespace SetUp {

void kit_ui() {
    using namespace BKPublic;
    using namespace UI;
    Engine::ComponentClass::Register<PubText, PubImage, PubButton, PubToggle, PubSlider, PubAudioSource,
                                     VerticalScrollView, HorizontalScrollView, ReuseObject, Tips,
                                     HandleInputManager, UIGroup, Pemba::UI::RichText, Pemba::UI::Emoji>();
    Engine::ComponentClass::Register<ScrollViewTest, NavigationTest, Pemba::Sample::SampleLink>();
    Permission::Permission::showPrompt = [](const std::string& text) {
        TipsManager::Instance()->EasyShowPrompt(text);
    };
}

}  // namespace SetUp
