#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITweens.h"

struct Item_t_levellock;

namespace Modules::UI {

/// The icon and the name of a function. Its plate fades in first, and then the icon.
class NewFunItemCtrl : public Component {
    WIDGET(UISprite, sprIconBG);
    WIDGET(UISprite, sprIcon);
    OPTIONAL_WIDGET(UILabel, lblFunName);

public:
    /// Activates the cell, which stays transparent until PlayAnimation.
    void InitInfo(const Item_t_levellock& row);
    void PlayAnimation();

private:
    void PlayIconAnimation();
};

} // namespace Modules::UI
