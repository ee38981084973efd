/*
 * Follows quests from progress in the world to the reward and to what the windows tell of it:
 * daily, random, couple and main line quests. Complete advances a quest in the world's QuestArea,
 * after which ClientTask hears of it and SendMsgSubmitQuest can claim it. Replies take a few
 * frames, so tests let frames pass or wait for a sight before they check. RefuseNext and Answer
 * have to be set before the request they are meant for, which may be sent by a page as it opens.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/progress/QuestTables.h"
#include "client/core/UIFlag.h"
#include "client/core/events/Messenger.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/mall/ShoppingCartData.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/progress/tasks/TaskEvents.h"
#include "client/progress/tasks/window/UI_TaskWndNew.h"
#include "client/protocol/player/RoleRecords.h"
#include "client/protocol/progress/VIPMessages.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/settings/LanguageSetting.h"
#include "client/social/friends/ClientFriend.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemRewardQueue.h"
#include "engine/ui/UILists.h"
#include "tests/InGame.h"
#include "world/areas/progress/quests/QuestArea.h"
#include "world/areas/social/friends/FriendBook.h"
#include "world/tour/windows/NewLogin.h"

namespace {

constexpr u32 kLikeSomebody = 4005, kDanceDaily = 4001;

// Callers get a list of their own, so they can walk through it while claims and draws change the
// quests behind it.
std::vector<u32> IdsOf(const QuestList& quests)
{
    std::vector<u32> ids;
    for (const Shared<ClientQuestData>& quest : quests)
        ids.push_back(quest->QuestID());
    return ids;
}

// Reports the quest's own kind of event with the full amount it asks for. The filter keeps other
// quests that count the same event from advancing too. The quest must be in the table, and the two
// frames let the news reach the client.
void Complete(InGame& game, u32 quest)
{
    const Row<Item_t_quest> row = Config_t_quest::Singleton().GetConfig(quest);
    game.GetWorld().Get<World::QuestArea>().Advance(game.Me(), static_cast<EQuest_Complete_Type>(row->f_Event), row->f_Value,
        [&](const Item_t_quest& one) { return one.f_TaskId == quest; });
    game.Frames(2);
}

/// Claims all random quests, and lets the world offer free draws of new ones.
GameMsg_S2C_UpdateQuestDayRes ClaimRandomQuests(InGame& game)
{
    for (const u32 quest : IdsOf(ClientTask::Singleton().RandQuestList())) {
        Complete(game, quest);
        ClientTask::Singleton().SendMsgSubmitQuest(quest);
        game.Frames(3);
    }
    // The day's current values are sent back with just the number of free draws changed. The
    // message is returned so that callers can push it again or alter it.
    GameMsg_S2C_UpdateQuestDayRes day;
    day.m_nDayInfo = ClientTask::Singleton().CurrQuestDayInfo();
    day.m_nDayInfo.m_nFreeNum = 2;
    game.Push(day);
    return day;
}

} // namespace

TEST_CASE("what a player does completes a quest, whose reward is paid once, and not after a refusal")
{
    InGame game("new");
    const ClientTask& quests = ClientTask::Singleton();
    const u64 gold = game.Me().Count(eConsumeItemType::Gold);
    ClientFriend::Singleton().FriendMakeLikeOrDislike(eMakePairType::eMakePairType_Like, game.Resident(1).Id());
    game.Frames(4);
    REQUIRE(quests.GetQuestInfoById(kLikeSomebody)->IsClaimable());
    CHECK(quests.HasRewardsToReceive_ActiveTask());

    // The codes are declared before the Lifetime that holds the listener, so they are still there
    // when the listener goes.
    std::vector<u32> codes;
    Lifetime listening;
    Messenger::AddListener(MessengerEventDef::SubmitQuestRes,
        listening([&](const GameMsg_S2C_SubmitQuestRes& reply) { codes.push_back(reply.m_nMsgCode); }));
    game.RefuseNext<GameMsg_C2S_SubmitQuest>(World::kNotPossible);
    // Three claims of the same quest: the first is refused and leaves it unclaimed, the second
    // succeeds with code 0, the third comes too late. The gold and the activeness score therefore
    // rise once, by 100 and 10.
    for (const bool isClaimed : {false, true, true}) {
        ClientTask::Singleton().SendMsgSubmitQuest(kLikeSomebody);
        game.Frames(3);
        CHECK(quests.GetQuestInfoById(kLikeSomebody)->IsClaimed() == isClaimed);
    }
    CHECK(codes == std::vector<u32>{World::kNotPossible, 0, World::kAlreadyDone});
    CHECK(game.Me().Count(eConsumeItemType::Gold) == gold + 100);
    CHECK(quests.CurrQuestDayInfo().m_nActivenessScore == 10);
}

TEST_CASE("a reward is told once, also when two windows show quests")
{
    InGame game("new");
    game.Open(UIFlag::ui_seven_days_of_battle);
    Complete(game, kLikeSomebody);
    game.Open(UIFlag::ui_task, {.data = TaskExtendData{Modules::UI::UI_TaskWndNew::Active}});
    game.Touch("ui_task/m_BtnOver");
    game.UntilShown(UIFlag::ui_item_reward);
    // The reward is on screen by now. If the second window had queued it as well, it would be
    // waiting here after these frames.
    game.Frames(3);
    CHECK(Modules::UI::ItemRewardQueue::Singleton().waitToShowList.empty());
}

TEST_CASE("a script that claims a quest tells the player itself, unless he sees the quests")
{
    InGame game("new");
    // The round without a quest window has to come first, since the task window stays open after
    // the second. Each round takes a quest of its own, because a claimed one can't be claimed
    // again.
    for (const bool seesQuests : {false, true}) {
        const u32 quest = seesQuests ? kDanceDaily : kLikeSomebody;
        Complete(game, quest);
        if (seesQuests)
            game.Open(UIFlag::ui_task);
        ClientTask::Singleton().SendMsgSubmitQuest(quest);
        game.Wait(0.5);
        CHECK(Modules::UI::UIManager::IsUIShowing(UIFlag::ui_item_reward) == seesQuests);
    }
}

TEST_CASE("friends from before a quest came count for it")
{
    constexpr u32 kFiveFriends = 2012;
    InGame game("new", [](World::Player& me) {
        // The two friends are in the book before the login and no event is ever reported for them,
        // so the progress of 2 can come only from counting the book.
        me.State<World::FriendBook>().m_friends = {{901, ""}, {902, ""}};
        World::QuestLog& log = me.State<World::QuestLog>();
        log.m_quests.push_back({kFiveFriends, eQuestState::eQuestState_Accepted});
        log.m_level = 0; // So quests are given out at the login.
    });
    const Shared<ClientQuestData> quest = ClientTask::Singleton().GetQuestInfoById(kFiveFriends);
    REQUIRE(quest);
    CHECK(quest->Progress() == 2);
}

TEST_CASE("the main line goes on with each level, and leads to the first quest that can be claimed")
{
    InGame game("new");
    const ClientTask& quests = ClientTask::Singleton();
    const u32 first = Config_t_quest::Singleton().MainList().at(0)->f_TaskId, branch = 2001;
    // Zero means that no quest can be claimed.
    CHECK(quests.CalMinIndexHadReward() == 0);
    Complete(game, branch);
    // A branch quest is found as long as nothing on the main line can be claimed; once the first
    // main quest is complete it goes before the branch. The mark for the first quest is already
    // set by the branch alone.
    CHECK(quests.CalMinIndexHadReward() == branch);
    CHECK(quests.HadKeyResPoint(first));
    Complete(game, first);
    CHECK(quests.CalMinIndexHadReward() == first);

    // The quests of the main line have consecutive ids here. The next one is unknown to the client
    // until the experience lifts the player to its level, so the lookup gives null up to then.
    CHECK(!quests.GetQuestInfoById(first + 1));
    game.Me().Give(eConsumeItemType::Exp, 5000); // A dance does so when its song ends.
    game.Until("the next quest", [&] { return bool(quests.GetQuestInfoById(first + 1)); });
    CHECK(quests.GetQuestInfoById(first + 1)->EState() == eQuestState::eQuestState_Accepted);
    CHECK(quests.GetQuestRewardById(first + 1).back()->MatureTimestamp() == 7 * 24 * 3600); // It promises a blouse for a week.
}

TEST_CASE("what a player has done before a quest of the main line comes counts for it")
{
    InGame game("new");
    const Rows<Item_t_quest>& line = Config_t_quest::Singleton().MainList();
    // The event is reported while the second quest is not yet given out, unlike in Complete, where
    // the quest is already there. One event suffices, so the quest must arrive ready to be
    // claimed.
    game.GetWorld().Get<World::QuestArea>().Advance(game.Me(), static_cast<EQuest_Complete_Type>(line.at(1)->f_Event));
    game.Me().Give(eConsumeItemType::Exp, 5000);
    game.Until("the next quest", [&] { return bool(ClientTask::Singleton().GetQuestInfoById(line.at(1)->f_TaskId)); });
    CHECK(ClientTask::Singleton().GetQuestInfoById(line.at(1)->f_TaskId)->IsClaimable());
}

TEST_CASE("each thing in the mall's cart counts for the quests, and a saved outfit is a change of clothes")
{
    constexpr u32 kBuyThree = 6108, kChangeOutfit = 4007;
    constexpr auto kCart = Modules::UI::OpenShoppingCartType::OpenShoppingCart;
    InGame game("new", [](World::Player& me) { me.Role().m_nGem = 3000; });
    const ClientMall& mall = ClientMall::Singleton();
    // Three goods go into one cart and are bought with one call, yet the quest that asks for three
    // must count each of them.
    for (const u32 goods : {52003, 53003, 54003})
        Modules::UI::ShoppingCartData::Singleton().AddInShoppingCart(mall.GetGoodsByID(goods), ePriceType::ePriceType_SevenDay);
    ClientMall::Singleton().Buy(kCart, {});
    ClientClothGroups::Singleton().SelectClothGroup(1);
    game.Frames(3);
    for (const u32 quest : {kBuyThree, kChangeOutfit})
        CHECK(ClientTask::Singleton().GetQuestInfoById(quest)->IsClaimable());
}

TEST_CASE("a draw replaces the random quests, and each further one of the day costs more")
{
    InGame game("rich");
    ClientTask& quests = ClientTask::Singleton();
    // The price doubles with each paid draw. Every round first claims what the last draw brought,
    // so that the list is finished before it is replaced.
    for (const u32 price : {10, 20, 40}) {
        for (const u32 quest : IdsOf(quests.RandQuestList())) {
            Complete(game, quest);
            quests.SendMsgSubmitQuest(quest);
            game.Frames(3);
        }
        CHECK(quests.IsAllRandomQuestGotReward());
        REQUIRE(quests.ResetRandQuestCostDemCount() == static_cast<i32>(price));
        // Counted after the claims, so that gems among their rewards can't blur the price of the
        // draw.
        const u64 before = game.Me().Count(eConsumeItemType::Gem);
        quests.SendMsgRandQuest();
        game.Frames(3);
        CHECK(before - game.Me().Count(eConsumeItemType::Gem) == price);
        CHECK(quests.RandQuestList().size() == 4);
        CHECK(!quests.IsAllRandomQuestGotReward());
    }
}

TEST_CASE("a couple that has all of the best quests is told why there is no better one")
{
    InGame game("rich");
    game.Open(UIFlag::ui_task);
    ClientTask& quests = ClientTask::Singleton();
    quests.SendMsgRandomCoupleQuest();
    game.Until("the couple's quests", [&] { return !quests.CoupleQuestList().empty(); });
    // The code is empty until the first reply comes. The loop treats that like a success and goes
    // on.
    std::optional<u32> code;
    Lifetime listening;
    Messenger::AddListener(MessengerEventDef::RefreshCoupleQuestRes,
        listening([&](const GameMsg_S2C_RefreshCoupleQuestRes& reply) { code = reply.m_nMsgCode; }));
    // How many refreshes it takes to reach the best quests is left to chance, so the loop ends at
    // the first refusal and gives up after 20 tries.
    for (int i = 0; i < 20 && code.value_or(0) == 0; ++i) {
        GameMsg_C2S_RefreshCoupleQuest wish;
        // Read anew in each round, because a refresh may have put another quest in front.
        wish.m_nQuestID = quests.CoupleQuestList().front()->QuestID();
        wish.m_bMaxQuality = true;
        // Refilled each time, so that a refusal can't come from a lack of gems.
        game.Me().Role().m_nGem = 10000;
        quests.SendMsgRefreshCoupleQuest(wish);
        game.Frames(3);
    }
    CHECK(code == World::kAlreadyDone);
    game.ReadKey(std::to_string(World::kAlreadyDone));
}

TEST_CASE("claimable quests come first and claimed ones last")
{
    InGame game("new");
    Complete(game, 4003);
    Complete(game, kDanceDaily);
    Complete(game, 4002);
    ClientTask::Singleton().SendMsgSubmitQuest(4002);
    game.Frames(3);
    QuestList list = ClientTask::Singleton().ActiveQuestList();
    ClientTask::SortByActiveQuest(list);
    // 4001 and 4003 can be claimed and go first, by id and not in the order of completion. The
    // open ones follow, and 4002, claimed above, goes last in spite of its low id.
    CHECK(IdsOf(list) == std::vector<u32>{4001, 4003, 4005, 4006, 4007, 4008, 4002});
}

TEST_CASE("the HUD opens the daily quests, which are there at once")
{
    InGame game("new");
    CHECK_FALSE(ClientTask::Singleton().HasRewardsToReceive_RandomTask()); // They open at a higher level.
    game.Touch("ui_world/m_btnMission");
    game.UntilShown(UIFlag::ui_task);
    // Looked for without any further waiting. Counted from 0 this is the seventh entry, so the
    // whole list must be filled when the window shows.
    CHECK(InGame::Sees("activeTaskCtrl/activeGrid/6"));
}

TEST_CASE("the task window opens on the tab that was seen last, until its back button is used")
{
    InGame game("rich");
    // Opens the window without naming a tab, so the choice comes from what the window remembers.
    // It must be gone first, or the old one would still be seen.
    const auto reopen = [&] {
        game.UntilGone("ui_task");
        game.Open(UIFlag::ui_task);
    };
    game.Open(UIFlag::ui_task, {.data = TaskExtendData{Modules::UI::UI_TaskWndNew::Random}});
    game.Find("listRandomCtrl0");
    Modules::UI::UIManager::HideUIWnd(UIFlag::ui_task);
    reopen();
    game.Find("listRandomCtrl0");
    game.Touch("ui_task/gobackBtn");
    reopen();
    // After the back button the memory is cleared and the main line's page comes up instead of the
    // random one.
    game.Find("keyGrid/0");
}

TEST_CASE("a completed daily quest is told once, and its note leads to it")
{
    InGame game("new");
    Complete(game, kDanceDaily);
    game.UntilShown(UIFlag::ui_tasktipwnd);
    game.Touch("ui_tasktipwnd/m_Btn_Sure");
    game.Find("activeGrid/0/m_BtnOver");
    game.UntilGone("ui_tasktipwnd");
    game.Touch("ui_task/gobackBtn");
    game.UntilGone("ui_task");
    // Progress of another kind refreshes the quests while the dance quest is still complete and
    // unclaimed. The second that follows gives a repeated note time to appear.
    game.GetWorld().Get<World::QuestArea>().Advance(game.Me(), EQuest_Complete_Type::EQuest_Complete_Online);
    game.Wait(1);
    CHECK_FALSE(InGame::Sees("ui_tasktipwnd"));
}

TEST_CASE("the note of a completed quest leaves the back key to the window below it")
{
    InGame game("new");
    game.Open(UIFlag::ui_bag);
    Complete(game, kDanceDaily);
    // The note has to be up before the key is pressed; otherwise the bag would close simply
    // because nothing lay above it.
    game.Find("ui_tasktipwnd/m_Btn_Close");
    game.HoldKey("Escape");
    game.UntilGone("ui_bag");
    CHECK(InGame::Sees("ui_tasktipwnd"));
}

TEST_CASE("new random quests are drawn once, however late they come")
{
    InGame game("rich");
    const GameMsg_S2C_UpdateQuestDayRes day = ClaimRandomQuests(game);
    game.Answer<GameMsg_C2S_RandQuest>(GameMsg_S2C_RandQuestRes()); // It says that all is well, but no quests follow.
    game.Open(UIFlag::ui_task, {.data = TaskExtendData{Modules::UI::UI_TaskWndNew::Random}});
    // Each push offers free draws again while the finished quests are still listed, which is just
    // what makes the page draw. It must remember that its first request was granted.
    for (int i = 0; i < 3; ++i) {
        game.Push(day);
        game.Frames(3);
    }
    CHECK(game.Sent<GameMsg_C2S_RandQuest>().size() == 1);
}

TEST_CASE("a refused free draw is asked for again only when the player comes back to the page")
{
    using Modules::UI::UI_TaskWndNew, Modules::UI::UIManager;
    InGame game("rich");
    GameMsg_S2C_UpdateQuestDayRes day = ClaimRandomQuests(game);
    game.RefuseNext<GameMsg_C2S_RandQuest>(World::kNotPossible);
    game.Open(UIFlag::ui_task, {.data = TaskExtendData{UI_TaskWndNew::Random}});
    // The same offer arrives three times after the refusal, and none of them may start another
    // request.
    for (int i = 0; i < 3; ++i)
        game.Push(day);
    game.Open(UIFlag::ui_vip); // Whoever closes a page above has not left this one.
    game.Push(day);
    UIManager::HideUIWnd(UIFlag::ui_vip);
    CHECK(game.Sent<GameMsg_C2S_RandQuest>().size() == 1);
    CHECK(game.TextOf("randomTaskCtrl/lblTips") == Modules::UI::RefusalText(World::kNotPossible));
    // Leaving the tab and returning counts as coming back. The refusal was meant for one request,
    // so the second draw succeeds.
    game.Touch("ui_task/Tab2");
    game.Touch("ui_task/Tab3");
    game.Until("new quests", [] { return InGame::Sees("randomTaskCtrl/widTitle"); });
    CHECK(game.Sent<GameMsg_C2S_RandQuest>().size() == 2);
}

TEST_CASE("a new day draws random quests on the open page, although the last draw was refused")
{
    InGame game("rich");
    ClaimRandomQuests(game);
    game.RefuseNext<GameMsg_C2S_RandQuest>(World::kNotPossible);
    game.Open(UIFlag::ui_task, {.data = TaskExtendData{Modules::UI::UI_TaskWndNew::Random}});
    // The refusal must have arrived before the clock moves, or the draw could still belong to the
    // old day. The world then goes on by 86,400 seconds, one day, and the page has to draw without
    // a touch.
    game.Read(Modules::UI::RefusalText(World::kNotPossible));
    game.GetWorld().SetTime(game.GetWorld().Now() + 86'400);
    game.Find("randomTaskCtrl/listRandomCtrl0");
}

TEST_CASE("a higher VIP level offers more draws of random quests at once")
{
    InGame game("rich");
    GameMsg_S2C_UpdateQuestDayRes day = ClaimRandomQuests(game);
    // Without free draws the page doesn't draw by itself, and the label stays comparable.
    day.m_nDayInfo.m_nFreeNum = 0;
    game.Push(day);
    // An empty VIP message gives a known starting point, whatever the player brought along.
    game.Push(GameMSG_S2C_UpdateVIPInfo());
    game.Open(UIFlag::ui_task, {.data = TaskExtendData{Modules::UI::UI_TaskWndNew::Random}});
    const std::string before = game.TextOf("randomTaskCtrl/lblLeftResetTimesLbl");
    GameMSG_S2C_UpdateVIPInfo higher;
    higher.m_VIPInfo.m_nLevel = 4;
    game.Open(UIFlag::ui_vip); // She buys the level on a page above.
    game.Push(higher);
    Modules::UI::UIManager::HideUIWnd(UIFlag::ui_vip);
    // No frame passes between the closing of the upper page and this check, so the label must have
    // followed the news while it was covered.
    CHECK(game.TextOf("randomTaskCtrl/lblLeftResetTimesLbl") != before);
}

TEST_CASE("the details of a random quest stay open and follow it")
{
    InGame game("rich");
    game.Open(UIFlag::ui_task, {.data = TaskExtendData{Modules::UI::UI_TaskWndNew::Random}});
    game.Until("the quests", [] { return InGame::Sees("randomTaskCtrl/widTitle"); });
    game.Touch("randomTaskCtrl/listRandomCtrl1");
    REQUIRE(InGame::Sees("randomTaskCtrl/widContent/m_BtnGo"));
    // The list and the cards share their order, so this is the quest whose details are open. Its
    // button must change from going to claiming without another touch.
    Complete(game, ClientTask::Singleton().RandQuestList()[1]->QuestID());
    CHECK(InGame::Sees("randomTaskCtrl/widContent/m_BtnOver"));
}

TEST_CASE("the growth guide stays where the player has scrolled it when a quest goes on")
{
    InGame game("rich");
    game.Open(UIFlag::ui_task, {.data = TaskExtendData{Modules::UI::UI_TaskWndNew::Guide}});
    UIScrollView& list = *game.Find("guideGrid").GetAbove<UIScrollView>();
    const Vec3 top = list.Object().LocalPosition();
    // The list is moved by hand, then told that quests have changed. A refresh that builds the
    // entries anew must not send it back to the top.
    list.MoveBy({0, 60, 0});
    Messenger::Broadcast(MessengerEventDef::RefreshTaskInfo);
    CHECK(list.Object().LocalPosition() != top);
}

TEST_CASE("a daily quest is told to the next player too")
{
    InGame game("rich");
    // Looks the quest up on each call, since the login replaces the player's quests.
    const auto isClaimable = [] { return ClientTask::Singleton().GetQuestInfoById(kDanceDaily)->IsClaimable(); };
    REQUIRE(isClaimable());
    // The client's singletons live on through the change of player. The first player's quest was
    // already complete, so what was told to him must not silence the note for the next.
    World::LogInAnew(game, "new");
    REQUIRE_FALSE(isClaimable());
    Complete(game, kDanceDaily);
    game.UntilShown(UIFlag::ui_tasktipwnd);
}

TEST_CASE("open quests and the open growth guide follow a switch of the language")
{
    InGame game("rich");
    const std::pair<UIFlag, const char*> windows[] = {{UIFlag::ui_task, "activeGrid/0/m_TitleLbl"},
        {UIFlag::ui_guide_growth, "guideGrid/0/descLbl"}, {UIFlag::ui_guide_growth, "tagGrid/0/tagNameLbl1"},
        {UIFlag::ui_seven_days_of_battle, "m_DesxLbl"}};
    for (const auto& [window, label] : windows) {
        game.Open(window, {.data = static_cast<i32>(Modules::UI::UI_TaskWndNew::Active)});
        game.Find(label);
        // The English text is taken from the open window, which then has one frame to follow the
        // switch. English is set again before the window is hidden, so the next round starts from
        // the same language.
        const std::string english = InGame::TextOf(label);
        LanguageSetting::SetCurrentLanguage(Language::Chinese);
        game.Frames(1);
        CHECK(InGame::TextOf(label) != english);
        LanguageSetting::SetCurrentLanguage(Language::English);
        Modules::UI::UIManager::HideUIWnd(window);
    }
}

TEST_CASE("a random quest that is claimed while its card still slides lies in its own place again")
{
    InGame game("rich");
    // Completed before the page opens, so that the details offer the claim at once. Index 2 is the
    // same quest in the list and on the cards.
    Complete(game, ClientTask::Singleton().RandQuestList().at(2)->QuestID());
    game.Open(UIFlag::ui_task, {.data = TaskExtendData{Modules::UI::UI_TaskWndNew::Random}});
    // The resting place is noted before the touch sets the card in motion. The claim then
    // interrupts the slide, and after a second the card must lie exactly there again, not where it
    // was caught.
    const float place = game.Find("listRandomCtrl2").LocalPosition().x;
    game.Touch("listRandomCtrl2");
    game.Touch("widContent/m_BtnOver");
    game.UntilShown(UIFlag::ui_item_reward);
    Modules::UI::UIManager::HideUIWnd(UIFlag::ui_item_reward);
    game.Wait(1);
    CHECK(game.Find("listRandomCtrl2").LocalPosition().x == place);
}
