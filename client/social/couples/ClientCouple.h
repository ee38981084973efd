#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/core/time/DateTime.h"
#include "client/protocol/room/MeetRecords.h"
#include "client/role/others/ProfileRequest.h"
#include "client/role/others/Relation.h"
#include "client/social/couples/rings/RingManager.h"

enum class Sex_Type : int;
namespace GMClient {
struct CoupleAction;
struct CoupleUsedRing;
struct GameMSG_S2C_LoveLetterReply;
struct GameMsg_C2S_Meet_ChangeAuto;
struct GameMsg_C2S_Meet_ChangeSex;
struct GameMsg_S2C_CoupleAction_Remove;
struct GameMsg_S2C_CoupleAction_Sync;
struct GameMsg_S2C_CoupleDiary_CheckInRes;
struct GameMsg_S2C_Meet_Sync;
struct GameMsg_S2C_ReceiveCoupleRequest;
} // namespace GMClient

namespace ClientData {

ENUM(LoveLetterStyle, u8, Normal, Special)

/// An entry of a couple's diary.
struct LoverDiaryContent {
    DateTime writTime;
    std::string content;
    u32 roleId = 0; // The author.
};

/// The local player's relation and what hangs on it. For a single player, the queries return false, 0, null or nothing.
class ClientCouple : public CSingleton<ClientCouple>, public IClentDataProcesser {
public:
    static constexpr Event<> CheckLoveLetter{"CheckLoveLetter"};
    static constexpr Event<> str_LoverCreateWeedingRoom{"LoverCreateWeedingRoom"}; // The partner has opened a wedding room.
    static constexpr Event<u32> str_ApplyForDivorceRes{"ApplyForDivorceRes"};
    // The results of the requests below, with the server's code.
    static constexpr Event<const GameMsg_S2C_CoupleDiary_CheckInRes&> str_CoupleCheckInRes{"CoupleCheckInRes"};
    static constexpr Event<> str_DiaryChanged{"DiaryChanged"}; // By the partner, or with a new day.
    static constexpr Event<u32> str_CouplePublishRes{"CouplePublishRes"};
    static constexpr Event<u32, const std::vector<RewardItemElem>&> str_LoveTreeReawrdRes{"LoveTreeReawrdRes"};
    static constexpr Event<u32> str_RingLevelUpRes{"RingLevelUpRes"};
    static constexpr Event<u32, u32> str_UseRingEffectRes{"UseRingEffectRes"}; // The second number is the effect.
    static constexpr Event<u32> str_UseRingRes{"UseRingRes"};
    static constexpr Event<u32> str_KeepRingLevelRes{"KeepRingLevelRes"};
    static constexpr Event<u32> str_OpenNewRingEffectRes{"OpenNewRingEffectRes"};
    static constexpr Event<> str_UpdateCoupleStar{"UpdateCoupleStar"}; // The partner's rings have another number of stars.

    struct LoveLetter {
        u32 SenderId = 0;
        Sex_Type SexType{};
        std::string SenderName;
        std::string Content;
        LoveLetterStyle Style{};
    };

    u32 LoversCreateRoomID = 0;
    Secret<std::string> LoversCreateRoomPwd;
    i32 totalTime = 0; // The seconds that are left of the wait for a meeting.
    RingManager ringManager;
    // The latest news of a divorce, for the church.
    std::string coupleName;
    u32 divorceTime = 0;
    bool requestDivorce = false;

    void RegisterMessage() override;
    void ClearData() override;
    void ForgetRole() override;
    void Update() override;

    // Other features ask Relation.
    bool Single() const { return Relation::Single(); }
    bool IsMarried() const { return Relation::IsMarried(); }
    const Shared<CCoupleInfo>& CoupleInfo() const { return Relation::CoupleInfo(); }
    void SetCoupleInfo(Shared<CCoupleInfo> couple);
    u32 CoupleId() const { return Relation::CoupleId(); }
    std::string CoupleName() const { return Relation::CoupleName(); }
    std::string GetLoversName() const { return CoupleName(); }
    Sex_Type GetLoverSexType() const;
    std::string WeddingDay() const;
    void SetWeddingDay(u32 date) { Relation::SetWeddingDay(date); }
    static bool TryGetCoupleName(u32 ownerID, const Shared<CCoupleInfo>& coupleInfo, std::string& coupleName);
    void ClearCouple();

