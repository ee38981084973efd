#pragma once
#include "client/figures/babies/Baby.h"
#include "client/figures/babies/costume/BabyAnimationCard.h"
#include "client/pets/cats/Cat.h"

namespace engine {
class Camera;
}

/// The cat of the baby house. It plays with the children.
class BabyHouseCat : public Cat {
public:
    std::string_view GetIdleAnimName() const override { return "BBFJ_cat_daiji"; }
    std::string_view GetWalkAnimName() const override { return "BBFJ_cat_zoulu"; }
    std::vector<CatFSMStateType> GetActions() const override { return {CatFSMStateType::DouXiaoMao}; }
    static void Create(SceneObject& parent, SceneObject& rangeGround, Callback<BabyHouseCat*> onCreated);
};

/// The room of the couple's babies, far away from any other scene. The window of the house creates and destroys it, and hears
/// of taps through the events Baby_OnClicked… and OnClickRoomCat.
class BabyHouseScene : public Component {
public:
    static constexpr Vec3 BedPosOffset{2.665f, 1.2f, -2.8f};
    static constexpr float ChildHeight = 0.8f, BabyHeight = 0.46f; // Name plates are so high.
    static constexpr std::string_view GrowToChildAnim = "Child_chengzhang";

    /// The callback gets null if the room cannot be loaded. The owner of the callback must outlive the load.
    static void Create(Callback<BabyHouseScene*> onCreated);
    static BabyHouseScene* s_instance(); // The living scene, or null.
    void Destroy() { engine::Destroy(&Object()); }

    Camera* CameraObj() const { return m_cameraScene.Get(); }
    const std::map<u32, Own<Baby>>& BabyModels() const { return m_babyModels; }
    Baby* friendBabyModel() const { return m_friendBabyModel.get(); }
    Vec3 BedPos() const;

    /// Shows a baby in slot 0 or 1, or makes it anew if it has grown.
    void CreateOrUpdateBaby(u32 babyID, int index);
    void CreateBaby(u32 babyID, int index, Callback<Baby*> onCreated);
    void DestroyBaby(u32 babyID);
    void DestroyLostBabies(); // Those that the player has no more.
    void UpdateClothes();
    /// The friend's baby keeps its look for one visit.
    void CreateFriendBaby(Callback<> action);
    void DestroyFriendModel();

    void TryClick(); // At the finger's place.
    void RotateCamera(float eulerYOffset);
    Baby* GetChildNearestToCat() const;

    void Update() override;
    void OnDestroy() override;

private:
    void InitScene();
    void Place(Baby& baby, u32 babyID, int index);
    void OnExecuteAction(u32 babyID, u32 actionID);

    Own<ModelAssetItem> m_assetScene;
    Ref<Camera> m_cameraScene;
    Ref<SceneObject> m_transBed;
    std::map<u32, Own<Baby>> m_babyModels;
    std::map<u32, BabyInfo::Stage> m_stages; // What each model was built as.
    Ref<BabyHouseCat> m_cat;
    std::map<u32, Own<BabyAnimationCard>> m_dicAnimCard;
    Own<Baby> m_friendBabyModel;
};
