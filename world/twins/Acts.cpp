/*
 * Turns an act's name and a number into something that a player does during a visit, by tapping
 * widgets or by calling the client's singletons. Perform clears away open windows, looks the name
 * up in kActs and then among the Doings, and finally turns a notice on the screen into an
 * exception. Acts check their conditions with Require, so NotPossible means that the act does not
 * suit the moment, while a runtime_error reports a real failure. Acts that open or change a room
 * call Arrive last, when the new place has had time to appear.
 */
#include "world/twins/Acts.h"

#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/ICoreGame.h"
#include "client/figures/pinch/QVPinchFace.h"
#include "client/net/CGameClient.h"
#include "client/net/TCPConnect.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/progress/honours/HonorTitles.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/protocol/player/PlayerFeatureRecords.h"
#include "client/role/babies/OwnBabies.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/look/ClientDiscolor.h"
#include "client/role/look/SuitRules.h"
#include "client/role/record/ClientBeautify.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/Director_Room.h"
#include "client/room/directors/RoomTrace.h"
#include "world/pairs/Tables.h"
#include "world/pairs/Visit.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/places/Town.h"

namespace World {

namespace {

// The text is a predicate about the player or the moment, such as "is the host", so that a caller
// can put it behind a name.
void Require(bool holds, const char* otherwise)
{
    if (!holds)
        throw NotPossible(otherwise);
}

// ---- Getting about

void Steer(Visit& visit, int choice)
{
    // The number must not be negative here or in the other acts that index a table by remainder.
    // Choice 9 holds "Right" (9 % 4 = 1) for 0.2 + 0.3 * 2 = 0.8; the times run from 0.2 to 2.0.
    constexpr const char* kKeys[] = {"Up", "Right", "Down", "Left"};
    visit.GetFinger().HoldKey(kKeys[choice % 4], 0.2 + 0.3 * (choice / 4 % 7));
}

void WalkAbout(Visit& visit, int choice)
{
    // The angle is in radians and the length runs from 1 to 6. Choice 3 gives 2.1 and 4, a step of
    // about 3.45 along x and -2.02 along z.
    const float angle = static_cast<float>(choice) * 0.7f, length = 1 + static_cast<float>(choice % 6);
    visit.SetOff(visit.Self().Body().Position() + Vec3(std::sin(angle), 0, std::cos(angle)) * length);
}

void Approach(Visit& visit, int)
{
    // When the other one is not in this room, nothing happens and the act still counts as done.
    if (const Room::RoomPlayer* other = visit.TheRoom().GetRoomPlayer(visit.Others().m_girl))
        visit.SetOff(other->Body().Position());
}

// ---- Company

void Answer(Visit& visit, int choice)
{
    // Every fourth choice refuses, and the others agree.
    Require(visit.TouchIfInReach(choice % 4 == 0 ? "UI_MessageBox/m_BtnCancel" : "UI_MessageBox/m_BtnOK"), "is asked nothing");
}

void Stop(Visit& visit, int) { Require(visit.StepBack(), "there is nothing to end"); }

// ---- Looks

constexpr u32 kClothes[] = {58012, 58003, 18002, 58001, 18001}; // Two of them are his.

void Wear(u32 item, bool isOn)
{
    // The stack is needed even for taking something off, because it tells the slot that is to be
    // emptied.
    const Shared<ClientItemData> stack = ClientItem::Singleton().GetItemByItemID(item);
    Require(static_cast<bool>(stack), "has no such clothes");
    ClientClothGroups& outfits = ClientClothGroups::Singleton();
    // This is a copy of the whole outfit with one slot changed; the id 0 empties the slot. Nothing
    // takes effect before UpdateClothGroup gets the finished copy.
    auto worn = outfits.GetChangedClothGroupData(isOn ? stack->SingleID() : 0, stack->GetClothPos());
    std::erase_if(worn, [&](const auto& piece) { // As the bag does.
        return piece.first != stack->GetClothPos() && isOn && SuitRules::Displaces(stack->GetClothPos(), piece.first);
    });
    outfits.UpdateClothGroup(worn);
}

void ChangeClothes(Visit&, int choice) { Wear(kClothes[choice % 5], true); }

// A remainder of 0 empties the slot of kMount, 1 puts on kCloud and 2 puts on kMount.
void ChangeMount(Visit&, int choice) { Wear(choice % 3 == 1 ? Visit::kCloud : Visit::kMount, choice % 3 != 0); }

void Dye(Visit&, int choice)
{
    const Shared<ClientItemData> stack = ClientItem::Singleton().GetItemByItemID(kClothes[choice % 5]);
    Require(static_cast<bool>(stack), "has no such clothes");
    // Eleven hues from 0.1 to 0.8. Choice 13 dyes item 58001 (13 % 5 = 3) with 0.1 + 0.07 * 2 =
    // 0.24. As 5 and 11 share no factor, 55 numbers in a row go through all pairs.
    const float hue = 0.1f + 0.07f * static_cast<float>(choice % 11);
    ClientData::ClientDiscolor::Singleton().UpdateDiscolorData(stack->SingleID(), {{0, Vec4(hue, 0.7f, 0.6f, 0)}}, {});
}

/// Even numbers change the face, and odd ones the body.
void ChangeShape(Visit&, int choice)
{
    // Every third detail is changed: 0, 3 and so on to 15 for the face, 22, 25 and so on to 37 for
    // the body. The values stay between 10 and 89. Choice 3 sets detail 22 to 10 + (39 + 154) % 80
    // = 43.
    constexpr u32 kFirstOfBody = 22, kCount = 16, kStep = 3;
    const u32 first = choice % 2 == 0 ? 0 : kFirstOfBody;
    Quovella::PinchValues::Details changes;
    for (u32 detail = first; detail < first + kCount; detail += kStep)
        changes.Set(detail, 10 + (static_cast<u32>(choice) * 13 + detail * 7) % 80);
    Quovella::QVPinchFace::SavePinchData({}, changes);
}

void CarryBaby(Visit& visit, int)
{
    // The act toggles: a baby that is being carried is put down, otherwise one is taken up.
    const Shared<BabyInfo> carried = OwnBabies::GetCarriedBaby();
    if (carried)
        ClientBaby::Singleton().Carry(carried->m_nID, false);
    else
        visit.CarryBaby();
}

void ChangeSpirit(Visit&, int choice)
{
    const auto& spirits = ClientSpirit::Singleton().GetAllOwnedSpiritList();
    // This has to come before the remainder below, which would divide by zero with an empty list.
    Require(!spirits.empty(), "has no spirit");
    Require(ClientSpirit::Singleton().SpriteUseSkillType() == eSpiritSkillType::None, "has to end the skill first");
    const auto& chosen = spirits[static_cast<std::size_t>(choice) % spirits.size()];
    // Every third choice sends an empty id in place of a spirit's. With two spirits, choice 5
    // sends the second one's.
    ClientSpirit::Singleton().SendMsgChangeCarried(choice % 3 == 0 ? std::string() : chosen->SingleID());
}

void NameSpirit(Visit&, int choice)
{
    // The leading spirit gets the name, which may be another one than ChangeSpirit has picked.
    const Shared<ClientSpiritData> spirit = ClientSpirit::Singleton().LeadingSpirit();
    Require(static_cast<bool>(spirit), "has no spirit");
    ClientSpirit::Singleton().SendMsgChangeName(spirit->SingleID(), Format("Friend {0}", choice));
}

void ChangeTitle(Visit&, int choice)
{
    constexpr u32 kTitles[] = {0, 9, 11, 1, 2, 3};
    HonorTitles::Singleton().SendMsgEquipTitle(kTitles[choice % 6]);
}

void ChangeStance(Visit&, int choice)
{
    constexpr EBeautifySetting kOccasions[] = {
        EBeautifySetting::StandAnim, EBeautifySetting::WalkAnim, EBeautifySetting::EnterRoomAnim};
    // The value has to be stored before UseDecorate, which takes no arguments. Choice 7 sets
    // WalkAnim (7 % 3 = 1) to 3 (7 % 4), and twelve numbers in a row cover all pairs.
    ClientBeautify::Singleton().mineNewDecorateDic.Set(kOccasions[choice % 3], static_cast<u16>(choice % 4));
    ClientBeautify::Singleton().UseDecorate();
}

// ---- The waiting room

const RoomPlayerData& Me(Visit& visit) { return *visit.Self().roomPlayer; }

void GetReady(Visit& visit, int)
{
    // The host's button is the same widget, and a tap on it is what StartRound does; the check
    // keeps the two acts apart.
    Require(!Me(visit).isHost, "is the host");
    visit.Touch("ui_waite_room/startGameSpr");
}

void ChooseDance(Visit& visit, int choice)
{
    constexpr u32 kSongs[] = {0, 10008, 10001, 10007, 10002};
    Require(Me(visit).isHost, "is not the host");
    // Each part takes its own remainder, so that neighbouring numbers differ in several of them.
    // Choice 9 sends 20000, 1, 3, song 10002 and 2, without teams; only multiples of 4 ask for
    // couples.
    ClientRoom::Singleton().SendMsgChangeMusic(
        {20000 + choice % 3, static_cast<u8>(1 + choice % 3), static_cast<u8>(1 + choice % 7), kSongs[choice % 5],
            static_cast<u8>(1 + choice % 2)},
        choice % 4 == 0 ? ERoomTeamType::ERoomTeamType_Couple : ERoomTeamType::ERoomTeamType_None);
}

void ChangeSide(Visit& visit, int)
{
    Require(!Me(visit).isHost, "is the host");
    // The argument is worked out from the present role: true for somebody in the audience, false
    // for the rest.
    ClientRoom::Singleton().SendMsgChangeRoomRoleType(Me(visit).roleRoomType == RoleRoomType::Audience);
}

void ChangeTeam(Visit& visit, int)
{
    visit.Touch(Format("ui_waite_room/playerListItemArray{0}/changeTeamBtn", Me(visit).rolePos));
}

void GiveRoomAway(Visit& visit, int)
{
    // The new host is named by position and not by role id, so the other one must be found in the
    // room first.
    const Shared<RoomPlayerData> other = ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(visit.Others().m_girl);
    Require(Me(visit).isHost && other, "has no room to give away");
    ClientRoom::Singleton().SendMsgChangeRoomHost(static_cast<i16>(other->rolePos));
}

void SetSeat(Visit& visit, int choice)
{
    Require(Me(visit).isHost, "is not the host");
    // The lower part of the number picks the position and the next one the state: choice 11 sends
    // position 3 and state 1.
    ClientRoom::Singleton().SendMsgChangeRoomPosState(static_cast<i16>(choice % 8), choice / 8 % 2);
}

void RenameRoom(Visit& visit, int choice)
{
    Require(Me(visit).isHost, "is not the host");
    // Even choices set the password that Follow brings along, so the two texts have to change
    // together.
    ClientRoom::Singleton().SendMsgResetRoomInfo(Format("Room {0}", choice), Secret<std::string>(choice % 2 ? "" : "1234"));
}

/// A room against a boss, which she hosts.
void OpenBossRoom(Visit& visit, int choice)
{
    constexpr i32 kLounge = 10001;
    Require(!visit.IsHere(), "is here");
    ClientRoom::Singleton().SendMsgEnterLobby(CreateRoomType::StarSignRoom);
    // The room is asked for only after a few frames, since entering the lobby is a message that
    // has to be dealt with first.
    visit.GetFinger().Frames(5);
    Ref(Quovella::Director_Room::Current())
        ->CreateDanceWaitRoom(
            "Against a boss", {}, kLounge, CreateRoomType::StarSignRoom, 1 + static_cast<u32>(choice) % 3, 0, 0);
    visit.GetFinger().Wait(1);
    visit.Arrive();
}

// ---- The round

void RequireRound() { Require(AppInterface::GetDanceModule().DanceLogic() != nullptr, "there is no round"); }

void StartRound(Visit& visit, int)
{
    Require(Me(visit).isHost, "is not the host");
    visit.Touch("ui_waite_room/startGameSpr");
}

/// Dances for some seconds, a little late, or to the end.
void DanceOn(Visit& visit, int choice)
{
    constexpr int kToTheEnd = 40;
    Finger& finger = visit.GetFinger();
    // The wait comes before the check for a round, which would otherwise refuse while the
    // announcement is still on the screen.
    finger.UntilGone("ui_star_sign_begin"); // A boss is announced first.
    RequireRound();
    // The results count too, because the round may be over already when this act begins.
    finger.Until("the song", [] { return Finger::Sees("ui_dance") || Finger::Sees("ui_settlement"); });
    // No further call is made on the player, so it works for as long as it lives and must outlast
    // the loop. Choice 5 makes it 0.15 late, and the most is 0.18.
    const AutoPlayer player(finger, 0.03f * static_cast<float>(choice % 7));
    // Choices below 40 dance for at most 12 waits, the others for at most 200. The results end
    // both early.
    for (int second = choice < kToTheEnd ? 12 : 200; second > 0 && !Finger::Sees("ui_settlement"); --second)
        finger.Wait(1);
}

void LeaveRound(Visit& visit, int)
{
    RequireRound();
    // From the results one tap leads back, but leaving in the middle of the song has to be
    // confirmed.
    if (Finger::Sees("ui_settlement")) {
        visit.Touch("ui_settlement/m_GoBackBtn");
    } else {
        visit.Touch("ui_dance/m_btnBack");
        visit.Touch("UI_MessageBox/m_BtnOK");
    }
    visit.GetFinger().Wait(1);
    visit.Arrive();
}

// ---- The couple's own wedding

void OpenGarden(Visit& visit, int)
{
    Require(!visit.IsHere(), "is here");
    visit.GetFinger().Open(UIFlag::ui_marry_lobby);
    visit.Touch("ui_marry_lobby/btnCreateRoom");
    visit.Touch("ui_create_marry_room/m_MakeSureBtn");
    // The room's window has to be there before Arrive, for the taps only ask for the room.
    visit.GetFinger().UntilShown(UIFlag::ui_marry_room);
    visit.Arrive();
}

void ComeToGarden(Visit& visit, int)
{
    visit.Touch("ui_marry_create_tips/btnOK");
    visit.GetFinger().UntilShown(UIFlag::ui_marry_room);
    visit.Arrive();
}

void SayYes(Visit& visit, int)
{
    constexpr double kLongestSpeech = 90;
    // Somebody without the wedding window is refused at once and does not wait out the whole
    // speech.
    Require(Finger::Sees("ui_wedding"), "does not marry");
    // The window is there long before its button can be tapped, so this waits for the button, with
    // a limit of its own.
    visit.GetFinger().Until(
        "the question", [] { return Finger::Reaches("ui_wedding/btnYesIDo"); }, kLongestSpeech);
    visit.Touch("ui_wedding/btnYesIDo");
}

// ---- Coming and going

void Enter(Visit& visit, int)
{
    Require(!visit.IsHere(), "is here");
    visit.Enter();
}

void Follow(Visit& visit, int)
{
    Require(!visit.IsHere(), "is here");
    RoomTrace::Singleton().TraceRoomRole(visit.Others().m_girl, Secret<std::string>("1234"), true);
    visit.GetFinger().Wait(1);
    // A closed door is an expected outcome, so it is told as NotPossible and not as a failure.
    Require(ClientRoom::Singleton().CurrRoomInfo().isInRoom, "is not let in");
    visit.Arrive();
}

void ChangeLine(Visit& visit, int choice)
{
    Finger& finger = visit.GetFinger();
    finger.Open(UIFlag::ui_change_line);
    // The rows count from 1: choice 4 takes row 2.
    finger.Touch(Format("ui_change_line/m_grid/#{0}", 1 + choice % 3));
    finger.Touch("ui_change_line/m_btnConfirm");
    finger.Wait(1);
}

void Leave(Visit& visit, int)
{
    // A place without an exit is the city itself, which cannot be left.
    Require(visit.GetPlace().m_exit != nullptr, "is in the city");
    // Here the reason is thrown as a runtime_error: there was a way out, and it did not work.
    if (const std::string reason = visit.TryExit(); !reason.empty())
        throw std::runtime_error(reason);
}

void LoseLink(Visit& visit, int)
{
    // The message about the lost link has to be tapped away before the city can be waited for.
    CGameClient::Singleton().Net().Disconnect();
    visit.GetFinger().Touch("UI_MessageBox/m_BtnOK");
    visit.GetFinger().Until("the city", Finger::IsInCity);
    visit.GetFinger().Wait(1);
    if (visit.IsHere()) // The town is the city, whose menu is open now.
        Stroll(visit.GetFinger());
}

// Perform finds an act by its first field, so the names must be unique, and a name that is also a
// Doing's means the act here. Perform does not look at the places; whoever picks an act has to
// heed them.
constexpr Act kActs[] = {
    {"steer", Steer},
    {"stroll", WalkAbout},
    {"approach", Approach},
    {"answer", Answer},
    {"stop", Stop},
    {"dress", ChangeClothes},
    {"wings", [](Visit&, int choice) { Wear(Visit::kWings, choice % 2 != 0); }},
    {"mount", ChangeMount},
    {"dye", Dye},
    {"shape", ChangeShape},
    {"carry", CarryBaby},
    {"spirit", ChangeSpirit},
    {"name", NameSpirit},
    {"title", ChangeTitle},
    {"stance", ChangeStance},
    {"rank", [](Visit&, int choice) { ClientVIP::Singleton().SendMsgSetHideVIP(choice % 2 == 0); }},
    {"ready", GetReady, "waiting"},
    {"song", ChooseDance, "waiting"},
    {"side", ChangeSide, "waiting"},
    {"team", ChangeTeam, "waiting"},
    {"host", GiveRoomAway, "waiting"},
    {"chair", SetSeat, "waiting"},
    {"rename", RenameRoom, "waiting"},
    {"boss", OpenBossRoom, "waiting"},
    {"start", StartRound, "waiting"},
    {"dance", DanceOn, "waiting"},
    {"back", LeaveRound, "waiting"},
    {"propose", OpenGarden, "garden"},
    {"come", ComeToGarden, "garden"},
    {"begin", [](Visit& visit, int) { visit.Touch("ui_marry_room/btnBegin"); }, "garden"},
    {"vow", SayYes, "garden"},
    {"enter", Enter},
    {"follow", Follow},
    {"leave", Leave},
    {"cut", LoseLink},
    {"line", ChangeLine, "town"},
};

/// Closes what an earlier act has left open, and refuses what the other one has asked.
void TidyUp(Visit& visit)
{
    // It ends when the pad can be reached, when nothing is left to step back from, or after six
    // attempts. StepBack stands last in the condition because it acts: it must not run once the
    // pad is free.
    for (int attempt = 0; attempt < 6 && visit.IsHere() && !Finger::Reaches("ui_joy_stick/pad") && visit.StepBack(); ++attempt)
        visit.GetFinger().Wait(0.5);
}

} // namespace

std::span<const Act> Acts() { return kActs; }

void Perform(Visit& visit, const std::string& name, int choice)
{
    visit.BeginAnew();
    // An answer needs the open question, which tidying up would refuse.
    if (name != "answer")
        TidyUp(visit);
    const auto* const act = std::ranges::find(kActs, name, &Act::m_name);
    const auto doing = std::ranges::find(Doings(), name, &Doing::m_name);
    if (act != std::end(kActs))
        act->m_do(visit, choice);
    else if (doing != Doings().end())
        doing->m_begin(visit);
    else
        throw std::runtime_error("there is no act " + name);
    if (Finger::Reaches("UI_MessageBox/m_BtnOnlyOK")) {
        // The text is read before the tap that closes the box. Such a notice means that the act
        // was turned down, even though its own steps went through.
        const std::string notice = Finger::TextOf("UI_MessageBox/m_Content");
        visit.TouchIfInReach("UI_MessageBox/m_BtnOnlyOK");
        throw NotPossible("is told: " + notice);
    }
}

} // namespace World
