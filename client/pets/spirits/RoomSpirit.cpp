#include "client/pets/spirits/RoomSpirit.h"

#include "client/assets/AssetItems.h"
#include "client/config/pets/SpiritTables.h"
#include "client/room/scene/RoomProps.h"
#include "engine/base/Random.h"
#include "engine/motion/Animation.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/scene/Template.h"

namespace Room {

RoomSpirit::RoomSpirit(Row<Item_t_spirit> config, SceneObject& point)
    : SpiritID(config->f_SpiritID), PosTrans(&point),
      spiritAsset(New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelSpirit, config->f_SpiritResources))
{
    m_life.AtEnd([this] { Destroy(m_object.Get()); });
}

RoomSpirit::~RoomSpirit() = default;

void RoomSpirit::BeginLoad(Callback<> onLoaded)
{
    spiritAsset->Load({m_life, [this, onLoaded] {
                           if (!m_object && PosTrans && spiritAsset->Prefab()) {
                               m_object = &Instantiate(*spiritAsset->Prefab(), PosTrans.Get());
                               m_object->SetLayerOfTree(PosTrans->Layer());
                               m_object->SetLocalScale(Vec3(3));
                           }
                           onLoaded();
                       }});
}

void RoomSpirit::MoveFreely(SceneObject& points)
{
    if (m_object && points.ChildCount() > 0)
        m_life.Run(Wander(&points));
}

Task<> RoomSpirit::Wander(Ref<SceneObject> points)
{
    constexpr u32 kWalkableArea = 1;
    const Ref<NavMeshAgent> agent = &m_object->Need<NavMeshAgent>();
    agent->m_acceleration = 40;
    m_object->Need<LookAt>();
    const auto play = [this](std::string_view clip) {
        if (Animation* animation = m_object->GetBelow<Animation>())
            animation->CrossFade(clip);
    };
    for (int next = 1; agent && points; ++next) {
        agent->SetEnabled(false);
        const Vec3 target = points->ChildAt(next % points->ChildCount()).Position();
        if (NavMesh::FindPath(m_object->Position(), target, kWalkableArea)) {
            agent->SetEnabled(true);
            agent->SetDestination(target);
        }
        const int seconds = Random::Range(0, 10);
        constexpr int kLooksPerSecond = 4; // A spirit that has arrived stops hopping at the next look.
        std::optional<bool> isMoving;
        for (int look = 0; agent && look <= seconds * kLooksPerSecond; ++look) {
            if (const bool hasPath = agent->HasPath(); std::exchange(isMoving, hasPath) != hasPath)
                play(hasPath ? "move" : "idle");
            co_await Seconds(1.0f / kLooksPerSecond);
        }
    }
}

} // namespace Room
