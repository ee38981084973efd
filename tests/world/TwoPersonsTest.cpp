/*
 * Lets two players act on the same thing, often one right after the other, and checks who gets it,
 * who pays and what each of them hears. Tests without a client build TwoPersons and use Ask, whose
 * result tells whether the world has agreed. Tests with InGame drive one player through the
 * client's singletons, while the partner exists in the world alone. When no frame or time passes
 * between two requests, the second one stands for somebody who has not yet heard of the first.
 * "rich" and "richboy" are a couple from the start, "new" and "newboy" are not.
 */
#include <doctest/doctest.h>

#include "client/config/items/ItemTables.h"
#include "client/config/room/SceneTables.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/IdolGroups.h"
#include "client/items/mall/ClientGoodsData.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/protocol/items/MallMessages.h"
#include "client/protocol/pets/BabyBagMessages.h"
#include "client/protocol/pets/BabyCareMessages.h"
#include "client/protocol/pets/FishMessages.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/progress/VIPMessages.h"
#include "client/protocol/room/PartyMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomPartyMessages.h"
#include "client/protocol/room/RoomRecords.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/protocol/social/CoupleLifeMessages.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/protocol/social/FamilyMessages.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/social/chat/ChatRecords.h"
#include "client/social/chat/ClientChat.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/friends/ClientFriend.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/party/ClientParty.h"
#include "tests/InGame.h"
#include "tests/client/config/DemoContent.h"
#include "world/areas/pets/babies/Nursery.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/couples/Couples.h"
#include "world/areas/social/family/Kinship.h"
#include "world/areas/social/friends/FriendBook.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/areas/social/party/Parties.h"
#include "world/net/GameServer.h"

using ClientData::ClientChat;
using ClientData::ClientCouple;
using ClientData::ClientDanceRegiment;
using ClientData::ClientFriend;

namespace {

constexpr u32 kMemberTitle = 3, kOwnTitle = 4; // In the first dance group, where "rich" is an officer.

/// A world without a client, in which two persons act.
struct TwoPersons {
    // The members are initialised in the order in which they are declared, so the world is
    // complete before Prepare is called on it, and both references point into that world. Whoever
    // moves the declarations must keep this order. The step lets the world deal with the two
    // arrivals before a test begins.
    explicit TwoPersons(const std::string& kind)
        : m_world({.m_content = DemoContent::Folder(), .m_time = InGame::kStartTime}), m_she(m_world.Prepare(kind, "secret1")),
          m_he(m_world.Prepare(kind + "boy", "secret1"))
    {
        m_world.Step();
    }

    Game m_game;
    World::DemoWorld m_world;
    World::Player &m_she, &m_he;
};

// The card is handed over here, so a change of name costs the player nothing of her own. The
// answer is dropped, and the tests look for the new name where it should arrive.
void Rename(World::Player& player, const std::string& name)
{
    GameMsg_C2S_ChangeRoleName request;
    request.m_strRoleName = name;
    request.m_bUseCard = true;
    player.Give(eConsumeItemType::CardForRename, 1);
    player.Ask(request);
}

// The line goes through the writer's request alone, so the reader may be away or have a dead link.
void Whisper(World::Player& writer, const World::Player& reader, const std::string& text)
{
    GameMsg_C2S_Chat line;
    line.m_nChannel = static_cast<u8>(eChatChannel::Private);
    line.m_nReceiverRoleID = reader.Id();
    line.m_strText = text;
    writer.Ask(line);
}

// Only draws up the plan. Whoever sends it gives the party, while the host becomes its owner, so
// the two may be different persons. With 0 seconds ahead the party starts at once, with 3600 in an
// hour.
GameMsg_C2S_Party_Create PartyFor(const World::Player& host, u32 secondsAhead)
{
    World::DemoWorld& world = host.GetWorld();
    GameMsg_C2S_Party_Create plan;
    PartySetting& setting = plan.m_setting;
    setting.m_nType = static_cast<u8>(ERoomType::Birthday);
    setting.m_nStartTime = static_cast<u32>(world.Now()) + secondsAhead;
    // The length has to fit a rate of the table, and the first rate of the first row serves here.
    // If it were 1800, a party that starts at 5000 would end at 6800.
    setting.m_nEndTime = setting.m_nStartTime + world.Table<Config_t_partyroom>().Array[0].ListRoomRate()[0].timeliness;
    setting.m_nOwnerID = host.Id();
    return plan;
}

} // namespace

