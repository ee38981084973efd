/*
 * Runs the hall of a dance group, above all the blessing ceremony in it. Loading collects the
 * numbered dance places and the god's place from a prefab. A player who wants to join walks to a
 * place and then asks the server; dancers are put in position when the sync messages arrive, not
 * by the request. Adding and removing dancers has no effect until SyncAllBlessPlayerStatus has run
 * once after loading, and that first run brings in everyone GroupBlessing knows by then.
 */
#include "client/social/groups/hall/DanceGroupRoom.h"

#include "client/config/social/DanceGroupTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/activity/Choices.h"
#include "client/room/parts/RoomCards.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupBlessing.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GuardianGod.h"
#include "client/social/groups/god/rite/RiteCells.h"
#include "client/social/groups/hall/GodBlessController.h"
#include "client/social/groups/management/UI_DGBaseWnd.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/scene/Template.h"

namespace Room {

ROOM(DanceGroupRoom, DanceGroup)

DanceGroupRoom::DanceGroupRoom()
    : WorldRoom(eRoomModel::DanceGroup, {CreateRoomType::DanceGroupRoom, 0, UIFlag::ui_travel_world, "DanceGroupNpcPos",
                                            "AreaRoot", MessengerEventDef::str_OnFishNoFood}),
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
    // Taken before the room starts and can move the camera. Dispose puts these values back.
    m_OriginalPos = CurrentCamera().Object().LocalPosition();
    m_OriginalAngle = CurrentCamera().Object().LocalAngles();
    WorldRoom::Start(hall);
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
    // Without a stage there are no NPCs and no dance places, and a later wish to join ends at the
    // lookup in LocalPlayerMoveToBless.
    if (!StageObject())
        return;
    InitNPC(*StageObject(), GetRoomParam().m_StageID, *this);
    if (!m_asset->Prefab())
        return;
    const SceneObject& altar = Instantiate(*m_asset->Prefab(), StageObject());
    // Relies on the prefab's root having a child that holds the places.
    for (SceneObject* place : altar.ChildAt(0).Children()) { // The god's place is the one without a number.
        if (const std::optional<u8> number = Parse<u8>(place->Name()))
            m_DicDancePos.try_emplace(*number, place->Position());
        else
            m_godBlessCtrl->SetGodPlace(place);
    }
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
    // The pointer form of any_cast gives null when something other than a string was passed, so
    // such an entry just opens no window.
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
    // This data marks a return from a rite dance. UI_FetaWnd clears it when shown.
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

