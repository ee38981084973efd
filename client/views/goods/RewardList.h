#pragma once
#include "client/protocol/SharedRecords.h"
#include "client/ui/bricks/CellList.h"
#include "client/views/goods/GoodsItemCtrl.h"

/// A row or grid of item icons. Items that the item table lacks are logged and left out.
///
///   <rewards id="m_rewards" icon-size="72"/>       WIDGET(RewardList, m_rewards);
///   m_rewards->ShowBySex(row->f_RewardMale, row->f_RewardFemale);
class RewardList : public Component {
    WIDGET(SceneObject, m_rewardGrid);
    WIDGET(SceneObject, m_rewardPattern);

public:
    void Show(const std::vector<Shared<ClientItemData>>& items, bool isReceived = false);
    void Show(const std::vector<RewardItemElem>& rewards, bool isReceived = false);
    void Show(const std::vector<TableText::RewardItem>& rewards, bool isReceived = false);
    void Show(std::string_view rewards, bool isReceived = false); // It takes a table's "item,count,seconds|…".
    void ShowBySex(std::string_view forBoys, std::string_view forGirls, bool isReceived = false);
    void Clear();

    int Count() const { return m_icons.Count(); }
    GoodsItemCtrl& operator[](int index) const { return m_icons[index]; }

private:
    CellList<GoodsItemCtrl> m_icons;
};
