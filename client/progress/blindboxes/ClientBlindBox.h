#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/protocol/progress/BlindBoxRecords.h"

namespace GMClient {
struct GameMsg_S2C_Blindbox_AddBadge;
struct GameMsg_S2C_Blindbox_AddBlindbox;
struct GameMsg_S2C_Blindbox_DestroyRes;
struct GameMsg_S2C_Blindbox_SyncInfo;
} // namespace GMClient

struct Item_t_blindbox_series;
enum class Sex_Type : int;

namespace ClientData {

/// The player's blind boxes and badges, the styles collected of each series, and the boxes that are on the shelf now.
/// Each request holds the wait mask. A refusal is told by a tip, and only a success is broadcast.
class ClientBlindBox : public CSingleton<ClientBlindBox>, public IClentDataProcesser {
public:
    /// What t_blindbox_series calls f_Classification.
    enum class CurrShowTag : u16 { Cloth, MakeUp, Jewelry, Tattoo, Discount, LimitedTime };
    /// The page that the player sees, by the numbers of the optional guide.
    enum class CurrGuideModule : u32 { None, Mall, Buy, BlindBox, Cabine };

    using Boxes = OrderedMap<u32, BlindboxData>; // By the box's own id.
    using SeriesList = std::vector<Row<Item_t_blindbox_series>>;

    static constexpr u32 kLuckItem = 509; // Its count in the bag is the player's luck.

    static constexpr Event<> BlindBox_RefreshBlindBox{"BlindBox_RefreshBlindBox"};
    static constexpr Event<u32, u8, u16> BlindBox_UseLucky{"BlindBox_UseLucky"}; // Result, luck spent, style.
    static constexpr Event<u32> BlindBox_BuyBlindbox{"BlindBox_BuyBlindbox"};
    static constexpr Event<u32> BlindBox_OpenBlindBox{"BlindBox_OpenBlindBox"};
    static constexpr Event<u32> BlindBox_SendBlindBox{"BlindBox_SendBlindBox"};
    static constexpr Event<u32, bool> BlindBox_DestroyBlindBox{
        "BlindBox_DestroyBlindBox"}; // Result, and whether it was recovered.
    static constexpr Event<> BlindBox_AddBlindBoxBadge{"BlindBox_AddBlindBoxBadge"};
    static constexpr Event<> BlindBox_AddBlindbox{"BlindBox_AddBlindbox"};

    void RegisterMessage() override;
    void ClearData() override;

    // The player's
    Boxes GetNotOpenBlindBox() const { return BoxesOf(EBlindboxStatus::EBlindboxStatus_Buy); }
    Boxes GetOpenBlindBox() const { return BoxesOf(EBlindboxStatus::EBlindboxStatus_Open); }
    bool IsHaveBadge() const { return !m_ListBadge.empty(); }
    const std::vector<u8>& ListBadge() const { return m_ListBadge; }
    std::vector<u16> GetHaveStyeBySeriesID(u32 seriesID) const;

    // On sale. Each list has the series for one sex that are open now.
    SeriesList GetAllGoods(Sex_Type sex) const;
    SeriesList GetRecommendGoods(Sex_Type sex) const;
    SeriesList GetCurrTagGoods(Sex_Type sex, CurrShowTag tag) const;
    const std::vector<u16>& ListCurrVecID() const { return m_ListCurrVecID; } // The style in each box on the shelf.

    // Hints
    u8 ConsumeLittleLuckyValue() const { return m_ConsumeLittleLuckyValue; }
    u8 ConsumeSuperLuckLuckyValue() const { return m_ConsumeSuperLuckLuckyValue; }
    /// Returns the name of the style among those of others of its series, in a random order.
    static std::vector<std::string> GetTipsListString(std::size_t tipsCount, u32 seriesID, u32 styleID);

    // Requests
    void SendMsg_RefreshBlindBox(u32 seriesID);
    void SendMsg_UseLucky(u32 luck, u16 styleID); // Every reply is broadcast, and none is told.
    void SendMsg_BuyBlindbox(u32 couponID, const std::vector<u16>& styleIDs);
    void SendMsg_OpenBlindBox(u32 boxID);
    void SendMsg_SendBlindBox(u32 boxID, u32 friendID);
    void SendMsg_DestroyBlindBox(u32 boxID, bool isRecycled); // An opened box goes into the bag, or back for its price.

    bool isShowAnim = true; // Whether an effect plays when a box opens. The choice lasts until the program ends.

    CurrGuideModule GuideModule() const { return m_CurrGuideModule; }
    void SetGuideModule(CurrGuideModule module) { m_CurrGuideModule = module; }

private:
    Boxes BoxesOf(EBlindboxStatus status) const;
    void SyncBlindboxInfo(const GameMsg_S2C_Blindbox_SyncInfo& msg);
    void Msg_AddBlindBoxBadge(const GameMsg_S2C_Blindbox_AddBadge& msg);
    void Msg_AddBlindboxRes(const GameMsg_S2C_Blindbox_AddBlindbox& msg);
    void OnTakenOut(const GameMsg_S2C_Blindbox_DestroyRes& reply);

    Boxes m_mapBlindbox;
    std::vector<u8> m_ListBadge;
    OrderedMap<u16, std::vector<u16>> m_mapBlindBoxSeries;
    std::vector<u16> m_ListCurrVecID;
    SeriesList m_AllBlindBoxGoodsList; // New and hot ones first, then by discount.
    u8 m_ConsumeLittleLuckyValue = 0, m_ConsumeSuperLuckLuckyValue = 0;
    CurrGuideModule m_CurrGuideModule = CurrGuideModule::None;
};

} // namespace ClientData
