#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/ui/requests/TimedRequest.h"

struct DayTimes;
struct Item_t_scene_pay;
struct Item_t_world_firework;
enum class MallCurrencyType : int;
namespace GMClient {
enum class EWorldTourExchangeType : u8;
enum class EWorldTourTaikoType : u8;
struct GameMsg_S2C_EnterTaikoRes;
struct GameMsg_S2C_WorldTour_GetScenePayRes;
struct GameMsg_S2C_WorldTour_NotifyInviteUser;
struct GameMsg_S2C_WorldTour_LightFireworkRes;
struct RewardItemElem;
} // namespace GMClient

namespace ClientData {

/// The daily events, in the order of their rows in t_world_firework_refresh.
enum class WorldEvent : u8 { Fireworks, TreasureHunt };

/// The player's access to one travel scene. The two ends are seconds of the server's clock, or 0.
struct ClientPaySceneData {
    Row<Item_t_scene_pay> configData;
    u32 sceneID = 0;
    u32 enterTime = 0; // The end of the access that tickets have bought.
    u32 invitedTime = 0; // The end of the access as somebody's guest.
    std::vector<u32> inviteRoleList; // Whom the player has invited.
};

/// The world tour: the access to its paid scenes, the offers for its coins, the jigsaws and their pieces, who dances on the
/// room's stage, which points hold a firework or a box, and the day's parachute jumps.
class ClientWorld : public CSingleton<ClientWorld>, public IClentDataProcesser {
public:
    static constexpr i32 kBigBoxOpeners = 3;

    static constexpr Event<> Str_RefreshSakuraCoin{"Str_RefreshSakuraCoin"}; // The day's values have changed.
    static constexpr Event<> Str_RefreshTotalSoul{"Str_RefreshTotalSoul"};
    static constexpr Event<> Str_SyncTaikoInfo{"Str_SyncTaikoInfo"};
    static constexpr Event<u8, bool> Str_BeginTaikoDance{"Str_BeginRoomDance"}; // The position, and whether it is on-hook.
    static constexpr Event<u32, u8> Str_EndTaikoDance{"Str_EndRoomDance"}; // The role and the position.
    static constexpr Event<const std::vector<u16>&> Str_RefreshFireworkPoint{"Str_RefreshFireworkPoint"};
    // These three carry the point and its row. The last adds how many have opened the box.
    static constexpr Event<u16, u8> Str_NotifyLightFirework{"Str_NotifyLightFirework"};
    static constexpr Event<u16, u8> Str_LightFireworkRes{"Str_LightFireworkRes"};
    static constexpr Event<u16, u8, i32> Str_OpenHawaiiBoxRes{"Str_OpenHawaiiBoxRes"};
    static constexpr Event<> Str_GetParachutingCountRes{"Str_GetParachutingCountRes"};
    static constexpr Event<> Str_BeginParachutingRes{"Str_BeginParachutingRes"};
    static constexpr Event<u16> Str_ParachutingFinishRes{"Str_ParachutingFinishRes"};
    static constexpr Event<u32> Str_WorldTourGetExchangeListRes{"WorldTourGetExchangeListRes"}; // It carries the result code.
    static constexpr Event<u32> Str_WorldTourExchangeRefreshRes{"WorldTourExchangeRefreshRes"}; // So do these two.
    static constexpr Event<u32> Str_WorldTourExchangeRes{"WorldTourExchangeRes"};
    static constexpr Event<> Str_GetScenePayRes{"Str_GetScenePayRes"};
    static constexpr Event<> Str_UseTicketRes{"Str_UseTicketRes"};
    static constexpr Event<> Str_TW_InviteUser{"Str_TW_InviteUser"}; // The records now hold the invited player.

    u32 todaySoulValue = 0;
    u16 todaySakuraValue = 0, todayRainBowValue = 0;
    i32 TodayParachutingCount = 0;
    i32 m_deerInteractCount = 0; // Today, as the server last told it.
    std::optional<OrderedMap<u8, u32>>
        m_dicPuzzleInfo; // Each jigsaw's open cells, one bit each. Empty until the server tells it.
    u8 m_lockPuzzleID = 0; // The jigsaw that the player has chosen to collect.
    std::vector<u32> m_friendsSendedFrag; // Who has got a piece from the player today.

