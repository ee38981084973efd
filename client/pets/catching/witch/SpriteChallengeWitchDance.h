#pragma once
#include "client/dance/round/ModeDance.h"
#include "client/pets/catching/witch/DuelRules.h"
#include "client/ui/bricks/EffectSlot.h"

namespace ClientData {
class SpiritCatch;
}
namespace GMClient {
struct GameMsg_S2C_Sprite_ChallengeWitchRes;
}

namespace Dance {

/// The duel with the witch, to a song and on a stage by chance. The client runs the round alone, and only reports who has won.
/// Every end of it leads back to the spirit city.
class SpriteChallengeWitchDance : public ModeDance {
public:
    SpriteChallengeWitchDance();
    ~SpriteChallengeWitchDance() override;

    void Start(const DanceParameter& param) override;
    void Dispose() override;

protected:
    void RegisterMessenger() override;
    void SendPreparingProgress(float rate, bool autoClose) override;
    void SendMsgWaitToStart() override;
    void LoadOpeningShow() override {}
    void CreateDancers() override;
    void LoadCharacterFinish() override;
    Task<> LoadBossEffect() override;
    Task<bool> LoadUI() override;
    Task<> LoadExtra() override { co_return; }
    void DeleteQuitHalfwayPlayer() override {}
    void BeginGame() override;
    void OnPlayEnd() override {}
    void GoBack() override;

private:
    static DanceParameter InitDanceData();
    Task<> AsyncBeginGame();
    Task<> ShowWitch();
    void OnChallengeWitchResult(bool isWin);
    Task<> AsyncEndChallenge(bool isWin);
    void OfferAgain();
    void OnChallengeWitchRes(const GameMsg_S2C_Sprite_ChallengeWitchRes& msg);
    void GoBackSpiritCity();
    void OnShowAttackEffect(eChallengeWitchAttType self, eChallengeWitchAttType witch);

    EffectSlot m_enterEffObj;
    std::array<std::array<EffectSlot, 3>, 2> m_actionEffects; // The player's and the witch's, by the action.
    Lifetime m_effectTime;
    bool m_isWin = false;
    std::shared_ptr<SpiritCatch> m_catch; // After a victory the spirit city takes it over, for the witch's boxes.
};

} // namespace Dance
