#pragma once
#include "client/assets/AssetItems.h"
#include "client/assets/Loads.h"
#include "engine/motion/TimelinePlayer.h"

/// Loads a song's camera timeline with the rigs that its shots name, and plays it on a camera. Missing rigs are left out.
class DanceTimelineLoader : public Owner {
public:
    explicit DanceTimelineLoader(SceneObject& camera) : m_camera(&camera) {}
    ~DanceTimelineLoader() override;

    Task<> Initial(std::string name, Ref<SceneObject> followed);
    void Begin();
    /// Without movement the view stays on the camera of the first shot.
    void EnableCameraMove(bool enable);
    void ChangeTarget(SceneObject* followed);

private:
    void FollowSong();

    const Ref<SceneObject> m_camera;
    Own<PlayableAssetItem> m_playableAssetItem;
    Loads m_rigLoads;
    Ref<TimelinePlayer> m_playableDirector; // The rigs lie below its object.
    std::vector<Ref<VirtualCamera>> m_rigs; // The first is that of the first shot.
};
