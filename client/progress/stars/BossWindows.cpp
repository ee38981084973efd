/*
 * Holds the windows around the bosses of the star signs: the profile, the possible rewards and two
 * notes. The first two get a sign id as window data and turn it into a sign through SignOf, then
 * read its boss row. The profile closes itself when there is no boss, while the reward window
 * stays open with an empty list.
 */
#include "client/progress/stars/BossWindows.h"

#include "client/assets/AssetItems.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/figures/preview/CloseView.h"
#include "client/progress/stars/BossLook.h"
#include "client/progress/stars/ClientStarSign.h"
#include "client/role/record/OwnSex.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_ConstellationBossSkillCell)
WINDOW(UI_ConstellationBossInfoWnd, ui_constellation_boss_info, ui_constellation)
WINDOW(UI_ConstellationBossDropWnd, ui_constellation_boss_drop, ui_constellation)
WINDOW(ui_tips_Constellation, ui_qv_tips_Constellation, ui_help)
WINDOW(UI_ConstellationUnlockStarPlateWnd, ui_constellation_unlock_star_plate, ui_constellation)

namespace {

/// The window data is a sign. None or 0 stands for the current one.
Shared<ClientStarSignData> SignOf(const UIWndData& wndData)
{
    // Missing data is turned into 0 first, so both cases take the same path. An unknown id gives
    // null, which the callers check.
    const ClientStarSign& signs = ClientStarSign::Singleton();
    const u32 id = wndData.Number<u32>().value_or(0);
    return id == 0 ? signs.CurrStarSign() : signs.GetStarSignData(id);
}

} // namespace

// ---- The profile

void UI_ConstellationBossSkillCell::Show(const Item_t_star_sign_skill& row)
{
    SetIsShow(true);
    m_skillIcon->SetSprite(Format("boss_skill_{0}", row.f_SkillIcon));
    m_skillName->SetText(row.f_SkillName());
    // The tip is optional in the layout, so a cell without one shows just icon and name.
    if (m_skillTip)
        m_skillTip->SetTitle(row.f_SkillName_old).SetTips(row.f_SkillIllustration_old).SetSprite(m_skillIcon.Get());
}

/* static */ void UI_ConstellationBossInfoWnd::Create(u32 signID)
{
    UIManager::Open(UIFlag::ui_constellation_boss_info, {.data = signID, .previous = UIFlag::ui_constellation});
}

void UI_ConstellationBossInfoWnd::InitWndOnAwake() { OnClick(*m_btnClose, {this, &UI_ConstellationBossInfoWnd::Close}); }

void UI_ConstellationBossInfoWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const Shared<ClientStarSignData> sign = SignOf(wndData);
    const Row<Item_t_star_sign_boss> boss = sign ? sign->Boss() : nullptr;
    // Leave before anything is filled, since everything below reads the boss row.
    if (!boss)
        return Close();
    m_character->Show(LookOfBoss(*sign), m_shown([this] { ViewClosely(*m_character); }));
    m_labelName->SetText(boss->f_BossName());
    m_labelGuard->SetText(boss->f_Guard());
    m_labelBlood->SetText(boss->f_BloodType);
    m_labelHobby->SetText(boss->f_Hobby());
    m_labelCharacter->SetText(boss->f_Character());
    const Rows<Item_t_star_sign_skill> skills = RowsOf<Config_t_star_sign_skill>(ReadNumbers<u32>(boss->f_SkillID, "|"));
    // The cells are fixed in number and the skills are not. With three cells and two skills, the
    // last cell is hidden, which also removes a skill left from another boss. A fourth skill would
    // not be shown.
    for (int i = 0; i < m_skills.size(); ++i) {
        if (i < std::ssize(skills))
            m_skills[i].Show(*skills[i]);
        else
            m_skills[i].Hide();
    }
    // The image is loaded only if the slot is empty, as it is after OnHideWnd. Showing the window
    // again without hiding it keeps the present one.
    if (m_backgroundImage.IsEmpty())
        m_backgroundImage.Show(*m_background, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, "BG_Red2"));
}

void UI_ConstellationBossInfoWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_backgroundImage.Clear();
    m_character->Clear();
}

// ---- The treasure

void UI_ConstellationBossDropWnd::InitWndOnAwake()
{
    // The button only starts the hiding of m_animWindow. The window itself closes from the
    // callback set below, once that reports it is hidden.
    OnClick(*m_btnClose, {m_animWindow.Get(), &BackAndForthWindow::Hide});
    m_animWindow->SetOnHide({this, &UI_ConstellationBossDropWnd::Close});
}

void UI_ConstellationBossDropWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const Shared<ClientStarSignData> sign = SignOf(wndData);
    const Row<Item_t_star_sign_boss> boss = sign ? sign->Boss() : nullptr;
    const std::vector<u32> drops =
        boss ? ReadNumbers<u32>(ForOwnSex(boss->f_Fight_Boss_DropID_M, boss->f_Fight_Boss_DropID_F), "|") : std::vector<u32>();
    // Only the first drop id counts: from "12|15" the rewards of 12 are shown.
    const Row<Item_t_drop> drop = drops.empty() ? nullptr : Config_t_drop::Singleton().GetConfig(drops.front());
    // Clearing matters when the window is used again, as the rewards of an earlier sign would
    // otherwise remain.
    if (drop)
        m_rewards->Show(drop->DropData());
    else
        m_rewards->Clear();
}

// ---- Notes

void ui_tips_Constellation::InitWndOnAwake() { OnClick(*m_btnClose, {this, &ui_tips_Constellation::Close}); }

/* static */ void UI_ConstellationUnlockStarPlateWnd::Create() { UIManager::Open(UIFlag::ui_constellation_unlock_star_plate); }

void UI_ConstellationUnlockStarPlateWnd::InitWndOnAwake()
{
    OnClick(*m_modelBackground, {this, &UI_ConstellationUnlockStarPlateWnd::Close});
}

} // namespace Modules::UI
