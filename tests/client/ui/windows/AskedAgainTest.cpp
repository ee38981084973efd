/*
 * Opens windows with one piece of data and then asks for another without closing them, and expects
 * the text of a window opened afresh for the second. Each window is asked again at three moments:
 * when it is fully open, while it is still loading, and as soon as it exists. The fresh text is
 * read first and serves as the measure for the other three.
 */
#include "client/config/app/HelpTables.h"
#include "client/items/currencies/UI_BuyGoldWnd.h"
#include "client/items/presents/UI_PresentGiftWnd.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/player/profile/UI_PersonalInfoNewWnd.h"
#include "client/player/profile/other/UI_OtherPlayerInfoNewWnd.h"
#include "client/progress/tasks/window/UI_TaskWndNew.h"
#include "client/progress/vip/UI_VIPWnd.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/others/ChatParam.h"
#include "client/role/room/RoomPlayerData.h"
#include "client/room/lobby/UI_LobbyWnd.h"
#include "client/room/lobby/UI_SelectRoomWnd.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/diary/LoverDiaryWindows.h"
#include "client/social/family/window/UI_FamilyWnd.h"
#include "client/social/groups/management/UI_DGBaseWnd.h"
#include "client/social/society/SocietyParam.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"

using namespace Modules::UI;

TEST_CASE("an open or loading window turns to what it is asked for next, as if it were opened for that")
{
    InGame game("rich");
    const World::Player &one = game.Resident(0), &other = game.Resident(1);
    // A family owner is built from the role information of a profile window, so another player's
    // profile is opened once to get it and then hidden, before the cases begin.
    game.Open(UIFlag::ui_other_player_info_new, {.data = one.Id()});
    const FamilyOwner family{UIManager::GetUIWnd<UI_OtherPlayerInfoNewWnd>(UIFlag::ui_other_player_info_new)->RoleInfo()};
    UIManager::HideUIWnd(UIFlag::ui_other_player_info_new);

    // A record with just an id and a name.
    const auto seen = [](const World::Player& player) {
        const auto record = MakeShared<RoomPlayerData>();
        record->roleId = player.Id();
        record->roleName = player.Name();
        return record;
    };
    using Profile = UI_PersonalInfoNewWnd;
    using Diary = UI_LoverDiaryWnd::LoverDiaryExData;
    // A std::any gives its value back only as the exact type that was put in, so these must match
    // what the window asks for: a plain 1 is stored as an int. The two values of a case may differ
    // in type, as with the chat's tab and its partner.
    const struct {
        UIFlag m_window;
        std::any m_first, m_next;
    } cases[] = {
        {UIFlag::ui_chat, eChatTagType::Current, ChatParam{one.Id(), one.Name()}},
        {UIFlag::ui_vip, UI_VIPWnd::Widget::VipPrivilege, UI_VIPWnd::Widget::Recharge},
        {UIFlag::ui_task, TaskExtendData{UI_TaskWndNew::Active}, TaskExtendData{UI_TaskWndNew::Family}},
        {UIFlag::ui_item_info, ClientItemData::CreateItem(4), ClientItemData::CreateItem(301)},
        {UIFlag::ui_society, SocietyParam{SocietyTagType::Friend}, SocietyParam{SocietyTagType::Mail}},
        {UIFlag::ui_personal_info_new, Profile::Content{}, Profile::Content{Profile::TagType::Couple}},
        {UIFlag::ui_other_player_info_new, one.Id(), other.Id()},
        {UIFlag::ui_family, FamilyOwner{}, family},
        {UIFlag::ui_present_gift, UI_PresentGiftWnd::Content{one.Id(), one.Name()},
            UI_PresentGiftWnd::Content{other.Id(), other.Name()}},
        {UIFlag::ui_buy_gold, UI_BuyGoldWnd::CurrencyType::Apt, UI_BuyGoldWnd::CurrencyType::Gold},
        {UIFlag::ui_quick_buy, UI_QuickBuyWnd::QuickBuyExData{ChatCommonDef::GetHornID(HornType::SmallHorn)},
            UI_QuickBuyWnd::QuickBuyExData{ChatCommonDef::GetHornID(HornType::BigHorn), 3}},
        {UIFlag::ui_help, HelpType::Bag, HelpType::Task},
        {UIFlag::ui_wishingwell, 1, 2},
        {UIFlag::ui_select_room, UI_SelectRoomWnd::RoomExtendData(), UI_LobbyWnd::LobbyExtendData{.isStarSign = true}},
        {UIFlag::ui_actioncard, game.Me().Id(), one.Id()},
        {UIFlag::ui_quick_action, seen(one), seen(other)},
        {UIFlag::ui_spirit_evolve_chain, 1, 2},
        {UIFlag::ui_dance_base, DanceGroupBaseWndExtend{}, DanceGroupBaseWndExtend{static_cast<i32>(UI_DGBaseWnd::Ranking)}},
        {UIFlag::ui_lover_diary, Diary{.isSelf = true, .info = ClientCouple::Singleton().CoupleInfo()},
            Diary{.info = ClientCouple::Singleton().CoupleInfo()}},
    };
    for (const auto& [window, first, next] : cases) {
        CAPTURE(NameOf(window));
        const std::string root(NameOf(window));
        // The copy gives the lambda a variable of its own, since window is a structured binding,
        // which C++17 lambdas cannot capture.
        const auto textAfter = [&, window = window](const std::any& data) {
            game.Open(window, {.data = data});
            // The text is read after a second, so that what arrives after the opening is part of
            // it.
            game.Wait(1);
            return game.TextOf(root);
        };
        // The frames after hiding let the window go before the next opening, which must not find
        // it still there.
        const auto close = [&, window = window] {
            UIManager::HideUIWnd(window);
            game.Frames(2);
        };
        const std::string wanted = textAfter(next);
        close();
        // If both texts were the same, the next check would pass even for a window that ignores
        // the second request.
        CHECK(textAfter(first) != wanted);
        CHECK(textAfter(next) == wanted);
        close();
        // The first round asks again while the window is loading, with no frame in between; the
        // second waits until the window exists.
        for (const bool isLoaded : {false, true}) {
            CAPTURE(isLoaded);
            UIManager::Open(window, {.data = first});
            // The case stops here if the window is not loading, as the round would then test the
            // same as the check above.
            REQUIRE(UIManager::IsUICaching(window));
            while (isLoaded && !UIManager::GetUIWnd(window))
                game.Frames(1); // It may still wait for its data.
            CHECK(textAfter(next) == wanted);
            close();
        }
    }
}
