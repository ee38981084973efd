#pragma once
#include "client/core/Core.h"
#include "engine/scene/Component.h"

namespace DravikUISystem {

/// A rectangle by its top left corner; y points up.
struct UILayout {
    float Left = 0, Top = 0, Width = 0, Height = 0;

    float Bottom() const { return Top - Height; }
    float Right() const { return Left + Width; }
};

/// A note for the people who edit the template.
class UIDescription : public Component {
public:
    std::string description;
    SETTINGS(description)
};

} // namespace DravikUISystem
