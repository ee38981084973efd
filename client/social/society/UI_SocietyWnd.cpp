/*
 * Ties four tabs to their panels. InitWndOnAwake registers one page per tag with m_pages; choosing
 * a tab runs ShowCurrentPanel with the lifetime of that visit, and hiding the window leaves the
 * page. The friends and the applications share one avatar panel, which the other two tabs hide.
 * Two jumps at the end open the window from elsewhere, one without data and one with the tag of
 * the second tab.
 */
#include "client/config/app/HelpTables.h"
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/platform/VoskSDKManager.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/social/mail/UI_Society_Mail.h"
#include "client/social/society/SocietyParam.h"
#include "client/social/society/SocietyTabs.h"
#include "client/ui/bricks/TabPages.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// The social hub: friends, making friends, mail and applications. It opens with a SocietyParam, or on the friends.
class UI_SocietyWnd : public QVNormalWnd, public ILittleRedPointable {
    WIDGET(UIButton, m_BtnClose);
    WIDGET(UIButton, m_BtnOpenMap);
    WIDGET(UIButton, BtnHelp);
    WIDGET(UI_TagManager, m_Tags);
    WIDGET(SceneObject, m_mailTab);
    WIDGET(SceneObject, m_verifyTab);
    WIDGET(UI_Society_Friend, m_SocietyFriend);
    WIDGET(UI_Society_MakingFriend, m_SocietyMakingFriend);
    WIDGET(UI_Society_Mail, m_SocietyMail);
    WIDGET(UI_Society_Verify, m_SocietyVerify);
    WIDGET(UI_Society_Model, m_SocietyModel);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void OnHideWnd() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    void ShowCurrentPanel(SocietyTagType tag, Lifetime& visit);
    void OnClickClose();

    TabPages m_pages;
};
WINDOW(UI_SocietyWnd, ui_society)

void UI_SocietyWnd::InitWndOnAwake()
{
    m_BtnClose->OnClick({this, &UI_SocietyWnd::OnClickClose});
    BtnHelp->OnClick([] { UIManager::Open(UIFlag::ui_help, {.data = HelpType::Social}); });
    // The map opens from the answer to the location permission, which may come late. The callback
    // is wrapped in m_shown, so an answer that arrives after the window has been hidden opens
    // nothing.
    m_BtnOpenMap->OnClick(m_life([this] {
        const auto openMap = [] {
            UIManager::Open(UIFlag::ui_lbsmap, {.hides = UIFlag::ui_society, .previous = UIFlag::ui_society});
        };
        VoskSDKManager::Singleton().CheckPermissionToAndroid(GameConfig::Permissions::ACCESS_FINE_LOCATION, m_shown(openMap));
    }));
    m_pages.Bind(*m_Tags);
    // The id of each page is the number of its tag, so Friend is 0 and Mail is 2. OnShowWnd and
    // OnAskedAgain rely on this when they cast a tag to select a page.
    for (const SocietyTagType tag :
        {SocietyTagType::Friend, SocietyTagType::MakingFriend, SocietyTagType::Mail, SocietyTagType::Verift})
        m_pages.Add(static_cast<int>(tag), m_life([this, tag](Lifetime& visit) { ShowCurrentPanel(tag, visit); }));
}

void UI_SocietyWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const auto param = wndData.Get<SocietyParam>();
    m_pages.Select(param ? static_cast<int>(param->societyTagType) : 0);
}

void UI_SocietyWnd::OnAskedAgain(const UIWndData& wndData)
{
    QVNormalWnd::OnAskedAgain(wndData);
    // A request without a SocietyParam leaves the current tab as it is. The same tag is not
    // selected again either, so the visit under way goes on.
    if (const auto param = wndData.Get<SocietyParam>(); param && static_cast<int>(param->societyTagType) != m_pages.Selected())
        m_pages.Select(static_cast<int>(param->societyTagType));
}

void UI_SocietyWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    // Hiding the window selects no other tab, so the visit has to be ended here.
    m_pages.LeavePage();
}

std::vector<ILittleRedPoint*> UI_SocietyWnd::GetLittleRedPoint()
{
    constexpr i32 kDepth = 1000;
    constexpr Vec3 kPlace{86, 18, 0};
    // Mail and applications get a dot each, both under the same function key. The condition is
    // passed as a function, so it can be asked again later.
    return {LittleRedPoint::Create(
                eFuncOpenKey::Society, *m_mailTab, [] { return ClientMail::Singleton().ShowRedPoint(); }, kDepth, kPlace),
        LittleRedPoint::Create(
            eFuncOpenKey::Society, *m_verifyTab, [] { return ClientFriend::Singleton().HasNotApplyFriends(); }, kDepth, kPlace)};
}

void UI_SocietyWnd::ShowCurrentPanel(SocietyTagType tag, Lifetime& visit)
{
    BtnHelp->Object().SetActive(tag == SocietyTagType::Friend);
    if (tag == SocietyTagType::Friend)
        return m_SocietyFriend->Show(visit, *m_SocietyModel);
    if (tag == SocietyTagType::Verift)
        return m_SocietyVerify->Show(visit, *m_SocietyModel);
    m_SocietyModel->HideUI();
    if (tag == SocietyTagType::Mail)
        m_SocietyMail->Show(visit);
    else
        m_SocietyMakingFriend->Show(visit);
}

void UI_SocietyWnd::OnClickClose()
{
    // A player who came from the tasks goes back to them: that window is opened and hides this
    // one.
    if (PreUIID() == UIFlag::ui_task)
        UIManager::Open(UIFlag::ui_task, {.hides = UIID()});
    else
        Close();
}

FUNC_JUMP(WndSocietyFriend, [] { UIManager::Open(UIFlag::ui_society); })
FUNC_JUMP(WndSocietyMakeFriend, [] { UIManager::Open(UIFlag::ui_society, {.data = SocietyParam{SocietyTagType::MakingFriend}}); })

} // namespace Modules::UI
