#pragma once
#include "client/role/spirits/ClientSpiritData.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// What a spirit's skill does, in words.
struct SpiritSkillText {
    std::string m_title, m_content;
};
enum class SpiritSkillKind : u8 { Gain, Carry, FullSkill1, FullSkill2, FullSkill3, FullSkill4 };
SpiritSkillText DescribeSpiritSkill(SpiritSkillKind kind, const Item_t_spirit& spirit, u32 level);

/// One skill of a spirit: its picture and, for the skills that grow, the level.
class UI_Cell_SpiritSkill : public Component {
    WIDGET(UISprite, spIcon);
    WIDGET(UILabel, lblLevel);
    WIDGET(UIButton, btnInfo);

public:
    void Show(SpiritSkillKind kind, u32 skillIndex, u32 level, Callback<SceneObject*> onClick);
};

/// A row with all skills of a spirit. A tap on one explains it, and the next tap anywhere closes the explanation.
class SpiritSkillRow : public Component {
    WIDGETS(UI_Cell_SpiritSkill, cellSkills, 6);
    WIDGET(UIGrid, skillPanelGrid);
    WIDGET(BackAndForthWindow, tpSkillInfo);
    WIDGET(UIButton, m_skillShield);
    WIDGET(UILabel, lblSkillName);
    WIDGET(UILabel, lblSkillContent);

public:
    void Show(const Shared<ClientSpiritData>& spirit, u32 level);
    void ShowSkillInfoPanel(SpiritSkillKind kind);
    void OnClickBtnCloseSkillInfoPanel();

    void Awake() override;
    void OnDisable() override;

private:
    Shared<ClientSpiritData> m_spirit;
    u32 m_level = 1;
};

} // namespace Modules::UI
