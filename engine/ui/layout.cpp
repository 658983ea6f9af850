#include "engine/ui/layout.h"

#include <algorithm>
#include <memory>

#include "engine/base/log.h"
#include "engine/draw/font.h"
#include "engine/draw/screen_picture.h"
#include "engine/scene/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/fade_group.h"
#include "engine/ui/graphic.h"
#include "engine/ui/mask.h"

namespace Engine {
namespace {

// Widgets that are never content with their size don't stop the game.
constexpr int mostRounds = 8;

struct State;
State* currentState = nullptr;

// Lives as long as the world whose frames it takes part in.
struct State {
    std::vector<Canvas*> canvases;  // In the order of their arrival.
    std::vector<Ref<LayoutRect>> marked;
    std::vector<Ref<LayoutStages>> stages;
    Event<> beforeDrawing;
    bool running = false, filling = false;

    ~State() { currentState = nullptr; }
};

void Guarded(auto work) {
    try {
        work();
    } catch (...) {
        Log::Exception(std::current_exception());
    }
}

State& Now() {
    if (!currentState) {
        auto state = std::make_shared<State>();
        currentState = state.get();
        World::Current().layingOut.Add([state] {
            Layout::UpdateCanvases();
            if (state->beforeDrawing.Empty()) return;
            Guarded([&] { state->beforeDrawing(); });
            Layout::UpdateCanvases();
        });
    }
    return *currentState;
}

template <class T>
std::vector<T*> RunningParts(const LayoutRect& rect) {
    std::vector<T*> parts;
    for (const auto& part : rect.Owner().GetAll<T>())
        if (dynamic_cast<Component&>(*part).Running()) parts.push_back(part.Get());
    return parts;
}

bool HoldsGroup(const LayoutRect& rect) {
    return std::ranges::any_of(RunningParts<LayoutControl>(rect), &LayoutControl::SizesChildren);
}

template <class Visitor>
void VisitChildren(const LayoutRect& rect, const Visitor& visitor) {
    for (std::size_t i = 0; i < rect.Owner().ChildCount(); ++i) {
        auto child = rect.Owner().Child(i).Get<LayoutRect>();
        if (child && child->Running()) visitor(*child);
    }
}

void Measure(LayoutRect& rect, Axis axis) {
    auto inputs = RunningParts<LayoutInput>(rect);
    if (inputs.empty() && !HoldsGroup(rect)) return;
    VisitChildren(rect, [&](LayoutRect& child) { Measure(child, axis); });
    for (LayoutInput* input : inputs) input->MeasureLayout(axis);
}

void Apply(LayoutRect& rect, Axis axis) {
    auto controls = RunningParts<LayoutControl>(rect);
    if (controls.empty()) return;
    std::ranges::stable_partition(controls, [](LayoutControl* control) { return !control->SizesChildren(); });
    for (LayoutControl* control : controls) control->ApplyLayout(axis);
    VisitChildren(rect, [&](LayoutRect& child) { Apply(child, axis); });
}

void Settle(LayoutRect& rect) {
    for (Axis axis : {Axis::Horizontal, Axis::Vertical}) {
        Measure(rect, axis);
        Apply(rect, axis);
    }
}

int Depth(const LayoutRect& rect) {
    int depth = 0;
    for (const SceneObject* above = &rect.Owner(); above; above = above->Parent()) ++depth;
    return depth;
}

void TellStages(const std::vector<Ref<LayoutStages>>& stages, void (LayoutStages::*stage)()) {
    for (const auto& listener : stages)
        if (listener) Guarded([&] { (listener.Get()->*stage)(); });
}

Placement PlacementOf(const Transform& transform) {
    const Vector3& at = transform.localPosition;
    if (transform.localRotation == Quaternion{})
        return {{at.x, at.y}, {transform.localScale.x, 0}, {0, transform.localScale.y}};
    Vector3 right = transform.localRotation * Vector3{transform.localScale.x, 0, 0};
    Vector3 up = transform.localRotation * Vector3{0, transform.localScale.y, 0};
    return {{at.x, at.y}, {right.x, right.y}, {up.x, up.y}};
}

Rect Common(const Rect& a, const Rect& b) {
    float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(0.0f, std::min(a.Right(), b.Right()) - x),
            std::max(0.0f, std::min(a.Top(), b.Top()) - y)};
}

// The upright rectangle around a placed one.
Rect Bounds(const Rect& area, const Placement& place) {
    auto corners = {place({area.x, area.y}), place({area.x, area.Top()}), place({area.Right(), area.y}),
                    place({area.Right(), area.Top()})};
    auto [left, right] = std::ranges::minmax(corners, {}, &Vector2::x);
    auto [low, high] = std::ranges::minmax(corners, {}, &Vector2::y);
    return {left.x, low.y, right.x - left.x, high.y - low.y};
}

// Walks the widget trees in the order in which they are painted.
class Walk {
public:
    std::vector<ShownGraphic> shown;

