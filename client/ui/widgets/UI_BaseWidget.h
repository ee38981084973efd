#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

/// Base of the cells and small widgets that windows are made of.
class UI_BaseWidget : public Component {
public:
    virtual void SetIsShow(bool value) { Object().SetActive(value); }
    virtual bool IsShow() const { return Object().ActiveSelf(); } // its own flag, whatever its parents' are
    void Destroy() { engine::Destroy(&Object()); }

    /// A copy below the parent, with the same name and on the parent's layer. Its component of type T.
    template <class T>
    T* Copy(SceneObject& parent) const
    {
        return CopyObject(parent).template Get<T>();
    }

private:
    SceneObject& CopyObject(SceneObject& parent) const;
};
