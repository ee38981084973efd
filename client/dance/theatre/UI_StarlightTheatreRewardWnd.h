#pragma once
#include "client/config/dance/StarlightTables.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/requests/TimedRequest.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "client/views/goods/GoodsItemCtrl.h"

namespace GMClient {
struct PerformAlbumInfo;
}

/// One reward of an album, with the number of S grades that it needs.
class UI_StarlightTheatreRewardWidget : public UI_BaseWidget {
    WIDGET(GoodsItemCtrl, m_goods);
    WIDGET(UILabel, m_labelS);
    WIDGET(SceneObject, m_buttonReceive);

public:
    Callback<> OnClickReceiveEvent;

    void Reset(const TableText::RewardItem& reward, i32 sNeeded, const Shared<PerformAlbumInfo>& data, u8 index);
    bool CanReceive() const { return m_buttonReceive->ActiveSelf(); }

    void Awake() override;
};

namespace Modules::UI {

/// The rewards of one album. It is opened with the album's row.
class UI_StarlightTheatreRewardWnd : public UI_VagueBackgroundWnd {
    WIDGET(UILabel, m_labelTitle);
    WIDGET(SceneObject, m_grid);
    WIDGET(SceneObject, m_widgetTemplate);

public:
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void ResetRewards();
    void GetReward(u8 index);
    void OnReceived(u8 index);

    Row<Item_t_perform_album> m_album;
    CellList<UI_StarlightTheatreRewardWidget> m_widgets;
    std::vector<TableText::RewardItem> m_rewardsList;
    i32 m_canReceiveCount = 0;
    TimedRequest m_request;
};

} // namespace Modules::UI
