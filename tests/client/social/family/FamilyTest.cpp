/*
 * Exercises the family window, the shared ClientFamily behind it and the messages both exchange
 * with the world. A case touches the window or calls a SendMsg method, gives the answer some
 * frames, and then compares the model, the shown texts and the list of sent messages. Relatives
 * and the partner act through Ask on the world's side, so the client notices them only by message.
 * In the family of "rich", place 0 belongs to the partner and places 1 and 2 to Residents 2 and 3.
 */
#include <doctest/doctest.h>

#include "client/core/UIFlag.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/protocol/social/FamilyMessages.h"
#include "client/role/bag/BagChanged.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/social/chat/windows/UI_ChatWnd.h"
#include "client/social/family/ClientFamily.h"
#include "client/social/family/window/UI_FamilyWnd.h"
#include "engine/ui/Localization.h"
#include "tests/InGame.h"
#include "world/areas/social/couples/Couples.h"

namespace {

void OpenOwnFamily(InGame& game)
{
    Modules::UI::UI_FamilyWnd::CreateUI();
    // The callers touch the rows straight away, so this returns only when the window is really
    // there.
    game.UntilShown(UIFlag::ui_family);
}

// Finds the place by the member's own pos, since the order in the list need not be that of the
// places. The largest u8, 255, stands for somebody who is not in the family.
u8 SlotOf(u32 role)
{
    for (const Shared<ClientFamilyMember>& member : *ClientFamily::Singleton().SelfFamilyMemberList())
        if (member->roleID == role)
            return member->pos;
    return 255;
}

} // namespace

TEST_CASE("relatives change places, get a label of limited width, and lose all when the relation ends")
{
    InGame game("rich");
    OpenOwnFamily(game);
    const u32 mochi = game.Resident(2).Id(), dante = game.Resident(3).Id();
    game.DragTo("memberArray1/m_person", "memberArray2/m_person");
    // One message moves both: Mochi goes from 1 to 2 and Dante, who was there, to 1. From here on
    // memberArray1 is Dante.
    game.Until("the exchange", [&] { return SlotOf(mochi) == 2; });
    CHECK(SlotOf(dante) == 1);
    game.DragTo("memberArray2/m_person", "memberArray0/m_person"); // Nobody takes the partner's place.
    // Still the one message of the first drag, so the client itself has turned down the second
    // without asking the server.
    CHECK(game.Sent<GameMsg_C2S_UpdateFamilyMemberPosition>().size() == 1);

    // Eight characters go in and seven stay: five of double width and two letters make 12, and the
    // last would make it 14. A label of blanks falls back to the localized default word.
    const std::pair<std::string, std::string> labels[] = {{"一二三四五ab六", "一二三四五ab"}, {"  ", Localization::Get("家属")}};
    for (const auto& [typed, label] : labels) {
        game.Touch("memberArray1/btnEditRemarks");
        game.Type("ui_family_remarks/inputSetRemarks", typed);
        game.Touch("ui_family_remarks/btnOK");
        // The label window closes once the change is accepted; a label read earlier could still be
        // the old one.
        game.UntilGone("ui_family_remarks");
        CHECK(game.TextOf("memberArray1/lblRemarks") == label);
    }

    const std::string before = game.TextOf("ui_family/lblTotalKinship");
    game.Touch("memberArray1/m_person");
    game.Touch("ui_family_member_card/btnDelete");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.UntilGone("ui_family_member_card");
    CHECK(SlotOf(dante) == 255);
    // Only a change of the text is asked for, so the check does not depend on how much kinship
    // Dante had.
    CHECK(game.TextOf("ui_family/lblTotalKinship") != before);
    CHECK(game.Sees("memberArray1/noMemberObj"));
}

TEST_CASE("who writes a label for a relative who has just ended the tie reads that")
{
    InGame game("rich");
    OpenOwnFamily(game);
    game.Touch("memberArray1/btnEditRemarks");
    game.Type("ui_family_remarks/inputSetRemarks", "sis");
    // The tie ends in the world while the label is still being written. The confirmation then
    // names somebody who is no relative any more, and the player must be told why it fails.
    game.Resident(2).Ask(GameMsg_C2S_DeleteFamilyMember(game.Me().Id()));
    game.Touch("ui_family_remarks/btnOK");
    game.Read("This player is no longer in your family.");
}

TEST_CASE("the kinship with a partner ends with the relation")
{
    InGame game("rich");
    World::Couples& couples = game.GetWorld().Get<World::Couples>();
    // The old partner goes and a new one comes before the window opens, so its first list already
    // has the new one in front. A value above 0 would be the old partner's kinship passed on to
    // the new one.
    couples.Part(game.Me());
    couples.Tell(couples.Join(game.Me(), game.Resident(5)));
    OpenOwnFamily(game);
    CHECK(ClientFamily::Singleton().SelfFamilyMemberList()->front()->roleID == game.Resident(5).Id());
    CHECK(ClientFamily::Singleton().SelfFamilyMemberList()->front()->kinshipValue == 0);
}

