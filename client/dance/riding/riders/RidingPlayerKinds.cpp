/*
 * Defines the four kinds of rider: how each is loaded, which AI marks it and what it adds to the
 * common rider. Participants get an object around their avatar, while robots and bosses are
 * attached to the body itself and dressed from the boss table. The local rider adds an adjustable
 * ring, a sideways offset and broadcasts of its counters for the interface. The boss owns a
 * controller for its nodes and effects, which is created in Init, used at the start and disposed
 * of in Release.
 */
#include "client/dance/riding/riders/RidingPlayerKinds.h"

#include "client/assets/AssetHelp.h"
#include "client/config/RowParts.h"
#include "client/config/SystemConfigTable.h"
#include "client/config/TableText.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/config/progress/StarSignTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/riding/riders/RidingPlayerAI.h"
#include "client/dance/round/RoundEvents.h"
#include "client/figures/avatar/Player.h"
#include "client/role/room/RoomPlayerData.h"
#include "client/settings/Setting.h"
#include "engine/base/Random.h"
#include "engine/io/Files.h"

namespace Quovella {

namespace {

// The default of 0.5 is the middle of CircleOffsetZRange and gives 5.5, the same as
// DefaultCircleOffsetZ.
constexpr Setting<float> kCircleOffset("QV_RidingDance_CircleOffset", 0.5f);

} // namespace

// ---- The local rider

/* static */ Own<RiderLoad> RidingPlayer_Local::Create(IQVGame& game, const Shared<RoomPlayerData>& data, u32 vehicleID)
{
    return RidingPlayer::Create(
        game, data, vehicleID, [](SceneObject& object) -> RidingPlayer& { return object.Add<RidingPlayer_Local>(); });
}

/* static */ float RidingPlayer_Local::GetCircleOffset() { return kCircleOffset.Get(); }

/* static */ void RidingPlayer_Local::SaveCircleOffset(float rate)
{
    // Saving does not move the ring; ResetCircleOffset does that when the change is announced as
    // an event.
    kCircleOffset.Set(rate);
    Preferences::Save();
}

void RidingPlayer_Local::Init(IQVGame* game, Own<NewPlayer::Player> model, SceneObject* parent, const Vec3& pos)
{
    // The base must come first, because it creates the ring and takes over the model, which the
    // calls below move.
    RidingPlayer::Init(game, std::move(model), parent, pos);
    m_rules = Dance::ScoreRules::Of(eDanceGameMode::Ride);
    Messenger::AddListener(QVGameEvent::Event_OnRideDanceCircleOffsetChange, {this, &RidingPlayer_Local::ResetCircleOffset});
    ResetCircleOffset(GetCircleOffset());
    SetHorOffset(0);
}

Own<IQVPlayerAI> RidingPlayer_Local::CreateAI() { return New<RidingPlayerAI_Local>(); }
// The empty name keeps the base from creating a name plate.
std::string RidingPlayer_Local::RoleName() const { return {}; }

void RidingPlayer_Local::RenderJudgeCircle()
{
    RidingPlayer::RenderJudgeCircle();
    // The ring is a new object and takes over the rider's layer before the line effect is shown on
    // it.
    CircleObj->SetLayer(Object().Layer());
    m_line.Show(EffectAssetHelp::Subfolder_UI_QV, "FXUI_Line02", *CircleObj, {.m_scale = Vec3(1)});
}

void RidingPlayer_Local::ResetCircleOffset(float rate)
{
    // The rate runs from 0 to 1 and is clamped: 0.25 gives 5.45, and 3 gives the upper end, 5.6.
    CircleObj->SetLocalPosition({0, 0, glm::mix(CircleOffsetZRange.x, CircleOffsetZRange.y, std::clamp(rate, 0.0f, 1.0f))});
}

// The offset is the body's place within the rider's own object, so a slide leaves the ring and the
// path of the ride unchanged.
float RidingPlayer_Local::HorOffset() const { return Model->ModelObj()->LocalPosition().x; }
void RidingPlayer_Local::SetHorOffset(float value) { Model->ModelObj()->SetLocalPosition({value, 0, 0}); }

void RidingPlayer_Local::SetCurrentCombo(u32 value)
{
    RidingPlayer::SetCurrentCombo(value);
    // The level is announced only when it changes, while the combo below is announced with every
    // mark. The new level is stored in the same step, so the next call compares with it.
    if (const i32 level = m_rules.ComboLevel(value); std::exchange(m_currentComboLevel, level) != level)
        Messenger::Broadcast(MessengerEventDef::BubbleModelChangeComboLvl, level);
    // The ratio is a percentage, so 150 is sent as a factor of 1.5. A combo of 0 is sent here as
    // well, before the stop message.
    Messenger::Broadcast(MessengerEventDef::BubbleModeComboAdd, value, static_cast<float>(m_rules.GetComboRatio(value)) / 100);
    if (value == 0)
        Messenger::Broadcast(MessengerEventDef::BubbleModeComboStop);
}

void RidingPlayer_Local::SetBombGasCount(i32 value)
{
    RidingPlayer::SetBombGasCount(value);
    // The base Init already calls this with 0, so listeners hear of the count before the first
    // gain.
    Messenger::Broadcast(QVGameEvent::Event_LocalRidingPlayer_ResetBombGas, value);
}

// ---- Another player

/* static */ Own<RiderLoad> RidingPlayer_Remote::Create(IQVGame& game, const Shared<RoomPlayerData>& data, u32 vehicleID)
{
    return RidingPlayer::Create(
        game, data, vehicleID, [](SceneObject& object) -> RidingPlayer& { return object.Add<RidingPlayer_Remote>(); });
}

Own<IQVPlayerAI> RidingPlayer_Remote::CreateAI() { return New<RidingPlayerAI_Remote>(); }
// It needs the participant's data, which is set when the rider is attached and cleared in Release.
std::string RidingPlayer_Remote::RoleName() const { return GetRoomPlayerData()->roleName; }

// ---- A robot

/* static */ Own<RiderLoad> RidingPlayer_Robot::Create(IQVGame& game, u32 bossID)
{
    const Row<Item_t_star_sign_boss> config = Config_t_star_sign_boss::Singleton().GetConfig(bossID);
    // An unknown id gives no load at all, so the caller has to check for null. It also ensures
    // that the AI finds a row when it reads the weights.
    if (!config)
        return nullptr;
    // The row is captured by value, because the function runs only when the avatar has finished
    // loading.
    const auto attach = [config](SceneObject& body) -> RidingPlayer& {
        RidingPlayer_Robot& robot = body.Add<RidingPlayer_Robot>();
        robot.BossConfig = config;
        return robot;
    };
    // The sex is drawn once and used twice, so that the body and the clothes match.
    const Sex_Type sex = RidingPlayer_StarBoss::RandomSex();
    return New<RiderLoad>(game, RidingPlayer_StarBoss::GetModelIdBySex(sex), RidingPlayer_StarBoss::GetCloth(bossID, sex),
        QVPinchFace::Data(), attach);
}

Own<IQVPlayerAI> RidingPlayer_Robot::CreateAI() { return New<RidingPlayerAI_Robot>(); }
std::string RidingPlayer_Robot::RoleName() const { return "Robot"; }

// ---- The boss

RidingPlayer_StarBoss::RidingPlayer_StarBoss() = default;
RidingPlayer_StarBoss::~RidingPlayer_StarBoss() = default;

/* static */ Own<RiderLoad> RidingPlayer_StarBoss::Create(IQVGame& game, u32 bossID, Sex_Type sex)
{
    const auto attach = [bossID](SceneObject& body) -> RidingPlayer& {
        RidingPlayer_StarBoss& boss = body.Add<RidingPlayer_StarBoss>();
        // The id must be in place before Init, which builds the controller from it.
        boss.BossID = bossID;
        return boss;
    };
    return New<RiderLoad>(game, GetModelIdBySex(sex), GetCloth(bossID, sex), QVPinchFace::Data(), attach);
}

/* static */ Sex_Type RidingPlayer_StarBoss::RandomSex() { return Random::Range(0, 2) == 1 ? Sex_Type::Girl : Sex_Type::Boy; }
/* static */ u8 RidingPlayer_StarBoss::GetModelIdBySex(Sex_Type sex) { return sex == Sex_Type::Boy ? 2 : 3; }

/* static */ std::vector<u32> RidingPlayer_StarBoss::GetCloth(u32 bossID, Sex_Type sex)
{
    const Row<Item_t_star_sign_boss> boss = Config_t_star_sign_boss::Singleton().GetConfig(bossID);
    // Without a row the list is empty, and GetVehicleID then returns 0.
    if (!boss)
        return {};
    return TableText::ParseUIntArray(BySex(sex, boss->f_BossEquipM, boss->f_f_BossEquipF));
}

/* static */ u32 RidingPlayer_StarBoss::GetVehicleID(u32 bossID, Sex_Type sex)
{
    const std::vector<u32> clothes = GetCloth(bossID, sex);
    const auto mount = std::ranges::find_if(clothes, &IsVehicle);
    // If the outfit holds several mounts, the first one counts. The 0 means no mount, as it does
    // for GetClothes.
    return mount == clothes.end() ? 0 : *mount;
}

void RidingPlayer_StarBoss::Init(IQVGame* game, Own<NewPlayer::Player> model, SceneObject* parent, const Vec3& pos)
{
    // The controller needs its nodes before the boss's AI is initialized, because the AI copies
    // their levels. That is why this comes before the base Init.
    m_starBossCtrl = New<Dance::StarBossController>(BossID);
    m_starBossCtrl->InitData();
    RidingPlayer::Init(game, std::move(model), parent, pos);
}

Own<IQVPlayerAI> RidingPlayer_StarBoss::CreateAI() { return New<RidingPlayerAI_StarBoss>(); }
std::string RidingPlayer_StarBoss::RoleName() const { return "Boss"; }

void RidingPlayer_StarBoss::SetCombo4BombGas(i32 value)
{
    // Only the boss turns its combo into gas here. The hit that raises the count from 9999 to
    // 10000 adds one gas and starts again from 0, while a Miss before that loses the progress.
    const bool isFull = value >= BombGasPerCombo;
    RidingPlayer::SetCombo4BombGas(isFull ? 0 : value);
    if (isFull)
        SetBombGasCount(BombGasCount() + 1);
}

void RidingPlayer_StarBoss::SetBornPos(const Vec3& pos, const Vec3& forward)
{
    RidingPlayer::SetBornPos(pos, forward);
    // The flag makes repeated placing set up the effects only once. They come after the base call,
    // which would otherwise overwrite the lifted position.
    if (!std::exchange(m_hasEffects, true)) // This also lifts the boss out of sight until its entrance.
        m_starBossCtrl->InitBossEffect(*Model, {}, {});
}

void RidingPlayer_StarBoss::StartRun(const Vec3& dir)
{
    RidingPlayer::StartRun(dir);
    // The entrance relies on the effects that SetBornPos has set up, so the boss must be placed
    // before it starts.
    m_starBossCtrl->ShowBossEnterEffect();
}

void RidingPlayer_StarBoss::Release()
{
    RidingPlayer::Release();
    // The controller is null if the boss is released before its Init has run.
    if (m_starBossCtrl)
        m_starBossCtrl->Dispose();
}

} // namespace Quovella
