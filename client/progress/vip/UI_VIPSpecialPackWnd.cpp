/*
 * Lists the packs for sale and handles their purchase through ClientActivity. Reset only asks for
 * the purchase data; ShowItem fills the cells once the answer is there. A purchase ends in another
 * Reset, so the order and the cells are brought up to date.
 */
#include "client/progress/vip/UI_VIPSpecialPackWnd.h"

#include "client/config/progress/ActivityTables.h"
#include "client/core/scene/Named.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/role/record/OwnSex.h"
#include "client/ui/requests/Ask.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_VIPSpecialPackWnd)

void UI_VIPSpecialPackWnd::Awake()
{
    m_item.Make(*m_ItemGrid, *m_itemTemplate);
    Every(1, 1, m_life([this] {
        // Cell i shows pack i, so the order of m_packs must not change without showing the cells
        // again.
        m_item.Each([&](UI_SpecialGiftWidget& tile, int i) { tile.RefreshLeftTime(*m_packs[static_cast<std::size_t>(i)]); });
    }));
}

void UI_VIPSpecialPackWnd::Reset() { ClientActivity::Singleton().GetActRechargeBuyInfo({this, &UI_VIPSpecialPackWnd::ShowItem}); }

void UI_VIPSpecialPackWnd::ShowItem()
{
    // On an error the cells keep what they showed before.
    if (const u32 code = ClientActivity::Singleton().rechargeErrorCode)
        return TellCode(code, Tell::Box);
    m_packs = Config_t_activity_recharge_shopping::Singleton().AllRows();
    // Packs that can be bought come first, and each group keeps its table order: if only B of A,
    // B, C cannot be bought, the result is A, C, B.
    std::ranges::stable_partition(m_packs, [](const auto& pack) { return UI_SpecialGiftWidget::CanRecharge(*pack); });
    m_item.Show(m_packs.size(), [&](UI_SpecialGiftWidget& tile, int i) {
        const Row<Item_t_activity_recharge_shopping> pack = m_packs[static_cast<std::size_t>(i)];
        tile.Reset(*pack);
        OnClick(Named(tile.Object(), "m_btnBuy"), m_life([this, pack] { Buy(*pack); }));
    });
}

void UI_VIPSpecialPackWnd::Buy(const Item_t_activity_recharge_shopping& pack)
{
    // The callback runs after Buy has returned, so it holds a Row of its own and not the
    // reference.
    const auto onBought = [this, row = Row<Item_t_activity_recharge_shopping>(&pack)] {
        UI_ItemRewardWnd::Create(TableText::ParseRewardItems(ForOwnSex(row->f_RewardM, row->f_RewardF)));
        Reset();
    };
    ClientActivity::Singleton().DoActRechargeBuy(pack.f_RechargeID, m_life(onBought));
}

} // namespace Modules::UI
