/*
 * Runs two of the games for a Catching that SpiritHunt has started: the ordeal, a dance that must
 * reach targets, and the shooting, where throws wear down hit points. The ordeal opens a floor of
 * its own, whose OrdealTargets are checked when DanceRounds reports the results; a throw is
 * settled within its request. Both pay out through SpiritHunt's GiveChips. Floors are cleared in
 * Step once the hunt is over, or when their dancer begins another ordeal.
 */
#include "client/config/CommonTable.h"
#include "client/config/SystemConfigTable.h"
#include "client/config/TableText.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "world/areas/dance/round/DanceRounds.h"
#include "world/areas/pets/spirits/SpiritHunt.h"

namespace World {

namespace {

/// What an ordeal asks of the dancer: room.State<OrdealTargets>() of the floor that is danced on.
struct OrdealTargets {
    bool m_isOrdeal = false; // Other rooms have none.
    u16 m_perfect = 0, m_combo = 0;
    i32 m_score = 0;

    bool AreMet(const DancingResult& result) const
    {
        return result.m_nPerfect >= m_perfect && result.m_nMaxCombo >= m_combo && result.m_nMark >= m_score;
    }
};

} // namespace

/// The games in which a wild spirit tests the player's skill: a dance with targets, and throws at the right moment. An ordeal is
/// danced on a floor of its own, while the player stays a member of the spirit city.
class SpiritTrials : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_Sprite_DoTest, GameMsg_C2S_Sprite_ShootSpirit>(this);
        Get<DanceRounds>().m_onResults.push_back([this](GameRoom& room, std::vector<DancingResult>& results) {
            // Default targets of zero would be met by nearly any dance, so the flag is asked
            // first. The floor has one dancer, so the first result is theirs.
            if (room.State<OrdealTargets>().m_isOrdeal && !results.empty() && room.State<OrdealTargets>().AreMet(results.front()))
                Reward(*room.m_members.front().m_player);
        });
    }

    void Step() override { CloseFloors({}); }

    GameMsg_S2C_Sprite_DoTestRes On(Player& player, const GameMsg_C2S_Sprite_DoTest&)
    {
        using enum ESpriteDoTestRes;
        constexpr std::size_t kPerfectPart = 4, kComboPart = 8; // Of the song's notes.
        constexpr i32 kScorePart = 4; // Of the best score.
        Catching& hunt = player.State<Catching>();
        Require(hunt.m_isOn, ESpriteDoTestRes_NotInCatching);
        Require(hunt.m_mode == ESpriteCatchMode::ESpriteCatchMode_Test, ESpriteDoTestRes_WrongCatchMode);
        GameMsg_S2C_Sprite_DoTestRes reply;
        Require(SpiritHunt::TriesLeft(hunt.m_tries) > 0, ESpriteDoTestRes_NoCount);
        Require(hunt.m_tries == 0 || Get<SpiritHunt>().Charge(player, SundryType::OrdealPrice, hunt.m_tries - 1),
            ESpriteDoTestRes_NotEnoughMoney);
        reply.m_nLeftCount = SpiritHunt::TriesLeft(++hunt.m_tries);

        // The old floor goes before the new one opens, as this call would otherwise erase the new
        // floor too.
        CloseFloors(&player);
        GameRoom& floor = Get<Rooms>().Open(ERoomType::ERoomType_None, 0);
        floor.m_members.push_back({.m_player = &player});
        floor.m_dance.m_nMusicMode = static_cast<u8>(eDanceGameMode::Bubble);
        floor.m_dance = Get<DanceRounds>().Resolve(floor);
        const SongPlan plan = Get<DanceRounds>().PlanOf(floor.m_dance, false);
        OrdealTargets& targets = floor.State<OrdealTargets>();
        targets.m_isOrdeal = true;
        // Whole division rounds down: a song of 403 steps asks for 100 perfect ones and a combo of
        // 50.
        reply.m_nPerfect = targets.m_perfect = static_cast<u16>(plan.m_steps.size() / kPerfectPart);
        reply.m_nCombo = targets.m_combo = static_cast<u16>(plan.m_steps.size() / kComboPart);
        reply.m_nScore = targets.m_score = plan.m_bestScore / kScorePart;
        // The start is put off, since the reply with the targets has not been returned yet. The id
        // is kept instead of a reference, because the floor may be closed in between.
        Later(0, [this, id = floor.m_id] {
            if (GameRoom* room = Get<Rooms>().Find(id)) {
                Get<DanceRounds>().Begin(*room);
                room->State<DanceRound>().m_paysGains = false;
            }
        });
        return reply;
    }

    GameMsg_S2C_Sprite_ShootSpiritRes On(Player& player, const GameMsg_C2S_Sprite_ShootSpirit& request)
    {
        constexpr u32 kChips = 10;
        Catching& hunt = player.State<Catching>();
        Require(hunt.m_isOn && hunt.m_mode == ESpriteCatchMode::ESpriteCatchMode_ShootArrow);
        player.Pay(eConsumeItemType::SpriteBall, 1);
        // The hit points are read from the table at the first throw and kept in the hunt for later
        // ones.
        u32& hp = hunt.m_hp ? *hunt.m_hp : hunt.m_hp.emplace(Table<Config_t_spirit>().GetConfig(hunt.m_spirit)->f_ShootHP);
        const std::vector<u32> damages = TableText::ParseUIntArray(Table<Config_t_common>().Array.front().f_ShootSpiritHP);
        // The list holds pairs of score and damage: with 1,5,2,10 a score of 2 takes 10. A score
        // not listed takes nothing, and a lone last value is skipped. Damage is cut to the hit
        // points left, so the unsigned value stops at 0.
        for (std::size_t i = 0; i + 1 < damages.size(); i += 2)
            if (damages[i] == request.m_nScore)
                hp -= std::min(hp, damages[i + 1]);
        GameMsg_S2C_Sprite_ShootSpiritRes reply;
        reply.m_nLeftHp = static_cast<u8>(hp);
        if (hp == 0)
            reply.m_listItems = Get<SpiritHunt>().GiveChips(player, kChips);
        return reply;
    }

private:
    void Reward(Player& player)
    {
        constexpr u32 kChips = 15;
        GameMsg_S2C_DancingReward prize;
        prize.m_nType = EDancingRewardType::EDancingRewardType_Sprite;
        prize.m_listItems = Get<SpiritHunt>().GiveChips(player, kChips);
        player.Send(prize);
    }

    /// Closes the player's floor, or all on which nobody dances any more.
    void CloseFloors(const Player* player)
    {
        // Other rooms give a null dancer and stay. When Step passes no player, only floors go
        // whose dancer has no hunt on.
        std::erase_if(Get<Rooms>().All(), [player](GameRoom& room) {
            Player* dancer = room.State<OrdealTargets>().m_isOrdeal ? room.m_members.front().m_player : nullptr;
            return dancer && (dancer == player || !dancer->State<Catching>().m_isOn);
        });
    }
};
AREA(SpiritTrials)

} // namespace World
