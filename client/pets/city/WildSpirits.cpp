#include "client/pets/city/WildSpirits.h"

#include "client/config/pets/SpiritTables.h"
#include "client/core/scene/CameraLayer.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/requests/Refusals.h"
#include "engine/base/Text.h"
#include "engine/physics/Colliders.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"

namespace Room {

WildSpirits::WildSpirits(RoomBase& room) : m_room(room) {}
WildSpirits::~WildSpirits() = default;

void WildSpirits::FollowCity()
{
    m_followsCity = true;
    Messenger::AddListener(ClientSpirit::Str_OnRefreshSpriteNewPoint, {this, &WildSpirits::OnNewPointList});
    Messenger::AddListener(ClientSpirit::Str_OnRemoveSpriteCityPoint, {this, &WildSpirits::OnRemoveOneSprite});
    Messenger::AddListener(ClientSpirit::Str_OnChangeSpritePointState, m_life([this](u16 point) {
        if (RoomSpirit* spirit = At(point))
            spirit->ShowCatchEffect();
    }));
    Add(ClientSpirit::Singleton().ListSpiritPoint());
}

void WildSpirits::Clear()
{
    m_life.End();
    m_roomSpiritList.clear();
    m_leaving.clear();
    m_loadSpiritPointQueue.clear();
    m_auras.Clear();
}

void WildSpirits::Update()
{
    for (const Own<RoomSpirit>& spirit : m_roomSpiritList)
        spirit->Update();
    std::erase_if(m_leaving, [](Leaving& gone) { return (gone.m_secondsLeft -= Clock::Delta()) <= 0; });
}

RoomSpirit* WildSpirits::At(u16 point) const
{
    const auto found = std::ranges::find(m_roomSpiritList, point, [](const Own<RoomSpirit>& spirit) { return spirit->Point; });
    return found == m_roomSpiritList.end() ? nullptr : found->get();
}

RoomSpirit* WildSpirits::Find(std::string_view name) const
{
    const std::optional<u16> point = Parse<u16>(name);
    return point ? At(*point) : nullptr;
}

// ---- Coming

void WildSpirits::OnNewPointList(const std::vector<u16>& points)
{
    std::vector<Shared<ClientSpiritRefreshPoint>> spirits;
    for (const u16 point : points)
        spirits.push_back(ClientSpirit::Singleton().GetSpiritPoint(point));
    Add(spirits);
}

void WildSpirits::Add(const std::vector<Shared<ClientSpiritRefreshPoint>>& spirits)
{
    for (const Shared<ClientSpiritRefreshPoint>& spirit : spirits)
        if (spirit)
            m_loadSpiritPointQueue.push_back(spirit);
    if (!m_loadSpiritPoint.IsRunning())
        m_loadSpiritPoint = m_life.Run(Load());
}

Task<> WildSpirits::Load()
{
    const SceneObject* places = m_room.StageObject() ? m_room.StageObject()->Child("InitPos") : nullptr;
    if (m_followsCity && m_auras.IsEmpty()) { // The spirit of the guide has none.
        bool areAurasLoaded = false;
        const Callback<SceneObject*> onShown = m_life([this, &areAurasLoaded](SceneObject*) {
            m_auras.Hide();
            areAurasLoaded = true;
        });
        const EffectSlot::Options options{.m_onShown = onShown};
        m_auras.Show(EffectAssetHelp::Subfolder_Scene_Spirit, "SpiritFX_QualityBuff", m_room.RoomRoot(), options);
        co_await Until([&] { return areAurasLoaded; });
    }
    while (places && !m_loadSpiritPointQueue.empty()) {
        const Shared<ClientSpiritRefreshPoint> record = m_loadSpiritPointQueue.front();
        m_loadSpiritPointQueue.pop_front();
        const Row<Item_t_spirit> row = Config_t_spirit::Singleton().GetConfig(record->SpiritID);
        if (record->Point >= places->ChildCount() || !row) {
            Log::Error("spirit {0} cannot stand at point {1} of {2}, so it is not shown", record->SpiritID, record->Point,
                places->ChildCount());
            continue;
        }
        Own<RoomSpirit> spirit = New<RoomSpirit>(row, places->ChildAt(record->Point), record->Point);
        bool isLoaded = false;
        spirit->BeginLoad(m_life([&isLoaded] { isLoaded = true; }));
        co_await Until([&] { return isLoaded; });
        const bool isStillThere = !m_followsCity || ClientSpirit::Singleton().GetSpiritPoint(record->Point) == record;
        if (!spirit->SpiritObject())
            Modules::UI::TellKey("Spirit_LoadFailed", Modules::UI::Tell::Tip);
        else if (isStillThere)
            Place(std::move(spirit), *record);
    }
}

void WildSpirits::Place(Own<RoomSpirit> spirit, const ClientSpiritRefreshPoint& record)
{
    constexpr float kTapRadius = 0.45f;
    std::erase_if(m_roomSpiritList, [&](const Own<RoomSpirit>& before) { return before->Point == record.Point; });
    spirit->LiveWild(m_room.CurrentCamera());
    if (record.IsFighting)
        spirit->ShowCatchEffect();
    AddSpiritQualityEffect(*spirit);

    SceneObject& model = *spirit->SpiritObject();
    model.SetLayerOfTree(static_cast<int>(CameraLayer::Character));
    SceneObject& target = SceneObject::Create(std::to_string(record.Point), &model);
    target.SetLocalScale(1.0f / model.LocalScale());
    target.SetLayer(static_cast<int>(CameraLayer::Feedback));
    CapsuleCollider& capsule = target.Add<CapsuleCollider>();
    capsule.m_height = spirit->ConfigData()->f_SpiritModeHeight;
    capsule.m_radius = kTapRadius;
    capsule.m_center = {0, capsule.m_height / 2, 0};
    m_roomSpiritList.push_back(std::move(spirit));
}

void WildSpirits::AddSpiritQualityEffect(RoomSpirit& spirit)
{
    if (const SceneObject* auras = m_auras.Shown())
        if (const SceneObject* aura = auras->Child(std::to_string(spirit.ConfigData()->f_SpiritQuality)))
            Instantiate(*aura, &spirit.FootTrans()).SetActive(true);
}

// ---- Going

void WildSpirits::OnRemoveOneSprite(u16 point)
{
    constexpr float kSeconds = 1.8f;
    const auto found = std::ranges::find(m_roomSpiritList, point, [](const Own<RoomSpirit>& spirit) { return spirit->Point; });
    if (found == m_roomSpiritList.end())
        return;
    Leaving& gone = m_leaving.emplace_back();
    gone.m_spirit = std::move(*found);
    gone.m_secondsLeft = kSeconds;
    gone.m_cloud = New<EffectSlot>();
    gone.m_cloud->Show(EffectAssetHelp::Subfolder_Scene_Spirit, "SpiritFX_Mask_Small", gone.m_spirit->PosObject());
    m_roomSpiritList.erase(found);
}

} // namespace Room
