#pragma once
#include "client/pets/babies/bricks/BabyDialog.h"
#include "client/role/bag/ItemKinds.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace ClientData {
class ClientItemData;
}

namespace Modules::UI {

/// A place in the traveller's bag. A tap fills it, or changes what lies in it.
class UI_Cell_Baby_TravelAddTool : public Component {
    WIDGET(SceneObject, m_addBtn);
    WIDGET(UITexture, m_toolIcon);
    WIDGET(UILabel, m_toolName);

public:
    ItemExpendable_2ndType type{};

    void Awake() override;
    u32 GetSelectId() const; // It is 0 for an empty place.

private:
    void ShowToolItem();
    void OnSelectedItem(const Shared<ClientItemData>& item);

    Shared<ClientItemData> m_selectData;
    ImageSlot m_imageAsset;
    Lifetime m_picker;
};

/// Packs a child's bag and sends it on a journey.
class UI_Baby_TravelPrepareWnd : public BabyDialog {
    WIDGET(UIButton, m_travelBtn);
    WIDGET(UILabel, m_energyLabel);
    WIDGET(UI_Cell_Baby_TravelAddTool, m_foodCell); // Nobody travels without food.
    WIDGET(UI_Cell_Baby_TravelAddTool, m_luckyCell);
    WIDGET(UI_Cell_Baby_TravelAddTool, m_toolCell);
    WIDGET(UI_Cell_Baby_TravelAddTool, m_godCell);

public:
    static void Create(u32 babyid);

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void ShowEnergy();
    void OnClickTravel();

    u32 m_babyID = 0;
    u32 m_travelEnergy = 0;
};

} // namespace Modules::UI
