#pragma once
#include "client/assets/AssetItems.h"
#include "client/assets/Loads.h"
#include "engine/base/Task.h"

namespace Quovella {

class RidingPlayer;

/// Stages what comes before a race: with a vote the parade under spotlights and the result, else only the count-down.
/// The dress selection window shows the count-downs and the song's panel. The show is cleared away with the controller.
class RidingOpeningShowController : public Owner {
public:
    /// Riders without a place in the room, such as the boss, take no part.
    RidingOpeningShowController(SceneObject& camera, std::vector<Ref<RidingPlayer>> riders);
    ~RidingOpeningShowController() override;

    /// The callback runs when the song's panel has closed.
    void Begin(bool isOpenVote, Callback<> onFinish);

private:
    Task<> AsyncLoad();
    /// Begins to load the show's effects and clips, and returns each dancer's light, or null for one without.
    std::vector<const EffectAssetItem*> BeginVote();
    Task<> ShowingModel();
    Task<> MoveCamera(Vec3 to);
    void ShowDressSelectResult();
    void OnDanceInfoPanelShowOver();
    void Close();

    const Ref<SceneObject> m_camera;
    std::vector<Ref<RidingPlayer>> m_dancers;
    Loads m_loads;
    std::vector<Ref<SceneObject>> m_effects; // The lights and the mask.
    Callback<> m_onFinish;
    bool m_isOpenVote = false, m_isEndVote = false;
};

} // namespace Quovella
