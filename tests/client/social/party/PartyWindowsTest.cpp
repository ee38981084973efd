/*
 * Plays the yacht party windows through a simulated client. The cases touch buttons and type into
 * fields by path, then compare the texts on screen, the messages sent to the server and the state
 * in the ClientParty singleton. Some drive the client from the other side, by pushing server
 * messages or by writing party state into the singleton before a window opens. Requests are looked
 * up by type and index, so an index also tells how many of that kind went out before. The
 * invitation cases that count pages clear the stored list first, so that what the account already
 * has does not add pages.
 */
#include "client/core/helpers/CommonFunc.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/room/PartyMessages.h"
#include "client/protocol/room/RoomPartyMessages.h"
#include "client/protocol/room/RoomRecords.h"
#include "client/role/others/Friends.h"
#include "client/social/friends/PlayerActions.h"
#include "client/social/party/ClientParty.h"
#include "client/social/party/PartyTerms.h"
#include "client/social/party/bullets/UI_Yacht_PartyBulletScreenWnd.h"
#include "client/social/party/create/PartyFriendPicker.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"
#include "world/areas/social/party/Parties.h"

namespace {

// Reads the expected message before the touch, because the touch closes the box and the text would
// be gone.
void PressOk(InGame& game, const std::string& key)
{
    game.ReadKey(key);
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
}

// Year and month are fixed, so the day has to fit the game's clock: At(27, 18, 30) is the start
// that the first case gets from openTimeArray1 with 18 and 30.
u32 At(int day, int hour, int minute)
{
    return static_cast<u32>(CommonFunc::ConvertDateTimeInt(DateTime(2026, 12, day, hour, minute)));
}

// The party lasts one hour, 3600 seconds from the start. The record is filled by position, and the
// two ids stand side by side, so swapping them would still compile but name the wrong first host.
PartyInviteInfo InvitationTo(u32 partyId, ERoomType type, u32 start, const World::Player& host, const World::Player& other)
{
    return {partyId, host.Id(), other.Id(), start, start + 3600, static_cast<u8>(type), "Kai"};
}

GameMsg_S2C_NotifyPartyBulletScreen Line(MallCurrencyType currency, u32 cost, const std::string& text)
{
    GameMsg_S2C_NotifyPartyBulletScreen line;
    line.m_nType = static_cast<u8>(currency);
    line.m_nCost = cost;
    line.m_strSenderName = "Kai";
    line.m_strContent = text;
    return line;
}

// Gives the texts of the active cells only, because unused cells stay under the holder, inactive.
// Without a holder the result is empty too, so an empty result alone does not show that the window
// is open.
std::vector<std::string> Lines()
{
    std::vector<std::string> texts;
    if (const SceneObject* holder = InGame::Seek("ui_yacht_partybuttlescreen/m_lines"))
        for (const SceneObject* line : holder->Children())
            if (line->ActiveSelf())
                texts.push_back(InGame::TextOf("ui_yacht_partybuttlescreen/" + line->Name()));
    return texts;
}

} // namespace

