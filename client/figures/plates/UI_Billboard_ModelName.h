#pragma once
#include "client/ui/plates/UI_Billboard.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// The name of a model: somebody to talk to, an animal, a thing of a game.
class UI_Billboard_ModelName : public UI_Billboard {
    WIDGET(UILabel, lbl_Name);

public:
    void Show(std::string_view name, std::string_view formatStr);
    void ShowKey(std::string_view key); // The name follows the language.
};

} // namespace Modules::UI
