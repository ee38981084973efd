/*
 * Turns what the players do into quest events and hands them to Advance. Requests that were
 * carried out arrive in OnDone, which finds their event in a table or works out the amount itself,
 * while actions that the client reports have their own On. Dances come from the results of a
 * round, and a filter checks each quest's conditions against them. For story quests, friends are
 * compared with the size of the friend book whenever Offer runs.
 */
#include "client/config/dance/MusicTables.h"
#include "client/config/progress/QuestTables.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/items/MallMessages.h"
#include "client/protocol/pets/BabyCareMessages.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/progress/ActivityTreasureMessages.h"
#include "client/protocol/progress/CheckInMessages.h"
#include "client/protocol/progress/StarSignMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/social/CoupleLifeMessages.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "world/areas/dance/round/DanceRounds.h"
#include "world/areas/progress/quests/QuestArea.h"
#include "world/areas/social/family/Kinship.h"
#include "world/areas/social/friends/FriendBook.h"

// What the quests count.

namespace World {

namespace {

using enum EQuest_Complete_Type;

// These requests count once each, whatever they contain. Several may share an event, as the two
// cloth group requests do. A request whose amount depends on its content belongs in OnDone.
const std::map<GameMsgType, EQuest_Complete_Type>& QuestsByRequest()
{
    static const std::map<GameMsgType, EQuest_Complete_Type> events{
        {GameMsg_C2S_WishingWellCall::kType, EQuest_Complete_Wish},
        {GameMsg_C2S_DanceGroup_UpdateFacility::kType, EQuest_Complete_Contribute},
        {GameMsg_C2S_DanceGroup_DrawLots::kType, EQuest_Complete_DrawLots},
        {GameMsg_C2S_God_Pray::kType, EQuest_Complete_DanceGroupPray},
        {GameMsg_C2S_EnterHotSpring::kType, EQuest_Complete_HotSpring},
        {GameMsg_C2S_PurchaseShopItem::kType, EQuest_Complete_BuyPower},
        {GameMsg_C2S_Item_Use::kType, EQuest_Complete_UseItem},
        {GameMsg_C2S_Item_Synthesize::kType, EQuest_Complete_Synthetise},
        {GameMsg_C2S_Item_UpdateClothGroup::kType, EQuest_Complete_Equip},
        {GameMsg_C2S_Item_SelectClothGroup::kType, EQuest_Complete_Equip},
        {GameMsg_C2S_Sprite_Catch::kType, EQuest_Complete_CatchSprite},
        {GameMsg_C2S_Sprite_LevelUp::kType, EQuest_Complete_SpriteLevelUp},
        {GameMsg_C2S_Sprite_Feeding::kType, EQuest_Complete_SpriteFeeding},
        {GameMsg_C2S_StarSign_InjectSand::kType, EQuest_Complete_InjectStar},
        {GameMsg_C2S_CheckIn::kType, EQuest_Complete_CheckIn},
        {GameMsg_C2S_CoupleDiary_CheckIn::kType, EQuest_Complete_LoverCheckin},
        {GameMsg_C2S_BabyGame::kType, EQuest_Complete_BabyGame},
        {GameMsg_C2S_GetDayLoginReward::kType, EQuest_Complete_SevenLogin},
        {GameMsg_C2S_DancingVote::kType, EQuest_Complete_DanceVote},
    };
    return events;
}

// Four of the reported actions have an event. The others give EQuest_Complete_Invalid, and so do
// numbers that the enum does not name, since they match no case.
EQuest_Complete_Type EventOf(EQuestAction action)
{
    using enum EQuestAction;
    switch (action) {
    case EQuestAction_MakingFriend: return EQuest_Complete_MakingFriend;
    case EQuestAction_ChangeHeadImage: return EQuest_Complete_ChangeHeadImage;
    case EQuestAction_UseLBS: return EQuest_Complete_UseLBS;
    case EQuestAction_Share: return EQuest_Complete_Share;
    case EQuestAction_Invalid:
    case EQuestAction_DanceVote: // The client tells of everybody's votes.
    case EQuestAction_Max: break;
    }
    return EQuest_Complete_Invalid;
}

/// Whether the dance meets what the quest wants of it. A cell of 0 wants nothing.
bool Meets(const DanceRound& round, u32 bpm, const DancingResult& result, const Item_t_quest& quest)
{
    // The comparison is made in i64, so signed and unsigned counts can go through the same test
    // without wrapping.
    const auto reaches = [](i64 value, u32 wanted) { return value >= wanted; };
    // Here the lower number is better: with 3 wanted, place 2 is enough and place 4 is not. A
    // wanted 0 needs its own test, because otherwise only place 0 would pass.
    const auto isWithin = [](u32 place, u32 wanted) { return wanted == 0 || place <= wanted; };
    return reaches(result.m_nMark, quest.f_Score) && reaches(result.m_nPerfect, quest.f_PerfectNum) &&
           reaches(result.m_nMaxCombo, quest.f_ComboNum) && reaches(std::ssize(round.m_dancers), quest.f_PeopleNum) &&
           reaches(round.m_dance.m_nMusicLevel, quest.f_Difficulty) && reaches(bpm, quest.f_BPM) &&
           isWithin(result.m_nGrade, quest.f_Evaluation) && isWithin(result.m_nPlace, quest.f_Ranking) &&
           (quest.f_Pattern == 0 || quest.f_Pattern == round.m_dance.m_nMusicMode);
}

} // namespace

void QuestArea::OnDone(Player& player, const GameMsgBase& request)
{
    if (player.IsResident())
        return;
    // The type is checked before the cast, which is valid for that one message only. A purchase
    // with entries of 2 and 3 pieces counts 5, in two calls.
    if (const auto event = QuestsByRequest().find(request.Type()); event != QuestsByRequest().end())
        Advance(player, event->second);
    else if (request.Type() == GameMsg_C2S_ExecuteAction::kType)
        Advance(player, EQuest_Complete_SingleAction); // A card for two is an action card as well.
    else if (request.Type() == GameMsg_C2S_Mall_Buy::kType)
        for (const BuyItem& thing : static_cast<const GameMsg_C2S_Mall_Buy&>(request).m_listItems)
            Advance(player, EQuest_Complete_MallShoping, thing.m_nCount);
}

/// A level may come without a request: a dance brings experience when its song ends.
void QuestArea::OnNewInfo(Player& player)
{
    // Offer stores the current level in m_level, so it runs once for each rise and not at every
    // change of the player's info.
    if (!player.IsResident() && player.Level() > player.State<QuestLog>().m_level)
        Offer(player);
}

/// Friends that were made before the quest came count as well. Only the daily quests begin anew.
void QuestArea::CountFriends(Player& player)
{
    const u64 friends = player.State<FriendBook>().m_friends.size();
    // Goes through a copy, so what Advance writes into the log does not touch the loop. With 5
    // friends and a progress of 2 it adds 3. The filter lets just this row through, since two such
    // quests may lack different amounts, and it also keeps the amount out of m_deeds. Losing
    // friends takes no progress away.
    for (const QuestDataInfo& quest : std::vector(player.State<QuestLog>().m_quests))
        if (const Row<Item_t_quest> row = RowOf(quest.m_nQuestID); row && (row->f_Story == kMain || row->f_Story == kBranch))
            if (row->f_Event == static_cast<u32>(EQuest_Complete_AddFriend) && friends > quest.m_nProgress)
                Advance(player, EQuest_Complete_AddFriend, static_cast<u32>(friends - quest.m_nProgress),
                    [&](const Item_t_quest& other) { return &other == &*row; });
}

void QuestArea::On(Player& player, const GameMsg_C2S_QuestAction& request) { Advance(player, EventOf(request.m_nQuestAction)); }

void QuestArea::CountDances()
{
    Get<DanceRounds>().m_onResults.push_back([this](GameRoom& room, std::vector<DancingResult>& results) {
        const DanceRound& round = room.State<DanceRound>();
        // If the song has no row, the BPM counts as 0: quests that ask for a BPM are not met, and
        // the others still can be.
        const Row<Item_t_music> song = Table<Config_t_music>().GetConfigById(round.m_dance.m_nMusicID);
        EachOf(results, [&](const DancingResult& result) {
            Player& player = RequirePlayer(result.m_nRoleID);
            // This ends the call for one dancer only, and the next result is still counted.
            if (player.IsResident())
                return;
            // Every call below passes a filter, so dances do not enter m_deeds, and a quest that
            // is given out later starts without the earlier ones.
            const Filter meets = [&](const Item_t_quest& quest) { return Meets(round, song ? song->f_BPM : 0, result, quest); };
            // Asks whether anyone in the results fits, so three friends in one round still count
            // as one dance.
            const auto dancedWith = [&](const auto& isWanted) {
                return std::ranges::any_of(results, [&](const DancingResult& other) { return isWanted(other.m_nRoleID); });
            };
            // 0 means that there is no partner.
            const u32 partner = player.PublicProfile().m_nCoupleID;
            const bool isWithFriend = dancedWith([&](u32 role) { return player.State<FriendBook>().m_friends.contains(role); });
            const bool isWithPartner = partner != 0 && dancedWith([&](u32 role) { return role == partner; });
            // The partner counts as family whatever IsRelative says.
            const bool isWithFamily = isWithPartner || dancedWith([&](u32 role) { return IsRelative(player, role); });
            Advance(player, EQuest_Complete_Dance, 1, meets);
            // One event serves two kinds of quests: those of kFamily want a relative or the
            // partner, the others a friend.
            Advance(player, EQuest_Complete_DanceWithFriend, 1, [&](const Item_t_quest& quest) {
                return meets(quest) && (quest.f_Story == kFamily ? isWithFamily : isWithFriend);
            });
            // One dance can raise several events: with a partner who is also a friend, in a
            // Perform room, it counts as Dance, DanceWithFriend, CoupleDance and Perform. A quest
            // has a single f_Event, so the same dance does not raise it twice.
            if (isWithPartner)
                Advance(player, EQuest_Complete_CoupleDance, 1, meets);
            if (room.m_type == ERoomType::Perform)
                Advance(player, EQuest_Complete_Perform, 1, meets);
            if (room.m_type == ERoomType::StarSignRoom)
                Advance(player, EQuest_Complete_StarSign, 1, meets);
        });
    });
}

} // namespace World