// The steps build on one another: the change and the cancellation need the party made at the
// beginning. The player pays 260 gems for the party and 15 for the change, and the balance is
// compared with the one before the first payment.
TEST_CASE("A party is planned, paid and announced, changed once, and cancelled")
{
    InGame game("rich");
    game.Open(UIFlag::ui_yacht_createroom, {.data = true});
    game.Touch("ui_yacht_createroom/openTimeArray1");
    game.Type("ui_yacht_createroom/timeInput_H", "18");
    game.Type("ui_yacht_createroom/timeInput_M", "30");
    // The blanks around the text are there to be cut off; the message sent must hold "Cake for
    // everybody" without them.
    game.Type("ui_yacht_createroom/partyNoticeInput", "  Cake for everybody ");
    // More than the pot takes: the bill below shows 100000.
    game.Type("ui_yacht_createroom/goldInput", "999999");
    game.Touch("ui_yacht_createroom/partyCostArray2");
    game.Touch("ui_yacht_createroom/m_CreateBtn");
    // The period on the bill joins the chosen day, the typed time and the chosen length, here
    // exactly three days.
    game.Read("2026.12.27.18.30-2026.12.30.18.30");
    CHECK(game.TextOf("ui_yacht_createroom/m_AllGemCost") == "260");
    CHECK(game.TextOf("ui_yacht_createroom/m_AllGoldCost") == "100000");
    // Taken when the bill is open but not yet paid, so both later balances are measured from here.
    const u32 gems = game.Me().Role().m_nGem;
    game.Touch("ui_yacht_createroom/m_PayBtn");
    PressOk(game, "创建成功");
    game.UntilGone("ui_yacht_createroom");
    // Copied, because the setting sent with the later change is compared with it.
    const PartySetting made = game.Sent<GameMsg_C2S_Party_Create>().at(0).m_setting;
    CHECK(made.m_nStartTime == At(27, 18, 30));
    CHECK(made.m_strDeclaration == "Cake for everybody");
    CHECK(game.Me().Role().m_nGem == gems - 260);

    // A change begins with what the party has, so the player can correct one thing alone.
    game.Open(UIFlag::ui_yacht_createroom, {.data = false});
    game.Type("ui_yacht_createroom/partyNoticeInput", "Cake and tea");
    game.Type("ui_yacht_createroom/gemInput", "25");
    game.Touch("ui_yacht_createroom/m_CreateBtn");
    // A change bills only what is added. The room is paid for and the gold is untouched, so both
    // cost 0, and raising the gems to 25 costs 15.
    CHECK(game.TextOf("ui_yacht_createroom/m_RoomCost") == "0");
    CHECK(game.TextOf("ui_yacht_createroom/m_AllGemCost") == "15");
    CHECK(game.TextOf("ui_yacht_createroom/m_AllGoldCost") == "0");
    game.Picture("party_change_bill");
    game.Touch("ui_yacht_createroom/m_PayBtn");
    PressOk(game, "修改成功");
    const PartySetting changed = game.Sent<GameMsg_C2S_Party_Set>().at(0).m_setting;
    // Only the notice and the gems were typed anew, so times and gold must come back as they were
    // first sent.
    CHECK(changed.m_nStartTime == made.m_nStartTime);
    CHECK(changed.m_nEndTime == made.m_nEndTime);
    CHECK(changed.m_nGold == made.m_nGold);
    CHECK(game.Me().Role().m_nGem == gems - 260 - 15);
    game.UntilGone("ui_yacht_createroom");

    game.Open(UIFlag::ui_yacht_createroom, {.data = false});
    game.Touch("ui_yacht_createroom/m_CreateBtn");
    // The one change is used up, so the window refuses before there is any bill to pay.
    PressOk(game, "无修改次数");
    game.Touch("ui_yacht_createroom/m_CancelBtn");
    // Cancelling asks first: this button belongs to a box with a choice, unlike the one that
    // PressOk closes.
    game.Touch("UI_MessageBox/m_BtnOK");
    PressOk(game, "取消房间成功");
    game.UntilGone("ui_yacht_createroom");
    // Index 1 directly follows the paid change, so the refused attempt in between has sent no
    // message of this kind.
    const GameMsg_C2S_Party_Set cancelled = game.Sent<GameMsg_C2S_Party_Set>().at(1);
    CHECK(cancelled.m_bCancel);
    // A cancelled party is sent with equal start and end, a period of no length, besides the flag.
    CHECK(cancelled.m_setting.m_nStartTime == cancelled.m_setting.m_nEndTime);
    CHECK(ClientParty::Singleton().myPartyInfo.m_nPartyID == 0);
}

// Each row names a day button, what is typed, and how the corrected time must begin. Today at 13
// has passed, so the present time takes its place; minute 99 becomes 59; hour 30 becomes 23 and
// minute 5 is padded to 05; an empty hour becomes the present one, 14; and midnight stays, since
// it is on a later day.
TEST_CASE("The opening time is always one that can still come")
{
    struct Typed {
        int m_day;
        // m_shown is compared as a beginning, not as the whole text: in "14:0" the last digit is
        // left open because the minute moves on while the test runs.
        std::string m_hour, m_minute, m_shown;
    };
    InGame game("rich"); // It is shortly after 14:00.
    game.Open(UIFlag::ui_yacht_createroom, {.data = true});
    for (const Typed& typed : {Typed{0, "13", "", "14:0"}, Typed{0, "16", "99", "16:59"}, Typed{1, "30", "5", "23:05"},
             Typed{1, "", "10", "14:10"}, Typed{2, "0", "0", "00:00"}}) {
        CAPTURE(typed.m_hour);
        game.Touch(Format("ui_yacht_createroom/openTimeArray{0}", typed.m_day));
        game.Type("ui_yacht_createroom/timeInput_H", typed.m_hour);
        game.Type("ui_yacht_createroom/timeInput_M", typed.m_minute);
        game.Touch("ui_yacht_createroom/roomPowerArray0"); // The field loses the focus.
        const std::string shown =
            game.TextOf("ui_yacht_createroom/timeInput_H") + ":" + game.TextOf("ui_yacht_createroom/timeInput_M");
        CHECK(shown.starts_with(typed.m_shown));
    }
}

