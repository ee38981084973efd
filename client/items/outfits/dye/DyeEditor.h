#pragma once
#include "client/role/bag/ClientItemData.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

class PreviewHolder;
struct Item_t_discolor;

namespace Modules::UI {

class Discolor;

/// The sliders of one dye area: hue, saturation and brightness, each from 0 to 1 with 0.5 for no change.
/// The fourth slider, V, is set but is no part of the colour, so the layout hides it.
class UI_Cell_DisColorItem : public Component {
    WIDGETS(UISlider, m_Slider, 4);
    WIDGETS(SceneObject, m_AddBtn, 4);
    WIDGETS(SceneObject, m_ReduceBtn, 4);
    WIDGETS(UILabel, m_label, 4);

public:
    Callback<const Vec4&> changleColorBack;

    void SetData(const Vec4& color);
    Vec4 PackColor() const { return {m_Slider[0].Value(), m_Slider[1].Value(), m_Slider[2].Value(), 0}; }
    static std::string GetSliderValueString(float value);

    void Awake() override;

private:
    void OnChange();
};

/// What dyeing an item costs. Only the first stack of the dye counts.
struct DyeCost {
    u32 m_itemId = 0, m_owned = 0, m_needed = 0;

    static DyeCost Of(u32 clothId);
    bool IsShort() const { return m_owned == 0 || m_owned < m_needed; }
    std::string Text() const;
};

/// Dyes one item on a preview: it has a button and sliders for each area, the cost, and the buttons that reset and save.
class DyeEditor : public Component {
    WIDGET(SceneObject, m_AreaGrid);
    WIDGET(SceneObject, m_CellAreaBtn);
    WIDGET(SceneObject, m_CellRoot);
    WIDGET(SceneObject, m_CellDisColorItem);
    WIDGET(SceneObject, m_areaNotice);
    WIDGET(UITexture, m_TxCost);
    WIDGET(UILabel, m_LabelCost);
    WIDGET(SceneObject, m_btnReset);
    WIDGET(SceneObject, m_SpriteSave);

public:
    static constexpr int defualtAreaCount = 3; // More than these need scrolling.

    /// Puts the item on the preview, whose avatar must stand. Reset and save do nothing until the cloth has loaded.
    void Edit(const Shared<ClientItemData>& item, PreviewHolder& preview, Callback<> onSaved);
    /// Takes back the colours that were not saved, and forgets the item.
    void Stop();

    void Awake() override;

private:
    void OnClothReady(Discolor* applier);
    void SelectArea(int index);
    void ShowCost();
    void ResetColors();
    void Save();
    void OnSaved();

    Shared<ClientItemData> m_item;
    Row<Item_t_discolor> m_configDiscolor;
    Callback<> m_onSaved;
    Lifetime m_editing;
    Ref<Discolor> m_discolor;
    std::vector<Vec4> m_originalColor;
    CellList<SceneObject> m_areas;
    CellList<UI_Cell_DisColorItem> m_colors;
    ImageSlot m_IconElem;
};

} // namespace Modules::UI
