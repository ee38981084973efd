#pragma once
#include "client/protocol/social/CoupleRecords.h"
#include "world/Area.h"

namespace GMClient {
struct GameMSG_C2S_ChangeLoveDeclaration;
struct GameMSG_C2S_ProcessLoveLetter;
struct GameMSG_C2S_RequestSingleList;
struct GameMSG_C2S_SendCoupleRequest;
struct GameMSG_S2C_GetCoupleInfoResult;
struct GameMSG_S2C_RequestSingleListResult;
struct GameMsg_C2S_ApplyForDivorce;
struct GameMsg_C2S_CoupleAction_ChangeState;
struct GameMsg_C2S_CoupleSeparateRequest;
struct GameMsg_C2S_GetCoupleInfo;
struct GameMsg_S2C_ApplyForDivorceRes;
struct GameMsg_S2C_CoupleAction_ChangeStateRes;
struct GameMsg_S2C_ReceiveCoupleRequest;
} // namespace GMClient

namespace World {

/// Two lovers, with what they own together.
struct Couple {
    CCoupleInfo m_info;
    CoupleDiary m_diary;
    i64 m_day = 0;
    u8 m_published = 0; // Diary entries of that day.
    std::vector<CoupleAction> m_cards;
    u8 m_ringEffect = 0;
    bool m_isArranged = false; // They belong together from the start, and the other prepared account may still take a place.
    FIELDS(m_info, m_diary, m_day, m_published, m_cards, m_ringEffect, m_isArranged)

    bool IsMarried() const { return m_info.m_nMarriageDate != 0; }
};

/// A player's wedding rings, each as the row of t_marry_ring at its present star. They outlast a divorce.
struct RingBox {
    std::vector<u16> m_owned;
    u16 m_worn = 0;
    u32 m_formerPartnerId = 0; // These four tell the church of a divorce whose rings are not settled yet.
    std::string m_formerPartner;
    u32 m_divorceTime = 0;
    bool m_hasAskedForDivorce = false;
    FIELDS(m_owned, m_worn, m_formerPartnerId, m_formerPartner, m_divorceTime, m_hasAskedForDivorce)
};

/// Who belongs to whom. Babies, weddings and quests ask here.
class Couples : public Area {
public:
    void Start() override;
    void Prepare(Player& player, Preset preset) override;
    void OnEnter(Player& player) override;
    void OnNewDay(Player& player) override;
    void SendDay(Player& player) override;
    void Step() override;
    void DescribeProfile(Player& player, COtherRoleInfo& profile) override;

    /// These return null for a single player. A couple stays at its address until the next pair is formed or parts.
    Couple* Of(const Player& player) const;
    Player* PartnerOf(const Player& player) const;

    /// Makes lovers of two single players, without telling them.
    Couple& Join(Player& one, Player& other);
    void Marry(Couple& couple); // Gives both their first ring.
    void Part(Player& player);
    void AddIntimacy(Player& player, i32 points);
    /// Sends both the couple's record.
    void Tell(const Couple& couple) const;
    void TellRings(Player& player) const;
    u32 StarsOf(Player& player) const;

    GameMSG_S2C_GetCoupleInfoResult On(Player& player, const GameMsg_C2S_GetCoupleInfo& request);
    GameMSG_S2C_RequestSingleListResult On(Player& player, const GameMSG_C2S_RequestSingleList& request);
    void On(Player& player, const GameMSG_C2S_SendCoupleRequest& request);
    void On(Player& player, const GameMSG_C2S_ProcessLoveLetter& request);
    void On(Player& player, const GameMsg_C2S_CoupleSeparateRequest& request);
    GameMsg_S2C_ApplyForDivorceRes On(Player& player, const GameMsg_C2S_ApplyForDivorce& request);
    void On(Player& player, const GameMSG_C2S_ChangeLoveDeclaration& request);
    GameMsg_S2C_CoupleAction_ChangeStateRes On(Player& player, const GameMsg_C2S_CoupleAction_ChangeState& request);
    void On(Player& resident, const GameMsg_S2C_ReceiveCoupleRequest& letter);

private:
    Couple& RequireCouple(const Player& player) const;
    CCoupleInfo RecordOf(const Couple& couple) const; // What the clients get of it.
    void TellNewName(Player& player);
    void KeepDeclarations();
    void SendAll(Player& player);
    void ArrangeResidents();
    void ArrangeFor(Player& player);
    void TakePlace(Player& player, Player& resident);
    void Answer(Player& player, u32 sender, bool isAccepted);
    void Write(Player& writer, Player& reader, u8 style, const std::string& words);
    void CollectCards(Player& player, Couple& couple);
    void SendCards(const Couple& couple) const;
    void RemoveCards(Couple& couple, const std::function<bool(const CoupleAction&)>& isOver) const;
    template <class Msg>
    void SendToBoth(const Couple& couple, const Msg& msg) const
    {
        for (const u32 roleId : {couple.m_info.m_nMaleID, couple.m_info.m_nFemaleID})
            if (Player* partner = FindPlayer(roleId))
                partner->Send(msg);
    }
};

} // namespace World
