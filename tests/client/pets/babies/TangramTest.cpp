/*
 * Checks the tangram game from its smallest rule to a whole day of play. Two cases call
 * UI_SevenPieceItem directly, for the rounding of angles and the fit of a piece. One plays the
 * figure of the day through its windows and compares the result with the message sent and the
 * state in ClientBaby. The last two cover the text form of PuzzleFigures, first as plain strings
 * and then as the file that the editor saves.
 */
#include "client/config/TableText.h"
#include "client/config/pets/BabyTables.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/puzzle/PuzzleFigures.h"
#include "client/pets/babies/puzzle/UI_BabyGameWnd.h"
#include "client/protocol/pets/BabyCareMessages.h"
#include "engine/io/Files.h"
#include "tests/InGame.h"
#include "tests/client/dance/tools/InTool.h"
#include "world/tour/places/BabyHouse.h"
#include "world/tour/windows/BagSteps.h"

using namespace Modules::UI;
using TangramPiece = UI_SevenPieceItem;

TEST_CASE("angles of the tangram are multiples of 45 degrees up to a full turn")
{
    // Angles go to the nearest multiple of 45 and then into one turn: 68 / 45 is about 1.5, so it
    // becomes 90, and 405 becomes 45. Exactly 360 stays 360, while -720 becomes 0.
    for (const auto& [angle, expected] :
        {std::pair{-45.0f, 315.0f}, {0, 0}, {22, 0}, {68, 90}, {360, 360}, {405, 45}, {-720, 0}}) {
        CAPTURE(angle);
        CHECK(TangramPiece::formatRotateZ(angle) == expected);
    }
}

TEST_CASE("a piece lies right on a near silhouette of its shape that looks alike")
{
    struct Row {
        int m_piece, m_target;
        PiecePose m_pose, m_place;
        bool m_isRight;
    };
    InGame game("rich");
    UI_BabyGameWnd::Create();
    const auto at = [](const std::string& parent, int number) -> TangramPiece& {
        // The rows number the pieces from 1, their objects count from 0, so piece 5 is m_pieces4.
        return *World::Finger::Seek("ui_baby_game/" + parent + "/m_pieces" + std::to_string(number - 1))->Get<TangramPiece>();
    };
    game.Touch("ui_baby_game/m_buttonBeginGame");
    game.Wait(0.5);
    // An offset of (20, 20) is about 28 units and still near, 60 is too far. Piece 2 may be half a
    // turn off, piece 1 may not, and piece 3 also fits target 6.
    for (const Row& row : {Row{1, 1, {0, 0, 0}, {20, 20, 0}, true}, {1, 1, {0, 0, 180}, {0, 0, 0}, false},
             {1, 1, {0, 0, 0}, {60, 0, 0}, false}, {2, 2, {0, 0, 90}, {0, 0, 270}, true}, {2, 2, {0, 0, 45}, {0, 0, 0}, false},
             {5, 5, {0, 0, 180}, {0, 0, 0}, true}, {5, 5, {0, 0, 90}, {0, 0, 0}, false}, {3, 6, {0, 0, 45}, {0, 0, 45}, true},
             {7, 4, {0, 0, 45}, {0, 0, 45}, true}, {3, 4, {0, 0, 0}, {0, 0, 0}, false}}) {
        CAPTURE(row.m_piece);
        CAPTURE(row.m_pose.m_angle);
        TangramPiece &piece = at("m_parentPieces", row.m_piece), &target = at("m_objMap", row.m_target);
        target.SetLocalization(row.m_place);
        piece.SetLocalization(row.m_pose);
        const Vec3 apart = Vec3(row.m_place.m_x, row.m_place.m_y, 0) - Vec3(row.m_pose.m_x, row.m_pose.m_y, 0);
        // The two have different parents, so the piece is placed in world space from its target,
        // with 2 / 720 world units for one unit of a pose.
        piece.Object().SetPosition(target.Object().Position() - apart * (2.0f / 720));
        CHECK(piece.CloseToTarget(target) == row.m_isRight);
    }
}

