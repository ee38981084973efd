#pragma once
#include "client/core/IModule.h"
#include "client/dance/round/ICoreGame.h"

/// DANCE_ROUND(BubbleDance, Bubble), in the round's .cpp file and namespace, lets the module make the class for that mode.
#define DANCE_ROUND(Class, Mode)                                                                                                 \
    static constinit const Dance::RoundKind kRoundOf##Mode __attribute__((section("dance_rounds"), used)) = {                    \
        eDanceGameMode::Mode, []() -> Dance::ICoreGame* { return new Class; }};

namespace Dance {

struct alignas(16) RoundKind {
    eDanceGameMode m_mode;
    ICoreGame* (*m_make)();
};

/// Owns the one running dance round, and steps it. Without a round its operations do nothing.
class DanceModule : public IModule {
public:
    /// A round that still runs is freed first. A mode without a round class leads back to the waiting room.
    void StartDance(eDanceGameMode mode, const DanceParameter& param);
    void StartDance(Own<ICoreGame> round, const DanceParameter& param);
    /// Ends the round and leads on from it. The round may call it: its memory stays until the end of the frame.
    void FinishDance();
    /// Ends the round and leaves it to the caller what comes next.
    void DropDance();

    ICoreGame* DanceLogic() const { return m_danceLogic.get(); } // It is null outside rounds.
    ICoreGame* danceLogic() const { return DanceLogic(); }

    i32 DancerCount() const;
    bool IsDanceEnd() const;
    float DanceMusicTime() const;
    void ShowStage(bool state);
    void EnableCameraMove(bool enable);
    void BeginShowTime();
    void QuitShowTime();
    Vec3 GetPlayerPosByScreenPoint(i32 pos) const;

    void Update() override;

private:
    void End(bool leadsOn);

    Own<ICoreGame> m_danceLogic;
    bool m_isEnding = false;
};

} // namespace Dance