TEST_CASE("a held button gives as many presents as it has counted, and the highest kinship never falls")
{
    InGame game("rich");
    OpenOwnFamily(game);
    ClientFamily& family = ClientFamily::Singleton();
    const u32 before = family.MaxKinshipValue;
    game.Touch("memberArray1/btnAddKinship");
    // Joins kinship and item count into one text, so that a single comparison shows whether either
    // has moved.
    const auto shown = [&] {
        return game.TextOf("ui_family_present/lblKinship") + game.TextOf("ui_family_present/m_grid/0/lblCount");
    };
    const std::string unchanged = shown();
    // The first gift is refused. What the display has counted during the hold must then be taken
    // back, for the kinship as well as for the items.
    game.RefuseNext<GameMsg_C2S_SendFamilyMemberKinshipGift>(200);
    game.Hold("ui_family_present/m_grid/0/btnUsed", 2);
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    CHECK(shown() == unchanged);
    game.Drag("ui_family_present/m_grid/0/btnUsed", {12, 3}, 2); // A held finger trembles.
    game.Until("the gift", [&] { return family.MaxKinshipValue > before; });
    // Index 1 is the second gift, as the refused one was sent too and is at 0.
    const u32 count = game.Sent<GameMsg_C2S_SendFamilyMemberKinshipGift>().at(1).m_nItemCount;
    CHECK(count > 1);
    // Each present adds 50, so four of them would raise the highest value by 200.
    CHECK(family.MaxKinshipValue == before + 50 * count);

    u32 theirs = 0; // The other one is as close to the giver.
    // Locals are destroyed in reverse order, so this goes before theirs, which the callback writes
    // to.
    Lifetime listening;
    Messenger::AddListener(
        ClientFamily::strGetFamilyInfoRes, listening([&](bool, u32 sum, const FamilyMembers&) { theirs = sum; }));
    family.SendMsgGetInfo(game.Resident(2).Id());
    game.Until("the other family", [&] { return theirs > 0; });
    // The relative's own sum starts at 320 and grows by the same amount as the giver's.
    CHECK(theirs == 320 + 50 * count);

    family.SendMsgDeleteMember(game.Resident(2).Id());
    game.Frames(5);
    // The sum is asked for again after the deletion. The current kinship has lost the relative's
    // share, while the highest value still includes the presents.
    family.SendMsgGetInfo(game.Me().Id());
    game.Frames(5);
    CHECK(family.CurrentKinship() < before);
    CHECK(family.MaxKinshipValue == before + 50 * count);
}

TEST_CASE("a finger that slides off the button gives no presents, however many it has counted")
{
    const std::string give = "ui_family_present/m_grid/0/btnUsed", kinship = "ui_family_present/lblKinship";
    InGame game("rich");
    OpenOwnFamily(game);
    game.Touch("memberArray1/btnAddKinship");
    // The finger is driven by coordinates from here on, so the button's place is taken before the
    // press.
    const Vec2 place = game.PlaceOf(game.Find(give));
    const std::string before = game.TextOf(kinship);
    game.Press(place);
    game.Wait(2);
    CHECK(game.TextOf(kinship) != before);
    // A change in the bag refreshes the window. It must not reset the count that is running under
    // the finger.
    Messenger::Broadcast(MessengerEventDef::OnBagChanged);
    CHECK(game.TextOf(kinship) != before);
    game.Move(place - Vec2(0, 250));
    // The client needs a frame to see the finger outside the button before it is lifted. The small
    // tremble of the case above still counts as a hold; 250 units do not.
    game.Frames(1);
    game.Release(place - Vec2(0, 250));
    game.Frames(3);
    CHECK(game.Sent<GameMsg_C2S_SendFamilyMemberKinshipGift>().empty());
    // The counted presents were only a display; nothing was sent, so the old kinship must be back.
    CHECK(game.TextOf(kinship) == before);

    constexpr u32 kPresent = 31010;
    // After the abandoned hold the item count must follow the bag again, and not stay frozen at
    // what was counted.
    game.Me().Give(kPresent);
    game.Frames(2);
    CHECK(game.TextOf("ui_family_present/m_grid/0/lblCount") == Format("X{0}", game.Me().Count(kPresent)));
}

TEST_CASE("an invitation that waits is there at the next login, and not for ever")
{
    InGame game("new");
    // Logs in once more and leaves a second for what the server sends after a login.
    const auto enterAgain = [&] {
        game.LogInAgain("new");
        game.Wait(1);
    };
    REQUIRE(game.Resident(6).Ask(GameMsg_C2S_FamilyApplication(game.Me().Id())));
    enterAgain();
    CHECK(ClientFamily::Singleton().HasApplicant());
    // Three more logins, four in all, must be enough for the invitation to lapse. The case leaves
    // open at which of them it does.
    for (int login = 0; login < 3; ++login)
        enterAgain();
    CHECK_FALSE(ClientFamily::Singleton().HasApplicant());
}

