#pragma once
#include "client/dance/arrows/ArrowRowWnd.h"

namespace Modules::UI {

/// A cell of the burst mode, which can also show a lost arrow and a double key.
class UI_BurstAuArrows : public UI_AuditionArrows {
public:
    CLASS_ENUM(ArrowState, i32, eNone, eHit, eMiss)

    bool IsSetHit = false; // The cell shows a hit or a miss.

    void SetState(ArrowState state, bool isCoupleLove);
    void SetState(bool isHit, bool isCoupleLove) override;
};

/// The window of the burst mode. Every key uses an arrow up, rightly or wrongly.
class UI_DanceBurstAu : public ArrowRowWnd {
public:
    void RegisterMessage() override;

private:
    std::size_t CellCount() const override { return 12; }
    void LoadUIEff() override;
    void OnDisplayArrows(BurstAuGroup& group, float beatTime);
    void OnDirectionKey(AuditionArrowsDirection direction) override;
    void OnBeatKey() override;
    void OnShowReverseWarningEffect();
    void OnShowDoubleWarningEffect();
    BurstAuGroup& Group() const { return static_cast<BurstAuGroup&>(*m_curGroup); }

    EffectSlot m_reverseWarning, m_doubleWarning;
};

} // namespace Modules::UI
