#include "client/app/messages/UI_MarqueeWnd.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/social/chat/ClientChat.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/ui/UIPanel.h"

namespace Modules::UI {

COMPONENT(UI_MarqueeWnd)

void UI_MarqueeWnd::Awake()
{
    HideRoot();
    m_usualPlace = root->Object().LocalPosition();
    aRunner->OnFinishedAllActionsEvent.Add({this, &UI_MarqueeWnd::DisplayNext});
    Messenger::AddListener(ClientChat::Str_OnMargueeInfo, {this, &UI_MarqueeWnd::OnMargueeInfo});
    Messenger::AddListener(MessengerEventDef::IsOpenMarqueeUI, {this, &UI_MarqueeWnd::OnIsOpenMarqueeUI});
    Messenger::AddListener(MessengerEventDef::CleanMarqueeUI, {this, &UI_MarqueeWnd::OnCleanMarqueeUI});
}

void UI_MarqueeWnd::Update()
{
    const bool isChatting = UIManager::IsUIShowing(UIFlag::ui_chat);
    root->Object().SetLocalPosition(m_usualPlace + (isChatting ? m_besideChat : Vec3(0)));
}

void UI_MarqueeWnd::OnMargueeInfo()
{
    if (std::exchange(m_isDisplaying, true))
        return;
    root->Object().SetActive(true);
    tweenMoveTo->ResetStatus();
    thSpBG->m_onFinished.Set({this, &UI_MarqueeWnd::DisplayNext});
    thSpBG->PlayForward();
    thSpBG->ResetToBeginning();
}

void UI_MarqueeWnd::DisplayNext()
{
    const Shared<ChatInfo> notice = ClientChat::Singleton().GetOneAdminInfo();
    if (!notice) {
        Close();
        return;
    }
    lblContent->SetText(Replace(notice->OriginContent, "\n", " ")); // It has room for one line.
    const float way = panel->ViewSize().x + static_cast<float>(lblContent->m_width);
    tweenMoveTo->toPosition = {-way, 0, 0};
    tweenMoveTo->durationSeconds = way / oneSecondMovePixel;
    aRunner->Stop();
    aRunner->Run();
}

void UI_MarqueeWnd::Close()
{
    m_isDisplaying = false;
    thSpBG->m_onFinished.Set({this, &UI_MarqueeWnd::HideRoot});
    thSpBG->PlayReverse();
}

void UI_MarqueeWnd::HideRoot() { root->Object().SetActive(false); }

/// Unseen, it runs on: notices do not wait for the end of a dance.
void UI_MarqueeWnd::OnIsOpenMarqueeUI(bool isOpen) { root->SetAlpha(isOpen ? 1 : 0); }

void UI_MarqueeWnd::OnCleanMarqueeUI()
{
    if (!m_isDisplaying)
        return;
    aRunner->Stop();
    Close();
}

} // namespace Modules::UI
