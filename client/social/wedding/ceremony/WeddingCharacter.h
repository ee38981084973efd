#pragma once
#include "client/figures/avatar/Player.h"

namespace ClientData {
class RoomPlayerData;
}

namespace WeddingSite {

/// A character of a scripted ceremony: an avatar without a behaviour of its own. Its root has the place, and the body below
/// has the pose, so that a timeline can move each by itself.
class WeddingCharacter : public NewPlayer::Player {
public:
    WeddingCharacter(u32 modelIndex, const std::vector<u32>& clothList, Quovella::QVPinchFace::Data dataPinchFace,
        const OrderedMap<u32, ItemDiscolor>& dyes = {});
    /// Makes the character of somebody in the room, who looks as he does there.
    explicit WeddingCharacter(const RoomPlayerData& player);
    ~WeddingCharacter() override;

    /// The clothes may still arrive after the callback. It does not run for a character whose body is missing.
    void BeginLoad(Callback<> callback);
    void Update();

    SceneObject& Root() const { return *m_root; }
    void SetParent(SceneObject& parent); // The root gets the parent's place and direction.
    void SetRingObjActive(bool active);

    /// The face follows this clip from now on. An empty name ends that.
    void BeginPlayAnim(std::string_view animName);
    void UpdateAnimatorEmotion(float time); // Seconds of the clip.
    void SetSmrFace(MeshRenderer* smr, bool isStatic) override;

    void BeginIKLookAt(WeddingCharacter& target);
    void EndIKLookAt();
    /// A boy is a little larger while he stands beside girls in high shoes.
    void ChangeBoyBoneScale();
    void ResetBoneScale();

    /// Takes over the clips of a scene's object, and plays the first of them again and again.
    void PlayClipsOf(const Animation& controller, float speed);
    /// Plays another of those clips once, and then the first one again.
    void Trigger(std::string_view clip);
    void StopClips();

private:
    static constexpr float kFade = 0.2f;

    void ResumeLoop();

    Ref<SceneObject> m_root;
    std::vector<NewPlayer::DiscolorCustomData> m_needPutOnItems;
    Quovella::QVPinchFace::Data m_shape;
    CharacterEmotionCtrl m_face{*this};
    std::string m_loopedClip;
    bool m_isShowRing = true;
    bool m_isOnGround = false;
};

} // namespace WeddingSite
