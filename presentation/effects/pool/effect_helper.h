#pragma once

#include <map>

#include "engine/scene/animator.h"
#include "presentation/effects/pool/effect_manager.h"

namespace DAvevorizi {

// Hangs effects on an animated model, those that belong to an animation together.
class EffectHelper : public Engine::Component {
public:
    // Where one effect hangs, and how.
    struct Data {
        std::string name;  // The node's path and the effect's new name: "Body/Head/Hearts".
        std::string effectName;
        bool activeInCreate = false;
        Engine::Vector3 localPosition, localEulerAngles, localScale{1, 1, 1};

        void Fields(auto& io) {
            io("name", name);
            io("effectName", effectName);
            io("activeInCreate", activeInCreate);
            io("localPosition", localPosition);
            io("localEulerAngles", localEulerAngles);
            io("localScale", localScale);
        }
    };
    // Which of them an animation has, by their places in the list.
    struct HashWithIndexs {
        int animHash = 0;
        std::vector<int> indexs;

        void Fields(auto& io) {
            io("animHash", animHash);
            io("indexs", indexs);
        }
    };

    void CreateEffect(int animHash);  // Those that don't hang there yet.
    void DestroyEffect(int animHash);

    void Fields(auto& io) {
        io("datas", datas);
        io("hashWithIndexs", hashWithIndexs);
    }

private:
    const std::vector<int>* GetIndexs(int animHash) const;  // None for an unknown animation.
    bool Attach(const Data& data, int index);
    void Rebind();

    std::vector<Data> datas;
    std::vector<HashWithIndexs> hashWithIndexs;
    std::map<int, EffectManager::Effect> m_effects;  // What hangs there, by its place in the list.
    Engine::Ref<Engine::Animator> m_animator;
};

}  // namespace DAvevorizi
