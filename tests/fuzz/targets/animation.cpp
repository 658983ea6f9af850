#include "engine/base/text.h"
#include "engine/scene/animator.h"
#include "engine/scene/asset_json.h"
#include "engine/scene/timeline_director.h"
#include "engine/scene/world.h"
#include "tests/fuzz/target.h"

using namespace Engine;
using namespace std::string_literals;

// A clip, a controller and a timeline, with zero bytes between them.
static const FuzzTarget target(
    __FILE__,
    {R"({"loop": true, "curves": [{"component": "Transform", "field": "scale.y", "keys": [[0, 1], [0.7, 2]]}],
         "length": 0.1, "events": [{"time": 0.05, "operation": "Play", "text": "B"}]})"
     "\0"
     R"({"states": [{"name": "A", "clip": "Hop", "speed": 2}, {"name": "B", "clip": "Hop"}],
         "parameters": {"tired": 1}, "transitions": [{"from": "B", "to": "A", "seconds": 0.1},
                                                     {"from": "A", "to": "B", "parameter": "tired"}]})"
     "\0"
     R"({"tracks": [{"name": "Cat", "clips": [{"animation": "Hop", "start": 0.1, "length": 1}]}]})"s,
     R"({"loop": true, "length": 1e-30})"
     "\0"
     R"({"states": [{"name": "A", "clip": "Hop"}]})"s},
    [](std::string_view bytes) {
        auto parts = Split(std::string(bytes), "\0"s);
        parts.resize(3, "{}");
        Asset::ReleaseUnreferenced();
        World world;
        auto clip = AnimationClip::Read(parts[0], "Hop");
        auto find = [&](const std::string&, std::string_view, ReferenceSource::Fits fits) -> Ref<Asset> {
            return fits(*clip) ? Ref<Asset>(clip) : nullptr;
        };
        auto& animator = SceneObject::Create("Cat").Add<Animator>();
        animator.SetController(AnimatorController::Read(parts[1], "Cat", find));
        auto& director = animator.Owner().Add<TimelineDirector>();
        director.SetAsset(ReadAssetJson<TimelineAsset>(parts[2], "Greeting", find));
        director.SetBinding(0, animator);
        director.Play();
        for (float step : {0.02f, 0.3f, 0.02f, 0.3f}) world.Step(step);
    });
