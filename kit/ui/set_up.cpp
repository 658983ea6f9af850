#include "kit/foundation/device/permission.h"
#include "kit/ui/demo/dropdown_demo.h"
#include "kit/ui/demo/navigation_demo.h"
#include "kit/ui/demo/sample_link.h"
#include "kit/ui/demo/scroll_view_demo.h"
#include "kit/ui/demo/tab_demo.h"
#include "kit/ui/dialogs/countdown_button.h"
#include "kit/ui/dialogs/dialog_loading.h"
#include "kit/ui/dialogs/dialog_tips.h"
#include "kit/ui/field_buttons.h"
#include "kit/ui/gamepad/handle_input_manager.h"
#include "kit/ui/gamepad/screen_navigation.h"
#include "kit/ui/gamepad/ui_group.h"
#include "kit/ui/pub_audio_source.h"
#include "kit/ui/pub_button.h"
#include "kit/ui/pub_dropdown.h"
#include "kit/ui/pub_image.h"
#include "kit/ui/pub_input_field.h"
#include "kit/ui/pub_scroll_rect.h"
#include "kit/ui/pub_slider.h"
#include "kit/ui/pub_text.h"
#include "kit/ui/pub_toggle.h"
#include "kit/ui/rich_text/emoji.h"
#include "kit/ui/rich_text/rich_text.h"
#include "kit/ui/scroll/pub_scroll_view.h"
#include "kit/ui/tabs/pub_tab_group.h"
#include "kit/ui/tabs/tab_setting_menu.h"
#include "kit/ui/tips.h"
#include "kit/ui/tips_manager.h"

namespace SetUp {

void kit_ui() {
    using namespace BKPublic;
    using namespace UI;
    Engine::ComponentClass::Register<
        PubText, PubImage, PubButton, PubToggle, PubSlider, PubDropdown, PubInputField, PubAudioSource,
        VerticalScrollView, HorizontalScrollView, ReuseObject, Tips, HandleInputManager, UIGroup,
        ScreenNavigation, ButtonEmptyInput, ButtonViewPassword, PubScrollRect, PubVerticalScrollView,
        PubHorizontalScrollView, Tab, TabGroup, PubTabGroup, TabSettingMenu, CountdownButton, DialogLoading,
        DialogTips, Pemba::UI::RichText, Pemba::UI::Emoji>();
    Engine::ComponentClass::Register<ScrollViewTest, TabTest, DropdownTest, NavigationTest,
                                     Pemba::Sample::SampleLink>();
    Permission::Permission::showPrompt = [](const std::string& text) {
        TipsManager::Instance()->EasyShowPrompt(text);
    };
}

}  // namespace SetUp
