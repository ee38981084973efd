/*
 * Looks up the products for sale, keeps the record of what was bought, and takes a purchase from
 * the server's check to its rewards. Charge asks the server, whose reply leads to SDKCharge, and
 * that hands the order to the platform SDK. The outcome does not come back along this path: it
 * arrives as a server message in OnUpdateChargeRes, which updates the record, reports the
 * purchase, tells listeners and scripts, and ends in OnChargeFinished. GetChargeInfo loads the
 * same record, on which the first-purchase bonuses depend.
 */
#include "client/app/login/ClientLogin.h"
#include "client/config/app/GameConfig.h"
#include "client/config/items/ShopTables.h"
#include "client/config/progress/ActivityTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/jumps/ScriptCalls.h"
#include "client/jumps/ScriptFunction.h"
#include "client/net/requests/app/LoginRequests.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/platform/VoskSDKManager.h"
#include "client/platform/statistics/AnalysisManager.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/progress/vip/UI_VIPWnd.h"
#include "client/progress/vip/VIPEvents.h"
#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/requests/Refusals.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/base/Random.h"
#include "engine/ui/Localization.h"

// The jump goes through OpenChargeWnd and not straight to the window, so the recharge switch
// applies to it as well.
FUNC_JUMP(WndRecharge, ClientData::ClientVIP::OpenChargeWnd)

namespace ClientData {

namespace {

// Both ends of the range are inclusive: product 1999 is listed, 2000 is not. kGemItem is the item
// id under which OnChargeFinished shows bought gems.
constexpr u32 kFirstListed = 1000, kLastListed = 1999, kGemItem = 3;

/// What a purchase counts as, by f_GsType.
enum ProductKind : u32 { Gems = 1, PointCard = 2, Draw = 4 };

/// Calls into a window or table that may exist only as a script.
template <class... A>
void TellScript(std::string_view table, std::string_view function, const A&... arguments)
{
    // A function that no script defines is skipped silently. A script error is logged and goes no
    // further, so a failing script cannot keep OnUpdateChargeRes from its remaining steps.
    try {
        if (const ScriptValue call = ScriptFunction(table, function))
            call.Call(arguments...);
    } catch (const ScriptError& error) {
        Log::Error("{0}.{1} failed: {2}", table, function, error.what());
    }
}

// Fits a table whose rows have f_RechargeID. An empty table sells nothing.
template <class Table>
bool IsSoldIn(u32 rechargeId)
{
    const auto& rows = Table::Singleton().Array;
    return std::ranges::any_of(rows, [rechargeId](const auto& row) { return row.f_RechargeID == rechargeId; });
}

// More than a query: it shows a tip when recharging is closed. Call it in answer to something the
// player did, and once for each such act.
bool IsRechargeOpen()
{
    const bool isOpen = FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSwitch_Recharge);
    if (!isOpen)
        Modules::UI::TellKey("充值功能准备中，敬请期待！", Modules::UI::Tell::Tip);
    return isOpen;
}

std::string NewOrderId()
{
    // Milliseconds since 1970 and a random number, as in 1700000000000-57. Two orders of the same
    // millisecond differ by the random part alone.
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return Format("{0}-{1}", std::chrono::duration_cast<std::chrono::milliseconds>(now).count(), Random::Range(10, 100));
}

} // namespace

// ---- Products

/* static */ Row<Item_t_Recharge> ClientVIP::ProductOf(u32 rechargeId)
{
    // The result is empty for an unknown id, so callers test it before use.
    return Config_t_Recharge::Singleton().FirstRow(&Item_t_Recharge::f_ID, rechargeId);
}

/* static */ Rows<Item_t_Recharge> ClientVIP::ListedProducts()
{
    return Config_t_Recharge::Singleton().RowsWhere(
        [](const Item_t_Recharge& product) { return product.f_ID >= kFirstListed && product.f_ID <= kLastListed; });
}

/* static */ bool ClientVIP::IsDianKa()
{
    // The first listed product decides the kind for the whole list. An empty list throws, because
    // there is nothing to decide by.
    const Rows<Item_t_Recharge> products = ListedProducts();
    if (products.empty())
        throw std::logic_error("Only id of 1000 to 2000 will show in client.");
    return products.front()->f_GsType == PointCard;
}

/* static */ const std::string& ClientVIP::DeviceID() { return ClientLogin::Singleton().adid(); }

bool ClientVIP::ThisIsFirstCharge(const Item_t_Recharge& product) const
{
    // First is meant for each product separately: buying one leaves the bonus of the others
    // untouched.
    return std::ranges::count(ListChargeID, product.f_ID) == 0;
}

