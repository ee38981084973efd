#include "client/social/groups/hall/DanceGroupRoom.h"

#include "client/config/progress/WorldTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/room/model/ClientRoom.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupBlessing.h"
#include "client/social/groups/GuardianGod.h"
#include "client/social/groups/god/rite/RiteCells.h"
#include "client/social/groups/hall/GodBlessController.h"
#include "client/social/groups/management/UI_DGBaseWnd.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/WindowKinds.h"
#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/scene/Template.h"

namespace Room {

ROOM(DanceGroupRoom, DanceGroup)

DanceGroupRoom::DanceGroupRoom()
    : WorldRoom(eRoomModel::DanceGroup,
          {CreateRoomType::DanceGroupRoom, 0, "DanceGroupNpcPos", "AreaRoot", MessengerEventDef::str_OnFishNoFood}),
      m_godBlessCtrl(New<GodBlessController>(*this))
{}
DanceGroupRoom::~DanceGroupRoom() = default;

/* static */ void DanceGroupRoom::OpenApplications()
{
    using Page = Modules::UI::UI_DGBaseWnd::Page;
    Modules::UI::UIManager::Open(UIFlag::ui_dance_base,
        {.data = Modules::UI::DanceGroupBaseWndExtend{static_cast<i32>(Page::Applications), 1}, .isReturn = true});
}

// ---- Loading

void DanceGroupRoom::Start(const RoomParam& param)
{
    RoomParam hall = param; // Who comes from another line of the hall names only the stage.
    hall.m_StageID = ClientDanceRegiment::DanceGroupSceneID;
    m_OriginalPos = CurrentCamera().Object().LocalPosition();
    m_OriginalAngle = CurrentCamera().Object().LocalAngles();
    WorldRoom::Start(hall);
}

void DanceGroupRoom::LoadStageComplete()
{
    if (const SceneObject* links = StageObject()->Child("NavMeshLink"))
        for (NavMeshLink* link : links->AllBelow<NavMeshLink>())
            m_linkList.emplace_back(link);
}

void DanceGroupRoom::LoadOther(Loads& loads)
{
    WorldRoom::LoadOther(loads);
    m_asset = &loads.Add(New<WidgetAssetItem>(UIFlag::ui_dance_regiment, "DancePos"));
    m_godBlessCtrl->LoadAsset(loads);
}

void DanceGroupRoom::LoadOtherComplete()
{
    WorldRoom::LoadOtherComplete();
    if (!StageObject())
        return;
    InitNPC(*StageObject());
    if (!m_asset->Prefab())
        return;
    const SceneObject& altar = Instantiate(*m_asset->Prefab(), StageObject());
    for (SceneObject* place : altar.ChildAt(0).Children()) { // The god's place is the one without a number.
        if (const std::optional<u8> number = Parse<u8>(place->Name()))
            m_DicDancePos.try_emplace(*number, place->Position());
        else
            m_godBlessCtrl->SetGodPlace(place);
    }
}

void DanceGroupRoom::InitNPC(const SceneObject& stage)
{
    for (const Item_t_world_npc& row : Config_t_world_npc::Singleton().Array)
        if (JapanNPC* npc = row.f_SceneID == GetRoomParam().m_StageID ? JapanNPC::Init(stage, &row, *this) : nullptr)
            m_listNPC.emplace_back(npc);
}

void DanceGroupRoom::TrySpeakToNPC(Row<Item_t_world_npc> config)
{
    if (JapanNPC* npc = FindNPC(config))
        npc->Visit();
}

SceneObject* DanceGroupRoom::PlaceLayout(const Template& layout)
{
    SceneObject& copy = Instantiate(layout, StageObject());
    copy.SetName("NpcPos");
    copy.SetLocalPosition({-2.38f, 0, -20.84f});
    return &copy;
}

std::vector<RoomBase::Window> DanceGroupRoom::Windows() const
{
    using enum UIFlag;
    return WithControls({{ui_world_up_button}, {ui_dance_regiment}});
}

void DanceGroupRoom::LoadUIComplete()
{
    const auto* extra = std::any_cast<std::string>(&GetRoomParam().extend);
    if (extra && *extra == OpenPlayerApplyUI)
        OpenApplications();
    else if (extra && *extra == GuardianGod::OpenFetaStartWnd)
        OpenWindowsAfterRite();
    RoomBase::LoadUIComplete();
    GuardianGod::Singleton().ShowStageReward();
}

/// A rite dance leads back to the window from which it was begun, or to what the group has reached by it.
void DanceGroupRoom::OpenWindowsAfterRite()
{
    using Modules::UI::RiteNews;
    constexpr i32 kRiteTab = 3;
    if (!GuardianGod::Singleton().FeteStartTmpData)
        return;
    const RiteNews news = Modules::UI::TellRiteNews();
    const UIFlag window = news == RiteNews::God     ? UIFlag::ui_feta
                          : news == RiteNews::Stage ? UIFlag::ui_start_feta
                                                    : UIFlag::ui_guardian_angle;
    Modules::UI::UIManager::Open(window, {.data = kRiteTab, .isReturn = true}); // The others have no tabs.
}

void DanceGroupRoom::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    WorldRoom::RegisterMessage();
    Messenger::AddListener(Events::Str_LocalPlayerGoToBless, {this, &DanceGroupRoom::LocalPlayerMoveToBless});
    Messenger::AddListener(Events::Str_LocalPlayerCancelBless, {this, &DanceGroupRoom::LocalPlayerCancelBless});
    Messenger::AddListener(Events::Str_SyncAddBlessPlayer, {this, &DanceGroupRoom::AddPlayerBless});
    Messenger::AddListener(Events::Str_SyncRemoveBlessPlayer, {this, &DanceGroupRoom::RemovePlayerBless});
    Messenger::AddListener(Events::Str_SyncAllBlessPlayer, {this, &DanceGroupRoom::SyncAllBlessPlayerStatus});
    Messenger::AddListener(Events::Str_SyncBlessEnd, {this, &DanceGroupRoom::EndGodBless});
    Messenger::AddListener(ClientRoom::str_EnterHotSpringRes, m_life([this](bool isEnter, u32) { EnterHotSpringRes(isEnter); }));
    Messenger::AddListener(ClientRoom::str_NotifyEnterHotSpring, {this, &DanceGroupRoom::NotifyEnterHotSpring});
    Messenger::AddListener(Events::NavMeshToHotSpring, {this, &DanceGroupRoom::OnNavMeshToHotSpring});

