#include "benchmarks/ratio.h"
#include "kit/ui/rich_text/rich_text.h"
#include "kit/ui/scroll/vertical_scroll_view.h"
#include "tests/support/test_screen.h"

using namespace Engine;
using BKPublic::UI::VerticalScrollView;

namespace {

constexpr auto listTemplate = R"({
    "name": "List", "LayoutRect": {"size": [400, 700]}, "Mask": {},
    "VerticalScrollView": {"m_Content": "Content", "m_Horizontal": false},
    "children": [{"name": "Content", "LayoutRect": {"anchorMin": [0, 1], "anchorMax": [1, 1], "size": [0, 0]},
                  "ColumnLayout": {"stretchWidth": true}, "SizeFitter": {"vertical": "Preferred"}}]})";
constexpr auto rowTemplate = R"({
    "name": "Row", "LayoutRect": {"size": [400, 80]}, "Image": {},
    "children": [{"name": "Text", "LayoutRect": {"size": [380, 40]}, "Label": {}}]})";

struct Counted : Component {
    static inline int made = 0;
    void OnCreated() override { ++made; }
};

struct List {
    TestScreen& screen;
    SceneObject& row;
    int entries;
    VerticalScrollView& view = screen.Show(listTemplate).Need<VerticalScrollView>("");
    float speed = -12'000;

    void Open() {
        view.InitScrollView(row, entries, [](int index, Ref<LayoutRect> item) {
            item->Owner().Need<Label>("Text").SetText(std::to_string(index));
        });
    }
    void Fling() {  // There and back again.
        view.Owner().SetActive(true);
        speed = -speed;
        for (int i = 0; i < 30; ++i) {
            view.velocity = {0, speed};
            screen.Step(1.0f / 60);
        }
        view.Owner().SetActive(false);
    }
};

void LongLists() {
    TestScreen screen;
    SetUp::kit_ui();
    SceneObject& row = screen.Show(rowTemplate);
    row.Add<Counted>();
    List known{screen, row, 100}, ours{screen, row, 100'000};
    Bench::Ratio(
        "opening a list of 100,000 entries", "one of 100", 1.5, [&] { ours.Open(); }, [&] { known.Open(); });
    ours.Fling();
    known.Fling();
    Counted::made = 0;
    Bench::Ratio(
        "a frame while 100,000 entries fly by", "the same with 100", 1.2, [&] { ours.Fling(); },
        [&] { known.Fling(); });
    std::printf("%6d items were made on the way (wanted: 0)\n", Counted::made);
}

void RichTexts() {
    TestScreen screen;
    constexpr auto labelTemplate = R"({"LayoutRect": {"size": [1200, 700]}, "Label": {}})";
    constexpr auto richTemplate = R"({"LayoutRect": {"size": [1200, 700]}, "RichText": {}})";
    auto& plain = screen.Show(labelTemplate).Need<Label>("");
    auto& rich = screen.Show(richTemplate).Need<Pemba::UI::RichText>("");
    rich.SetSpriteGroup({"paws", {Sprite::Of(*Asset::Make<Texture>(1, 1))}});

    const std::string letters = "The quick brown cat jumps over a lazy dog, and then it sleeps in the sun.";
    std::string text;
    for (const char* tag : {"a=1", "c=red,blue", "g=red,blue,lime", "s", "u", "w"})
        text += std::string("<") + tag + ">" + letters + "</" + tag[0] + "><img=paws>";
    rich.SetText(text);
    const std::string shown =
        letters + letters + letters + letters + letters + letters + letters.substr(0, 62);
    int turn = 0;
    auto steps = [&](Label& label, auto change) {
        label.Owner().SetActive(true);
        for (int i = 0; i < 10; ++i) {
            change();
            screen.Step(1.0f / 60);
        }
        label.Owner().SetActive(false);
    };
    Bench::Ratio(
        "a rich text of 500 characters with all effects", "a plain label that changes each frame", 3,
        [&] { steps(rich, [] {}); },
        [&] { steps(plain, [&] { plain.SetText(shown + std::to_string(++turn % 10)); }); });
}

void StillScreen() {
    TestScreen screen;
    auto& label =
        screen.Show(R"({"LayoutRect": {"size": [1200, 700]}, "Label": {"fontSize": 14}})").Need<Label>("");
    std::string text;
    for (int line = 0; line < 45; ++line)
        text +=
            "The quick brown cat jumps over a lazy dog, and then it sleeps in the sun, or it plays with a "
            "ball of wool.\n";
    int turn = 0;
    DrawList seen;
    Painter painter;
    auto show = [&](auto change) {
        for (int i = 0; i < 10; ++i) {
            change();
            screen.Step(1.0f / 60);
            seen.Clear();
            Camera::DrawAll(seen);
            Layout::Draw(seen);
            painter.Paint(seen, 1334, 750);
        }
    };
    Bench::Ratio(
        "a frame of a still screen with 5,000 letters", "one in which they change", 0.15,
        [&] { show([] {}); }, [&] { show([&] { label.SetText(std::to_string(++turn % 10) + text); }); });
}

}  // namespace

int main() {
    StillScreen();
    LongLists();
    RichTexts();
}
