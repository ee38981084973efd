#pragma once
#include "client/core/Core.h"
#include "engine/ui/UIInput.h"

/// A text of the server's in a field in which the player may be writing another, which outlasts a lost link.
class ServerText {
public:
    /// Shows the text, unless the player has begun to write. The name is the one for KeepUnfinished. When it changes, the text
    /// belongs to another group or couple, and what she has written for the last one goes.
    void Show(UIInput& field, const std::string& text, const std::string& name);

private:
    std::string m_name, m_shown;
    Lifetime m_draft;
};
