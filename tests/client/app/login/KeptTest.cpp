/*
 * Checks what the client keeps and what it drops when the link is lost, when the player goes back
 * to the login and when another account comes in. The cases start from an InGame client that is
 * already in the world, set or push some state, drive it through the change and compare the
 * client's singletons and windows with what they held before. The last two are about order:
 * messages that arrive ahead of the role they belong to have to wait for it and then be heard in
 * sequence.
 */
#include "client/app/login/ClientLogin.h"
#include "client/config/progress/WorldTables.h"
#include "client/core/UIFlag.h"
#include "client/core/app/GameApp.h"
#include "client/dance/songs/ClientMusicPlayer.h"
#include "client/net/CGameClient.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/player/QVNewFuncMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/party/ClientParty.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"
#include "world/core/OrderOfLogin.h"
#include "world/tour/places/WaitingRoom.h"

using namespace ClientData;

TEST_CASE("a lost link puts out no red dot")
{
    InGame game("rich");
    // With the items of all pieces in her bag the jigsaw dot has a reason to be lit.
    for (const Item_t_world_jigsaw_piece& piece : Config_t_world_jigsaw_piece::Singleton().Array)
        game.Me().Give(piece.f_RelationItemID);
    for (const UIFlag window : {UIFlag::ui_fashion_puzzle, UIFlag::ui_star_light}) { // They ask for what their dots need.
        game.Open(window);
        Modules::UI::UIManager::HideUIWnd(window);
    }
    // Collects the lit topics in the order of the enum, from 0 up to MonthCard, so two results can
    // be compared as they are.
    const auto lit = [] {
        std::vector<RedDotTopic> topics;
        for (int topic = 0; topic <= static_cast<int>(RedDotTopic::MonthCard); ++topic)
            if (LittleRedPointHelper::Holds(static_cast<RedDotTopic>(topic)))
                topics.push_back(static_cast<RedDotTopic>(topic));
        return topics;
    };
    game.Wait(1);
    const std::vector<RedDotTopic> before = lit();
    // Makes sure that there are dots to lose; two empty lists would be equal as well.
    REQUIRE(std::ranges::count(before, RedDotTopic::Jigsaw) == 1);
    REQUIRE(std::ranges::count(before, RedDotTopic::StarAvenue) == 1);
    game.Reconnect();
    game.Wait(1);
    CHECK(lit() == before);
}

TEST_CASE("the same player keeps her choices over a lost link, and another begins anew")
{
    InGame game("new");
    // Both values differ from the ones a new player begins with (Sequential and true, see the end
    // of the case), so a reset cannot pass for a kept choice.
    ClientMusicPlayer::Singleton().bgmPlayMode = BGMPlayMode::RepeatOne;
    ClientParty::Singleton().IsOpenBulletScreen = false;
    game.Reconnect();
    CHECK(ClientMusicPlayer::Singleton().bgmPlayMode == BGMPlayMode::RepeatOne);
    CHECK_FALSE(ClientParty::Singleton().IsOpenBulletScreen);
    Quovella::GameApp::Singleton().BackToLogin();
    game.Wait(3);
    CHECK(ClientMusicPlayer::Singleton().bgmPlayMode == BGMPlayMode::Sequential);
    CHECK(ClientParty::Singleton().IsOpenBulletScreen);
}

TEST_CASE("a star boss's reward waits for her in the next room if the link is lost before she has opened its box")
{
    InGame game("new");
    World::HostRoom(game);
    GameMsg_S2C_DancingReward reward;
    reward.m_nType = EDancingRewardType::EDancingRewardType_StarSign;
    reward.m_listItems = {{4, 2, 0}};
    game.Push(reward);
    game.Reconnect();
    // The reward is not pushed again, so the box in this second room can only come from what the
    // client kept.
    World::HostRoom(game);
    game.Touch("ui_waite_room/boxObj");
    game.UntilShown(UIFlag::ui_item_reward);
}

TEST_CASE("whoever logs in next does not see the presents of the player before")
{
    InGame game("new");
    Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK("Something else"); // The show waits behind it.
    GameMSG_S2C_MSG_S2C_PlayPresentShow show;
    show.SenderID = game.Resident(2).Id();
    // The show is addressed to the player who is about to leave. It must go with her and not wait
    // for "rich".
    show.ReceiverID = game.Me().Id();
    show.PresentID = show.PresentCount = 1;
    game.Push(show);
    game.LogInAgain("rich");
    game.Wait(5);
    CHECK_FALSE(InGame::Sees("ui_present_gift_done"));
}

TEST_CASE("what belongs to a role is kept when a server sends it before the role")
{
    // Makes the world send the role last at login, so clothes and couple reach the client before
    // there is a role to hold them.
    InGame game("rich", [](World::Player& me) { me.GetWorld().State<World::OrderOfLogin>().m_isRoleLast = true; });
    const auto isKept = [&] {
        const std::vector<u32> worn = ClientClothGroups::Singleton().GetCurrentEquipedClothByID();
        // Asks only that each piece worn in the world is also worn in the client; further pieces
        // there would not fail it.
        return std::ranges::all_of(game.Me().Worn(), [&](const auto& one) { return std::ranges::count(worn, one.first) > 0; });
    };
    CHECK(isKept());
    CHECK(ClientCouple::Singleton().CoupleId() != 0);
    game.Reconnect();
    CHECK(isKept());

    game.Answer<GameMsg_C2S_SwitchLine>(GameMsg_S2C_SwitchLineRes());
    ClientLogin::Singleton().SwitchLine(2);
    game.AwaitAnswer();
    GameMsg_S2C_InitQVPinchFaceNtf faces;
    faces.m_mapPinchFaces[0] = {};
    game.Push(faces);
    game.GetWorld().MoveToLine(game.Me(), 2);
    game.Frames(2);
    CHECK(ClientPlayer::Singleton().RoleInfo()->DataPinchFace()->FaceData);
    CHECK_FALSE(game.Logged("before the role"));
}

TEST_CASE("messages that wait for the role keep their order, also when they become too many to wait on")
{
    InGame game("new");
    std::vector<u32> heard;
    // Declared after the vector and so destroyed before it, because the listener writes into it by
    // reference.
    Lifetime listening;
    Messenger::AddListener(ClientRoom::str_NotifyQuitHalfwayPlayer, listening([&](u32 role) { heard.push_back(role); }));
    const auto push = [&](u32 first, u32 last) {
        // Both ends are included: push(1, 1) sends one message. The parameter itself does the
        // counting.
        for (GameMsg_S2C_QuitHalfway quit; first <= last; ++first) {
            quit.m_nRoleID = first;
            game.Push(quit);
        }
    };
    GMClient::CGameClient& client = GMClient::CGameClient::Singleton();
    // This type is not sent in the case, so nothing here ends the wait in the regular way.
    client.HoldUntil(GameMsg_S2C_CreateRoleFail::kType);
    push(1, 1); // It belongs to a login that was followed by another.
    game.Frames(1);
    // A new wait drops what the one before had collected, which is why role 1 is not heard.
    client.HoldUntil(GameMsg_S2C_CreateRoleFail::kType);
    push(2, 1000);
    game.Frames(1);
    CHECK(heard.empty());
    push(1001, 3000);
    game.Frames(1);
    // Roles 2 to 3000. The first 999 were held; somewhere in the next 2000 the client gives up
    // waiting and lets all of them through.
    CHECK(heard.size() == 2999);
    // Held messages must come out before those that arrived after the waiting had ended.
    CHECK(std::ranges::is_sorted(heard));
}
