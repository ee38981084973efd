/*
 * Takes a spirit from its loading to its place beside an avatar. The constructor picks the assets,
 * BeginLoad fetches them, SpiritTakeOut builds the figure with its state controller, and Join
 * gives it a shadow and a name in a scene. The figure has two levels: gameObject marks the place,
 * and m_model hangs below it in the tree and floats above it in space. BeginAvatar puts the
 * spirit's shape onto the avatar, and EndAvatar undoes that. SpiritRest removes the figure but
 * keeps the loaded assets for the next time.
 */
#include "client/figures/spirits/CharacterSpirit.h"

#include "client/config/pets/SpiritTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/scene/CameraLayer.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/avatar/Shadow.h"
#include "client/figures/clips/AnimationDefine.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/figures/plates/UI_Billboard_SpiritTopUI.h"
#include "client/figures/spirits/SpiritStates.h"
#include "client/ui/widgets/motion/Movers.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/base/Random.h"
#include "engine/motion/Animation.h"
#include "engine/physics/Colliders.h"

namespace Dance {

using Behavior::eSpiritState;
using Behavior::SpiritStateFactory;

namespace {

constexpr float kCapsuleRadius = 0.25f;
constexpr float kFloatShare = 0.8f; // Of the avatar's height.

void GiveCapsule(SceneObject& object, float height)
{
    CapsuleCollider& capsule = object.Need<CapsuleCollider>();
    capsule.m_height = height;
    capsule.m_radius = kCapsuleRadius;
    // The centre lies at half the height, so the capsule stands on the object's origin: a height
    // of 1.2 reaches from 0 to 1.2.
    capsule.m_center = {0, height / 2, 0};
}

void PutOnto(SceneObject& form, SceneObject& avatar)
{
    form.SetParent(&avatar, Keep::Local);
    form.SetLocalPosition(Vec3(0));
    form.SetLocalAngles(Vec3(0));
    // The scale is relative to the avatar, which is the parent now, so the form also follows the
    // avatar's own scale.
    form.SetLocalScale(CharacterSpirit::AvatarScale);
}

} // namespace

CharacterSpirit::CharacterSpirit(u32 spiritID) : config(Config_t_spirit::Singleton().GetConfig(spiritID))
{
    // Without a config both assets stay null, and SpiritTakeOut then builds no figure.
    if (!config)
        return;
    m_modelAsset = &m_loads.Add(New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelSpirit, config->f_SpiritResources));
    if (!config->f_AvatarModel.empty())
        m_avatarAsset = &m_loads.Add(New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelSpirit, config->f_AvatarModel));
}

CharacterSpirit::~CharacterSpirit() { Destroy(); }

void CharacterSpirit::BeginLoad(Callback<> callback)
{
    // After a finished load the callback runs before this method returns, so the caller must be
    // ready for it at once.
    if (m_loadCompleted)
        return callback();
    m_loads.Start(m_life([this, callback] {
        m_loadCompleted = true;
        callback();
    }));
}

void CharacterSpirit::SpiritTakeOut(NewPlayer::Player& avatar)
{
    // The owner is stored even if no figure can be built. Update and the placing methods test
    // gameObject and then do nothing.
    owner = &avatar;
    if (!m_modelAsset || !m_modelAsset->Prefab() || !avatar.gameObject)
        return;
    CreateModel();
    m_spiritStateCtrl = New<Behavior::SpiritStateController>(*this);
    Stop();
}

void CharacterSpirit::CreateModel()
{
    gameObject = &SceneObject::Create(std::string(config->f_SpiritResources), nullptr);
    m_model = &Instantiate(*m_modelAsset->Prefab(), gameObject.Get());
    // A body height of 1.5 lets the model float at 1.2.
    m_model->SetLocalPosition({0, kFloatShare * owner->BodyHeight(), 0});
    m_anim = m_model->GetBelow<Animation>();
    ResetPosition();
}

void CharacterSpirit::SpiritRest()
{
    // The plate goes back to its manager before the object it floats over is destroyed.
    HideTopUI();
    m_shadow.Clear();
    m_bubble.Clear();
    Retire(std::move(m_spiritStateCtrl));
    engine::Destroy(gameObject.Get());
    engine::Destroy(m_avatarModel.Get());
    owner = nullptr;
}

void CharacterSpirit::Destroy()
{
    SpiritRest();
    m_loads.Clear();
    // The loads own both items, so the pointers must not outlive the Clear above.
    m_modelAsset = m_avatarAsset = nullptr;
}

void CharacterSpirit::Update()
{
    if (m_spiritStateCtrl && gameObject && owner)
        m_spiritStateCtrl->Update();
}

// ---- Its place

void CharacterSpirit::Join(Camera& camera, const std::string& name, bool isOwn)
{
    if (!gameObject)
        return;
    ResetPosition();
    if (isOwn)
        AddSelfCollider();
    LoadShadow();
    ShowTopUI(name, &camera);
    FollowCharacter();
}

