#pragma once
#include "client/items/presents/UIGiftCtrl.h"
#include "client/protocol/player/RoleRecords.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// Lists every present that a player has received.
class UI_MoreGiftWnd : public QVNormalWnd {
    WIDGET(SceneObject, BtnClose);
    WIDGET(UIWrapContentHelper, wrapContentHelper);
    WIDGET(SceneObject, m_rowPattern);

public:
    /// Shows another player's list in its own order, or else the local player's presents.
    static void Create(std::optional<std::vector<PresentDB>> presents = {});

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    std::vector<PresentDB> m_list;
    RowList<UI_CellGiftItem> m_cells;
};

} // namespace Modules::UI
