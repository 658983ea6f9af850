/*
 * A front without state of its own: calls about clothes go to the one ChangeClothManager, while
 * the material and color helpers work directly on the engine's types. Places come as plain numbers
 * and are cast to ClothType, so 1 is Head and 5 is BackPart. Init has to run before the first
 * cloth, and again after Destroy.
 */
#pragma once

#include "presentation/scene/cat/change_cloth_manager.h"

// How scripts dress cats.
class ChangeClothControl : public Engine::Component {
public:
    using Object = ChangeClothManager::Object;
    using Material = ChangeClothManager::Material;

    static void Init() { Manager().Init(); }
    static void ShowOrHideChangeClothObj(bool show) { Manager().ShowOrHideChangeClothObj(show); }
    static void Destroy() { Manager().Destroy(); }

    static Material AddClothes(int iClothType, const Object& oCloth, const Object& oCat) {
        return Manager().AddCloth(static_cast<ClothType>(iClothType), oCloth, oCat);
    }
    // Numbers outside 1 to 5 take nothing off.
    static void PopClothes(int iClothType) { Manager().PopCloth(static_cast<ClothType>(iClothType)); }
    // Gives back no material and files the cloth under no place, so the caller must keep the
    // object to pass it to PopClothes.
    static void AddClothes(const Object& oCloth, const Object& oCat) { Manager().AddCloth(oCloth, oCat); }
    static void PopClothes(const Object& cloth) { Manager().PopCloth(cloth); }
    static Material GetMaterialByType(int iClothType) {
        return Manager().GetMaterialByType(static_cast<ClothType>(iClothType));
    }
    static Material SceneAddClothes(int iClothType, const Object& oCloth, const Object& oCat, int iCatID) {
        return Manager().SceneAddCloth(static_cast<ClothType>(iClothType), oCloth, oCat, iCatID);
    }
    static void ScenePopClothes(int iCatID) { Manager().ScenePopCloth(iCatID); }

    // Needs an existing material, whereas AddClothes and GetMaterialByType may return none.
    static void SetFloat(Engine::Material& material, const std::string& name, float number) {
        material.SetFloat(name, number);
    }
    static void SetColor(Engine::Material& material, const std::string& name, Engine::Color color) {
        material.SetColor(name, color);
    }
    static Engine::Color HexToColor(const std::string& hex);  // "ff800040"; white when it is no color.

private:
    static ChangeClothManager& Manager() { return *ChangeClothManager::Instance(); }
};
