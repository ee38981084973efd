#include "client/dance/dancers/FootEffectController.h"

#include "client/core/MessengerEventDef.h"
#include "client/dance/dancers/PlaceEffect.h"

namespace Dance {

namespace {

std::string_view FootEffectSetOf(eDanceGameMode mode)
{
    using enum eDanceGameMode;
    constexpr std::array kArrowModes{
        Audition, BurstAu, AuditionGuide, StarlightTheatreAudition, SpiritChallengeWith, IdolAudition, IdolDynamic};
    return std::ranges::count(kArrowModes, mode) > 0 ? "AU_Foot" : "Bubble_Foot";
}

} // namespace

Task<> FootEffectController::Init(eDanceGameMode danceMode)
{
    Messenger::AddListener(MessengerEventDef::ShowCharacterFootEff, {this, &FootEffectController::OnShowFootEff});
    Messenger::AddListener(MessengerEventDef::HideCharacterFootEff, {this, &FootEffectController::OnHideFootEff});
    footEffAsset = New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene, FootEffectSetOf(danceMode));
    footEffAsset->Load();
    co_await footEffAsset->Ended();
    if (footEffAsset->IsFailed())
        co_return;
    footEffObj = &PlaceEffect(*footEffAsset->Prefab(), *root);
    while (SceneObject* pattern = footEffObj->Child(Format("Lv{0}", m_levels + 1)))
        m_pool.AddKind(++m_levels, *pattern, *root, 1);
}

void FootEffectController::OnShowFootEff(u32 roleID, u8 levelType, SceneObject* targetTrans)
{
    const int level = std::min<int>(levelType, m_levels);
    const auto shown = currShowDic.find(roleID);
    if (level == 0 || !targetTrans || (shown != currShowDic.end() && shown->second.levelType == level))
        return;
    OnHideFootEff(roleID);
    SceneObject* effect = m_pool.Take(level);
    if (!effect)
        return;
    effect->SetParent(targetTrans, Keep::Local);
    effect->SetLocalPosition(Vec3(0));
    currShowDic[roleID] = {level, effect};
}

void FootEffectController::OnHideFootEff(u32 roleID)
{
    if (const auto shown = currShowDic.extract(roleID))
        m_pool.Give(shown.mapped().effObj.Get());
}

} // namespace Dance
