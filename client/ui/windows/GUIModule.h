#pragma once
#include "client/core/IModule.h"
#include "client/ui/bricks/OnDemand.h"
#include "engine/base/Task.h"
#include "engine/scene/SceneObject.h"

class Baby;
struct BabyLook;
class IdolStageController;
class LoveTreeController;
struct ParamIdolStage;
class RankController;
class UIFishing;
class UISacrificeBoss;
class UISpirit;
class WishingWellController;
class WorldMapController;

namespace engine {
class Light;
}
namespace NewPlayer {
class UIModel;
class UIPlayer;
struct UIPlayerLook;
class UIPlayerManager;
} // namespace NewPlayer

namespace Modules::UI {

class BillboardUIManager;

using NewPlayer::UIPlayer;
using NewPlayer::UIPlayerLook;

/// Steps the data modules, reports a lost connection, and owns the models inside windows, the name plates and the controllers of
/// a few scenes. Each of these is created on first use.
class GUIModule : public Common::IModule {
public:
    GUIModule();
    ~GUIModule() override;
    void Start() override;
    void Update() override;

    void RemoveDisConnetListener(); // Until the next login nobody is told of a loss.
    /// Asks whether to connect again or to leave. The error is shown as it is.
    static void BackToLogin(std::string_view error);
    static bool IsOfferingReconnect(); // That box is up.

    // Models inside windows. A callback gets null when the model cannot be loaded.
    NewPlayer::UIPlayerManager* PlayerManager() const; // null until something is shown
    void DestoryPlayerManagerGameObject();
    Light& GetUIModelLight(float intensity); // the one that shines on all of them
    void ShowUIPlayer(const UIPlayerLook& look, Callback<UIPlayer*> callback);
    void ShowSelfUIPlayer(Callback<UIPlayer*> callback); // the local player as others see her
    void DestroyUICharacter(u32 number);
    void CreateUISpirit(u32 spiritID, Callback<UISpirit*> callback);
    void DestroyUISpirit(u32 number);
    void CreateUISacrificeBoss(u32 bossId, Callback<UISacrificeBoss*> callback);
    void DestroyUISacrificeBoss(u32 number);
    void ShowUIFishing(const std::string& fishName, u32 fishID, Callback<UIFishing*> callback);
    void ShowUIModel(const std::string& assetName, Callback<NewPlayer::UIModel*> callback);

    /// Loads two avatars side by side, with their babies. The callback is not called if an avatar fails to load. The babies are
    /// passed while they are still loading; a missing baby is null.
    Task<> ShowCoupleModels(UIPlayerLook owner, UIPlayerLook partner, Callback<UIPlayer*, UIPlayer*> onLoaded);
    Task<> ShowCoupleAndBabyModels(UIPlayerLook owner, UIPlayerLook partner, BabyLook baby1, BabyLook baby2,
        Callback<UIPlayer*, UIPlayer*, Shared<Baby>, Shared<Baby>> onLoaded);

    // Plates over heads
    BillboardUIManager& BillboardUI();
    void DestroyBillboardUI(); // a new one takes its place at once

    // Scenes
    WishingWellController& WishingWellCtrl();
    void DestroyWishingWell();
    LoveTreeController& loveTreeCtrl();
    void DestroyLoveTree();
    WorldMapController& WorldMapCtrl();
    void DestroyWorldMap();
    RankController& RankCtrl();
    void DestroyRankCtrl();
    void IdolStageCtrlStart(const ParamIdolStage& param);
    void DestroyIdolStageCtrl();
    IdolStageController* GetIdolStageCtrl() const; // null while there is no stage
    Vec3 GetThroneChairScreenPos(int index) const;

private:
    struct Couple;

    void OnDisconnect();
    static void OnMsgBoxOKByRestartGame();

    NewPlayer::UIPlayerManager& NeedPlayerManager();
    void CreatePlayerManagerGameObject();
    Task<Ref<UIPlayer>> LoadGrounded(UIPlayerLook look, Ref<SceneObject> parent);
    Task<Couple> LoadCouple(UIPlayerLook owner, UIPlayerLook partner, Life caller);
    Shared<Baby> BeginBaby(const BabyLook& look, float side);

    Lifetime m_connection;
    Ref<NewPlayer::UIPlayerManager> m_playerManager;
    Ref<Light> m_uiModelLight;
    OnDemand<BillboardUIManager> m_BillboardUI;
    OnDemand<WishingWellController> m_WishingWellCtr;
    OnDemand<LoveTreeController> m_loveTreeCtr;
    OnDemand<WorldMapController> m_WorldMapCtrl;
    OnDemand<RankController> m_RankCtrl;
    OnDemand<IdolStageController> m_IdolStageCtrl;
};

} // namespace Modules::UI