// Goes through the bill for both kinds of host. The yacht brings the room cost to 0 for the
// player's own party, while a party for a friend still costs 100. Two orders for the friend are
// refused before one is accepted.
TEST_CASE("A yacht makes the player's own parties free, but not those for a friend, which are open to everybody")
{
    InGame game("rich");
    game.Open(UIFlag::ui_yacht_createroom, {.data = true});
    game.Touch("ui_yacht_createroom/m_BuyRoomBtn");
    game.Touch("ui_yacht_buyyacht/m_BuyBtn");
    PressOk(game, "购买游艇成功，您可以永久使用游艇房间功能");
    game.UntilGone("ui_yacht_buyyacht");
    game.Touch("ui_yacht_createroom/m_CreateBtn");
    CHECK(game.TextOf("ui_yacht_createroom/m_RoomCost") == "0");
    // The bill has to be closed before the host can be changed in the window beneath it.
    game.Touch("ui_yacht_createroom/m_ClosePayBtn");

    game.Touch("ui_yacht_createroom/hostNameArray1");
    game.Touch("ui_yacht_createroom/m_CreateBtn");
    CHECK(game.TextOf("ui_yacht_createroom/m_RoomCost") == "100");
    game.Touch("ui_yacht_createroom/m_PayBtn");
    // A friend is to be the host, but none has been picked yet, so paying is refused.
    PressOk(game, "房主设置错误");
    game.Touch("ui_yacht_createroom/m_HostNameBtn");
    game.Touch("m_HostPopPanel/friendItem0");
    game.Touch("ui_yacht_createroom/roomPowerArray1");
    // After a refusal the bill is asked for again before the next payment, so that it is made from
    // the corrected choices.
    game.Touch("ui_yacht_createroom/m_CreateBtn");
    game.Touch("ui_yacht_createroom/m_PayBtn");
    PressOk(game, "给他人开设房间不能设置权限");
    game.Touch("ui_yacht_createroom/roomPowerArray0");
    game.Touch("ui_yacht_createroom/m_CreateBtn");
    game.Touch("ui_yacht_createroom/m_PayBtn");
    PressOk(game, "创建成功");
    const PartySetting made = game.Sent<GameMsg_C2S_Party_Create>().at(0).m_setting;
    // The owner must be the picked friend: neither the player nor 0, which would mean that nobody
    // was set.
    CHECK(made.m_nOwnerID != game.Me().Id());
    CHECK(made.m_nOwnerID != 0);
}

// Nine friends make two pages: 1 to 8 on the first and 9 alone on the second. The set of picked
// ids has to outlive the turning of pages, and a touch on a picked friend takes the pick back.
TEST_CASE("Friends are chosen from pages of eight, which a drag turns")
{
    InGame game("rich");
    game.Open(UIFlag::ui_yacht_createroom, {.data = true});
    FriendList friends;
    for (u32 id = 1; id <= 9; ++id) {
        friends.push_back(MakeShared<FriendInfo>());
        friends.back()->m_RoleID = id;
        friends.back()->m_Name = Format("Friend {0}", id);
    }
    game.Touch("ui_yacht_createroom/m_ChooseFriendPowerBtn");
    auto& picker = Ref(game.Seek("m_FriendPopPanel"))->Need<Modules::UI::PartyFriendPicker>();
    // Replaces the list that the button opened with the nine made here, and starts with friend 2
    // already picked.
    picker.Open(friends, {2});
    game.Touch("m_FriendPopPanel/friendItem0");
    game.Drag("m_FriendPopPanel/friendItem4", {0, 200});
    game.Read("Friend 9");
    // The second page holds one friend, so the cells after the first are hidden instead of keeping
    // names from the page before.
    CHECK_FALSE(game.Sees("m_FriendPopPanel/friendItem1"));
    game.Touch("m_FriendPopPanel/friendItem0");
    CHECK(picker.Picked() == std::set<u32>{1, 2, 9});
    game.Touch("m_FriendPopPanel/m_previous");
    // The second cell is friend 2 again, picked since the start, so this touch removes it and
    // leaves 1 and 9.
    game.Touch("m_FriendPopPanel/friendItem1");
    CHECK(picker.Picked() == std::set<u32>{1, 9});
}

