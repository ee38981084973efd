#pragma once
#include "client/protocol/pets/FishMessages.h"
#include "world/Area.h"

namespace World {

/// The players' aquariums: their fish, which grow hungry and find gifts, and the log of their visitors on the photo server.
class Aquariums : public Area {
public:
    void Start() override;
    void Prepare(Player& player, Preset preset) override;
    void Drive(Player& resident) override;

    /// Lights the fish in the player's handbook.
    static void Discover(Player& player, u32 fishType);

    GameMsg_S2C_GetFishRes On(Player& player, const GameMsg_C2S_GetFish& request);
    GameMsg_S2C_FishHandbookRes On(Player& player, const GameMsg_C2S_FishHandbook& request);
    GameMsg_S2C_ExtendAquariumRes On(Player& player, const GameMsg_C2S_ExtendAquarium& request);
    GameMsg_S2C_IntoAquariumRes On(Player& player, const GameMsg_C2S_IntoAquarium& request);
    GameMsg_S2C_DeleteAquariumRes On(Player& player, const GameMsg_C2S_DeleteAquarium& request);
    GameMsg_S2C_SendFamilyRes On(Player& player, const GameMsg_C2S_SendFamily& request);
    GameMsg_S2C_RecycleRes On(Player& player, const GameMsg_C2S_Recycle& request);
    GameMsg_S2C_ExchangeRes On(Player& player, const GameMsg_C2S_Exchange& request);
    GameMsg_S2C_FeedRes On(Player& player, const GameMsg_C2S_Feed& request);
    GameMsg_S2C_EatRes On(Player& player, const GameMsg_C2S_Eat& request);
    GameMsg_S2C_RewardRes On(Player& player, const GameMsg_C2S_Reward& request);
    GameMsg_S2C_VisitRes On(Player& player, const GameMsg_C2S_Visit& request);
    GameMsg_S2C_CollectRes On(Player& player, const GameMsg_C2S_Collect& request);

private:
    struct Aquarium;

    Aquarium& Of(Player& player); // As it is by now.
    Player& Kin(Player& player, u32 roleId) const;
    FishInfo& Add(Player& player, u32 fishType, u8 satiety);
    std::vector<RewardItemElem> OpenGifts(Player& player, FishInfo& fish, std::size_t most);
    bool CanCollect(Player& visitor, const FishInfo& fish); // One gift of each fish a day, and so many in all.
    void Tell(Player& actor, Player& owner, EFishDailyAction action, u32 item, u32 count);
    void Note(u32 owner, u32 actor, EFishDailyAction action, u32 item, u32 count);
    WebAnswer Log(const WebRequest& request);
};

} // namespace World
