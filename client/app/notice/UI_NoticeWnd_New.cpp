/*
 * Builds a row of picture pages with a dot for each, and turns the pages by a timer. OnShowWnd
 * waits for the download flag and then calls OnNoticeImageOK, which the event of the same name
 * calls too; it rebuilds the row and starts the timer. The timer centres the next page, and
 * OnCenter notes its index, lights its dot and starts the timer again. A drag stops the timer
 * until a page is centred once more.
 */
#include "client/app/notice/UI_NoticeWnd_New.h"

#include "client/app/notice/ClientNotice.h"
#include "client/app/notice/UI_NoticeWnd.h"
#include "client/assets/AssetItems.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/scene/Loop.h"

namespace Modules::UI {

WINDOW(UI_NoticeWnd_New, ui_notice_new, ui_login)

/* static */ void UI_NoticeWnd_New::Create()
{
    if (UIManager::IsUIShowing(UIFlag::ui_login))
        UIManager::Open(UIFlag::ui_notice_new);
}

void UI_NoticeWnd_New::SetWndFlag() { m_UIID = UIFlag::ui_notice_new; }

void UI_NoticeWnd_New::InitWndOnAwake()
{
    m_ButtonClose->OnClick({this, &UI_NoticeWnd_New::CloseClick});
    m_UICenterOnChild->m_onCenter.Set({this, &UI_NoticeWnd_New::OnCenter});
    m_Scroll->m_onDragStarted.Set({this, &UI_NoticeWnd_New::OnViewDragStarted});
}

void UI_NoticeWnd_New::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::OnNoticeImageOK, {m_shown, this, &UI_NoticeWnd_New::OnNoticeImageOK});
}

void UI_NoticeWnd_New::OnShowWnd(const UIWndData& wndData)
{
    UIWndBase::OnShowWnd(wndData);
    m_LabelTitleUp->SetText(ClientNotice::Singleton().titleUp);
    if (noticeBgTex)
        m_bg.Show(*noticeBgTex, New<ImageAssetItem>(ImageAssetHelp::Subfolder_UIBg, "notice_bg"));
    m_shown.Run(WaitForPictures());
}

Task<> UI_NoticeWnd_New::WaitForPictures()
{
    // The download may have ended before the window opened. Its event is then gone, but the flag
    // still tells of it.
    co_await Until([] { return ClientNotice::Singleton().downloadHaveDone; });
    OnNoticeImageOK();
}

void UI_NoticeWnd_New::OnNoticeImageOK()
{
    SceneObject& row = m_UICenterOnChild->Object();
    for (const Ref<UITexture>& page : std::exchange(m_texList, {})) // told once more: the pictures have changed
        Destroy(&page->Object());
    for (const Ref<UICheckBox>& dot : std::exchange(m_pointList, {}))
        Destroy(&dot->Object());
    // Three pages are made whatever has arrived. A missing picture gives its page a null texture,
    // and page and dot numbers still match.
    for (int i = 0; i < maxCount; ++i) {
        SceneObject& page = AddChild(row, m_TextureTemplate->Object());
        // Both places take i, so the pages are called 00, 11 and 22. OnCenter reads the first
        // digit back as the index, which works for fewer than ten pages: 10 would give 1010 and be
        // read as 1.
        page.SetName(Format("{0}{0}", i));
        page.SetActive(true);
        UITexture& picture = *m_texList.emplace_back(page.Get<UITexture>());
        picture.SetTexture(ClientNotice::Singleton().textureNotice.at(static_cast<std::size_t>(i)));
        SceneObject& dot = AddChild(pointGrid->Object(), m_PreCheckBox->Object());
        dot.SetActive(true);
        m_pointList.emplace_back(dot.Get<UICheckBox>())->startsActive = i == 0;
    }
    if (UIGrid* grid = row.Get<UIGrid>())
        grid->Reposition();
    pointGrid->Reposition();
    BeginTimer();
}

// ---- Turning the pages

void UI_NoticeWnd_New::BeginTimer()
{
    // Without this a second call would leave two turns pending.
    StopTimer();
    After(kPageTime, {m_shown, this, &UI_NoticeWnd_New::OnAutoChangeTexture});
}

void UI_NoticeWnd_New::StopTimer() { Cancel({m_shown, this, &UI_NoticeWnd_New::OnAutoChangeTexture}); }

void UI_NoticeWnd_New::OnAutoChangeTexture()
{
    // From the last of three pages, (2 + 1) % 3 = 0 leads back to the first. An empty list must be
    // kept out, as it would mean a division by zero.
    if (!m_texList.empty())
        m_UICenterOnChild->CenterOn(&m_texList[(m_nowIndex + 1) % m_texList.size()]->Object());
}

void UI_NoticeWnd_New::OnCenter(SceneObject* page)
{
    // With no page, or a name that does not begin with a digit, the index stays at 0 and the timer
    // is not started.
    m_nowIndex = 0;
    const std::optional<std::size_t> index = page ? Parse<std::size_t>(page->Name().substr(0, 1)) : std::nullopt;
    if (!index)
        return;
    m_nowIndex = *index;
    if (m_nowIndex < m_pointList.size())
        m_pointList[m_nowIndex]->Set(true, false);
    BeginTimer();
}

void UI_NoticeWnd_New::OnViewDragStarted() { StopTimer(); }

// ---- Its life

void UI_NoticeWnd_New::OnReadShow()
{
    UIWndBase::OnReadShow();
    if (m_ActionRunner)
        m_ActionRunner->Run();
}

void UI_NoticeWnd_New::OnHideWnd()
{
    UIWndBase::OnHideWnd(); // ends the timer too
    m_bg.Clear();
    m_texList.clear();
}

void UI_NoticeWnd_New::CloseClick() { UIManager::HideUIWnd(UIID()); }

} // namespace Modules::UI