TEST_CASE("Whoever is not married goes back to a birthday party")
{
    InGame game("new");
    game.Open(UIFlag::ui_yacht_createroom, {.data = true});
    game.Touch("ui_yacht_createroom/roomModeArray1");
    PressOk(game, "您还没有结婚哦，快去结婚吧!");
    game.Touch("ui_yacht_createroom/m_CreateBtn");
    // The touch on the other mode must not stay behind after the refusal; the bill shows which
    // mode counts.
    CHECK(game.TextOf("ui_yacht_createroom/m_PayRoomType") == "Birthday party");
    game.Touch("ui_yacht_createroom/m_PayBtn");
    PressOk(game, "货币不足，请重新设置！");
    // The lack of money is found by the client itself, so no order reaches the server.
    CHECK(game.Sent<GameMsg_C2S_Party_Create>().empty());
}

TEST_CASE("Prizes are added up to the limit of the pot, and only with a second press")
{
    InGame game("rich");
    // With 900 in the pot, 500 more would pass the limit, and the field is cut to 100: 900 + 100 =
    // 1000.
    ClientParty::Singleton().CurrentPartyGame.rewardGem = 900;
    game.Open(UIFlag::ui_yacht_party_addreward);
    game.Type("ui_yacht_party_addreward/m_Add_GemInput", "500");
    game.Type("ui_yacht_party_addreward/m_Add_GoldInput", "50");
    // This touch takes the gold out of the order: 50 stays typed, but the message sent at the end
    // carries 0.
    game.Touch("ui_yacht_party_addreward/m_CheckBoxAddGold");
    CHECK(game.TextOf("ui_yacht_party_addreward/m_Add_GemInput") == "100");
    game.Touch("ui_yacht_party_addreward/m_SureBtn");
    // Turning to another control after the first press withdraws it, so the confirming button is
    // gone and the next press counts as a first one again.
    game.Touch("ui_yacht_party_addreward/m_Add_AddGoldBtn");
    CHECK_FALSE(game.Sees("ui_yacht_party_addreward/m_SecondaryOKBtn"));
    game.Touch("ui_yacht_party_addreward/m_SureBtn");
    CHECK(game.Sent<GameMsg_C2S_Party_Storage>().empty());
    // The answer is laid ready before the press that sends the request, because the window closes
    // only after that exchange.
    game.Answer<GameMsg_C2S_Party_Storage>(GameMsg_S2C_Party_StorageRes());
    game.Touch("ui_yacht_party_addreward/m_SureBtn");
    game.UntilGone("ui_yacht_party_addreward");
    const PartyStorageInfo added = game.Sent<GameMsg_C2S_Party_Storage>().at(0).m_storage;
    CHECK(added.m_nGem == 100);
    CHECK(added.m_nGold == 0);
}

TEST_CASE("Whoever pays for one more game pays what he has typed, or the least amount")
{
    InGame game("rich");
    game.Open(UIFlag::ui_yacht_party_lovemore);
    // The least amounts are read from the code under test, and std::max keeps the expectation
    // right for a typed amount on either side of them.
    const PartyPot least = PartyPot::Least();
    for (const u32 typed : {25u, 500u}) {
        game.Type("ui_yacht_party_lovemore/m_Add_GemInput", std::to_string(typed));
        game.Type("ui_yacht_party_lovemore/m_Add_GoldInput", std::to_string(typed));
        CHECK(game.TextOf("ui_yacht_party_lovemore/m_Add_GemInput") == std::to_string(std::max(typed, least.m_gem)));
        // An amount is read after typing has moved on to the other field: the gems after the gold
        // was typed, and the gold after this entry.
        game.Type("ui_yacht_party_lovemore/m_Add_GemInput", "");
        CHECK(game.TextOf("ui_yacht_party_lovemore/m_Add_GoldInput") == std::to_string(std::max(typed, least.m_gold)));
    }
}

