#pragma once
#include "client/ui/plates/UI_Billboard.h"
#include "engine/ui/UISprite.h"

enum class ERankType : int;

namespace Modules::UI {

/// A smaller sign for a platform in the hall of fame, which floats right behind it.
class RankGeneralCtrl : public UI_Billboard {
    WIDGET(UISprite, rankNameSpr);

public:
    void Init(ERankType type, SceneObject& platform);
    void Hide() override; // for good
};

} // namespace Modules::UI