    explicit Walk(const std::vector<Canvas*>& canvases) {
        for (Canvas* canvas : canvases)
            if (canvas->IsRoot())
                layers_.push_back({&canvas->Owner(), canvas->SortingOrder(), WorldPlace(*canvas), {}});
        // Canvases inside others are found on the way, and are as high as they say.
        for (std::size_t next = 0; next < layers_.size(); ++next) {
            Layer layer = layers_[next];
            std::swap(shown, layer.shown);
            Visit(*layer.root, layer.state, true);
            std::swap(shown, layer.shown);
            layers_[next] = std::move(layer);
        }
        std::ranges::stable_sort(
            layers_, {}, [](const Layer& layer) { return std::pair(!layer.state.camera, layer.order); });
        for (Layer& layer : layers_) std::ranges::move(layer.shown, std::back_inserter(shown));
    }

private:
    struct Surroundings {
        Placement place;  // Of the parent.
        Rect clip = ScreenPicture::Area();
        float alpha = 1;
        float pixelsPerUnit = 1;
        bool takesPointer = true;
        Ref<Camera> camera;
    };
    struct Layer {
        SceneObject* root;
        int order;
        Surroundings state;
        std::vector<ShownGraphic> shown;
    };

    static Surroundings WorldPlace(const Canvas& canvas) {
        Surroundings state{.pixelsPerUnit = canvas.ScaleFactor(), .camera = canvas.Camera()};
        state.takesPointer = !state.camera || !state.camera->target;
        if (SceneObject* parent = canvas.Owner().Parent()) {
            for (; parent; parent = parent->Parent())
                state.place = PlacementOf(parent->transform).Around(state.place);
        }
        return state;
    }

    void Visit(SceneObject& object, Surroundings state, bool isLayer) {
        if (!object.Active()) return;
        auto rect = object.Get<LayoutRect>();
        const LayoutRect::Parts parts = rect ? rect->parts : LayoutRect::Parts{};
        if (parts.canvas && !isLayer) {
            state.clip = ScreenPicture::Area();
            layers_.push_back({&object, parts.canvas->SortingOrder(), state, {}});
            return;
        }
        state.place = state.place.Around(PlacementOf(object.transform));
        if (parts.fade) {
            if (parts.fade->ignoresOuter) state.alpha = 1, state.takesPointer = true;
            state.alpha *= parts.fade->alpha;
            state.takesPointer = state.takesPointer && parts.fade->takesPointer;
        }
        if (parts.graphic)
            shown.push_back({parts.graphic, state.place, state.clip, state.alpha, state.pixelsPerUnit,
                             state.takesPointer && !parts.graphic->IgnoresPointer(), state.camera});
        if (parts.mask) state.clip = Common(state.clip, Bounds(rect->Area(), state.place));
        for (std::size_t i = 0; i < object.ChildCount(); ++i) Visit(object.Child(i), state, false);
    }

    std::vector<Layer> layers_;
};

void DrawOf(const Camera* camera, DrawList& list) {
    const auto all = Layout::Shown();
    auto darkens = [](const ShownGraphic& shown) { return shown.graphic->IsShade() && shown.alpha > 0; };
    const auto topShade = std::ranges::find_if(all.rbegin(), all.rend(), darkens);
    for (const ShownGraphic& shown : all) {
        if (shown.alpha <= 0 || shown.camera.Get() != camera) continue;
        if (shown.graphic->IsShade() && &shown != &*topShade) continue;
        const Ref<Material>& own = shown.graphic->Material();
        list.Add(shown.graphic->CurrentMesh(), shown.place, shown.graphic->Picture(), shown.clip, shown.alpha,
                 own ? own : Graphic::standardMaterial, shown.pixelsPerUnit);
    }
}

}  // namespace