// The second invitation arrives while the first is open. It must add a page, which the arrow
// shows, without taking the first away.
TEST_CASE("Invitations are paged, also one that comes later, and nobody boards too early")
{
    InGame game("rich");
    const u32 later = At(27, 20, 0);
    GameMsg_S2C_Party_NotifyInviteRole push;
    push.m_inviteInfo = InvitationTo(7, ERoomType::Birthday, later, game.Resident(0), game.Resident(1));
    ClientParty::Singleton().myPartyInviteList.clear();
    game.Push(push);
    game.Read(game.Resident(0).Name() + " is celebrating a birthday");
    CHECK_FALSE(game.Sees("ui_yacht_invitation/m_RightArrow"));
    push.m_inviteInfo = InvitationTo(8, ERoomType::WeddingDay, later, game.Resident(2), game.Resident(3));
    game.Push(push);
    game.Touch("ui_yacht_invitation/m_RightArrow");
    // A wedding day names both hosts, where the birthday above names just the first.
    game.Read(game.Resident(2).Name() + " & " + game.Resident(3).Name());
    game.Touch("ui_yacht_invitation/m_EnterRoomBtn");
    game.UntilShown(UIFlag::ui_yacht_enterpartywarn);
    // The party begins on the 27th at 20:00, so the button leads to a warning and no request to
    // join goes out.
    CHECK(game.Sent<GameMsg_C2S_Party_Join>().empty());
    CHECK_FALSE(game.Sees("ui_yacht_enterpartywarn/m_ChangeBtn"));
}

TEST_CASE("Two invitations at once are shown in turn, and each is there once")
{
    InGame game("rich");
    ClientParty::Singleton().myPartyInviteList.clear();
    GameMsg_S2C_Party_NotifyInviteRole push;
    // Gives party 7 with residents 0 and 1, then party 9 with residents 2 and 3. Both are sent
    // before the screen is read.
    for (const u32 host : {0, 2}) {
        push.m_inviteInfo =
            InvitationTo(7 + host, ERoomType::Birthday, At(27, 20, 0), game.Resident(host), game.Resident(host + 1));
        game.Me().SendMessage(push);
    }
    game.Read(game.Resident(0).Name() + " is celebrating a birthday");
    CHECK_FALSE(game.Sees("ui_yacht_invitation/m_RightArrow"));
    game.Touch("ui_yacht_invitation/m_CloseBtn");
    game.Read(game.Resident(2).Name() + " is celebrating a birthday");
    // The closed invitation is still in the list, so the second window can page to it.
    game.Touch("ui_yacht_invitation/m_RightArrow");
    game.Read(game.Resident(0).Name() + " is celebrating a birthday");
}

TEST_CASE("A blocked host's invitation opens nothing")
{
    InGame game("rich");
    PlayerActions::SendMsgAddInBlackList(game.Resident(1).Id());
    game.Frames(2);
    GameMsg_S2C_Party_NotifyInviteRole push;
    // Resident 1 is blocked but stands second in the invitation, so looking at the first id alone
    // would let the window open.
    push.m_inviteInfo = InvitationTo(7, ERoomType::Birthday, At(27, 20, 0), game.Resident(0), game.Resident(1));
    game.Push(push);
    // Gives the window time to appear; without the wait its absence would prove nothing.
    game.Wait(1);
    CHECK_FALSE(game.Sees("ui_yacht_invitation"));
}

TEST_CASE("An invitation in the city leads on board a party that has begun")
{
    InGame game("rich");
    ClientParty::Singleton().SendSearchMyInvite();
    // The invitation is one that the server itself handed out, because boarding needs a party that
    // exists there, not a made-up id.
    game.Until("the invitations", [] { return !ClientParty::Singleton().myPartyInviteList.empty(); });
    GameMsg_S2C_Party_NotifyInviteRole push;
    push.m_inviteInfo = ClientParty::Singleton().myPartyInviteList.front();
    game.Push(push);
    // Only the next request is refused. The invitation must stay open after the message, so that
    // the same button can be touched again and succeed.
    game.RefuseNext<GameMsg_C2S_Party_Join>(World::kYachtFull);
    game.Touch("ui_yacht_invitation/m_EnterRoomBtn");
    game.ReadKey("22005");
    game.Touch("ui_yacht_invitation/m_EnterRoomBtn");
    game.UntilShown(UIFlag::ui_yacht_partyroom);
    CHECK_FALSE(game.Sees("ui_yacht_invitation"));
}