    constexpr u32 kThrowing = 4500, kPickingUp = 4502; // The girls' cards follow the boys'.
    // Looked up when a message arrives, as the local player may not exist yet at registration. 0
    // stands for nobody.
    const auto self = [this] { return LocalPlayer() ? LocalPlayer()->roleId : 0; };
    Messenger::AddListener(Events::Str_ThrowSoapSuc, m_life([this, self] { PlaySoapAnim(self(), kThrowing); }));
    Messenger::AddListener(Events::Str_NotifyThrowSoap, m_life([this, self](u32 roleId) {
        // The player's own throw is played by the success message above and would otherwise be
        // played twice.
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
    // The controller works with assets and places that are there only after loading.
    if (IsAllLoadComplete())
        m_godBlessCtrl->Update();
}

void DanceGroupRoom::Dispose()
{
    // Goes first, while the room it was built with is still whole.
    m_godBlessCtrl->Destroy();
    WorldRoom::Dispose();
    CurrentCamera().Object().SetLocalPosition(m_OriginalPos);
    CurrentCamera().Object().SetLocalAngles(m_OriginalAngle);
}

// ---- Participants

bool DanceGroupRoom::PlayEnterRoomAction(RoomPlayer& player) { return PlayCostumeEntrance(player); }

/// Who is built anew during the ceremony goes back to the same place.
void DanceGroupRoom::OnPlayerPlaced(RoomPlayer& player)
{
    // Before the first sync this has no effect, and the player is then picked up by
    // SyncAllBlessPlayerStatus.
    if (const std::optional<u8> place = GroupBlessing::Singleton().GetBlessPosDataByRoleId(player.roleId))
        AddPlayerBless(player.roleId, *place);
}

void DanceGroupRoom::OnQuitPlayer(u32 roleId)
{
    // Comes before the base class lets go of the player, because the dance can be ended only while
    // GetRoomPlayer still finds them.
    RemovePlayerBless(roleId);
    WorldRoom::OnQuitPlayer(roleId);
}

// ---- The ceremony

bool DanceGroupRoom::SelfIsInBless() const
{
    return LocalPlayer() && GroupBlessing::Singleton().CheckIsBlessingByRoleId(LocalPlayer()->roleId);
}

void DanceGroupRoom::LocalPlayerMoveToBless(u8 position)
{
    if (!LocalPlayer() || !LocalPlayer()->player->CanMove() || !MayBeginNow(*this, Activity::Dance))
        return;
    const auto place = m_DicDancePos.find(position);
    if (place == m_DicDancePos.end())
        return Log::Error("DancePos not exist:Please check Prefab :DancePos");
    // Runs on arrival, and only sends the request. The dance itself begins when the server's
    // message reaches AddPlayerBless.
    const auto bless = [position] {
        if (Config_t_god_constant::Singleton().CheckPosIsRight(position))
            GroupBlessing::Singleton().SendMsgGodBlessJoin(position);
    };
    // The goal is passed on to the others only if the walk has really begun.
    if (LocalPlayer()->MoveTo(place->second, m_life(bless)))
        SelfPlayerSyncPosition(place->second);
}

void DanceGroupRoom::LocalPlayerCancelBless()
{
    // GroupBlessing's data decides here. Once the server has taken the player out of it, a dance
    // that ends for that reason sends no needless cancel.
    if (SelfIsInBless())
        GroupBlessing::SendMsgGodBlessCancle();
}

void DanceGroupRoom::SyncAllBlessPlayerStatus()
{
    // The order of the two tests matters: a message that comes during loading must not set the
    // flag, or the one full sync would be lost.
    if (!IsAllLoadComplete() || std::exchange(m_hadSyncAllBlessPlayerStatus, true))
        return;
    // Goes through a copy, so that a change to the blessing data during the loop cannot invalidate
    // the iteration.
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
    // Who is already dancing is only put in place again. A second start would register the release
    // twice.
    if (Doings().Of(*dancer) != Activity::Dance) {
        const Callback<> release = m_life([this, roleId] { // The server does not know that something else has ended the dance.
            m_godBlessCtrl->RemovePlayer(roleId);
            if (LocalPlayer() && LocalPlayer()->roleId == roleId)
                LocalPlayerCancelBless();
        });
        // However the dance ends, the controller lets go of the dancer, and for the local player
        // the server is told if it still counts them in.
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
    // Ending the dance above already calls this through the release. The call here also covers
    // those who have left the room or were not dancing, so the controller has to accept an id
    // twice.
    m_godBlessCtrl->RemovePlayer(roleId);
}

void DanceGroupRoom::EndGodBless()
{
    // The controller closes the ceremony first. The releases that follow, one for each dancer,
    // then reach it after its end.
    m_godBlessCtrl->EndBless();
    for (const Ref<RoomPlayer>& dancer : Participants())
        Doings().End(*dancer, Activity::Dance);
}

// ---- The soap game

void DanceGroupRoom::PlaySoapAnim(u32 roleId, u32 cardOfBoys)
{
    if (const RoomPlayer* player = GetRoomPlayer(roleId))
        Doings().Part<RoomCards>().PlayOnceAniCard(cardOfBoys + (player->roomPlayer->sextype != Sex_Type::Boy), roleId);
}

} // namespace Room
