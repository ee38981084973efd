/*
 * Shows the dancers' joint score against the boss's, with a slider between them and countdowns for
 * skills. The dancers' side arrives through RefreshScoreByPos and the boss's through messages that
 * InitHeads subscribes to; both end in ChangeVsSlider. CheckScoreRank leaves its finding in
 * isBeatBoss, which StarBossController::IsBeatBoss reads.
 */
#include "client/dance/boss/UI_StarBossDanceCtrl.h"

#include "client/assets/AssetItems.h"
#include "client/config/progress/StarSignTables.h"
#include "client/dance/boss/BossEvents.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/windows/TextureFolders.h"

namespace Modules::UI {

namespace {

/// Empties a filled sprite over the duration, and hides it then.
void PlaySkillCountDown(TweenSpritFill& fill, float duration)
{
    fill.m_duration = duration;
    fill.m_onFinished.Set([](UITweener* tween) { tween->Object().SetActive(false); });
    // The previous countdown left the object inactive and the tween at its end, so it is shown and
    // rewound before it plays.
    fill.Object().SetActive(true);
    fill.ResetToBeginning();
    fill.PlayForward();
}

} // namespace

COMPONENT(UI_DancerHeadInfo_StarBoss)
COMPONENT(UI_StarBossDanceCtrl)

void UI_DancerHeadInfo_StarBoss::InitInfo(const RoomPlayerData& data)
{
    UI_DancerHeadInfo::InitInfo(data);
    HideCDAnim();
}

void UI_DancerHeadInfo_StarBoss::PlayCDAnim(u32 skillID, float duration) { PlaySkillCountDown(*m_skillCD, duration); }

void UI_DancerHeadInfo_StarBoss::HideCDAnim() { m_skillCD->Object().SetActive(false); }

// ---- The panel

void UI_StarBossDanceCtrl::InitHeads()
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    ShowDancers();
    // A lone dancer's list is set further to the right, at 50 instead of -20.
    m_transformList->SetLocalPosition({room.GetDancerCount() < 2 ? 50 : -20, -70, 0});

    // The room's bossId is a key of the sign table, whose row names the actual boss. If either row
    // is missing, the name is empty and the icon falls back to boss 0.
    const Row<Item_t_star_sign> sign = Config_t_star_sign::Singleton().GetConfig(room.bossId);
    const Row<Item_t_star_sign_boss> boss = Config_t_star_sign_boss::Singleton().GetConfig(sign ? sign->f_BossID : 0);
    m_bossName->SetKey(boss ? boss->f_BossName_old : "");
    const Shared<RoomPlayerData> me = ClientRoom::Singleton().GetSelfRoomData();
    // The portrait depends on the player's own sex as well: boss 3 and sextype 1 give "boss_3_1".
    const std::string icon = Format("boss_{0}_{1}", boss ? boss->f_BossID : 0, static_cast<int>(me->sextype));
    m_portrait.Show(*m_bossIcon, New<ImageAssetItem>(TextureFolders::Str_RoleIconFolderName, icon));

    m_bossTotalScore = 0;
    m_bossScore->SetText("0");
    ResetVersus(*m_dancerScoreScroll, *m_bossScoreScroll, *m_vsSlider);
    // No skill is running yet, so countdowns left from an earlier round are hidden.
    OnCloseBossSkill();
    Messenger::AddListener(MessengerEventDef::BossReleasedSkill, {m_shown, this, &UI_StarBossDanceCtrl::OnReleasedBossSkill});
    Messenger::AddListener(MessengerEventDef::BossCloseSkill, {m_shown, this, &UI_StarBossDanceCtrl::OnCloseBossSkill});
    Messenger::AddListener(MessengerEventDef::RefreshBossScore, {m_shown, this, &UI_StarBossDanceCtrl::OnRefreshBossScore});
}

void UI_StarBossDanceCtrl::OnHide()
{
    UI_RankingPanel::OnHide();
    m_portrait.Clear();
}

void UI_StarBossDanceCtrl::RefreshScoreByPos(u8 pos, i32 score, i32 roundIndex)
{
    // When ShowScore turns the score down, the total and the slider are left as they are.
    if (!ShowScore(pos, score, roundIndex))
        return;
    SetScoreScrollVal(*m_dancerScoreScroll, TotalScore());
    ChangeVsSlider();
}

void UI_StarBossDanceCtrl::OnRefreshBossScore(i32 total)
{
    m_bossTotalScore = total;
    SetScoreScrollVal(*m_bossScoreScroll, total);
    m_bossScore->SetText(ToText(total));
    ChangeVsSlider();
}

void UI_StarBossDanceCtrl::ChangeVsSlider() { ShowShare(*m_vsSlider, TotalScore(), m_bossTotalScore); }

void UI_StarBossDanceCtrl::CheckScoreRank()
{
    // A tie counts as a win, but not at zero: 500 against 500 is true, while 0 against 0 is false
    // because the dancers need at least one point.
    isBeatBoss = TotalScore() >= std::max(m_bossTotalScore, 1);
    UI_RankingPanel::CheckScoreRank();
}

// The leaver's place is set to a score of zero, which also refreshes the joint score and the
// slider, before the base class handles the departure.
void UI_StarBossDanceCtrl::OnQuitHalfwayPlayer(u32 roleID)
{
    for (int pos = 0; pos < roleHeads.size(); ++pos)
        if (roleHeads[pos].RoleID == roleID)
            RefreshScoreByPos(static_cast<u8>(pos), 0, 0);
    UI_RankingPanel::OnQuitHalfwayPlayer(roleID);
}

void UI_StarBossDanceCtrl::OnReleasedBossSkill(u32 skillID, float duration)
{
    const Row<Item_t_star_sign_skill> skill = Config_t_star_sign_skill::Singleton().GetConfig(skillID);
    // Type 0 belongs to the boss and counts down on his side. Other types, and a skill without a
    // row, count down on every dancer's row.
    if (skill && skill->f_SkillType == 0)
        return PlaySkillCountDown(*m_bossSkillCD, duration);
    for (UI_DancerHeadInfo_StarBoss* row : m_transformList->AllBelow<UI_DancerHeadInfo_StarBoss>())
        row->PlayCDAnim(skillID, duration);
}

// It does not know which skill was running, so it hides the boss's countdown and those of all
// rows.
void UI_StarBossDanceCtrl::OnCloseBossSkill()
{
    m_bossSkillCD->Object().SetActive(false);
    for (UI_DancerHeadInfo_StarBoss* row : m_transformList->AllBelow<UI_DancerHeadInfo_StarBoss>())
        row->HideCDAnim();
}

} // namespace Modules::UI
