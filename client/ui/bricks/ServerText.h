#pragma once
#include "client/core/Core.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

/// A text of the server's in a field in which the player may be writing another.
class ServerText {
public:
    /// Shows the text, unless the player has begun to write. Returns whether the field has the server's text.
    bool Show(UIInput& field, const std::string& text)
    {
        const bool isUntouched = field.Value() == m_shown;
        if (isUntouched)
            field.SetValue(text);
        m_shown = isUntouched ? field.Value() : text; // The field may have cut it.
        return field.Value() == m_shown;
    }

private:
    std::string m_shown;
};

} // namespace Modules::UI
