#pragma once
#include "client/dance/charts/ChartAssetItems.h"
#include "client/idol/goods/UI_Idol_GoodItemBase.h"
#include "client/ui/bricks/CellList.h"

struct Item_t_idolroad_event;

namespace Modules::UI {

/// What an event of the idol road asks for and what it pays: <event-text/> and <event-rewards/> in a layout.
class IdolEventPanel : public Component {
    WIDGET(UILabel, EventName);
    WIDGET(UILabel, EventDesc);
    WIDGET(UILabel, RequireDesc);
    WIDGET(UILabel, Title3);
    WIDGET(UILabel, Content3);
    WIDGET(UILabel, RewardPrevious);
    WIDGET(SceneObject, Grid);
    WIDGET(SceneObject, RewardPrefab);

public:
    static constexpr u32 kDanced = 0, kTimed = 1; // The types of events.

    void Awake() override;
    void Show(const Item_t_idolroad_event& event);

    /// Returns the best score of a chart. It throws for a mode outside 1 to 4.
    static i32 GetTotalScore(const Dance::MusicTool::MusicData& data, u8 musicMode, u8 difficulty);

private:
    void ShowRewards(const Item_t_idolroad_event& event);
    Task<> ShowPassMark(Row<Item_t_idolroad_event> event);

    CellList<UI_Idol_GoodItemDrop> m_itemList;
    Lifetime m_loading;
};

} // namespace Modules::UI
