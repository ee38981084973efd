#pragma once
#include "client/core/Core.h"
#include "client/core/IClentDataProcesser.h"

enum class MallCurrencyType : int;

namespace GMClient {
struct GameMsg_S2C_Mall_BuyRes;
}

namespace Modules::UI {
enum class OpenShoppingCartType : i32;
}

namespace ClientData {

ENUM(ePriceType, i32, ePriceType_SevenDay, ePriceType_ThirtyDay, ePriceType_Permanent)

/// What an item costs for one duration.
struct ClientGoodsPrices {
    ePriceType m_PriceType{};
    u32 m_CurrentPrice = 0;
};

/// What the mall sells of one item. Its other values come here.
class ClientGoodsData {
public:
    u32 m_nItemType = 0;
    bool m_IsNotForSale = false;
    MallCurrencyType m_CurrencyType{};
    std::vector<ClientGoodsPrices> m_ListPrices; // the shortest duration first

    const ClientGoodsPrices& FirstPrice() const { return m_ListPrices.at(0); }
    std::optional<ClientGoodsPrices> GetGoodsPrices(ePriceType priceType) const;
};

/// The mall. So far it buys what lies in a cart; the server's list of goods, searches and presents come here.
class ClientMall : public CSingleton<ClientMall>, public IClentDataProcesser {
public:
    void ClearData() override;

    static constexpr float RATIO_PT2GEM = 100; // points for a gem

    Shared<ClientGoodsData> GetGoodsByID(u32 itemId) const;

    /// False, and nothing is sent, when a line costs more than a request can say.
    bool MallBuyGoods(Modules::UI::OpenShoppingCartType type, Callback<const GameMsg_S2C_Mall_BuyRes&> onReturn);

    OrderedMap<u32, Shared<ClientGoodsData>> m_goods; // by item
};

} // namespace ClientData
