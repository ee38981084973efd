/*
 * Replaces a field's text only while the field still holds what was last shown there, or when the
 * name changes.
 */
#include "client/role/record/ServerText.h"

#include "client/role/record/Unfinished.h"

void ServerText::Show(UIInput& field, const std::string& text, const std::string& name)
{
    const bool isUntouched = field.Value() == m_shown || name != m_name;
    if (isUntouched)
        field.SetValue(text);
    m_name = name;
    m_shown = isUntouched ? field.Value() : text; // The field may have cut it.
    if (field.Value() != m_shown)
        return;
    // The earlier listener compares with an older text, so it ends before KeepUnfinished takes a
    // new snapshot.
    m_draft.End();
    KeepUnfinished(m_draft, field, name);
}
