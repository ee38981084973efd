/*
 * Shows a text, or the text behind a key, as a tip or a box, and finds the first reason that
 * speaks against an action.
 */
#include "client/ui/requests/Refusals.h"

#include "client/ui/message/UIMessageMgr.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

void TellText(std::string_view text, Tell tell)
{
    if (tell == Tell::Tip)
        UIMessageMgr::ShowMessageTips(text);
    else if (tell == Tell::Box)
        UIMessageMgr::ShowMessageBoxOnlyOK(text);
}

void TellKey(std::string_view key, Tell tell)
{
    if (tell != Tell::Silent)
        TellText(Localization::Get(key), tell);
}

bool Refused(std::initializer_list<Refusal> reasons)
{
    for (const Refusal& reason : reasons) {
        // A plain bool was worked out when the list was built. A lambda runs only here, once all
        // reasons before it have proved false, and the return keeps later ones from running.
        if (reason.m_condition ? reason.m_condition() : reason.m_holds) {
            TellKey(reason.m_key, reason.m_tell);
            return true;
        }
    }
    return false;
}

} // namespace Modules::UI
