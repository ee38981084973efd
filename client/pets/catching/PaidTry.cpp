/*
 * Finds the price of a further try and settles whether the player can pay it. Enough of the
 * price's own currency lets the try go on at once; otherwise gems are offered for the shortfall,
 * unless that question is silenced. No money is taken here.
 */
#include "client/pets/catching/PaidTry.h"

#include "client/pets/catching/SpiritPrompts.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/GemPayment.h"
#include "client/role/record/Purse.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

namespace {

void PayWithGems(const TryPrice& price, const Callback<>& goOn, const Callback<>& decline)
{
    // The balance is read again after the player's answer, since it may have changed meanwhile.
    const u32 held = Purse::GetCurrencyCount(price.m_currency);
    const u64 gems = GemPayment::Of(price.m_amount, held, kFeaturePointsPerGem).m_gems;
    if (Purse::CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Gem, gems))
        goOn();
    else
        UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("货币不足!"), decline);
}

} // namespace

TryPrice::TryPrice(SundryType type, i32 paidTries)
{
    const Row<Item_t_sundry> row = Config_t_sundry::Singleton().GetConfig(type);
    const std::vector<u32> prices = row ? row->PriceList() : std::vector<u32>();
    if (prices.empty()) {
        Log::Error("the row {0} of t_sundry has no prices", type);
        return;
    }
    // With three prices, 0 paid tries takes the first entry and 5 takes index 2, the last. A
    // negative count is treated as 0.
    m_amount = prices[std::min(static_cast<std::size_t>(std::max(paidTries, 0)), prices.size() - 1)];
    m_currency = row->f_CurrencyType;
}

void PayForTry(const TryPrice& price, const Callback<>& goOn, const Callback<>& decline)
{
    if (Purse::CheckCurrencyEnough(price.m_currency, u64{price.m_amount}))
        return goOn();
    const Callback<> payWithGems =
        ClientPlayer::Singleton().GetLife()([price, goOn, decline] { PayWithGems(price, goOn, decline); });
    if (!UI_SpiritConsumeTipsWnd::CreateWnd(payWithGems, decline, price.m_amount))
        payWithGems();
}

} // namespace Modules::UI