u32 ClientVIP::GetGemCount(u32 rechargeId) const
{
    // An unknown product counts as 0 gems. With 60 gems, a first bonus of 60 and a daily bonus of
    // 6, the first purchase gives 120 and later ones 66.
    const Row<Item_t_Recharge> product = ProductOf(rechargeId);
    if (!product)
        return 0;
    return product->f_RechargeDiamonds +
           (ThisIsFirstCharge(*product) ? product->f_FirstRechargeExtraDiamonds : product->f_DailyRechargeExtraDiamonds);
}

bool ClientVIP::IsShowQVFirstRechargeWnd() const
{
    // One row that is unpaid or unclaimed is enough for true. It turns false when each row is both
    // reached and received, and is false for an empty table.
    return std::ranges::any_of(Config_t_qv_first_recharge::Singleton().Array, [this](const Item_t_qv_first_recharge& row) {
        return ChargedMoney < row.f_RechargeMoney || std::ranges::count(ReceivedFirstChargeReward, row.f_ID) == 0;
    });
}

// ---- What was bought

void ClientVIP::GetChargeInfo()
{
    // The server's list replaces the local one, including the ids that OnUpdateChargeRes has added
    // since the last load.
    const auto take = [this](const GameMsg_S2C_GetChargeInfoRes& reply) {
        ListChargeID = reply.m_listChargeID;
        CanGetFirstChargeReward = reply.m_bCanGetFirstChargeReward;
        DianKaHasCharged = reply.m_bHasCardCharged;
        HasCharged = reply.m_bHasCharged;
        ChargedMoney = 0;
        ReceivedFirstChargeReward = {1, 2};
        ResetChargeButton();
    };
    AppInterface::Requests<PlayerRequests>().SendMsgGetChargeInfo(m_life(take));
}

/* static */ void ClientVIP::ResetChargeButton() { Messenger::Broadcast(VIPEvents::OnRefreshCharge); }

void ClientVIP::ClaimFirstChargeReward(Callback<> onSucceed)
{
    // The flag falls only when the server has granted the reward. Listeners are told before
    // onSucceed runs, so the caller finds the state already updated.
    const auto take = [this, onSucceed] {
        CanGetFirstChargeReward = false;
        ResetChargeButton();
        onSucceed();
    };
    AppInterface::Requests<PlayerRequests>().SendMsgGetFirstChargeReward(Modules::UI::Ask(m_life, take, Modules::UI::Tell::Box));
}

// ---- A purchase

bool ClientVIP::Charge(u32 rechargeId)
{
    // The returned true means only that the question was sent. Whether the purchase goes through
    // is known later, in OnUpdateChargeRes.
    Log::Info("the server is asked whether product {0} may be bought", rechargeId);
    // The payment uses the product and account ids of the reply, not the id that was asked about.
    const auto pay = [this](const GameMsg_S2C_CheckChargeRes& reply) { SDKCharge(reply.m_nChargeID, reply.m_nAccountID); };
    AppInterface::Requests<LoginRequests>().SendMsgCheckCharge(rechargeId, DeviceID(), IsIOS(),
        Modules::UI::Ask(m_life, pay, Modules::UI::Tell::Box).Once()); // A further answer must not cost money.
    return true;
}

void ClientVIP::SDKCharge(u32 rechargeId, u32 accountId)
{
    // A product that the table lacks ends the purchase here, before the SDK is involved.
    const Row<Item_t_Recharge> product = ProductOf(rechargeId);
    if (!product)
        return Modules::UI::TellText(Format(Localization::Get("找不到该充值数据，id: {0} "), rechargeId), Modules::UI::Tell::Box);
    const RoleInfoData& role = *ClientPlayer::Singleton().RoleInfo();
    // The setting is a minimum level. With "20", level 19 sends openMolPay as "0" and level 20 as
    // "1"; text that is not a number leaves it at "0".
    const std::optional<u32> otherWayFrom = Parse<u32>(m_tdpayConfig);
    // Only the number of the server is at hand here, so it serves as both its id and its name.
    const std::string server = std::to_string(CommonPlayerInfo::SereverID());
    VoskSDKPayment payment;
    payment.openGooglePay = "0";
    payment.openMolPay = otherWayFrom && role.Level() >= *otherWayFrom ? "1" : "0";
    payment.money = ToText(product->f_RechargeMoney);
    payment.productName = Format(Localization::Get("{0}钻"), product->f_RechargeDiamonds);
    payment.productId = std::to_string(product->f_ID);
    payment.orderId = NewOrderId();
    payment.accountId = accountId;
    payment.roleId = std::to_string(role.RoleID());
    payment.roleName = role.RoleName();
    payment.roleLevel = std::to_string(role.Level());
    payment.serverId = server;
    payment.serverName = server;
    payment.deviceId = DeviceID();
    payment.danceClubName = ClientDanceRegiment::Singleton().SelfDGName();
    payment.vipLevel = std::to_string(VIPLevel());
    payment.GemsCount = std::to_string(role.GemCount());
    VoskSDKManager::Singleton().Pay(std::move(payment));
}

