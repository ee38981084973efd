/*
 * Gives a figure a foot object that follows the hips, and shows a shadow there.
 */
#include "client/player/avatar/Shadow.h"

#include "client/ui/widgets/motion/Movers.h"

SceneObject& MakeFoot(SceneObject& figure, SceneObject* hips)
{
    SceneObject& foot = SceneObject::Create("FootRoot", &figure);
    foot.SetLayer(figure.Layer());
    FollowPosition& follow = foot.Add<FollowPosition>();
    follow.targetTrans = hips;
    follow.x = follow.z = true;
    return foot;
}

void ShowShadow(EffectSlot& slot, SceneObject& foot, std::optional<Vec3> scale)
{
    // A filled slot keeps its shadow, so another scale has no effect until it is emptied.
    if (!slot.IsEmpty())
        return;
    slot.Show(New<ModelAssetItem>(ModelAssetHelp::SubFolder_Char, "char_shadow"), foot, {.m_scale = scale});
}