    constexpr u32 kThrowing = 4500, kPickingUp = 4502; // The girls' cards follow the boys'.
    const auto self = [this] { return LocalPlayer() ? LocalPlayer()->roleId : 0; };
    Messenger::AddListener(Events::Str_ThrowSoapSuc, m_life([this, self] { PlaySoapAnim(self(), kThrowing); }));
    Messenger::AddListener(Events::Str_NotifyThrowSoap, m_life([this, self](u32 roleId) {
        if (roleId != self())
            PlaySoapAnim(roleId, kThrowing);
    }));
    Messenger::AddListener(Events::Str_PickUpSoapSuc, m_life([this, self](const GameMsg_S2C_DanceGroup_PickUpSoapRes&) {
        PlaySoapAnim(self(), kPickingUp); // Refusals are not broadcast.
    }));
}

void DanceGroupRoom::BeginEnterRoom()
{
    WorldRoom::BeginEnterRoom();
    SyncAllBlessPlayerStatus();
}

void DanceGroupRoom::Update()
{
    WorldRoom::Update();
    if (IsAllLoadComplete())
        m_godBlessCtrl->Update();
}

void DanceGroupRoom::Dispose()
{
    m_godBlessCtrl->Destroy();
    WorldRoom::Dispose();
    CurrentCamera().Object().SetLocalPosition(m_OriginalPos);
    CurrentCamera().Object().SetLocalAngles(m_OriginalAngle);
}

// ---- Participants

bool DanceGroupRoom::PlayEnterRoomAction(RoomPlayer& player)
{
    return !player.player->IsInHotSpring && player.player->IsUsingCostumesAnim(NewPlayer::eCostumesAnimType::CostumeAnim_Enter) &&
           WorldRoom::PlayEnterRoomAction(player);
}

/// Who is built anew during the ceremony goes back to the same place.
void DanceGroupRoom::OnPlayerPlaced(RoomPlayer& player)
{
    if (const std::optional<u8> place = GroupBlessing::Singleton().GetBlessPosDataByRoleId(player.roleId))
        AddPlayerBless(player.roleId, *place);
}

void DanceGroupRoom::OnQuitPlayer(u32 roleId)
{
    RemovePlayerBless(roleId);
    WorldRoom::OnQuitPlayer(roleId);
}

// ---- The ceremony

bool DanceGroupRoom::IsRoomDancer(u32 roleId) const { return m_godBlessCtrl->IsDancer(roleId); }
bool DanceGroupRoom::SelfIsInBless() const
{
    return LocalPlayer() && GroupBlessing::Singleton().CheckIsBlessingByRoleId(LocalPlayer()->roleId);
}

bool DanceGroupRoom::CheckSelfCanBless() const
{
    using enum RoomRoleMoveType;
    const RoomPlayer& self = *LocalPlayer();
    return !Modules::UI::Refused({
               {self.roomPlayer->moveType == DriveCar || self.roomPlayer->moveType == Sprite, "请先解除坐骑状态再执行此操作。"},
               {self.player->IsPlayingAnimCard(), "请先解除当前动作再执行此操作。"},
               {self.player->IsSpiritAvatar(), "请先解除化身技能再执行此操作。"},
               {self.IsSitDownIng(), "请先站立再执行此操作。"},
           }) &&
           !self.player->IsInSitDownState();
}

