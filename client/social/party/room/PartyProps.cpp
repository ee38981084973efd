/*
 * Runs the yacht's shared props: who sits where, which clips play, and how far the wheel and the
 * helicopter have moved. Each controller looks up its points by name in Init and leaves out what
 * the stage lacks, so later calls for a missing prop do nothing. Paired seats are stored under
 * their even index, with the lowest bit choosing the side. Wheel angle and flight progress are
 * worked out from the server's clock, which lets a guest who comes later see the same state.
 */
#include "client/social/party/room/PartyProps.h"

#include "client/figures/states/CharacterStateController.h"
#include "client/figures/states/kinds/SeatStates.h"
#include "client/role/clock/ServerClock.h"
#include "client/room/scene/RoomPlayer.h"
#include "client/social/party/ClientParty.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/widgets/motion/Movers.h"
#include "engine/base/Text.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Localization.h"

namespace Room {

namespace {

using Dance::Behavior::SitDownMuwuState;
using Dance::Behavior::SitDownSeesawState;

/// Returns the state of a guest who sits on such a prop, or null for an empty seat.
template <class State>
State* SeatedAs(const Ref<RoomPlayer>& guest)
{
    return guest ? guest->player->stateController->CurrAs<State>() : nullptr;
}

SceneObject* Point(const SceneObject& stage, int chair, std::string_view name)
{
    // Chair 33 with "MovePoint" gives the path "Chair/33/MovePoint". The result is null if the
    // stage has no such point.
    return stage.Child(Format("Chair/{0}/{1}", chair, name));
}

/// The left seat of a prop with two of them has the even index.
u8 LeftOf(u8 index) { return index & ~1; }

} // namespace

// ---- The big wheel

void SkyWheelCtrl::Init(const SceneObject& stage)
{
    const SceneObject* wheel = stage.Child("SkyWheel/VirtualRoot/RotationRoot");
    m_rotationRoot = wheel ? wheel->Get<AutoRotation>() : nullptr;
    // Without the rotating part no seats are entered, so GetCanSitDownIndex returns 0 and sitting
    // down is ignored.
    if (!m_rotationRoot)
        return;
    for (const SceneObject* gondola : wheel->Children())
        if (const std::optional<u8> index = Parse<u8>(gondola->Name()); index && IsSkyWheelPos(*index))
            m_dicWheel[*index] = {gondola->Child("SitPos"), gondola->Child("CaPos"), {}};
}

/// It turns by itself, and by less than the clock when a frame takes long or the phone sleeps. The clock has whole seconds, and
/// so has what the server tells of it.
void SkyWheelCtrl::CheckSkyWheelAngle()
{
    constexpr i64 kRound = 60;
    // A round of 60 seconds makes 6 degrees a second. The wheel may be off by two seconds' worth,
    // 12 degrees, before it is corrected, because whole seconds would otherwise make it jerk.
    constexpr float kDegreesPerSecond = 360.0f / kRound, kNear = 2 * kDegreesPerSecond;
    if (!m_rotationRoot)
        return;
    const i64 sinceStart = ServerClock::SavedServerTime() - ClientParty::Singleton().PartyStartTime();
    // The angle falls as time passes: 75 seconds after the start, 15 are left of the round, which
    // gives 360 - 90 = 270 degrees.
    const float angle = 360 - static_cast<float>(sinceStart % kRound) * kDegreesPerSecond;
    Vec3 angles = m_rotationRoot->Object().LocalAngles();
    // The remainder measures the short way round, so 359 and 1 are 2 degrees apart and not 358.
    // While the rotation is disabled this test fails, so the first call sets the angle and
    // switches it on.
    if (m_rotationRoot->IsEnabled() && std::abs(std::remainder(angles.y - angle, 360.0f)) <= kNear)
        return;
    angles.y = angle;
    m_rotationRoot->Object().SetLocalAngles(angles);
    m_rotationRoot->SetEnabled(true);
}

u8 SkyWheelCtrl::GetCanSitDownIndex() const
{
    // The map is sorted, so the lowest free index wins. 0 can stand for "none" because the seats
    // begin at 60.
    for (const auto& [index, seat] : m_dicWheel)
        if (!seat.player)
            return index;
    return 0;
}

void SkyWheelCtrl::SitDownWheel(RoomPlayer& player, u8 index)
{
    const auto seat = m_dicWheel.find(index);
    // The first guest keeps the seat; a second one for the same index is ignored.
    if (seat == m_dicWheel.end() || seat->second.player || !seat->second.sitPos)
        return;
    seat->second.player = &player;
    player.SitDownWheel(*seat->second.sitPos, seat->second.caPos.Get(), index % 2 == 0);
    if (player.IsLocal())
        ClientParty::Singleton().LastSkyWheelTime = ServerClock::SavedServerTime();
}

void SkyWheelCtrl::StandUpWheel(u8 index)
{
    // The seat is emptied before the guest is told to stand up, so it is already free if that call
    // leads back here. Standing up from an empty seat does nothing.
    if (const auto seat = m_dicWheel.find(index); seat != m_dicWheel.end())
        if (const Ref<RoomPlayer> player = std::exchange(seat->second.player, nullptr))
            player->StandUpWheel();
}

// ---- The seesaws

void SeesawCtrl::Init(const SceneObject& stage)
{
    for (u8 left = BeginIndex; left < EndIndx; left += 2) {
        // Index 32 belongs to "seesaw1" and 38 to "seesaw4"; for 36 it is (36 - 32) / 2 + 1 = 3.
        const SceneObject* object = stage.Child(Format("AniFurniture/seesaw{0}", (left - BeginIndex) / 2 + 1));
        if (!object)
            continue;
        OneSeesaw& seesaw = m_dicSeesaw[left];
        seesaw.seesawAnim = object->Get<Animation>();
        for (int side = 0; side < 2; ++side)
            seesaw.m_seats[side] = {Point(stage, left + side, "MovePoint"), Point(stage, left + side, "BreakPoint"), {}};
    }
}

SeesawCtrl::OneSeesaw* SeesawCtrl::Find(u8 index)
{
    // Both seats lead to the same entry: 34 and 35 are found under 34.
    const auto found = m_dicSeesaw.find(LeftOf(index));
    return found == m_dicSeesaw.end() ? nullptr : &found->second;
}

void SeesawCtrl::SitDown(RoomPlayer& player, u8 index)
{
    OneSeesaw* seesaw = Find(index);
    OneBeat* seat = seesaw ? &seesaw->m_seats[index % 2] : nullptr;
    if (!seat || !seat->sitPoint || !seat->movePoint)
        return;
    seat->player = &player;
    // The callback keeps a pointer into the map, which stays valid because a std::map doesn't move
    // its entries when others are added.
    player.SitDownSeesaw(*seat->sitPoint, *seat->movePoint, m_life([seesaw] { PlayWhenLoaded(*seesaw); }));
    // This must follow SitDownSeesaw, since LoadClips counts a guest as a rider only by his
    // current state. It reloads the partner's clip too, as he changes from sitting alone to moving
    // together.
    LoadClips(*seesaw);
}

void SeesawCtrl::StandUp(u8 index)
{
    OneSeesaw* seesaw = Find(index);
    if (!seesaw)
        return;
    // With the seat emptied first, LoadClips sees only the rider who remains and gives him the
    // clip for sitting alone.
    if (const Ref<RoomPlayer> player = std::exchange(seesaw->m_seats[index % 2].player, nullptr))
        player->player->PlayIdleAnim();
    LoadClips(*seesaw);
}

void SeesawCtrl::LoadClips(OneSeesaw& seesaw)
{
    static constexpr std::string_view kTogether[] = {"youlun_qiaoqiaoban_move_02", "youlun_qiaoqiaoban_move_01"};
    static constexpr std::string_view kAlone[] = {"youlun_qiaoqiaoban_daiji_02", "youlun_qiaoqiaoban_daiji_01"};
    SitDownSeesawState* riders[] = {
        SeatedAs<SitDownSeesawState>(seesaw.m_seats[0].player), SeatedAs<SitDownSeesawState>(seesaw.m_seats[1].player)};
    const bool areBoth = riders[0] && riders[1];
    // With no riders there is no clip to wait for, and only the board goes back to rest.
    if (!riders[0] && !riders[1])
        return PlayWhenLoaded(seesaw);
    for (SitDownSeesawState* rider : riders)
        if (rider)
            rider->isLoadAnim = false; // The first clip must not start before the second has come.
    for (int side = 0; side < 2; ++side)
        if (riders[side])
            riders[side]->LoadAnim((areBoth ? kTogether : kAlone)[side]);
}

/// The board and its riders start together.
void SeesawCtrl::PlayWhenLoaded(OneSeesaw& seesaw)
{
    // Called as clips arrive. The call for the first of two clips returns in the loop below,
    // because the other rider's isLoadAnim is still false; the call for the second starts both.
    SitDownSeesawState* left = SeatedAs<SitDownSeesawState>(seesaw.m_seats[0].player);
    SitDownSeesawState* right = SeatedAs<SitDownSeesawState>(seesaw.m_seats[1].player);
    for (SitDownSeesawState* rider : {left, right})
        if (rider && !rider->isLoadAnim)
            return;
    for (SitDownSeesawState* rider : {left, right})
        if (rider)
            rider->PlayerAnim();
    // Both riders give "move" and a lone right one "idle_1". A lone left one and an empty board
    // share "idle_2".
    if (seesaw.seesawAnim)
        seesaw.seesawAnim->CrossFade(left && right ? "move" : right ? "idle_1" : "idle_2");
}

// ---- The wooden houses

void MuwuCtrl::Init(const SceneObject& stage)
{
    for (u8 left = BeginIndex; left < EndIndx; left += 2)
        if (SceneObject* sitPos = Point(stage, left, "BreakPoint"))
            m_dicMuwu[left] = {sitPos, Point(stage, left, "MovePoint"), {}};
}

u8 MuwuCtrl::GetSitDownIndex(u8 index) const
{
    const auto house = m_dicMuwu.find(index);
    // Index 40 becomes 41 if the left place is taken and the right one free. With both taken it
    // stays 40, and an odd index is returned unchanged because the map holds only even ones.
    const bool onlyRightIsFree = house != m_dicMuwu.end() && house->second.m_players[0] && !house->second.m_players[1];
    return onlyRightIsFree ? index + 1 : index;
}

void MuwuCtrl::SitDown(RoomPlayer& player, u8 index)
{
    const auto house = m_dicMuwu.find(LeftOf(index));
    if (house == m_dicMuwu.end() || !house->second.movePos)
        return;
    house->second.m_players[index % 2] = &player;
    player.SitDownMuwu(*house->second.sitPos, *house->second.movePos);
    // Runs for the whole house, since a newcomer also changes the clip of the guest who was there
    // alone.
    PlayClips(house->second);
}

void MuwuCtrl::StandUp(u8 index)
{
    const auto house = m_dicMuwu.find(LeftOf(index));
    if (house == m_dicMuwu.end())
        return;
    if (const Ref<RoomPlayer> player = std::exchange(house->second.m_players[index % 2], nullptr))
        player->player->PlayIdleAnim();
    PlayClips(house->second);
}

void MuwuCtrl::PlayClips(const OneMuwu& house)
{
    static constexpr std::string_view kTogether[] = {"youlun_muwu_01", "youlun_muwu_02"};
    // Together, the place decides the clip; alone, the guest's sex does. A guest whose current
    // state isn't that of sitting here is left out.
    const bool areBoth = house.m_players[0] && house.m_players[1];
    for (int side = 0; side < 2; ++side)
        if (SitDownMuwuState* state = SeatedAs<SitDownMuwuState>(house.m_players[side]))
            state->PlayAnim(areBoth                                   ? kTogether[side]
                            : house.m_players[side]->player->IsGirl() ? "youlun_muwu_g"
                                                                      : "youlun_muwu_b");
}

// ---- The helicopter

void CopterCtrl::Init(const SceneObject& stage)
{
    const SceneObject* copter = stage.Child("AniFurniture/copter");
    m_copterAnim = copter ? copter->Get<Animation>() : nullptr;
    m_sitDownPos = copter ? copter->Child("Dummy001/gua_01/Pos") : nullptr;
    if (AnimationState* flight = m_copterAnim ? m_copterAnim->State() : nullptr) {
        // Stretches or squeezes the clip to fill exactly flyTime: one of 30 seconds runs at speed
        // 0.5 and lasts 60.
        flight->m_speed = flight->Length() / flyTime;
        m_copterAnim->Stop();
    }
}

bool CopterCtrl::CanFly() const
{
    const ClientParty& party = ClientParty::Singleton();
    const i64 now = ServerClock::SavedServerTime();
    const auto isOver = [now](i64 since, float pause, std::string_view key) {
        // A flight that began at 1000 with a pause of 60 leaves 15 seconds at 1045. At 1060
        // nothing is left and the pause is over.
        const i64 left = since + static_cast<i64>(pause) - now;
        if (left >= 1)
            Modules::UI::TellText(Format(Localization::Get(key), left), Modules::UI::Tell::Tip);
        return left < 1;
    };
    // The guest's own pause is checked first. If it still runs, the second check is skipped, so he
    // gets one message and not two.
    return isOver(party.SelfLastCopterTime, SelfCDTime, "距离下次乘坐倒计时{0}秒") &&
           isOver(party.LastRoomCopterBeginTime, flyTime, "距离下次飞行倒计时{0}秒");
}

void CopterCtrl::Fly(RoomPlayer& player)
{
    if (m_sitDownPos)
        player.SitDownCopter(*m_sitDownPos, m_copterAnim.Get(), 0);
}

void CopterCtrl::KeepFly(RoomPlayer& player)
{
    constexpr float kTooShort = 2;
    const i64 flown = ServerClock::SavedServerTime() - ClientParty::Singleton().LastRoomCopterBeginTime;
    // After 57 seconds 3 are left and the guest is still seated; after 58 only 2 are left and he
    // isn't. A start that lies ahead of the saved clock is refused as well.
    if (m_sitDownPos && flown >= 0 && flyTime - static_cast<float>(flown) > kTooShort)
        player.SitDownCopter(*m_sitDownPos, m_copterAnim.Get(), static_cast<float>(flown));
}

} // namespace Room
