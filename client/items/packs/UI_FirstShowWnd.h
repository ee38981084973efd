#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/items/bag/window/ItemTile.h"
#include "client/protocol/SharedRecords.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Task.h"

namespace Modules::UI {

/// One piece of a display set. A new piece is dark until its icon has flown in.
class UI_FirstShowItem : public ItemTile {
    WIDGET(UITexture, m_flyIcon);

public:
    void Show(const Shared<ClientItemData>& item, bool isNew);
    void Fly();
    bool IsNew() const { return m_isNew; }

private:
    ImageSlot m_flyImage;
    bool m_isNew = false;
};

/// Presents a set of items on the player's avatar when the player has just got pieces of it for the first time.
class UI_FirstShowWnd : public QVNormalWnd {
    WIDGET(PreviewHolder, txCtrl);
    WIDGET(SceneObject, m_grid);
    WIDGET(SceneObject, m_cellPattern);
    WIDGET(SceneObject, btnClose);
    WIDGET(UISprite, btnHideRide);

public:
    struct FirstShowParam {
        std::vector<u32> firstShowIDs; // The new pieces.
        std::vector<u32> equipIDs; // The whole set, in display order.
    };

    static void CreateUI(FirstShowParam param);
    /// Notes which of these pieces the player lacks now, before new ones can arrive.
    static void NoteMissing(std::vector<u32> pieces);
    /// Presents the set if the rewards hold pieces that were noted as missing.
    static void PresentNew(const std::vector<RewardItemElem>& rewards, std::vector<u32> set);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;

private:
    void OnClickRide();
    Task<> FlyNewPieces();

    CellList<UI_FirstShowItem> m_cells;
    bool m_isRideOn = true;
};

} // namespace Modules::UI
