/*
 * Drives the player through the spirit city: arrival, wild spirits, the stage and the deer.
 * TheSpiritCity waits for the loaded room and casts it, throwing std::bad_cast for another one.
 * Spirits and deer are both reached through TapBeside, after a wait until the target is there or
 * at rest.
 */
#include "world/tour/places/SpiritCity.h"

#include "client/core/UIFlag.h"
#include "client/pets/city/Deer.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "world/areas/pets/spirits/SpiritHunt.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

constexpr Vec3 kBeside{1.2f, 0, 0.9f};

/// Stands beside a point of the world, and taps what is a little above it.
void TapBeside(Tour& tour, const std::function<Vec3()>& thing, float height)
{
    // The position is asked twice, because PutAvatar lets a second pass in which the thing may
    // have moved.
    PutAvatar(tour, TheSpiritCity(tour).RoomRoot().ToLocal(thing()) + kBeside);
    TouchInRoom(tour, thing() + Vec3(0, height, 0));
}

} // namespace

Room::SpiritCityRoom& TheSpiritCity(Finger& finger) { return dynamic_cast<Room::SpiritCityRoom&>(UntilInRoom(finger)); }

Room::SpiritCityRoom& VisitSpiritCity(Finger& finger)
{
    finger.Touch("ui_world/m_btnElfCity");
    // The city's own window is awaited first. TheSpiritCity would otherwise find the room that is
    // being left and fail in its cast.
    finger.Until(
        "the spirit city", [] { return Finger::Sees("ui_spirit"); }, 60);
    Room::SpiritCityRoom& city = TheSpiritCity(finger);
    finger.Wait(0.5); // The introduction comes last.
    if (Finger::Sees("ui_spirit_tips")) {
        finger.Touch("ui_spirit_tips/btnClose");
        finger.UntilGone("ui_spirit_tips");
    }
    return city;
}

void LeaveSpiritCity(Tour& tour)
{
    tour.Touch("ui_spirit/btnClose");
    tour.Until("the city", Tour::IsInCity);
}

u16 TapWildSpirit(Tour& tour, eSpiritCatchType game)
{
    const Room::SpiritCityRoom& city = TheSpiritCity(tour);
    // Returns the first spirit of this game that nobody fights and that also stands in the scene,
    // or null. A record without a spirit in the scene is passed over.
    const auto find = [&]() -> Room::RoomSpirit* {
        for (const Shared<ClientSpiritRefreshPoint>& record : ClientSpirit::Singleton().ListSpiritPoint())
            if (record->CatchType == game && !record->IsFighting)
                if (Room::RoomSpirit* spirit = city.Spirits().Find(std::to_string(record->Point)))
                    return spirit;
        return nullptr;
    };
    constexpr int kLongestWait = 180;
    // The wait lasts at most 180 seconds and the residents hold back for 240, which leaves 60 for
    // walking over and tapping.
    tour.GetWorld().Get<SpiritHunt>().LeaveToPeople(kLongestWait + 60); // A resident might be quicker than she.
    tour.Until(
        "a wild spirit", [&] { return find() != nullptr; }, kLongestWait);
    const Room::RoomSpirit& spirit = *find();
    // Copied before the tap, so that the return value does not depend on the spirit still being
    // there.
    const u16 point = spirit.Point;
    TapBeside(
        tour, [&] { return spirit.SpiritObject()->Position(); }, 0.5f);
    tour.UntilShown(UIFlag::ui_spirit_game_help);
    return point;
}

void TakeDancePosition(Finger& finger, int position)
{
    const SceneObject& stage = *TheSpiritCity(finger).StageObject()->Child("DancePos");
    // The avatar stands one unit along z from the first child of DancePos, whichever position is
    // picked afterwards.
    PutAvatar(finger, TheSpiritCity(finger).RoomRoot().ToLocal(stage.ChildAt(0).Position()) + Vec3(0, 0, 1));
    finger.Touch("ui_spirit/btnDancing");
    finger.Touch(Format("ui_stage_setting/stageParent/{0}", position));
    finger.UntilShown(UIFlag::ui_japan_dancesetting);
}

void TapDeer(Tour& tour, int index)
{
    // The index counts from 0 and the names from 1, so index 0 is xiaolu1.
    const SceneObject& deer = *TheSpiritCity(tour).StageObject()->Child(Format("xiaolu{0}", index + 1));
    tour.Until( // It goes on standing for a while after that.
        "a deer that rests", [&] { return deer.Get<Room::Deer>()->State() == Room::DeerFSMStateType::XiuXian; }, 120);
    TapBeside(
        tour, [&] { return deer.Position(); }, 0.8f);
}

} // namespace World
