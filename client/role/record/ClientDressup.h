#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"

struct Item_t_Dressup;
struct Item_t_Headframe;
struct Item_t_item;

namespace ClientData {

/// The items that decorate the profile; 0 is the default.
struct CurrDressedUp {
    u32 m_nTheme = 0;
    u32 m_nBackground = 0;
};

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

/// One head frame to choose. The default frame has no rows.
struct HeadFramData {
    Row<Item_t_Headframe> m_HeadframeConfig;
    Row<Item_t_item> m_ItemConfig;
    u32 m_Have = 0;
    bool isDefault = false;
};

/// The theme, the background and the head frame of the profile, which are items of the bag.
class ClientDressup : public CSingleton<ClientDressup>, public IClentDataProcesser {
public:
    static constexpr Event<const CurrDressedUp&> Str_OnChangeThemeSuc{"OnChangeThemeSuc"};
    static constexpr Event<const CurrDressedUp&> Str_OnChangeBgSuc{"OnChangeBgSuc"};
    static constexpr Event<> Str_OnChangeHeadFrameSuc{"OnChangeHeadFrameSuc"};

    void ForgetRole() override { m_DressedUp = {}; }

    void Take(const CurrDressedUp& told) { m_DressedUp = told; }
    const CurrDressedUp& GetCurrDressedUp() const { return m_DressedUp; }
    bool CurIsSelectDefaultBg() const { return m_DressedUp.m_nBackground == 0; }
    bool CurIsSelectDefaultTheme() const { return m_DressedUp.m_nTheme == 0; }
    void SendMsgChangeTheme(u32 themeID);
    void SendMsgChangeBackground(u32 backgroundID);
    void SendMsgChangeHeadFrame(u32 itemID);

    static bool IsHaveDressedUp(u32 itemID);
    /// Returns the two defaults, then what the player owns, then the rest.
    static std::vector<ClientDressupData> GetDressUpGoods();
    static std::vector<HeadFramData> AllHeadFrame(); // The default comes first, then the owned ones.

private:
    CurrDressedUp m_DressedUp;
};

} // namespace ClientData
