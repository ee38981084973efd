/*
 * Fills the counters of a currency bar and wires its buy buttons. Awake connects the buttons and
 * effects that the layout has. OnEnable then goes through a table that pairs each label with a
 * function for its value and an event, and makes one refresh callback for each label present. That
 * callback runs at once, on its event and after a change of language. The recovery countdown of
 * the action points is handled apart, because it also depends on their limit and the server's
 * clock.
 */
#include "client/items/currencies/UI_CommonCurrency.h"

#include "client/config/items/ItemTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/items/currencies/UI_BuyGoldWnd.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/progress/stars/ClientStarSign.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/Purse.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_CommonCurrency)

namespace {

// The field is a template argument, so each use is a plain function that fits the table in
// OnEnable. Before the role's data exists the value is 0.
template <auto field>
u32 OfRole()
{
    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().RoleInfo();
    return role ? static_cast<u32>(role.get()->*field) : 0;
}

template <eConsumeItemType type>
u32 InBag()
{
    return ClientItem::Singleton().GetItemNum(type);
}

u32 IdolEnergyLeft() { return ClientIdol::Singleton().IdolRoadInfo.m_daily.m_nLeftPoint; }

// The effect is laid over the child named "Sprite". If the counter, that child or its widget is
// missing, nothing is shown.
void ShowShine(EffectSlot& slot, std::string_view effect, const Ref<SceneObject>& counter)
{
    const SceneObject* icon = counter ? counter->FindBelow("Sprite") : nullptr;
    if (UIWidget* widget = icon ? icon->Get<UIWidget>() : nullptr)
        ShowEffectOver(slot, effect, *widget);
}

} // namespace

void UI_CommonCurrency::Awake()
{
    using Bar = UI_CommonCurrency;
    // A layout may lack any button but the one for gems, so null entries are skipped below. The
    // gem button is required, which is why its parent is read without a check.
    const std::pair<SceneObject*, void (Bar::*)()> buttons[] = {
        {m_BtnBuyGem.Get(), &Bar::ClickBuyGem},
        {m_BtnBuyGold.Get(), &Bar::ClickBuyGold},
        {m_BtnBuyCourtyard.Get(), &Bar::ClickBuyCurrency},
        {m_BtnBuyApt.Get(), &Bar::ClickBuyApt},
        {m_Btn_BuyGemStar.Get(), &Bar::ClickBuyGemStar},
        {m_Btn_BuyIdolEnergy.Get(), &Bar::ClickBuyIdolEnergy},
    };
    for (const auto& [button, onClick] : buttons)
        if (button)
            engine::OnClick(*button, {this, onClick});
    ShowShine(m_diamondEffect, "UIFX_shop_zuanshi", m_BtnBuyGem->Parent());
    ShowShine(m_goldEffect, "UIFX_shop_jinbi", m_BtnBuyGold ? m_BtnBuyGold->Parent() : nullptr);
    ShowShine(m_couponEffect, "ui_shop_kadai", HolderOf(m_Label_PT));
}

