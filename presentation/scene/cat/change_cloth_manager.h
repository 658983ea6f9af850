#pragma once

#include <map>

#include "engine/draw/skinned_renderer.h"
#include "kit/foundation/singleton.h"

// What of the cat a cloth covers.
enum class ClothType { None, Head, Face, Neek, UpperPart, BackPart, Count };

// Dresses cats. A cloth hangs on the cat's bones of the same names as its own, and so follows each movement.
//
// The cat of the dressing room wears one cloth in each place. Cats elsewhere have a number each.
class ChangeClothManager : public BKPublic::Singleton<ChangeClothManager> {
public:
    using Object = Engine::Ref<Engine::SceneObject>;
    using Material = Engine::Ref<Engine::Material>;

    void Init() override;  // Once more after Destroy, before the next cloth.
    void ShowOrHideChangeClothObj(bool show);
    void Destroy();  // With all clothes.

    // Takes off what covered the same before. The material is the cloth's own; none when it can't be worn.
    Material AddCloth(ClothType type, const Object& cloth, const Object& cat);
    void PopCloth(ClothType type);
    Material GetMaterialByType(ClothType type);  // None when nothing is worn there.

    // A cloth that nobody remembers: who took it on takes it off.
    void AddCloth(const Object& cloth, const Object& cat);
    void PopCloth(const Object& cloth);

    // What covered the same before stays on.
    Material SceneAddCloth(ClothType type, const Object& cloth, const Object& cat, int catID);
    void ScenePopCloth(int catID);

private:
    struct Clothes {
        Object oCloth;
        Engine::Ref<Engine::SkinnedRenderer> skin;
    };
    using Wardrobe = std::map<ClothType, Clothes>;

    Clothes LinkBones(const Object& cloth, const Object& cat);
    static Material MaterialOf(const Clothes& clothes);
    static void RemoveBones(const Engine::SkinnedRenderer& skin);
    static void Unfix(Wardrobe& wardrobe, ClothType type);

    Object oChangeClothObj;  // Holds all clothes.
    Wardrobe lstClothes;
    std::map<int, Wardrobe> lstSceneClothes;
};
