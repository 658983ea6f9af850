/*
 * Connects six buttons: four show or hide a panel, and two change their own label.
 */
#include "debug/gm/confirm_panel_test_page.h"

#include "engine/ui/label.h"

void ConfirmPanelTest::OnStart() {
    auto name = [](const Engine::Ref<Engine::Button>& button, const char* text) {
        // Button and text are copied, as the parameters are gone when the click comes.
        return [=] { button->Owner().GetInside<Engine::Label>()->SetText(text); };
    };
    button1->onClick.Add([this] { gb2->SetActive(true); });
    button2->onClick.Add(name(button2, "测试一"));
    button3->onClick.Add([this] { gb3->SetActive(true); });
    button4->onClick.Add([this] { gb2->SetActive(false); });
    button5->onClick.Add(name(button5, "没啥卵用，诶嘿"));
    button6->onClick.Add([this] { gb3->SetActive(false); });
}
