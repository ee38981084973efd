/*
 * Offers fishing to the local player while she stands within an area's bounds, and carries out a
 * cast and its clean-up. Use has to fill the areas first. Update then looks about once a second
 * and opens or hides the entry window, which is given a record of the room, the area and the
 * colliders. LocalPlayerMoveToFish walks to a free place, begins the activity and tells the
 * server, and the end of that activity leads to LocalPlayerCancelFish.
 */
#include "client/room/world/FishingSpots.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/protocol/pets/FishMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/room/activity/Choices.h"
#include "client/room/camera/QVCameraController.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Rotation.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"

namespace Room {

void FishingSpots::Use(const SceneObject& layout, std::string_view areaRoot)
{
    m_fishingPos = layout.Child("FishingPos/FishingPos");
    // A child's name, read as a u8, becomes its key. A child without a collider is left out, and
    // of two with the same number the first one found stays.
    if (const SceneObject* areas = layout.Child(Format("FishingPos/{0}", areaRoot)))
        for (SceneObject* area : areas->Children())
            if (const auto number = ParseOrZero<u8>(area->Name()); area->Get<Collider>() && !m_DicFishingArea.Find(number))
                m_DicFishingArea.Set(number, area->Get<Collider>());
}

std::optional<u8> FishingSpots::AreaOfLocalPlayer() const
{
    // The test is against the collider's bounds in the world, so height counts too. Where bounds
    // overlap, the first area in the map's order wins.
    for (const auto& [number, collider] : m_DicFishingArea)
        if (m_room.LocalPlayer() && collider->WorldBounds().Contains(m_room.LocalPlayer()->Body().Position()))
            return number;
    return {};
}

void FishingSpots::Update()
{
    using Modules::UI::UIManager;
    // With frames of 0.3 s the sum passes 1 on the fourth. It starts over only if the stick is in
    // view and uncovered. Otherwise it stays above 1, so the look is repeated at every update and
    // fishing is offered as soon as the controls are back.
    if ((m_Time += Clock::Delta()) <= 1)
        return;
    std::optional<u8> area;
    const bool isCovered = std::ranges::any_of(UIManager::SingleUIMgr().AllUIWnd(), [](const auto& window) {
        return window.second && dynamic_cast<const Modules::UI::QVFullScreenWnd*>(window.second.Get());
    });
    if (const auto* stick = UIManager::GetUIWnd(UIFlag::ui_joy_stick); stick && stick->Object().ActiveSelf() && !isCovered) {
        m_Time = 0;
        area = AreaOfLocalPlayer();
    }
    const bool isOffered = UIManager::IsUIShowing(UIFlag::ui_fishing_enter);
    // No area means that she stands in none or that the controls are out of sight. Both take the
    // prompt away.
    if (!area) {
        if (isOffered)
            UIManager::HideUIWnd(UIFlag::ui_fishing_enter);
        return;
    }
    Shared<FishingParameter>& current = ClientFish::Singleton().curFishParame;
    if (current)
        current->index = *area; // An open prompt holds this record.
    current = MakeShared<FishingParameter>(FishingParameter{&m_room, *area, m_DicFishingArea});
    if (!isOffered)
        UIManager::Open(UIFlag::ui_fishing_enter, {.data = current, .previous = UIFlag::ui_spirit});
}

/// Looks over the avatar's shoulder at the float.
void FishingSpots::ShowWater(const Vec3& ahead)
{
    constexpr float kAside = -30, kPitch = 10;
    Quovella::QVDanceRoot::Singleton().CameraController().AimAt(ahead, kAside, kPitch);
}

void FishingSpots::LocalPlayerMoveToFish(u8 area)
{
    RoomPlayer* self = m_room.LocalPlayer();
    const bool isCastingAgain = self && m_room.Doings().Of(*self) == Activity::Fish;
    if (!self || !self->player->CanMove() || (!isCastingAgain && !MayBeginNow(m_room, Activity::Fish)))
        return;
    const Ref<Collider>* collider = m_DicFishingArea.Find(area);
    if (!collider || !m_fishingPos)
        return Log::Error("FishAreaError");
    const Vec3 place = self->Body().Position(), water = (*collider)->Object().Position();
    const Vec3 free = isCastingAgain ? place : m_room.FreePlaceNear(place, water);
    // On arrival the whole method runs again, because the place may have been taken and the
    // activity may no longer be allowed. It goes on from here once she stands on a free place, or
    // if no walk can begin.
    if (free != place && self->MoveTo(free, m_life([this, area] { LocalPlayerMoveToFish(area); })))
        return m_room.SelfPlayerSyncPosition(free);
    GameMsg_C2S_StartFishing msg;
    msg.m_nBaitType = ClientFish::Singleton().fishingFoodID;
    msg.m_nSceneID = static_cast<i32>(m_room.GetRoomParam().m_StageID);
    if (ClientItem::Singleton().GetItemAllCount(msg.m_nBaitType) == 0) // Fishing starts all the same, and the box's OK ends it.
        Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK(
            Localization::Get("鱼饵不足！"), m_life([this] { Messenger::Broadcast(m_onNoBait); }));
    // Without the height the stand stays level: from (1, 0, 2) to water at (4, -1, 6) this is (3,
    // 0, 4).
    const Vec3 ahead = (water - place) * Vec3(1, 0, 1);
    m_fishingPos->SetPosition(place);
    m_fishingPos->SetRotation(LookRotation(ahead));
    if (!self->player->IsFishing()) // The next casts leave the view as the player has turned it.
        ShowWater(ahead);
    // A further cast belongs to the activity that runs already. Beginning it anew would attach the
    // clean-up a second time.
    if (!isCastingAgain) {
        const Callback<> stop{this, &FishingSpots::LocalPlayerCancelFish};
        m_room.Doings().Begin(Activity::Fish, *self, nullptr, area).GetLife().AtEnd([stop] { stop(); });
    }
    self->StartFishing(*m_fishingPos);
    m_room.SelfPlayerSyncPosition(place);
    if (msg.m_nSceneID == 0 || msg.m_nBaitType == 0)
        Log::Error("Error:SceneID:{0}msg.m_nBaitType{1}", msg.m_nSceneID, msg.m_nBaitType);
    ClientFish::Singleton().SendStartFish(msg);
}

void FishingSpots::LocalPlayerCancelFish()
{
    // This runs in two passes. While the activity lasts, the call merely ends it, and the callback
    // attached at its begin calls this method again. By then the activity is no longer Fish, so
    // the clean-up below is done, whoever ended it.
    if (const RoomPlayer* self = m_room.LocalPlayer(); self && m_room.Doings().Of(*self) == Activity::Fish)
        return m_room.Doings().End(*self, Activity::Fish); // Its end leads back here.
    Messenger::Broadcast(MessengerEventDef::Str_IsShowGodBlessUI, false); // Its begin has hidden the controls this way.
    Messenger::Broadcast(MessengerEventDef::Str_IsShowFishUI, false);
    ClientFish::Singleton().ClearFishingData();
    if (RoomPlayer* self = m_room.LocalPlayer()) {
        if (self->player->IsFishing()) // She may do something else already.
            self->player->PlayIdleAnim();
        self->player->DestroyFishRod();
    }
}

} // namespace Room
