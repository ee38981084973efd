#pragma once
#include <map>

#include "client/config/pets/BabyTables.h"
#include "client/protocol/pets/BabyRecords.h"
#include "world/Area.h"

namespace World {

/// A baby that is away, and what it took along.
struct BabyJourney {
    u32 m_baby = 0;
    u32 m_sender = 0; // The parent who packed its bag, and who gets what it brings home.
    i64 m_until = 0;
    std::vector<u32> m_items;
    FIELDS(m_baby, m_sender, m_until, m_items)
};

/// What belongs to both parents.
struct BabyFamily {
    std::vector<u32> m_parents;
    std::vector<BabyInfo> m_babies;
    std::vector<DBBabyItem> m_bag;
    i64 m_lastPiece = i64{1} << 40; // No stack of a player's own has such an id.
    std::vector<BabyJourney> m_journeys;
    std::vector<BabyTravelPhoto> m_album; // The newest comes first.
    u32 m_lastPhoto = 0;
    OrderedMap<u32, EBabyHandbookState> m_souvenirs;
    FIELDS(m_parents, m_babies, m_bag, m_lastPiece, m_journeys, m_album, m_lastPhoto, m_souvenirs)

    BabyInfo* Find(u32 baby); // It returns null when the family has no such baby.
    bool IsAway(u32 baby) const;
};

/// What a player has done with the babies.
struct Parent {
    u32 m_shareTime = 0, m_gameTime = 0;
    u8 m_game = 0;
    bool m_isBabyView = false; // In rooms the carried baby is seen in the player's place.
    FIELDS(m_shareTime, m_gameTime, m_game, m_isBabyView)
};

/// The families, and what time does to their babies: they grow, learn, are forgotten and come home.
class Nursery : public Area {
public:
    void Start() override;
    void Prepare(Player& player, Preset preset) override;
    void OnEnter(Player& player) override;
    void OnLeave(Player& player) override;
    void Step() override;
    /// Baby clothes go to the bag of the buyer's family.
    bool Keep(Player& player, const Item_t_item& item, u64 count, u32 expiry) override;

    /// Returns the family of a player who has a partner, and refuses or returns null for any other. A new couple has one within
    /// a second. A family stays at its address until the next one is founded.
    BabyFamily& Require(const Player& player);
    BabyFamily* Of(const Player& player) const;
    /// Returns a baby of the player's own that has been born and is at home, and refuses when there is none.
    BabyInfo& RequireAtHome(const Player& player, u32 baby);
    std::vector<BabyFamily*> All(); // Of all players, residents included.
    /// A player becomes the parent that a resident has been.
    void TakePlace(const Player& player, const Player& resident);

    const Item_t_baby_constant& Rules() const { return *Table<Config_t_baby_constant>().FirstRow(); }
    u32 CountPieces(Player& player, u32 item); // The player's own pieces of baby clothes.

    /// Sends both parents a baby's record, but for the one left out. Rooms show the change too. Those who have parted since hear
    /// nothing of their children.
    void Tell(BabyFamily& family, const BabyInfo& baby, const Player* leftOut = nullptr);
    /// Sends the record to the other parent of the player's baby, for whom the answer is enough.
    void TellPartner(const Player& player, const BabyInfo& baby) { Tell(Require(player), baby, &player); }
    void TellBabies(Player& player);
    template <class Msg>
    void SendToParents(const BabyFamily& family, Msg msg, const Player* leftOut = nullptr) const
    {
        for (const u32 parent : family.m_parents)
            if (Player* player = FindPlayer(parent); player && player != leftOut && Of(*player) == &family)
                player->Send(msg);
    }
    void AddPieces(BabyFamily& family, u32 owner, u32 item, u64 count, u32 expiry);
    BabyInfo& Add(BabyFamily& family, BabyInfo::Stage stage, Sex_Type sex, std::string name);
    void AddIntimacy(Player& player, BabyInfo& baby, u32 behaviour);
    void FinishStudy(BabyInfo& baby, EBabyAbilityType type);

    /// Shows in the player's room which baby he carries now.
    void ShowCarried(Player& carrier);
    RoomBaby CarriedBy(Player& player);

private:
    struct Families {
        std::vector<BabyFamily> m_all;
        u32 m_lastBaby = 0;
        FIELDS(m_all, m_lastBaby)
    };

    void Found(const Player& player);
    void Populate(BabyFamily& family);
    void FillAlbum(BabyFamily& family);
    void StepFamily(BabyFamily& family);
    void NoticePartner(Player& player);
    void BringHome(BabyFamily& family, const BabyJourney& journey);

    i64 m_lastSecond = 0;
    std::map<u32, const Player*> m_partners; // Of each player, a second ago.
};

} // namespace World
