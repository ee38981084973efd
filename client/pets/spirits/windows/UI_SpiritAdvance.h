#pragma once
#include "client/pets/spirits/windows/SpiritCard.h"
#include "client/pets/spirits/windows/SpiritSkills.h"
#include "client/role/spirits/SpiritGrowth.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/widgets/UIContinuousClick.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "engine/base/Task.h"

namespace GMClient {
enum class ESpriteEvolveRes : u8;
enum class ESpriteLevelUpRes : u8;
} // namespace GMClient

namespace Modules::UI {

class UI_SpiritAdvance;

/// A kind of item that gives experience. A tap chooses one of them; a held finger chooses more.
class UI_Cell_SpiritExpItem : public Component {
    WIDGET(UITexture, txIcon);
    WIDGET(UIContinuousClick, m_press);
    WIDGET(UILabel, lblCount);
    WIDGET(UILabel, lblName);
    WIDGET(UILabel, expValue);
    WIDGETS(UIWidget, widgets, 2); // They are dark while none is left.
    WIDGET(SceneObject, m_selected);
    WIDGET(UILabel, lblUseCount);
    WIDGET(UIButton, btnDelete);

public:
    void Show(const Shared<SpiritExpItem>& item, UI_SpiritAdvance& panel);

private:
    void UpdateCell();
    void OnClickAdd();

    Shared<SpiritExpItem> m_itemData;
    Ref<UI_SpiritAdvance> m_logicWnd;
    ImageSlot m_icon;
    Lifetime m_showing;
};

/// A spirit that can be used up in an evolution.
class UI_Cell_SpiritEvolution : public SpiritCard {
    WIDGET(UILabel, lblLevel);
    WIDGET(SceneObject, checkBox);
    WIDGET(UIButton, btnCell);

public:
    void Show(const Shared<ClientSpiritData>& spirit, bool isSelected, Callback<SceneObject*> onClick);
};

/// A place for such a spirit.
class UI_Cell_SelectedSpirit : public Component {
    WIDGET(UITexture, txIcon);
    WIDGET(UIButton, btnDel);

public:
    void Show(const Shared<ClientSpiritData>& spirit, Callback<SceneObject*> onDelete); // Null leaves it empty.

private:
    ImageSlot m_icon;
};

/// The part of the spirits' window that gives the selected spirit levels and stars.
class UI_SpiritAdvance : public Component {
    WIDGET(UI_TagManager, tagManager);
    WIDGET(SceneObject, levelUpRoot);
    WIDGET(SceneObject, evolutionRoot);
    WIDGET(UITexture, txIcon);
    WIDGET(UILabel, m_labName);
    WIDGET(UILabel, lblCurrentLevel);
    WIDGET(UILabel, lblNextLevel);
    WIDGET(UILabel, lblCurrentExp);
    WIDGET(UISlider, sliderExp);
    WIDGET(UISlider, currentExpBar);
    WIDGET(UILabel, lblLevelUpPrice);
    WIDGET(UIButton, btnLevelUp);
    WIDGET(UIGrid, expItemRoot);
    WIDGET(SceneObject, prefabExpItem);
    WIDGET(UIGrid, spiritUIRoot);
    WIDGET(SceneObject, prefabSpirit);
    WIDGETS(UI_Cell_SelectedSpirit, listSelectSpirit, 3);
    WIDGET(SceneObject, m_materialSlots);
    WIDGET(UILabel, lbl_NoSpiritTips);
    WIDGET(UISprite, m_evolutionCurrency);
    WIDGET(UILabel, lblEvolutionPrice);
    WIDGET(UIButton, btnEvolution);
    WIDGET(SceneObject, effectRoot);

public:
    void OnShow(const std::string& singleID);
    void OnHide();
    bool WasShow() const { return m_curSpirit != nullptr; }
    SceneObject& EvolutionButton() const;

    const Shared<ClientSpiritData>& Spirit() const { return m_curSpirit; }
    void UpdateLevelUpPrice(); // The chosen items have changed.
    static SpiritGrowth CheckSpiritLevelUpFull(const ClientSpiritData& spirit, u32 addExp);

    void Awake() override;

private:
    void OnTagChooseHandle(int index);
    void InitLevelUpUI();
    u32 ChosenExp() const;
    void OnClickLevelUp();
    Task<> PlayLevelUpEffect();
    void InitEvolutionUI();
    void ShowMaterials();
    void SelectSpirit(const std::string& singleID);
    void OnClickEvolution();

    Shared<ClientSpiritData> m_curSpirit;
    ImageSlot m_icon;
    u32 m_tempLevel = 0; // Before the request.
    std::vector<Shared<SpiritExpItem>> m_listExpItemData;
    CellList<UI_Cell_SpiritExpItem> m_expCells;
    std::vector<Shared<ClientSpiritData>> m_candidates;
    CellList<UI_Cell_SpiritEvolution> m_spiritCells;
    std::vector<std::string> m_chosen; // The server ids of the materials, in the order chosen.
};

} // namespace Modules::UI
