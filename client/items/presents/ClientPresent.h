#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/protocol/player/PlayerFeatureRecords.h"
#include "client/protocol/player/RoleRecords.h"

namespace GMClient {
struct GameMSG_S2C_MSG_S2C_PlayPresentShow;
struct GameMSG_S2C_PushPresentInfo;
} // namespace GMClient

struct Item_t_present;

namespace ClientData {

class OtherPlayerInfo;

/// One of those who have given the most.
struct PopularityRankData {
    Shared<OtherPlayerInfo> _OtherPlayer; // Null unless a fresh profile was cached.
    u32 _Ranking = 0; // From 1.
    u32 _PopularityValue = 0;
    u32 _RoleID = 0;
};

/// The presents that the player has received, and the shows of given presents that wait for a quiet moment.
class ClientPresent : public CSingleton<ClientPresent>, public IClentDataProcesser {
public:
    ClientPresent();
    ~ClientPresent() override;

    void RegisterMessage() override;
    void ClearData() override { m_info.reset(); } // Waiting shows are kept.
    void ForgetRole() override;
    void Update() override;

    const std::optional<CRolePresentInfo>& Info() const { return m_info; } // Empty until the first tally arrives.
    std::vector<PresentDB> MostNumerousFirst() const;
    void RefreshPresentInfo();
    const std::vector<PopularityRankData>& RankData() const { return m_rank; }
    void SendMsgGetPopularityRank(Callback<> onArrived = {});

    // Both log an id that the present table lacks, and return null for it.
    static Row<Item_t_present> PresentOfID(u32 presentID);
    static Row<Item_t_present> PresentOfItem(u32 itemID);

private:
    void PushMsgPresentInfoHandle(const GameMSG_S2C_PushPresentInfo& msg);
    void ShowPresentEffect(const GameMSG_S2C_MSG_S2C_PlayPresentShow& msg);

    std::optional<CRolePresentInfo> m_info;
    std::vector<PopularityRankData> m_rank;
    std::vector<GameMSG_S2C_MSG_S2C_PlayPresentShow> m_receivedPresents, m_shownPresents; // Those that wait, and the latest show.
};

} // namespace ClientData

namespace MessengerEventDef {

inline constexpr Event<const GameMSG_S2C_PushPresentInfo&> OnRefreshPresentInfo{"OnRefreshPresentInfo"};

} // namespace MessengerEventDef
