/*
 * Builds the separate scene of a shooting game, with its own camera and light, and moves the
 * spirit through it. Once loaded, the spirit is a small state machine driven by one timer: it
 * stands for a random time, flies straight to a random position chosen by the derived class, and
 * stands again. Its updates do nothing until the model is there, so it may be updated while it
 * loads.
 */
#include "client/pets/catching/shooting/ShootingStage.h"

#include "client/config/TableText.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/scene/LightFollowCamera.h"
#include "client/ui/windows/QVUIRoot.h"
#include "engine/base/Random.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"

namespace Quovella {

namespace {

constexpr Vec3 GameRootPos{-300, -400, 0};
constexpr int kLayer = static_cast<int>(CameraLayer::Character);

} // namespace

ShootingStage::ShootingStage(std::string name, const Vec3& cameraPos) : m_objRoot(&SceneObject::Create(std::move(name)))
{
    m_objRoot->SetPosition(GameRootPos);
    m_objRoot->SetLayer(kLayer);
    ModelView::Lens lens;
    lens.m_position = cameraPos;
    lens.m_fieldOfView = 60;
    lens.m_near = 0.1f;
    lens.m_far = 10;
    lens.m_layers = LayerMask({CameraLayer::Character});
    Camera& camera = m_view.Open(*m_objRoot, lens);
    camera.Object().Add<ScreenPicture>();

    SceneObject& light = SceneObject::Create("Light", m_objRoot.Get());
    light.Add<Light>().m_layers = LayerMask({CameraLayer::Character});
    light.Add<LightFollowCamera>().ResetCamera(&camera);
}

ShootingStage::~ShootingStage()
{
    Leave();
    m_view.Close();
    Destroy(m_objRoot.Get());
}

Vec3 ShootingStage::WidgetPos(const Vec3& point) const
{
    return QVUIRoot::Singleton().TransformViewPointToWidgetPos(GetCamera().WorldToViewport(point));
}

// ---- The spirit

void WanderingSpirit::Load(u32 spiritID, float size, Callback<> onLoaded)
{
    m_config = Config_t_spirit::Singleton().GetConfig(spiritID);
    // The callback runs before Load returns here. SpiritObj is still null then, which is how the
    // caller recognises the failure.
    if (!m_config)
        return onLoaded();
    // The random positions are laid around this one, so the object must stand at its home before
    // Load is called.
    m_srcPos = Object().LocalPosition();
    m_roomSpirit = New<Room::RoomSpirit>(m_config, Object());
    m_roomSpirit->BeginLoad(m_life([this, size, onLoaded] {
        if (SceneObject* model = SpiritObj()) {
            m_anim = model->GetBelow<Animation>();
            Object().SetLocalScale(Vec3(size));
            Object().SetLocalPosition(GetRandomPos());
            Object().SetLayerOfTree(kLayer);
            m_roomSpirit->LoadShadow();
            m_timer = GetRandomDuration();
            OnLoaded();
        }
        onLoaded();
    }));
}

const Item_t_spirit& WanderingSpirit::Config() const { return *m_config; }

Vec3 WanderingSpirit::CenterPos() const
{
    return SpiritObj()->ToWorld(TableText::ParseVector3(m_config->f_ShootGameColliderCenter));
}

Vec2 WanderingSpirit::WalkRange() const { return TableText::ParseVector2(m_config->f_WalkRange); }

float WanderingSpirit::GetRandomDuration() const
{
    const Vec2 seconds = TableText::ParseVector2(m_config->f_WalkRate);
    return Random::Range(seconds.x, seconds.y);
}

void WanderingSpirit::Update()
{
    if (SpiritObj())
        ProcessState();
}

void WanderingSpirit::LateUpdate()
{
    if (!SpiritObj())
        return;
    SceneObject& foot = m_roomSpirit->FootTrans(); // The spirit flits through the air, and its shadow stays on the ground.
    const Vec3 place = foot.Position();
    foot.SetPosition({place.x, Object().Parent()->Position().y, place.z});
}

void WanderingSpirit::ProcessState()
{
    const Vec3 place = Object().LocalPosition();
    m_timer -= Clock::Delta();
    if (m_timer < 0 && m_isMoving) {
        m_timer = GetRandomDuration();
        m_isMoving = false;
    } else if (m_timer < 0) {
        // The way is measured from where the spirit really is, so small errors do not add up. A
        // distance of 3 at speed 6 sets the timer to 0.5 seconds.
        const Vec3 way = GetRandomPos() - place;
        const float distance = glm::length(way);
        m_timer = distance / Speed;
        // A target equal to the present place would otherwise divide zero by zero and spoil the
        // position.
        m_moveDir = distance > 0 ? way / distance : Vec3(0);
        m_isMoving = true;
    } else {
        // The spirit moves only in frames that end within the timer, so it stops at its target or
        // up to one frame's step short of it, not beyond.
        if (m_isMoving)
            Object().SetLocalPosition(place + m_moveDir * Speed * Clock::Delta());
        KeepPlaying(m_isMoving ? "move" : "idle");
    }
}

void WanderingSpirit::KeepPlaying(std::string_view clip)
{
    // This runs in almost every frame, and without the check each call would start the fade again.
    if (m_anim && !m_anim->IsPlaying(clip))
        m_anim->CrossFade(clip);
}

} // namespace Quovella
