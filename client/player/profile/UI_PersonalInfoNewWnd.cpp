/*
 * Runs the local player's profile window. Create packs the wanted tab into the window data,
 * OnShowWnd stores it, and OnReadShow requests the avatar and selects the tab, whose page is then
 * filled through OnChooseHandle and Reset. The preview reports back to PlaceFigure, which sets the
 * figure's place and opens the beautify page if that was asked for. Edited album photos are
 * uploaded from here, and hiding the window saves the figure's place together with the pending
 * decorations.
 */
#include "client/player/profile/UI_PersonalInfoNewWnd.h"

#include "client/config/app/HelpTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/Unasked.h"
#include "client/figures/preview/UICharacterTextureCtrl.h"
#include "client/items/presents/ClientPresent.h"
#include "client/player/profile/ProfileEvents.h"
#include "client/player/profile/album/CardBgLoadHelper.h"
#include "client/player/profile/editors/PickerWindows.h"
#include "client/progress/handbook/UI_Illustration.h"
#include "client/role/record/ClientBeautify.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/family/window/UI_FamilyWnd.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/photos/PhotoLoadHelp.h"
#include "engine/draw/Texture.h"

namespace Modules::UI {

WINDOW(UI_PersonalInfoNewWnd, ui_personal_info_new)

namespace {

void OpenBirthdayEditor()
{
    BirthdayDate date;
    GameHelper::GetMyBirthday(date.m_Year, date.m_Month, date.m_Day);
    UI_FixBirthdayWnd::Create(date);
}

} // namespace

/* static */ void UI_PersonalInfoNewWnd::Create(UIFlag preID, std::optional<Content> exData, UIFlag hideID)
{
    // Without exData the window data stays empty, and OnShowWnd then falls back to a default
    // Content, which means the info tab.
    UIManager::Open(
        UIFlag::ui_personal_info_new, {.data = exData ? std::any(*exData) : std::any(), .hides = hideID, .previous = preID});
}

void UI_PersonalInfoNewWnd::InitWndOnAwake()
{
    OnClick(*m_BtnClose, {this, &UI_PersonalInfoNewWnd::HideSelf});
    OnClick(*BtnHelp, [] { UIManager::Open(UIFlag::ui_help, {.data = HelpType::PersonalInfo}); });
    OnClick(*m_ChangeBirthday, [] { OpenBirthdayEditor(); });
    // The mood is read at the click, not here at registration, so the editor starts from the
    // current one.
    OnClick(*m_ChangeMood, [] { UI_FixMoodWnd::Create({ClientPlayer::Singleton().RoleInfo()->Mood()}); });
    OnClick(*m_SpriteFoldTop, {this, &UI_PersonalInfoNewWnd::OnFoldTopClick});
    OnClick(*m_SpriteGallery, [] { UI_Illustration::Create(UIFlag::ui_personal_info_new); });
    OnClick(*m_SpriteFamily, [] { UI_FamilyWnd::CreateUI(); });
    OnClick(*m_btnDressedUp, {this, &UI_PersonalInfoNewWnd::OnDressedUpClick});
    m_TagManager->onChooseHandle.Add({this, &UI_PersonalInfoNewWnd::OnChooseHandle});
    m_DressedUpCtrl->Init(*m_background, {this, &UI_PersonalInfoNewWnd::OnDressedUpClosed});
    OnClick(*m_btnBeautify, {this, &UI_PersonalInfoNewWnd::OnBeautifyClick});
    OnClick(*m_qvBtnBeatyBg, m_life([this] { m_qvCtrlBeautyBg->Open(); }));
    OnClick(*m_SpriteAquarium, m_life([this] { UIManager::Open(UIFlag::ui_aquarium, {.previous = UIID()}); }));
    OnClick(*m_btnCapture, m_life([this] { m_capture->Capture(*m_CharacterCtrl); }));
    m_beautifyCtrl->Init(ClientBeautify::Singleton().mineDecorateDic(), *m_CharacterCtrl);
    m_qvCtrlBeautyBg->Init(*m_beautifyCtrl, *m_decorateCtrl);
    ClientPresent::Singleton().SendMsgGetPopularityRank();
}

void UI_PersonalInfoNewWnd::RegisterMessage()
{
    using namespace MessengerEventDef;
    // OnPhotoEditOver uploads nothing until a cell has been tapped in this window.
    Messenger::AddListener(Str_OnPhotoCellClick, m_shown([this] { m_hasSelectedPhoto = true; }));
    Messenger::AddListener(Str_OnPhotoEditOver, {m_shown, this, &UI_PersonalInfoNewWnd::OnPhotoEditOver});
    Messenger::AddListener(RefreshPlayerInfo, m_shown([this] {
        const Unasked unasked; // She may be writing.
        Reset();
    }));
}

void UI_PersonalInfoNewWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    Messenger::Broadcast(MessengerEventDef::OnEnterPlayerInfo);
    // The request is only stored here. OnReadShow turns it into a tab, and PlaceFigure and Reset
    // read it later.
    const Content* content = wndData.Get<Content>();
    m_content = content ? *content : Content();
}

