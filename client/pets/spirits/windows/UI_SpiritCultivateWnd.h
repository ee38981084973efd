/*
 * Declares the full-screen window for the player's spirits and the cell its list is built from.
 * The window's methods share one list of spirits and one selected spirit: OnCellClickUI receives
 * the spirit of a cell, and separate private methods show the cells, the selected spirit's
 * details, its satiety and the buttons. Results of renaming and summoning arrive as enum codes in
 * their own handlers. The evolution effect runs as a task with a separate method to end it.
 */
#pragma once
#include "client/pets/spirits/preview/UISpirit.h"
#include "client/pets/spirits/windows/SpiritCard.h"
#include "client/pets/spirits/windows/SpiritSkills.h"
#include "client/pets/spirits/windows/UI_SpiritAdvance.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Task.h"
#include "engine/ui/UITexture.h"

namespace GMClient {
// An enum declared without its values needs its underlying type here, and that type must match the
// one in the definition, or the code doesn't compile.
enum class ESpriteChangeCarriedRes : u8;
enum class ESpriteChangeNameRes : u8;
enum class ESpriteSummonRes : u8;
} // namespace GMClient

namespace Modules::UI {

class SpiritEvolutionController;
class UI_SpiritAdvance;

/// A spirit in the list, or the chips that can summon one.
class UI_Cell_CultivateFeed : public SpiritCard {
    WIDGET(UISprite, sp_BG);
    WIDGET(SceneObject, stateLeading);
    WIDGET(SceneObject, stateReset);
    WIDGET(UILabel, clipRoot);
    WIDGET(UIButton, btnCell);

public:
    void Show(const Shared<ClientSpiritData>& spirit, bool isSelected, Callback<SceneObject*> onClick);
    ILittleRedPoint* CreateRedPoint();

private:
    bool NeedsAttention() const; // It can be summoned, or can evolve.
};

/// Everything about the player's spirits: who follows, names, food, chips, levels and evolution.
class UI_SpiritCultivateWnd : public QVFullScreenWnd, public ILittleRedPointable {
    WIDGET(UIButton, btnClose);
    WIDGET(SceneObject, m_listPanel);
    WIDGET(UIWrapContentHelper, wrapContentHelp);
    WIDGET(SceneObject, m_rowPattern);
    WIDGET(SceneObject, m_noSpirits);
    WIDGET(SceneObject, spiritInfoRoot);
    WIDGET(UISpiritTextureCtrl, infoTextureCtrl);
    WIDGET(UILabel, lbl_Name);
    WIDGET(UILabel, lbl_Level);
    WIDGETS(UISprite, sp_Star, 3);
    WIDGET(UILabel, lbl_SatiationLimit);
    WIDGET(UISlider, m_satiety);
    WIDGET(SpiritSkillRow, m_skills);
    WIDGET(UIButton, btnChangeName);
    WIDGET(UIButton, btnLevelUp);
    WIDGET(UIButton, btnLevelUpReturn);
    WIDGET(UIButton, btnResetState);
    WIDGET(UIButton, btnLeadingState);
    WIDGET(UIButton, btnFeed);
    WIDGET(UIButton, btnSummon);
    WIDGET(UIButton, btnOpenFeedingTips);
    WIDGET(UIButton, btnShowEvolveChain);
    WIDGET(UIButton, btnFrontSpirit);
    WIDGET(UIButton, btnNextSpirit);
    WIDGET(UI_SpiritAdvance, advanceWnd);
    WIDGET(SceneObject, evolveRoot);
    WIDGET(UITexture, txEvolve);
    WIDGET(UIButton, btnEvolveOK);

public:
    UI_SpiritCultivateWnd();
    // Defined out of line, because SpiritEvolutionController is merely declared above and
    // destroying what m_evolveCtrl owns needs the full type.
    ~UI_SpiritCultivateWnd() override;

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

    // Gives a reference to the window's own pointer, which is empty until a spirit is set and
    // changes with the selection. Copy the Shared to hold on to one spirit.
    const Shared<ClientSpiritData>& SelectedSpirit() const { return m_selectedSpirit; }
    void OnCellClickUI(const Shared<ClientSpiritData>& spirit);
    void OnChangeNameWndCallback(const std::string& name);
    /// Shows a level that the spirit could reach.
    void UpdateSpiritLevelAndExp(u32 level);
    bool CanEvolutionSelectedSpirit() const;
    // Static, so a config row can be checked without a window or a selection.
    static bool HasThreeStarSpirit(const Item_t_spirit& row);

private:
    void ShowSpiritCell();
    void ShowSelectedSpiritInfo();
    void ShowSatiety();
    void ShowButtons();
    void Step(int by); // To the next of the owned spirits, around the end.
    void SetLevelUpMode(bool isOn);
    void ChangeCarried(const std::string& singleID);
    void OnClickClose();
    void OnClickFeed();
    void OnCarriedChanged();
    void OnRenamed(ESpriteChangeNameRes res);
    void OnSummoned(ESpriteSummonRes res);
    void OnNewSpirit();
    // Takes the id by value: a coroutine would keep a reference parameter as a mere reference,
    // which can dangle once the caller moves on.
    Task<> ShowEvolveEffect(std::string singleID);
    void EndEvolveEffect();

    RowList<UI_Cell_CultivateFeed> m_cells;
    std::vector<Shared<ClientSpiritData>> m_currSpiritList;
    Shared<ClientSpiritData> m_selectedSpirit;
    u32 m_modelID = 0; // Of the spirit that the picture shows.
    bool m_isOpenLevelUpUI = false;
    Own<SpiritEvolutionController> m_evolveCtrl;
};

} // namespace Modules::UI
