#pragma once
#include "client/assets/Loads.h"
#include "client/ui/bricks/EffectSlot.h"

struct Item_t_spirit;
namespace engine {
class Animation;
class Camera;
} // namespace engine
namespace Modules::UI {
class UI_Billboard_SpiritTopUI;
}
namespace NewPlayer {
class Player;
}

namespace Dance {

namespace Behavior {
class SpiritStateController;
}

/// The spirit that an avatar leads. It floats behind the avatar's left shoulder, walks after it and knows two tricks. The
/// avatar can also take its shape. The avatar owns it and steps it.
class CharacterSpirit : public Owner, public Quovella::IProgressBar {
public:
    static constexpr Vec3 AvatarScale{1.5f};

    const Row<Item_t_spirit> config;
    Ref<SceneObject> gameObject; // Where it stands; the model floats above. It is null until it has been taken out.
    Ref<NewPlayer::Player> owner;

    explicit CharacterSpirit(u32 spiritID);
    ~CharacterSpirit() override;

    /// The callback also runs if the model cannot be loaded.
    void BeginLoad(Callback<> callback);
    float Progress() const override { return m_loads.Progress(); }
    bool IsDone() const override { return m_loadCompleted; }

    void SpiritTakeOut(NewPlayer::Player& avatar);
    void SpiritRest(); // It goes home, but stays loaded.
    void Destroy();
    void Update();

    /// Takes its place in a scene, with its name, its shadow and, as the player's own, a collider for taps.
    void Join(Camera& camera, const std::string& name, bool isOwn);
    Vec3 Place() const; // Behind the left shoulder. The spirit of a carried avatar keeps to the right, beside the carrier's.
    void ResetPosition();
    void FollowCharacter();
    void Stop();
    void AddSelfCollider();

    void PlayIdleAnim();
    void PlayMoveAnim();
    bool IsFollowMove() const { return m_isFollowMove; }
    /// Plays a trick, unless the spirit is busy.
    void PlayeRandomActionAnim();
    void EndTrick(); // It goes on with what it did before.
    void PlayBubbleEffect();
    /// Answers a tap with a trick. Returns false if the tapped object is not this spirit.
    bool OnTap(const SceneObject& figure);

    void BeginAvatar();
    void BeginAvatarByUI();
    void EndAvatar();
    void EndAvatarByUI() { EndAvatar(); }
    bool IsAvatarToOtherSpirit() const { return m_avatarAsset != nullptr; } // Its avatar has a model of its own.

    Animation* SpiritAnim() const { return m_anim.Get(); }
    SceneObject* TopTrans() const; // What plates float over, or null.
    SceneObject& FootTrans();
    void LoadShadow();
    void ShowTopUI(const std::string& spiritName, Camera* camera);
    void HideTopUI();
    void ChangeName(const std::string& spiritName);

private:
    void CreateModel();
    void Play(std::string_view clip);
    SceneObject& AvatarModel();
    void TakeLayerOfOwner();

    Loads m_loads;
    ModelAssetItem* m_modelAsset = nullptr; // The loads keep both.
    ModelAssetItem* m_avatarAsset = nullptr;
    bool m_loadCompleted = false;
    bool m_isFollowMove = false;
    Own<Behavior::SpiritStateController> m_spiritStateCtrl;
    Ref<SceneObject> m_model, m_avatarModel, m_foot;
    Ref<Animation> m_anim;
    EffectSlot m_shadow, m_bubble;
    Ref<Modules::UI::UI_Billboard_SpiritTopUI> m_topUI;
};

} // namespace Dance