TEST_CASE("the open family sees the partner go")
{
    InGame game("rich");
    World::Player& he = game.GetWorld().Prepare("richboy", "secret1");
    OpenOwnFamily(game);
    // Makes sure that he is the partner in place 0, on which both variants rest.
    REQUIRE(game.TextOf("memberArray0/lblName") == he.Name());
    const char* page = "memberArray0/m_person";
    std::string opened = "ui_family_member_card";
    // The body is empty because the values above already describe this variant. doctest runs the
    // whole case again for the other one, with a fresh game.
    SUBCASE("also below his card") {}
    SUBCASE("also below a present for him")
    {
        page = "memberArray0/btnAddKinship";
        opened = "ui_family_present";
    }
    game.Touch(page);
    game.Find(opened);
    REQUIRE(he.Ask(GameMsg_C2S_ApplyForDivorce()));
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // The window about him must close once the news is confirmed, as its subject has left the
    // family; the family window below stays and shows an empty place.
    game.UntilGone(opened);
    CHECK(game.Sees("memberArray0/noMemberObj"));
}

TEST_CASE("an invitation waits once for each inviter, and a failed reply leaves the known family alone")
{
    InGame game("new");
    ClientFamily& family = ClientFamily::Singleton();
    GameMsg_S2C_RecvFamilyApplication invitation;
    // Resident 2 invites twice and Resident 3 once, which must leave two invitations waiting.
    // After one refusal Resident 3 is therefore first; had the repetition counted, it would still
    // be Resident 2.
    for (const std::size_t inviter : {2, 2, 3}) {
        invitation.m_playerInfo = game.Resident(inviter).Info();
        game.Push(invitation);
    }
    family.SendMsgAppectFamilyApple(false);
    CHECK(family.FirstApplyFamilyPlayer()->m_nRoleID == game.Resident(3).Id());
    // A refusal is settled in the client alone.
    CHECK(game.Sent<GameMsg_C2S_ProcessFamilyApplication>().empty());

    // The invitations above were only pushed to the client. The world must know of a real one
    // before it can accept the reply.
    game.Resident(3).Ask(GameMsg_C2S_FamilyApplication(game.Me().Id()));
    family.SendMsgAppectFamilyApple(true);
    game.Frames(3);
    family.SendMsgGetInfo(game.Me().Id());
    game.Until("the family", [&] { return family.IsFamilyMember(game.Resident(3).Id()); });
    // The failed answer carries no usable family, so the list that was loaded before must survive
    // it.
    game.RefuseNext<GameMsg_C2S_GetFamilyInfo>(200);
    family.SendMsgGetInfo(game.Me().Id());
    game.Frames(3);
    CHECK(family.IsFamilyMember(game.Resident(3).Id()));
    family.SendMsgDeleteMember(game.Resident(3).Id());
    game.Frames(3);
    CHECK_FALSE(family.IsFamilyMember(game.Resident(3).Id())); // No window is open that could see to it.
}

TEST_CASE("while the server has families switched off, asking for one fails at once")
{
    Game game; // Nobody is logged in, so all functions are off.
    Lifetime listening;
    // The optional tells a callback that never came from one that reported failure: an empty
    // optional is not equal to false.
    std::optional<bool> isDone;
    Messenger::AddListener(
        ClientFamily::strGetFamilyInfoRes, listening([&](bool done, u32, const FamilyMembers&) { isDone = done; }));
    ClientFamily::Singleton().SendMsgGetInfo(1);
    // No frame runs between the request and this check, so the failure has to be broadcast within
    // the call itself.
    CHECK(isDone == false);
}

TEST_CASE("what is whispered to a relative reaches nobody else, also if the chat was open for everybody below the family")
{
    InGame game("rich");
    Modules::UI::UI_ChatWnd::Create(eChatTagType::Current);
    // This draft is typed under the public tab and never sent. It must neither go to the relative
    // nor get lost on the way.
    game.Type("ui_chat/m_InputContent", "hello every");
    game.Open(UIFlag::ui_personal_info_new);
    game.Touch("ui_personal_info_new/m_SpriteFamily");
    game.Touch("memberArray1/m_person");
    game.Touch("ui_family_member_card/btnChat");
    // The family window has to give way to the chat that was open beneath it, now turned to the
    // relative.
    game.UntilGone("ui_family");
    game.Type("ui_chat/m_InputContent", "only for you");
    game.Touch("ui_chat/m_BtnSendContent");
    game.Frames(2);
    const auto lines = game.Sent<GameMsg_C2S_Chat>();
    // A single line may have left, and it must be private in its channel and addressed to the
    // member in place 1, whose card was touched.
    REQUIRE(lines.size() == 1);
    CHECK(lines[0].m_nChannel == static_cast<u8>(eChatChannel::Private));
    CHECK(lines[0].m_strText == "only for you");
    CHECK(SlotOf(lines[0].m_nReceiverRoleID) == 1);
    game.Touch("ui_chat/m_tabs/#1");
    // The draft belongs to its tab and is back when the tab is chosen again.
    game.Read("hello every");
}
