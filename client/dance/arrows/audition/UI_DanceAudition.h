/*
 * Declares the window that turns key presses into progress on the current audition group, and adds
 * a show-time sprite and a finishing effect to the shared arrow row.
 */
#pragma once
#include "client/dance/arrows/ArrowRowWnd.h"

namespace Modules::UI {

/// The window of the audition mode. A wrong key clears the row.
class UI_DanceAudition : public ArrowRowWnd {
    WIDGET(UISprite, sp_ShowTime);

public:
    void RegisterMessage() override;

private:
    std::size_t CellCount() const override { return 10; }
    void LoadUIEff() override;
    void OnDisplayArrows(AuditionGroup& group, float beatTime);
    void OnHideArrows() override;
    void OnDirectionKey(AuditionArrowsDirection direction) override;
    void OnBeatKey() override;
    void OnShowFinishMoveEffect(float seconds);
    void PlayFinishMoveEffect();
    // The cast is unchecked and the pointer is dereferenced, so m_curGroup must hold a group of
    // this mode.
    AuditionGroup& Group() const { return static_cast<AuditionGroup&>(*m_curGroup); }

    EffectSlot m_finishMove;
};

} // namespace Modules::UI
