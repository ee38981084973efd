/*
 * Declares the area that answers requests about spirits: every request type has its own On
 * overload, which returns the matching reply. Of, Find and Carried are static and hand out const
 * access, so other code can look up a player's spirits without an instance of the area but cannot
 * change them through the result. Messages are only declared ahead here, so a source that defines
 * or calls a handler has to include their full definitions.
 */
#pragma once
#include "client/protocol/SharedRecords.h"
#include "world/Area.h"

namespace GMClient {
struct DancingResult;
struct GameMsg_C2S_Sprite_ChangeCarried;
struct GameMsg_C2S_Sprite_ChangeName;
struct GameMsg_C2S_Sprite_Evolve;
struct GameMsg_C2S_Sprite_Feeding;
struct GameMsg_C2S_Sprite_GetCarrySkillReward;
struct GameMsg_C2S_Sprite_LevelUp;
struct GameMsg_C2S_Sprite_Summon;
struct GameMsg_C2S_Sprite_UseStarSkill;
struct GameMsg_S2C_Sprite_ChangeCarriedRes;
struct GameMsg_S2C_Sprite_ChangeNameRes;
struct GameMsg_S2C_Sprite_EvolveRes;
struct GameMsg_S2C_Sprite_FeedingRes;
struct GameMsg_S2C_Sprite_GetCarrySkillRewardRes;
struct GameMsg_S2C_Sprite_LevelUpRes;
struct GameMsg_S2C_Sprite_SummonRes;
struct GameMsg_S2C_Sprite_UseStarSkillRes;
} // namespace GMClient

namespace World {

/// The spirits that players own: who follows whom, food, levels and evolution. Other areas reach it with Get<Spirits>().
class Spirits : public Area {
public:
    void Start() override;
    void Prepare(Player& player, Preset preset) override;
    void OnEnter(Player& player) override;
    void DescribeProfile(Player& player, COtherRoleInfo& profile) override;
    void Step() override;

    // The result is a reference to a list that lives elsewhere, not a copy, so a caller that keeps
    // spirits while others are added should copy what it needs.
    static const std::vector<SpriteBase>& Of(Player& player);
    static const SpriteBase* Find(Player& player, std::string_view id); // Null if the player has no such spirit.
    static const SpriteBase* Carried(Player& player);
    /// Gives a spirit and tells the player's client.
    const SpriteBase& Add(Player& player, u32 type, u16 level = 1);

    // The overloads differ in the request type alone, which is how the right handler is picked.
    GameMsg_S2C_Sprite_SummonRes On(Player& player, const GameMsg_C2S_Sprite_Summon& request);
    GameMsg_S2C_Sprite_ChangeCarriedRes On(Player& player, const GameMsg_C2S_Sprite_ChangeCarried& request);
    GameMsg_S2C_Sprite_ChangeNameRes On(Player& player, const GameMsg_C2S_Sprite_ChangeName& request);
    GameMsg_S2C_Sprite_FeedingRes On(Player& player, const GameMsg_C2S_Sprite_Feeding& request);
    GameMsg_S2C_Sprite_LevelUpRes On(Player& player, const GameMsg_C2S_Sprite_LevelUp& request);
    GameMsg_S2C_Sprite_EvolveRes On(Player& player, const GameMsg_C2S_Sprite_Evolve& request);
    GameMsg_S2C_Sprite_UseStarSkillRes On(Player& player, const GameMsg_C2S_Sprite_UseStarSkill& request);
    // The optional lets this handler end without a reply, which the other overloads cannot do.
    std::optional<GameMsg_S2C_Sprite_GetCarrySkillRewardRes> On(
        Player& player, const GameMsg_C2S_Sprite_GetCarrySkillReward& request);

private:
    void Carry(Player& player, std::string_view id); // Nobody, if the id is empty.
    void TellRoom(Player& player);
    void UseSkill(Player& player, u8 skill);
    void Forage(Player& player);
    void AddGain(Player& player, DancingResult& result);

    i64 m_nextMinute = 0;
};

} // namespace World
