#include "client/app/messages/UI_LoadingWnd.h"

#include "client/assets/AssetItems.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/social/friends/ClientFriend.h"
#include "client/ui/message/ClientTips.h"
#include "client/ui/message/LiveWindow.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_LoadingWnd)

namespace {

constexpr float kUntilSettled = 1; // Until then what was there before is gone, and the new scene has been drawn.

} // namespace

UI_LoadingWnd::UI_LoadingWnd() = default;
UI_LoadingWnd::~UI_LoadingWnd() = default;

/* static */ UI_LoadingWnd* UI_LoadingWnd::Singleton() { return LiveWindow<UI_LoadingWnd>().Get(); }

/* static */ bool UI_LoadingWnd::IsShowing()
{
    const UI_LoadingWnd* window = Singleton();
    return window && window->IsLoading();
}

bool UI_LoadingWnd::IsLoading() const { return m_isLoading; }

void UI_LoadingWnd::Awake()
{
    LiveWindow<UI_LoadingWnd>() = this;
    m_Root->SetActive(false);
    m_Bar->onFinish = {this, &UI_LoadingWnd::OnEndLoading};
    Messenger::AddListener(MessengerEventDef::ShowLoading, {this, &UI_LoadingWnd::OnShowLoading});
    Messenger::AddListener(MessengerEventDef::HideLoading, {this, &UI_LoadingWnd::OnHideLoading});
    PrepareBackground();
}

void UI_LoadingWnd::OnShowLoading(float planValue, bool bAutoClose)
{
    if (!m_Root->ActiveSelf())
        Open();
    m_autoClose = bAutoClose;
    m_isLoading = true;
    m_Bar->SetPercent(planValue);
}

void UI_LoadingWnd::Open()
{
    m_Root->SetActive(true);
    m_curImageAsset->OnLoadedEvent({this, &UI_LoadingWnd::ShowBackground});
    ShowTip();
}

void UI_LoadingWnd::OnLanguageSwitched()
{
    if (m_Root->IsActive())
        ShowTip();
}

void UI_LoadingWnd::ShowTip()
{
    m_lblTips->SetText({});
    Loop::Guarded("the loading screen's tip",
        [this] { m_lblTips->SetText(Localization::Get("Tips:", false) + ClientTips::Singleton().GetTips()); });
}

void UI_LoadingWnd::OnHideLoading()
{
    m_autoClose = true;
    OnEndLoading();
}

void UI_LoadingWnd::OnEndLoading()
{
    if (std::exchange(m_isLoading, false))
        After(kUntilSettled, m_life([] {
            if (Renderer* renderer = Renderer::Current())
                renderer->FreeUnused();
        }));
    if (m_autoClose) {
        m_Bar->ResetPercent();
        m_Root->SetActive(false);
        PrepareBackground(); // who hears of the end may begin the next run
        Messenger::Broadcast(MessengerEventDef::FinishLoading);
    }
    Messenger::Broadcast(MessengerEventDef::FullLoading);
    ClientFriend::Singleton().FinishLoading();
}

// ---- The pictures follow one another

void UI_LoadingWnd::PrepareBackground()
{
    m_curBGID = m_curBGID < MaxBGID ? m_curBGID + 1 : MinBGID;
    m_TxBG->SetTexture(nullptr);
    m_curImageAsset = New<ImageAssetItem>(ImageAssetHelp::Subfolder_UIBg, Format("BG_Loading_{0}", m_curBGID));
    m_curImageAsset->Load();
}

void UI_LoadingWnd::ShowBackground() { m_TxBG->SetTexture(m_curImageAsset->TexObject()); }

} // namespace Modules::UI