void Layout::Add(Canvas& canvas) { Now().canvases.push_back(&canvas); }
void Layout::Remove(Canvas& canvas) { std::erase(Now().canvases, &canvas); }

void Layout::Mark(LayoutRect& rect) {
    if (!rect.Owner().Active()) return;
    Ref<LayoutRect> top = rect;
    for (auto above = rect.Above(); above && HoldsGroup(*above); above = above->Above()) top = above;
    if (top.Get() == &rect && RunningParts<LayoutControl>(rect).empty()) return;
    auto& marked = Now().marked;
    if (std::ranges::find(marked, top) == marked.end()) marked.push_back(top);
}

// A group whose rectangle changed has to place its children anew, unless the group around it is at that just
// now.
void Layout::Resized(LayoutRect& rect) {
    auto above = rect.Above();
    if (!Running() || !above || !HoldsGroup(*above)) Mark(rect);
}

void Layout::LayOutNow(LayoutRect& rect) { Settle(rect); }

void Layout::UpdateCanvases() {
    State& state = Now();
    if (state.running || state.filling) return;
    for (Canvas* canvas : std::vector(state.canvases)) canvas->Fit();

    state.running = true;
    auto stages = std::exchange(state.stages, {});
    TellStages(stages, &LayoutStages::BeforeLayout);
    for (int round = 0; round < mostRounds && !state.marked.empty(); ++round) {
        auto marked = std::exchange(state.marked, {});
        std::erase_if(marked, [](const Ref<LayoutRect>& rect) { return !rect || !rect->Running(); });
        std::ranges::stable_sort(marked, {}, [](const Ref<LayoutRect>& rect) { return Depth(*rect); });
        for (const auto& rect : marked)
            if (rect) Guarded([&] { Settle(*rect); });
    }
    TellStages(stages, &LayoutStages::AfterLayout);
    state.running = false;

    state.filling = true;
    const auto shown = Shown();
    // Where a font had to make room on the way, the texts before it need their new places.
    for (int edition = -1, round = 0; std::exchange(edition, Font::Edition()) != Font::Edition() && round < 3;
         ++round)
        for (const ShownGraphic& one : shown)
            if (one.graphic) one.graphic->Refresh(one.pixelsPerUnit);
    state.filling = false;
}

void Layout::Register(Ref<LayoutStages> stages) {
    auto& registered = Now().stages;
    if (std::ranges::find(registered, stages) == registered.end()) registered.push_back(std::move(stages));
}
void Layout::Unregister(const Ref<LayoutStages>& stages) { std::erase(Now().stages, stages); }

bool Layout::Running() { return Now().running; }
Event<>& Layout::BeforeDrawing() { return Now().beforeDrawing; }

LayoutWish Layout::WishOf(const LayoutRect& rect, Axis axis) {
    struct Best {
        float size = 0;
        int priority = std::numeric_limits<int>::min();
        void Hear(float wish, int wishPriority) {
            if (wish < 0 || wishPriority < priority) return;
            size = wishPriority > priority ? wish : std::max(size, wish);
            priority = wishPriority;
        }
    } least, preferred, flexible;
    for (LayoutInput* input : RunningParts<LayoutInput>(rect)) {
        LayoutWish wish = input->Wish(axis);
        int priority = input->LayoutPriority();
        least.Hear(wish.least, priority);
        preferred.Hear(wish.preferred, priority);
        flexible.Hear(wish.flexible, priority);
    }
    return {least.size, std::max(least.size, preferred.size), flexible.size};
}

std::vector<ShownGraphic> Layout::Shown() { return std::move(Walk(Now().canvases).shown); }

void Layout::Draw(DrawList& list) { DrawOf(nullptr, list); }

void Layout::DrawFor(const Camera& camera, DrawList& list) {
    auto isItsOwn = [&](const Canvas* canvas) { return canvas->Camera().Get() == &camera; };
    if (std::ranges::any_of(Now().canvases, isItsOwn)) DrawOf(&camera, list);
}

}  // namespace Engine
