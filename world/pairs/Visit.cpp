/*
 * Moves her through one place as a player would, and brings her back to rest after whatever she
 * has begun there. Arrive records the open windows and her position, and this is what rest means
 * later: StepBack undoes one thing at a time, ComeToRest repeats it, and WhatKeepsHer names what
 * still differs. Touches are counted by path, so a control that does not help is given up and
 * another way out gets its turn. What a place or a moment does not allow is thrown as NotPossible.
 * The methods that need residents or the server's room work only where a Tour can be found.
 */
#include "world/pairs/Visit.h"

#include "client/core/app/AppInterface.h"
#include "client/core/scene/CameraLayer.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/role/babies/OwnBabies.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/camera/QVCameraController.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/navigation/NavMesh.h"
#include "engine/physics/Physics.h"
#include "engine/ui/UITouch.h"
#include "world/pairs/Tables.h"
#include "world/tour/harness/Promises.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

using Room::Activity;

constexpr int kMostStepsBack = 40;

// The scene is alone when the camera controller hides the controls.
bool IsSceneAlone() { return !Quovella::QVDanceRoot::Singleton().CameraController().IsDiplayUI(); }

std::set<UIFlag> WindowsNow()
{
    std::set<UIFlag> shown;
    for (const auto& [window, wnd] : Modules::UI::UIManager::SingleUIMgr().AllUIWnd())
        if (wnd && wnd->Object().IsActive())
            shown.insert(window);
    return shown;
}

/// The panels of the room's controls close by a touch beside them.
bool ClosesPanel(std::string_view path)
{
    // Only the last part of the path counts: "ui_x/panel/m_Bg" is judged by "m_Bg". The search
    // minds capitals, hence the several spellings.
    constexpr std::string_view kWords[] = {
        "Collider", "collider", "backdrop", "Fullscreen", "fullscreen", "Cancel", "bg", "Bg", "BG"};
    return std::ranges::any_of(
        kWords, [name = path.substr(path.rfind('/') + 1)](std::string_view word) { return name.find(word) != name.npos; });
}

} // namespace

Visit::Visit(Finger& finger, const Place& place, Company company) : m_finger(finger), m_place(place), m_company(company) {}

void Visit::Equip(Player& player)
{
    constexpr u32 kPermit = 39001, kCards[] = {36001, 36002, 36003, 36004, 36014, 36015, 28101, 28102};
    for (const u32 item : {kWings, kMount, kCloud, kPermit})
        player.Give(item, 9);
    for (const u32 card : kCards)
        player.Give(card, 999);
    // Renew puts on these same two again when an activity has changed her clothes.
    player.Wear({kWings, kMount});
}

void Visit::Enter()
{
    m_place.m_enter(*this);
    Arrive();
}

void Visit::Arrive()
{
    UntilInRoom(m_finger);
    // Windows that open late have to be there before they are recorded, or they would later count
    // as left open.
    m_finger.Wait(2);
    m_windows = WindowsNow();
    // Relative to the room, like the places that Put and GoTo take.
    m_start = Self().Body().LocalPosition();
}

Room::RoomBase& Visit::TheRoom() const
{
    if (Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom())
        return *room;
    throw NotPossible("no room is open");
}

Room::RoomPlayer& Visit::Self() const
{
    if (Room::RoomPlayer* self = TheRoom().LocalPlayer())
        return *self;
    throw NotPossible("she has no avatar");
}

bool Visit::IsHere() const
{
    // False while the room still loads or she has no avatar yet, so TheRoom and Self do not throw
    // after a true answer.
    const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
    return room && room->EModel == m_place.m_model && room->IsAllLoadComplete() && room->LocalPlayer();
}

void Visit::Touch(const std::string& path)
{
    constexpr int kPatientFrames = 60;
    // A control may still be on its way in, so it gets 60 frames. Then Touch throws, while
    // TouchIfInReach only returns false.
    for (int frame = 0; frame < kPatientFrames && !Tour::Reaches(path); ++frame)
        m_finger.Frames(1);
    if (!TouchIfInReach(path))
        throw NotPossible("there is no " + path);
}

bool Visit::TouchIfInReach(const std::string& path)
{
    const SceneObject* control = Tour::Seek(path);
    // Seek can return null, so the order of these conditions matters. True says that it was
    // touched, not that anything came of it.
    return control && Tour::Reaches(path) && Tap(path, Tour::PlaceOf(*control));
}

