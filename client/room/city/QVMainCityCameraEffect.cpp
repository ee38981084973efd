#include "client/room/city/QVMainCityCameraEffect.h"

#include "client/core/scene/CameraLayer.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/babies/Baby.h"
#include "client/room/camera/QVCameraController.h"
#include "client/room/city/Director_QVMainCity.h"
#include "client/ui/windows/QVUIRoot.h"
#include "engine/scene/Loop.h"

namespace Quovella {

namespace {

/// The camera's offset suits a girl on the ground. The heads of boys, and of whoever hovers on wings, would be behind the icons.
float ExtraHeight(const NewPlayer::Player* self)
{
    constexpr float kHoverHeight = 0.14f;
    return self ? self->BodyHeight() - NewPlayer::Player::DefaultFemaleHeight + (self->IsFly() ? kHoverHeight : 0) : 0;
}

Vec2 OffsetToSet(const QVCameraController& camera) { return camera.Offset() / Vec2(camera.Distance(), 1); }

void SetPlayerLayer(CameraLayer layer)
{
    NewPlayer::Player* self = QVMainCityCameraEffect::SelfPlayer();
    if (!self)
        return;
    self->SetLayer(static_cast<int>(layer));
    SceneObject* const partner = self->PlayingCardPartner ? self->PlayingCardPartner->ModelObj() : nullptr;
    SceneObject* const baby = self->PlayingCardBaby ? self->PlayingCardBaby->ModelObj() : nullptr;
    for (SceneObject* object : {partner, baby})
        if (object)
            object->SetLayerOfTree(static_cast<int>(layer));
}

} // namespace

/* static */ NewPlayer::Player* QVMainCityCameraEffect::SelfPlayer()
{
    const Ref<Director_QVMainCity> city = Director_QVMainCity::Current();
    return city ? city->Avatar() : nullptr;
}

/* static */ void QVMainCityCameraEffect::PlayerStopMove()
{
    using enum eCharState;
    if (NewPlayer::Player* self = SelfPlayer(); self && self->IsIn({Walk, RideMove, Fly, Run, HotSpringMove, Swimming}))
        self->MoveTo(self->gameObject->Position(), false);
}

void QVMainCityCameraEffect::SetIsBlur(bool isBlur)
{
    m_life.End();
    isBlur ? ToBlur() : RevertBlur();
}

void QVMainCityCameraEffect::ToBlur()
{
    KeepSharp();
    Single<Loop>().Join(Phase::Late, m_life([this] { m_savedFor.Get() == SelfPlayer() ? KeepInView() : SetIsBlur(true); }));
    Camera& lens = QVDanceRoot::Singleton().MainCamera();
    m_life.AtEnd([view = Ref(&lens), near = lens.m_near] {
        if (view)
            view->m_near = near;
    });
    PlayerStopMove();
    QVCameraController& camera = QVDanceRoot::Singleton().CameraController();
    NewPlayer::Player* self = SelfPlayer();
    const bool isNewAvatar = m_savedFor.Get() != self;
    if (!m_oldCameraParam || isNewAvatar)
        m_oldCameraParam = {OffsetToSet(camera), camera.MouseX(), camera.MouseY(), camera.Distance()};
    m_savedFor = self;
    camera.SetDistance(CamDistance);
    m_extraHeight = ExtraHeight(self);
    camera.SetOffset(CamOffset + Vec2(0, m_extraHeight));
    camera.CanClick = camera.IsRaycastOpening = false;
    camera.CanLookUpAndDown = true;
    if (self && self->ModelObj())
        camera.AimAt(-self->ModelObj()->Forward(), CamMouseXOffset, CamMouseY);
    if (isNewAvatar)
        camera.ClearSmoothData();
    QVDanceRoot::Singleton().MainCityBlur();
}

/// She may put on wings while the menu is open, or take them off. Whoever she has walked up to stands between her and the
/// camera, and is left out: only what lies behind her is the backdrop.
void QVMainCityCameraEffect::KeepInView()
{
    constexpr float kBeforeHer = 0.3f;
    KeepSharp();
    QVDanceRoot::Singleton().MainCamera().m_near = QVDanceRoot::Singleton().CameraController().Distance() - kBeforeHer;
    const float height = ExtraHeight(SelfPlayer()), before = std::exchange(m_extraHeight, height);
    if (height == before)
        return;
    QVCameraController& camera = QVDanceRoot::Singleton().CameraController();
    camera.SetOffset(OffsetToSet(camera) + Vec2(0, height - before));
}

/// Clothes, mounts and other players' plates may arrive while the menu is open. A page above it may have plates of its own.
void QVMainCityCameraEffect::KeepSharp()
{
    QVUIRoot::Singleton().SetIsBillboardShow(false, &QVDanceRoot::Singleton().MainCamera());
    SetPlayerLayer(CameraLayer::Special);
}

void QVMainCityCameraEffect::RevertBlur()
{
    QVUIRoot::Singleton().SetIsBillboardShow(true);
    SetPlayerLayer(CameraLayer::Character);
    QVCameraController& camera = QVDanceRoot::Singleton().CameraController();
    camera.CanClick = camera.IsRaycastOpening = true;
    camera.CanLookUpAndDown = false;
    m_savedFor = SelfPlayer();
    if (const std::optional<CameraParam> old = std::exchange(m_oldCameraParam, {})) {
        camera.SetDistance(old->m_distance);
        camera.SetOffset(old->m_offset);
        camera.SetMouseX(old->m_mouseX);
        camera.SetMouseY(old->m_mouseY);
    }
    QVDanceRoot::Singleton().Revert_MainCityBlur();
}

} // namespace Quovella
