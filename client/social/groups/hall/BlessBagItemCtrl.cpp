/*
 * Shows a bag that lights up when the group's blessing points reach its threshold, and announces
 * it once to those who take part. ShowInfo stores the threshold and number that RefreshStatus
 * later checks against GroupBlessing, so it has to come first.
 */
#include "client/social/groups/hall/BlessBagItemCtrl.h"

#include "client/role/bag/ClientItemData.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/groups/GroupBlessing.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(BlessBagItemCtrl)

void BlessBagItemCtrl::Awake()
{
    // Just one of the two is visible at a time, and either lets the player look inside.
    for (UIButton* button : {btnCommon.Get(), btnGray.Get()})
        button->OnClick({this, &BlessBagItemCtrl::OnClickBag});
}

void BlessBagItemCtrl::ShowInfo(const RewardItemElem& elem, u32 blessVal, u8 number)
{
    m_currRewardItem = elem;
    m_currBlessVal = blessVal;
    m_currIndex = number;
    countLbl->SetText(Format("x{0}", elem.m_nCount));
    blessValLbl->SetText(std::to_string(blessVal));
    // Reaching the threshold is enough: for 100, the bag is gray at 99 points and lit at 100.
    SetBlessBagStatus(GroupBlessing::Singleton().currBlessPoint < blessVal);
}

void BlessBagItemCtrl::SetBlessBagStatus(bool isGray)
{
    btnCommon->Object().SetActive(!isGray);
    btnGray->Object().SetActive(isGray);
}

void BlessBagItemCtrl::RefreshStatus()
{
    SetBlessBagStatus(GroupBlessing::Singleton().currBlessPoint < m_currBlessVal);
    if (!GroupBlessing::Singleton().CheckIsBlessingByRoleId(ClientPlayer::Singleton().RoleID()) ||
        !GroupBlessing::Singleton().CheckContainBlessBagIndex(m_currIndex))
        return;
    TellText(Format(Localization::Get("GotGodBlessBag"), m_currRewardItem.m_nCount), Tell::Tip);
    // The number's presence in that list is what allows the message, so taking it out keeps the
    // next refresh from repeating it.
    GroupBlessing::Singleton().RemoveBlessBagIndex(m_currIndex);
}

void BlessBagItemCtrl::OnClickBag()
{
    if (const Shared<ClientItemData> item =
            ClientItemData::CreateItem(m_currRewardItem.m_nItemID, m_currRewardItem.m_nCount, m_currRewardItem.m_nMatune))
        UIManager::Open(UIFlag::ui_item_info, {.data = item});
}

} // namespace Modules::UI