/// Gives up on what has been touched in vain.
bool Visit::Tap(const std::string& path, const Vec2& place)
{
    constexpr int kMostTouches = 8;
    // The ninth touch on the same path is refused until BeginAnew clears the counts. The callers
    // then try something else instead of touching the same control for good.
    if (++m_touches[path] > kMostTouches)
        return false;
    Note("touch " + path);
    Tour::Press(place);
    m_finger.Frames(2);
    Tour::Release(place);
    m_finger.Frames(3);
    return true;
}

void Visit::Wear(u32 item, bool isOn)
{
    const Shared<ClientItemData> stack = ClientItem::Singleton().GetItemByItemID(item);
    if (!stack)
        throw NotPossible("she has no such clothes");
    ClientClothGroups& outfits = ClientClothGroups::Singleton();
    // Taking off means putting 0 at the position that the item has.
    outfits.UpdateClothGroup(outfits.GetChangedClothGroupData(isOn ? stack->SingleID() : 0, stack->GetClothPos()));
    m_hasChangedClothes = true;
    m_finger.Frames(3);
}

void Visit::SetOff(const Vec3& goal)
{
    const NewPlayer::Player& avatar = *Self().player;
    // WalkTo stands last, so she does not set off when one of the other conditions already fails.
    if (!Tour::Reaches("ui_joy_stick/pad") || avatar.IsInFlight || avatar.IsInSea || !TheRoom().WalkTo(goal))
        throw NotPossible("she does not set off");
}

void Visit::GoTo(const Vec3& place)
{
    constexpr float kThere = 1.5f;
    constexpr int kMostSeconds = 40;
    const Vec3 goal = TheRoom().RoomRoot().ToWorld(place);
    SetOff(goal);
    // Right after setting off she may still count as at rest, and the loop would end before she
    // has moved.
    m_finger.Wait(0.5);
    for (int second = 0; second < kMostSeconds && !Self().IsAtRest(); ++second)
        m_finger.Wait(1);
    // Resting is not arriving: she may have been stopped on the way. Up to 1.5 from the goal
    // counts as there.
    if (glm::distance(Self().Body().Position(), goal) > kThere)
        throw NotPossible("she does not get there");
}

void Visit::Put(const Vec3& place)
{
    PutAvatar(m_finger, place);
    // Tells the new position as well. Otherwise Disagreements could find her at another place than
    // the server does.
    TheRoom().SelfPlayerSyncPosition(Self().Body().Position());
}

void Visit::CarryBaby()
{
    ClientBaby& family = ClientBaby::Singleton();
    if (OwnBabies::All().empty())
        family.GetBabies();
    m_finger.Frames(3);
    // Without a baby she simply goes on alone; this throws nothing.
    if (!OwnBabies::All().empty())
        family.Carry(OwnBabies::All().front()->m_nID, true);
    m_finger.Frames(3);
}

void Visit::BeginAnew()
{
    // The recorded windows and the starting position stay, as they belong to the place and not to
    // a single try.
    m_steps.clear();
    m_rounds = 0;
    m_touches.clear();
}

// ---- With the world at hand

Tour& Visit::GetTour() const
{
    // Throws when there is no tour in this process, which makes everything that needs the world's
    // side not possible there.
    if (Tour* tour = FindTour())
        return *tour;
    throw NotPossible("the world is elsewhere");
}

Player& Visit::Resident(u32 role) const
{
    Player* player = GetTour().GetWorld().FindPlayer(role);
    // Only residents can be told what to do. A player who is somebody else's counts as not
    // possible, like one who is missing.
    if (player && player->IsResident())
        return *player;
    throw NotPossible("the others have a will of their own");
}

// Null when the server has her in no room. The callers check this or compare with it.
GameRoom* Visit::ServerRoom() const { return GetTour().GetWorld().Get<Rooms>().Of(GetTour().Me()); }

