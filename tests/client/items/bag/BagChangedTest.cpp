/*
 * Opens windows that show how much of an item the player holds, changes that amount while they are
 * open, and compares the labels with the count the world keeps for her. Both tests walk a table of
 * windows, so a window is covered by adding a row with its item and opening data. The first gives
 * items over a working link. The second loses the answer to an offering, logs in again, and then
 * compares the open window with the world and with a freshly opened copy of itself.
 */
#include "client/app/restart/ReStartGame.h"
#include "client/config/items/ItemTables.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/progress/blindboxes/ClientBlindBox.h"
#include "client/progress/blindboxes/UI_BlindBoxBuyWnd.h"
#include "client/progress/stars/UI_ConstellationInjectSandWnd.h"
#include "client/progress/stars/UI_ConstellationWnd.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"
#include "world/tour/windows/BlindBoxSteps.h"

using namespace Modules::UI;

TEST_CASE("an open window counts what comes into the bag")
{
    InGame game("rich");
    World::SkipBlindBoxGuides();
    constexpr u32 kWhitePearl = 106, kMinnow = 28001, kBread = 28101, kRingMaterial = 28301, kPiece = 33001, kRing = 24002,
                  kThread = 34001, kRegulus = 101, kCandyBoxes = 4;
    // The loop binds these members by position, so its names must follow the order in which they
    // are declared here.
    const struct {
        UIFlag m_window;
        u32 m_item;
        std::any m_data;
    } rows[] = {
        {UIFlag::ui_sacrifice, kWhitePearl, {}},
        {UIFlag::ui_ring_star, kRingMaterial, kRing},
        {UIFlag::ui_constellation_inject_sand, Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::GoldStar),
            UI_ConstellationInjectSandWnd::Content{kRegulus, true}},
        {UIFlag::ui_constellation, kThread, UI_ConstellationWnd::SubWindow::ClothUpgrade},
        {UIFlag::ui_aquarium, ClientFish::kFood, {}},
        {UIFlag::ui_aquarium_fishexchange, ClientFish::kCoin, {}},
        {UIFlag::ui_aquarium_fishhourse, kMinnow, {}},
        {UIFlag::ui_aquarium_extend, ClientFish::kStone, {}},
        {UIFlag::ui_fishing_bait, kBread, {}},
        {UIFlag::ui_fragment_exchange, kPiece, {}},
        {UIFlag::ui_fragment_present, kPiece, {}},
        {UIFlag::ui_blind_box_buy, ClientBlindBox::kLuckItem, BliendBuyExtend{Sex_Type::Girl, kCandyBoxes}},
    };
    for (const auto& [window, item, data] : rows) {
        CAPTURE(NameOf(window));
        game.Open(window, {.data = data});
        // The gift comes on top of what she holds already, so the expected number is read from
        // Count and not written as 317. The check searches the whole text of the window, where a
        // small number could match some other label.
        game.Me().Give(item, 317);
        game.Frames(2);
        CHECK(game.TextOf(std::string(NameOf(window))).find(std::to_string(game.Me().Count(item))) != std::string::npos);
        UIManager::HideUIWnd(window);
    }
}

TEST_CASE("after an offering whose answer is lost with the link, an open window shows what the server has")
{
    InGame game;
    constexpr u32 kWhitePearl = 106, kRegulus = 101;
    const u32 sand = Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::GoldStar);
    const struct {
        UIFlag m_window;
        u32 m_item;
        std::any m_data;
        std::string m_button, m_count, m_progress;
    } rows[] = {{UIFlag::ui_sacrifice, kWhitePearl, {}, "sacrificeItemArray0/sacriBtn", "sacrificeItemArray0/countLbl",
                    "expStrip/expLbl"},
        {UIFlag::ui_constellation_inject_sand, sand, UI_ConstellationInjectSandWnd::Content{kRegulus, true}, "m_btnInject",
            "m_labelStock", "m_labelAmount"}};
    for (const auto& [window, item, data, button, count, progress] : rows) {
        CAPTURE(NameOf(window));
        game.Me().Give(item, 12);
        game.Open(window, {.data = data});
        const Vec2 place = InGame::PlaceOf(game.Find(button));
        // The silence is set before the press so that it covers the offering. Only 1 + 3 = 4
        // frames run before the new login, fewer than these 10, so no answer gets through first.
        game.m_framesOfSilence = 10;
        InGame::Press(place);
        game.Frames(1);
        InGame::Release(place);
        game.Frames(3);
        ReStartGame::Singleton().ReLogicGame(0);
        game.Wait(2);
        // Only the end of the label is compared, since other text may stand before the number.
        CHECK(game.TextOf(count).ends_with(std::to_string(game.Me().Count(item))));
        game.Me().Give(item, 317);
        game.Frames(2);
        // This text comes from the window that lived through the break. A reopened window fills
        // its labels anew, so a difference means that the open one has missed a change in stock or
        // progress.
        const std::string shown = game.TextOf(count) + " " + game.TextOf(progress);
        UIManager::HideUIWnd(window);
        game.Open(window, {.data = data});
        CHECK(shown == game.TextOf(count) + " " + game.TextOf(progress));
        UIManager::HideUIWnd(window);
    }
}
