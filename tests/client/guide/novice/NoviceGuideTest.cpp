/*
 * Tests the guide for new players from its table up to the running game. The first cases decode
 * rows of text and ask at which step a broken-off guide resumes. The others start the guide with a
 * list of saved steps, or put a single step made by GuideTable into the running NoviceGuide, and
 * then watch texts, buttons and requests. A rule that runs through them is that the guide may hold
 * the screen only for a limited time and must give back what it borrowed.
 */
#include "client/guide/novice/NoviceGuide.h"

#include "client/config/progress/CalendarTables.h"
#include "client/guide/novice/UI_OptionalNoviceGuideWnd.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Screen.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"
#include "tests/InGame.h"
#include "world/areas/room/model/Rooms.h"
#include "world/tour/places/Town.h"
#include "world/tour/windows/BagSteps.h"
#include "world/tour/windows/GuideSteps.h"

namespace {

// Puts header lines before the rows, with mixed line ends and empty lines between them. The
// decoder must skip them all, so that item 0 is the first row given.
NoviceGuideConfig GuideTable(const std::string& rows)
{
    NoviceGuideConfig table;
    table.DecodeCSV("a\r\n\r\nb\nc\rd\n\n" + rows);
    return table;
}

// Writes a step as system, module and step, such as "1.3.2", and a missing one as "none", so that
// a failed check shows readable values.
std::string KeyOfStep(const NoviceGuideConfig::StepRef& step)
{
    return step ? Format("{0}.{1}.{2}", step->SystemID, step->ModuleID, step->StepID) : "none";
}

std::string SavedGuideSteps(InGame& game)
{
    // Two frames pass first, so that requests made by the last action have been sent before they
    // are counted.
    game.Frames(2);
    std::string keys;
    for (const GameMsg_C2S_NewPlayerGuide& saved : game.Sent<GameMsg_C2S_NewPlayerGuide>())
        keys += Format("{0}.{1}.{2} ", int{saved.m_systemId}, int{saved.m_moduleId}, int{saved.m_stepId});
    return keys;
}

} // namespace

TEST_CASE("The guide's table is split at commas outside quotes")
{
    // Commas at the ends are dropped but an empty field in the middle stays. Quotes count only
    // around a whole field: they protect the comma in "a,b", while a quote inside a field is
    // ordinary text and doubled quotes stay doubled. A line of nothing but commas gives one empty
    // field.
    const std::pair<std::string, std::vector<std::string>> cases[] = {{",1,2,3,", {"1", "2", "3"}}, {"1,,3", {"1", "", "3"}},
        {R"("a,b",c)", {"a,b", "c"}}, {R"(a"b,c)", {"a\"b", "c"}}, {R"("a""b""c")", {R"(a""b""c)"}}, {",,,", {""}}};
    for (const auto& [line, fields] : cases)
        CHECK(NoviceGuideConfig::DecodeCSVLine(line) == fields);
}

TEST_CASE("A row of the guide's table fills its step, and an unknown name fails the table")
{
    Game game;
    const NoviceGuideConfig table = GuideTable(
        R"(1,2,3,4,TextAndFinger,Happy,"[LevelEqualOrGreater,5,Single]",TRUE,LeftClick,a/b,0.5,x,key,Left,Resume,"[2,x,5]",,,,,"[300,80]")"
        "\n1,2,4");
    REQUIRE(table.Items().size() == 2);
    const NoviceGuideConfig::Step& step = *table.Items()[0];
    CHECK(step.ToString() == "Step: 1.2.3.4");
    REQUIRE(step.Conditions.size() == 1);
    CHECK(step.Conditions[0].Param == "5");
    CHECK((step.SkipWhenConditionNotSatisfy && !step.StrengthenHightlight && step.DelaySeconds == 0.5f));
    // In "[2,x,5]" reading ends at the first part that is no number, so the 5 behind it is lost
    // too and the rest is filled with zeros.
    CHECK(step.ResumeSteps == std::vector{2, 0, 0});
    CHECK((step.FrameSize == Vec2(300, 80) && !table.Items()[1]->FrameSize));
    // Names are compared with their case: "onlytext" is not OnlyText, and the whole table is
    // rejected rather than the one row.
    CHECK_THROWS(GuideTable("1,1,1,0,onlytext"));
}