Vec3 CharacterSpirit::Place() const
{
    constexpr float kSamePlace = 0.3f;
    const SceneObject& avatar = *owner->gameObject;
    // An avatar that asked for the card is not treated as the carried one, so its partner is
    // ignored.
    const NewPlayer::Player* partner = owner->IsAnimCardAsker() ? nullptr : owner->PlayingCardPartner.Get();
    // The partner alone does not prove carrying; the two must also stand less than 0.3 apart.
    const bool isCarried = partner && glm::distance(partner->gameObject->Position(), avatar.Position()) < kSamePlace;
    const Vec3 shoulder = isCarried || owner->IsPassenger() ? avatar.Right() : -avatar.Right();
    // For an avatar at the origin with forward +z and right +x, the usual place is (-0.5, 0,
    // -0.5). For a carried avatar or a passenger it is (0.5, 0, -0.5).
    return avatar.Position() + 0.5f * (shoulder - avatar.Forward());
}

void CharacterSpirit::ResetPosition()
{
    if (!gameObject || !owner || !owner->gameObject)
        return;
    const SceneObject& avatar = *owner->gameObject;
    // The spirit becomes a sibling of the avatar, so the local scale and rotation can be copied as
    // they are. The position is a world position and has to follow the change of parent, which
    // would move it otherwise.
    gameObject->SetParent(avatar.Parent(), Keep::Local);
    gameObject->SetLocalScale(avatar.LocalScale());
    gameObject->SetLocalRotation(avatar.LocalRotation());
    gameObject->SetPosition(Place());
    gameObject->SetActive(avatar.ActiveSelf());
    TakeLayerOfOwner();
}

void CharacterSpirit::TakeLayerOfOwner()
{
    const int layer = owner->gameObject->Layer();
    // Either form may be the visible one, so both take the layer. A tree is rewritten only if the
    // layer of its top object differs.
    for (SceneObject* form : {gameObject.Get(), m_avatarModel.Get()})
        if (form && form->Layer() != layer)
            form->SetLayerOfTree(layer);
}

void CharacterSpirit::FollowCharacter()
{
    if (m_spiritStateCtrl)
        m_spiritStateCtrl->ChangeState(SpiritStateFactory::GetFollowState());
}

void CharacterSpirit::Stop()
{
    if (m_spiritStateCtrl)
        m_spiritStateCtrl->ChangeState(SpiritStateFactory::GetIdleState());
}

void CharacterSpirit::AddSelfCollider()
{
    if (!gameObject)
        return;
    GiveCapsule(*gameObject, config->f_SpiritModeHeight);
    gameObject->SetName("SelfSprite"); // A tap finds the player's own spirit by this name.
}

// ---- Clips

void CharacterSpirit::Play(std::string_view clip)
{
    // The avatar's special form comes first. If it is missing or has no animation, the clip goes
    // to the usual model.
    Animation* const form = m_avatarModel ? m_avatarModel->GetBelow<Animation>() : nullptr;
    if (Animation* shown = form ? form : m_anim.Get())
        shown->CrossFade(clip);
}

void CharacterSpirit::PlayIdleAnim()
{
    // The flag lets PlayeRandomActionAnim tell a following spirit that stands still from one that
    // walks.
    m_isFollowMove = false;
    Play(AnimationDefine::spirit_idle);
}

void CharacterSpirit::PlayMoveAnim()
{
    m_isFollowMove = true;
    Play(AnimationDefine::spirit_move);
}

void CharacterSpirit::PlayeRandomActionAnim()
{
    if (!m_spiritStateCtrl)
        return;
    // The spirit is free if it idles, or if it follows but stands still. In other states the
    // request is dropped and not queued.
    if (m_spiritStateCtrl->Is(eSpiritState::SpiritIdle) || (m_spiritStateCtrl->Is(eSpiritState::SpiritFollow) && !m_isFollowMove))
        m_spiritStateCtrl->ChangeState(SpiritStateFactory::GetOnceAnimState(
            Random::Range(0, 2) == 0 ? AnimationDefine::spirit_action_1 : AnimationDefine::spirit_action_2));
}

void CharacterSpirit::EndTrick()
{
    const Shared<Behavior::SpiritState>& before = m_spiritStateCtrl->LastState();
    // A spirit that idled before the trick idles again. With another state before it, or none, it
    // follows.
    if (before && before->State == eSpiritState::SpiritIdle)
        Stop();
    else
        FollowCharacter();
}

void CharacterSpirit::PlayBubbleEffect()
{
    if (!gameObject)
        return;
    // The slot is asked before Show fills it: a bubble in an empty slot lasts 3 seconds, and one
    // that replaces another lasts 4.
    const float seconds = m_bubble.IsEmpty() ? 3 : 4;
    m_bubble.Show(EffectAssetHelp::Subfolder_Scene_Spirit, "SpiritFX_Bubble", *gameObject,
        {.m_position = {0, config->f_SpiritModeHeight, 0}, .m_scale = Vec3(1), .m_seconds = seconds});
}

