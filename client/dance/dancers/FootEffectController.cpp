/*
 * Hands out pooled glows in answer to the show and hide events, at most one for a role. Init
 * counts the patterns of the loaded set, and that count caps the levels and fills the pool.
 * m_currShowDic remembers the copy a role has out, so that it goes back before another is taken.
 */
#include "client/dance/dancers/FootEffectController.h"

#include "client/dance/dancers/PlaceEffect.h"
#include "client/dance/round/RoundEvents.h"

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
    // Events may arrive during the load: m_levels is still 0 then, so the level is cut to 0 and
    // nothing is taken from the pool.
    Messenger::AddListener(MessengerEventDef::ShowCharacterFootEff, {this, &FootEffectController::OnShowFootEff});
    Messenger::AddListener(MessengerEventDef::HideCharacterFootEff, {this, &FootEffectController::OnHideFootEff});
    m_footEffAsset = New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene, FootEffectSetOf(danceMode));
    m_footEffAsset->Load();
    co_await m_footEffAsset->Ended();
    if (m_footEffAsset->IsFailed())
        co_return;
    m_footEffObj = &PlaceEffect(*m_footEffAsset->Prefab(), *m_root);
    // The names must run on from Lv1 without a gap: with Lv1, Lv2 and Lv4 the count stops at 2.
    while (SceneObject* pattern = m_footEffObj->Child(Format("Lv{0}", m_levels + 1)))
        m_pool.AddKind(++m_levels, *pattern, *m_root, 1);
}

void FootEffectController::OnShowFootEff(u32 roleID, u8 levelType, SceneObject* targetTrans)
{
    // With three levels loaded, a request for 5 becomes 3, and a role that already shows 3 keeps
    // its copy.
    const int level = std::min<int>(levelType, m_levels);
    const auto shown = m_currShowDic.find(roleID);
    if (level == 0 || !targetTrans || (shown != m_currShowDic.end() && shown->second.levelType == level))
        return;
    OnHideFootEff(roleID);
    SceneObject* effect = m_pool.Take(level);
    if (!effect)
        return;
    effect->SetParent(targetTrans, Keep::Local);
    effect->SetLocalPosition(Vec3(0));
    m_currShowDic[roleID] = {level, effect};
}

void FootEffectController::OnHideFootEff(u32 roleID)
{
    if (const auto shown = m_currShowDic.extract(roleID))
        m_pool.Give(shown.mapped().effObj.Get());
}

} // namespace Dance
