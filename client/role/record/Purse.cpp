/*
 * Tells how much of a currency the player holds and whether that covers a price; it takes nothing
 * away. The balances come from the role's record, except for stars, which are counted as an item
 * of the bag. CheckCurrencyEnough is the plain test on which CheckIsEnoughCurrency and
 * CheckCurrencyEnoughAndTurnBuy build. The checks that let gems help go through IsEnoughWithGems,
 * which leaves the split to GemPayment.
 */
#include "client/role/record/Purse.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/items/ItemTables.h"
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/GemPayment.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/ui/Localization.h"

namespace ClientData {

namespace {

constexpr u32 kGoldPerGem = 100;

bool IsEnoughWithGems(MallCurrencyType type, u32 perGem, u32 need, u32& cost, u32& costGems)
{
    // At 100 points for a gem, a need of 250 with 120 held gives 120 points and 130 / 100 = 1 gem.
    // With none held, 250 costs 2 gems and 50 still costs 1.
    const auto [own, gems] = GemPayment::Of(need, Purse::GetCurrencyCount(type), perGem);
    // The role is tested as well, since without one a need of 0 would ask for 0 gems and pass.
    const bool isEnough =
        ClientPlayer::Singleton().RoleInfo() && Purse::GetCurrencyCount(MallCurrencyType::MallCurrencyType_Gem) >= gems;
    // On failure the caller gets the whole need and no gems, not a split that cannot be paid.
    cost = isEnough ? static_cast<u32>(own) : need;
    costGems = isEnough ? static_cast<u32>(gems) : 0;
    return isEnough;
}

} // namespace

u32 Purse::GetCurrencyCount(MallCurrencyType type)
{
    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().RoleInfo();
    // Without a role the switch runs on Min and ends in the default, so no case reads a null
    // record.
    switch (role ? type : MallCurrencyType::Min) {
    case MallCurrencyType::MallCurrencyType_Gem: return role->m_nGem;
    case MallCurrencyType::MallCurrencyType_Pt: return role->m_nPt;
    case MallCurrencyType::MallCurrencyType_Gold: return role->m_nGold;
    case MallCurrencyType::MallCurrencyTYpe_Star: return ClientItem::Singleton().GetItemNum(eConsumeItemType::RedCrystal);
    default: return 0;
    }
}

bool Purse::CheckCurrencyEnough(MallCurrencyType type, u64 count)
{
    // An unknown currency counts as 0, which would cover a price of 0; hence the tests of role and
    // range.
    return ClientPlayer::Singleton().RoleInfo() && type > MallCurrencyType::Min && type < MallCurrencyType::Max &&
           GetCurrencyCount(type) >= count;
}

bool Purse::CheckCurrencyEnough(eConsumeItemType type, u64 count)
{
    switch (type) {
    case eConsumeItemType::Gold: return CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Gold, count);
    case eConsumeItemType::Pt: return CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Pt, count);
    case eConsumeItemType::Gem: return CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Gem, count);
    default: return false;
    }
}

bool Purse::CheckIsEnoughCurrency(MallCurrencyType type, u64 count)
{
    return type != MallCurrencyType::MallCurrencyTYpe_Star && CheckCurrencyEnough(type, count);
}

bool Purse::CheckCurrencyEnoughAndTurnBuy(MallCurrencyType type, u64 price)
{
    using Modules::UI::UIMessageMgr;
    if (CheckCurrencyEnough(type, price))
        return true;
    if (type == MallCurrencyType::MallCurrencyType_Gem)
        UIMessageMgr::ShowMessageBoxOKCancel(
            Localization::Get("All_GemNotEnough"), [] { QVFuncJumpHelper::Jump(QVFuncJumpType::WndRecharge); });
    else if (type == MallCurrencyType::MallCurrencyType_Pt)
        UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("MallReturn_5"));
    else if (type == MallCurrencyType::MallCurrencyType_Gold)
        UIMessageMgr::ShowMessageBoxOKCancel(
            Localization::Get("All_GoldNotEnough"), [] { QVFuncJumpHelper::Jump(QVFuncJumpType::WndGemBuyGold); });
    else if (type == MallCurrencyType::MallCurrencyTYpe_Star)
        UIMessageMgr::ShowMessageTips(Localization::Get("Wishing_StarStoneNotEnouh"));
    // The answer is false whatever the player picks in the box, so a caller has to check again
    // after a purchase.
    return false;
}

bool Purse::CheckPtAndGemIsEnough(u32 needpt, u32& costpt, u32& costgem)
{
    return IsEnoughWithGems(MallCurrencyType::MallCurrencyType_Pt, GemToPtScale, needpt, costpt, costgem);
}

bool Purse::CheckGoldAndGemIsEnough(u32 needgold, u32& costGold, u32& costgem)
{
    return IsEnoughWithGems(MallCurrencyType::MallCurrencyType_Gold, kGoldPerGem, needgold, costGold, costgem);
}

u32 Purse::AptUpperLimit() { return Config_t_system_config::Number<u32>(SystemSetting::kAptLimit)(); }
u32 Purse::TotalAptUpperLimit() { return Config_t_system_config::Number<u32>(SystemSetting::kTotalAptLimit)(); }

} // namespace ClientData