void ClientVIP::OnUpdateChargeRes(const GameMsg_S2C_UpdateCharge& msg)
{
    // A failed purchase is reported before any state changes, so the record and the bonuses stay
    // as they were.
    if (msg.m_nMsgCode != 0)
        return Modules::UI::TellCode(msg.m_nMsgCode, Modules::UI::Tell::Box);
    HasCharged = true;
    CanGetFirstChargeReward = msg.m_bCanGetFirstChargeReward;
    const Row<Item_t_Recharge> product = ProductOf(msg.m_nChargeID);
    if (product) {
        // The fields are joined by @_@ in a fixed order: order id, gems, money, currency, payment
        // type. The money goes out as the table has it.
        VoskSDKManager::Singleton().SendUserInfo(
            GameConfig::Event_PayStatis, Format("{0}@_@{1}钻石@_@{2}@_@{3}@_@{4}", msg.m_strOrderId, msg.m_nGetGem,
                                             product->f_RechargeMoney, product->f_CurrencyType, msg.m_nPaymentType));
        // Analytics gets a hundredth of the table's amount: 600 is tracked as 6.
        Analysis::AnalysisManager::TrackRechargeEvent(product->f_RechargeMoney * 0.01, product->f_CurrencyType, msg.m_strOrderId);
        // Point cards are remembered by one flag, gems and draws by product id. The id is added
        // only if absent, which keeps the list free of repeats and makes GetGemCount use the daily
        // bonus from now on. Other kinds are not recorded.
        if (product->f_GsType == PointCard)
            DianKaHasCharged = true;
        else if ((product->f_GsType == Gems || product->f_GsType == Draw) && ThisIsFirstCharge(*product))
            ListChargeID.push_back(product->f_ID);
    } else {
        Log::Error("A purchase of the unknown product {0} was confirmed; its gems are shown, and nothing else", msg.m_nChargeID);
    }
    // Listeners are told only now, when the flags and the list are complete, since they may read
    // them at once.
    ResetChargeButton();
    TellScript("ClientActivity", "OnRechargeSucceed", double(msg.m_nChargeID), double(msg.m_nGetGem));
    Messenger::Broadcast(MessengerEventDef::OnRefreshVIPInfo);
    // For an unknown product a row with nothing but the id is passed on, so the checks by id still
    // work and the gems can be shown.
    OnChargeFinished(product ? *product : Item_t_Recharge{.f_ID = msg.m_nChargeID}, msg.m_nGetGem);
}

/* static */ void ClientVIP::OnChargeFinished(const Item_t_Recharge& product, u32 gems)
{
    // The first three cases return, so the activity's own window answers instead of the reward
    // window. The fourth only asks for fresh data and goes on. Id and kind must both match in the
    // first two.
    if (product.f_ID == ActLittleActRechargeID && product.f_GsType == ActLittleActRechargeType)
        return TellScript("UI_Activity_LuckEverydayWnd", "PlayBuyAnim", gems);
    if (product.f_ID == ActGrowthFundRechargeID && product.f_GsType == ActGrowthFundRechangetype)
        return TellScript("UI_Activity_GrowthFundWnd", "OnChargeSucceed");
    if (IsSoldIn<Config_t_activity_redpacket>(product.f_ID))
        return TellScript("UI_Activity_HappyRedPacketWnd", "OnChargedSucceed", product.f_ID);
    if (IsSoldIn<Config_t_activity_starlight_recharge>(product.f_ID))
        ClientActivity::Singleton().GetStarAvenueInfo();
    // A purchase that brought no gems opens no reward window.
    if (gems != 0)
        Modules::UI::UI_ItemRewardWnd::Create({{kGemItem, gems, 0}});
}

// ---- Ways to the windows

/* static */ void ClientVIP::OpenChargeWnd()
{
    if (IsRechargeOpen())
        Modules::UI::UI_VIPWnd::Create(Modules::UI::UI_VIPWnd::Widget::Recharge);
}

/* static */ void ClientVIP::TryOpenFirstChargeWnd()
{
    // The switch is tested first, so the script is not called while recharging is closed. If
    // TryShow answers true, the VIP window is left unopened.
    if (IsRechargeOpen() && !ScriptCalls::Holds("UI_QVActivity_FirstChargeWnd", "TryShow"))
        Modules::UI::UI_VIPWnd::Create(Modules::UI::UI_VIPWnd::Widget::Recharge);
}

} // namespace ClientData
