#pragma once
#include "client/core/IClentDataProcesser.h"

struct Item_t_Dressup;
struct Item_t_item;

namespace ClientData {

/// One theme or background to choose for the profile. A default has item id 0 and no rows.
struct ClientDressupData {
    CLASS_ENUM(DataType, int, DefaultTheme, DefaultBg, Theme, Bg, Max)

    Row<Item_t_Dressup> m_DressupConfig;
    Row<Item_t_item> m_ItemConfig;
    bool m_Have = false;
    DataType m_DataType = DataType::Max;
    u32 m_ItemID = 0;

    static ClientDressupData CreateDressup(u32 itemId, DataType dataType);
};

class ClientDressup : public CSingleton<ClientDressup>, public IClentDataProcesser {
public:
    /// Returns the two defaults, then what the player owns, then the rest.
    static std::vector<ClientDressupData> GetDressUpGoods();
};

} // namespace ClientData
