#pragma once

#include "engine/draw/sprite_renderer.h"
#include "engine/scene/tween.h"

namespace VudurAdari {

enum class Dir { UP = 1, DOWN = 2 };

// The waving scarf of a big block on the board. Each time the block gets smaller, the scarf stretches, slips
// and swings out.
class BigBlockScarfEffect : public Engine::Component {
public:
    Dir fDir = Dir::UP;
    float fInit = 1;                                // How much of it shows at first, from 0 to 1.
    float fFrameUnit = 1.0f / 30;                   // Seconds that the steps are counted in.
    float fUnit = 0.2f;                             // By how much it gets shorter each time.
    float fCrest = 0.3f, fCrestPeriod = 1;          // Its waves along it,
    float fAmplitude = 0.1f, fAmplitudePeriod = 6;  // and across.

    void OnReduce();
    void OnResume();  // As long as at first.
    void Step2();
    void Step3();
    void Step4();
    void Step5();

    void OnStart() override;
    void Fields(auto& io) {
        io("fDir", fDir);
        io("fInit", fInit);
        io("fFrameUnit", fFrameUnit);
        io("fUnit", fUnit);
        io("fCrest", fCrest);
        io("fCrestPeriod", fCrestPeriod);
        io("fAmplitude", fAmplitude);
        io("fAmplitudePeriod", fAmplitudePeriod);
    }

private:
    static void Slice(Engine::Sprite& sprite);
    std::shared_ptr<Engine::Tween> ScaleTo(float height, float frames, Engine::Ease ease);
    std::shared_ptr<Engine::Tween> Lead(const char* number, float to, float frames, Engine::Ease ease);

    Engine::Vector3 curScale{1, 1, 1};
    bool bOverStep4 = false;
    Engine::Ref<Engine::Sprite> pSprite;
    Engine::Ref<Engine::Material> pMat;
};

}  // namespace VudurAdari
