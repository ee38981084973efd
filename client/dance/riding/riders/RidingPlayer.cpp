/*
 * Turns a loaded avatar into a racer and carries it through the race. RiderLoad keeps the avatar
 * until it is ready, then attaches a rider component and hands the avatar to Init, which adds the
 * mount, the ring, the riding states and the name plate. During the run a mark passes through
 * ProcessMsgS2C_SyncRound, which tells the circle, changes the speed and counts the combos. The
 * counters are written through virtual setters, so that a kind of rider can react to them. The
 * movement itself is left to the state machine.
 */
#include "client/dance/riding/riders/RidingPlayer.h"

#include "client/config/app/GameConfigTables.h"
#include "client/config/items/ItemTables.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/riding/riders/RidingPlayerStates.h"
#include "client/dance/riding/track/RidingTrack.h"
#include "client/dance/riding/track/RidingTrackCircle.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/figures/plates/UI_Billboard_ModelName.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/RoomPlayerData.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/base/Rotation.h"
#include "engine/draw/TextLayout.h"

namespace Quovella {

namespace {

constexpr float kRiderPlateHeight = 2;
constexpr Vec3 kBeforeTheMount{0, 0, 1.1f};

} // namespace

RiderLoad::RiderLoad(IQVGame& game, u8 modelIndex, const std::vector<u32>& clothes, QVPinchFace::Data face, Attach attach,
    const OrderedMap<u32, ItemDiscolor>& dyes)
    : m_game(game), m_model(QVPlayer::Create(modelIndex, clothes, std::move(face), {}, dyes)), m_attach(std::move(attach))
{}

RiderLoad::~RiderLoad() = default;

bool RiderLoad::IsDone() const { return m_model->IsDone(); }

// Call it once, when IsDone is true, because it gives the avatar away to the rider. After a failed
// load nothing has been attached, so there is no rider to clean up.
RidingPlayer* RiderLoad::Finish()
{
    if (m_model->IsFailed())
        return nullptr;
    // The attach function must run before Init, because it fills in what Init reads, such as the
    // participant's data or the id of the boss.
    RidingPlayer& rider = m_attach(*m_model->ModelObj());
    rider.Init(&m_game, std::move(m_model), m_game.TransScene(), Vec3(0));
    return &rider;
}

// ---- Creation

/* static */ bool RidingPlayer::IsVehicle(u32 itemID) { return IsMount(itemID); }

/* static */ std::vector<u32> RidingPlayer::GetClothes(const RoomPlayerData& data, u32 vehicleID)
{
    std::vector<u32> clothes;
    if (vehicleID != 0)
        clothes.push_back(vehicleID);
    // Mounts and duplicates are dropped and the order is kept: vehicle 900 with the equipment 12,
    // 12, 30 gives 900, 12, 30. With a vehicle id of 0 the list has no mount, and Init may then
    // add the default one.
    for (const u32 itemID : data.equipIdList)
        if (!IsVehicle(itemID) && std::ranges::count(clothes, itemID) == 0)
            clothes.push_back(itemID);
    return clothes;
}

/* static */ Own<RiderLoad> RidingPlayer::Create(
    IQVGame& game, const Shared<RoomPlayerData>& data, u32 vehicleID, RiderLoad::Attach addRider)
{
    const auto attach = [data, addRider](SceneObject& body) -> RidingPlayer& {
        SceneObject& object = SceneObject::Create("Rider");
        body.SetParent(&object, Keep::Local);
        RidingPlayer& rider = addRider(object);
        // Init asks for RoleName, which another player's rider reads from this data, so it has to
        // be set here and not later.
        rider.m_roomPlayerData = data;
        return rider;
    };
    return New<RiderLoad>(
        game, data->modelIndex, GetClothes(*data, vehicleID), data->DataPinchFace, attach, data->equipDiscolors);
}

void RidingPlayer::Init(IQVGame* game, Own<NewPlayer::Player> model, SceneObject* parent, const Vec3& pos)
{
    QVPlayer::Init(game, std::move(model), parent, pos);
    // A mount stands beside its rider's body, which has changed its parent since the mount was built.
    if (const NewPlayer::PlayerVehicle* mount = Model->CurrentVehicle(); mount && mount->CostumeObj) {
        mount->CostumeObj->SetParent(Model->ModelObj()->Parent(), Keep::Local);
        mount->CostumeObj->SetLayerOfTree(Object().Layer());
    }
    // A wing takes the place of a mount, so only a rider with neither gets the default vehicle.
    if (!Model->CurrentVehicle() && !Model->OriginCostumeDic().Contains(ItemCloth_3rdType::Wing))
        Model->LoadAndPutOnCostume(std::vector{Config_t_game_config::Singleton().RidingDanceDefaultVehicleID});

    // These calls are virtual: the local rider's versions also dress up the ring and announce the
    // gas count of 0.
    RenderJudgeCircle();
    SetBombGasCount(0);
    SetCombo4BombGas(0);
    StateMachine->RegisterState(New<RidingPlayerState_Idle>(*StateMachine));
    StateMachine->RegisterState(New<RidingPlayerState_Move>(*StateMachine));
    // The local rider returns an empty name and so gets no plate. In that case m_plates stays
    // null, which Release checks.
    if (const std::string name = RoleName(); !name.empty()) {
        m_plates = &AppInterface::GetGUIModule().BillboardUI();
        m_topUI = &m_plates->GetModelTopUI(&Object(), game->MainCamera(), kRiderPlateHeight);
        m_topUI->Show(PlainText(name), {});
    }
}

void RidingPlayer::RenderJudgeCircle()
{
    CircleObj = &SceneObject::Create("Circle", &Object());
    CircleObj->SetLocalPosition({0, 0, DefaultCircleOffsetZ});
}

void RidingPlayer::Leave()
{
    // The object is fetched before Destroy, so that the last step no longer has to ask the rider
    // for it.
    const Ref<SceneObject> object(&Object());
    QVPlayer::Destroy();
    engine::Destroy(object.Get());
}

void RidingPlayer::Release()
{
    m_roomPlayerData = nullptr;
    if (m_plates)
        m_plates->RecycleModelUI(std::exchange(m_topUI, nullptr));
}

bool RidingPlayer::IsOpenNav() const { return false; }
u32 RidingPlayer::RoleID() const { return m_roomPlayerData ? m_roomPlayerData->roleId : 0; }
Shared<RoomPlayerData> RidingPlayer::GetRoomPlayerData() const { return m_roomPlayerData; }

// ---- Before the run

void RidingPlayer::SetBornPos(const Vec3& pos, const Vec3& forward)
{
    m_bornPos = pos;
    Object().SetPosition(pos);
    // The direction may have any length except zero, which cannot be normalized.
    Object().SetLocalRotation(LookRotation(glm::normalize(forward)));
    SitDown();
}

void RidingPlayer::Ride()
{
    Model->RideOnVehicle();
    SitDown();
}

void RidingPlayer::SitDown()
{
    // The body is moved back only after a clip. A robot or boss sits directly on its body's
    // object, so an unconditional reset would undo the position that SetBornPos has just set.
    if (std::exchange(m_isPerforming, false))
        Model->ModelObj()->SetLocalPosition(Vec3(0));
    StateMachine->RidingDance_ResetToIdle();
}

void RidingPlayer::Perform(std::string_view animName)
{
    StateMachine->ResetToIdle(); // The machine refuses an action in a riding state.
    StateMachine->PlayAction(animName, {});
    // From here on Update watches the action and calls SitDown once it is no longer active.
    m_isPerforming = true;
    Model->ModelObj()->SetLocalPosition(kBeforeTheMount);
}

void RidingPlayer::Update()
{
    QVPlayer::Update();
    if (m_isPerforming && !StateMachine->GetState(QVPlayerStateType::PlayAction).Actived)
        SitDown();
}

// ---- The run

void RidingPlayer::StartRun(const Vec3& dir) { StateMachine->RidingDance_MoveBy(dir); }
void RidingPlayer::StopRun() { StateMachine->StopMove(); }
void RidingPlayer::SpeedUp(float rate) { StateMachine->RidingDance_SpeedUp(std::clamp(rate, 0.0f, 1.0f)); }
void RidingPlayer::SpeedDown() { StateMachine->RidingDance_SpeedDown(); }

void RidingPlayer::BeginShowTime(u32 combo, float duration)
{
    StateMachine->RidingDance_StartShowTime(static_cast<i32>(combo), duration);
}

void RidingPlayer::UseBombGas()
{
    // Having no gas is a normal case, since the automatic riders call this in every frame.
    if (m_bombGasCount <= 0)
        return;
    SetBombGasCount(m_bombGasCount - 1);
    StateMachine->RidingDance_UseBombGas();
}

void RidingPlayer::SetCurrentCombo(u32 value) { m_currentCombo = value; }
void RidingPlayer::SetBombGasCount(i32 value) { m_bombGasCount = value; }
void RidingPlayer::SetCombo4BombGas(i32 value) { m_combo4BombGas = value; }
// This is the straight line from the start, not the length of the path ridden.
float RidingPlayer::DistanceFromBornPos() const { return glm::distance(m_bornPos, Object().Position()); }

float RidingPlayer::CurrentSpeed() const
{
    // The cast relies on the riding states that Init registers, so the speed can be asked for only
    // after Init.
    return static_cast<const RidingPlayerState_Move&>(StateMachine->GetState(QVPlayerStateType::RideMove)).CurrentSpeed();
}

std::optional<eNoteJudgeLevel> RidingPlayer::ProcessMsgS2C_SyncRound(const GameMsg_S2C_SyncRoundMark& msg)
{
    // The server's rank is one above the level: rank 1 is Miss and rank 5 is Perfect. Rank 0 falls
    // outside the range and changes neither speed nor combo.
    const auto level = static_cast<eNoteJudgeLevel>(msg.m_nKeyRank - 1);
    if (level < eNoteJudgeLevel::Miss || level > eNoteJudgeLevel::Perfect) {
        Log::Warning("Unknown level: {0}, so the mark of the role {1} is ignored", TextOf(level), msg.m_nRoleID);
        return {};
    }
    ProcessMsgS2C_SyncRound(level, msg.m_nRound);
    return level;
}

void RidingPlayer::ProcessMsgS2C_SyncRound(eNoteJudgeLevel level, i32 round)
{
    // Without a track or a matching circle only the display of the circle is skipped; speed and
    // combos still follow the mark.
    if (RidingTrackCircle* circle = Track ? Track->GetCircle(round) : nullptr)
        circle->OnMsgS2C_SyncRound(level);
    const bool isHit = level != eNoteJudgeLevel::Miss;
    isHit ? SpeedUp(RidingPlayerState_Move::RateOf(level)) : SpeedDown();
    // A hit after a combo of 7 makes 8, and a Miss sets both counters back to 0.
    SetCurrentCombo(isHit ? m_currentCombo + 1 : 0);
    SetCombo4BombGas(isHit ? m_combo4BombGas + 1 : 0);
}

} // namespace Quovella