TEST_CASE("The guide resumes by the rule of the step at which it broke off")
{
    Game game;
    // Step 1.1.4 names step 3 as its place to resume, and the last step of each module is marked
    // Skip.
    const NoviceGuideConfig table = GuideTable("1,1,1,0,FreeFinger\n1,1,2\n1,1,3\n1,1,4,,,,,,,,,,,,Resume,[3]\n"
                                               "1,1,5,,,,,,,,,,,,Skip\n1,2,1\n1,2,2,,,,,,,,,,,,Skip");
    // Step 1.1.3 has no rule and resumes at 1.1.2, past the FreeFinger step. 1.1.4 goes back to
    // 1.1.3 as its row says. 1.1.5 skips to the next module, and so does 1.1.9, which the table
    // does not contain. Module 2 has no successor, so nothing is left to resume.
    const std::tuple<int, int, std::string> cases[] = {
        {1, 3, "1.1.2"}, {1, 4, "1.1.3"}, {1, 5, "1.2.1"}, {1, 9, "1.2.1"}, {2, 2, "none"}, {2, 9, "none"}};
    for (const auto& [module, step, resumed] : cases)
        CHECK(KeyOfStep(table.GetResumeStep(table.GetInvalidStep(1, module, step))) == resumed);
}

TEST_CASE("The guide blocks the screen, one tap leads into the first lesson, and only new steps are saved")
{
    InGame game("new");
    // The volume is set to an unusual value first, to show that the start of the guide leaves it
    // alone.
    AudioManager::SetAudioVol(eAudioChannel::BGM, 0.2f);
    World::StartNoviceGuide({{0, 1, 1, 2}});
    game.ReadKey("novice_1_1_1");
    CHECK(NoviceGuide::IsRunning());
    CHECK(AudioManager::GetAudioVolume(eAudioChannel::BGM) == 0.2f);
    CHECK(!game.Reaches("ui_world/m_btnDancingHall"));
    game.Touch("ui_novice_guide/m_buttonFullScreen");
    game.ReadKey("欢迎来到泡泡教学，接下来我们便来学习这种简单好玩的游戏模式吧！");
    // The guide was started with step 2 of the module as the last one saved. Although it shows its
    // first text again, only the steps from 3 on are sent.
    CHECK(SavedGuideSteps(game) == "1.1.3 1.1.4 1.1.5 1.1.6 1.1.7 ");
    CHECK(!game.Sees("ui_dance_bubble_guide/m_btnLeave"));
}

TEST_CASE("A resumed module follows its chain of steps, and the first dance is with residents")
{
    InGame game("new");
    World::StartNoviceGuide({{0, 1, 3, 2}});
    game.ReadKey("novice_1_3_1");
    World::TouchGuideTarget(game);
    // The tap on the bag leads straight to its button for going back, because the step in between
    // counts as done.
    game.Touch("ui_bag/m_BtnGoBack"); // What the bag is for has been said before.
    game.ReadKey("novice_1_4_1");
    World::TouchGuideTarget(game);
    game.ReadKey("novice_1_4_2");
    World::TouchGuideTarget(game);
    World::ReadGuideDialog(game, "novice_1_4_4");
    // The steps run on from module 3 into module 4, and each is saved once and in order.
    CHECK(SavedGuideSteps(game) == "1.3.3 1.4.1 1.4.2 1.4.3 1.4.4 ");
    CHECK(!NoviceGuide::IsRunning());
    CHECK(!game.Sees("ui_novice_guide"));
    const World::GameRoom& room = *game.GetWorld().Get<World::Rooms>().Of(game.Me());
    // The member at the front of the room is a resident, so a new player's first dance does not
    // depend on other people being online.
    CHECK(room.m_members.front().m_player->IsResident());
    CHECK(room.m_dance.m_nMusicMode == 1); // It is the mode of the lesson.
}

TEST_CASE("The first lesson promises its gifts only as long as the guide has not given them")
{
    InGame game("new");
    World::StartNoviceGuide();
    game.ReadKey("novice_1_1_1");
    NoviceGuide& guide = *NoviceGuide::Instance();
    CHECK(!guide.GetBubbleGuideRewards().empty());
    guide.SetCurrentStep(GuideTable("1,4,4").Items().at(0)); // She waits for a room, and may repeat the lesson meanwhile.
    CHECK(guide.GetBubbleGuideRewards().empty());
}

TEST_CASE("What the guide shows follows its target when the window is resized")
{
    InGame game("new");
    World::StartNoviceGuide({{0, 1, 3, 1}});
    game.ReadKey("novice_1_3_1");
    const auto placeOfFrame = [&] { return World::Finger::PlaceOf(*Ref(game.Seek("ui_novice_guide/m_frameOfTarget"))); };
    // The place is measured before the resize, and the check below wants it to have moved by more
    // than 100. The tap that follows proves that the target itself still answers there.
    const Vec2 before = placeOfFrame();
    Screen::SetSize(900, 700);
    game.Frames(3);
    CHECK(glm::distance(placeOfFrame(), before) > 100);
    World::TouchGuideTarget(game);
    game.UntilShown(UIFlag::ui_bag);
}

