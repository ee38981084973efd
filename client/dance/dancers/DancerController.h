#pragma once
#include "client/assets/IProgressBar.h"
#include "client/dance/dancers/IDancerController.h"

namespace engine {
class Camera;
}
namespace ClientData {
class ClientSpiritData;
class RoomPlayerData;
} // namespace ClientData
class Baby;
namespace Modules::UI {
class UI_Billboard_Baby;
class UI_Billboard_CharacterTop;
} // namespace Modules::UI

namespace Dance {

class DanceAnimController;
class DanceEmotionController;
struct DanceEmotionConfig;

// These name the clips for the end of a vote or a song. The partners of a couple are told apart by their index on the stage.
std::string_view SoloResultClip(bool hasWon);
std::string_view CoupleResultClip(bool hasWon, std::size_t index);

/// One dancer of a round: a player, the baby in whose place a player dances, an NPC partner or a boss. It owns the model, its
/// name plate and its choice of clips. Operations do nothing, and bones are null, while there is no model.
class DancerController : public Owner, public Quovella::IProgressBar {
public:
    const Shared<RoomPlayerData> playerData;
    Own<NewPlayer::Player> player; // It is null for a baby dancer.
    Own<DanceAnimController> playerDanceCtrl; // The round attaches it once the model stands.
    bool IsBabyModel = false;

    explicit DancerController(Shared<RoomPlayerData> data);
    /// The named model replaces body and clothes.
    DancerController(Shared<RoomPlayerData> data, std::string modeRes);
    ~DancerController() override;

    /// Gives an NPC dancer the clothes of one of the dance partners. The same number always picks the same one.
    void DressAsPartner(u32 draw);
    /// The callback runs when the body stands, and never if it is missing. The dancer is done when it is dressed too.
    void InitModel(const std::vector<std::string>& dancerAnimList, Callback<> callback, bool canBabyDance);
    float Progress() const override;
    bool IsDone() const override;
    void Update();
    void Destroy();

    void BeginDance();
    void SuspendToDanceMiss();
    void PlayDanceOnceAnim(std::string_view animName);
    void PlayModelLoopAnim(std::string_view animName, float holdTime);
    void ChangeTopUICamera(Camera& targetCa);
    void SwitchOptimize(bool isOpen);
    /// Prepares the face for the song's expressions, if the song has any and the face can show them.
    void CreateCharacterEmotionCtrl(const Shared<const DanceEmotionConfig>& track);
    /// Lets a prepared face follow the song instead of its clips.
    void SetIsUseDanceEmotion(bool isUse);

    u32 RoleId() const;
    bool IsLocal() const;
    IDancerController* DancerCtrl() const { return m_figure.get(); }
    SceneObject* ModelTrans() const;
    Animation* ModelAnim() const;
    SceneObject* BoneFoot() const;
    SceneObject* BoneRoot() const;
    SceneObject* BoneHead() const;

    Vec3 LocalPosition() const;
    /// The height is that of the dancer's shoes, whatever is given. A move under way ends.
    void SetLocalPosition(const Vec3& position);
    /// Glides to a place in 15 frames. A later move takes over from where this one has come.
    void MoveToNewPos(const Vec3& newPos);
    Vec3 Place() const { return m_place; } // It is where the dancer stands, or will stand after the move.
    /// Puts the dancer so far below the stage, out of sight; 0 brings it back.
    void Sink(float depth);

private:
    void OnLoadPlayerFinished();
    void LoadBaby();
    void OnLoadBabyFinished();
    void ShowPlate();
    std::vector<u32> Outfit() const;
    Shared<ClientSpiritData> Spirit() const;
    void Stand(const Vec3& position);
    Task<> Glide(Vec3 from);

    const std::string m_modeResName;
    Own<Baby> m_baby; // In place of the player.
    Own<IDancerController> m_figure;
    std::unique_ptr<DanceEmotionController> m_emotions;
    Ref<Modules::UI::UI_Billboard_CharacterTop> m_playerTopUI;
    Ref<Modules::UI::UI_Billboard_Baby> m_babyTopUI;
    Callback<> m_loadCallback;
    Lifetime m_move;
    Vec3 m_place{0};
    float m_depth = 0;
};

} // namespace Dance
