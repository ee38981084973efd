/*
 * Walks the player through the beach: the trip there, swimming, boxes, the stage and the jump.
 * Steps that need the room go through TheBeach, which waits for a loaded scene and then casts it,
 * so it throws std::bad_cast if that scene is another room. VisitBeach asks for the room directly,
 * while TravelToBeach goes through the travel window with ChooseCard, ActivateTicket and
 * DismissRefusal.
 */
#include "world/tour/places/Beach.h"

#include "client/core/UIFlag.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

Room::RoomHawaii& VisitBeach(Finger& finger)
{
    Room::RoomHawaii::Visit(90001);
    finger.AwaitAnswer();
    // The answer alone does not change the scene. Without this frame UntilInRoom could accept the
    // room that is being left.
    finger.Frames(1);
    return TheBeach(finger);
}

Room::RoomHawaii& TheBeach(Finger& finger) { return dynamic_cast<Room::RoomHawaii&>(UntilInRoom(finger)); }

void WadeIn(Finger& finger)
{
    PutAvatar(finger, {0, 0, -1});
    // The key is held in spells of one second, at most 20, and the state is asked again before
    // each, so the avatar stops soon after it swims.
    for (int second = 0; second < 20 && !TheBeach(finger).LocalPlayer()->IsSwimming(); ++second)
        finger.HoldKey("Up", 1);
    finger.Until(
        "a swimmer", [&] { return TheBeach(finger).LocalPlayer()->IsSwimming(); }, 1);
}

void TouchBox(Tour& tour, u16 point)
{
    Room::RoomHawaii& beach = TheBeach(tour);
    // The box's position is in world space. PutAvatar wants room space and TouchInRoom world
    // space, so only the first gets the converted point. A box at (10, 0, 5) in the room puts the
    // avatar at (11.5, 0.3, 5.6).
    const Vec3 box = Ref(beach.StageObject()->Child(Format("InitBoxPos/{0}", point)))->Position();
    PutAvatar(tour, beach.RoomRoot().ToLocal(box) + Vec3(1.5f, 0.3f, 0.6f));
    TouchInRoom(tour, box + Vec3(0, 0.5f, 0));
}

void DanceOnStage(Finger& finger, int position)
{
    PutAvatar(finger, {-10, 0.2f, 6});
    finger.Touch("ui_hawaii/btnDancing");
    finger.Touch(Format("ui_stage_setting/stageParent/{0}", position));
    const Room::RoomPlayer& self = *TheBeach(finger).LocalPlayer();
    finger.Until(
        "the dance", [&] { return self.player->IsIn({eCharState::DanceAnim}); }, 30);
}

void LeaveStage(Tour& tour)
{
    tour.Touch("ui_dance_onhook/btnClose");
    tour.Touch("UI_MessageBox/m_BtnOK");
    tour.UntilGone("ui_dance_onhook");
    tour.Find("ui_hawaii/btnClose");
}

void TalkTo(Finger& finger, const std::string& name)
{
    finger.Touch("btnOpenShopPanelSpr");
    finger.TouchText(name);
    finger.UntilShown(UIFlag::ui_npc_dialog);
    finger.Wait(0.3); // The dialogue unfolds.
}

void BeginJump(Finger& finger)
{
    // A dialogue that is already open is used as it is.
    if (!Finger::Sees("ui_npc_dialog"))
        TalkTo(finger, "Lani");
    finger.Touch("ui_npc_dialog/m_grid/6");
    finger.Find("ui_hawaii_parachuting/btnLeft");
}

void ChooseCard(Tour& tour, u32 scene)
{
    const std::string card = Format("ui_travel_world/m_grid/{0}", scene);
    tour.Until(
        "the card", [&] { return Tour::Sees(card); }, 10);
    tour.Wait(0.5);
    // A card that shows its texture is not touched again. The pause before lets the window settle,
    // so that this check does not read a passing state.
    if (!Tour::Sees(card + "/texture"))
        tour.Touch(card);
    tour.Find(card + "/Icon");
}

void ActivateTicket(Tour& tour)
{
    tour.Touch("ui_buyticket/Grid/0/BtnBuyOrActive");
    tour.Touch("UI_MessageBox/m_BtnOK");
    tour.UntilGone("ui_buyticket");
    tour.Read("Ticket active");
}

void TravelToTown(Tour& tour)
{
    // A refusal leads back to the city, and then the second attempt starts again from the plane
    // button.
    for (int attempt = 0; attempt < 2 && !Tour::Sees("ui_japan"); ++attempt) {
        tour.Touch("ui_world_chat_ctrl/BtnPlane");
        ChooseCard(tour, 80001);
        tour.Touch("ui_travel_world/80001/Icon");
        tour.Wait(1);
        DismissRefusal(tour);
        tour.Until("the town", Tour::IsInCity);
    }
}

void TravelToBeach(Tour& tour)
{
    for (int attempt = 0; attempt < 2; ++attempt) {
        // After a refusal the travel window may still be open, so the button is touched only when
        // it is not. A ticket activated in the first attempt is likewise not activated twice.
        if (!Tour::Sees("ui_travel_world"))
            tour.Touch("ui_world_chat_ctrl/BtnPlane");
        ChooseCard(tour, 90001);
        if (!Tour::Reads("Ticket active")) {
            tour.Touch("ui_travel_world/90001/BtnBuyTicket");
            ActivateTicket(tour);
        }
        tour.Touch("ui_travel_world/90001/Icon");
        tour.Wait(1);
        if (!DismissRefusal(tour))
            break;
    }
    TheBeach(tour);
}

} // namespace World
