#pragma once
#include "client/core/Core.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

/// Sits on the input field with an outfit's name, and hands a new name over when the player leaves the field. The field
/// returns to the saved name then, so it never shows one that the server has refused.
class OutfitNameInput : public Component, public UITouchHandler {
public:
    int m_MaxCharLength = 16; // Latin characters count 1, others 2.
    SETTINGS(m_MaxCharLength)
    Callback<const std::string&> m_onRename;

    void Show(std::string name);
    /// Tells the player if the name has a forbidden word, and returns whether it has.
    static bool IsForbidden(std::string name);

    void Awake() override;
    void OnSelect(bool isSelected) override;

private:
    void Cut();
    void Commit();

    std::string m_curGroupName;
};

} // namespace Modules::UI
