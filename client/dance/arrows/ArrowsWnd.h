#pragma once
#include "client/dance/charts/JudgeWindows.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// What the windows of the three arrow modes share: effects that load before the window shows, the judgement with the run
/// of Perfects, and a music clock that moves in every frame.
class ArrowsWnd : public QVNormalWnd {
    WIDGET(UILabel, lbl_PerfectCount);

public:
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

protected:
    WIDGET(SceneObject, effRoot);

    /// Names the window's own effects through LoadEffect.
    virtual void LoadUIEff() = 0;
    /// Loads an effect and keeps it hidden. The window shows when all have ended; a missing one is left out.
    void LoadEffect(EffectSlot& slot, std::string_view name, SceneObject& parent, EffectSlot::Options options = {});
    void LoadEffect(
        EffectSlot& slot, std::string_view folder, std::string_view name, SceneObject& parent, EffectSlot::Options options);

    /// Shows the word of a judgement, and plays its sound unless it is Perfect.
    void ShowJudgement(eNoteJudgeLevel level, u16 perfectCount);
    void HideJudgement();
    /// Reads the music clock. Where that has not moved since the last frame, the frame's time is added.
    void StepClock();

    bool m_isCoupleLove = false;
    float m_centerAudioTime = 0; // It is the time that the player sees, and presses are judged by it.

private:
    void OnLoadUIEff();

    std::array<EffectSlot, 5> m_judgements; // They are indexed by eNoteJudgeLevel.
    std::vector<EffectSlot*> m_effects;
    i32 m_pendingLoads = 0;
    float m_lastAudioTime = 0;
};

} // namespace Modules::UI
