#pragma once
#include "client/role/spirits/ClientSpiritData.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/plates/UI_Billboard.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// The name of a spirit, in the colour of its quality. Wild ones have a tag beside it, and a marker while they are fought for.
class UI_Billboard_SpiritTopUI : public UI_Billboard {
    WIDGET(UILabel, lbl_Name);
    WIDGET(SceneObject, effectRoot);
    WIDGET(SceneObject, spTag);

public:
    void Show(const std::string& name, eSpiritQuality quality, bool isWild);
    void ShowCatchEffect();
    /// The name is that of the spirit's kind, which each language has its own word for.
    void FollowLanguage(std::string_view nameKey) { lbl_Name->SetKey(nameKey); }

private:
    EffectSlot m_catch;
};

} // namespace Modules::UI
