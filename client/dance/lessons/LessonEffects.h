#pragma once
#include "client/assets/AssetHelp.h"
#include "client/ui/bricks/EffectSlot.h"

namespace Modules::UI {

/// Loads one of the dance's effects and keeps it hidden until it is played.
inline void LoadLessonEffect(EffectSlot& slot, std::string_view name, SceneObject& parent, EffectSlot::Options options = {})
{
    slot.Show(EffectAssetHelp::Subfolder_UI_Dance, name, parent, std::move(options));
    slot.Hide();
}

inline void PlayLessonEffect(EffectSlot& slot, const SceneObject& place)
{
    slot.Restart();
    if (SceneObject* effect = slot.Shown())
        effect->SetPosition(place.Position());
}

} // namespace Modules::UI
