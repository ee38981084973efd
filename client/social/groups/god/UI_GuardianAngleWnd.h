#pragma once
#include "client/reddots/LittleRedPointManager.h"
#include "client/social/groups/god/BossExpCtrl.h"
#include "client/social/groups/god/UI_GuardianAngleParentWnd.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/views/goods/GoodsItemCtrl.h"

class GodEvolutionController;
class UI_TagManager;

namespace GMClient {
struct GameMsg_S2C_God_UpgradeRes;
}

ENUM(eBlessEffectType, i32, None, BlessEffect_Gold, BlessEffect_Exp, BlessEffect_Base, BlessEffect_GodTree, BlessEffect_HotSpring,
    BlessEffect_DanceGroupIcon, BlessEffect_BlessingBag, Max)

namespace Modules::UI {

/// One thing that a full blessing brings.
class BlessEffectItem : public Component {
    WIDGET(UILabel, tipsLbl);

public:
    void ShowItem(eBlessEffectType effctType, u32 val);
    void ShowItem(const TableText::RewardItem& item); // An item without an effect of its own is shown by its name.
};

/// The group's guardian god, with its evolution, its blessing and the ways to serve it. Tabs open the offerings, the tree, the
/// facilities and the rite as pages; without a page the god has the window for itself. An opener may choose a tab by number.
class UI_GuardianAngleWnd : public UI_GuardianAngleParentWnd, public ILittleRedPointable {
    WIDGET(UI_TagManager, m_FamilyTagManager);
    WIDGETS(SceneObject, m_tabs, 4);
    WIDGET(UITexture, texBg);
    WIDGET(SceneObject, m_godNode); // It makes room for the offerings.
    WIDGET(SceneObject, m_ShowBossRT);
    WIDGET(SceneObject, m_AchorR);
    WIDGET(SceneObject, m_AchorB);
    WIDGET(UIButton, sacrificeBtn);
    WIDGET(UIButton, fetaBtn);
    WIDGET(UIButton, prayBtn);
    WIDGET(BossExpCtrl, expRinglike);
    WIDGET(BossExpCtrl, expStrip);
    WIDGET(SceneObject, blessEffectGrid);
    WIDGET(SceneObject, blessEffectItem);
    WIDGET(UILabel, blessTipsLbl);
    WIDGET(SceneObject, eclosionNode);
    WIDGET(SceneObject, featherNode);
    WIDGET(GoodsItemCtrl, featherIcon);
    WIDGET(UIButton, eclosionBtn);
    WIDGET(UILabel, eclosionLbl);
    WIDGET(UITexture, godEvolveTex);

public:
    enum class Tab : i32 { Offerings, Tree, Facilities, Rite };

    UI_GuardianAngleWnd() { SetIsHideAllPreWnd(true); }

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    void ChooseTab(Tab tab);
    void OnChooseHandlerTagManager(i32 index);
    void LeavePage();
    void OnWindowHidden(UIFlag window);
    void ShowTargetObj(bool isShow, bool isDestroyBoosRT);

    void OnRefreshBossExp(u32 godId, u32 exp, u16 level);
    void ShowBlessEffectByLevel(u16 godLevel);
    void RefreshMaterial();
    void RefreshEclosionBtnStatus();

    void OnClickEclosionBtn();
    void SendMsgGodUpgradeRes(const GameMsg_S2C_God_UpgradeRes& res);
    Task<> ShowEvolveEffect(u32 oldGod);
    void ClearGodEvolutionEffect();

    CellList<BlessEffectItem> m_effects;
    ImageSlot m_assetItem01;
    UIFlag m_preUIID = UIFlag::none; // The page that a tab has opened.
    Lifetime m_openingPage;
    bool m_isLastGod = false, m_isEnoughResource = false;
    u32 m_eclosionItemId = 0, m_eclosionItemBuyCount = 0; // What the evolution still lacks.
    u32 m_oldGodId = 0; // The god whose evolution has been asked for.
    Ref<GodEvolutionController> m_godEvolutionCtrl;
    Lifetime m_evolving;
};

} // namespace Modules::UI
