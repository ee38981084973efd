#pragma once
#include "client/reddots/LittleRedPointManager.h"
#include "client/social/chat/cells/DynamicFlexibleSizeScrollView.h"
#include "client/social/chat/windows/UI_ChatExtend.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIDropDown.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

/// The whole chat: the history by tab, the partners of private chats, and the input.
class UI_ChatWnd : public QVNormalWnd, public ILittleRedPointable {
    WIDGET(SceneObject, m_TpRoot);
    WIDGET(SceneObject, m_BGBoxCollider);
    WIDGET(UIButton, m_BtnClose);
    WIDGET(UI_TagManager, m_tabs);
    WIDGET(SceneObject, m_ChannelPriv);
    WIDGET(SceneObject, m_CommonChatRoot);
    WIDGET(SceneObject, m_PriveChatRoot);
    WIDGET(SceneObject, m_HornChatRoot);
    WIDGET(DynamicFlexibleSizeScrollView, commonDFSScrollView);
    WIDGET(DynamicFlexibleSizeScrollView, priveDFSScrollView);
    WIDGET(DynamicFlexibleSizeScrollView, bigHornDFSScrollView);
    WIDGET(DynamicFlexibleSizeScrollView, hornDFSScrollView);
    WIDGET(SceneObject, m_WrapPrivRole);
    WIDGET(SceneObject, m_partnerPattern);
    WIDGET(UILabel, m_NoGroupTips);
    WIDGET(UIButton, btnMsgTip);
    WIDGET(UILabel, msgTipLabel);
    WIDGET(UIInput, m_InputContent);
    WIDGET(UIDropDown, m_BtnHorn);
    WIDGET(UIButton, m_BtnSendContent);
    WIDGET(UIButton, m_BtnSymbol);
    WIDGET(UIButton, m_BtnAutoVoice);
    WIDGET(UIButton, m_BtnCleanScreen);
    WIDGET(UIButton, m_BtnShowRecordingChat);
    WIDGET(UIButton, m_BtnOpenExtend);
    WIDGET(UI_ChatExtend, m_ChatExtend);

public:
    /// The data is a ChatParam for a private chat, an eChatTagType, or nothing for the tab that was shown last.
    static void Create(std::any data = {}, UIFlag hideID = UIFlag::none);
    /// Offers to buy that many horns, since the player has fewer than wanted.
    static void OfferHorns(HornType type, u32 wanted, u32 missing, UIFlag asker);
    /// Opens the emoji picker above its button.
    static void PickSymbol(const UIButton& button);
    /// Appends an emoji's token if all of it fits.
    static void AddSymbol(UIInput& input, const std::string& token);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    void ShowTag(eChatTagType tag);
    void ShowChannelChat();
    void ShowPrivWnd();
    void OnClickPrivChatRole(u32 roleID);
    void OnShowPrivChatWnd(const ChatParam& partner);
    void OnRefreshChat(const Shared<ChatInfo>& line, bool isAutoPlay);
    DynamicFlexibleSizeScrollView& ShownList() const;
    void RefreshTipCount();
    void SetSendChannel(int horn);
    void OnClickBtnSend();
    void OnClickAutoVoice();
    void OnClickCleanScreen();
    void HideAnim();
    void OnHideFinished();
    void WriteTo(std::optional<u32> receiver);

    CellList<PersonCell> m_ListPrivRoleCell;
    u32 m_NowPrivRoleID = 0;
    std::optional<u32> m_receiver; // Who gets what is being written: the partner of a private chat, or everybody on a tab.
    Vec3 m_home{0}; // Where the panel stands when it has slid in.
};

} // namespace Modules::UI