void Visit::BringResidents()
{
    GameRoom* room = ServerRoom();
    if (!room)
        return;
    Rooms& rooms = GetTour().GetWorld().Get<Rooms>();
    const auto isPlaced = [&](const Player* one) { // Until an avatar has loaded, it does not walk.
        const Room::RoomPlayer* avatar = TheRoom().GetRoomPlayer(one->Id());
        return avatar && avatar->player->IsDone();
    };
    const auto swims = [&](const Player* one) { // Nobody tells them the way out of the water.
        const Room::RoomPlayer* avatar = TheRoom().GetRoomPlayer(one->Id());
        return avatar && avatar->IsSwimming();
    };
    const Player* residents[] = {&Girl(), &Boy()};
    // A resident in the wrong room and one who swims are treated alike: leaving and joining again
    // gives a new avatar.
    for (Player* resident : {&Girl(), &Boy()})
        if (rooms.Of(*resident) != room || swims(resident)) {
            rooms.Leave(*resident);
            rooms.Join(*room, *resident);
        }
    m_finger.Until(
        "the residents", [&] { return std::ranges::all_of(residents, isPlaced); }, 15);
}

GameRoom& Visit::OtherRoom(ERoomType type) const
{
    // An open room of this type that is not her own. One with a password is passed over.
    for (GameRoom& room : GetTour().GetWorld().Get<Rooms>().All())
        if (room.m_type == type && room.m_password.empty() && &room != ServerRoom())
            return room;
    throw NotPossible("there is no such room");
}

void Visit::AcceptInvitation(ERoomType type)
{
    const GameRoom& room = OtherRoom(type);
    // Takes the first member as the host, so the room must not be empty.
    const Player& host = *room.m_members.front().m_player;
    GameMsg_S2C_NotifyInvitee invitation;
    invitation.m_info = {room.m_type, room.m_id, 0, room.m_password, {{host.Id(), host.Name()}}};
    GetTour().Push(invitation);
    m_finger.Wait(1); // The window still opens.
    // Weddings invite with a letter, which has a window of its own.
    Touch(type == ERoomType::MarryRoom ? "ui_marry_letter/btnOK" : "ui_response_invite/btnOK");
}

void Visit::Renew()
{
    BeginAnew();
    // The flag is cleared before the clothes go on and again after them, because Wear sets it each
    // time.
    if (std::exchange(m_hasChangedClothes, false)) {
        Wear(kWings);
        Wear(kMount);
        m_hasChangedClothes = false;
    }
    if (!Self().roomPlayer->IsCarryBaby())
        CarryBaby();
    BringResidents();
    // She is put back only if she is more than 2 away from where she arrived.
    if (glm::distance(Self().Body().LocalPosition(), m_start) > 2)
        Put(m_start);
}

// ---- Standing on her own feet again

bool Visit::CloseBox()
{
    constexpr const char* kCancel = "UI_MessageBox/m_BtnCancel";
    // The wish to get out is used up by one look, whether a box is there or not. Without it a box
    // is cancelled, and confirmed once Cancel has been touched twice in vain.
    const bool confirms =
        std::exchange(m_wantsOut, false) || m_touches[kCancel] > 1; // A box that returns wants the other answer.
    if (confirms && TouchIfInReach("UI_MessageBox/m_BtnOK"))
        return true;
    for (const char* button :
        {kCancel, "UI_MessageBox/m_BtnOnlyOK", "UI_MessageBoxAccept/m_BtnCancel", "UI_SystemMessageBox/m_btnConfirm"})
        if (TouchIfInReach(button))
            return true;
    return false;
}

bool Visit::CloseWindow()
{
    // In the rounds 4, 9, 14 and so on, any control of a new window will do, for windows whose way
    // out is not known by its name.
    const bool triesAll = m_rounds % 5 == 4;
    const std::set<UIFlag> shown = WindowsNow();
    // New is a window that was not open when she arrived. The place's own windows are left alone.
    const auto isNew = [&](std::string_view name) {
        return std::ranges::any_of(shown, [&](UIFlag window) { return TextOf(window) == name && !m_windows.contains(window); });
    };
    for (const Target& target : TargetsInReach()) {
        const std::string_view window = std::string_view(target.m_path).substr(0, target.m_path.find('/'));
        const bool isWindow = window != "ui_fishing_enter" && isNew(window); // That one goes when she walks on.
        const bool isPanel = ClosesPanel(target.m_path);
        // A control whose path ends in "Collider" is touched in any window. The others must belong
        // to a new window and look like a way out, unless this round tries all.
        if (!(isWindow && (isPanel || triesAll || LooksLikeWayOut(target.m_object->Name()))) &&
            !target.m_path.ends_with("Collider"))
            continue;
        // The box that may now ask whether she really wants to leave will be confirmed by the next
        // CloseBox.
        if (Tap(target.m_path, target.m_place))
            return m_wantsOut = true;
    }
    return false;
}

