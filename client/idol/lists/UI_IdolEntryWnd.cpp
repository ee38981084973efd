/*
 * Works out prices paid in points with gems for the rest, and runs the window where a player
 * without a group founds one or looks for one. The create button computes the price and opens a
 * dialog; its confirm button checks the name and that stored price before the request goes out.
 * Browsing sends a request, and the group list opens when its reply arrives.
 */
#include "client/idol/lists/UI_IdolEntryWnd.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/app/HelpTables.h"
#include "client/core/events/Messenger.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/role/record/GemPayment.h"
#include "client/role/record/Purse.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/NameCheck.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"

/* static */ IdolPrice IdolPrice::Of(u32 setting)
{
    const Row<Item_t_system_config> row = Config_t_system_config::Singleton().GetConfig(setting);
    // A missing row or an unreadable value makes the price 0, which the next test accepts for any
    // purse.
    const u32 price = row ? ParseOrZero<u32>(row->f_value) : 0;
    const u32 points = Purse::GetCurrencyCount(MallCurrencyType::MallCurrencyType_Pt);
    if (points >= price)
        return {price, 0, false};
    const auto gems = static_cast<u32>(GemPayment::Of(price, points, kFeaturePointsPerGem).m_gems);
    const bool suffices = Purse::GetCurrencyCount(MallCurrencyType::MallCurrencyType_Gem) >= gems;
    // Take a price of 100 and 30 points held: the missing 70 are converted to gems. With enough
    // gems the result is 30 points plus those gems, shown. With too few it is the full 100 points,
    // and IsPayable then fails because only 30 are there.
    return {suffices ? points : price, gems, suffices};
}

bool IdolPrice::IsPayable() const
{
    return Purse::CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Pt, m_points) &&
           Purse::CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Gem, m_gems);
}

namespace Modules::UI {

WINDOW(UI_IdolEntryWnd, ui_idol_entry, ui_idol)

void UI_IdolEntryWnd::InitWndOnAwake()
{
    const auto hideDialog = [this] { m_panelDialog->SetActive(false); };
    m_btnBack->OnClick({this, &UI_IdolEntryWnd::Close});
    OnClick(*m_btnDialogClose, m_life(hideDialog));
    OnClick(*m_btnDialogCancel, m_life(hideDialog));
    OnClick(*m_btnCreate, {this, &UI_IdolEntryWnd::OnClickCreateDialog});
    OnClick(*m_btnShowGroupList, {this, &UI_IdolEntryWnd::OnClickGetGroupList});
    OnClick(*m_btnDialogConfirm, {this, &UI_IdolEntryWnd::OnClickDialogConfirm});
    OnClick(*BtnHelp, [] { UIManager::Open(UIFlag::ui_help, {.data = HelpType::Idle}); });
}

void UI_IdolEntryWnd::RegisterMessage()
{
    Messenger::AddListener(ClientIdol::msg_idolGetGroupListFinish, {m_shown, this, &UI_IdolEntryWnd::ShowGroupListWnd});
    Messenger::AddListener(ClientIdol::msg_idolJoinApplyGroupFinish, {m_shown, this, &UI_IdolEntryWnd::Close});
}

void UI_IdolEntryWnd::OnClickGetGroupList() { ClientIdol::Singleton().BrowseGroups(true); }

void UI_IdolEntryWnd::ShowGroupListWnd(u16 page, const std::vector<IdolGroupListInfo>& list)
{
    if (UIManager::IsUIShowing(UIFlag::ui_idol_grouplist)) // That window turns its page.
        return;
    if (!Refused({{page == 0 && list.empty(), "IdolGroupListNull"}}))
        UIManager::Open(UIFlag::ui_idol_grouplist, {.data = list});
}

void UI_IdolEntryWnd::OnClickCreateDialog()
{
    // Computed afresh at each opening of the dialog, then kept for the check in
    // OnClickDialogConfirm.
    m_price = IdolPrice::Of(SystemSetting::kIdolGroupPrice);
    m_gem->SetActive(m_price.m_showsGems);
    m_labelCreatePriceGem->SetText(std::to_string(m_price.m_gems));
    m_labelCreatePricePt->SetText(std::to_string(m_price.m_points));
    m_labelDialogTitle->SetKey("IdolCreateGroup");
    m_panelDialog->SetActive(true);
}

void UI_IdolEntryWnd::OnClickDialogConfirm()
{
    constexpr std::size_t m_groupNameLengthLimit = 12;
    // Trimming comes before the checks, so a name of spaces alone counts as empty and outer spaces
    // do not use up the limit of 12.
    const std::string name(Trim(m_inputName->Value()));
    // The name is judged before the price, and || stops at the first refusal. The dialog then
    // stays open with the text still in it.
    if (NameRefused(name,
            {{NameFault::Empty, "IdolGroupNameNotNull"}, {NameFault::TooLong, "IdolGroupNameOverLength", m_groupNameLengthLimit},
                {NameFault::Sensitive, "ContainSensitiveWords"}}) ||
        Refused({{!m_price.IsPayable(), "MallReturn_20"}}))
        return;
    ClientIdol::Singleton().SendMsgCreateGroup(name);
}

} // namespace Modules::UI
