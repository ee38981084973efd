/*
 * Two clients share one room, and the chapter checks that each shows what the other does. Her
 * steps run directly on the tour, while his are handed to the guest as a function with one string.
 * Whatever his side must know of hers, such as places, item numbers or results, therefore travels
 * as text. The helpers take a Finger, so the same code serves both sides, and a mismatch ends the
 * chapter with an exception. The station "meet" has to come first, because later steps use the
 * room and the other avatar without asking whether they exist.
 */
#include <sstream>

#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/figures/avatar/Player.h"
#include "client/room/scene/RoomBase.h"
#include "client/social/friends/PlayerActions.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"
#include "world/tour/Chapter.h"
#include "world/tour/Guest.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/windows/BagSteps.h"

namespace World {

namespace {

constexpr u32 kHerNewGown = 58003, kHisNewSuit = 18002;

/// The other person's avatar in this client's room, or null.
Room::RoomPlayer* OtherClientsAvatar()
{
    // The first participant who is not the local player is returned, so the answer is clear only
    // while the room holds just the two of them. Without a room, or with nobody else in it, the
    // loop finds nothing.
    if (const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom())
        for (const Ref<Room::RoomPlayer>& player : room->Participants())
            if (player.Get() != room->LocalPlayer())
                return player.Get();
    return nullptr;
}

/// Both clients run the steps with their own finger, first hers and then his.
void OnBothClients(Tour& tour, Guest::Steps steps)
{
    steps(tour, {});
    tour.GetGuest().Do(steps);
}

void WalkWithKey(Finger& finger, const std::string& key)
{
    const SceneObject& body = AppInterface::GetRoomModule().GetRoom()->LocalPlayer()->Body();
    // This is a copy, while body goes on showing the live avatar, so the two can be compared after
    // the key is released. A walk from x = 2 to x = 2.6 covers only 0.6 and fails.
    const Vec3 start = body.Position();
    finger.HoldKey(key, 1);
    if (glm::distance(start, body.Position()) < 1)
        throw std::runtime_error("the avatar has not walked");
}

// The answer depends on the client that runs it: it is her place in a step of the tour, and his in
// a step of the guest.
Vec3 OwnPlace() { return AppInterface::GetRoomModule().GetRoom()->LocalPlayer()->Body().Position(); }

void UntilOtherStandsAt(Finger& finger, const Vec3& place)
{
    // The avatar is looked up again at each check and has to be present. A distance below 0.3
    // counts as arrived, which leaves room for small differences between the clients.
    finger.Until(
        "the other avatar to arrive", [&] { return glm::distance(OtherClientsAvatar()->Body().Position(), place) < 0.3f; }, 10);
}

// The item comes as text because his client gets it as the string argument of a step. The message
// about the saved look is awaited before the bag closes, and the bag is gone on return, so the
// next step starts in the room.
void PutOnFromBag(Finger& finger, const std::string& item)
{
    OpenBag(finger);
    ChooseBagTab(finger, "m_Cloth", 4);
    TouchBagItem(finger, ParseOrZero<u32>(item));
    finger.Touch("ui_bag/m_BtnSaveImage");
    finger.ReadKey("形象保存成功！");
    finger.HoldKey("Escape");
    finger.UntilGone("ui_bag");
}

void UntilOtherWears(Finger& finger, const std::string& item)
{
    finger.Until("the other avatar's new clothes", [&] {
        // The values are compared as text, 58003 as "58003", and the slot in which the item is
        // worn does not matter.
        return std::ranges::any_of(
            OtherClientsAvatar()->player->OriginCostumeDic(), [&](const auto& worn) { return ToText(worn.second) == item; });
    });
}

void SayInRoom(Finger& finger, const std::string& line)
{
    finger.Touch("ui_world_chat_ctrl/m_BtnOpenChat");
    finger.Type("ui_chat/m_InputContent", line);
    finger.Touch("ui_chat/m_BtnSendContent");
    finger.HoldKey("Escape");
    finger.UntilGone("ui_chat");
}

void DanceToSettlement(Finger& finger, float errorInBeats)
{
    // The player acts after each frame for as long as this variable lives, so the waiting below is
    // what dances the round.
    const AutoPlayer player(finger, errorInBeats);
    finger.Until(
        "the settlement", [] { return Finger::Sees("ui_settlement"); }, 180);
    finger.Find("ui_settlement/m_GoBackBtn");
    finger.Wait(3);
}

// Gives the two rows in the form "A 900; B 700; ", with the last separator kept. The expected text
// in the station "results" is built in the same form, so both have to change together.
std::string ShownResults()
{
    std::string results;
    for (const char* row : {"ui_settlement/m_DancersArray0/", "ui_settlement/m_DancersArray1/"})
        results +=
            Format("{0} {1}; ", Finger::TextOf(row + std::string("m_NameLbl")), Finger::TextOf(row + std::string("m_ScoreLbl")));
    return results;
}

const std::vector<Station> kTwoClientsStations = {
    {"meet", "he logs in on a second client and finds her room by its number",
        [](Tour& tour) {
            tour.GetWorld().SetResidentsActive(false);
            const GameRoom& room = HostRoom(tour, 0);
            tour.Invite("richboy");
            tour.GetGuest().JoinRoom(room.m_id);
            // The pointer itself serves as the condition, and null means not yet. After this both
            // clients can use the other avatar unchecked.
            OnBothClients(tour, [](Finger& finger, const std::string&) { finger.Until("the other avatar", OtherClientsAvatar); });
        }},
    {"walk", "they see each other walk",
        [](Tour& tour) {
            const Vec3 hisStart = OtherClientsAvatar()->Body().Position();
            tour.GetGuest().Do([](Finger& he, const std::string&) { WalkWithKey(he, "Left"); });
            WalkWithKey(tour, "Right");
            // Both avatars must have come to rest on her screen before their places are noted,
            // since his client is going to compare itself with these numbers.
            tour.Wait(2);
            const Vec3 hers = OwnPlace(), his = OtherClientsAvatar()->Body().Position();
            // WalkWithKey has already proved on his client that he moved, so this proves that the
            // movement reached hers.
            if (glm::distance(his, hisStart) < 1)
                throw std::runtime_error("she has not seen him walk");
            tour.GetGuest().Do(
                [](Finger& he, const std::string& places) {
                    Vec3 hers(0), his(0);
                    // The order must match the Format call below: "1 0 2 4 0 2" gives hers as (1,
                    // 0, 2) and his as (4, 0, 2). He then waits for her avatar at the first place
                    // and compares his own with the second.
                    std::istringstream(places) >> hers.x >> hers.y >> hers.z >> his.x >> his.y >> his.z;
                    UntilOtherStandsAt(he, hers);
                    if (glm::distance(OwnPlace(), his) > 0.3f)
                        throw std::runtime_error("stands elsewhere than she sees him");
                },
                Format("{0} {1} {2} {3} {4} {5}", hers.x, hers.y, hers.z, his.x, his.y, his.z));
        }},
    {"dress", "they see each other change clothes",
        [](Tour& tour) {
            PutOnFromBag(tour, ToText(kHerNewGown));
            tour.GetGuest().Do(UntilOtherWears, ToText(kHerNewGown));
            tour.GetGuest().Do(PutOnFromBag, ToText(kHisNewSuit));
            UntilOtherWears(tour, ToText(kHisNewSuit));
        }},
    {"chat", "they talk",
        [](Tour& tour) {
            SayInRoom(tour, "Nice suit!");
            tour.GetGuest().Do([](Finger& he, const std::string&) {
                he.Read("Nice suit!");
                SayInRoom(he, "Shall we dance?");
            });
            tour.Read("Shall we dance?");
        }},
    {"married", "the ring around her husband offers no friendship",
        [](Tour& tour) {
            tour.Touch("playerListItemArray1/m_HeadIcon");
            tour.Find("ui_quick_action/friend/m_Btn");
            // The button is found on the ring even for her husband, so its presence decides
            // nothing and the rule itself is asked.
            if (PlayerActions::CanBefriend(OtherClientsAvatar()->roleId))
                throw std::runtime_error("her husband can be asked to be friends");
            tour.HoldKey("Escape");
            tour.UntilGone("ui_quick_action");
        }},
    {"results", "they dance, he a little late, and both screens show the same results",
        [](Tour& tour) {
            // Begin lets him go on while she plays, and Await collects him later. Both have to
            // dance at the same time, so a step that she waited for could not work here.
            tour.GetGuest().Begin([](Finger& he, const std::string&) {
                // When the button already offers to cancel, he is ready, and another touch would
                // take that back.
                if (!Finger::Reads(Localization::Get("WaitRoom_Cancel")))
                    he.Touch("ui_waite_room/startGameSpr");
                DanceToSettlement(he, 0.15f);
            });
            tour.Until("him to be ready", [] { return !Tour::Reads("Not ready"); });
            StartRound(tour, eDanceGameMode::Audition);
            DanceToSettlement(tour, 0);
            tour.GetGuest().Await();
            const Player& he = *tour.GetWorld().FindAccount("richboy");
            const u32 hers = MyDancing(tour).m_score, his = RoundOf(tour).Find(he)->m_score;
            const std::string wanted = Format("{0} {1}; {2} {3}; ", tour.Me().Name(), hers, he.Name(), his);
            // With 900 for her and 700 for him the check passes. A zero means that he did not
            // really dance, and a score not below hers means that his delay had no effect. Her row
            // is expected first, as the higher score.
            if (his == 0 || his >= hers || ShownResults() != wanted)
                throw std::runtime_error(Format("the world has '{0}', and she sees '{1}'", wanted, ShownResults()));
            // He gets the text that her screen has just matched, so his screen is compared with
            // the world and with hers at once.
            tour.GetGuest().Do(
                [](Finger&, const std::string& herResults) {
                    if (ShownResults() != herResults)
                        throw std::runtime_error(Format("sees '{0}', and she sees '{1}'", ShownResults(), herResults));
                },
                wanted);
        }},
};
const Chapter kTwoClientsChapter("two-clients", "rich", kTwoClientsStations, Chapter::kWithGuest);

} // namespace

} // namespace World
