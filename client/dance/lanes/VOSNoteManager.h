#pragma once
#include "client/assets/AssetItems.h"
#include "client/assets/Loads.h"
#include "client/dance/charts/JudgeWindows.h"
#include "client/ui/bricks/PoolByKind.h"
#include "engine/base/Task.h"

namespace Dance {

/// Returns one of the lane mode's pictures.
Own<ImageAssetItem> LanePicture(std::string_view name);
Own<ImageAssetItem> NoteSkinPicture(i64 skin);

/// Loads and keeps the notes and the effects of the lanes for one song. All of its objects go with it.
class VOSNoteManager : public Owner {
public:
    /// Judge words stand in the order of their levels, and each critical effect follows its plain one.
    enum Kind {
        SimpleNote,
        SliderNote,
        LongStartNote,
        LongNodeNote,
        DoubleLine,
        Hit,
        Press = Hit + 2,
        Screen = Press + 2,
        Rank = Screen + 3
    };

    ~VOSNoteManager() override;

    /// Returns false if the template of a note is missing. A missing effect is left out.
    Task<bool> Load();
    /// Makes the notes that a song needs, under this parent.
    void SetNoteRoot(SceneObject& root);
    const Shared<const Texture>& NoteSkin() const { return m_skin->TexObject(); }

    SceneObject* Take(Kind kind) { return m_pool.Take(kind); }
    void Give(SceneObject& note) { m_pool.Give(&note); }
    /// Returns a hidden copy of an effect, or null.
    SceneObject* MakeEffect(int kind, SceneObject& parent);

private:
    Loads m_loads;
    std::vector<const NamedAssetItem<Template>*> m_items; // They are indexed by kind.
    Ref<ImageAssetItem> m_skin;
    PoolByKind m_pool;
    std::vector<Ref<SceneObject>> m_effects;
};

} // namespace Dance