bool Visit::EndSkill()
{
    const eSpiritSkillType skill = ClientSpirit::Singleton().SpriteUseSkillType();
    // Two touches are needed: the first opens the spirit's skills, the second ends the one that is
    // in use.
    if (skill == eSpiritSkillType::None || !TouchIfInReach("ui_room_common/Spirit"))
        return false;
    m_finger.Wait(0.5);
    return TouchIfInReach(Format("ui_room_common/Skill{0}", static_cast<int>(skill)));
}

/// The stick's pad lets a tap through to the ground.
void Visit::TouchFloor()
{
    Note("touch the floor");
    // Eight columns and five rows. As 11 and 40 share no divisor, forty rounds begin at forty
    // different cells. Round 1 begins at cell 11, column 3 and row 1, which is 0.51 across and
    // 0.37 up.
    constexpr int kColumns = 8, kCells = 40, kStep = 11; // Each round begins somewhere else.
    constexpr float kFar = 500;
    constexpr CameraLayer kFigures = CameraLayer::Character, kGround = CameraLayer::Ground;
    if (++m_touches["the floor"] % 2 == 0) // An avatar may stand between the camera and the floor.
        m_finger.Drag("ui_joy_stick/pad", {Screen::Size().x / 4, 0});
    for (int tried = 0; tried < kCells; ++tried) {
        const int cell = (tried + kStep * m_rounds) % kCells;
        const auto column = static_cast<float>(cell % kColumns), row = static_cast<float>(cell / kColumns);
        const Vec2 place = Screen::Size() * Vec2(0.36f + 0.05f * column, 0.42f - 0.05f * row);
        // Anything but the pad would take the touch for itself.
        if (const SceneObject* hit = UITouches::Raycast(place); hit && hit->Name() != "pad")
            continue;
        if (const auto hit = Physics::Raycast(TheRoom().CurrentCamera().ScreenToRay(place), kFar, LayerMask({kFigures, kGround}));
            hit && hit->m_object->Layer() == static_cast<int>(kFigures)) // A touch on somebody opens his menu.
            continue;
        Tour::Press(place);
        m_finger.Frames(2);
        Tour::Release(place);
        // One free cell is enough. If none is free the method ends without a touch.
        return m_finger.Frames(2);
    }
}

bool Visit::StepBack()
{
    ++m_rounds;
    // One thing for each call, in this order: a box, the skill of a mount, the way back, a new
    // window, the bare scene, a skill. False means that nothing was left to touch.
    if (CloseBox())
        return true;
    // She has left the place and stands in the city, so there is nothing more to undo.
    if (!IsHere() && Tour::IsInCity())
        return false;
    const Room::RoomPlayer* self = IsHere() ? TheRoom().LocalPlayer() : nullptr;
    const Activity activity = self ? TheRoom().Doings().Of(*self) : Activity::Walk;
    if ((activity == Activity::SpiritRide || activity == Activity::Ride) && EndSkill()) // A mount waits for the skill.
        return true;
    if (const SceneObject* control = WayBack()) {
        // The pad as the way back means that a touch on the ground ends what she does. This counts
        // as a step even if no free cell was found.
        if (control->Name() == "pad")
            TouchFloor();
        if (control->Name() == "pad" || Tap(control->Name(), Tour::PlaceOf(*control)))
            return m_wantsOut = true;
    }
    if (CloseWindow())
        return true;
    // With the controls hidden, a touch near the left edge is tried to bring them back.
    if (IsSceneAlone() && Tap("the scene", Screen::Size() * Vec2(0.1f, 0.5f)))
        return true;
    if (m_place.m_model == Room::eRoomModel::Japan && Tour::Reaches("ui_world/m_btnDancingHall"))
        return TouchIfInReach("ui_world/m_btnToggleRightButtons");
    return self && EndSkill();
}