    const std::vector<Shared<LoveLetter>>& LoveLetters() const { return m_loveLetters; } // The oldest comes first.
    void ClearLoveLetter(const Shared<LoveLetter>& letter);
    void ClearAllLoveLetters();

    Shared<CoupleAction> GetCoupleAction(u32 id) const;
    std::vector<u32> UsedCoupleActions() const;
    /// Replaces the one callback that runs whenever the posture cards arrive. It runs at once if they are there.
    void ListenCoupleActionDone(Callback<> done);
    void CheckCoupleActionDone() const;

    Shared<CoupleUsedRing> GetUsedRing(i64 itemId) const;
    bool HasUsedRing(i64 itemId) const; // The ring has served at a wedding and is still in the bag.
    u32 PublishCount() const { return m_held.m_PublishCount; }
    const Shared<CoupleDiary>& GetCoupleDiary() const { return m_held.m_CoupleDiary; }
    const MeetInfo& CurrMeetInfo() const { return m_held.meetInfo; }
    bool ShowMeetRedPoint() const { return m_held.meetInfo.HadMatch(); }
    static u32 LoveTreeCoinCount();
    static u32 GetLoveTreeRewardDropId();
    void EndMeet() { m_held.meetInfo.EndMeet(); }
    void MeetBecomeLoverInitDairyData();

    // Requests (CoupleActions.cpp). Each tells its result in an event.
    void SendMsgApplyForDivorce();
    void ChangeCoupleActionState(u32 actionId, bool use);
    void SendMsgCoupleCheckIn();
    void SendMsgCouplePublish();
    void SendMsgWatering(u32 count);
    void SendMsgRingEquip(u32 ringIndex); // 0 takes the ring off.
    void SendMsgRingLevelUp(u32 ringIndex);
    void SendMsgRingEquipEffect(u32 ringEffectId);
    void SendMsgRingKeepLevel(bool isKeepLevel);
    void SendMsg_MeetChangeSex(const GameMsg_C2S_Meet_ChangeSex& msg);
    void SendMsg_MeetChangeState(const GameMsg_C2S_Meet_ChangeAuto& msg);
    void SendMsg_Meet_Match();
    void SendMsg_Meet_MatchCacel();
    void SendMsg_MeetGiveUp();
    void SendMsg_Meet_Like();

    // The diary's entries lie on the photo server (diary/DiaryPages.cpp). An empty text says that it went well.
    using DiaryPage = Callback<const std::string&, const std::vector<LoverDiaryContent>&, i32>;
    void PostOneLoverDiary(const std::string& content, Callback<const std::string&> onReturn);
    void GetLoverDiaryContent(u32 coupledid, i32 page, DiaryPage onReturn); // The last argument is the number of pages.

private:
    void RegisterRecordChanges();
    void RegisterRings();
    void RegisterMeeting();
    void OnLoveLetterReply(const GameMSG_S2C_LoveLetterReply& msg);
    void TellRefusal(u32 roleId);
    void OnCheckIn(const GameMsg_S2C_CoupleDiary_CheckInRes& msg);
    void StartMeetCountdown();
    void OnLoveLetter(const GameMsg_S2C_ReceiveCoupleRequest& msg);
    void OnCardsSync(const GameMsg_S2C_CoupleAction_Sync& msg);
    void OnCardsRemoved(const GameMsg_S2C_CoupleAction_Remove& msg);
    void OnMeetSync(const GameMsg_S2C_Meet_Sync& msg);
    void OnDivorced();

    /// What the logout clears, besides the relation.
    struct Held {
        OrderedMap<i64, Shared<CoupleUsedRing>> m_UsedRingDic;
        std::vector<Shared<CoupleAction>> m_coupleActions;
        bool coupleActionLoaded = false;
        u32 m_PublishCount = 0;
        Shared<CoupleDiary> m_CoupleDiary;
        MeetInfo meetInfo;
    };

    Held m_held;
    std::vector<Shared<LoveLetter>> m_loveLetters;
    Callback<> m_coupleAcionDone;
    std::map<u32, ProfileRequest> m_refusers; // By role id. Two readers who find each other refuse at the same time.
};

} // namespace ClientData
