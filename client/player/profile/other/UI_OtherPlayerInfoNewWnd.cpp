/*
 * Shows another player's profile as a full-screen window with tabs beside a figure. OnShowWnd
 * requests the profile and holds the window back; OnGetPlayerInfoRes stores the answer and marks
 * the window ready, and OnReadShow fills it from m_RoleInfo. Each choice of a tab goes through
 * OnChooseHandle, which refills that tab. OnAskedAgain can bring in a different player while the
 * window is open, and OnHideWnd cancels the request and clears the figure.
 */
#include "client/player/profile/other/UI_OtherPlayerInfoNewWnd.h"

#include "client/figures/preview/UICharacterTextureCtrl.h"
#include "client/player/profile/ProfileEvents.h"
#include "client/player/profile/album/CardBgLoadHelper.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/social/family/window/UI_FamilyWnd.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_OtherPlayerInfoNewWnd, ui_other_player_info_new, ui_personal_info_new)

namespace {

// These are the indices that m_TagManager reports, so they have to match the order of its tabs.
constexpr int kInfoTab = 0, kCoupleTab = 1, kCrewTab = 2, kGiftTab = 3;

} // namespace

/* static */ void UI_OtherPlayerInfoNewWnd::Create(UIFlag preID, u32 roleID, UIFlag hideID)
{
    if (roleID != 0)
        UIManager::Open(UIFlag::ui_other_player_info_new, {.data = roleID, .hides = hideID, .previous = preID});
}

void UI_OtherPlayerInfoNewWnd::InitWndOnAwake()
{
    OnClick(*m_BtnClose, {this, &UI_OtherPlayerInfoNewWnd::HideSelf});
    OnClick(*m_SpriteFoldTop, m_life([this] { Fold(!m_closeMenu); }));
    OnClick(*m_btnFamily, m_life([this] { UI_FamilyWnd::CreateUI(m_RoleInfo); }));
    m_TagManager->onChooseHandle.Add({this, &UI_OtherPlayerInfoNewWnd::OnChooseHandle});
    Messenger::AddListener(MessengerEventDef::Str_OnPhotoCellClick, {this, &UI_OtherPlayerInfoNewWnd::OnPhotoCellClick});
}

void UI_OtherPlayerInfoNewWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    Messenger::Broadcast(MessengerEventDef::OnEnterOtherPlayerInfo);
    SetReadyShow(false);
    using W = UI_OtherPlayerInfoNewWnd;
    // HideSelf goes through After with no delay rather than being called directly, so that the
    // window does not close in the middle of its own OnShowWnd.
    if (!m_request.Ask(wndData.Number<u32>().value_or(0), {this, &W::OnGetPlayerInfoRes}, {this, &W::HideSelf}))
        After(0, {this, &W::HideSelf});
}

void UI_OtherPlayerInfoNewWnd::OnAskedAgain(const UIWndData& wndData)
{
    QVFullScreenWnd::OnAskedAgain(wndData);
    const auto turn = [this](const Shared<OtherPlayerInfo>& info) {
        OnGetPlayerInfoRes(info);
        OnReadShow();
    };
    // Asking for the player who is already shown changes nothing. For another one the old profile
    // stays on view until the answer arrives and turn refills the window.
    if (const u32 roleID = wndData.Number<u32>().value_or(0); roleID != m_RoleInfo->RoleID())
        m_request.Ask(roleID, m_shown(turn), {this, &UI_OtherPlayerInfoNewWnd::HideSelf});
}

void UI_OtherPlayerInfoNewWnd::OnGetPlayerInfoRes(const Shared<OtherPlayerInfo>& info)
{
    m_RoleInfo = info;
    SetReadyShow(true);
}

void UI_OtherPlayerInfoNewWnd::OnReadShow()
{
    QVFullScreenWnd::OnReadShow();
    m_TagManager->SetSelectedIndex(kInfoTab);
    // The direct call fills the tab from the new profile whether or not SetSelectedIndex reports a
    // choice.
    OnChooseHandle(kInfoTab);
    m_background->SetDressedUpBg(m_RoleInfo->Background());
    m_beautifyCtrl->Init(m_RoleInfo->beautifyDic(), *m_CharacterCtrl);
    ShowFigure();
}

void UI_OtherPlayerInfoNewWnd::ShowFigure()
{
    PreviewHolder::Look look = PreviewHolder::Look::Of(*m_RoleInfo);
    look.leadingSpirit = m_RoleInfo->LeadingSpirit();
    look.isUseSpiritSkill = look.isPlayCostumsAnim = true;
    // The place is stored in hundredths, so a stored 150 becomes 1.5. When none has been chosen,
    // CardBgLoadHelper supplies the position for an empty value.
    const auto placeAsChosen = [this] {
        const Vec3 chosen = m_RoleInfo->PersonPosInCardBg / 100.0f; // All zeros mean that he has chosen no place.
        m_CharacterCtrl->Object().Need<UICharacterTextureCtrl>().ForceReset(
            chosen == Vec3(0) ? CardBgLoadHelper::EncodePersonPosInCardBg({}) : chosen);
    };
    m_CharacterCtrl->Show(look, m_shown(placeAsChosen));
}

void UI_OtherPlayerInfoNewWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    // Otherwise a late answer could still reach OnGetPlayerInfoRes and mark a closed window as
    // ready.
    m_request.Cancel();
    m_coupleCtrl->Leave();
    m_CharacterCtrl->Clear();
    Messenger::Broadcast(MessengerEventDef::OnExitOtherPlayerInfo);
}

void UI_OtherPlayerInfoNewWnd::OnChooseHandle(int index)
{
    Fold(false);
    // The couple tab works on the same m_CharacterCtrl, so when Leave returns true the player's
    // own figure is put back. Leave is not called when the couple tab itself is chosen.
    if (index != kCoupleTab && m_coupleCtrl->Leave())
        ShowFigure();
    if (index == kInfoTab)
        m_info->Reset(m_RoleInfo);
    else if (index == kCoupleTab)
        m_coupleCtrl->Reset(m_RoleInfo, *m_CharacterCtrl);
    else if (index == kCrewTab)
        m_CrewCtrl->Reset(*m_RoleInfo);
    else if (index == kGiftTab)
        m_GiftCtrl->Reset(*m_RoleInfo);
}

void UI_OtherPlayerInfoNewWnd::Fold(bool isFolded)
{
    // The exchange stores the new state and yields the old one. Choosing a tab with the menu
    // already open thus calls Fold(false) on false and plays no tween.
    if (std::exchange(m_closeMenu, isFolded) == isFolded)
        return;
    m_RightTween->Play(isFolded);
    m_CharacterTween->Play(isFolded);
    m_SpriteFoldTop->SetLocalAngles({0, 0, isFolded ? 180 : 0});
}

void UI_OtherPlayerInfoNewWnd::OnPhotoCellClick(UI_Cell_PhotoNew* cell)
{
    if (cell && cell->Picture() && !cell->IsOwn())
        m_photoCtrl->ShowAndReset(cell->Picture());
}

void UI_OtherPlayerInfoNewWnd::HideSelf() { Close(); }

} // namespace Modules::UI
