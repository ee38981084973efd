#pragma once
#include "client/progress/travel/TravelWorldActivityListerner.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/social/chat/cells/ChatText.h"
#include "client/social/chat/cells/DynamicFlexibleSizeScrollView.h"
#include "client/social/couples/letters/LoveLetterWindows.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/person/UI_VIPIcon.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// The pop-up that chooses which channels the strip shows. The choice is saved when it closes.
class UI_Chat_ChannelList : public Component {
    WIDGET(UIToggle, m_ChannelCurrent);
    WIDGET(UIToggle, m_ChannelPriv);
    WIDGET(UIToggle, m_ChannelGroup);
    WIDGET(UIToggle, m_ChannelHorn);
    WIDGET(UIToggle, m_ChannelSystem);
    WIDGET(SceneObject, m_outside);

public:
    void Show(Callback<> onClosed);
    void OnDisable() override;
};

/// The chat strip of the city and the rooms: the newest lines, a banner for horns, unread counters and a row of shortcuts.
/// It opens with a ChatCtrlExtend, or without data.
class UI_WorldChat_Ctrl : public QVNormalWnd, public ILittleRedPointable {
    WIDGET(SceneObject, m_Root);
    WIDGET(TweenPosition, m_TPChat);
    WIDGET(UISprite, m_ThBG);
    WIDGET(SceneObject, m_above); // All that stands on top of the lines, and moves up when they expand.
    WIDGET(DynamicFlexibleSizeScrollView, dynamicFlexibleSizeScrollView);
    WIDGET(UIButton, m_BtnOpenChat);
    WIDGET(UIButton, m_BtnExpand);
    WIDGET(UIButton, m_BtnChannelList);
    WIDGET(UI_Chat_ChannelList, m_ChannelList);
    WIDGET(UISprite, m_SpriteHornBG);
    WIDGET(UISprite, m_hornType);
    WIDGET(ChatText, m_LabelHornContent);
    WIDGET(UI_VIPIcon, m_hornVip);
    WIDGET(UIGrid, m_grid);
    WIDGET(UIButton, m_BtnPrivate);
    WIDGET(UILabel, m_LblPrivateInfoCount);
    WIDGET(UIButton, m_BtnGroup);
    WIDGET(UILabel, m_LblGroupInfoCount);
    WIDGET(UIButton, m_BtnNewMail);
    WIDGET(UIButton, m_BtnDGQuickApply);
    WIDGET(UIButton, m_BtnRecvFamilyApply);
    WIDGET(UI_LoveLetterListener, m_loveLetters);
    WIDGET(UIButton, m_BtnOpenMusicBox);
    WIDGET(TravelWorldActivityListerner, TravelWorldPlane);
    WIDGET(UIButton, btnOptimize);
    WIDGET(UISprite, m_optimizeIcon);
    WIDGET(UIButton, btnHide);
    WIDGET(UIButton, m_SPK);
    WIDGET(UISprite, m_spkIcon);
    WIDGET(UIButton, m_Mic);
    WIDGET(UISprite, m_micIcon);
    WIDGET(UIButton, m_BtnVoiceWorld); // These two stand in for the switches. They record nothing.
    WIDGET(UIButton, m_BtnVoicUnion);

public:
    /// Asks for a new layout of the row of shortcuts.
    static constexpr Event<> Str_RefreshActivityPos{"Str_RefreshActivityPos"}; // Only scripts raise it.

    /// While the player walks in the main city, the strip slides to the bottom edge and shows the two buttons for the scene.
    void SetIsCloseToBottom(bool isWalking);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    void ResetUIData() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    void ShowChatInfo();
    void OnRefreshChatInfo(const Shared<ChatInfo>& info, bool isAutoPlay);
    Task<> ShowHornContent(Shared<ChatInfo> info);
    void OnClickLines();
    void OnClickBtnExpand();
    void OnClickBtnOptimize();
    void OnMailReceiveNew(i64 id);
    void ShowDGQuickApplyHandle(bool isShown);
    void ShowNextFamilyApple();
    void RefreshButtons();
    void RefreshTravelWorldOpenHideState();
    void SetVoice(bool isSpeakerOn, bool isMicOn);

    ChatCtrlExtend m_options;
    EffectSlot m_musciBoxEffect;
    Lifetime m_banner;
    bool m_IsExpand = false;
    bool m_isBlessing = false;
    bool m_hasGroupApplicants = false;
    bool m_isOpenSPK = false, m_isOpenMIC = false;
    i64 m_MailID = 0;
    std::optional<double> m_newMailTime, m_clickBtnOptimizeTime;
};

} // namespace Modules::UI
