#pragma once
#include "client/idol/groups/IdolCompeteType.h"
#include "client/idol/groups/IdolGroups.h"
#include "client/idol/logos/IdolLogo.h"
#include "client/idol/members/IdolMemberSearch.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/views/photos/PhotoSlot.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITexture.h"

struct Item_t_teambattle_reward;

namespace Modules::UI {

/// The badge of a group that wins week after week. A tap tells what that costs.
class IdolStreakBadge : public Component {
public:
    void Show(u32 groupId); // It hides itself for every other group.
};

/// A song of the weed-out, with the button that starts it.
class UI_IdolSoundItem : public Component {
    WIDGET(UITexture, m_textureSound);
    WIDGET(UISprite, m_spriteMode);
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelLevel);
    WIDGET(UILabel, m_labelStarCount);
    WIDGET(SceneObject, m_btnStart);
    WIDGET(SceneObject, m_labelFinish);

public:
    void Start() override;
    void Init(const ClientIdolMusicInfo& info);
    void HideBtn();
    void Clean() { m_icon.Clear(); }

private:
    void RefreshState();
    void OnClickStart();

    std::optional<ClientIdolMusicInfo> m_item;
    bool m_isHideBtn = false; // Neither the button nor the mark shows.
    ImageSlot m_icon;
};

/// A group in the ranking of the weed-out.
class UI_IdolRankItem : public Component {
    WIDGET(UILabel, m_labelRank);
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelCharm);
    WIDGET(UILabel, m_labelCall);
    WIDGET(UITexture, m_textureLogo);
    WIDGET(IdolStreakBadge, m_btnDebuff);
    WIDGET(SceneObject, m_btnMember);

public:
    void Awake() override;
    void Init(u8 rank, const IdolBattleGroupInfo& group);

private:
    u32 m_groupId = 0;
    IdolLogo m_logo;
    IdolMemberSearch m_search;
};

/// A rank and what it pays.
class UI_IdolRewardPreviewItem : public Component {
    WIDGET(UILabel, m_labelTitle);
    WIDGETS(SceneObject, m_reward, 3);
    WIDGETS(UISprite, m_sprite, 3);
    WIDGETS(UILabel, m_labelCount, 3);

public:
    void Init(const Item_t_teambattle_reward& row);
    static std::string TitleOf(const Item_t_teambattle_reward& row);
};

/// The panel with the rewards of a part of the election. It fills itself when it is opened first.
class IdolRewardPanel : public Component {
    WIDGET(SceneObject, m_rewardRoot);
    WIDGET(SceneObject, m_rewardPattern);
    WIDGET(SceneObject, m_btnCloseReward);

public:
    void Awake() override;
    void Open(IdolCompeteType part);

private:
    CellList<UI_IdolRewardPreviewItem> m_rows;
};

} // namespace Modules::UI
