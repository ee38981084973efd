#include "client/app/messages/UI_Message_TipsWnd.h"

#include "client/assets/AssetItems.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/events/QVGameEvent.h"
#include "client/progress/levels/ExtraDataLevelUp.h"
#include "client/role/record/ClientPlayer.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/message/touch/UI_TouchEff.h"
#include "client/ui/windows/PopWndQueue.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

COMPONENT(UI_Message_TipsWnd)

namespace {

constexpr float kOpeningTime = 0.2f;
constexpr float kStampTime = 1.5f; // once it is open
constexpr Vec3 kFlat{1, 0.001f, 1}; // tips open upwards and downwards from a line
constexpr Vec3 kFromAbove{3, 3, 3};
constexpr int kWidestTip = 820; // longer texts take more lines

/// Shows the object growing, or shrinking, from this size to its own.
void Open(SceneObject& object, const Vec3& from, const Callback<UITweener*>& onOpened)
{
    object.SetActive(true);
    TweenScale& opening = TweenScale::Begin(object, kOpeningTime, Vec3(1));
    opening.m_from = from;
    opening.m_onFinished.Set(onOpened);
    opening.ResetToBeginning();
}

/// The label becomes as large as its text.
void SetFitting(UILabel& label, std::string_view text)
{
    label.SetText(text);
    label.m_overflow = Overflow::ResizeFreely;
    label.OnSettings();
    if (label.m_width <= kWidestTip)
        return;
    label.m_overflow = Overflow::ResizeHeight;
    label.m_width = kWidestTip;
    label.OnSettings();
}

} // namespace

void UI_Message_TipsWnd::Awake()
{
    m_BG->SetActive(false);
    m_BuyRoot->SetActive(false);
    CloseLevelUpObj();
    Object().ChildAt(0).Need<UI_TouchEff>();
    Messenger::AddListener(MessengerEventDef::ShowMsgTips, {this, &UI_Message_TipsWnd::ShowTips});
    Messenger::AddListener(MessengerEventDef::ShowMsgTipsById, {this, &UI_Message_TipsWnd::ShowTips});
    Messenger::AddListener(MessengerEventDef::HideMsgTips, {this, &UI_Message_TipsWnd::HideTips});
    Messenger::AddListener(MessengerEventDef::ShowMsgBuyComplete, {this, &UI_Message_TipsWnd::OnShowMsgBuyComplete});
    Messenger::AddListener(QVGameEvent::Event_OnWndShow, {this, &UI_Message_TipsWnd::OnWndShow});
    Messenger::AddListener(ClientPlayer::Str_OnRefreshLevelHandle, {this, &UI_Message_TipsWnd::OnRefreshLevel});
}

bool UI_Message_TipsWnd::Receive(std::string_view operation, std::string_view argument)
{
    if (operation == "CloseLevelUpObj")
        CloseLevelUpObj();
    else if (operation == "CloseLevelUpEffect")
        CloseLevelUpEffect();
    else
        return Component::Receive(operation, argument);
    return true;
}

// ---- Tips

void UI_Message_TipsWnd::ShowTips(const std::string& content)
{
    Cancel({this, &UI_Message_TipsWnd::HideTips}); // of the tip before: each one stays its full time
    SetFitting(*m_Conent, Localization::Get(content));
    Open(*m_BG, kFlat, {this, &UI_Message_TipsWnd::OnTipOpened});
}

void UI_Message_TipsWnd::OnTipOpened() { After(m_ShowDuration, {this, &UI_Message_TipsWnd::HideTips}); }

void UI_Message_TipsWnd::HideTips()
{
    Cancel({this, &UI_Message_TipsWnd::HideTips});
    m_BG->SetActive(false);
}

// ---- The stamp

void UI_Message_TipsWnd::OnShowMsgBuyComplete()
{
    Cancel({this, &UI_Message_TipsWnd::HideStamp});
    if (m_completeBuyAsset.IsEmpty())
        m_completeBuyAsset.Show(*txCompleteBuy, New<ImageAssetItem>(ImageAssetHelp::Subfolder_UIBg, "CompleteBuy", true, true),
            {this, &UI_Message_TipsWnd::OnBuyTextureShown});
    Open(*m_BuyRoot, kFromAbove, {this, &UI_Message_TipsWnd::OnStampOpened});
    AudioManager::PlayAudio("buy_complete", eAudioChannel::Sound_UI);
}

void UI_Message_TipsWnd::OnBuyTextureShown() { txCompleteBuy->MakePixelPerfect(); }

void UI_Message_TipsWnd::OnStampOpened() { After(kStampTime, {this, &UI_Message_TipsWnd::HideStamp}); }

void UI_Message_TipsWnd::HideStamp()
{
    m_BuyRoot->SetActive(false);
    m_completeBuyAsset.Clear();
}

// ---- Windows

void UI_Message_TipsWnd::OnWndShow(UIWndBase* wnd)
{
    if (wnd->UIID() == UIFlag::ui_item_reward) // The stamp would cover what was bought.
        HideStamp();
}

void UI_Message_TipsWnd::OnRefreshLevel(u16 oldLevel, u16 newLevel)
{
    if (oldLevel >= newLevel)
        return;
    ClientPlayer::Singleton().IsShowingLevelUpTips = true;
    PopWndQueue& queue = PopWndQueue::Singleton();
    if (std::exchange(m_announcedLevel, newLevel) == newLevel && queue.IsWaiting(UIFlag::ui_level_up))
        return; // Each scene announces again what the player has not seen yet.
    queue.Register(UIFlag::ui_level_up, UIFlag::none, ExtraDataLevelUp{newLevel}, UIFlag::none);
}

void UI_Message_TipsWnd::CloseLevelUpObj()
{
    if (levelUpObj)
        levelUpObj->SetActive(false);
}

void UI_Message_TipsWnd::CloseLevelUpEffect()
{
    if (!levelupObj)
        return;
    Destroy(levelupObj.Get());
    UIMessageMgr::ShowMsgEmptyMask(false);
}

} // namespace Modules::UI