void UI_PersonalInfoNewWnd::OnReadShow()
{
    QVFullScreenWnd::OnReadShow();
    m_CharacterCtrl->Show(PreviewHolder::Look::SelfAsSeen(), {this, &UI_PersonalInfoNewWnd::PlaceFigure});
    const auto& tabs = m_TagManager->TagArray();
    const auto tab = static_cast<std::size_t>(m_content.SelectedTag);
    // The tag doubles as a tab index, and a tag without a panel falls back to tab 0. With five
    // tabs, Beautify (5) fails 5 < 5, so the info tab opens and PlaceFigure switches to the
    // beautify page afterwards. A negative tag becomes a huge unsigned number and also ends at 0.
    const int index = tab < tabs.size() && tabs[tab].m_Panel ? static_cast<int>(tab) : 0;
    m_TagManager->SetSelectedIndex(index);
    // Called directly, so the page is set up even if the wanted tab was already the selected one.
    OnChooseHandle(index);
}

void UI_PersonalInfoNewWnd::OnAskedAgain(const UIWndData& wndData)
{
    QVFullScreenWnd::OnAskedAgain(wndData);
    // A repeated request without content, or for the tab already selected, leaves the page as the
    // player has it.
    if (const Content* content = wndData.Get<Content>(); content && content->SelectedTag != m_selectedTag) {
        m_content = *content;
        OnReadShow();
    }
}

void UI_PersonalInfoNewWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_UICoupleCtrl->Leave(); // A couple's place on the stage is not the figure's place on the card.
    // Without a role record there is nothing to save to, so only the cleanup below runs.
    if (ClientPlayer::Singleton().RoleInfo()) {
        // The figure's place travels in the same request as the cards.
        if (m_CharacterCtrl->Preview())
            CardBgLoadHelper::SavePersonPos(m_CharacterCtrl->Object().Need<UICharacterTextureCtrl>().Weight());
        // Must follow SavePersonPos, which only writes the pending settings that this call puts to
        // use.
        ClientBeautify::Singleton().UseDecorate();
    }
    // Comes after the save, which still reads the weights from the preview.
    m_CharacterCtrl->Clear();
    Messenger::Broadcast(MessengerEventDef::OnExitPlayerInfo);
}

void UI_PersonalInfoNewWnd::OnChooseHandle(int index)
{
    m_selectedTag = static_cast<TagType>(index);
    // Leave reports whether the couple's stage was in use. Only then does the own figure have to
    // be loaded again.
    if (m_selectedTag != TagType::Couple && m_UICoupleCtrl->Leave())
        m_CharacterCtrl->Show(PreviewHolder::Look::SelfAsSeen(), {this, &UI_PersonalInfoNewWnd::PlaceFigure});
    Fold(false);
    // Must run before the fold button is set below: ending the beautify mode shows that button
    // again, and the settings tab has to hide it.
    SetBeautifyMode(false);
    const bool isWide = m_selectedTag == TagType::Setting; // The settings take the figure's room too.
    m_figure->SetActive(!isWide);
    m_btnCapture->SetActive(!isWide);
    m_SpriteFoldTop->SetActive(!isWide);
    Reset();
}

void UI_PersonalInfoNewWnd::Reset()
{
    // Fills just the selected page; the others get their turn when they are chosen, because
    // OnChooseHandle ends here. The settings page is touched only if the opener named one of its
    // tabs.
    if (m_selectedTag == TagType::Info)
        m_UIInfoCtrl->Reset();
    else if (m_selectedTag == TagType::Couple)
        m_UICoupleCtrl->Reset(*m_CharacterCtrl, {this, &UI_PersonalInfoNewWnd::PlaceFigure});
    else if (m_selectedTag == TagType::Crew)
        m_UICrewCtrl->Reset();
    else if (m_selectedTag == TagType::Setting && m_content.SelectedSettingTag)
        m_UISettingCtrl->SetDefaultSelect(*m_content.SelectedSettingTag);
}

void UI_PersonalInfoNewWnd::PlaceFigure()
{
    m_CharacterCtrl->Object().Need<UICharacterTextureCtrl>().ForceReset(
        CardBgLoadHelper::EncodePersonPosInCardBg(ClientBeautify::Singleton().mineDecorateDic()));
    // The beautify page needs the avatar, so it opens only now, and only once.
    if (std::exchange(m_content.SelectedTag, TagType::Info) == TagType::Beautify && m_selectedTag == TagType::Info)
        SetBeautifyMode(true);
}