std::vector<std::string> Visit::WhatKeepsHer()
{
    constexpr const char* kEffectMask = "UI_MsgWait/m_EmptyMask"; // It keeps her touches away while an effect plays.
    // Behind a mask the rest cannot be judged, so this is the only reason given.
    if (Tour::Sees(Tour::kWaitMask) || Tour::Sees(kEffectMask) || Tour::Sees(Tour::kLoadingScreen))
        return {"a mask stays up"};
    if (!IsHere()) // She is somewhere else.
        return {};
    const Room::RoomPlayer& self = Self();
    const Activity activity = TheRoom().Doings().Of(self);
    std::vector<std::string> reasons = BrokenPromises();
    // Walking, swimming and bathing are states in which she can be left. Anything else should have
    // ended.
    if (activity != Activity::Walk && activity != Activity::Swim && activity != Activity::Pool)
        reasons.push_back(Format("she cannot end {0}", activity));
    else if (!self.player->CanMove())
        reasons.emplace_back("she cannot move");
    if (self.roomPlayer->IsBabyView())
        reasons.emplace_back("she remains a child");
    if (IsSceneAlone())
        reasons.emplace_back("the controls stay hidden");
    if (ClientSpirit::Singleton().SpriteUseSkillType() != eSpiritSkillType::None)
        reasons.emplace_back("a spirit's skill does not end");
    // Compared both ways: what has gone since she arrived, and what has opened and stayed.
    const std::set<UIFlag> shown = WindowsNow();
    for (const UIFlag window : m_windows)
        if (!shown.contains(window) && activity == Activity::Walk) // The water hides some.
            reasons.push_back(Format("{0} has gone", window));
    for (const UIFlag window : shown)
        if (!m_windows.contains(window) && window != UIFlag::ui_fishing_enter)
            reasons.push_back(Format("{0} stays open", window));
    return reasons;
}

std::vector<std::string> Visit::ComeToRest()
{
    constexpr double kLongestWalk = 30, kLongestRide = 80; // A baby that she has left behind walks across the whole beach.
    double quiet = 0; // Seconds without anything left to end.
    bool isCarried = false;
    std::vector<std::string> reasons;
    // Only steps that touched something count towards the limit. Idle turns are bounded by the
    // quiet time instead: at 0.4 seconds each, about 75 of them reach 30 seconds.
    for (int steps = 0; steps < kMostStepsBack;) {
        if (Tour::Sees(Tour::kWaitMask) || Tour::Sees(Tour::kLoadingScreen)) {
            m_finger.Wait(0.5); // The watch of the masks ends this.
            continue;
        }
        const bool hasActed = StepBack();
        steps += hasActed;
        m_finger.Wait(hasActed ? 0.7 : 0.4);
        // Getting on or off a prop starts the quiet time anew, and while she is carried the longer
        // limit holds.
        const bool wasCarried = std::exchange(isCarried, IsHere() && TheRoom().Doings().Of(Self()) == Activity::Prop);
        quiet = hasActed || wasCarried != isCarried ? 0 : quiet + 0.4; // After a ride her company still has to walk up to her.
        reasons = WhatKeepsHer();
        // Ends at once when nothing was touched and nothing keeps her. Otherwise it waits, since
        // some things end by themselves, and then returns what still remains.
        if (!hasActed && (reasons.empty() || quiet > (isCarried ? kLongestRide : kLongestWalk)))
            break;
    }
    return reasons;
}

// ---- The controls

bool Visit::Walks()
{
    // Her steps may lead out of the room and take the avatar with it. A body that is gone counts
    // as having walked.
    const Ref<SceneObject> body(&Self().Body());
    const Vec3 start = body->Position();
    // Four directions, since a wall may stand in some of them. The first that moves her by more
    // than 0.3 is enough.
    for (const char* key : {"Up", "Right", "Down", "Left"}) {
        m_finger.HoldKey(key, 0.5);
        // At the hall's pool she is asked whether she wants to bathe, and news waits for its moment.
        TouchIfInReach("UI_MessageBox/m_BtnCancel") || TouchIfInReach("UI_MessageBox/m_BtnOnlyOK");
        if (!body || glm::distance(body->Position(), start) > 0.3f)
            return true;
    }
    return false;
}

