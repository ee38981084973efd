#pragma once
#include "client/idol/election/IdolElectionCells.h"
#include "client/idol/lists/UI_IdolGroupIconItem.h"
#include "client/ui/message/labels/UI_LabelCountDown.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The groups of the playoffs. Each stands at every level that it has reached: the last sixteen, eight, four and two, and the
/// champion. Within a level slot 0 meets slot 2 and slot 1 slot 3, and so on; the two finalists meet each other.
class UI_IdolCompeteGroupIconManager : public Component, public IIdolBracket {
    WIDGETS(UI_IdolGroupIconItem, m_iconArray_16_, 16);
    WIDGETS(UI_IdolGroupIconItem, m_iconArray_8_, 8);
    WIDGETS(UI_IdolGroupIconItem, m_iconArray_4_, 4);
    WIDGETS(UI_IdolGroupIconItem, m_iconArray_2_, 2);
    WIDGET(UI_IdolGroupIconItem, m_icon_1);

public:
    void Refresh();
    i32 GetMatchIndex(IdolCompeteType type, i32 slot) const override;
    bool IsHaveMatch() const { return m_mineItem && m_mineItem->isHaveMatch(); }
    /// Returns the two groups of a match, which counts from 0, at the level of 1, 2, 4 or 8 matches. They are 0 for any other.
    std::pair<u32, u32> GetCompeteGroupId(i32 index, i32 rank) const;

private:
    std::vector<UI_IdolGroupIconItem*> Level(IdolCompeteType type) const;
    UI_IdolGroupIconItem* GroupAt(IdolCompeteType type, i32 slot) const; // Null without a group.
    void Place(const ClientIdolPlayoffGroupInfo& group, IdolCompeteType type, i32 slot);

    Ref<UI_IdolGroupIconItem> m_mineItem; // The player's group at the level that is danced now.
};

/// The marks between the groups that meet now. A tap shows how both do.
class UI_IdolCompeteMessageManager : public Component {
    WIDGETS(SceneObject, m_messageArray_8_, 8);
    WIDGETS(SceneObject, m_messageArray_4_, 4);
    WIDGETS(SceneObject, m_messageArray_2_, 2);
    WIDGET(SceneObject, m_message_1);

public:
    void Show(IdolCompeteType type, UI_IdolCompeteGroupIconManager& bracket); // It hides them all between the stages.

private:
    void ShowLevel(i32 rank, i32 count);

    Ref<UI_IdolCompeteGroupIconManager> m_bracket;
};

/// The second half of the weekly election: the playoffs of the best sixteen groups.
class UI_IdolPlayoffWnd : public QVFullScreenWnd {
    WIDGET(UITexture, m_textureBg);
    WIDGET(UITexture, m_textureLeftLine);
    WIDGET(UITexture, m_textureRightLine);
    WIDGET(UIButton, m_btnBack);
    WIDGET(SceneObject, m_btnReward);
    WIDGET(UISprite, m_btnStart);
    WIDGET(UILabel, m_labelTitle);
    WIDGET(UI_LabelCountDown, m_labelTime);
    WIDGET(UILabel, m_labelCount);
    WIDGET(UI_IdolCompeteGroupIconManager, m_iconManager);
    WIDGET(UI_IdolCompeteMessageManager, m_messageManager);
    WIDGET(IdolRewardPanel, m_rewardPanel);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    void RefreshUIMessage();
    void RefreshTitle();
    void RefreshStartBtn();
    void OnStartPlayoffFinish(u32 code);
    void OnGetCompeteMessageFinish();

    ImageSlot m_background, m_leftLine, m_rightLine;
    std::shared_ptr<Endable> m_refreshing; // The wait mask after a dance.
    bool m_canStart = false;
};

/// One group in the battle message window, with at most four members.
class UI_IdolGroupPlayoffMessage : public Component {
    WIDGET(UITexture, m_textureLogo);
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelCharm);
    WIDGET(UILabel, m_labelCall);
    WIDGET(IdolStreakBadge, m_btnDebuff);
    WIDGETS(SceneObject, m_member, 4);
    WIDGETS(UITexture, m_memberHead, 4);
    WIDGETS(UILabel, m_memberName, 4);
    WIDGETS(UILabel, m_memberCharm, 4);
    WIDGETS(UILabel, m_memberCall, 4);

public:
    void Init(const IdolBattleHistory& history);

private:
    IdolLogo m_logo;
    PhotoSlot m_heads[4];
};

/// How one group has done in a stage, or two that have met. A tap anywhere closes it.
class UI_IdolGroupCompeteMessage : public QVNormalWnd {
    WIDGET(SceneObject, m_close);
    WIDGET(UI_IdolGroupPlayoffMessage, m_leftGroupMessage);
    WIDGET(UI_IdolGroupPlayoffMessage, m_rightGroupMessage);
    WIDGET(SceneObject, m_versus);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
};

} // namespace Modules::UI
