#pragma once
#include "client/dance/round/ModeDance.h"
#include "client/role/room/RoomEvents.h"
#include "client/views/goods/UnseenRewards.h"

namespace GMClient {
struct GameMsg_S2C_Sprite_DoTestRes;
}

namespace Dance {

/// A spirit's ordeal: the player dances alone for the targets that the server has set. The server sends the prize before the
/// round ends, and without one the player has failed, and may pay for another try. Every end leads back to the spirit city.
class SpiritOrdealDance : public ModeDance {
public:
    SpiritOrdealDance();

    /// Returns what the room's present song is danced with, or nothing if the stage or the player is missing.
    static std::optional<DanceParameter> Parameter();

protected:
    void RegisterMessenger() override;
    void OpenSettlementWnd(const Shared<SettlementInfo>& info) override;
    void GoBack() override;

private:
    Task<> ShowPrize(Modules::UI::UnseenRewards prize);
    Task<> ShowFinishUI();
    void OfferAgain();
    void End();
    void EndAfter(const std::string& reason);
    void OnDoTestRes(const GameMsg_S2C_Sprite_DoTestRes& res);
    void OnStartDanceRes(ERequestToStartRes res);

    bool m_hasWon = false, m_isFinished = false;
};

} // namespace Dance