void UI_PersonalInfoNewWnd::OnBeautifyClick()
{
    // Read before OnChooseHandle, which ends the beautify mode. Read afterwards, it would always
    // be true, and a second click could not close the page.
    const bool isOn = !m_vipSettings->Object().ActiveSelf();
    m_TagManager->SetSelectedIndex(0);
    OnChooseHandle(0);
    SetBeautifyMode(isOn);
}

void UI_PersonalInfoNewWnd::SetBeautifyMode(bool isOn)
{
    // The active state of m_vipSettings is the mode itself. The early return keeps a plain tab
    // change, which passes false each time, from applying the decorations again.
    if (m_vipSettings->Object().ActiveSelf() == isOn)
        return;
    m_vipSettings->Object().SetActive(isOn);
    m_pages->SetActive(!isOn);
    m_SpriteFoldTop->SetActive(!isOn);
    m_labelBeautify->SetKey(isOn ? "名片" : "美化");
    NewPlayer::UIPlayer* avatar = m_CharacterCtrl->Preview();
    m_decorateCtrl->Reset(*m_beautifyCtrl);
    if (isOn) {
        // The avatar may still be missing, so both directions check it. It leaves its vehicle
        // while the page is open and mounts again on the way out.
        if (avatar)
            avatar->RideDownVehicle();
        m_vipSettings->Reset(*m_CharacterCtrl);
        m_chatCtrl->Reset(*m_beautifyCtrl);
        m_exchangeCtrl->Reset(*m_decorateCtrl);
        return;
    }
    m_vipSettings->StopPreviews();
    if (avatar)
        avatar->RideOnVehicle();
    m_beautifyCtrl->HideChat();
    // Leaving the mode puts the pending choices to use at once, without waiting for the window to
    // be hidden.
    ClientBeautify::Singleton().UseDecorate();
}

void UI_PersonalInfoNewWnd::OnFoldTopClick() { Fold(!m_closeMenu); }

void UI_PersonalInfoNewWnd::Fold(bool isFolded)
{
    // The exchange stores the new state and returns the old one, so asking for the current state
    // starts no tween.
    if (std::exchange(m_closeMenu, isFolded) == isFolded)
        return;
    m_RightTween->Play(isFolded);
    m_CharacterTween->Play(isFolded);
    m_SpriteFoldTop->SetLocalAngles({0, 0, isFolded ? 180 : 0});
    m_tabColumn->SetActive(!isFolded);
}

void UI_PersonalInfoNewWnd::OnDressedUpClick()
{
    m_TagManager->SetSelectedIndex(0);
    // Unfolds the column and ends the beautify mode first. Both can show parts that the lines
    // below hide, so the order matters.
    OnChooseHandle(0);
    m_tabColumn->SetActive(false);
    m_SpriteFoldTop->SetActive(false);
    m_pages->SetActive(false);
    m_DressedUpCtrl->ShowDressedUp();
}

void UI_PersonalInfoNewWnd::OnDressedUpClosed()
{
    // Restores exactly the three parts that OnDressedUpClick has hidden.
    m_tabColumn->SetActive(true);
    m_SpriteFoldTop->SetActive(true);
    m_pages->SetActive(true);
}

void UI_PersonalInfoNewWnd::OnPhotoEditOver(Shared<const Texture> picture, u32 index)
{
    // A null picture means there is nothing to encode.
    if (!m_hasSelectedPhoto || !picture)
        return;
    // The album cell already shows the new picture, as it listens to the same event. On failure
    // the second broadcast makes the cell reload its stored photo and shuts the detail panel. The
    // mask ends on either answer.
    const auto answered = [index, mask = Hold<WaitMask>(m_shown)](bool isStored) {
        mask->End();
        if (isStored)
            return;
        UIMessageMgr::ShowMessageTipsById(UI_Cell_PhotoNew::kServerFailedKey);
        Messenger::Broadcast(UI_Cell_PhotoNew::Str_OnPhotoUploadFailed, index);
    };
    PhotoLoadHelp::instance().UploadPhoto(index, EncodeJpeg(*picture), m_shown(answered));
}

void UI_PersonalInfoNewWnd::HideSelf()
{
    // Only the task window is opened again on the way back, marked as a return.
    const UIFlag previous = PreUIID();
    Close();
    if (previous == UIFlag::ui_task)
        UIManager::Open(previous, {.previous = UIID(), .isReturn = true});
}

} // namespace Modules::UI
