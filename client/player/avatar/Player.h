#pragma once
#include "client/assets/AssetItems.h"
#include "client/player/pinch/QVPinchFace.h"

struct Item_t_default_fashion;

namespace engine {
class Animation;
class AnimationState;
} // namespace engine

namespace ClientData {
class ClientSpiritData;
}

namespace NewPlayer {

class Player;

/// What an avatar does by itself: it stands idle whenever no clip plays.
class CharacterStateController {
public:
    explicit CharacterStateController(Player& player) : m_player(player) {}
    void Update();

private:
    Player& m_player;
};

/// A person in the scene. Its owner begins its load, puts it in its place and steps it.
///
/// So far it is a jointed figure of plain shapes, and an item is the pieces of that figure which bear the item's number
/// as their tag. Real costumes with their slots, pinching, colliders, spirits and all states but idling are not there yet.
class Player : public Owner {
public:
    static constexpr std::string_view kIdleClip = "daiji";

    Ref<SceneObject> gameObject; // none until it is loaded
    Ref<Quovella::QVPinchFace> PinchFace;
    std::unique_ptr<CharacterStateController> stateController; // none: only its owner moves it

    /// The model of a row of the default fashion, with the clips that it needs from the start.
    Player(u32 modelIndex, const std::vector<std::string>& animations);
    ~Player() override;

    /// The callback runs when the body stands, just before it counts as loaded; never for one that cannot be had.
    /// Without items it wears those of its model.
    void BeginLoad(Callback<> callback, Quovella::QVPinchFace::Data dataPinchFace, std::vector<u32> putOnItems, bool addCollider,
                   Shared<ClientSpiritData> curLeadingSpirit);
    bool IsLoadComplete() const { return m_isLoadComplete; }
    bool IsFailed() const; // there will be no body; a missing clip costs only itself

    void ChangeAllCostume(const std::vector<u32>& tagetClothes);
    void PutOffAllCostume(); // back to the items of its model

    Animation* CharacterAim() const; // the body's own clip player, or none
    void PrepareAnim(std::string_view animName, Callback<> callback); // of those who wait for a clip, the last is called
    AnimationState* CharacterCrossAnim(std::string_view animName, float fadeLength = 0); // 0: the usual length
    void PlayCommonAnim(std::string_view animName); // loads it first when needed
    AnimationState* CurrentAnimState() const; // of the clip played last, or none

    void Update();
    void Destroy();

private:
    AnimAssetItem& NewClip(std::string_view animName);
    void AddClip(const AnimAssetItem& clip);
    void OnLoadComplete();

    const Row<Item_t_default_fashion> m_fashion;
    Own<ModelAssetItem> mDefaultModelAsset;
    OrderedMap<std::string, Own<AnimAssetItem>> mAnimationAssets;
    Callback<> mLoadCallback;
    Quovella::QVPinchFace::Data m_dataPinchFace;
    std::vector<u32> mNeedPutOnItems;
    std::size_t m_awaitedLoads = 0;
    bool m_isLoadComplete = false;
    std::string m_currentAnim;
};

} // namespace NewPlayer
