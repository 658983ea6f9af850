#pragma once

#include "engine/draw/sprite_renderer.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "presentation/language/language_item_base.h"

namespace DAvevorizi {

// Fills the input field beside it.
class LanguageInputItem : public LanguageItemBase {
protected:
    void OnLanguageChange() override {
        if (!uiInput) uiInput = Owner().Get<Engine::InputField>();
        uiInput->SetText(LanguageMgr::GetValue(Key()));
    }

private:
    Engine::Ref<Engine::InputField> uiInput;
};

// Shows a picture of the language in the image beside it.
class LanguageImageItem : public LanguageItemBase {
protected:
    void OnLanguageChange() override {
        if (!uiImage) uiImage = Owner().Get<Engine::Image>();
        uiImage->SetSprite(LanguageMgr::GetSprite(Key()));
    }

private:
    Engine::Ref<Engine::Image> uiImage;
};

// The same for a sprite that stands in the scene.
class LanguageSpriteItem : public LanguageItemBase {
protected:
    void OnLanguageChange() override {
        if (!sprite) sprite = Owner().Get<Engine::SpriteRenderer>();
        sprite->sprite = LanguageMgr::GetSprite(Key());
    }

private:
    Engine::Ref<Engine::SpriteRenderer> sprite;
};

// Holds an object that each language has its own template of.
class LanguageGameObjectItem : public LanguageItemBase {
public:
    const Engine::Ref<Engine::SceneObject>& GetCurLanguageGO() const { return child; }  // Maybe none.

protected:
    void OnLanguageChange() override;

private:
    Engine::Ref<Engine::SceneObject> child;
};

// The picture that players see while the game starts. The first one comes at a time when the resource manager
// isn't ready yet.
class LanguageLaunchImageItem : public LanguageItemBase {
public:
    static inline bool firstLaunch = true;

protected:
    void OnLanguageChange() override;

private:
    Engine::Ref<Engine::Image> uiImage;
};

}  // namespace DAvevorizi

// Scenes carry it, and it does nothing.
class LanguageResourceItem : public Engine::Component {};
