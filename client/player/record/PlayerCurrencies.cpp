/*
 * Answers what the player holds and whether it covers a price. GetCurrencyCount reads gems, pt and
 * gold from the role and star stones from the bag, and the plain checks compare its result with
 * the price. TopUpWithGems works out a split payment for pt and gold. Nothing is spent here: the
 * methods only report, fill in costs or show a message.
 */
#include "client/config/items/ItemTables.h"
#include "client/items/bag/ClientItem.h"
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/player/record/ClientPlayer.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/ui/Localization.h"

namespace ClientData {

namespace {

constexpr u32 kGoldPerGem = 100;

/// The gems are rounded down, as the server does it.
bool TopUpWithGems(u32 held, u32 gemsHeld, u32 perGem, u32 need, u32& cost, u32& costGems)
{
    // These values also stand when the gems fall short: the full need and no gems.
    cost = need;
    costGems = 0;
    if (held >= need)
        return true;
    // With 120 held, 350 needed and 100 per gem, 230 / 100 gives 2 gems, and the cost becomes the
    // 120 held. The subtraction can't wrap, because held is below need here.
    const u32 gems = (need - held) / perGem;
    if (gemsHeld < gems)
        return false;
    cost = held;
    costGems = gems;
    return true;
}

} // namespace

u32 ClientPlayer::GetCurrencyCount(MallCurrencyType type) const
{
    // Without a role the type becomes Min, which ends in the default case, so no case reads a null
    // m_RoleInfo.
    switch (m_RoleInfo ? type : MallCurrencyType::Min) {
    case MallCurrencyType::MallCurrencyType_Gem: return m_RoleInfo->m_nGem;
    case MallCurrencyType::MallCurrencyType_Pt: return m_RoleInfo->m_nPt;
    case MallCurrencyType::MallCurrencyType_Gold: return m_RoleInfo->m_nGold;
    case MallCurrencyType::MallCurrencyTYpe_Star: return ClientItem::Singleton().GetItemNum(eConsumeItemType::RedCrystal);
    default: return 0;
    }
}

bool ClientPlayer::CheckCurrencyEnough(MallCurrencyType type, u64 count) const
{
    // The role and the range are tested apart from the count, because an unknown currency counts
    // as 0 and would otherwise cover a price of 0.
    return m_RoleInfo && type > MallCurrencyType::Min && type < MallCurrencyType::Max && GetCurrencyCount(type) >= count;
}

bool ClientPlayer::CheckCurrencyEnough(eConsumeItemType type, u64 count) const
{
    // Only these three item types map to a currency; the others are never enough, RedCrystal
    // included, although star stones are counted by it.
    switch (type) {
    case eConsumeItemType::Gold: return CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Gold, count);
    case eConsumeItemType::Pt: return CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Pt, count);
    case eConsumeItemType::Gem: return CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Gem, count);
    default: return false;
    }
}

bool ClientPlayer::CheckIsEnoughCurrency(MallCurrencyType type, u64 count) const
{
    return type != MallCurrencyType::MallCurrencyTYpe_Star && CheckCurrencyEnough(type, count);
}

bool ClientPlayer::CheckCurrencyEnoughAndTurnBuy(MallCurrencyType type, u64 price) const
{
    using Modules::UI::UIMessageMgr;
    // From here on the answer is false, whatever the player chooses in the box. A type without a
    // branch below gets no message.
    if (CheckCurrencyEnough(type, price))
        return true;
    if (type == MallCurrencyType::MallCurrencyType_Gem)
        UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("All_GemNotEnough"), [] { ClientVIP::OpenChargeWnd(); });
    else if (type == MallCurrencyType::MallCurrencyType_Pt)
        UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("MallReturn_5"));
    else if (type == MallCurrencyType::MallCurrencyType_Gold)
        UIMessageMgr::ShowMessageBoxOKCancel(
            Localization::Get("All_GoldNotEnough"), [] { QVFuncJumpHelper::Jump(QVFuncJumpType::WndGemBuyGold); });
    else if (type == MallCurrencyType::MallCurrencyTYpe_Star)
        UIMessageMgr::ShowMessageTips(Localization::Get("Wishing_StarStoneNotEnouh"));
    return false;
}

bool ClientPlayer::CheckPtAndGemIsEnough(u32 needpt, u32& costpt, u32& costgem) const
{
    // The role is tested last, so both costs are filled in regardless. Without this test a need of
    // 0 would pass with no role.
    return TopUpWithGems(GetCurrencyCount(MallCurrencyType::MallCurrencyType_Pt),
               GetCurrencyCount(MallCurrencyType::MallCurrencyType_Gem), GemToPtScale, needpt, costpt, costgem) &&
           m_RoleInfo;
}

bool ClientPlayer::CheckGoldAndGemIsEnough(u32 needgold, u32& costGold, u32& costgem) const
{
    return TopUpWithGems(GetCurrencyCount(MallCurrencyType::MallCurrencyType_Gold),
               GetCurrencyCount(MallCurrencyType::MallCurrencyType_Gem), kGoldPerGem, needgold, costGold, costgem) &&
           m_RoleInfo;
}

} // namespace ClientData