std::vector<std::string> Visit::Disagreements()
{
    std::vector<std::string> found;
    // Without a room on the server there is nothing to compare, and the list stays empty.
    GameRoom* room = ServerRoom();
    if (!room)
        return found;
    const u32 me = GetTour().Me().Id();
    const RoomMember* member = room->Find(me);
    // The other comparisons need her entry in the room, so this one stands alone.
    if (!member)
        return {"the server has her in another room"};
    // The server and the client have types of their own for this, so the numbers are compared.
    if (static_cast<int>(member->m_moveType) != static_cast<int>(Self().roomPlayer->moveType))
        found.push_back(Format("the server's move type is {0}", member->m_moveType));
    // A difference of up to 1 is allowed, as the server learns of her steps a little later.
    if (glm::distance(member->m_position, Self().Body().LocalPosition()) > 1)
        found.emplace_back("the server has her at another place");
    if (room->ActionOf(me))
        found.emplace_back("the server still plays a card with her");
    if (std::ranges::any_of(room->m_chairs, [&](const auto& chair) { return chair.second == me; }))
        found.emplace_back("the server still has her on a seat");
    if (member->m_isOnStage)
        found.emplace_back("the server still has her on the stage");
    for (const RoomMember& each : room->m_members)
        if (const auto record = ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(each.m_player->Id());
            record && record->rolePos != each.m_seat)
            found.push_back(
                Format("the server has {0} at place {1}, the client at {2}", record->roleName, each.m_seat, record->rolePos));
    if (room->m_members.size() != TheRoom().Participants().size())
        found.push_back(
            Format("the server has {0} people here, the scene {1}", room->m_members.size(), TheRoom().Participants().size()));
    return found;
}

std::vector<std::string> Visit::TryControls()
{
    std::vector<std::string> found;
    // Taken before she walks: the residents are sent to where she stood, not to where she ends up.
    const Vec3 goal = Self().Body().LocalPosition();
    std::map<u32, Vec3> starts;
    const bool isInPool = Self().player->IsInHotSpring; // Not everybody gets there: the server or a mount may be in the way.
    for (Player* resident : {&Girl(), &Boy()})
        if (const Room::RoomPlayer* avatar = isInPool ? nullptr : TheRoom().GetRoomPlayer(resident->Id())) {
            // Noted before the resident is asked to move, or there would be nothing to measure his
            // way against. In the pool nobody is asked, and the list stays empty.
            starts[resident->Id()] = avatar->Body().LocalPosition();
            GameMsg_C2S_PlayerMoveTo move;
            std::tie(move.m_fPosX, move.m_fPosY, move.m_fPosZ) = std::tuple(goal.x, goal.y, goal.z);
            resident->Ask(move);
        }
    if (!Walks())
        found.emplace_back("she does not walk");
    // Gives the residents time to start and the server time to learn where she has stopped.
    m_finger.Wait(0.8);
    // Reported only if he had a way to go and did not take it: from 3 away and moved by 0.1 he is
    // named, from 1 away he is not. If he has loaded, the path tells a resident who could walk
    // from one who is cut off.
    for (const auto& [resident, start] : starts)
        if (const Room::RoomPlayer* avatar = TheRoom().GetRoomPlayer(resident);
            avatar && glm::distance(start, goal) > 1.5f && glm::distance(avatar->Body().LocalPosition(), start) < 0.2f)
            found.push_back(Format("{0} {1} ({2})", avatar->roomPlayer->roleName,
                !avatar->player->IsLoadComplete()                                                  ? "has not loaded"
                : NavMesh::FindPath(avatar->Body().Position(), TheRoom().RoomRoot().ToWorld(goal)) ? "does not walk"
                                                                                                   : "finds no way to her",
                avatar->player->CurrentState()));
    for (std::string& disagreement : Disagreements())
        found.push_back(std::move(disagreement));
    return found;
}

std::string Visit::TryExit()
{
    constexpr int kSeconds = 60;
    for (int second = 0; second < kSeconds && !IsInBareCity(); ++second) {
        // The place's exit may be null, which is checked before it is used as a path. If no exit
        // can be touched, a box may lie over it, and once she is elsewhere a window may.
        if (!(m_place.m_exit && TouchIfInReach(m_place.m_exit)) && !TouchIfInReach("ui_courtyard_external_main/m_btnLeave"))
            CloseBox() || (!IsHere() && CloseWindow());
        // Set in each turn, so that the question whether she wants to leave is answered with yes.
        m_wantsOut = true;
        m_finger.Wait(1);
    }
    // The city has to be bare. Standing in it with something still open does not count as being
    // back.
    return IsInBareCity() ? "" : "she does not get back to the city";
}

} // namespace World
