#pragma once
#include "client/assets/Loads.h"
#include "client/figures/avatar/CharacterInterfaces.h"
#include "client/figures/avatar/CostumeSet.h"
#include "client/figures/babies/BabyEmotionCtrl.h"
#include "client/figures/babies/states/eBabyState.h"
#include "client/figures/clips/ClipSet.h"
#include "client/protocol/pets/BabyRecords.h"
#include "client/ui/bricks/EffectSlot.h"

class BabyAnimationCard;
class BabyState;
class BabyStateController;
class BabyVehicle;
struct Item_t_baby_initial;

namespace Dance {
class AnimationCard;
}
namespace Dance::Behavior {
class IDanceAnimController;
}
namespace Dance::DanceAnim {
struct DanceAnimData;
}
namespace NewPlayer {
class Player;
}

/// A baby to show, and what it wears.
struct BabyLook {
    u32 modelID = 0;
    std::vector<u32> equips;
};

/// A baby or a child as a model, with its costume, face and behaviour. Its owner constructs it, calls BeginLoad, places the body
/// in the callback, and calls Update and LateUpdate every frame.
class Baby : public Owner, public NewPlayer::ICharacterCostumeFun, public NewPlayer::IDanceClubBasePlayer {
public:
    using Stage = BabyInfo::Stage;
    static constexpr u8 kNoAsker = 2;

    const u32 OwnerID; // The role that it belongs to, or 0 in windows.
    bool isStatic = false; // Its face does not move.
    u8 PlayingCardSexType = kNoAsker; // The sex of the avatar with which it plays a card.

    /// The id is a row of t_baby_initial: 1 and 2 are the babies, 3 and 4 the children, boys first.
    Baby(u32 babyID, u32 ownerID);
    ~Baby() override;

    // ---- Assembly

    /// The callback gets the owner's id when the model stands in its default clothes; the items follow. It does not run
    /// if the model is missing.
    void BeginLoad(const std::vector<u32>& putOnItems, Callback<u32> callback);
    bool IsLoadComplete() const { return m_isLoadComplete; }
    bool IsFailed() const { return !m_model || m_model->IsFailed(); }
    bool IsDone() const { return IsFailed() || (IsLoadComplete() && m_costumes.IsDone()); }
    void Update();
    void LateUpdate();
    void Destroy();

    u32 BabyID() const { return m_babyID; }
    Stage BabyStage() const { return m_stage; }
    bool IsChild() const { return m_stage == Stage::Child; }
    Sex_Type BabySex() const { return m_sex; }

    SceneObject* GetHeadTopBone() const;
    SceneObject& FootTrans() override;
    void LoadShadow();
    void AddSelfCollider(); // The local player's baby can be tapped.

    SceneObject* ModelObj() const override { return gameObject.Get(); }
    u8 Sex() const override { return static_cast<u8>(m_sex); }
    const Quovella::QVPinchFace::Data& DataPinchFace() const override { return m_noPinchFace; }
    std::optional<u32> CurFaceID() const override;
    Quovella::SkinManager& Skin() override;
    void SetSmrFace(MeshRenderer* smr, bool isStaticFace) override;
    NewPlayer::PlayerCostumeBase* GetCurCloth(ItemCloth_3rdType type) const override { return m_costumes.ShownOrDefault(type); }

    // ---- Dressing. These do nothing before the model stands.

    void LoadAndPutOnCostume(const std::vector<u32>& putOnItems);
    void PutOffOneCostume(ItemCloth_3rdType itemType);
    void PutOffAllCostumes();
    void ChangeAllCostume(const std::vector<u32>& items);
    bool IsPutOnCostume(ItemCloth_3rdType type) const { return WornItem(type) != 0; }
    void SwitchOptimize(bool isOpen);
    /// Mounts the worn vehicle, or gets off it. The vehicle is hidden meanwhile.
    void ChangeRideState(bool isPutOn);
    bool IsRideOnVehicle() const;

    // ---- Clips