TEST_CASE("Nobody can accept what somebody has asked before blocking him")
{
    TwoPersons both("new");
    World::Player &she = both.m_she, &he = both.m_he;
    // The means for the proposal are given first, because a request refused for lack of money
    // would leave him nothing to accept.
    she.Give(eConsumeItemType::Gem, 1000);
    she.Give(eConsumeItemType::Pt, 100'000);
    GameMsg_C2S_FriendApplication friendship;
    friendship.m_RoleID = he.Id();
    REQUIRE(she.Ask(friendship));
    REQUIRE(she.Ask(GameMsg_C2S_FamilyApplication(he.Id())));
    REQUIRE(she.Ask(GameMSG_C2S_SendCoupleRequest(he.Id(), 0, "Dance with me")));
    bool isBlocked = true;
    // Both branches share the requests above and differ only in the block. The second one proves
    // that the three requests would have succeeded without it.
    SUBCASE("after it") {}
    SUBCASE("unless she has not") { isBlocked = false; }
    GameMsg_C2S_AddBlacklist block;
    block.m_nRoleID = he.Id();
    if (isBlocked)
        REQUIRE(she.Ask(block));

    GameMsg_C2S_AcceptApplication acceptance;
    acceptance.m_RoleID = she.Id();
    // The three answers are not checked here, since their outcome differs between the branches.
    // What counts is whether a friendship, a kinship and a couple have come of them.
    he.Ask(acceptance);
    he.Ask(GameMsg_C2S_ProcessFamilyApplication(she.Id()));
    he.Ask(GameMSG_C2S_ProcessLoveLetter(she.Id(), true));
    // Each comparison turns around with the branch: after a block there must be no friend, no
    // relative and no couple, and without one there must be all three.
    CHECK(he.State<World::FriendBook>().m_friends.empty() == isBlocked);
    CHECK(World::IsRelative(he, she.Id()) != isBlocked);
    CHECK((both.m_world.Get<World::Couples>().Of(he) == nullptr) == isBlocked);
}

TEST_CASE("Whoever is blocked may no longer come to a party for friends, whoever invites him")
{
    TwoPersons both("rich");
    GameMsg_C2S_Party_Create plan = PartyFor(both.m_she, 0);
    plan.m_setting.m_nAccess = EPartyAccessType::EPartyAccessType_Friend;
    // He is on the list of friends and gets in once before the block. The later refusals can
    // therefore not come from a missing invitation.
    plan.m_setting.m_setFriend = {both.m_he.Id()};
    REQUIRE(both.m_she.Ask(plan));
    GameMsg_C2S_Party_Join entry;
    entry.m_nPartyID = both.m_world.Get<World::Parties>().Of(both.m_she)->m_info.m_nPartyID;
    CHECK(both.m_he.Ask(entry));
    GameMsg_C2S_AddBlacklist block;
    bool isHerWish = true;
    SUBCASE("She has blocked him") {}
    SUBCASE("He has blocked her") { isHerWish = false; }
    // The block works in both directions, so the two branches swap who sends it and whom it names.
    block.m_nRoleID = (isHerWish ? both.m_he : both.m_she).Id();
    REQUIRE((isHerWish ? both.m_she : both.m_he).Ask(block));
    CHECK_FALSE(both.m_he.Ask(entry));

    REQUIRE(both.m_she.Ask(entry));
    both.m_world.Step();
    // A resident is brought into the host's room to invite him in her place. The guest has blocked
    // nobody, so a refusal can only come from what is between him and the host.
    World::Rooms& rooms = both.m_world.Get<World::Rooms>();
    World::Player& guest = *both.m_world.Residents().front();
    rooms.Leave(both.m_he); // Of whoever is aboard already, the party asks nothing.
    rooms.Leave(guest);
    rooms.Join(*rooms.Of(both.m_she), guest);
    GameMsg_C2S_Party_InviteRole invitation;
    invitation.mInviteList = {both.m_he.Id()};
    REQUIRE(guest.Ask(invitation));
    CHECK_FALSE(both.m_he.Ask(entry));

    GameMsg_C2S_Party_Set end;
    end.m_bCancel = true;
    REQUIRE(both.m_she.Ask(end));
    // Now a third person gives the party. The plan still names her as the owner, so her relation
    // to him has to count and not that of the giver.
    World::Player& giver = both.m_world.Prepare("new", "secret1"); // Both are friends of hers.
    giver.Give(eConsumeItemType::Gem, 10'000);
    REQUIRE(giver.Ask(plan));
    // This is a new party with a number of its own. With the old number he would be refused merely
    // because that party is over.
    entry.m_nPartyID = both.m_world.Get<World::Parties>().Of(both.m_she)->m_info.m_nPartyID;
    CHECK_FALSE(both.m_he.Ask(entry));
}

TEST_CASE("Whoever takes a resident's place finds what the couple has, and after a divorce neither hears of the babies")
{
    InGame game("rich");
    World::Nursery& nursery = game.GetWorld().Get<World::Nursery>();
    World::Couples& couples = game.GetWorld().Get<World::Couples>();
    const ClientData::ClientBaby& known = ClientData::ClientBaby::Singleton();
    // The intimacy is raised while a resident is still her partner, so that the value is one which
    // the husband can only have by taking over this very couple.
    couples.AddIntimacy(game.Me(), 5000);
    const i32 intimacy = couples.Of(game.Me())->m_info.m_nIntimacy;
    BabyInfo& child = nursery.Require(game.Me()).m_babies.front();
    const u32 id = child.m_nID;
    // The lesson is set to end in a minute, which is after the divorce. It is the late event that
    // must not bring the baby back to her client.
    child.m_mapAbility[EBabyAbilityType::EBabyAbilityType_Motion].m_nFinishTime = game.GetWorld().Now() + 60;
    World::Player& husband = game.GetWorld().Prepare("richboy", "secret1");
    game.Wait(2);
    // The world and the client are checked separately: the client has to learn of the new partner,
    // too, and must not go on showing the resident as her lover.
    CHECK(couples.PartnerOf(game.Me()) == &husband);
    CHECK(ClientFriend::Singleton().LoverFriend->m_RoleID == husband.Id());
    CHECK(couples.Of(husband)->m_info.m_nIntimacy == intimacy);
    CHECK(nursery.Require(husband).Find(id));
    CHECK(known.FindBaby(id));
    CHECK_FALSE(ClientCouple::Singleton().UsedCoupleActions().empty());

    REQUIRE(husband.Ask(GameMsg_C2S_ApplyForDivorce()));
    // The divorce is already done when her request comes. It succeeds because its aim is reached.
    CHECK(game.Me().Ask(GameMsg_C2S_ApplyForDivorce())); // She wanted the same.
    game.Wait(2);
    CHECK_FALSE(known.FindBaby(id));
    CHECK(ClientCouple::Singleton().UsedCoupleActions().empty()); // The next partner does not get their poses.
    // The finish time was set 60 seconds after an earlier moment, so going on by 60 from now is
    // certain to pass it.
    game.GetWorld().SetTime(game.GetWorld().Now() + 60); // The child's lesson ends.
    game.Wait(2);
    CHECK_FALSE(known.FindBaby(id));
}

TEST_CASE("Veterans are married to each other, in whichever order they come, and the residents are single again")
{
    using Accounts = std::vector<const char*>;
    const Game game;
    // In the first order both women come before the men, in the second both men do. A newcomer
    // whose partner is not there yet must not end up with the other veteran's for good.
    for (const Accounts& accounts : {Accounts{"rich", "new", "richboy", "newboy"}, {"richboy", "newboy", "rich", "new"}}) {
        World::DemoWorld world({.m_content = DemoContent::Folder(), .m_time = InGame::kStartTime});
        World::Couples& couples = world.Get<World::Couples>();
        for (const std::string account : accounts) {
            World::Player& player = world.Prepare(account, "secret1");
            // The accounts "new" and "newboy" would come without a partner, so they are furnished
            // like the rich ones to have two couples of veterans.
            if (account.starts_with("new"))
                couples.Prepare(player, World::Preset::Rich);
            // Already on arrival each of them has a partner, also the first one, for whom only a
            // resident is there.
            CHECK(couples.PartnerOf(player));
        }
        for (World::Player* player : world.Players()) {
            const World::Player* partner = couples.PartnerOf(*player);
            // In the end no couple may mix a resident with a player. A resident who has lost the
            // partner to a veteran must have taken off the ring as well, which is what 0 stands
            // for.
            CHECK((!partner || partner->IsResident() == player->IsResident()));
            CHECK((partner || player->State<World::RingBox>().m_worn == 0));
        }
    }
}

TEST_CASE("What both parents do for a baby at the same moment is done once, and only the first one pays")
{
    TwoPersons both("new");
    both.m_world.Get<World::Couples>().Join(both.m_she, both.m_he);
    World::Nursery& nursery = both.m_world.Get<World::Nursery>();
    nursery.OnEnter(both.m_she);
    const std::vector<BabyInfo>& babies = nursery.Require(both.m_she).m_babies;
    // She asks first and he second, and a refusal of her request would keep his from being sent.
    // Each line below thus checks that his late request is accepted as well.
    const auto bothAsk = [&](const auto& request) { return both.m_she.Ask(request) && both.m_he.Ask(request); };
    for (World::Player* parent : {&both.m_she, &both.m_he}) {
        // Both can afford everything twice. If his request were carried out instead of being
        // recognised as done, it would show in a second child or in his purse.
        parent->Give(126); // It would pay for a second child.
        parent->Give(eConsumeItemType::Gem, 1000);
        parent->Give(eConsumeItemType::Pt, 10'000);
    }
    // This is a reference, so the comparison further down sees his purse as it is then. The pair
    // holds the amounts from before the first request, after the gifts.
    const RoleAttribute& his = both.m_he.Role();
    const std::pair before(his.m_nGem, his.m_nPt);
    CHECK(bothAsk(GameMsg_C2S_BabyBreed()));
    REQUIRE(babies.size() == 1);
    const u32 id = babies[0].m_nID;
    CHECK(bothAsk(GameMsg_C2S_BabyBreedSpeed(id)));
    CHECK(bothAsk(GameMsg_C2S_BabyBorn(id)));
    CHECK(babies[0].EnumStage() == BabyInfo::Stage::Baby);
    // The same name from both is one wish. Two different names are not, so his "Max" is refused
    // right after her "Zoe".
    CHECK(bothAsk(GameMsg_C2S_BabyChangeName(id, "Pip")));
    CHECK(both.m_she.Ask(GameMsg_C2S_BabyChangeName(id, "Zoe")));
    CHECK_FALSE(both.m_he.Ask(GameMsg_C2S_BabyChangeName(id, "Max")));
    // The flag true sends the baby away and false takes that back, and both have to work twice in
    // a row.
    CHECK(bothAsk(GameMsg_C2S_BabyForget(id, true)));
    CHECK(bothAsk(GameMsg_C2S_BabyForget(id, false)));
    // The comparison has to come before the last change of name, which is no repetition of hers
    // and therefore not covered by the promise that he pays nothing.
    CHECK(std::pair(his.m_nGem, his.m_nPt) == before);
    both.m_world.SetTime(both.m_world.Now() + 3); // Now he has read her name for it.
    CHECK(both.m_he.Ask(GameMsg_C2S_BabyChangeName(id, "Max")));
}

TEST_CASE("Nobody sends a child on a journey that has left for good during the last one")
{
    constexpr u32 kFood = 28501;
    TwoPersons both("rich");
    World::Nursery& nursery = both.m_world.Get<World::Nursery>();
    nursery.OnEnter(both.m_she);
    const std::vector<BabyInfo>& babies = nursery.Require(both.m_he).m_babies;
    const u32 child = babies[0].m_nID;
    REQUIRE(both.m_he.Ask(GameMsg_C2S_BabyForget(child, true)));
    // The journey starts one second before the farewell becomes final, the last moment at which
    // the baby is still there. It is thus on its way when its time runs out.
    both.m_world.SetTime(babies[0].m_nForgetTime - 1);
    REQUIRE(both.m_he.Ask(GameMsg_C2S_BabyTravel(child, {kFood})));
    both.m_world.SetTime(babies[0].m_nForgetTime);
    // The baby is removed by the step and not by setting the clock. Only after that does her
    // request name a child that is no longer in the nursery.
    both.m_world.Step();
    REQUIRE(std::ranges::count(babies, child, &BabyInfo::m_nID) == 0);
    CHECK_FALSE(both.m_she.Ask(GameMsg_C2S_BabyTravel(child, {kFood})));
}

TEST_CASE("Whoever sends a child on a journey right after the partner keeps the bag that she has packed, and reads one tip")
{
    constexpr u32 kFood = 28501;
    InGame game("rich");
    World::Player& husband = game.GetWorld().Prepare("richboy", "secret1");
    game.Wait(2);
    const u32 child = game.GetWorld().Get<World::Nursery>().Require(husband).m_babies[0].m_nID;
    // Her food is counted before either request. The journey is paid from his bag, and her later
    // request must leave hers as it was.
    const u64 food = game.Me().Count(kFood);
    REQUIRE(husband.Ask(GameMsg_C2S_BabyTravel(child, {kFood})));
    // No frame has passed since his request, so her client still believes the child to be at home
    // and sends the journey in earnest.
    ClientData::ClientBaby::Singleton().StartTravel(child, {kFood});
    game.ReadKey("您的宝宝开始旅行啦~");
    game.Frames(5);
    // The same tip is read again after some frames, so no message about her late request may have
    // taken its place.
    game.ReadKey("您的宝宝开始旅行啦~");
    CHECK(game.Me().Count(kFood) == food);
}

TEST_CASE("Whoever reaches for a baby right after the partner reads so, and can take the one that he has put down")
{
    InGame game("rich");
    World::Player& husband = game.GetWorld().Prepare("richboy", "secret1");
    game.Wait(2);
    const std::vector<BabyInfo>& babies = game.GetWorld().Get<World::Nursery>().Require(husband).m_babies;
    REQUIRE(husband.Ask(GameMsg_C2S_BabyCarry(babies[0].m_nID, true)));
    // Her client has not heard yet that he carries the baby, so it lets her try. The refusal
    // arrives as the number of kDoneByPartner, which the client turns into a sentence.
    ClientData::ClientBaby::Singleton().Carry(babies[0].m_nID, true);
    game.ReadKey(std::to_string(World::kDoneByPartner));
    // One person carries one baby at a time, so taking up the second puts down the first. The
    // client has to hear of that as well, or it would show the first one as taken.
    REQUIRE(husband.Ask(GameMsg_C2S_BabyCarry(babies[1].m_nID, true)));
    game.Frames(3);
    CHECK(ClientData::ClientBaby::Singleton().FindBaby(babies[0].m_nID)->m_nCarrierID == 0);
}

TEST_CASE("Whoever opens a fish's gift right after the partner has taken it reads so")
{
    InGame game("rich");
    World::Player& husband = game.GetWorld().Prepare("richboy", "secret1");
    ClientData::ClientFish& aquarium = ClientData::ClientFish::Singleton();
    // The fish have to be known to the client before one can be chosen, hence the request and the
    // frames.
    aquarium.GetSelfAquariumInfo();
    game.Frames(3);
    GameMsg_C2S_Collect visit;
    visit.m_nFamilyID = game.Me().Id();
    // The loop ends with the last fish that carries a gift. The visit names her family, because
    // the husband collects from her aquarium.
    for (const auto& [id, fish] : aquarium.MyAquariumFishDir())
        if (!fish.m_listDrop.empty())
            visit.m_nFishID = id;
    REQUIRE(husband.Ask(visit));
    // Her client still shows the gift, as no frame has passed since he took it.
    aquarium.SendFishReward(visit.m_nFishID);
    game.ReadKey(std::to_string(World::kDoneByMember));
}

TEST_CASE("What two officers of a group decide at the same moment succeeds for both")
{
    TwoPersons both("rich");
    World::Player& leader = *both.m_world.FindPlayer("Saffron");
    // She decides first, the leader second. He must get a yes although the decision has already
    // been carried out.
    const auto bothAsk = [&](const auto& request) { return both.m_she.Ask(request) && leader.Ask(request); };
    GameMsg_C2S_DanceGroup_ReplyApply answer;
    answer.m_nRoleID = both.m_world.FindPlayer("Ivy")->Id();
    CHECK(bothAsk(answer));
    // The two applicants are answered differently: the first with the flag left as it is by
    // default, the second with a clear yes. Both answers have to bear repetition.
    answer.m_nRoleID = both.m_world.FindPlayer("小雨")->Id();
    answer.m_bAllow = true;
    CHECK(bothAsk(answer));
    GameMsg_C2S_DanceGroup_KickMember removal;
    removal.m_nKickedRoleID = answer.m_nRoleID;
    CHECK(bothAsk(removal));
    // The same yes succeeded twice above, but since then the member has been removed. A repeated
    // answer counts as done only while its result still stands.
    CHECK_FALSE(leader.Ask(answer));

    GameMsg_C2S_DanceGroup_UpdateTitle role;
    // The title has a single place. The second request must find that Orion already holds it, and
    // must not be refused because the title is full.
    role.m_title = {.m_nID = kOwnTitle, .m_nCount = 1};
    REQUIRE(leader.Ask(role));
    GameMsg_C2S_DanceGroup_AssignTitle promotion;
    promotion.m_nRoleId = both.m_world.FindPlayer("Orion")->Id();
    for (const u32 title : {kMemberTitle, kOwnTitle}) {
        promotion.m_nTitleId = title;
        CHECK(bothAsk(promotion));
    }

    // Only the leader gets the stones, so that his count shows whether his late request has cost
    // something. She has asked for the upgrade first, and his 20 stones must still be there.
    constexpr u32 kStone = 28601, kPearl = 108;
    leader.Give(kStone, 20);
    leader.Give(kPearl, 99);
    GameMsg_C2S_God_AddExp offering;
    offering.itemId = kPearl;
    offering.itemCount = 99;
    REQUIRE(leader.Ask(offering)); // The god grows up.
    CHECK(bothAsk(GameMsg_C2S_God_Upgrade()));
    CHECK(leader.Count(kStone) == 20);
}

TEST_CASE("Of two officers who give their group different names or announcements at once, the first one does, and only he pays")
{
    TwoPersons both("rich");
    World::Player& leader = *both.m_world.FindPlayer("Saffron");
    GameMsg_C2S_DanceGroup_UpdateTitle role;
    // The mask ~0u sets all bits of the rights. Thus a refusal further down is due to the other
    // officer's decision and not to a missing right.
    role.m_title = {.m_nID = kOwnTitle, .m_nCount = 5, .m_nRight = ~0u};
    GameMsg_C2S_DanceGroup_AssignTitle promotion;
    promotion.m_nRoleId = both.m_she.Id();
    promotion.m_nTitleId = kOwnTitle;
    REQUIRE(leader.Ask(role));
    REQUIRE(leader.Ask(promotion));
    leader.Give(eConsumeItemType::Gem, 1000);
    // Her gems are counted before the first request, since neither the repeated name nor the
    // refused one may cost her anything.
    const u32 gems = both.m_she.Role().m_nGem;
    GameMsg_C2S_DanceGroup_Rename name;
    name.m_strNewName = "Night Birds";
    CHECK(leader.Ask(name));
    // The same name is the same wish and succeeds for free. Another name would overrule what the
    // leader has just paid for, so it is refused for the moment.
    CHECK(both.m_she.Ask(name));
    name.m_strNewName = "Early Owls";
    CHECK_FALSE(both.m_she.Ask(name));
    CHECK(both.m_she.Info().m_strDanceGroupName == "Night Birds");
    CHECK(both.m_she.Role().m_nGem == gems);
    GameMsg_C2S_DanceGroup_UpdateAnnouncement news;
    news.m_strAnnouncement = "Tonight at eight";
    // Announcements follow the same rule, although here only the different text is tried.
    CHECK(leader.Ask(news));
    news.m_strAnnouncement = "Tonight at nine";
    CHECK_FALSE(both.m_she.Ask(news));
}

TEST_CASE("What two want of each other at the same moment succeeds for both")
{
    using World::Player;
    // A wish has the same signature for both directions, so the loop can ask it for her and then,
    // with the persons swapped, for him. The lambdas capture nothing and therefore turn into plain
    // function pointers, which a constexpr table can hold.
    struct Wish {
        const char* m_name;
        bool (*m_ask)(Player& one, Player& other);
    };
    // The order of the table matters: an entry builds on what earlier ones have brought about.
    // There is no yes without an application, no wedding without a couple, and parting has to come
    // last.
    static constexpr Wish kWishes[] = {
        {"to be friends",
            [](Player& one, Player& other) {
                GameMsg_C2S_FriendApplication application;
                application.m_RoleID = other.Id();
                return one.Ask(application);
            }},
        {"to say yes",
            [](Player& one, Player& other) {
                GameMsg_C2S_AcceptApplication acceptance;
                acceptance.m_RoleID = other.Id();
                // For the second person the application is already settled by the first. The
                // request must succeed all the same, and the friend must really be in the book.
                return one.Ask(acceptance) && one.State<World::FriendBook>().m_friends.contains(other.Id());
            }},
        {"to be relatives", [](Player& one, Player& other) { return one.Ask(GameMsg_C2S_FamilyApplication(other.Id())); }},
        {"to be welcome",
            [](Player& one, Player& other) {
                return one.Ask(GameMsg_C2S_ProcessFamilyApplication(other.Id())) && World::IsRelative(one, other.Id());
            }},
        {"to be strangers again", [](Player& one, Player& other) { return one.Ask(GameMsg_C2S_DeleteFamilyMember(other.Id())); }},
        {"to be a couple",
            [](Player& one, Player& other) {
                one.Give(eConsumeItemType::Gem, 1000);
                one.Give(eConsumeItemType::Pt, 100'000);
                return one.Ask(GameMSG_C2S_SendCoupleRequest(other.Id(), 0, "Dance with me"));
            }},
        {"to accept",
            [](Player& one, Player& other) {
                // The answer of the request is ignored here. What decides is that the two are
                // partners afterwards, whichever of the two letters has led to it.
                one.Ask(GameMSG_C2S_ProcessLoveLetter(other.Id(), true));
                return one.GetWorld().Get<World::Couples>().PartnerOf(one) == &other;
            }},
        {"a wedding",
            [](Player& one, Player& other) {
                constexpr u32 kRing = 24001;
                // The ring and the intimacy are set directly, since earning 20,000 would be a test
                // of its own.
                one.Wear({kRing});
                one.GetWorld().Get<World::Couples>().Of(one)->m_info.m_nIntimacy = 20'000;
                GameMsg_C2S_EnterLobby lobby;
                lobby.m_nRoomType = ERoomType::MarryRoom;
                one.Ask(lobby);
                GameMsg_C2S_CreateRoom garden;
                garden.m_info.m_strName = "Our day";
                garden.m_info.m_nScene = 501;
                const bool isOpen = one.Ask(garden);
                World::Rooms& rooms = one.GetWorld().Get<World::Rooms>();
                // When she asks, he may still be without a room. When he asks, her garden is
                // already open, and his request must bring both into one room instead of opening a
                // second.
                return isOpen && (!rooms.Of(other) || rooms.Of(other) == rooms.Of(one));
            }},
        {"to part", [](Player& one, Player& other) { return one.Ask(GameMsg_C2S_CoupleSeparateRequest(other.Id())); }},
    };
    TwoPersons both("new");
    // She always goes first and he follows at the same moment of the world's time, so the second
    // check is the one that meets a settled matter.
    for (const Wish& wish : kWishes) {
        CAPTURE(wish.m_name);
        CHECK(wish.m_ask(both.m_she, both.m_he));
        CHECK(wish.m_ask(both.m_he, both.m_she));
    }
}

TEST_CASE("What a dead link swallows waits for the player's return, and what has arrived is not told again")
{
    InGame game("rich");
    World::Player &she = game.Me(), &husband = game.GetWorld().Prepare("richboy", "secret1");
    game.Wait(2);
    // The number is taken before anything happens, because the rich account may already have
    // mails.
    const std::size_t mails = she.State<World::Mailbox>().m_mails.size();
    bool isDead = false;
    SUBCASE("her link is dead") { isDead = true; }
    SUBCASE("her link is well") {}
    if (isDead)
        game.GetWorld().Game().Sessions().back()->Die();
    // With a dead link the world still takes her for present. The line and the news of the divorce
    // are thus sent to somebody who will not get them.
    Whisper(husband, she, "I'm leaving.");
    REQUIRE(husband.Ask(GameMsg_C2S_ApplyForDivorce()));
    if (isDead)
        game.Until("the end of her patience", [&] { return !she.IsOnline(); });
    else
        game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Reconnect();
    game.Wait(2);
    // The bool counts as 0 or 1: a mail is added only if the link was dead. The chat must hold
    // exactly one line in both branches, neither lost nor doubled by the reconnection.
    CHECK(she.State<World::Mailbox>().m_mails.size() == mails + isDead);
    CHECK(ClientChat::Singleton().GetPrivChatInfoByID(husband.Id())->m_ListChat.size() == 1);
}

TEST_CASE("Whoever is away finds a mail about what he could not look up")
{
    TwoPersons both("rich");
    World::Player &she = both.m_she, &he = both.m_he;
    const auto newest = [&] { return he.State<World::Mailbox>().m_mails.back().m_strContent; };
    // Looks for the enumerator's number plus one, so an enumerator with the value 4 would be
    // sought as "5" in the text of the mail.
    const auto sentence = [](World::MailAbout news) { return std::to_string(static_cast<u32>(news) + 1); };

    GameMSG_C2S_SendPresent rose;
    rose.ReceiverID = he.Id();
    rose.PresentID = both.m_world.Table<Config_t_present>().FirstRow()->f_PresentId;
    rose.Count = 2;
    // Two presents of two pieces each are sent in this test, so four pieces are given at once. The
    // second one must not fail for want of goods.
    she.Give(both.m_world.Table<Config_t_present>().FirstRow()->f_ItemID, 4);
    REQUIRE(she.Ask(rose));
    both.m_world.Step();
    CHECK(newest().find(sentence(World::MailAbout::Present)) != std::string::npos);

    REQUIRE(she.Ask(GameMsg_C2S_ApplyForDivorce()));
    CHECK(newest().find(sentence(World::MailAbout::EndOfRelationship)) != std::string::npos);

    GameMsg_C2S_AddBlacklist block;
    block.m_nRoleID = she.Id();
    REQUIRE(he.Ask(block));
    REQUIRE(she.Ask(rose));
    both.m_world.Step();
    // She is blocked now, and her present may still be sent but is no longer announced. The newest
    // mail is therefore the one about the divorce, as before.
    CHECK(newest().find(sentence(World::MailAbout::EndOfRelationship)) != std::string::npos);
}

TEST_CASE("Whoever is given a party finds a mail, also if her client shows no invitation during a song")
{
    InGame game("new");
    // Giver and owner differ here: the rich account asks, while the plan names the player at the
    // client as the host.
    REQUIRE(game.GetWorld().Prepare("rich", "secret1").Ask(PartyFor(game.Me(), 3600)));
    CHECK(game.Me().State<World::Mailbox>().m_mails.back().m_strContent.find("Aurelia") != std::string::npos);
}

TEST_CASE("Whoever gives many presents cannot fill the box, and tells other news all the same")
{
    TwoPersons both("rich");
    const std::vector<CMailInfo>& mails = both.m_he.State<World::Mailbox>().m_mails;
    const std::size_t before = mails.size();
    // Of the 25 presents only 20 are told by mail. This holds for presents from one giver, and the
    // party planned afterwards still adds the 21st mail.
    for (int i = 0; i < 25; ++i)
        World::GivePresent(both.m_she, both.m_he, {{127, 1}});
    CHECK(mails.size() == before + 20);
    REQUIRE(both.m_she.Ask(PartyFor(both.m_he, 3600)));
    CHECK(mails.size() == before + 21);
}

TEST_CASE("Whoever lets a baby go tells the partner while he can still keep it")
{
    TwoPersons both("rich");
    World::Nursery& nursery = both.m_world.Get<World::Nursery>();
    nursery.OnEnter(both.m_she);
    // This is a copy, so the name and the number stay at hand whatever the request does to the
    // baby in the nursery.
    const BabyInfo baby = nursery.Require(both.m_she).m_babies.front();
    SUBCASE("They talk to each other") {}
    // A block silences news about presents, but not this one. He has to learn of it, or he would
    // lose the baby without a chance to object.
    SUBCASE("He has blocked her") { both.m_he.State<World::FriendBook>().m_blocked = {both.m_she.Id()}; }
    REQUIRE(both.m_she.Ask(GameMsg_C2S_BabyForget(baby.m_nID, true)));
    CHECK(both.m_he.State<World::Mailbox>().m_mails.back().m_strContent.find(baby.m_strName) != std::string::npos);
    // The flag false takes her farewell back, which he may do as a parent without asking her.
    CHECK(both.m_he.Ask(GameMsg_C2S_BabyForget(baby.m_nID, false)));
}

TEST_CASE("One mail tells who has sent something from the mall, however much it is")
{
    TwoPersons both("rich");
    GameMsg_C2S_Mall_Send present;
    present.m_nTargetRoleID = both.m_he.Id();
    const std::vector<CMailInfo>& mails = both.m_he.State<World::Mailbox>().m_mails;
    // The list is not emptied between the rounds. The first time it holds one item, which the mail
    // calls by its name, and the second time it holds two, of which the mail gives the number in
    // quotes.
    for (const auto& [item, what] : {std::pair(127u, "@@Item127"), std::pair(128u, "\"2\"")}) {
        const std::size_t before = mails.size();
        present.m_listItems.push_back({item, 1, {}, ePriceType::ePriceType_Permanent, 20});
        REQUIRE(both.m_she.Ask(present));
        // The mail belongs to the whole delivery, so two items also raise the count by one.
        CHECK(mails.size() == before + 1);
        for (const std::string_view word : {std::string_view(both.m_she.Name()), std::string_view(what)})
            CHECK(mails.back().m_strContent.find(word) != std::string::npos);
    }
}

TEST_CASE("A new name reaches the partner, the friends, the group and the chat, and after the divorce the church")
{
    InGame game("rich");
    World::Player& husband = game.GetWorld().Prepare("richboy", "secret1");
    GameMsg_C2S_FriendApplication application;
    application.m_RoleID = husband.Id();
    game.Me().Ask(application);
    GameMsg_C2S_AcceptApplication acceptance;
    acceptance.m_RoleID = game.Me().Id();
    husband.Ask(acceptance);
    // He leads a group of his own and has to dissolve it before he can apply to hers.
    husband.Ask(GameMsg_C2S_DanceGroup_Dismiss());
    GameMsg_C2S_DanceGroup_Apply entry;
    entry.m_nDanceGroupID = game.Me().Info().m_nDanceGroupId;
    husband.Ask(entry);
    GameMsg_C2S_DanceGroup_ReplyApply welcome;
    welcome.m_nRoleID = husband.Id();
    welcome.m_bAllow = true;
    game.Me().Ask(welcome);
    // The chat begins under the old name. The line after the change shows that the client renames
    // the partner in the existing chat.
    Whisper(husband, game.Me(), "I have a new name!");
    game.Frames(3);
    Rename(husband, "Gus");
    Whisper(husband, game.Me(), "Do you like it?");
    game.Wait(2);
    CHECK(ClientChat::Singleton().GetPrivChatInfoByID(husband.Id())->m_partner.roleName == "Gus");
    CHECK(ClientCouple::Singleton().CoupleName() == "Gus");
    CHECK(ClientFriend::Singleton().GetFriend(husband.Id())->m_Name == "Gus");
    CHECK(ClientDanceRegiment::Singleton().GetMember(husband.Id())->m_strName == "Gus");
    Rename(game.Me(), "Gia");
    game.Wait(2);
    CHECK(ClientDanceRegiment::Singleton().GetMember(game.Me().Id())->m_strName == "Gia");
    // Her own name is checked in the idol group as well, which keeps its members apart from the
    // dance group.
    CHECK(ClientIdol::Singleton().m_groupInfo->Member(game.Me().Id())->name() == "Gia");
    husband.Ask(GameMsg_C2S_SetHideVIP(true));
    game.Wait(2);
    CHECK(ClientDanceRegiment::Singleton().GetMember(husband.Id())->m_bHideVIP);
    // What the client is told anew on the other line must carry the new name, too, and not the one
    // under which the couple was formed.
    game.GetWorld().MoveToLine(game.Me(), 2); // It sends everything anew.
    game.Frames(3);
    CHECK(ClientCouple::Singleton().CoupleName() == "Gus");
    REQUIRE(husband.Ask(GameMsg_C2S_ApplyForDivorce()));
    Rename(husband, "Leo");
    game.Frames(3);
    // After the divorce he is no partner any more, so the stored name is read directly. It has to
    // follow the change that came after the end of the marriage.
    CHECK(ClientCouple::Singleton().coupleName == "Leo");
}

TEST_CASE("Who writes much to somebody who is away pushes out only what he has written himself")
{
    // The function is run on the player before her client is looked at, so the lines are waiting
    // when she arrives. One resident writes a single line and another one 200.
    InGame game("new", [](World::Player& me) {
        const std::vector<World::Player*> writers = me.GetWorld().Residents();
        Whisper(*writers[0], me, "Call me");
        for (int line = 0; line < 200; ++line)
            Whisper(*writers[1], me, Format("Line {0}", line));
    });
    game.Frames(3);
    const auto linesOf = [&](std::size_t writer) {
        const auto chat = ClientChat::Singleton().GetPrivChatInfoByID(game.Resident(writer).Id());
        // Without a chat the answer is 0 instead of a crash, so a lost conversation shows up as a
        // wrong number in the check.
        return chat ? chat->m_ListChat.size() : 0;
    };
    // The single line is the oldest of the 201 and would be the first to go if the limit applied
    // to the reader's whole box. The talkative one may lose lines, and only more than 50 are asked
    // for.
    CHECK(linesOf(0) == 1);
    CHECK(linesOf(1) > 50);
}

TEST_CASE("What nobody has won of a party's pot goes back to those who have filled it")
{
    TwoPersons both("rich");
    World::Player &giver = both.m_she, &host = both.m_he;
    // Both purses are noted before the party is planned, since the end of the test compares them
    // with the full amounts and not with a part.
    const u32 hers = giver.Role().m_nGold, his = host.Role().m_nGold;
    GameMsg_C2S_Party_Create gift = PartyFor(host, 3600);
    gift.m_setting.m_nGold = 3000;
    REQUIRE(giver.Ask(gift));
    GameMsg_C2S_Party_Storage more;
    more.m_storage.m_nGold = 500;
    REQUIRE(host.Ask(more));
    CHECK(host.Role().m_nGold == his - 500);
    // The refused delay comes first, so that it also shows in the final sums if it has taken money
    // or spoilt the pot.
    for (const u32 days : {4, 1}) { // No party can be planned so far ahead as the first of them.
        GameMsg_C2S_Party_Set delay;
        delay.m_setting = gift.m_setting;
        // The pot now holds 3000 from the giver and 500 from the host. The changed plan names
        // these 3500, so it moves the date and leaves the pot alone.
        delay.m_setting.m_nGold += 500;
        delay.m_setting.m_nStartTime += days * 86400;
        delay.m_setting.m_nEndTime += days * 86400;
        CHECK(host.Ask(delay) == (days == 1));
    }
    GameMsg_C2S_Party_Set cancellation;
    cancellation.m_bCancel = true;
    REQUIRE(host.Ask(cancellation));
    // The 3000 go back to her and the 500 to him. Returning the whole pot to the owner would leave
    // him with 3000 too much.
    CHECK(giver.Role().m_nGold == hers);
    CHECK(host.Role().m_nGold == his);
}

TEST_CASE("Each host of a party hears of the other's change, and both may call it off at the same moment")
{
    InGame game("rich");
    World::Player& husband = game.GetWorld().Prepare("richboy", "secret1");
    GameMsg_C2S_Party_Create plan = PartyFor(husband, 3600);
    // At a wedding day both partners are hosts, although only he has sent the plan and is named as
    // its owner.
    plan.m_setting.m_nType = static_cast<u8>(ERoomType::WeddingDay);
    REQUIRE(husband.Ask(plan));
    GameMsg_C2S_Party_Set change;
    change.m_setting = plan.m_setting;
    // Start and end move by the same ten minutes, so the length still fits the rate from the
    // table.
    change.m_setting.m_nStartTime += 600;
    change.m_setting.m_nEndTime += 600;
    REQUIRE(husband.Ask(change));
    game.Frames(3);
    CHECK(ClientData::ClientParty::Singleton().myPartyInfo.m_nStartTime == change.m_setting.m_nStartTime);
    change.m_bCancel = true;
    CHECK(husband.Ask(change));
    // The party is gone when she calls it off, and her request succeeds because that is what she
    // wanted.
    CHECK(game.Me().Ask(change));
}

TEST_CASE("A guest's gift goes to the hosts of the party, and to nobody else")
{
    // The share stays 0 for a birthday. For a wedding day it is half of the 50 gems that the guest
    // pays.
    u32 his = 0; // His share.
    ERoomType kind{};
    SUBCASE("A wedding day has two")
    {
        kind = ERoomType::WeddingDay;
        his = 25;
    }
    SUBCASE("A birthday has one") { kind = ERoomType::Birthday; }
    TwoPersons both("rich");
    World::Player& guest = both.m_world.Prepare("new", "secret1");
    guest.Give(eConsumeItemType::Gem, 50);
    GameMsg_C2S_Party_Create plan = PartyFor(both.m_she, 0);
    plan.m_setting.m_nType = static_cast<u8>(kind);
    REQUIRE(both.m_she.Ask(plan));
    GameMsg_C2S_Party_Join entry;
    entry.m_nPartyID = both.m_world.Get<World::Parties>().Of(both.m_she)->m_info.m_nPartyID;
    REQUIRE(guest.Ask(entry));
    both.m_world.Step();
    // The gems are noted only after the party is planned and the guest has come in, so what these
    // cost does not enter the sums.
    const u32 hers = both.m_she.Role().m_nGem, before = both.m_he.Role().m_nGem;
    GameMsg_C2S_PartyBulletScreen line;
    line.m_nType = static_cast<u8>(MallCurrencyType::MallCurrencyType_Gem);
    line.m_nCost = 50;
    line.m_strContent = "Hurray";
    REQUIRE(guest.Ask(line));
    // With two hosts she gets 50 - 25 = 25 and he gets 25. With one she gets 50 - 0 = 50 and he
    // gets nothing, although he is her husband.
    CHECK(both.m_she.Role().m_nGem == hers + 50 - his);
    CHECK(both.m_he.Role().m_nGem == before + his);
}

TEST_CASE("In a room for couples residents find a partner for everybody, and come for nobody else")
{
    for (const std::size_t persons : {1, 2})
        for (const std::size_t hosts : {0, 1, 2}) { // Residents who were there before.
            CAPTURE(persons);
            CAPTURE(hosts);
            TwoPersons both("new");
            World::Rooms& rooms = both.m_world.Get<World::Rooms>();
            World::GameRoom& room = rooms.Open(ERoomType::Normal, 10001);
            room.m_teamType = ERoomTeamType::ERoomTeamType_Couple;
            std::vector<World::Player*> dancers = both.m_world.Residents();
            dancers.resize(hosts);
            // The residents are cut down to the wanted hosts first, then both players are
            // appended, and the second cut drops him if only one person is asked for.
            dancers.insert(dancers.end(), {&both.m_she, &both.m_he});
            dancers.resize(hosts + persons);
            for (World::Player* dancer : dancers) {
                // A resident may already be in another room and has to leave it before joining
                // this one.
                rooms.Leave(*dancer);
                rooms.Join(room, *dancer);
            }
            // Time and steps go on second by second for a minute, so that residents have the
            // chance to come, and also to come in too great a number.
            for (int second = 0; second < 60; ++second) {
                both.m_world.SetTime(both.m_world.Now() + 1);
                both.m_world.Step();
            }
            // The number is rounded up to the next even one. One person and two hosts make (2 + 1
            // + 1) / 2 * 2 = 4, so one resident joins, while two persons and two hosts give 5 / 2
            // * 2 = 4, and nobody comes.
            CHECK(room.m_members.size() == (hosts + persons + 1) / 2 * 2);
        }
}
