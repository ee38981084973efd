/*
 * Shows what ClientNotice holds when the window opens. OnShowWnd copies the titles and the text
 * into the labels once, while the picture is set again at each OnNoticeImageOK, because it may
 * arrive later than the words. ShowPicture also moves the text, whose place depends on the height
 * of the picture's widget.
 */
#include "client/app/notice/UI_NoticeWnd.h"

#include "client/app/notice/ClientNotice.h"
#include "client/assets/AssetItems.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

WINDOW(UI_NoticeWnd, ui_notice, ui_login)

namespace {

constexpr float kGap = 20; // between the picture and the text

// A slot that is still filled is left as it is, so showing the window again does not request the
// background twice. OnHideWnd empties the slots for the next time.
void ShowIfEmpty(ImageSlot& slot, UITexture* widget, std::string_view name)
{
    if (widget && slot.IsEmpty())
        slot.Show(*widget, New<ImageAssetItem>(ImageAssetHelp::Subfolder_UIBg, name));
}

} // namespace

/* static */ void UI_NoticeWnd::Create()
{
    if (UIManager::IsUIShowing(UIFlag::ui_login))
        UIManager::Open(UIFlag::ui_notice);
}

void UI_NoticeWnd::InitWndOnAwake() { m_ButtonClose->OnClick({this, &UI_NoticeWnd::CloseClick}); }
void UI_NoticeWnd::CloseClick() { UIManager::HideUIWnd(GetUIFlag()); }

void UI_NoticeWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::OnNoticeImageOK, {m_shown, this, &UI_NoticeWnd::ShowPicture});
}

void UI_NoticeWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const ClientNotice& notice = ClientNotice::Singleton();
    m_LabelTitleUp->SetText(notice.titleUp);
    m_LabelTitleMiddle->SetText(notice.titleMiddle);
    m_LabelTitleDown->SetText(notice.titleDown);
    m_LabelConten->SetText(notice.content);
    ShowPicture();
    ShowBG();
}

void UI_NoticeWnd::ShowPicture()
{
    m_TextureNotice->SetTexture(ClientNotice::Singleton().textureNotice[0]);
    Vec3 place = m_LabelConten->Object().LocalPosition();
    // With the picture at y = 100 and a widget height of 200, the text goes to 100 - 200 - 20 =
    // -120. X and z stay as they were.
    place.y = m_TextureNotice->Object().LocalPosition().y - static_cast<float>(m_TextureNotice->m_height) - kGap;
    m_LabelConten->Object().SetLocalPosition(place);
}

void UI_NoticeWnd::ShowBG()
{
    ShowIfEmpty(m_bg, noticeBgTex.Get(), "notice_bg");
    ShowIfEmpty(m_titleBg, noticeTitleBgTex.Get(), "notice_bg_title");
}

void UI_NoticeWnd::OnReadShow()
{
    QVNormalWnd::OnReadShow();
    if (m_ActionRunner)
        m_ActionRunner->Run();
}

void UI_NoticeWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_bg.Clear();
    m_titleBg.Clear();
}

} // namespace Modules::UI
