#pragma once
#include "client/config/dance/eDanceGameMode.h"
#include "client/core/helpers/Occupied.h"

enum class ERoomTeamColor : int;
enum class eNoteJudgeLevel : int;

/// The local player's result: all perfect, all combo, or merely finished. It only falls during a song.
ENUM(eDanceResult, i32, AP, AC, Finish, None)

namespace engine {
class Camera;
}

namespace Dance {

class DancerController;
struct DanceParameter;

using Dancers = std::vector<Own<DancerController>>;

/// The running round as the rest of the game sees it.
class ICoreGame : public Owner {
public:
    bool isAllScoreZero = true; // The score panels clear it.
    eDanceResult mineDanceResult = eDanceResult::AP;
    bool isServerWaiting = true; // The server's end of the round clears it. If the round ends before, the module tells.
    i32 TotalDanceRound = 0; // The note controller sets it to the number of judged rounds of the song.

    virtual i32 DanceCount() const = 0; // It counts neither the boss nor NPC dancers.
    virtual bool IsDanceEnd() const = 0;
    virtual float DanceMusicTime() const = 0;
    virtual Camera& DanceCamera() const = 0;
    virtual u32 DanceMusicID() const = 0;
    virtual const Dancers& DancersCtrl() const = 0;
    virtual bool HasLeft(u32 roleId) const = 0; // Also while the round loads.
    virtual bool IsCoupleDance() const = 0;
    virtual bool IsAudience() const = 0;
    virtual bool AreDancersCovered() const { return false; } // By the notes that the player sees.
    virtual eDanceGameMode Mode() const = 0;
    virtual eDanceGameType Type() const = 0;
    /// Returns the local dancer, or the one whom a spectator's camera follows. It is null while there are no dancers.
    virtual DancerController* Player() const = 0;
    bool IsIdolDance() const { return Type() >= eDanceGameType::IdolNotice && Type() <= eDanceGameType::IdolRoadDance; }

    virtual void Start(const DanceParameter& param) = 0;
    virtual void Update() = 0;
    /// Frees everything. Only the module calls it, and only once.
    virtual void Dispose() = 0;
    /// Leads to the screen that follows the round. The module calls it after Dispose, unless another round starts at once.
    virtual void LeadOn() = 0;

    virtual void ShowStage(bool state) = 0;
    virtual void EnableCameraMove(bool enable) = 0;
    virtual void BeginShowTime() = 0;
    virtual void QuitShowTime() = 0;
    virtual Vec3 GetPlayerPosByScreenPoint(i32 pos) const = 0; // It returns zero for an empty seat.
    virtual Vec3 GetTeamCenterPos(ERoomTeamColor team) const = 0;

    /// Lowers the local player's result for one judgement.
    void NoteJudged(eNoteJudgeLevel level);

protected:
    Occupied m_occupied; // Popups come from the results on.
};

} // namespace Dance
