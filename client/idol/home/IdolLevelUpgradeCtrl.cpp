/*
 * Shows what a level-up has changed, comparing ClientIdol's old and new base records value by
 * value. Show fills the texts and the backdrop before it activates the panel, and Hide lets the
 * backdrop go.
 */
#include "client/idol/home/IdolLevelUpgradeCtrl.h"

#include "client/idol/groups/ClientIdol.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(IdolLevelUpgradeCtrl)

namespace {

// Needs both records to be set. A level going from 3 to 4 reads "3  >>  4" after its localized
// name, with the 4 coloured.
template <class T>
std::string Rise(std::string_view key, T IdolBaseInfo::*value)
{
    const ClientIdol& idol = ClientIdol::Singleton();
    return Format(
        "{0}  {1}  >>  [68EB68]{2}[-]", Localization::Get(key), (*idol.old_BaseInfo).*value, (*idol.new_BaseInfo).*value);
}

} // namespace

void IdolLevelUpgradeCtrl::Awake() { OnClick(*closeUpgradeBtn, {this, &IdolLevelUpgradeCtrl::Hide}); }

void IdolLevelUpgradeCtrl::Show()
{
    // A repeated Show keeps the picture already there; Hide clears it, so the next opening fetches
    // a fresh one.
    if (!uplevelBgTex->MainTexture())
        uplevelBgTex->SetTexture(UI_VagueBackgroundWnd::GetVagueScreenShot());
    upgradeLevelLbl->SetText(Rise("IdolLevel", &IdolBaseInfo::idolLevel));
    otherInfoLbl->SetText(
        Format("{0}          {1}\n{2}          {3}", Rise("IdolFeel", &IdolBaseInfo::feel), Rise("IdolBeat", &IdolBaseInfo::beat),
            Rise("IdolTechnique", &IdolBaseInfo::technique), Rise("IdolShape", &IdolBaseInfo::shape)));
    Object().SetActive(true);
}

void IdolLevelUpgradeCtrl::Hide()
{
    uplevelBgTex->SetTexture(nullptr);
    Object().SetActive(false);
}

} // namespace Modules::UI
