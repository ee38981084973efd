#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

enum class MallCurrencyType : int;

namespace GMClient {
struct RewardItemElem;
}

namespace ClientData {

ENUM(ePriceType, i32, ePriceType_SevenDay, ePriceType_ThirtyDay, ePriceType_Permanent)

/// What the mall sells of one item. Its other values come here.
class ClientGoodsData {
public:
    u32 m_nItemType = 0;
    bool m_IsNotForSale = false;
    MallCurrencyType m_CurrencyType{};
    u32 m_FirstPrice = 0;

    u32 FirstPrice() const { return m_FirstPrice; }            // what its shortest offer costs now
};

/// The mall; its goods, carts and purchases come here.
class ClientMall : public CSingleton<ClientMall> {
public:
    Shared<ClientGoodsData> GetGoodsByID(u32 itemId) const
    {
        const Shared<ClientGoodsData>* goods = m_goods.Find(itemId);
        return goods ? *goods : nullptr;
    }

    /// Puts one line into the quick cart, or the one whose goods are used at once; then each currency of its total is
    /// checked, and the purchase sent under the wait mask. Comes with the carts: until then nothing is sent.
    bool QuickBuy(const Shared<ClientGoodsData>&, u16 /*count*/, ePriceType, bool /*use*/,
                  const Callback<u8, const std::vector<RewardItemElem>&>& /*onBought*/)
    {
        return false;
    }

    OrderedMap<u32, Shared<ClientGoodsData>> m_goods;          // by item
};

} // namespace ClientData
