#pragma once
#include "client/protocol/SharedRecords.h"

enum class MallCurrencyType : int;

namespace ClientData {
enum class ePriceType : i32;
}

namespace GMClient {

ENUM(MallMsgType, u16, Mall_Msg_BeginID = 4864, MSG_S2C_Mall_Sync, MSG_C2S_Mall_Buy, MSG_S2C_Mall_BuyRes, MSG_C2S_Mall_Send,
    MSG_S2C_Mall_SendRes)

struct MallData {
    u32 m_nItemType{};
    u8 m_nDiscount{}; // percent of the list price to pay
    bool m_bNew{};
    bool m_bHot{};
    bool m_bCanSend{};
    bool m_bNonsale{};
    bool m_bShow{};
    bool m_nIsShowGift{};
    MallCurrencyType m_nCurrency{};
    u32 m_nPrice1{}; // for seven days; 0: not offered
    u32 m_nPrice2{}; // for thirty days
    u32 m_nPrice3{}; // for good
    u16 m_nShowIdx{};
    u8 m_nCountry{};
    u32 m_nSellTime0{}; // on sale from here
    u32 m_nSellTime1{}; // to here
    FIELDS(m_nItemType, m_nDiscount, m_bNew, m_bHot, m_bCanSend, m_bNonsale, m_bShow, m_nIsShowGift, As<u8>(m_nCurrency),
        m_nPrice1, m_nPrice2, m_nPrice3, m_nShowIdx, m_nCountry, m_nSellTime0, m_nSellTime1)
};

/// One line of a purchase.
struct BuyItem {
    u32 m_nItemType{};
    u16 m_nCount{};
    MallCurrencyType m_nCurrency{};
    ePriceType m_nPriceType{};
    u32 m_nCost{}; // what the client expects all of them to cost
    FIELDS(m_nItemType, m_nCount, As<u8>(m_nCurrency), As<u8>(m_nPriceType), m_nCost)
};

struct GameMsg_S2C_Mall_Sync : ServerMsg<MallMsgType::MSG_S2C_Mall_Sync> {
    bool m_bEnd{}; // the last part of the list
    std::vector<MallData> m_listData;
    FIELDS(m_bEnd, m_listData)
};

struct GameMsg_C2S_Mall_Buy : ClientMsg<MallMsgType::MSG_C2S_Mall_Buy> {
    u8 m_nBuyType{}; // 1 the cart, 2 quick, 3 quick and used at once, 0 else
    std::vector<BuyItem> m_listItems;
    FIELDS(m_nBuyType, m_listItems)
};
struct GameMsg_S2C_Mall_BuyRes : ServerMsg<MallMsgType::MSG_S2C_Mall_BuyRes> {
    u8 m_nBuyType{};
    u32 m_nMsgCode{};
    std::vector<RewardItemElem> m_listGift; // what comes on top
    FIELDS(m_nBuyType, m_nMsgCode, m_listGift)
};

struct GameMsg_C2S_Mall_Send : ClientMsg<MallMsgType::MSG_C2S_Mall_Send> {
    u32 m_nTargetRoleID{};
    std::vector<BuyItem> m_listItems;
    FIELDS(m_nTargetRoleID, m_listItems)
};
struct GameMsg_S2C_Mall_SendRes : ResultMsg<MallMsgType::MSG_S2C_Mall_SendRes> {};

} // namespace GMClient
