/*
 * Fades in a function's plate and then its icon: InitInfo makes both sprites transparent and
 * chains the icon's tween to the end of the plate's, so it must run before PlayAnimation.
 */
#include "client/room/map/NewFunItemCtrl.h"

#include "client/config/player/LevelTables.h"
#include "client/unlock/eFuncOpenKey.h"

namespace Modules::UI {

COMPONENT(NewFunItemCtrl)

void NewFunItemCtrl::InitInfo(const Item_t_levellock& row)
{
    const std::string_view name = NameOf(static_cast<eFuncOpenKey>(row.f_FuncID));
    // A key without a name falls back to its number, so 57 asks for the sprite "57".
    sprIcon->SetSprite(name.empty() ? std::to_string(row.f_FuncID) : std::string(name));
    if (lblFunName)
        lblFunName->SetText(row.f_FuncName());
    sprIconBG->SetAlpha(0);
    sprIcon->SetAlpha(0);
    sprIconBG->Object().Need<TweenAlpha>().m_onFinished.Set({this, &NewFunItemCtrl::PlayIconAnimation});
    Object().SetActive(true);
}

void NewFunItemCtrl::PlayAnimation() { sprIconBG->Object().Need<TweenAlpha>().PlayForward(); }

void NewFunItemCtrl::PlayIconAnimation() { sprIcon->Object().Need<TweenAlpha>().PlayForward(); }

} // namespace Modules::UI
