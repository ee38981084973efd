/*
 * Draws the map as one ground object that is shifted and scaled under a fixed view, with the
 * markers and a set of reused tiles lying on it. Positions become ground units measured from
 * m_origin, and Look is where centre and scale are applied. Finger movement and SetCenter both go
 * through Look and then on to the base class's SearchNearby, which brings in further markers
 * through AddOrUpdateMarker.
 */
#include "client/social/nearby/LBSGoogleMap.h"

#include "client/ui/helpers/GameHelper.h"
#include "client/ui/windows/QVUIRoot.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Touches.h"
#include "engine/ui/UITouch.h"

COMPONENT(LBSGoogleMap)
COMPONENT(LBSGaoDeMap)

namespace {

// In ground units a tile is 2 * 180 * 2 = 720 wide.
constexpr float kUnitsPerKilometre = 180, kTile = 2 * kUnitsPerKilometre * 2; // A tile has four kilometres.
constexpr float kKilometresPerDegree = 111.32f, kSmallestScale = 0.4f, kLargestScale = 3;

} // namespace

void LBSGoogleMap::Awake()
{
    m_tile->Object().SetActive(false);
    UIEventListener::Get(*m_touchArea).m_onScroll.Add(m_life([this](SceneObject*, float delta) {
        // A delta of 4 doubles the scale and -4 halves it.
        Look(m_center, m_scale * std::exp2(delta / 4));
    }));
}

Camera* LBSGoogleMap::GetCamera() const { return Quovella::QVUIRoot::Singleton().UICamera(); }

/// Degrees of longitude shrink towards the poles. That of the origin serves the whole map.
Vec2 LBSGoogleMap::PlaceOf(const Vec2& lnglat) const
{
    const Vec2 way = lnglat - m_origin;
    // At an origin of 60 degrees north the cosine is 0.5, so a degree of longitude spans about
    // 10019 units and a degree of latitude about 20038.
    return Vec2(way.x * std::cos(glm::radians(m_origin.y)), way.y) * kKilometresPerDegree * kUnitsPerKilometre;
}

Vec2 LBSGoogleMap::LnglatOf(const Vec2& place) const
{
    const Vec2 way = place / (kKilometresPerDegree * kUnitsPerKilometre);
    // The lower limit keeps the division finite at the poles, where the cosine reaches zero.
    return m_origin + Vec2(way.x / std::max(std::cos(glm::radians(m_origin.y)), 0.01f), way.y);
}

void LBSGoogleMap::SetCenter(const Vec2& lnglat)
{
    Look(PlaceOf(lnglat), m_scale);
    SearchNearby(lnglat);
}

void LBSGoogleMap::AddOrUpdateMarker(u32 roleId, const Vec2& lnglat)
{
    // The origin may change only while there are no markers, since those already placed are
    // measured from it.
    if (m_markerObjects.empty()) // The first one is the local player.
        m_origin = lnglat;
    Ref<SceneObject>& object = m_markerObjects[roleId];
    if (!object)
        object = &SceneObject::Create(ToText(roleId), m_ground.Get());
    object->SetLocalPosition(Vec3(PlaceOf(lnglat), 0));
    if (m_markable)
        m_markable->OnAddMarker(roleId, object.Get());
}

void LBSGoogleMap::RemoveOtherMarkers()
{
    // The local player's marker goes as well, which lets the next one set a new origin.
    for (const auto& [role, object] : std::exchange(m_markerObjects, {}))
        Destroy(object.Get());
}

void LBSGoogleMap::Look(const Vec2& place, float scale)
{
    m_center = place;
    m_scale = std::clamp(scale, kSmallestScale, kLargestScale);
    m_ground->SetLocalScale(Vec3(m_scale));
    // A ground point p appears at (p - centre) * scale. With centre 100 and scale 2 the ground
    // moves to -200, and point 100 lands at 0.
    m_ground->SetLocalPosition(Vec3(-m_center * m_scale, 0));

    // The tiles follow the screen in steps of their own size.
    const Vec2 seen = GameHelper::GetWidgetSize() / m_scale;
    // A view 1000 units wide can touch three tiles when it starts inside one, and 1000 / 720 cut
    // to 1, plus 2, gives 3.
    const int columns = static_cast<int>(seen.x / kTile) + 2, rows = static_cast<int>(seen.y / kTile) + 2;
    while (std::ssize(m_tiles) < columns * rows)
        m_tiles.emplace_back(AddChild(*m_ground, m_tile->Object()).Get<UITexture>());
    // Left of the origin the numbers are negative, where floor still gives the tile that holds the
    // edge and a plain cast would not.
    const Vec2 first = glm::floor((m_center - seen / 2.0f) / kTile);
    for (int i = 0; i < std::ssize(m_tiles); ++i) {
        SceneObject& tile = m_tiles[i]->Object();
        tile.SetActive(i < columns * rows);
        tile.SetLocalPosition(Vec3((first + Vec2(i % columns, i / columns) + 0.5f) * kTile, 0));
    }
}

void LBSGoogleMap::Update()
{
    if (m_isInputEnabled)
        FollowFingers();
    else
        m_fingerSpan = 0;
}

void LBSGoogleMap::FollowFingers()
{
    const std::vector<FrameTouch>& fingers = Touches::All();
    if (fingers.empty())
        return;
    const float unitsPerPixel = GameHelper::GetWidgetSize().y / Screen::Size().y;
    float scale = m_scale;
    if (fingers.size() >= 2) {
        const float span = glm::distance(fingers[0].m_position, fingers[1].m_position);
        // Fingers that go from 100 to 150 pixels apart enlarge the map by 1.5. The first frame of
        // a pinch has no earlier span and only records one.
        if (m_fingerSpan > 0)
            scale *= span / m_fingerSpan;
        m_fingerSpan = span;
    } else {
        m_fingerSpan = 0;
    }
    const Vec2 way = fingers[0].m_delta * unitsPerPixel / m_scale;
    if (way == Vec2(0) && scale == m_scale)
        return;
    // The centre moves against the finger, so the ground goes along with it.
    Look(m_center - way, scale);
    SearchNearby(LnglatOf(m_center));
}