void DanceGroupRoom::LocalPlayerMoveToBless(u8 position)
{
    if (!LocalPlayer() || !LocalPlayer()->player->CanMove() || !CheckSelfCanBless())
        return;
    const auto place = m_DicDancePos.find(position);
    if (place == m_DicDancePos.end())
        return Log::Error("DancePos not exist:Please check Prefab :DancePos");
    if (LocalPlayer()->MoveToAndBless(place->second, position))
        SelfPlayerSyncPosition(place->second);
}

void DanceGroupRoom::LocalPlayerCancelBless()
{
    if (SelfIsInBless())
        ClientRoom::Singleton().SendMsgGodBlessCancle();
}

void DanceGroupRoom::SyncAllBlessPlayerStatus()
{
    if (!IsAllLoadComplete() || std::exchange(m_hadSyncAllBlessPlayerStatus, true))
        return;
    for (const auto& [roleId, place] : std::map(GroupBlessing::Singleton().CurrBlessData()))
        AddPlayerBless(roleId, place);
}

void DanceGroupRoom::AddPlayerBless(u32 roleId, u8 position)
{
    RoomPlayer* dancer = GetRoomPlayer(roleId);
    if (!m_hadSyncAllBlessPlayerStatus || !dancer)
        return;
    dancer->player->StopMove();
    const auto place = m_DicDancePos.find(position);
    if (place == m_DicDancePos.end())
        return;
    if (Doings().Of(*dancer) != Activity::Dance) {
        const Callback<> release = m_life([this, roleId] { // The server does not know that something else has ended the dance.
            m_godBlessCtrl->RemovePlayer(roleId);
            if (LocalPlayer() && LocalPlayer()->roleId == roleId)
                LocalPlayerCancelBless();
        });
        Doings().Begin(Activity::Dance, *dancer, nullptr, position).GetLife().AtEnd([release] { release(); });
    }
    if (dancer->agent)
        dancer->agent->SetEnabled(false);
    dancer->Body().SetPosition(place->second);
    m_godBlessCtrl->AddPlayer(*dancer);
}

void DanceGroupRoom::RemovePlayerBless(u32 roleId)
{
    if (!m_hadSyncAllBlessPlayerStatus)
        return;
    if (const RoomPlayer* dancer = GetRoomPlayer(roleId))
        Doings().End(*dancer, Activity::Dance);
    m_godBlessCtrl->RemovePlayer(roleId);
}

void DanceGroupRoom::EndGodBless()
{
    m_godBlessCtrl->EndBless();
    for (const Ref<RoomPlayer>& dancer : Participants())
        Doings().End(*dancer, Activity::Dance);
}

// ---- The hot spring

/// The avatar walks through the nearest step to its other side. At the step it stops, and the player is asked.
void DanceGroupRoom::OnNavMeshToHotSpring()
{
    RoomPlayer* self = LocalPlayer();
    if (self && self->IsSitDownIng())
        return self->SendMsgStandUp();
    if (!self || !self->player->CanMove() || SelfIsInBless() || m_linkList.empty())
        return;
    const Vec3 here = self->Body().Position();
    const Ref<NavMeshLink>& step = *std::ranges::min_element(
        m_linkList, {}, [&](const auto& link) { return glm::distance(link->Object().Position(), here); });
    Vec3 near = step->Object().ToWorld(step->m_startPoint), beyond = step->Object().ToWorld(step->m_endPoint);
    if (self->player->IsInHotSpring)
        std::swap(near, beyond);
    if (self->MoveTo(beyond))
        SelfPlayerSyncPosition(near);
}

void DanceGroupRoom::EnterHotSpringRes(bool isEnter)
{
    if (!LocalPlayer())
        return;
    LocalPlayer()->EnterHotSpring(isEnter, Vec3(0));
    FollowIntoHotSpring(*LocalPlayer(), isEnter);
}

void DanceGroupRoom::NotifyEnterHotSpring(u32 roleId, bool isEnter, const Vec3& position)
{
    RoomPlayer* bather = GetRoomPlayer(roleId);
    if (!bather || bather->IsLocal())
        return;
    bather->EnterHotSpring(isEnter, position);
    FollowIntoHotSpring(*bather, isEnter);
}

/// Babies and spirits stay out of the water.
void DanceGroupRoom::FollowIntoHotSpring(RoomPlayer& bather, bool isEnter)
{
    if (isEnter)
        Doings().Begin(Activity::Pool, bather);
    else
        Doings().End(bather, Activity::Pool);
}

void DanceGroupRoom::PlaySoapAnim(u32 roleId, u32 cardOfBoys)
{
    if (const RoomPlayer* player = GetRoomPlayer(roleId))
        PlayOnceAniCard(cardOfBoys + (player->roomPlayer->sextype != Sex_Type::Boy), roleId);
}

} // namespace Room
