#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

/// Keeps spare copies of scene objects, sorted by kind: notes, judge words, foot effects. It destroys all of them at its end.
class PoolByKind : public Owner {
public:
    ~PoolByKind() override { Clear(); }

    /// Tells the pool how a kind is made, and makes so many copies ahead. The copies lie under the parent.
    void AddKind(int kind, Shared<const Template> original, SceneObject& parent, int ahead = 0);
    void AddKind(int kind, SceneObject& pattern, SceneObject& parent, int ahead = 0);
    bool HasKind(int kind) const { return m_kinds.contains(kind); }

    /// Returns an active copy, or null if the kind is unknown or its template is missing.
    SceneObject* Take(int kind);
    /// Hides the copy and keeps it for later. An object that is not out at present is ignored.
    void Give(SceneObject* object);
    void GiveAll();
    void Clear();

private:
    struct Stock {
        Shared<const Template> m_original;
        Ref<SceneObject> m_parent;
        std::vector<Ref<SceneObject>> m_spare;
    };

    std::map<int, Stock> m_kinds;
    std::vector<std::pair<Ref<SceneObject>, int>> m_taken;
};
