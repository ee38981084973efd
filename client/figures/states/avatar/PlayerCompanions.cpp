// What Player rides, leads and holds: mounts, the spirit, a baby and the fishing rod.

#include "client/config/pets/SpiritTables.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/figures/spirits/CharacterSpirit.h"
#include "client/figures/states/CharacterStateController.h"
#include "engine/base/Rotation.h"
#include "engine/base/Task.h"
#include "engine/motion/Animation.h"
#include "engine/physics/Colliders.h"

namespace NewPlayer {

using Dance::Behavior::CharacterStateFactory;

// ---- Mounts

void Player::RideOnVehicle()
{
    if (PlayerVehicle* mount = CurrentVehicle(); mount && !IsInHotSpring)
        mount->PutOn(*this);
}

void Player::RideDownVehicle()
{
    if (PlayerVehicle* mount = CurrentVehicle())
        mount->PutOff();
}

bool Player::HasPassenger() const { return CurrentVehicle() && CurrentVehicle()->HasPassenger(); }

void Player::PassengerOnVehicle(PlayerVehicle& vehicle)
{
    // Both calls must come before AskerVehicle is set: the second one empties that field and would
    // take the avatar off the new mount again.
    RideDownVehicle();
    PassengerDownVehicle();
    AskerVehicle = &vehicle;
    vehicle.PassengerOn(*this);
    if (!gameObject || !vehicle.CostumeObj)
        return;
    gameObject->SetLocalPosition(vehicle.CostumeObj->LocalPosition());
    gameObject->SetLocalRotation(vehicle.CostumeObj->LocalRotation());
}

void Player::PassengerDownVehicle()
{
    // The field is emptied before the mount is told, so a call back into this method finds nothing
    // to do. The test for the passenger keeps a late call from putting down somebody else who has
    // taken the seat.
    if (const Ref<PlayerVehicle> mount = std::exchange(AskerVehicle, nullptr); mount && mount->Passenger() == this)
        mount->PassengerDown();
}

// ---- The spirit

void Player::SpiritTakeOut(Shared<Dance::CharacterSpirit> spirit)
{
    // The old spirit goes first, which also ends a transformation and shows the body again. A null
    // spirit therefore just puts the current one away.
    SpiritRest();
    CurrSpirit = std::move(spirit);
    if (CurrSpirit)
        CurrSpirit->SpiritTakeOut(*this);
}

void Player::LoadSpirit(u32 spiritId, Callback<> onTakenOut)
{
    m_onSpiritTakenOut = std::move(onTakenOut);
    m_nextSpirit = MakeShared<Dance::CharacterSpirit>(spiritId);
    // The callback hangs on the life of the spirit being loaded, not on the avatar's. A newer
    // request replaces m_nextSpirit, and the older load then takes nothing out. The current spirit
    // stays until the new one is ready.
    m_nextSpirit->BeginLoad(m_nextSpirit->GetLife()([this] { TakeOutLoadedSpirit(); }));
}

void Player::TakeOutLoadedSpirit()
{
    if (!m_nextSpirit || !m_nextSpirit->IsDone() || !gameObject)
        return;
    // The exchange takes the spirit out of m_nextSpirit before SpiritTakeOut() runs, whose
    // SpiritRest() clears that field.
    SpiritTakeOut(std::exchange(m_nextSpirit, nullptr));
    // The callback leaves its field before it is called, so it may itself ask for another spirit
    // without its new callback being overwritten.
    std::exchange(m_onSpiritTakenOut, {})();
}

void Player::SpiritRest()
{
    m_nextSpirit = nullptr;
    if (std::exchange(m_isSpiritAvatar, false)) // Without its spirit, a transformed avatar would stay unseen.
        ShowBody(true);
    if (const Shared<Dance::CharacterSpirit> spirit = std::exchange(CurrSpirit, nullptr))
        spirit->Destroy();
}

void Player::ChangeSpiritStateFollow()
{
    if (CurrSpirit)
        CurrSpirit->FollowCharacter();
}

void Player::ShowBody(bool isShown)
{
    if (!gameObject)
        return;
    // Only the children are switched, so the avatar's own object stays active and its components
    // go on working while the body is hidden.
    for (SceneObject* child : gameObject->Children())
        child->SetActive(isShown);
    SwitchOptimize(IsOpenOptimize); // Some of them are effects of clothes.
}

void Player::SpiritBeginAvatar()
{
    // Nobody vanishes for a spirit that is not there.
    if (!CurrSpirit || !CurrSpirit->gameObject || m_isSpiritAvatar || !gameObject)
        return;
    // The walk is ended while the body still shows, so the avatar does not travel on unseen.
    StopMove();
    m_isSpiritAvatar = true;
    ShowBody(false);
    CurrSpirit->BeginAvatar();
}

void Player::SpiritBeginAvatarByUI()
{
    // The exchange stands last, so the mark is set only when a spirit is there. It yields the old
    // value, so a second call returns without hiding the body again.
    if (!CurrSpirit || !CurrSpirit->gameObject || std::exchange(m_isSpiritAvatar, true))
        return;
    ShowBody(false);
    CurrSpirit->BeginAvatarByUI();
}

void Player::SpiritEndAvatar()
{
    // The mark is cleared and tested in one step: only the first of several calls ends the
    // transformation, and one without a transformation changes nothing.
    if (!CurrSpirit || !std::exchange(m_isSpiritAvatar, false))
        return;
    CurrSpirit->EndAvatar();
    ShowBody(true);
}

void Player::SpiritEndAvatarByUI()
{
    if (!CurrSpirit || !std::exchange(m_isSpiritAvatar, false))
        return;
    CurrSpirit->ResetPosition();
    CurrSpirit->EndAvatarByUI();
    ShowBody(true);
}

void Player::SpiritBeginIllusion()
{
    constexpr std::string_view kSpirit = "spirit";
    if (!CurrSpirit || !CurrSpirit->config || !gameObject)
        return;
    std::string model(CurrSpirit->config->f_SpiritResources);
    // Each occurrence is replaced, not just the first: "spirit/spirit_3" becomes
    // "fantasy/fantasy_3". The copy is needed because the row of the table is shared.
    for (std::size_t at = model.find(kSpirit); at != std::string::npos; at = model.find(kSpirit, at + 1))
        model.replace(at, kSpirit.size(), "fantasy");
    m_illusion.Show(New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, model), FootTrans(), {.m_scale = Vec3(1)});
}

