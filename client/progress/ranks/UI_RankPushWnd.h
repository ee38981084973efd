#pragma once
#include "client/protocol/progress/RankRecords.h"
#include "client/ui/bricks/Carousel.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/UIControls.h"

namespace GMClient {
struct GameMsg_S2C_GetRankHallResult;
} // namespace GMClient

namespace Modules::UI {

/// The first of one ranking, as a card.
class RankPushItem : public Component {
    WIDGET(UILabel, typeNameLbl);
    WIDGET(PersonCell, m_player);
    WIDGET(SceneObject, m_NoPlayer);
    WIDGET(SceneObject, m_shade); // It greys the cards beside the middle one.

public:
    void ShowUI(const CRankRowInfo& row, ERankDetailType period);
    void SetSelectState(bool isCentered) { m_shade->SetActive(!isCentered); }
    u32 RoleID() const { return m_player->RoleID(); }
};

/// Some cards side by side, as many as the layout has.
class RankPushRow : public Component {
public:
    /// The first card shows the ranking at first.
    void InitData(i32 first, i32 last, const std::vector<CRankRowInfo>& list, ERankDetailType period);
    void HideAllItem();
};

/// Presents the leaders of six rankings, of all time or of this week. A tap on the middle card opens its player's profile.
class UI_RankPushWnd : public QVNormalWnd {
    WIDGET(UIButton, closeBtn);
    WIDGET(UIButton, leftBtn);
    WIDGET(UIButton, rightBtn);
    WIDGET(UILabel, m_period);
    WIDGET(SceneObject, m_cardGrid);
    WIDGET(SceneObject, m_CellRank);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void GetRankData(ERankDetailType period);
    void GetRankDataRes(const GameMsg_S2C_GetRankHallResult& hall);
    void InitDataList(const std::vector<CRankRowInfo>& rows);
    void SyncShowUI(ERankDetailType period);
    void ShowOtherPeriod();
    void OnClickCard(int index);

    ERankDetailType m_currShowType = ERankDetailType::ERankDetailType_Max;
    std::vector<CRankRowInfo> m_pushItemDataList; // One for each ranking, some perhaps without a player.
    Carousel m_cards;
    std::shared_ptr<WaitMask> m_asking;
};

} // namespace Modules::UI