TEST_CASE("After the ceremony the host starts the first game, if enough guests have come")
{
    InGame game("rich");
    ClientParty& party = ClientParty::Singleton();
    party.CurrentParty = MakeShared<PartyInfo>();
    party.CurrentParty->m_nGold = 100;
    party.IsStartParty = true;
    game.Open(UIFlag::ui_yacht_party_addreward);
    // Once the ceremony has begun, the window offers the start of the game in place of adding
    // prizes.
    CHECK_FALSE(game.Sees("ui_yacht_party_addreward/m_AddRoot"));
    game.Touch("ui_yacht_party_addreward/m_StartBtn");
    game.Read("at least 3 people");
    CHECK(game.Sent<GameMsg_C2S_PartyGameStart>().empty());
}

TEST_CASE("A line with a gift is paid for and counted; hosts see no gifts")
{
    InGame game("rich");
    ClientParty& party = ClientParty::Singleton();
    party.CurrentParty = MakeShared<PartyInfo>();
    // Ten gifts are the limit for a day: with 10 counted the line is refused, with 9 it passes and
    // the count becomes 10.
    party.CashGiftTimes = 10;
    game.Open(UIFlag::ui_yacht_barrage);
    game.Type("ui_yacht_barrage/m_TextInput", "Hurray");
    game.Touch("ui_yacht_barrage/m_BarrageCost1");
    game.Touch("ui_yacht_barrage/m_SendBtn");
    game.ReadKey("您今日礼金次数已用完");
    party.CashGiftTimes = 9;
    GameMsg_S2C_PartyBulletScreenRes done;
    done.m_nCost = 50;
    game.Answer<GameMsg_C2S_PartyBulletScreen>(done);
    // The text and the gift are not entered again: the refusal has to leave both in the window.
    game.Touch("ui_yacht_barrage/m_SendBtn");
    game.UntilGone("ui_yacht_barrage");
    const GameMsg_C2S_PartyBulletScreen sent = game.Sent<GameMsg_C2S_PartyBulletScreen>().at(0);
    CHECK(sent.m_nCost == 50);
    CHECK(sent.m_strContent == "Hurray");
    CHECK(party.CashGiftTimes == 10);

    // As the second host of the party the player counts as a host too, so the window opens without
    // gift buttons.
    party.CurrentParty->m_nOhterID = game.Me().Id();
    game.Open(UIFlag::ui_yacht_barrage);
    CHECK_FALSE(game.Sees("ui_yacht_barrage/m_BarrageCost0"));
}

TEST_CASE("Lines cross the screen in the look of their gift, and their cells are used again")
{
    InGame game("rich");
    game.Open(UIFlag::ui_yacht_partybuttlescreen, {.data = BulletScreenExtend()});
    // Counts all cells, active or not, before any line is shown; the same number at the end shows
    // that none were added or lost.
    const std::size_t cells = Ref(game.Seek("ui_yacht_partybuttlescreen/m_lines"))->Children().size();
    const MallCurrencyType gem = MallCurrencyType::MallCurrencyType_Gem;
    const auto* screen =
        Modules::UI::UIManager::GetUIWnd<Modules::UI::UI_Yacht_PartyBulletScreenWnd>(UIFlag::ui_yacht_partybuttlescreen);
    REQUIRE(screen);
    CHECK(screen->GetCostType(gem, 100) == BulletScreenType::eLevel3);
    // A cost just under 100 falls to eLevel0 and not to a level in between, and 100 in gold does
    // so as well: currency and amount both decide.
    CHECK(screen->GetCostType(gem, 99) == BulletScreenType::eLevel0);
    CHECK(screen->GetCostType(MallCurrencyType::MallCurrencyType_Gold, 100) == BulletScreenType::eLevel0);
    for (const u32 cost : {0u, 10u, 50u, 100u})
        game.Push(Line(gem, cost, Format("Cheers {0}", cost)));
    // A line that arrives while the screen is switched off is dropped, not kept for later: after
    // switching on again there are still four.
    ClientParty::Singleton().IsOpenBulletScreen = false;
    game.Push(Line(gem, 0, "Unseen"));
    ClientParty::Singleton().IsOpenBulletScreen = true;
    CHECK(Lines().size() == 4);
    game.Wait(5);
    game.Picture("bullet-screen");
    game.Until("an empty screen", [] { return Lines().empty(); });
    CHECK(Ref(game.Seek("ui_yacht_partybuttlescreen/m_lines"))->Children().size() == cells);
}
