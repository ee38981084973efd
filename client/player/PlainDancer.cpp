/*
 * Instantiates the built-in girl or boy template under the parent and tints its parts tagged
 * "Outfit"; without the template the result is null.
 */
#include "client/player/PlainDancer.h"

#include "engine/assets/Assets.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/Template.h"

namespace {

constexpr Color kOutfits[] = {{0.25f, 0.5f, 1, 1}, {1, 0.36f, 0.6f, 1}, {0.95f, 0.7f, 0.2f, 1}, {0.54f, 0.36f, 1, 1}};

} // namespace

SceneObject* MakePlainDancer(bool isGirl, u32 outfit, SceneObject* parent)
{
    const Shared<const Template> original = Assets::Builtin<Template>(isGirl ? "Quovella/Prefab/DancerGirl" : "Quovella/Prefab/DancerBoy");
    if (!original)
        return nullptr;
    SceneObject& dancer = Instantiate(*original, parent);
    // Outfit numbers wrap around the four colours, so 6 takes 6 % 4 = 2, the third.
    for (MeshRenderer* part : dancer.AllBelow<MeshRenderer>())
        if (part->Object().Tag() == "Outfit")
            part->OwnMaterial()->SetColor("_TintColor", kOutfits[outfit % std::size(kOutfits)]);
    return &dancer;
}