// The listeners are bound to ActiveLife(), so they are registered anew at each activation.
void UI_CommonCurrency::OnEnable()
{
    using enum eConsumeItemType;
    constexpr bool kPlain = true;
    const struct Counter {
        Ref<UILabel> m_label;
        u32 (*m_value)();
        const Event<>& m_changed;
        // Plain counters show all their digits, the others the short form of GetCurrencyStrNumb.
        bool m_isPlain = false;
    } counters[] = {
        {m_Label_Gold, OfRole<&RoleInfoData::m_nGold>, ClientPlayer::Str_OnRefreshGoldHandle},
        {m_LabelCourtyard, InBag<Courtyard>, ClientPlayer::Str_OnRefreshCourtyardHandle, kPlain},
        {m_Label_Gem, OfRole<&RoleInfoData::m_nGem>, ClientPlayer::Str_OnRefreshGemHandle},
        {m_Label_PT, OfRole<&RoleInfoData::m_nPt>, ClientPlayer::Str_OnRefreshPtHandle},
        {m_Label_Apt, OfRole<&RoleInfoData::m_nAPoint>, ClientPlayer::Str_OnRefreshAptHandle, kPlain},
        {m_Label_Integral, OfRole<&RoleInfoData::m_nDancePartyPoints>, ClientPlayer::Str_OnRefreshIntegral},
        {m_Label_Star, InBag<RedCrystal>, ClientItem::Str_OnRefreshStarStone},
        {m_Label_GoldStar, InBag<GoldStar>, ClientItem::Str_OnRefreshGoldStar},
        {m_Label_GemStar, InBag<GemStar>, ClientItem::Str_OnRefreshGemStar},
        {m_Label_SpiritExchange, InBag<GoldBell>, ClientItem::Str_OnRefreshSpiritExchangeItem},
        {m_Label_DanceGroupCoin, InBag<GroupCoin>, ClientItem::Str_OnRefreshDanceGroupCoin},
        {m_Label_SpiritBall, InBag<SpriteBall>, ClientItem::Str_OnRefreshSpiritBall},
        {m_Label_WishSpriteCoin, InBag<SpriteCoin>, ClientItem::Str_OnRefreshWishSpriteCoin},
        {m_Label_WishAngelCoin, InBag<AngelCoin>, ClientItem::Str_OnRefreshWishAngelCoin},
        {m_Label_SpriteHatchCoin, InBag<SpriteHatchCoin>, ClientItem::Str_OnRefreshSpriteHatchCoin},
        {m_Label_IdolCoin, InBag<IdolCoin>, ClientItem::Str_OnRefreshIdolCoin},
        {m_Label_LoveTreeCoin, InBag<LoveTreeCoin>, ClientItem::Str_OnRefreshLoveTreeCoin},
        {m_Label_SakuraCoin, InBag<SakuraCoin>, ClientItem::Str_OnRefreshSakuraCoin},
        {m_Label_RainbowCoin, InBag<RainbowCoin>, ClientItem::Str_OnRefreshRainbowCoin},
        {m_Label_Illistration, InBag<IllustrationCion>, ClientPlayer::Str_OnRefreshIllustrationHandle},
        {m_Label_Family, InBag<Family>, ClientItem::Str_OnRefreshFamilyCoin},
        {m_Label_IdolEnergy, IdolEnergyLeft, ClientPlayer::Str_OnRefreshIdolEnergyHandle, kPlain},
        {m_Label_FishMeat, InBag<FishMeat>, ClientItem::Str_OnRefreshFishMeat},
    };
    // This method can run many times. Without the clearing, a change of language would also run
    // the callbacks of earlier activations.
    m_refreshes.clear();
    for (const Counter& counter : counters) {
        if (!counter.m_label)
            continue;
        // The row is captured by value, because the table is gone when this method returns while
        // the callback lives on.
        const Callback<> refresh = ActiveLife()([counter] {
            const u32 value = counter.m_value();
            counter.m_label->SetText(counter.m_isPlain ? std::to_string(value) : CommonFunc::GetCurrencyStrNumb(value));
        });
        Messenger::AddListener(counter.m_changed, refresh);
        m_refreshes.push_back(refresh);
        // The value may have changed while the bar was inactive and no listener was there to
        // notice, so it is shown at once.
        refresh();
    }
    // This is a second listener on the event of the action points: their label has its own in the
    // table, and the countdown must vanish or return as they cross the limit.
    Messenger::AddListener(ClientPlayer::Str_OnRefreshAptHandle, {ActiveLife(), this, &UI_CommonCurrency::RefreshCountDown});
    RefreshCountDown();

    // Other code can show or hide these two counters by event. Until one arrives they stay as they
    // are.
    const auto follow = [this](const Event<bool>& status, Ref<SceneObject> counter) {
        if (counter)
            Messenger::AddListener(status, ActiveLife()([counter](bool isShown) { counter->SetActive(isShown); }));
    };
    follow(MessengerEventDef::TopSideCurrency_PtStatus, HolderOf(m_Label_PT));
    follow(MessengerEventDef::TopSideCurrency_DanceGroypCoinStatus, HolderOf(m_Label_DanceGroupCoin));
}

/// The short form of a large number has the language's own unit.
void UI_CommonCurrency::OnLanguageSwitched()
{
    for (const Callback<>& refresh : m_refreshes)
        refresh();
}

void UI_CommonCurrency::RefreshCountDown()
{
    const ClientPlayer& player = ClientPlayer::Singleton();
    // Leaving early is harmless to the label: Start and each change of the action points call this
    // again.
    if (!m_AptCountDown || !m_AptCountDown->label() || !player.RoleInfo())
        return;
    // Despite its name, LeftRecoverTime is a moment on the server's clock: at 940, a value of 1000
    // leaves 60. The signed 64-bit type lets a moment already past give a negative number instead
    // of wrapping.
    const i64 left = i64{player.RoleInfo()->LeftRecoverTime()} - ServerClock::SavedServerTime();
    // At or above the limit there is no recovery to count down to. This is the limit for recovery,
    // not the total one that UI_BuyGoldWnd checks for overflow.
    if (player.RoleInfo()->Apt() >= Purse::AptUpperLimit())
        m_AptCountDown->Hide();
    else
        m_AptCountDown->Show("{0:D2}:{1:D2}", static_cast<float>(left), false);
}

void UI_CommonCurrency::ClickBuyGem() { QVFuncJumpHelper::Jump(QVFuncJumpType::WndRecharge); }
// Gold, courtyard energy and action points share one window and differ only in the currency passed
// to it.
void UI_CommonCurrency::ClickBuyGold() { UI_BuyGoldWnd::Create(UI_BuyGoldWnd::CurrencyType::Gold); }
void UI_CommonCurrency::ClickBuyCurrency() { UI_BuyGoldWnd::Create(UI_BuyGoldWnd::CurrencyType::Courtyard); }
void UI_CommonCurrency::ClickBuyApt() { UI_BuyGoldWnd::Create(UI_BuyGoldWnd::CurrencyType::Apt); }

void UI_CommonCurrency::ClickBuyGemStar() { UI_QuickBuyWnd::CreateWnd(ClientStarSign::Singleton().m_StarChartItemID, 1); }

void UI_CommonCurrency::ClickBuyIdolEnergy() { UIManager::Open(UIFlag::ui_idol_buyenergy); }

} // namespace Modules::UI
