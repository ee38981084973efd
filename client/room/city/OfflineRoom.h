#pragma once
#include "client/assets/Loads.h"
#include "client/ui/bricks/EffectSlot.h"
#include "engine/base/Task.h"

namespace NewPlayer {
class Player;
}
namespace Modules::UI {
class UI_Billboard_CharacterTop;
}

namespace Quovella {

/// The town with nobody but the local avatar, who walks where the player taps. The room module knows nothing of it.
class OfflineRoom : public Owner {
public:
    explicit OfflineRoom(u32 sceneID);
    ~OfflineRoom() override;

    /// It ends incomplete if the stage, the avatar or the HUD is missing.
    Task<> Load();
    bool IsLoadComplete() const { return m_isLoadComplete; }
    void Update();
    /// Gives the avatar the player's real clothes, mount and face again. Windows may have hidden or changed them.
    void ResetPlayer();
    void Release();

    NewPlayer::Player* Avatar() const; // It is null until the body stands.

private:
    Task<> LoadStage();
    Task<> LoadPlayer();
    Task<> LoadUI();
    void OnPlayerLoaded();
    void ShowPlate();
    void LeadSpirit();
    void PlaceSpirit();
    void ShowSpiritBubble();
    void LateUpdate();
    void OnClickRay(const Ray& ray);

    const u32 m_sceneID;
    bool m_isLoadComplete = false;
    Loads m_loads;
    Ref<SceneObject> m_objStage;
    Own<NewPlayer::Player> m_owner;
    Ref<Modules::UI::UI_Billboard_CharacterTop> m_topUI;
    EffectSlot m_indicator;
};

} // namespace Quovella
