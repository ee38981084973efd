#pragma once
#include <map>

#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace Modules::UI {

/// Keeps the plates of a layer readable where figures meet. Those of figures near the camera have their place first. Others
/// move up over them, say less with the distance, and fade where there is no room left. Companions' names only move a little
/// aside. Tags tell it more.
class PlateSpacing : public Component {
public:
    static constexpr float kBriefFrom = 9, kHiddenFrom = 28; // metres from the camera

    // A plate's own tag:
    static constexpr std::string_view kOwn = "own"; // It is the local player's and always keeps its place.
    static constexpr std::string_view kCompanion = "companion"; // It goes where another plate needs the place.
    static constexpr std::string_view kDancer = "dancer"; // It is brief at any distance.
    // The tag of a part that a brief plate leaves out:
    static constexpr std::string_view kDetail = "detail";

    /// All plates stay away from this part of the interface while it is active. They move aside, say less
    /// or, where that does not help, fade.
    static void KeepClear(SceneObject& widget);

    int LateOrder() const override { return 610; } // after the plates have followed their figures
    void LateUpdate() override;

private:
    /// What a plate has reached on its way to where it shall be.
    struct Placing {
        Vec2 m_way{0};
        float m_alpha = 1;
        bool m_isSeen = true; // what the alpha is on its way to
        bool m_isCramped = false; // there was no room for its details
        i64 m_frame = 0; // 0 for a new one
    };

    void Move(SceneObject& plate, Placing& placing, const Vec2& way, bool isSeen);

    std::map<const SceneObject*, Placing> m_placings;
};

/// Keeps a widget of a layout clear of plates.
class NoPlates : public Component {
public:
    void Awake() override { PlateSpacing::KeepClear(Object()); }
};

} // namespace Modules::UI