    Animation* BabyAnim() const { return m_anim.Get(); }
    AnimationState* CharacterCrossAnim(std::string_view animName, float fadeLength = 0);
    AnimationState* ClipState(std::string_view animName) const;
    bool HasClipEnded(std::string_view animName) const { return m_clips.HasEnded(animName); }
    void PrepareAnim(std::string_view animName, Callback<> callback = {}) { m_clips.Prepare(animName, std::move(callback)); }
    void PlayCommonAnim(std::string_view animName);
    void PlayOnceAnim(std::string_view animName);
    /// Shows a garment that is tried on. A baby with a vehicle does not.
    void PlayOnceOptionalAnimState(std::string_view animName);
    void PlayIdleAnim();
    void PlayMoveAnim();
    std::string GetBabyIdleAnimName() const;
    std::string GetBabyMoveAnimName() const;
    const std::string& IdleAnimName() const { return m_idle; }
    /// Plays a flourish, unless the baby rides, flies or is busy. It returns whether it did.
    bool PlayRandomPettyAction();

    // ---- Behaviour

    void ChangeState(Shared<BabyState> state); // Before the model stands it does nothing.
    eBabyState CurrentState() const;
    void BabyFollow(NewPlayer::Player& owner);
    bool IsFollowing() const { return m_isFollowState && m_followPlayer; }
    /// Follows again, or stands if it follows nobody.
    void Rest();
    /// The baby stands in its owner's place, or leaves it again.
    void UsingBabyView(NewPlayer::Player& owner, bool isUsing);
    void CheckAndChangeAnimState();

    float GetMoveSpeed() const;
    bool IsCanFly() const;
    bool IsFly() const { return m_isFly; }
    void Fly();
    void Land();

    void PlayDanceAnim(Shared<const Dance::DanceAnim::DanceAnimData> animConfig, float animTime, float bpm,
        Dance::Behavior::IDanceAnimController* animCtrl);
    void PlayDanceIdleAnim();
    void PlayIntervalAnim(std::string_view name, float intervalTime);

    // ---- Action cards. The caller keeps the card.

    bool IsPlayCardAnim() const;
    void PlayCardAnimation(BabyAnimationCard& card, NewPlayer::Player* owner);
    void StopCardAnimation(const Dance::AnimationCard& card, NewPlayer::Player* owner);
    void PlayCardAnimMoveState(Dance::AnimationCard& card, SceneObject& followed);
    void PlayCardAnimIdleState(Dance::AnimationCard& card);
    /// The part of the name behind its last "@" tells the bone that holds the prop.
    void LoadCardAnimationItem(std::string_view itemName);
    void DestroyCardAnimationItem() { m_prop.Clear(); }
    /// Some clips move the skeleton away from the model. This moves the model to it.
    void ResetPosByBonePos();

private:
    void Assemble();
    u32 WornItem(ItemCloth_3rdType type) const;
    BabyVehicle* Vehicle() const;
    std::string RideClip(std::string_view what) const;
    void PlayGait(const std::string& name, bool isMoving);
    void PlayWhenLoaded(std::string_view animName, Callback<> play); // Unless another clip has taken its place by then.
    void SetGait(std::string_view idle, std::string_view move);

    const u32 m_babyID;
    const Row<Item_t_baby_initial> m_row;
    const Stage m_stage;
    const Sex_Type m_sex;
    std::string m_idle, m_move;
    std::string m_wantedClip; // The latest that was to be played.
    const Quovella::QVPinchFace::Data m_noPinchFace;

    Loads m_assembly;
    ModelAssetItem* m_model = nullptr; // The assembly keeps it.
    Callback<u32> m_onLoaded;
    std::vector<u32> m_firstItems;
    bool m_isLoadComplete = false;

    NewPlayer::ClipSet m_clips;
    NewPlayer::CostumeSet m_costumes;
    Own<Quovella::SkinManager> m_skin;
    BabyEmotionCtrl m_emotions;
    Ref<Animation> m_anim;
    Ref<AnimationState> m_currentAnim;
    Shared<BabyStateController> m_states;
    bool m_isFollowState = false;
    Ref<NewPlayer::Player> m_followPlayer;
    Ref<SceneObject> m_foot;
    EffectSlot m_shadow, m_prop;
    bool m_isFly = false;
    Lifetime m_cardWait;
};
