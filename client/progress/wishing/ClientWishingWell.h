#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/progress/wishing/WishingTypes.h"
#include "client/protocol/player/PlayerFeatureRecords.h"

namespace GMClient {
struct GameMsg_S2C_WishingWellInfo;
} // namespace GMClient

enum class MallCurrencyType : int;

namespace ClientData {

/// The wishing well: its free wishes, and the offers for star stones. Only the server's push changes them; the replies to the
/// requests bring a result and, for a wish, what was won.
class ClientWishingWell : public CSingleton<ClientWishingWell>, public IClentDataProcesser {
public:
    static constexpr Event<> Str_OnRefreshInfo{"WishingWellRefreshInfo"};
    // Each of these carries the result code.
    static constexpr Event<u32> Str_OnRefreshExchangeItem{"OnRefreshExchangeItem"};
    static constexpr Event<u32> Str_OnExchangeItem{"OnExchangeItem"};
    static constexpr Event<u32, const std::vector<RewardItemElem>&> Str_OnWishingWellCall{"OnWishingWellCall"};

    bool IsUseCurrencyCall = false; // A wish buys the coins that it lacks. Scripts may set it.

    void RegisterMessage() override;
    void RemoveMessage() override;
    void ClearData() override;

    void SendMsgGetInfo(); // Does nothing once the info is there. The push is the answer.
    // Each of these raises the wait mask until its reply.
    void RefreshExchangeItem();
    void ExchangeItem(u32 exchangeID);
    void WishingWellCall(u32 wishPoolID, eWishingWellCallType callType);

    bool IsGetInfo() const { return m_IsGetInfo; }
    const CWishingWellRecord* GetWishingWellRecord(eWishingWellType type) const; // Null if the server has told none.
    static bool IsFree(eWishingWellType type);
    static bool IsAngelFree() { return IsFree(eWishingWellType::Angel); }
    static bool IsSpriteFree() { return IsFree(eWishingWellType::Sprite); }
    static u32 CoinCount(eWishingWellType type);

    // The exchange shop. The state of an offer is 0 until it has been taken.
    const OrderedMap<u32, u32>& GetWishingWellExchangeData() const { return m_DicExchangeData; }
    u32 RefreshCount() const { return m_RefreshCount; }
    static u32 MaxRefreshNum();
    const std::vector<u32>& ListRefreshPrice() const { return m_RefreshPrice; }
    std::optional<u32> NextRefreshPrice() const; // The last price holds for all further ones.
    MallCurrencyType RefreshCurrency() const { return m_RefreshCurrency; }

private:
    void InitData();
    void OnPushMsgInfo(const GameMsg_S2C_WishingWellInfo& msg);

    std::vector<u32> m_RefreshPrice;
    MallCurrencyType m_RefreshCurrency{3};
    bool m_IsGetInfo = false;
    u32 m_RefreshCount = 0;
    OrderedMap<u32, u32> m_DicExchangeData;
    OrderedMap<u8, CWishingWellRecord> m_DicRecord;
};

} // namespace ClientData
