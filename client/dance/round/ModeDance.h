#pragma once
#include "client/dance/round/BaseDance.h"

namespace Dance {

class OtherPlayerGradeController;

/// One way of playing a song: bubbles, arrows, a track or lanes. It knows nothing of the occasion, so ordinary rounds,
/// lessons, the theatre and the idols share it. It is stopped before the dancers go, and destroyed at the end of that frame.
class DancePlay : public Owner {
public:
    struct Traits {
        UIFlag m_window{}; // It opens while the round loads.
        bool m_isWindowForAudience = true;
        bool m_hasFootEffects = true;
        bool m_coversDancers = true; // Notes run over the dancers. Names and grades over their heads would lie between them.
    };
    explicit DancePlay(const Traits& traits) : m_traits(traits) {}

    const Traits m_traits;

    /// Loads all that the song will need, after the window has opened and the dancers stand. False ends the round.
    virtual Task<bool> Load(Ref<BaseDance> round);
    /// Makes the note controller. The dance window is open and the song has been started.
    virtual void Begin(BaseDance& round) = 0;
    /// Runs once a frame from Begin on, after the dancers.
    virtual void Update() = 0;
    virtual bool IsEnd() const = 0;
    /// Runs once if Begin did.
    virtual void Stop() {}
};

/// The skeleton of every round with notes. The round of a mode only names its play:
///
///   struct BubbleDance : ModeDance {
///       BubbleDance() : ModeDance(eDanceGameMode::Bubble, New<BubblePlay>()) {}
///   };
///   DANCE_ROUND(BubbleDance, Bubble)
class ModeDance : public BaseDance {
public:
    ModeDance(eDanceGameMode mode, Own<DancePlay> play);
    ~ModeDance() override;

    DancePlay& Play() const { return *m_play; }
    bool IsPlaying() const { return m_isPlaying; } // The play has begun and has not been stopped.
    bool AreDancersCovered() const override { return m_play->m_traits.m_coversDancers && !IsAudience(); }

    void Update() override;
    void Dispose() override;

protected:
    Task<> LoadFootEff() override;
    Task<bool> LoadUI() override;
    Task<> LoadExtra() override;
    void BeginGame() override;

    /// Opens the dance window in place of the opening show's.
    virtual Task<> ShowDanceWnd();
    /// Runs once when the play has ended. It sends "wait to end", unless the player only watches.
    virtual void OnPlayEnd();
    void BeginPlay();
    void StopPlay();

private:
    Task<> AsynBeginGame();

    const Own<DancePlay> m_play;
    Own<OtherPlayerGradeController> m_grades;
    bool m_isPlaying = false;
    bool m_isSendEndRoom = false;
};

} // namespace Dance
