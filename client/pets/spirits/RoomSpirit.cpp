/*
 * Puts a spirit's model into a scene, hangs a shadow and a name plate on it and sets it going.
 * BeginLoad makes the model as a child of the point and leaves it in plain idle, so its callback
 * is the place to go on from. The spirit then either lives at its point through the state
 * controller, which Update steps, or walks from place to place in the Wander task, which steers a
 * navigation agent and plays the clips itself.
 */
#include "client/pets/spirits/RoomSpirit.h"

#include "client/config/pets/SpiritTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/scene/CameraLayer.h"
#include "client/figures/avatar/Shadow.h"
#include "client/figures/clips/AnimationDefine.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/figures/plates/UI_Billboard_SpiritTopUI.h"
#include "client/pets/spirits/RoomSpiritStates.h"
#include "client/room/scene/RoomProps.h"
#include "client/ui/widgets/motion/Movers.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/base/Random.h"
#include "engine/motion/Animation.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"

namespace Room {

RoomSpirit::RoomSpirit(Row<Item_t_spirit> config, SceneObject& point, u16 number)
    : SpiritID(config->f_SpiritID), Point(number), m_config(config), m_posTrans(&point),
      m_spiritAsset(New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelSpirit, config->f_SpiritResources)),
      m_spiritStateCtrl(New<RoomSpiritStateController>(*this))
{
    // The plate goes back first, because it may hang on a point of the model that is destroyed
    // next.
    m_life.AtEnd([this] {
        HideTopUI();
        Destroy(m_object.Get());
    });
}

RoomSpirit::~RoomSpirit() = default;

void RoomSpirit::BeginLoad(Callback<> onLoaded)
{
    m_spiritAsset->Load(m_life([this, onLoaded] {
        // A second load keeps the first model, and a point that has vanished meanwhile gets none.
        // The callback runs in these cases too, so it has to check for the model itself.
        if (!m_object && m_posTrans && m_spiritAsset->Prefab()) {
            m_object = &Instantiate(*m_spiritAsset->Prefab(), m_posTrans.Get());
            m_object->SetLayerOfTree(m_posTrans->Layer());
            m_object->SetLocalScale(Vec3(3));
            m_spiritStateCtrl->ChangeState(RoomSpiritStateFactory::GetIdleState());
        }
        onLoaded();
    }));
}

void RoomSpirit::Update()
{
    if (m_object)
        m_spiritStateCtrl->Update();
}

Animation* RoomSpirit::SpiritAnim() const { return m_object ? m_object->GetBelow<Animation>() : nullptr; }

// ---- What hangs on it

void RoomSpirit::LiveWild(Camera& camera)
{
    // Before the model is there this would not last, since the end of BeginLoad puts the spirit
    // into plain idle again.
    m_spiritStateCtrl->ChangeState(RoomSpiritStateFactory::GetRangeIdleState());
    LoadShadow();
    ShowTopUI(&camera);
}

SceneObject* RoomSpirit::TopTrans() const { return m_object ? m_object->FindBelow("gua_01") : nullptr; }

SceneObject& RoomSpirit::FootTrans()
{
    if (!m_foot)
        m_foot = &MakeFoot(*m_object, m_object->Child("Bip001"));
    return *m_foot;
}

void RoomSpirit::LoadShadow()
{
    if (m_object)
        ShowShadow(m_shadow, FootTrans(), Vec3(0.6f));
}

void RoomSpirit::ShowTopUI(Camera* camera)
{
    // A second call would otherwise overwrite the pointer to a plate still in use, which could
    // then not be recycled.
    HideTopUI();
    m_topUI = &AppInterface::GetGUIModule().BillboardUI().GetSpiritTopUI(TopTrans(), camera);
    m_topUI->Show({}, static_cast<ClientData::eSpiritQuality>(m_config->f_SpiritQuality), true);
    m_topUI->FollowLanguage(m_config->f_SpiritName_old);
}

void RoomSpirit::HideTopUI()
{
    if (m_topUI)
        AppInterface::GetGUIModule().BillboardUI().RecycleSpiritUI(std::exchange(m_topUI, nullptr));
}

void RoomSpirit::ShowCatchEffect()
{
    if (m_topUI)
        m_topUI->ShowCatchEffect();
}

// ---- Walking about

void RoomSpirit::MoveFreely(SceneObject& points)
{
    LoadShadow();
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
    // Whoever is there already, or on the way, keeps the place: two who stand inside each other look like one monster.
    const auto isTaken = [&agent](const Vec3& place) {
        constexpr float kRoomForOne = 2;
        return std::ranges::any_of(Single<Scene>().FindComponents<NavMeshAgent>(), [&](const NavMeshAgent* other) {
            return other != agent.Get() && glm::distance(other->Destination(), place) < kRoomForOne;
        });
    };
    // Starts with the second child and goes round: with three children the order is 1, 2, 0, 1.
    // MoveFreely keeps an empty holder away from this modulo.
    for (int next = 1; agent && points; ++next) {
        agent->SetEnabled(false);
        const Vec3 target = points->ChildAt(next % points->ChildCount()).Position();
        if (!isTaken(target) && NavMesh::FindPath(m_object->Position(), target, kWalkableArea)) {
            agent->SetEnabled(true);
            agent->SetDestination(target);
        }
        const int seconds = Random::Range(0, 10);
        constexpr int kLooksPerSecond = 4; // A spirit that has arrived stops hopping at the next look.
        std::optional<bool> isMoving;
        // Looks at least once, so even a draw of 0 waits a quarter of a second; without that, the
        // outer loop could spin without a pause. A draw of 3 makes 13 looks, or 3.25 seconds.
        for (int look = 0; agent && look <= seconds * kLooksPerSecond; ++look) {
            // The empty optional differs from both answers, so the first look starts a clip and
            // later ones do so only after a change.
            if (const bool hasPath = agent->HasPath(); std::exchange(isMoving, hasPath) != hasPath)
                play(hasPath ? AnimationDefine::spirit_move : AnimationDefine::spirit_idle);
            co_await Seconds(1.0f / kLooksPerSecond);
        }
    }
}

} // namespace Room
