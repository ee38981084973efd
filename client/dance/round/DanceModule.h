#pragma once
#include "client/core/IModule.h"
#include "client/dance/round/ICoreGame.h"

/// DANCE_ROUND(BubbleDance, Bubble), in the round's .cpp file and namespace, lets the module make the class for that mode.
#define DANCE_ROUND(Class, Mode) REGISTER_ROUND(Class, Mode, true)
/// The same for a round that a director of its own starts, and never a waiting room.
#define SOLO_ROUND(Class, Mode) REGISTER_ROUND(Class, Mode, false)
#define REGISTER_ROUND(Class, Mode, isForRooms)                                                                                  \
    static constinit const Dance::RoundKind kRoundOf##Mode __attribute__((section("dance_rounds"), used)) = {                    \
        eDanceGameMode::Mode, isForRooms, []() -> Dance::ICoreGame* { return new Class; }};

namespace Dance {

struct alignas(16) RoundKind {
    eDanceGameMode m_mode;
    bool m_isForRooms;
    ICoreGame* (*m_make)();
};

/// Owns the one running dance round, and steps it. Without a round its operations do nothing.
class DanceModule : public IModule {
public:
    static bool IsOnlySolo(eDanceGameMode mode);

    /// A round that still runs is freed first. A mode without a round class leads back to the waiting room.
    void StartDance(eDanceGameMode mode, const DanceParameter& param);
    void StartDance(Own<ICoreGame> round, const DanceParameter& param);
    /// Ends the round and leads on from it. The round may call it: its memory stays until the end of the frame.
    void FinishDance();
    /// Ends the round and leaves it to the caller what comes next.
    void DropDance();

    ICoreGame* DanceLogic() const { return m_danceLogic.get(); } // It is null outside rounds.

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
