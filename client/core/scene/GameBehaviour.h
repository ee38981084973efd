#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

/// Base of the client's own long-lived scene components.
class GameBehaviour : public Component {
public:
    virtual void SetIsShow(bool value) { Object().SetActive(value); }
    virtual bool IsShow() const { return Object().ActiveSelf(); } // its own flag, whatever its parents' are
    virtual void Destroy() { engine::Destroy(&Object()); }
};
