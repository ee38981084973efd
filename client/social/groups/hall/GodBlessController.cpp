#include "client/social/groups/hall/GodBlessController.h"

#include "client/config/dance/MusicTables.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/scene/CameraLayer.h"
#include "client/dance/dancers/RoomDancerController.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/room/scene/RoomBase.h"
#include "client/social/groups/GroupBlessing.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"

namespace Room {

namespace {

constexpr std::string_view kGodIdle = "idle", kGodSpell = "shifa";
constexpr float kSecondsBetweenSpells = 10, kSpellShows = 2.5f;
constexpr float kGodDistance = 19, kDancerDistance = 5; // Of the camera.
constexpr float kBallHeight = 5; // Above the head.

void AimCamera(bool isOn, SceneObject* target, float distance)
{
    Messenger::Broadcast(MessengerEventDef::ChangeRoomCameraState, isOn, target, distance);
}

Ref<SceneObject> AddHidden(const Ref<EffectAssetItem>& effect, SceneObject& parent)
{
    if (!effect || !effect->Prefab())
        return nullptr;
    SceneObject& copy = Instantiate(*effect->Prefab(), &parent);
    copy.SetActive(false);
    return &copy;
}

void SetShown(const Ref<SceneObject>& object, bool isShown)
{
    if (object)
        object->SetActive(isShown);
}

} // namespace

GodBlessController::GodBlessController(RoomBase& room) : m_room(room), m_dancerCtrl(New<Dance::RoomDancerController>()) {}
GodBlessController::~GodBlessController() = default;

void GodBlessController::LoadAsset(Loads& loads)
{
    const auto add = [&loads](std::string_view folder, std::string_view name) {
        return &loads.Add(New<EffectAssetItem>(folder, name));
    };
    m_shiFaEffect = add(EffectAssetHelp::Subfolder_Scene_God, "clothfx_50323_shifa");
    m_godDisEffect = add(EffectAssetHelp::Subfolder_Scene_Spirit, "SpiritFX_Mask_Big");
    m_qiuEffect = add(EffectAssetHelp::Subfolder_Scene_God, "clothfx_50323_qiu");
    m_hitEffect = add(EffectAssetHelp::Subfolder_Scene_God, "clothfx_50323_qiu_hit");
}

// ---- The god

void GodBlessController::ShowGod()
{
    m_vanishing.End(); // Whoever joins while the god fades away keeps it.
    SetShown(m_godDisEffectObj, false);
    const Row<Item_t_god> row = Config_t_god::Singleton().GetConfig(GroupBlessing::Singleton().currBlessGodId);
    if (m_god || !row || !m_godTransform)
        return;
    constexpr u8 kBothSexes = 2;
    m_god = New<NewPlayer::Player>(row->f_ModeResource, kBothSexes, std::vector<std::string>(), false);
    m_god->BeginLoad({this, &GodBlessController::OnLoadGodModelComplete}, {}, {}, false, nullptr);
}

void GodBlessController::OnLoadGodModelComplete()
{
    SceneObject& body = *m_god->gameObject;
    body.SetParent(m_godTransform.Get(), Keep::Local);
    body.SetLocalPosition(Vec3(0));
    body.SetLocalAngles(Vec3(0));
    body.SetLocalScale(Vec3(1));
    body.SetLayerOfTree(static_cast<int>(CameraLayer::Default));
    PlayGodAnim(kGodIdle);
    m_shiEffectObj = AddHidden(m_shiFaEffect, body);
    m_godDisEffectObj = AddHidden(m_godDisEffect, body);
    if (m_room.LocalPlayer() && IsDancer(m_room.LocalPlayer()->roleId))
        AimCamera(true, &body, kGodDistance);
}

void GodBlessController::PlayGodAnim(std::string_view clip)
{
    if (Animation* player = m_god ? m_god->CharacterAim() : nullptr; player && player->State(clip))
        player->CrossFade(clip);
}

void GodBlessController::Update()
{
    m_dancerCtrl->Update();
    CheckBabyViews();
    if (!m_god || !m_god->IsLoadComplete())
        return;
    const float seconds = Clock::Delta();
    if ((m_godCounter += seconds) >= kSecondsBetweenSpells) {
        m_godCounter = 0;
        PlayGodAnim(kGodSpell);
        const Animation* player = m_god->CharacterAim();
        const AnimationState* spell = player ? player->State(kGodSpell) : nullptr;
        m_godAniCounter = spell ? spell->Length() : 0;
        SetShown(m_shiEffectObj, true);
        m_godEffectHideInterVal = m_shiEffectObj ? kSpellShows : 0;
    }
    if (m_godEffectHideInterVal > 0 && (m_godEffectHideInterVal -= seconds) <= 0) {
        SetShown(m_shiEffectObj, false);
        m_balls.End();
        m_balls.Run(ShowBlessQiuEffect());
    }
    if (m_godAniCounter > 0 && (m_godAniCounter -= seconds) <= 0)
        PlayGodAnim(kGodIdle);
}

Task<> GodBlessController::DestroyGod()
{
    m_godCounter = m_godAniCounter = m_godEffectHideInterVal = 0;
    SetShown(m_shiEffectObj, false);
    SetShown(m_godDisEffectObj, true);
    co_await Seconds(1);
    ForgetGod();
}

void GodBlessController::ForgetGod()
{
    if (m_god)
        m_god->Destroy(); // Its effects go with the body.
    Retire(std::move(m_god));
}

// ---- The dancers

bool GodBlessController::IsDancer(u32 roleId) const { return m_dancerCtrl->GetDancer(roleId); }

SceneObject* GodBlessController::HeadOf(u32 roleId) const
{
    const Dance::RoomDancer* dancer = m_dancerCtrl->GetDancer(roleId);
    return dancer ? dancer->BipHead() : nullptr;
}

void GodBlessController::FaceWithGod(const RoomPlayer& player) const
{
    if (m_godTransform)
        player.Body().SetRotation(m_godTransform->Rotation());
}

void GodBlessController::AddPlayer(RoomPlayer& player)
{
    const u32 roleId = player.roleId;
    const RoomBabyInfo* baby = player.roomPlayer->IsBabyView() ? m_room.BabyControl().GetRoomBabyInfo(roleId) : nullptr;
    if (player.roomPlayer->IsBabyView() && !baby)
        return;
    ShowGod();
    if (!IsDancer(roleId))
        m_dancers.push_back(roleId);
    m_dancerCtrl->AddDancer(roleId, player, baby ? baby->baby.get() : nullptr);
    FaceWithGod(player);
    const Dance::RoomDancer& dancer = *m_dancerCtrl->GetDancer(roleId);
    dancer.Figure().PlayIntervalAnim(
        baby ? AnimationDefine::god_bless_default_action_baby : AnimationDefine::god_bless_default_action, kSecondsBetweenSpells);
    AddEffect(roleId);
    if (player.IsLocal()) {
        BeginDance();
        AimCamera(true, baby ? dancer.Figure().ModelObj() : &player.Body(), kDancerDistance);
    }
}

void GodBlessController::RemovePlayer(u32 roleId)
{
    if (!IsDancer(roleId))
        return;
    const bool isLocal = m_room.LocalPlayer() && m_room.LocalPlayer()->roleId == roleId;
    if (isLocal)
        AimCamera(true, nullptr, kGodDistance);
    RemoveEffect(roleId);
    m_dancerCtrl->RemoveOneDancer(roleId);
    std::erase(m_dancers, roleId);
    if (isLocal) {
        m_dancerCtrl->EndDance();
        for (const u32 other : m_dancers) {
            const Dance::RoomDancer& dancer = *m_dancerCtrl->GetDancer(other);
            dancer.Figure().PlayIntervalAnim(
                dancer.IsBabyView() ? AnimationDefine::god_bless_default_action_baby : AnimationDefine::god_bless_default_action,
                kSecondsBetweenSpells);
        }
    }
    if (m_dancers.empty())
        m_vanishing.Run(DestroyGod());
}

/// Whoever leaves the view of their baby dances in the baby's place.
void GodBlessController::CheckBabyViews()
{
    for (const u32 roleId : std::vector(m_dancers)) {
        RoomPlayer* player = m_room.GetRoomPlayer(roleId);
        if (player && m_dancerCtrl->GetDancer(roleId)->IsBabyView() && !player->roomPlayer->IsBabyView() &&
            !player->IsInChangeBabyView)
            OnExitBabyView(*player);
    }
}

void GodBlessController::OnExitBabyView(RoomPlayer& player)
{
    RemoveEffect(player.roleId);
    m_dancerCtrl->RemoveOneDancer(player.roleId);
    m_dancerCtrl->AddDancer(player.roleId, player);
    FaceWithGod(player);
    m_dancerCtrl->GetDancer(player.roleId)
        ->Figure()
        .PlayIntervalAnim(AnimationDefine::god_bless_default_action, kSecondsBetweenSpells);
    AddEffect(player.roleId);
}

void GodBlessController::EndBless()
{
    m_balls.End();
    while (!m_lights.empty())
        RemoveEffect(m_lights.begin()->first);
    if (m_room.LocalPlayer() && IsDancer(m_room.LocalPlayer()->roleId)) {
        AimCamera(false, nullptr, kGodDistance);
        m_dancerCtrl->CleanData();
    } else {
        m_dancerCtrl->Destroy(); // The background music plays, because only the local dancer's client has stopped it.
    }
    m_dancers.clear();
    m_vanishing.Run(DestroyGod());
}

void GodBlessController::Destroy()
{
    m_balls.End();
    m_vanishing.End();
    GroupBlessing::Singleton().ClearBlessData();
    while (!m_lights.empty())
        RemoveEffect(m_lights.begin()->first);
    m_dancerCtrl->Destroy();
    m_dancers.clear();
    ForgetGod();
}

// ---- Songs

void GodBlessController::BeginDance()
{
    const u32 song = Config_t_music::Singleton().RandomMusic();
    GroupBlessing::Singleton().currBlessMusicId = song;
    m_dancerCtrl->BeginDance(song, {this, &GodBlessController::CompleteDanceBGM},
        {m_dancerCtrl.get(), &Dance::RoomDancerController::PlayDancingMusic});
}

void GodBlessController::CompleteDanceBGM()
{
    if (m_dancerCtrl->IsReady()) // Otherwise the song could not be loaded, and the next might fail too.
        BeginDance();
}

// ---- The balls of light

void GodBlessController::AddEffect(u32 roleId)
{
    SceneObject* head = HeadOf(roleId);
    SceneObject* body = head ? m_dancerCtrl->GetDancer(roleId)->Figure().ModelObj() : nullptr;
    if (!body || m_lights.contains(roleId))
        return;
    Lights& lights = m_lights[roleId];
    lights.m_ball = AddHidden(m_qiuEffect, *body);
    if (lights.m_ball)
        lights.m_ball->SetLocalScale(Vec3(2));
    lights.m_hit = AddHidden(m_hitEffect, *head);
    if (lights.m_hit)
        lights.m_hit->SetLocalScale(Vec3(6));
}

void GodBlessController::RemoveEffect(u32 roleId)
{
    const auto lights = m_lights.extract(roleId);
    if (!lights)
        return;
    engine::Destroy(lights.mapped().m_ball.Get());
    engine::Destroy(lights.mapped().m_hit.Get());
}

/// All balls sink until the first dancer's has arrived.
Task<> GodBlessController::ShowBlessQiuEffect()
{
    constexpr float kNear = 0.5f, kStep = 0.1f;
    const auto each = [this](const auto& act) {
        for (const u32 roleId : m_dancers)
            if (const auto lights = m_lights.find(roleId); lights != m_lights.end() && HeadOf(roleId))
                act(lights->second, HeadOf(roleId)->Position());
    };
    each([](const Lights& lights, const Vec3& head) {
        if (lights.m_ball)
            lights.m_ball->SetPosition(head + Vec3(0, kBallHeight, 0));
        SetShown(lights.m_ball, true);
    });
    const auto isFalling = [this] {
        const auto first = m_dancers.empty() ? m_lights.end() : m_lights.find(m_dancers.front());
        const SceneObject* head = first == m_lights.end() ? nullptr : HeadOf(first->first);
        return head && first->second.m_ball && glm::distance(first->second.m_ball->Position(), head->Position()) > kNear;
    };
    while (isFalling()) {
        each([](const Lights& lights, const Vec3& head) {
            if (!lights.m_ball)
                return;
            const Vec3 way = head - lights.m_ball->Position();
            if (glm::length(way) > kStep)
                lights.m_ball->SetPosition(lights.m_ball->Position() + glm::normalize(way) * kStep);
        });
        co_await Seconds(0.01f);
    }
    each([](const Lights& lights, const Vec3&) {
        SetShown(lights.m_ball, false);
        SetShown(lights.m_hit, true);
    });
    co_await Seconds(0.35f);
    each([](const Lights& lights, const Vec3&) { SetShown(lights.m_hit, false); });
}

} // namespace Room
