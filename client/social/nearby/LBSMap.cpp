/*
 * Finds the device, publishes its position and looks for the players around it. LocationAsync
 * starts Locate, whose outcome passes through OnLocationFinished to the callback and, after a
 * success, to OnLocationSucceed. That one clears the search state, places the player's own marker,
 * centres the map and stores the position in the provider's table. Centring or dragging the drawn
 * map leads back to SearchNearby, which holds back needless requests before FindPlayers adds the
 * markers.
 */
#include "client/social/nearby/LBSMap.h"

#include "client/platform/LocationService.h"
#include "client/role/record/ClientPlayer.h"
#include "client/settings/Setting.h"
#include "client/social/nearby/LBSGoogleMap.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/requests/Refusals.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"

namespace {

/// The id of the player's row in the provider's table.
constexpr Setting<i32> kCloudRow("Velto_Dance_{0}_CloudDataKey", -1, SettingScope::Role);

} // namespace

LBSMap& LBSMap::Create(SceneObject& source, IMarkable& markable) { return Create<LBSGoogleMap>(source, markable); }

// ---- Finding the device

void LBSMap::LocationAsync(Callback<bool, Vec2> onFinished)
{
    // The callback is stored before Locate runs, because Locate can finish without a single wait
    // when location is turned off.
    m_onLocationFinishedEvent = std::move(onFinished);
    m_location.End();
    m_location.Run(Locate());
}

Task<> LBSMap::Locate()
{
    constexpr float kAccuracy = 5, kUpdateDistance = 5; // In metres.
    constexpr int kTries = 10;
    using Status = LocationService::Status;
    LocationService* const service = LocationService::Singleton();
    if (!service || !service->IsEnabledByUser()) {
        if (service)
            service->Stop();
        Modules::UI::TellKey("未打开定位功能，无法定位", Modules::UI::Tell::Box);
        OnLocationFinished(false, Vec2(0));
        co_return;
    }
    const Modules::UI::WaitMask mask;
    // This also stops the service when a newer LocationAsync ends the wait halfway. The singleton
    // is looked up again, since it may be gone by then.
    m_location.AtEnd([] {
        if (LocationService* const present = LocationService::Singleton())
            present->Stop();
    });
    service->Stop();
    service->Start(kAccuracy, kUpdateDistance);
    // Ten tries a second apart give the device about ten seconds. If it is still initializing
    // afterwards, that is told as a timeout, and another state as a failure.
    for (int tries = kTries; tries > 0 && service->GetStatus() == Status::Initializing; --tries)
        co_await Seconds(1);
    const Status status = service->GetStatus();
    const Vec2 place = service->LastFix();
    service->Stop();
    if (status == Status::Running) {
        OnLocationFinished(true, place);
    } else {
        Modules::UI::TellKey(status == Status::Initializing ? "定位超时" : "定位失败", Modules::UI::Tell::Box);
        OnLocationFinished(false, Vec2(0));
    }
}

void LBSMap::OnLocationFinished(bool succeed, const Vec2& lnglat)
{
    Log::Info("the device's position is {0}", succeed ? "known" : "unknown");
    // The member is emptied before the call, so the callback runs once and may itself start
    // another LocationAsync without its new callback being lost.
    std::exchange(m_onLocationFinishedEvent, {})(succeed, lnglat);
    if (succeed)
        OnLocationSucceed(lnglat);
}

void LBSMap::OnLocationSucceed(const Vec2& lnglat)
{
    m_searchedCenter.clear();
    m_lastCenter = Vec2(0);
    // With the last search at -1, even a clock at 0 is a full interval later, so the search that
    // SetCenter makes is not held back.
    m_lastSearchNearbyTime = -SearchNearbyInterval;
    RemoveOtherMarkers();
    // The own marker has to come before SetCenter, because LBSGoogleMap takes its origin from the
    // first marker and converts the centre with it.
    AddOrUpdateMarker(ClientPlayer::Singleton().RoleID(), lnglat);
    SetCenter(lnglat);
    // Running in m_life keeps the request going when a later LocationAsync ends m_location.
    m_life.Run(KeepCloudRow(lnglat));
}

/// A row that the provider has lost is made anew.
Task<> LBSMap::KeepCloudRow(Vec2 lnglat)
{
    const std::string name = ToText(ClientPlayer::Singleton().RoleID());
    // The default of -1 means that no row is known yet, which leads straight to the insertion.
    if (const i32 row = kCloudRow.Get(); row > 0) {
        const LBSWebService::UpdateDataResult updated = co_await m_webService->UpdateData(row, name, lnglat);
        if (updated.Succeed())
            co_return;
    }
    const LBSWebService::InsertDataResult inserted = co_await m_webService->InsertData(name, lnglat);
    if (inserted.Succeed())
        kCloudRow.Set(inserted.ID);
    else
        Log::Error("insert cloud data failed, name: {0}", name);
}

// ---- Finding the others

void LBSMap::SearchNearby(const Vec2& center)
{
    constexpr float kSame = 1e-10f, kNear = 0.2f; // Degrees, squared for the first.
    const auto squared = [](const Vec2& way) { return glm::dot(way, way); };
    // A distance of 0.2 degrees is at most about 22 kilometres, well inside the search radius of
    // 50.
    const auto covers = [&](const Vec2& searched) { return squared(searched - center) < kNear * kNear; };
    // A call that comes within a second of the last search is dropped, not queued. During a drag
    // the next movement calls again.
    if (squared(center - m_lastCenter) < kSame || std::ranges::any_of(m_searchedCenter, covers) ||
        Clock::SinceStart() - m_lastSearchNearbyTime < SearchNearbyInterval)
        return;
    m_lastCenter = center;
    // The centre is noted before the answer comes, so that further calls meanwhile do not ask for
    // the same area. FindPlayers takes it out again after a failure.
    m_searchedCenter.push_back(center);
    m_lastSearchNearbyTime = Clock::SinceStart();
    m_life.Run(FindPlayers(center));
}

Task<> LBSMap::FindPlayers(Vec2 center)
{
    constexpr std::size_t kMostPlayers = 50; // The nearest ones. Each needs a profile.
    LBSWebService::SearchNearbyResult found = co_await m_webService->SearchNearby(center, SearchRadiusMeters);
    if (!found.Succeed()) {
        std::erase(m_searchedCenter, center); // The next look at this place asks again.
        m_lastCenter = Vec2(0);
        Modules::UI::TellKey("Request_NoAnswer", Modules::UI::Tell::Tip);
        co_return;
    }
    std::ranges::stable_sort(found.Items, {}, &LBSWebService::SearchNearbyItem::Distance);
    // The min keeps resize from growing a short list with blank entries: 80 players become 50, and
    // 12 stay 12.
    found.Items.resize(std::min(found.Items.size(), kMostPlayers));
    // A row's name is the role id as text, as KeepCloudRow writes it. Names that are no number
    // give 0 and are skipped, and the own row is skipped because the device's position already has
    // a marker.
    for (const LBSWebService::SearchNearbyItem& item : found.Items)
        if (const u32 role = ParseOrZero<u32>(item.Name); role != 0 && role != ClientPlayer::Singleton().RoleID())
            AddOrUpdateMarker(role, item.Location);
}
