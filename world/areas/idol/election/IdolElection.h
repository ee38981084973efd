#pragma once
#include "client/protocol/idol/IdolBattleMessages.h"
#include "world/Area.h"

struct Item_t_teambattle_music;

namespace World {

struct IdolGroup;

/// The weekly election of the idol groups. It keeps to the week of t_teambattle_time on the world's clock. The groups of the
/// residents always take part, and groups from other cities fill the places of the last sixteen. The places are drawn once, when
/// the weed-out has ended. Who has the higher score in a stage wins its match.
class IdolElection : public Area {
public:
    void Start() override;
    void Step() override;

    void SignUp(u32 groupId);
    /// Counts a dance of the group in the present stage. A group that wins week after week gets a share only.
    void AddScore(u32 groupId, u32 musicId, u32 score);
    u32 Champion(); // The group that won last week; 0 for none.

    GameMsg_S2C_Idol_BattleInfoRes On(Player& player, const GameMsg_C2S_Idol_BattleInfo&);
    GameMsg_S2C_Idol_BattleJoinRes On(Player& player, const GameMsg_C2S_Idol_BattleJoin&);
    GameMsg_S2C_Idol_BattleWeedOutRes On(Player& player, const GameMsg_C2S_Idol_BattleWeedOut& request);
    GameMsg_S2C_Idol_BattleChampionRes On(Player& player, const GameMsg_C2S_Idol_BattleChampion&);
    GameMsg_S2C_Idol_SearchBattleGroupRes On(Player& player, const GameMsg_C2S_Idol_SearchBattleGroup& request);

private:
    struct Contender {
        u32 m_id = 0;
        std::string m_name;
        bool m_isCustomLogo = false;
        u32 m_charm = 0;
        std::vector<IdolMemberHistory> m_members; // With their shares of the score.
        u32 Score() const;
    };

    struct Moment {
        EIdolBattleStage m_previous{}, m_current{};
        u32 m_end = 0;
    };

    i64 Season() const; // Its number. A season begins on Sunday.
    i64 Week() const; // The season in which the last sign-up has opened.
    Moment MomentNow() const;
    std::vector<Contender> Ranking();
    Contender GuestAt(u32 place, EIdolBattleStage stage) const;
    Contender ContenderOf(const IdolGroup& group, EIdolBattleStage stage);
    std::vector<Contender> ContendersIn(EIdolBattleStage stage); // With what they have danced in that stage.
    std::vector<IdolBattleGroupStage> Bracket();
    std::vector<IdolBattleGroupStage> BracketAfter(std::size_t rounds); // So many rounds of the playoffs have ended.
    std::vector<u32> WinnersOf(const std::vector<IdolBattleGroupStage>& bracket, std::size_t round); // Their places.
    bool MayDance(Player& player, EIdolBattleStage stage); // Whether the player's group is in that stage.
    std::vector<const Item_t_teambattle_music*> SongsOf(EIdolBattleStage stage) const;
    u32 DancesOf(u32 groupId, u32 musicId);
    void BeginWeek(); // Does nothing before the next sign-up.
    void Reward(); // Does nothing if the week's rewards have been given.
    IdolBattleDebuff Throne(); // Who sits there, and for how many weeks.
};

} // namespace World