    void RegisterMessage() override;
    void ClearData() override;
    void ForgetRole() override;
    /// Forgets the dancers and the points of the last room.
    void ClearRoom();

    static std::optional<DayTimes> TimesOf(WorldEvent event); // It is empty if the table leaves the event no time.

    const OrderedMap<u32, ClientPaySceneData>& PaySceneDic() const { return m_paySceneDic; }
    void SendMsg_GetScenePay();
    void SendMsg_UseTicket(u32 sceneID, u32 ticketID, Callback<> onUsed);
    void SendMsg_InviteUser(u32 sceneID, u32 otherID);
    void SendMsg_CheckPayScene(u32 sceneID, Callback<> onAdmitted);

    const OrderedMap<u32, u8>& GetmapExchangeData() const
    {
        return m_mapExchangeItem;
    } // An offer with the state 0 is still open.
    u32 RefreshCount() const { return m_refreshCount; }
    static u32 MaxrefreshCount();
    static u32 RefreshPrice();
    static MallCurrencyType RefreshCurrency();
    void Send_WorldTour_GetExchangeList(EWorldTourExchangeType type, Callback<> onArrived = {});
    void SendMsg_WorldTour_ExchangeRefresh(EWorldTourExchangeType type);
    void SendMsg_WorldTour_Exchange(EWorldTourExchangeType type, u32 exchangeID);

    const OrderedMap<u8, u32>& GetDancerPos() const { return m_dicTaikoDancer; }
    u32 GetDancePosRoleID(u8 pos) const; // It is 0 for a free position.
    void SendMsgBeginTaikoDance(bool isOnHook, u32 musicID, i32 diff, u8 pos);
    void SendMsgEndTaikoDance();
    void SendMsgUpdateSoul(u32 addSoul); // It reports the soul gained since the last report.

    std::vector<u16> FireworkPosList() const;
    Row<Item_t_world_firework> GetFirework(u16 point) const;
    void SendMsgLightFirework(u16 point);

    i32 LeftParachutingCount() const;
    void SendMsgGetParachutingCount();
    void SendMsgBeginParachuting();
    void SendMsgParachutingFinish(u64 count, Callback<u32> onRefused = {});

    /// Strokes or feeds a deer, which the day's limit allows so often.
    void InteractDeer(Callback<const std::vector<RewardItemElem>&> onDone);
    void GetDeerAndFragSendInfo(Callback<> onRet = {});

    // The jigsaws and their pieces. A refusal is told in a box, and the callback does not run.
    void GetPuzzleInfo(Callback<> onRet = {});
    bool IsOpen(u32 puzzleID, u32 cellIndex) const;
    /// Whether the bag holds the piece for the first cell that is still closed.
    bool CanLightSomeCell() const;
    void LightPuzzleCell(u32 puzzleID, u32 cellIndex, Callback<const std::vector<RewardItemElem>&> onDone);
    void LockPuzzle(u32 puzzleID, Callback<> onDone);
    void FragmentExchange(u32 count, const std::vector<u32>& itemIDs, Callback<const RewardItemElem&> onDone);
    void SendFriendFrag(u32 itemID, u32 friendID, Callback<> onDone);

private:
    template <class Msg>
    void TakeDayValues(const Msg& msg);
    void OnEnterTaikoRes(const GameMsg_S2C_EnterTaikoRes& reply);
    void UpdateDancer(u32 roleId, EWorldTourTaikoType type, u8 pos, bool isSelf);
    void OnLightFireworkRes(const GameMsg_S2C_WorldTour_LightFireworkRes& reply);
    void OnGetScenePayRes(const GameMsg_S2C_WorldTour_GetScenePayRes& reply);
    void OnNotifyInviteUser(const GameMsg_S2C_WorldTour_NotifyInviteUser& msg);

    OrderedMap<u32, ClientPaySceneData> m_paySceneDic;
    bool m_needSendMsg = false; // An invitation has succeeded, and its records are still to come.
    OrderedMap<u32, u8> m_mapExchangeItem;
    u32 m_refreshCount = 0;
    OrderedMap<u8, u32> m_dicTaikoDancer;
    Modules::UI::TimedRequest m_positionRequest;
    OrderedMap<u16, u8> m_fireworkRefreshPt;
};

} // namespace ClientData
