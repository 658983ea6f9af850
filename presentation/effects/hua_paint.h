#pragma once

#include "engine/scene/tween.h"
#include "engine/ui/image.h"

// Paints one texture over another on an image.
class HuaPaint : public Engine::Component {
public:
    // Leads the material's number of that name from 0 to 1.
    void DoPaint(const std::string& sName, float fTime);
    void DoSetTable(const std::string& sName, float fValue) { oMaterial->SetFloat(sName, fValue); }
    void ChangePaint(const Engine::Ref<Engine::Texture>& vTop, const Engine::Ref<Engine::Texture>& vUnder);

    void OnCreated() override { oMaterial = Owner().Need<Engine::Image>("").Material(); }

private:
    Engine::Ref<Engine::Material> oMaterial;
    std::shared_ptr<Engine::Tween> paint_;
};
