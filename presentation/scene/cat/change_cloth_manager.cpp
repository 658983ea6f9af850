/*
 * Dresses a cat by moving a cloth's bones under the cat's bones of the same names, while the cloth
 * itself goes under one holder object. All ways of adding run through LinkBones, which also enters
 * the cloth in the cat's WornClothes. As the moved bones no longer hang below the cloth, taking it
 * off has to destroy them separately.
 */
#include "presentation/scene/cat/change_cloth_manager.h"

#include <unordered_map>

#include "engine/base/log.h"
#include "presentation/scene/cat/worn_clothes.h"

using Engine::SceneObject;

namespace {

using Places = std::unordered_map<std::string, SceneObject*>;

// What is switched on, by name; the first of a name counts.
void CollectPlaces(SceneObject& object, Places& places) {
    // Something switched off hides all below it too, even bones that are themselves on.
    if (!object.ActiveSelf()) return;
    // emplace leaves an existing entry alone. Parents are met before their children, so of two
    // objects called Head, one above the other, the upper is used.
    places.emplace(object.Name(), &object);
    for (const auto& child : object.Children()) CollectPlaces(*child, places);
}

}  // namespace

void ChangeClothManager::Init() {
    // A holder found by name is taken over, so that a repeated Init doesn't make a second.
    oChangeClothObj = SceneObject::Find("ChangeClothManager");
    if (oChangeClothObj) return;
    oChangeClothObj = SceneObject::Create("ChangeClothManager");
    oChangeClothObj->KeepAcrossScenes();
}

void ChangeClothManager::ShowOrHideChangeClothObj(bool show) {
    if (oChangeClothObj) oChangeClothObj->SetActive(show);
}

void ChangeClothManager::Destroy() {
    if (oChangeClothObj) oChangeClothObj->Destroy();
    // Without a holder LinkBones refuses clothes until Init has run again.
    oChangeClothObj = nullptr;
}

ChangeClothManager::Clothes ChangeClothManager::LinkBones(const Object& cloth, const Object& cat) {
    auto skin = cloth->GetInside<Engine::SkinnedRenderer>();
    // Checked before anything is moved, so a refused cloth stays where it was.
    if (!oChangeClothObj || !skin) {
        Engine::Log::Warning(cloth->Name() + (skin ? " can't be worn before ChangeClothControl.Init"
                                                   : " has no skin to hang on a cat"));
        return {};
    }
    Places places;
    CollectPlaces(*cat, places);

    cloth->SetParent(oChangeClothObj.Get());
    for (const Object& bone : skin->bones) {
        auto place = bone ? places.find(bone->Name()) : places.end();
        // A bone that the cat lacks stays below the cloth.
        if (place == places.end()) continue;
        // With no offset, no rotation and a scale of one, the bone lies exactly on the cat's bone
        // and moves with it.
        bone->SetParent(place->second, Engine::KeepPlace::No);
        bone->transform.localPosition = {};
        bone->transform.localRotation = {};
        bone->transform.localScale = {1, 1, 1};
        bone->SetName(bone->Name() + "_Bone");  // So that the next cloth finds the cat's own.
    }
    cat->GetOrAdd<WornClothes>().Add(cloth);
    return {cloth, skin};
}

ChangeClothManager::Material ChangeClothManager::MaterialOf(const Clothes& clothes) {
    return clothes.skin ? clothes.skin->Material() : nullptr;
}

// Goes by the skin's own list, which still names the bones after they were moved to the cat.
void ChangeClothManager::RemoveBones(const Engine::SkinnedRenderer& skin) {
    for (const Object& bone : skin.bones)
        if (bone) bone->Destroy();
}

void ChangeClothManager::Unfix(Wardrobe& wardrobe, ClothType type) {
    // Empties the entry before destroying what it held, so a second call finds no skin and
    // returns. The same happens when the cloth already went with its cat.
    auto [cloth, skin] = std::exchange(wardrobe[type], {});
    if (!skin) return;
    RemoveBones(*skin);
    cloth->Destroy();
}

ChangeClothManager::Material ChangeClothManager::AddCloth(ClothType type, const Object& cloth,
                                                          const Object& cat) {
    // The old cloth goes before the new one is tried. If LinkBones refuses that, the place keeps
    // an empty entry and the result is none.
    PopCloth(type);
    return MaterialOf(lstClothes[type] = LinkBones(cloth, cat));
}

void ChangeClothManager::PopCloth(ClothType type) {
    if (type > ClothType::None && type < ClothType::Count) Unfix(lstClothes, type);
}

ChangeClothManager::Material ChangeClothManager::GetMaterialByType(ClothType type) {
    auto worn = lstClothes.find(type);
    return worn == lstClothes.end() ? nullptr : MaterialOf(worn->second);
}

void ChangeClothManager::AddCloth(const Object& cloth, const Object& cat) {
    if (cloth && cat) LinkBones(cloth, cat);
}

void ChangeClothManager::PopCloth(const Object& cloth) {
    auto skin = cloth ? cloth->GetInside<Engine::SkinnedRenderer>() : nullptr;
    if (skin) RemoveBones(*skin);
}

ChangeClothManager::Material ChangeClothManager::SceneAddCloth(ClothType type, const Object& cloth,
                                                               const Object& cat, int catID) {
    // Overwrites the entry without taking off its cloth, which ScenePopCloth then no longer
    // reaches.
    return MaterialOf(lstSceneClothes[catID][type] = LinkBones(cloth, cat));
}

void ChangeClothManager::ScenePopCloth(int catID) {
    auto worn = lstSceneClothes.find(catID);
    if (worn == lstSceneClothes.end()) return;
    // Unfix empties entries but erases none, so the loop may go on over the same map.
    for (auto& [type, clothes] : worn->second)
        if (type > ClothType::None && type < ClothType::Count) Unfix(worn->second, type);
}