TEST_CASE("The guide can give a new room a password of six digits below 9")
{
    InGame game("new");
    game.Open(UIFlag::ui_select_room);
    game.Touch("ui_select_room/m_CreateRoomBtn");
    UIInput& field = game.Find("ui_create_room/m_Password").Need<UIInput>();
    // The guide is started only to have an Instance, into which the step under test is then put by
    // hand.
    World::StartNoviceGuide({{0, 1, 255, 0}});
    game.Wait(1);
    NoviceGuide::Instance()->SetCurrentStep(
        GuideTable("9,1,1,0,SetRandomPassword,,,,,UI Root/Camera/ui_create_room/m_Password").Items().at(0));
    game.Frames(2);
    CHECK(field.Value().size() == 6);
    // The allowed characters end at 8, so a 9 anywhere in the password fails the check.
    CHECK(field.Value().find_first_not_of("012345678") == std::string::npos);
}

TEST_CASE("Steps that act by themselves do so and go on, and one whose target is missing gives the screen back")
{
    InGame game("new");
    World::StartNoviceGuide();
    game.ReadKey("novice_1_1_1");
    NoviceGuide& guide = *NoviceGuide::Instance();
    const auto run = [&](const std::string& type, const std::string& target) {
        const NoviceGuideConfig::StepRef step =
            GuideTable(Format("9,1,1,0,{0},,,,LeftClick,UI Root/{1}", type, target)).Items().at(0);
        guide.SetCurrentStep(step);
        game.Frames(2);
        // True means that the guide has left the given step by itself within two frames. The table
        // was a temporary, so the step has to be kept alive by its own StepRef for this
        // comparison.
        return guide.NoviceGuideStep() != step;
    };

    CHECK(!run("OnlyFinger", "ui_world/no_such_button"));
    // The step cannot find its target and stays. Once the longest blocking time is over, buttons
    // outside the guide must answer again.
    game.Wait(NoviceGuide::MaxBlockTime + 0.5);
    CHECK(game.Reaches("ui_world/m_btnBag"));

    CHECK(run("Click", "ui_world/m_BtnPersonalInfo"));
    game.UntilShown(UIFlag::ui_personal_info_new);
    game.UntilPreviews();
    // The window has to be complete and at rest before the bar is changed, or its own filling
    // could hide what the step does.
    game.Wait(1);
    UISlider& bar = game.Seek("m_expBar")->Need<UISlider>();
    // The bar is moved away from 0 first, so that a value of 0 afterwards is the work of the step.
    bar.Set(0.5f);
    CHECK(run("ResetProgressBar", "ui_personal_info_new/m_expBar"));
    CHECK(bar.Value() == 0);
    CHECK(run("HideUI", "ui_personal_info_new/m_btnBeautify"));
    CHECK(!game.Sees("m_btnBeautify"));
}

TEST_CASE("The preview of the map hides the city's bars, and brings them back")
{
    InGame game("new");
    World::OpenMap(game);
    World::StartNoviceGuide({{0, 1, 255, 0}});
    game.Wait(1);
    NoviceGuide::Instance()->SetCurrentStep(GuideTable("9,1,1,0,PriviewWorld").Items().at(0));
    game.UntilGone("ui_world_up_button");
    // The limit is a second shorter than MaxBlockTime, so the bars must return through the end of
    // the preview and not through the guide's general timeout.
    game.Until(
        "the bars", [&] { return game.Sees("ui_world_up_button") && game.Sees("ui_world_chat_ctrl"); },
        NoviceGuide::MaxBlockTime - 1);
}

TEST_CASE("A skip gives the target back; a refused one advances by one step")
{
    InGame game("new");
    World::StartNoviceGuide({{0, 1, 3, 1}});
    game.ReadKey("novice_1_3_1");
    // While the guide points at the bag button, the button is missing from its own place.
    CHECK(!game.Sees("ui_world/m_btnBag"));
    // Only the next request to skip is refused. The guide then goes on from 1.3.1 to 1.3.2 instead
    // of staying blocked, and the button is back for the tap below.
    game.RefuseNext<GameMsg_C2S_SkipGuide>(1);
    game.Touch("ui_novice_guide/BtnSkip");
    game.Until("the next step", [] { return KeyOfStep(NoviceGuide::Instance()->NoviceGuideStep()) == "1.3.2"; });
    // The refusal opens a message box, which would lie over the buttons that are touched next.
    Modules::UI::UIMessageMgr::HideMessageBoxImmediate();
    game.Touch("ui_world/m_btnBag");
    game.ReadKey("novice_1_3_2");
    game.Touch("ui_novice_guide/BtnSkip");
    World::TakeReceivedItems(game);
    CHECK(game.Me().Count(58004) == 1); // The lesson's dress is not lost.
    CHECK(!NoviceGuide::IsRunning());
}

