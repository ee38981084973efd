#pragma once
#include "client/assets/Loads.h"
#include "client/figures/avatar/CharacterInterfaces.h"
#include "client/figures/avatar/CostumeAnims.h"
#include "client/figures/avatar/CostumeSet.h"
#include "client/figures/clips/AnimationDefine.h"
#include "client/figures/clips/ClipSet.h"
#include "client/figures/emotion/CharacterEmotionCtrl.h"
#include "client/figures/states/eCharState.h"
#include "client/ui/bricks/EffectSlot.h"

class Baby;
struct Item_t_default_fashion;
struct Item_t_scene_interaction;

namespace engine {
class AnimationState;
class NavMeshAgent;
} // namespace engine
namespace Dance {
class AnimationCard;
class CharacterSpirit;
} // namespace Dance
namespace Dance::Behavior {
class CharacterState;
class CharacterStateController;
class FishingState;
class IDanceAnimController;
class QVJumpHotSpringState;
} // namespace Dance::Behavior
namespace Dance::DanceAnim {
struct DanceAnimData;
}
namespace ClientData {
class ClientSpiritData;
}

namespace NewPlayer {

class PlayerVehicle;

/// An assembled avatar: a body with its costume parts, skin, clips and behaviour. Its owner constructs it, calls BeginLoad,
/// places the body in the callback, and calls Update and LateUpdate every frame.
class Player : public Owner,
               public ICharacterCostumeFun,
               public ICharacterEmotion,
               public IDanceClubBasePlayer,
               public Quovella::IProgressBar {
public:
    static constexpr std::string_view BipName = "Bip001", BipHeadName = "Bip001 HeadNub";
    static constexpr float DefaultMaleHeight = 1.91f, DefaultFemaleHeight = 1.63f;

    const u8 PlayerSex; // 1 is a girl; every other value is a boy.
    u32 RoleId = 0;
    bool IsInHotSpring = false; // There the avatar has no mount, no cards, no flight and no spirit.
    bool IsStaticFace = false;

    /// Makes the avatar of a row of the default fashion, with the clips that it needs from the start.
    Player(u32 modelIndex, const std::vector<std::string>& animations);
    /// Makes an avatar without default clothes and with a static face, such as a god or a boss.
    Player(std::string_view modelName, u8 sexType, const std::vector<std::string>& animations, bool isInitState);
    ~Player() override;

    // ---- Assembly

    /// The callback runs when the body stands in its default clothes, just before the avatar counts as loaded; the items follow.
    /// A missing part or clip is left out. Without a body the avatar is done and failed, and the callback never runs.
    void BeginLoad(Callback<> callback, Quovella::QVPinchFace::Data dataPinchFace, std::vector<DiscolorCustomData> putOnItems,
        bool addCollider, Shared<ClientSpiritData> curLeadingSpirit);
    bool IsLoadComplete() const { return m_isLoadComplete; }
    bool IsLoadingCostumes() const { return !m_costumes.IsDone(); }
    bool IsFailed() const { return !m_defaultModelAsset || m_defaultModelAsset->IsFailed(); }
    float Progress() const override;
    /// The spirit that comes along counts too.
    bool IsDone() const override { return IsFailed() || (IsLoadComplete() && !IsLoadingCostumes() && !m_nextSpirit); }

    void Update();
    void LateUpdate();
    /// Frees everything. The destructor does so too.
    void Destroy();

    bool IsGirl() const { return PlayerSex == 1; }
    float BodyHeight() const { return IsGirl() ? DefaultFemaleHeight : DefaultMaleHeight; }
    SceneObject* Bip001() const { return GetBone(BipName); }
    SceneObject* BipHead() const { return GetBone(BipHeadName); }
    SceneObject& FootTrans() override;
    void LoadShadow();
    /// It holds for a shadow that still loads too.
    void SetShadowActive(bool isActive);
    SceneObject* ShadowObj() const { return m_shadow.Shown(); }
    Quovella::SkinManager& Skin() override;

    SceneObject* ModelObj() const override { return gameObject.Get(); }
    u8 Sex() const override { return PlayerSex; }
    const Quovella::QVPinchFace::Data& DataPinchFace() const override { return m_dataPinchFace; }
    std::optional<u32> CurFaceID() const override;

    // ---- Dressing. These do nothing before the body stands.

    void LoadAndPutOnCostume(const std::vector<u32>& putOnItems) { LoadAndPutOnCostume(DiscolorCustomData::Of(putOnItems, {})); }
    void LoadAndPutOnCostume(const std::vector<DiscolorCustomData>& putOnItems);
    void PutOffOneCostume(ItemCloth_3rdType itemType) { m_costumes.PutOff(itemType); }
    void PutOffAllCostume() { m_costumes.PutOffAll(); }
    void ChangeAllCostume(const std::vector<u32>& tagetClothes);
    void ChangeAllCostumeWithDiscolor(const std::vector<DiscolorCustomData>& tagetClothes);
    bool IsPuton(ItemCloth_3rdType type, u32 itemID) const;
    void ChangeOneCostumeActive(ItemCloth_3rdType type, bool isActive);
    void SwitchOptimize(bool isOpen);
    float GetFootOffset() const;

    PlayerCostumeBase* GetCurCloth(ItemCloth_3rdType type) const override { return m_costumes.ShownOrDefault(type); }
    const OrderedMap<ItemCloth_3rdType, PlayerCostumeBase*>& CurrentCostumeDic() const { return m_costumes.Shown(); }
    const OrderedMap<ItemCloth_3rdType, u32>& OriginCostumeDic() const { return m_costumes.Outfit(); }
    /// Returns the worn mount, which may still be loading, or null.
    PlayerVehicle* CurrentVehicle() const;

    // ---- The animations that costumes bring

    bool IsUsingCostumesAnim(eCostumesAnimType animType) const { return m_costumeAnims.Used(animType); }
    u32 GetUsingCostumesAnimID(eCostumesAnimType animType) const;
    /// Returns the costume's variant of a clip, or the clip's own name.
    std::string GetUsingCostumesAnimName(eCostumesAnimType animType, std::string_view originName) const;
    float CurrentAnimMoveSpeed() const;
    std::string CurrentEnterAnimEffectName() const;
    void ChangeMoveSpeedRatio(float ratio) { m_defaultSpeedRatio = ratio >= 0.5f && ratio <= 3 ? ratio : 1; }
    void PlayEnterCostumesAnim();
    void StopEnterCostumesAnim() { m_entrance.End(); }

    // ---- Clips and the face

    /// The clips that the player has chosen with action cards; empty where there is no choice.
    std::string m_animCard_Stand, m_animCard_Idle, m_animCard_Walk, m_animCard_Run, m_animCard_DanceStart, m_animCard_EnterRoom;
    void ResetAnimCards(u16 stand, u16 idle, u16 walk, u16 run, u16 danceStart, u16 enterRoom);
    /// The type is that of an action card. Types without a clip name here change nothing.
    void ResetAnimCard(int type, u16 index);

    Animation* CharacterAim() const { return m_charAnim.Get(); }
    /// Calls back once the clip can be played, and never if it is missing. Only the newest request for a clip is answered.
    void PrepareAnim(std::string_view animName, Callback<> callback = {}) { m_clips.Prepare(animName, std::move(callback)); }
    /// Fades to a prepared clip, over the usual time if the length is 0, and returns the state of the clip played last.
    AnimationState* CharacterCrossAnim(std::string_view animName, float fadeLength = 0);
    AnimationState* CurrentAnimState() const { return m_currentAnim.Get(); }
    void PlayCommonAnim(std::string_view animName);
    void StopAnim();
    bool IsAnimPlay(std::string_view name) const;

    bool IsUseCharacterEmotion() const { return m_isUseEmotion; }
    void SetIsUseCharacterEmotion(bool isUsed);
    MeshRenderer* FaceRenderer() const;
    void SetSmrFace(MeshRenderer* smr, bool isStatic) override;
    void SetEmotionState(int index, float value) override;
    void CleaAllEmotionState() override;

    // ---- Behaviour

    Shared<Dance::Behavior::CharacterStateController> stateController; // It is null while the avatar has no states.
    void InitState();
    /// Ends the behaviour for good: from now on only the owner plays clips.
    void DropState();
    /// Takes a state of the CharacterStateFactory. Without a state controller it does nothing.
    void ChangeState(Shared<Dance::Behavior::CharacterState> state);
    eCharState CurrentState() const;
    bool IsIn(std::initializer_list<eCharState> states) const;
    /// Returns the agent on the body, or null while there is no body.
    NavMeshAgent* Nav();
    void ApplyFootOffset(float offset) override;
    const Shared<Dance::Behavior::QVJumpHotSpringState>& CachedState_JumpHotSpring();

    /// Returns the state of a clip that can be played, or null.
    AnimationState* ClipState(std::string_view animName) const;
    bool HasClipEnded(std::string_view animName) const { return m_clips.HasEnded(animName); } // Its load has, well or not.

    // These load the clip, play it and then change the state.
    void PlayOnceAnim(std::string_view animName);
    void PlayDanceOnceAnim(std::string_view animName);
    void PlayOnceCostumesAnim(std::string_view animName);
    void PlayOnceOptionalAnimState(std::string_view animName);
    void PlayMagicWandAnim(std::string_view animName, u32 id);
    void PlayLoopAnim(std::string_view animName, std::optional<float> holdTime = {});

    // These change the state at once.
    void PlayIdleAnim();
    void PlayIdolThroneAnim(i32 order);
    /// The body must have the clip. It starts at animTime of the background music.
    void PlayDanceAnim(Shared<const Dance::DanceAnim::DanceAnimData> animConfig, float animTime, float bpm,
        Dance::Behavior::IDanceAnimController* animCtrl);
    void PlayDanceIdleAnim();
    void PlayDanceMissAnim(Dance::Behavior::IDanceAnimController* animCtrl);
    void PlayIntervalAnim(std::string_view animName, float time);

    // ---- Movement

    bool IsInFlight = false; // It moves freely through the air. The room's activities keep this current.
    bool IsInSea = false;
    bool isUseRenYu = false; // It swims as a mermaid.
    bool isSitDownIng = false; // The seat states set it once the avatar is seated.

    bool IsRideVehicle() const; // as rider or passenger
    bool IsPassenger() const;
    bool IsFly() const;
    bool IsInLanding() const;
    bool IsInSitDownState() const; // It is on its way onto a seat, on the sky wheel, or plays a clip once.
    bool IsFishing() const;
    bool CanMove() const;
    bool CanMagicWand() const; // It tells a rider why not.

    /// Sends the avatar to a point of the world. Walking, running and flying on the ground call the action on arrival.
    bool MoveTo(const Vec3& pos, bool isRun, Callback<> finishMove = {});
    void StopMove();

    float FlySpeed() const;
    bool IsCanFly() const;
    void Fly();
    void Land();
    /// Finds the worn wing or mount with which a flight can begin. Whoever rides flies on his mount.
    bool IsCanFlighting(u32& itemID, bool rides) const;
    void Flighting(bool isVehicle, bool isUseAnimCard);
    void LandingOnGround(const Vec3& landingPos, u32 roleID);
    void EnterSea(bool iRenYu);
    void ExitSea();

    void BeginSitDown(SceneObject* chairTrans, Row<Item_t_scene_interaction> config);
    void KeepSitDown(SceneObject* chairTrans, Row<Item_t_scene_interaction> config);
    void EndSitDown(SceneObject* chairTrans, Row<Item_t_scene_interaction> config);
    void PlayRoomInterection(bool isSelf, SceneObject* chairTrans, SceneObject* endEffect, Row<Item_t_scene_interaction> config);

    // ---- Action cards. The caller keeps the card.

    Ref<Dance::AnimationCard> PlayingCard;
    Ref<Player> PlayingCardPartner;
    Ref<Baby> PlayingCardBaby;
    bool IsPlayingAnimCard() const { return static_cast<bool>(PlayingCard); }
    bool HasCardPartner() const { return static_cast<bool>(PlayingCardPartner); }
    bool IsAnimCardAsker() const;

    void PlayCardAnimation(Dance::AnimationCard& card, Player* partner);
    void PlayCoupleCardAnim(Dance::AnimationCard& card, Player* partner, Callback<> callback);
    void PlayBabyCardAnimation(Dance::AnimationCard& card, Baby* baby);
    /// Ends this avatar's side of the card; the partner needs a call of its own.
    void StopCardAnimation();
    /// Shows a prop on the bone that follows the last '@' of its name, or else on the body.
    void LoadCardAnimationItem(const Shared<const Template>& prop, std::string_view name);
    void DestroyCardAnimationItem();
    SceneObject* CardItemObj() const { return m_cardItemObj.Get(); }

    // ---- Mounts, the spirit, the baby view and fishing

    Ref<PlayerVehicle> AskerVehicle; // It is another avatar's mount, on which this one is the passenger.
    void RideOnVehicle();
    void RideDownVehicle();
    bool HasPassenger() const;
    void PassengerOnVehicle(PlayerVehicle& vehicle);
    void PassengerDownVehicle();

    Shared<Dance::CharacterSpirit> CurrSpirit;
    void SpiritTakeOut(Shared<Dance::CharacterSpirit> spirit);
    /// Loads a spirit and takes it out in place of the present one. Only the newest request counts.
    void LoadSpirit(u32 spiritId, Callback<> onTakenOut = {});
    void SpiritRest();
    void ChangeSpiritStateFollow();
    bool IsSpiritAvatar() const { return CurrSpirit && m_isSpiritAvatar; }
    void SpiritBeginAvatar();
    void SpiritBeginAvatarByUI();
    void SpiritEndAvatar();
    void SpiritEndAvatarByUI();
    void SpiritBeginIllusion();
    void SpiritEndIllusion() { m_illusion.Clear(); }

    void UsingBabyView(bool isUsing);
    /// Moves the avatar to a layer, and with it its mount and its spirit, which stand beside it.
    void SetLayer(int layer);

    /// Loads the rod unless there is one, steps to the fishing place and casts.
    Task<void> LoadFishingRod(std::string name, Ref<SceneObject> FinshingPos);
    void DestroyFishRod();
    SceneObject* FishRod() const { return m_FishingRod.Get(); }
    const ModelAssetItem* FishingRodAsset() const { return m_fishingRodAsset.get(); }
    Animation* FishingRodAnim() const;
    void FishingSwing(std::string_view animName);
    void FishingIdle(std::string_view animName);
    void FishingComplete(std::string_view animName, bool isSuc);

private:
    Player(Row<Item_t_default_fashion> fashion, const std::vector<std::string>& animations);
    void Assemble();
    void CollectBones();
    void InitDynamicBoneCollider();
    void ChangeCostumesAnimType(u32 itemID, bool isPuton);
    Task<void> Enter();
    void SetPlayingEnterEffect(bool isPlaying);

    // The behaviour states define these.
    void StepBehaviour();
    void GoOnUnseen();
    void LateStepBehaviour();
    void DestroyBehaviour();
    void TakeOutLoadedSpirit();
    /// Lets the current state react to another supplier of a kind of animation.
    void OnCostumeAnimChanged(eCostumesAnimType type, bool isPuton);
    bool IsInOnceAnim() const;
    void EndOnceAnim();
    void ForgetClips();
    void PlayThenChange(std::string_view animName, bool rewinds, Callback<std::string_view> change);
    void PlayEntrance(std::string_view animName);
    bool MoveWithCard(const Vec3& pos);
    void WhenCardIsLoaded(Dance::AnimationCard& card, Player* partner, Callback<> play);
    void TakeCard(Dance::AnimationCard& card, Player* partner, bool isAsker);
    static SceneObject& Attach(const Template& model, SceneObject& parent);
    void ShowBody(bool isShown);
    Task<void> TakeRod(std::string name, Ref<SceneObject> place);
    void Fish(Shared<Dance::Behavior::FishingState> state, bool isSuc);

    Loads m_assembly;
    ModelAssetItem* m_defaultModelAsset = nullptr; // The assembly keeps it.
    Callback<> m_loadCallback;
    std::vector<DiscolorCustomData> m_needPutOnItems;
    Quovella::QVPinchFace::Data m_dataPinchFace;
    bool m_isInitState = true;
    bool m_isAddCollider = false;
    bool m_isLoadComplete = false;

    Own<Quovella::SkinManager> m_skinManager;
    ClipSet m_clips;
    CostumeAnims m_costumeAnims;
    CostumeSet m_costumes;
    Ref<Animation> m_charAnim;
    Ref<AnimationState> m_currentAnim;
    Ref<SceneObject> m_footTrans;
    Ref<MeshRenderer> m_smrFace;
    bool m_isUseEmotion = true;
    CharacterEmotionCtrl m_emotionCtrl{*this};
    float m_defaultSpeedRatio = 1;
    EffectSlot m_shadow;
    EffectSlot m_enterEffect;
    Lifetime m_entrance;

    Ref<NavMeshAgent> m_agent;
    Shared<Dance::Behavior::QVJumpHotSpringState> m_cachedState_jumpHotSpring;
    Ref<SceneObject> m_cardItemObj;
    Lifetime m_cardWait;
    Lifetime m_clipWait;
    bool m_isSpiritAvatar = false;
    Shared<Dance::CharacterSpirit> m_nextSpirit; // It is loading, or waits for the body.
    Callback<> m_onSpiritTakenOut;
    EffectSlot m_illusion;
    Own<ModelAssetItem> m_fishingRodAsset;
    Ref<SceneObject> m_FishingRod;
    Lifetime m_rodLife;
};

} // namespace NewPlayer
