/*
 * Runs the lobby's paged room list with its two tabs: normal rooms are filtered by game mode,
 * star-sign rooms by sign. A new filter goes back to the start of the list and asks for it again;
 * a vertical swipe turns the page and asks likewise. When a list has arrived, the slider shows how
 * far through the pages it lies. The slide direction is shared beyond this window, so it is set on
 * show and taken back on hide.
 */
#include "client/room/lobby/UI_LobbyWnd.h"

#include "client/config/dance/eDanceGameMode.h"
#include "client/config/progress/StarSignTables.h"
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/progress/stars/ClientStarSign.h"
#include "client/ui/message/touch/SlideInPage.h"
#include "client/ui/windows/UIManager.h"

namespace {

// A jump gets here without arguments, so the star tab is asked for in the window's data.
void GoToStarLobby() { Modules::UI::UI_LobbyWnd::Open({.isStarSign = true}); }

} // namespace

FUNC_JUMP(WndStarDanceLobbyRoom, GoToStarLobby)

namespace Modules::UI {

COMPONENT(UI_LobbyWnd)

/* static */ void UI_LobbyWnd::Open(LobbyExtendData data, UIFlag previous, UIFlag hidden)
{
    UIManager::Open(UIFlag::ui_select_room,
        {.data = std::move(data), .hides = hidden, .previous = previous, .package = UIFlag::ui_dance_selectroom});
}

void UI_LobbyWnd::InitWndOnAwake()
{
    RoomListWnd::InitWndOnAwake();
    searchRoomCtrl->lobbyWnd = this;
    OnClick(*m_FindBtn, m_life([this] { searchRoomCtrl->Show(); }));
    OnClick(*modeSelectObj, m_life([this] { ShowModePanel(!m_isShowingModePanel); }));
    OnClick(*m_outside, m_life([this] { ShowModePanel(false); }));
    // The panel must stay active while it fades out, so it is switched off only when the animation
    // ends. If it was opened again meanwhile, the flag is true and it stays.
    modeTweenAlpha->m_onFinished.Add(m_life([this] { modeTweenAlpha->Object().SetActive(m_isShowingModePanel); }));
    OnClick(*dropPreviewBtn, {this, &UI_LobbyWnd::OpenDropPreview});
    m_starSigns->onChosen = {this, &UI_LobbyWnd::SelectStarSign};
    for (int mode = 0; mode < checkBoxArray.size(); ++mode)
        OnClick(checkBoxArray[mode].Object(), m_life([this, mode] { OnCheckBoxChange(mode); }));
}

void UI_LobbyWnd::OnShowWnd(const UIWndData& wndData)
{
    RoomListWnd::OnShowWnd(wndData);
    SlideInPage::slideDir() = eSlideInPage::Vertical;
    SlideInPage::EvSlideUp().Add(m_shown([this] { TurnPage(1); }));
    SlideInPage::EvSlideDown().Add(m_shown([this] { TurnPage(-1); }));
    Begin(wndData);
}

void UI_LobbyWnd::OnHideWnd()
{
    RoomListWnd::OnHideWnd();
    SlideInPage::slideDir() = eSlideInPage::None;
}

void UI_LobbyWnd::ShowTab()
{
    modeSelectObj->SetActive(!IsStarTab());
    m_FindBtn->SetActive(!IsStarTab());
    m_starSigns->Object().SetActive(IsStarTab());
    dropPreviewBtn->SetActive(IsStarTab());
    checkBoxArray[0].Set(true, false);
    // The handlers hang on clicks, so ticking the box does not choose the mode. This call resets
    // the filter, restarts the list and closes the mode panel.
    OnCheckBoxChange(0);
    if (IsStarTab())
        ResetStarSingButtons();
}

bool UI_LobbyWnd::ReturnsAsStarLobby() const { return m_wantedTab == kStarTab; }

void UI_LobbyWnd::OnListShown(bool isEmpty)
{
    (void)isEmpty;
    // Pages count from 0, so the first of 4 puts the slider at 0.25 and the last at 1. Without
    // pages it is 0, and nothing is divided.
    slider->Set(m_pages.Count() > 0 ? static_cast<float>(m_pages.Page() + 1) / m_pages.Count() : 0, false);
}

/// The button for all signs follows that of the player's current sign.
void UI_LobbyWnd::ResetStarSingButtons()
{
    Rows<Item_t_star_sign> signs;
    for (const Item_t_star_sign& sign : Config_t_star_sign::Singleton().Array) {
        signs.emplace_back(&sign);
        // With ids 1 to 12 in order and 3 as the current sign, the empty row lands at index 3. If
        // no id matches, there is no button for all signs and nothing is scrolled to.
        if (sign.f_StarSignID == ClientStarSign::Singleton().CurrStarSignID())
            signs.emplace_back();
    }
    m_starSigns->Show(signs, m_listedSign);
    if (const auto all = std::ranges::find(signs, Row<Item_t_star_sign>()); all != signs.end())
        m_starSigns->ScrollTo(static_cast<int>(all - signs.begin()));
}

void UI_LobbyWnd::SelectStarSign(Row<Item_t_star_sign> sign)
{
    // A null row lists the rooms of all signs.
    m_listedSign = sign;
    m_pages.Restart();
    RequestRoomList();
}

void UI_LobbyWnd::OnCheckBoxChange(int mode)
{
    m_showGameRoomModeList = mode;
    modeLabel->SetKey(mode == 0 ? "Room_AllMode" : NameOf(static_cast<eDanceGameMode>(mode)));
    RestartList();
    ShowModePanel(false);
}

void UI_LobbyWnd::ShowModePanel(bool isShown)
{
    m_isShowingModePanel = isShown;
    // Made active before the animation starts; hiding leaves this to the handler at the
    // animation's end.
    if (isShown)
        modeTweenAlpha->Object().SetActive(true);
    modeTweenAlpha->Play(isShown);
    modeTweenScale->Play(isShown);
    arrowSp->SetLocalScale({1, isShown ? 1 : -1, 1});
}

void UI_LobbyWnd::TurnPage(i32 step)
{
    m_pages.Turn(step);
    RequestRoomList();
}

} // namespace Modules::UI
