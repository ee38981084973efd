#pragma once
#include "client/assets/Loads.h"
#include "client/dance/bubble/UI_BubbleNoteBase.h"
#include "client/ui/bricks/PoolByKind.h"
#include "engine/base/Task.h"

namespace Common {
template <class T>
class NamedAssetItem;
}

namespace Dance {

/// Hands a burst back to its pool when it has played. It reports once each time that it is enabled.
class BubbleNoteBoom : public Component {
public:
    static constexpr float life = 0.5f;
    Callback<SceneObject*> finishCallback;

    void OnEnable() override;

private:
    void OnOver() { finishCallback(&Object()); }
};

/// Loads and recycles the bubbles and the effects around them. A missing effect is left out.
class BubbleNoteUIPool : public Owner {
public:
    /// Returns false if the template of a bubble is missing.
    Task<bool> Load();
    /// Makes the copies that a song needs, under this parent.
    void SetNoteRoot(SceneObject& root);

    static eBoomEffectType GetCritBoomType(i32 comboLvl);

    /// Returns a bubble of that kind, or null if there is no such kind. A critical one carries its rings.
    Modules::UI::UI_BubbleNoteBase* GetNote(eNoteChannel channel, eBoomEffectType boomType, bool isCritical);
    void DisposeNote(Modules::UI::UI_BubbleNoteBase& note);

    SceneObject* GetLongHoldObj(const Vec2& place);
    void DisposeEffect(SceneObject* effect) { m_pool.Give(effect); }
    void ShowBoom(eBoomEffectType type, float x, float y);
    void ShowRank(eNoteJudgeLevel rank, const Vec2& place);

private:
    SceneObject* TakeAt(int kind, const Vec2& place);

    Loads m_loads;
    std::vector<const NamedAssetItem<Template>*> m_items; // They are indexed by kind.
    PoolByKind m_pool;
};

} // namespace Dance