bool CharacterSpirit::OnTap(const SceneObject& figure)
{
    if (gameObject.Get() != &figure)
        return false;
    // The bubble also comes while the spirit is busy, when the trick below is refused. The tap
    // counts as answered either way.
    PlayBubbleEffect();
    PlayeRandomActionAnim();
    return true;
}

// ---- The avatar in the spirit's shape

void CharacterSpirit::BeginAvatar()
{
    if (!gameObject || !owner || !owner->gameObject)
        return;
    Stop();
    HideTopUI();
    m_shadow.Hide();
    if (IsAvatarToOtherSpirit() && m_avatarAsset->Prefab()) { // Without that model, its usual form has to do.
        // The usual figure is only hidden, so EndAvatar can bring it back without building it
        // again.
        gameObject->SetActive(false);
        PutOnto(AvatarModel(), *owner->gameObject);
        AvatarModel().SetActive(true);
        return;
    }
    // The usual figure itself moves below the avatar here. ResetPosition takes it out again when
    // the shape ends.
    PutOnto(*gameObject, *owner->gameObject);
    m_model->SetLocalPosition(Vec3(0)); // It stands where the avatar stood.
    // The capsule may be missing, since it comes from AddSelfCollider. EndAvatar switches it on
    // again.
    if (CapsuleCollider* capsule = gameObject->Get<CapsuleCollider>())
        capsule->SetEnabled(false);
}

void CharacterSpirit::BeginAvatarByUI()
{
    BeginAvatar();
    // BeginAvatar gives the usual figure a new parent but leaves its layer alone, so the layer is
    // matched here.
    TakeLayerOfOwner();
}

SceneObject& CharacterSpirit::AvatarModel()
{
    // The model is made on first use and kept until EndAvatar destroys it. The caller must have
    // checked that the avatar asset has a prefab.
    if (!m_avatarModel) {
        m_avatarModel = &Instantiate(*m_avatarAsset->Prefab(), owner->gameObject.Get());
        m_avatarModel->SetName("usa_avatar_spirit");
        GiveCapsule(*m_avatarModel, config->f_AvatarModelHeight);
        TakeLayerOfOwner();
    }
    return *m_avatarModel;
}

void CharacterSpirit::EndAvatar()
{
    if (!gameObject || !owner)
        return;
    // Once this form is gone, Play and TopTrans turn to the usual figure again.
    engine::Destroy(m_avatarModel.Get());
    // BeginAvatar may have set the model down to height 0, so it is raised to its floating height.
    m_model->SetLocalPosition({0, kFloatShare * owner->BodyHeight(), 0});
    gameObject->SetActive(true);
    // This moves the figure from below the avatar back beside it. It also copies the avatar's
    // active flag, so the spirit of a hidden avatar ends up hidden despite the line above.
    ResetPosition();
    m_shadow.Restart();
    FollowCharacter();
    if (CapsuleCollider* capsule = gameObject->Get<CapsuleCollider>())
        capsule->SetEnabled(true);
}

// ---- What hangs on it

SceneObject* CharacterSpirit::TopTrans() const
{
    // A special form that is not active does not count, and the plate then hangs on the usual
    // figure.
    SceneObject* const form = m_avatarModel && m_avatarModel->IsActive() ? m_avatarModel.Get() : gameObject.Get();
    return form ? form->FindBelow("gua_01") : nullptr;
}

SceneObject& CharacterSpirit::FootTrans()
{
    // The foot is made on the first call and reused. The figure must exist, which LoadShadow
    // checks before it calls.
    if (!m_foot)
        m_foot = &MakeFoot(*gameObject, m_model->Child("Bip001"));
    return *m_foot;
}

void CharacterSpirit::LoadShadow()
{
    if (gameObject)
        ShowShadow(m_shadow, FootTrans(), Vec3(0.6f));
}

void CharacterSpirit::ShowTopUI(const std::string& spiritName, Camera* camera)
{
    // The spirit has one plate at a time, so an earlier one goes back before another is fetched.
    HideTopUI();
    m_topUI = &AppInterface::GetGUIModule().BillboardUI().GetSpiritTopUI(TopTrans(), camera);
    ChangeName(spiritName);
}

void CharacterSpirit::HideTopUI()
{
    // The member is emptied in the same step, so a second call cannot give the plate back twice.
    if (m_topUI)
        AppInterface::GetGUIModule().BillboardUI().RecycleSpiritUI(std::exchange(m_topUI, nullptr));
}

void CharacterSpirit::ChangeName(const std::string& spiritName)
{
    if (!m_topUI)
        return;
    m_topUI->Show(spiritName, static_cast<ClientData::eSpiritQuality>(config->f_SpiritQuality), false);
    // An empty name or the configured one means that the spirit has no name of its own, so the
    // plate follows the language. Other names stay as they were given.
    if (spiritName.empty() || spiritName == config->f_SpiritName())
        m_topUI->FollowLanguage(config->f_SpiritName_old);
}

} // namespace Dance
