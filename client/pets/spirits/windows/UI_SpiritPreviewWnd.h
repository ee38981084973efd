#pragma once
#include "client/config/ConfigTable.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/pets/spirits/preview/UISpirit.h"
#include "client/pets/spirits/windows/SpiritSkills.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// Which spirit an item stands for, and the level for which its skills are described.
struct SpiritPreviewExtend {
    u32 spiritId = 0, spiritLevel = 1;
};

/// Shows all forms of a spirit: the young ones alone, and the last one beside the player, who can try its skills.
class UI_SpiritPreviewWnd : public QVFullScreenWnd {
    WIDGET(UIButton, closeBtn);
    WIDGET(UITexture, backgroundTex);
    WIDGET(UISpiritTextureCtrl, infoTextureCtrl);
    WIDGET(PreviewHolder, characterTextureCtrl);
    WIDGET(UI_TagManager, tagManager);
    WIDGETS(UILabel, m_formNames, 3);
    WIDGET(UIGrid, skillBtnGrid);
    WIDGETS(UIButton, m_skillBtns, 4); // In the order of eSpiritSkillType.
    WIDGET(UIButton, resetBtn);
    WIDGET(SpiritSkillRow, m_skills);
    WIDGET(UILabel, nameLbl);
    WIDGETS(UISprite, starArray, 3);

public:
    static void CreateSpiritPreviewWnd(u32 id, u32 level);
    static void ExplainItem(const Shared<ClientItemData>& item); // Opens this window for a spirit, and the item's for the rest.

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void OnChooseHandle(int index);
    void ShowSpiritInfo();
    void ShowCharacterInfo();
    void RefreshSkillBtnStatus();
    void SpritUseSkill(eSpiritSkillType skill);

    ImageSlot m_background;
    Rows<Item_t_spirit> m_currSpiritConfigList;
    Shared<ClientSpiritData> m_currSpiritData; // Of the chosen form; nobody owns it.
    u32 m_currSpiritLevel = 1;
};

} // namespace Modules::UI
