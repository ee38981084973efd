#pragma once
#include "client/assets/AssetItems.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/ui/bricks/PoolByKind.h"

namespace Dance {

/// Shows a glow under a dancer's feet that grows with the combo level. Idle copies rest under the root.
class FootEffectController : public Owner {
public:
    explicit FootEffectController(SceneObject& parent) : m_root(&parent) {}
    ~FootEffectController() override { Destroy(m_footEffObj.Get()); }

    /// Loads the mode's set of effects, and listens from then on. Without the set nothing is shown.
    Task<> Init(eDanceGameMode danceMode);

    /// Levels count from 1. One above the highest shows the highest, and 0 changes nothing.
    void OnShowFootEff(u32 roleID, u8 levelType, SceneObject* targetTrans);
    void OnHideFootEff(u32 roleID);

private:
    struct FootEffData {
        int levelType = 0;
        Ref<SceneObject> effObj;
    };

    const Ref<SceneObject> m_root;
    Own<EffectAssetItem> m_footEffAsset;
    Ref<SceneObject> m_footEffObj;
    int m_levels = 0;
    PoolByKind m_pool;
    std::map<u32, FootEffData> m_currShowDic;
};

} // namespace Dance
