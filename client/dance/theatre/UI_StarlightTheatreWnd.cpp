/*
 * Shows the theatre's themes as tabs and the albums of the chosen theme beside them. A tab is tied
 * to its theme by its index in the theme table, and the window keeps the chosen index in
 * m_currentIndex. Both opening the window and choosing a tab go through TagChangeByIndex, which
 * turns down locked themes and fills the album list for the others. Other windows may pass a
 * theme's row to have its tab chosen.
 */
#include "client/dance/theatre/UI_StarlightTheatreWnd.h"

#include "client/assets/AssetHelp.h"
#include "client/config/app/HelpTables.h"
#include "client/dance/theatre/ClientStarlightTheatre.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

COMPONENT(UI_StarlightTheatreThemeWidget)
COMPONENT(UI_StarlightTheatreThemesWidget)

bool UI_StarlightTheatreThemeWidget::IsLocked(const Item_t_perform_theme& theme)
{
    // A player whose level equals the unlock level gets in.
    return ClientPlayer::Singleton().m_RoleInfo->m_nLev < theme.f_UnlockLevel;
}

Row<Item_t_perform_theme> UI_StarlightTheatreThemeWidget::ConfigTheme() const
{
    const auto& themes = Config_t_perform_theme::Singleton().Array;
    // There may be more tabs than themes, so an index outside the table gives null, and callers
    // have to check for it.
    return m_index >= 0 && m_index < std::ssize(themes) ? &themes[static_cast<std::size_t>(m_index)] : nullptr;
}

void UI_StarlightTheatreThemeWidget::Reset()
{
    const Row<Item_t_perform_theme> theme = ConfigTheme();
    // A tab without a theme is hidden and its other widgets are left untouched.
    Object().SetActive(bool(theme));
    if (!theme)
        return;
    const bool isLocked = IsLocked(*theme);
    m_labelName->SetKey(theme->f_ThemeName_old);
    m_objStars->SetActive(!isLocked);
    // The first f_ThemeStar stars are lit: a value of 2 lights stars 0 and 1 and turns star 2 off.
    for (i32 star = 0; star < m_toggleStars.size(); ++star)
        m_toggleStars[star].SetActive(star < theme->f_ThemeStar);
    m_labelLevelLimit->Object().SetActive(isLocked);
    m_labelLevelLimit->SetText(Format(Localization::Get("等级达到：{0}"), theme->f_UnlockLevel));
    m_spriteStarBG->SetColor(isLocked ? Color{0, 0, 0, 1} : Color());
}

void UI_StarlightTheatreThemesWidget::Reset()
{
    for (const Ref<UI_StarlightTheatreThemeWidget>& theme : m_themeWidgets)
        theme->Reset();
    m_effect.Show(EffectAssetHelp::Subfolder_UI_StarlightTheatre, "uifx_xggy", *m_effectParent);
}

std::vector<ILittleRedPoint*> UI_StarlightTheatreThemesWidget::GetLittleRedPoint() const
{
    std::vector<ILittleRedPoint*> dots;
    // Tabs without a theme get no dot. The condition captures the row pointer by value, so it does
    // not depend on this loop's variable when it is evaluated later.
    for (const Ref<UI_StarlightTheatreThemeWidget>& cell : m_themeWidgets)
        if (const Row<Item_t_perform_theme> theme = cell->ConfigTheme())
            dots.push_back(LittleRedPoint::Create(
                eFuncOpenKey::StarlightThreatre, cell->LabelName(),
                [theme] { return ClientStarlightTheatre::HasRewardToReceive(*theme); }, Vec3(76, 17, 0)));
    return dots;
}

namespace Modules::UI {

WINDOW(UI_StarlightTheatreWnd, ui_starlight_theatre)

/* static */ void UI_StarlightTheatreWnd::OpenThemes() { UIManager::Open(UIFlag::ui_starlight_theatre); }

/* static */ void UI_StarlightTheatreWnd::OpenAlbums(Row<Item_t_perform_theme> theme)
{
    UIManager::Open(UIFlag::ui_starlight_theatre, {.data = theme});
}

void UI_StarlightTheatreWnd::InitWndOnAwake()
{
    OnClick(*m_buttonClose, {this, &UI_StarlightTheatreWnd::OnClickClose});
    OnClick(*BtnHelp, [] { UIManager::Open(UIFlag::ui_help, {.data = HelpType::StarlightTheatre}); });
    m_UI_TagManager->onChooseHandle.Set({this, &UI_StarlightTheatreWnd::TagChangeByIndex});
}

void UI_StarlightTheatreWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    ClientStarlightTheatre::Singleton().RequestAllAlbumsInfo();
    m_imageAsset.Show(*m_textureBackground, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, BackgroundImage));
    m_themesWidget->Reset();

    const auto* wanted = wndData.Get<Row<Item_t_perform_theme>>();
    for (i32 index = 0; const Item_t_perform_theme& theme : Config_t_perform_theme::Singleton().Array) {
        // Themes are compared by ID. If no theme was passed or none matches, m_currentIndex stays
        // as it was, so the window shows the tab chosen last.
        if (wanted && *wanted && (*wanted)->f_ThemeID == theme.f_ThemeID)
            m_currentIndex = index;
        ++index;
    }
    // Marks the tab first, then fills its albums through the same check as a click. If that theme
    // is locked, the player is told so and the album list is not filled.
    UnShowSelectedBg();
    TagChangeByIndex(m_currentIndex);
}

void UI_StarlightTheatreWnd::TagChangeByIndex(i32 index)
{
    const Item_t_perform_theme& theme = Config_t_perform_theme::Singleton().Array.at(static_cast<std::size_t>(index));
    if (UI_StarlightTheatreThemeWidget::IsLocked(theme)) {
        TellText(Format(Localization::Get("需要玩家等级：{0}级"), theme.f_UnlockLevel), Tell::Box);
        // The tab manager may already mark the clicked tab, so the mark is put back. With tab 0
        // current and a locked tab 2 clicked, tab 0 is marked again and its albums stay.
        return UnShowSelectedBg();
    }
    m_albumsWidget->Reset(theme);
    // The index moves only after the lock check, because the branch above needs the old one to go
    // back to.
    m_currentIndex = index;
}

// Despite its name, this marks the tab of m_currentIndex as the selected one.
void UI_StarlightTheatreWnd::UnShowSelectedBg() { m_UI_TagManager->SetSelectedIndex(m_currentIndex); }

std::vector<ILittleRedPoint*> UI_StarlightTheatreWnd::GetLittleRedPoint() { return m_themesWidget->GetLittleRedPoint(); }

void UI_StarlightTheatreWnd::OnClickClose()
{
    // Closing is enough if there is no previous window or it is still showing. Otherwise that
    // window is opened and told to hide this one.
    if (PreUIID() == UIFlag::none || UIManager::IsUIShowing(PreUIID()))
        return Close();
    UIManager::Open(PreUIID(), {.hides = UIID()});
}

} // namespace Modules::UI
