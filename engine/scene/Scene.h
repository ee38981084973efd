#pragma once
#include <functional>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

/// All objects that no parent holds, and the steps of their components.
class Scene {
public:
    void BeforeEnd() { std::exchange(m_roots, {}); } // one that ends may destroy another

    std::vector<SceneObject*> Roots() const;
    SceneObject* Find(std::string_view name) const; // an active object anywhere, or "a/b" from a root
    template <class T>
    T* FindComponent(Inactive inactive = Inactive::Skip) const
    {
        for (SceneObject* root : Roots())
            if (T* found = root->GetBelow<T>(inactive))
                return found;
        return nullptr;
    }
    template <class T>
    std::vector<T*> FindComponents(Inactive inactive = Inactive::Skip) const
    {
        std::vector<T*> all;
        for (SceneObject* root : Roots()) {
            const std::vector<T*> below = root->AllBelow<T>(inactive);
            all.insert(all.end(), below.begin(), below.end());
        }
        return all;
    }

    /// Destroys every root that is not kept, before another scene is loaded.
    void Clear();

    /// Calls an operation by name on the object with this name: platform callbacks arrive this way.
    bool Send(std::string_view object, std::string_view operation, std::string_view argument);

    void Pause(bool paused); // the application went to the background, or came back
    void Focus(bool focused);

    /// What has become active since the last Start phase. Some of it may have ended.
    const std::vector<Ref<Component>>& NotStarted() const { return m_new; }

    // The loop's phases.
    void StartNew();
    void FixedUpdate();
    void Update();
    void LateUpdate();

private:
    friend class Component;
    friend class SceneObject;

    void Join(Component& component);
    void Forget() { m_hasGaps = true; }
    void CloseGaps();
    template <class Step>
    void Each(const char* what, u8 step, const Step& call);

    std::vector<Own<SceneObject>> m_roots;
    // Ended components are dropped when these lists are walked, not searched for, because a window may end with hundreds of them.
    std::vector<Ref<Component>> m_new; // awake, not yet started
    std::vector<Ref<Component>> m_stepping; // in the order they were added
    std::vector<Ref<Component>> m_late; // by their number
    bool m_hasGaps = false;
};

} // namespace engine
