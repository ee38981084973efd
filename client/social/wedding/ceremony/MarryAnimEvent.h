#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

/// Relays the named events that a ceremony's animation fires to whoever directs the ceremony. Children called StepOnePos_0 and
/// so on are the places of the guests in each of its parts.
class MarryAnimEvent : public Component {
public:
    Callback<const std::string&> OnEventTigger;

    void TiggerMarryAnimEvent(const std::string& eventName) const { OnEventTigger(eventName); }
    bool Receive(std::string_view operation, std::string_view argument) override;

    SceneObject* StepOnePos(int guest) const { return Object().Child(Format("StepOnePos_{0}", guest)); }
    SceneObject* StepTwoPos(int guest) const { return Object().Child(Format("StepTwoPos_{0}", guest)); }
};
