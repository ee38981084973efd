/*
 * Declares the result window of a theatre round, which fills everything from one content when it
 * is shown and keeps only what its delayed steps need.
 */
#pragma once
#include "client/dance/settlement/SettlementInfo.h"
#include "client/dance/theatre/TheatreAssistants.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/ui/bricks/EffectSlot.h"

namespace Modules::UI {

/// The theatre's own result window, which is there for scripts: the rounds show the common settlement.
/// It is opened with a Shared<Content>.
class UI_StarlightTheatreSettlementWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_buttonClose);
    WIDGET(PreviewHolder, m_CharacterCtrl);
    WIDGET(UISprite, m_spriteWinOrLose);
    WIDGET(UISprite, m_spriteScoreLevel);
    WIDGET(PersonCell, m_self);
    WIDGET(UILabel, m_labelScore);
    WIDGET(UILabel, m_labelAllCombo);
    WIDGET(UILabel, m_labelCombo);
    WIDGET(UILabel, m_labelSPerfect);
    WIDGET(UILabel, m_labelPerfect);
    WIDGET(UILabel, m_labelGreat);
    WIDGET(UILabel, m_labelCool);
    WIDGET(UILabel, m_labelMiss);
    // ShowAssistants takes the number of slots from this list, so changing the 3 needs no change
    // there.
    WIDGETS(UI_StarlightTheatreAssistPlayerInfo, m_assetPlayers, 3);
    WIDGET(SceneObject, m_Mask_Obj);
    WIDGET(SceneObject, EffectLevelRoot);
    WIDGET(SceneObject, EffectLowerRoot);

public:
    using Content = StarlightSettlement;

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    // Leaves out the player's own role, which has a cell of its own in m_self.
    void ShowAssistants(const Content& content);
    void ShowResult(const SettlementPlayer& result, u32 totalComboCount);
    void ShowSPerfect();
    void ShowRewards();
    void CloseMaskWnd();
    void OnClickClose();

    // OnShowWnd sets it on a win, before ShowRewards is called or scheduled.
    std::string m_strRewards;
    EffectSlot m_effectObjS, m_effectLower;
};

} // namespace Modules::UI
