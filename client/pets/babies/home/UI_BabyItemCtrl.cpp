/*
 * Fills a baby's plate from the BabyInfo that ClientBaby holds under the plate's id. Reset writes
 * everything, while the answers about carrying, travel and study refresh the flags alone. Init
 * must give the id and the plate must be showing before Reset has an effect.
 */
#include "client/pets/babies/home/UI_BabyItemCtrl.h"

#include "client/pets/babies/BabyEvents.h"
#include "client/pets/babies/ClientBaby.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_BabyItemCtrl)

void UI_BabyItemCtrl::Start()
{
    for (const Event<>& change :
        {MessengerEventDef::Baby_OnCarryRes, MessengerEventDef::Baby_OnTravelRes, MessengerEventDef::Baby_OnStudyRes})
        Messenger::AddListener(change, {this, &UI_BabyItemCtrl::ResetFlags});
}

void UI_BabyItemCtrl::Reset()
{
    // A hidden plate and an unknown id end alike in null, and the plate keeps its former contents.
    const Shared<BabyInfo> baby = IsShow() ? ClientBaby::Singleton().GetBabyByID(m_babyID) : nullptr;
    if (!baby)
        return;
    m_labelName->SetText(baby->ColoredName());
    ResetFlags();
    ResetForgettingState(baby->m_nForgetTime);
}

void UI_BabyItemCtrl::ResetFlags()
{
    const Shared<BabyInfo> baby = IsShow() ? ClientBaby::Singleton().GetBabyByID(m_babyID) : nullptr;
    if (!baby)
        return;
    m_objFlagCarried->SetActive(baby->m_nCarrierID != 0);
    m_objFlagTravel->SetActive(baby->isTravel);
    m_objFlagStudy->SetActive(baby->isStudy());
    m_flagGrid->Reposition();
}

void UI_BabyItemCtrl::ResetForgettingState(i64 forgetTime)
{
    // Stops the former countdown before the test for zero, or it would run on after the forgetting
    // was called off.
    m_forgetting.Stop();
    m_labelForgetting->Object().SetActive(forgetTime != 0);
    if (forgetTime == 0)
        return;
    // 3725 seconds left read 01:02:05. Hours do not wrap into days: 90000 seconds read 25:00:00.
    const auto form = [](i64 left) {
        return Format(Localization::Get("遗忘中 {0:D2}:{1:D2}:{2:D2}"), left / 3600, left / 60 % 60, left % 60);
    };
    m_forgetting.Show(m_labelForgetting.Get(), forgetTime, form, m_life([this] { SetIsShow(false); }));
}

} // namespace Modules::UI