TEST_CASE("Steps that wait, click or break off never keep the screen")
{
    InGame game("new");
    World::StartNoviceGuide();
    game.ReadKey("novice_1_1_1");
    NoviceGuide& guide = *NoviceGuide::Instance();
    const auto run = [&](const std::string& row) { guide.SetCurrentStep(GuideTable(row).Items().at(0)); };

    // The condition asks for an amount of gems she does not have, so the step would wait forever.
    // Its window is still there a second before MaxBlockTime and gone a second after it.
    run(R"(9,1,1,0,OnlyText,,"[ExistGem,999999999]")");
    game.Wait(NoviceGuide::MaxBlockTime - 1);
    CHECK(game.Sees("ui_novice_guide"));
    game.Wait(2);
    CHECK(!game.Sees("ui_novice_guide"));
    GameMsg_C2S_FriendApplication request; // Nor does it keep her from her friends.
    request.m_RoleID = game.Me().Id();
    game.Resident(5).Ask(request);
    game.Touch("ui_friend_apply_box/cancleBtn");
    game.UntilGone("ui_friend_apply_box");

    // The copy clicks itself after a second; the next step of the table follows.
    run("1,3,1,0,OnlyFinger,,,,LeftClick,UI Root/Camera/ui_world/m_btnBag,,,,,,,,1");
    game.ReadKey("novice_1_3_2");

    run("1,3,2,0,OnlyText,,,,,,,,,,Skip,,2");
    // The step breaks off by the rule Skip, so the guide goes on with the next module, and the bag
    // opened by the step before must be closed.
    game.ReadKey("novice_1_4_1");
    CHECK(!game.Sees("ui_bag"));
    CHECK(game.Sees("ui_world_up_button"));

    // There is no map to preview.
    run("1,4,4,0,PriviewWorld");
    game.Find("ui_world/m_btnDancingHall");
    // A step that cannot be carried out ends the guide here, and the city's buttons are there
    // again.
    CHECK(!NoviceGuide::IsRunning());
}

TEST_CASE("The optional guide turns a page with each tap and closes after the last")
{
    InGame game("rich");
    // Only the first page names a target, and so only that one shows a frame. The window receives
    // pointers to both rows, which therefore live until the end of the case.
    const Item_t_novice_guide_premium first{.f_Content_old = Cell("novice_1_3_1"),
        .f_TextPos = Cell("0,120,0"),
        .f_TextSize = Cell("520,120"),
        .f_HightLight = 1,
        .f_TargetUI = Cell("UI Root/Camera/ui_world/m_btnDancingHall")};
    const Item_t_novice_guide_premium second{.f_Content_old = Cell("novice_1_3_2")};
    Modules::UI::UI_OptionalNoviceGuideWnd::Create({&first, &second});
    game.ReadKey("novice_1_3_1");
    game.Picture("optional_guide");
    CHECK(game.Sees("ui_optional_novice_guide/m_frameOfTarget"));
    game.Touch("ui_optional_novice_guide/m_buttonFullScreen");
    game.ReadKey("novice_1_3_2");
    CHECK(!game.Sees("ui_optional_novice_guide/m_frameOfTarget"));
    game.Touch("ui_optional_novice_guide/m_buttonFullScreen");
    game.UntilGone("ui_optional_novice_guide");
}

TEST_CASE("A dialog shows its goods, and the rewards of a skip hold the guide until they are taken")
{
    InGame game("new");
    World::StartNoviceGuide();
    game.ReadKey("novice_1_1_1");
    NoviceGuide& guide = *NoviceGuide::Instance();
    guide.SetCurrentStep(
        GuideTable(R"(1,1,1,0,TextAndRewards,,,,,,,,novice_1_3_2,,,,,,,,,,,,"30001,2,0","30001,2,0")").Items().at(0));
    game.Until("the goods", [&] { return game.Sees("ui_novice_guide/m_gridGoods/m_rewardGrid/0"); });
    game.Picture("guide_goods");
    CHECK(game.Seek("m_dialogSheet")->LocalScale().x == 1); // It had shrunk after the first step.

    // The reply is made by hand: it skips to step 1.3.2 and brings a reward, and it is given in
    // answer to the next request to skip.
    GameMsg_S2C_Item_SkipGuideRes reply;
    reply.m_systemId = 1;
    reply.m_moduleId = 3;
    reply.m_stepId = 2;
    reply.m_listSkipRewards = TableText::ParseRewardItems("30001,2,0");
    game.Answer<GameMsg_C2S_SkipGuide>(reply);
    game.Touch("ui_novice_guide/BtnSkip");
    game.UntilShown(UIFlag::ui_item_reward);
    // Two seconds are ample for the guide to move on by itself. It must stay at 1.3.2 while the
    // reward window is open, and show the text of 1.4.1 only after the items have been taken.
    game.Wait(2);
    CHECK(KeyOfStep(guide.NoviceGuideStep()) == "1.3.2");
    World::TakeReceivedItems(game);
    game.ReadKey("novice_1_4_1");
}