// ---- The baby view

void Player::UsingBabyView(bool isUsing)
{
    if (!gameObject)
        return;
    if (isUsing)
        StopMove();
    ShowBody(!isUsing);
    if (CapsuleCollider* capsule = gameObject->Get<CapsuleCollider>()) {
        // The centre is set with the height so that the capsule stays on the ground. With half the
        // height on either side, the small one reaches from 0 to 0.8 and the full one from -0.02
        // to 1.62.
        capsule->m_height = isUsing ? 0.8f : 1.64f;
        capsule->m_center = {0, isUsing ? 0.4f : 0.8f, 0};
    }
}

void Player::SetLayer(int layer)
{
    const PlayerCostumeBase* mount = GetCurCloth(ItemCloth_3rdType::Vehicle);
    // The mount and the spirit have objects of their own, so they are moved to the layer
    // separately; those that are absent are null and skipped.
    for (SceneObject* object :
        {gameObject.Get(), mount ? mount->CostumeObj.Get() : nullptr, CurrSpirit ? CurrSpirit->gameObject.Get() : nullptr})
        if (object)
            object->SetLayerOfTree(layer);
}

// ---- Fishing

Task<void> Player::LoadFishingRod(std::string name, Ref<SceneObject> FinshingPos)
{
    // The caller's task may outlive the avatar, so the work hangs on the rod's own lifetime.
    const TaskHandle work = m_rodLife.Run(TakeRod(std::move(name), std::move(FinshingPos)));
    while (work.IsRunning())
        co_await NextFrame();
}

Task<void> Player::TakeRod(std::string name, Ref<SceneObject> place)
{
    // The asset is kept until DestroyFishRod(), so only the first cast loads the rod and places
    // the avatar. Later casts go straight to the swing.
    if (!m_fishingRodAsset) {
        m_fishingRodAsset = New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, name);
        m_fishingRodAsset->Load();
        co_await m_fishingRodAsset->Ended();
        // Avatar and place are asked for again, because either may have gone during the wait. If
        // the model could not be loaded, there is no rod, but the swing is still played.
        if (gameObject && place) {
            gameObject->SetPosition(place->Position());
            gameObject->SetRotation(LookRotation(place->Forward()));
        }
        if (gameObject && m_fishingRodAsset->Prefab())
            m_FishingRod = &Attach(*m_fishingRodAsset->Prefab(), *gameObject);
    }
    FishingSwing(AnimationDefine::Fishing_ShuaiGan);
}

void Player::DestroyFishRod()
{
    // The running work is ended first; otherwise a rod that is still loading could be attached
    // after this cleanup. Dropping the asset makes the next TakeRod() load anew.
    m_rodLife.End();
    m_fishingRodAsset.reset();
    engine::Destroy(std::exchange(m_FishingRod, nullptr).Get());
}

Animation* Player::FishingRodAnim() const { return m_FishingRod ? m_FishingRod->Get<Animation>() : nullptr; }

void Player::Fish(Shared<Dance::Behavior::FishingState> state, bool isSuc)
{
    // The rod's animation is handed over before the change, so the state has it on entry. It is
    // null when there is no rod.
    state->m_FishingRodAnim = FishingRodAnim();
    state->isSuc = isSuc;
    ChangeState(state);
}

void Player::FishingSwing(std::string_view animName) { Fish(CharacterStateFactory::GetFishingSwing(animName), false); }
void Player::FishingIdle(std::string_view animName) { Fish(CharacterStateFactory::GetFishingIdle(animName), false); }
void Player::FishingComplete(std::string_view animName, bool isSuc)
{
    Fish(CharacterStateFactory::GetFishingComplete(animName), isSuc);
}

} // namespace NewPlayer