TEST_CASE("the figure of the day is laid once, rewarded and shown for the rest of the day")
{
    InGame game("rich");
    const auto won = [&] {
        u64 sum = 0;
        for (const u32 prize : TableText::ParseUIntArray(Config_t_baby_constant::Singleton().FirstRow()->f_Preview_Game))
            sum += game.Me().Count(prize);
        return sum;
    };
    const u64 before = won();
    UI_BabyGameWnd::Create();
    game.Touch("ui_baby_game/m_buttonBeginGame");
    game.Wait(0.5);
    // Set up before the figure is laid, so that the first claim fails and the button has to send
    // it again.
    game.RefuseNext<GameMsg_C2S_BabyGame>(World::kNotPossible);
    World::LayTangram(game);
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Touch("ui_baby_game/m_buttonClaim"); // The figure is not lost.
    game.UntilShown(UIFlag::ui_item_reward);
    CHECK(won() == before + 1); // The preview shows one of each prize.
    const u8 figure = game.Sent<GameMsg_C2S_BabyGame>().at(0).m_nGameID;
    CHECK((ClientBaby::Singleton().GameFinished() && ClientBaby::Singleton().GameID() == figure));
    CHECK(game.Sees("ui_baby_game/m_tipGameFinished"));
    CHECK_FALSE(game.Sees("ui_baby_game/m_buttonBeginGame"));
    const auto& row = Config_t_baby_seven_piece_puzzle::Singleton().Array.at(figure);
    // Objects count from 0, so m_pieces3 is Piece_4.
    const PiecePose laid = World::Finger::Seek("ui_baby_game/m_pieces3")->Get<TangramPiece>()->Localization();
    CHECK(laid.m_x == UI_SevenPieceGame::PoseOf(row, TangramPiece::Piece::Piece_4).m_x);

    World::TakeReceivedItems(game);
    // The new day brings the start button back, and a second reward can be won.
    game.GetWorld().SetTime(InGame::kStartTime + 15 * 3600); // At five in the morning.
    game.Touch("ui_baby_game/m_buttonBeginGame");
    game.Wait(0.5);
    World::LayTangram(game);
    game.UntilShown(UIFlag::ui_item_reward);
}

TEST_CASE("a file of figures is written as it was read, and a broken line is an error")
{
    const std::string line = "-125.7,86,0\t0,0,45\t0,0,90\t1,2,135\t0,0,180\t0,0,225\t1.25,101.35,315\t\n";
    // Blank lines are dropped, also one that holds just a carriage return.
    CHECK(PuzzleFigures::Read("\n" + line + "\r\n" + line).Text() == line + line);
    CHECK(PuzzleFigures::Read("").m_lines.empty());
    // Two poses instead of seven, and below a first pose without its angle.
    CHECK_THROWS(PuzzleFigures::Read("1,2,3\t1,2,3\t"));
    CHECK_THROWS(PuzzleFigures::Read("1,2\t0,0,45\t0,0,90\t1,2,135\t0,0,180\t0,0,225\t1,1,315\t"));
}

TEST_CASE("the puzzle editor adds a figure, and saves a piece that was turned")
{
    InTool game("puzzle", "");
    game.Read("Index: 0");
    game.Touch("puzzle_editor/m_btnAdd");
    game.Read("Index: 1");
    for (int click = 0; click < 4; ++click) { // The first one selects it.
        game.Touch("puzzle_editor/m_pieces1");
        game.Wait(0.4);
    }
    game.Touch("puzzle_editor/m_btnSave");
    const PuzzleFigures saved = PuzzleFigures::Read(Files::Read(Files::InData("SevenPiecePuzzleConfig.txt")).value());
    REQUIRE(saved.m_lines.size() == 2);
    CHECK(saved.m_lines[1][1].m_angle == 225);
    // With two figures, a step to the right from index 1 comes round to index 0.
    game.Touch("puzzle_editor/m_btnRight");
    game.Read("Index: 0");
}
