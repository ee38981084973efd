#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"

struct Item_t_beautify_card;
namespace GMClient {
enum class EBeautifySetting : u8;
struct GameMSG_S2C_SyncBeautifyInfo;
} // namespace GMClient

namespace ClientData {

/// The cards that can be exchanged for one merged card.
struct ExchangeData {
    std::vector<Row<Item_t_beautify_card>> m_ExchangeConfig;
    bool m_isExchange = false;
    u32 m_MergeId = 0;
};

/// The cards that decorate the player's presence: which are owned, which are in use, and which are about to be.
class ClientBeautify : public CSingleton<ClientBeautify>, public IClentDataProcesser {
public:
    using Cards = std::vector<Row<Item_t_beautify_card>>;
    using Decorations = OrderedMap<EBeautifySetting, u16>;
    static constexpr u32 kMergedCard = 5; // The f_Type of a whole card.

    static constexpr Event<u32> Str_OnBuyDecorateResHandle{"OnBuyDecorateResHandle"};
    static constexpr Event<u32> Str_OnUseDecorateResHandle{"OnUseDecorateResHandle"}; // Only scripts raise it.
    static constexpr Event<u16> Str_OnBeautifyExchangeSuc{"OnBeautifyExchangeSuc"};
    static constexpr Event<u32> Str_OnSetHorseCardIDSuc{"OnSetHorseCardIDSuc"};

    void RegisterMessage() override;
    void ForgetRole() override;

    // The parts from which a profile card is put together, by their place on the card
    static Cards topList() { return OfType(0); }
    static Cards bottomList() { return OfType(1); }
    static Cards leftList() { return OfType(2); }
    static Cards borderList() { return OfType(3); }
    static Cards bgList() { return OfType(4); }

    Decorations mineNewDecorateDic; // The pending choices, which windows write and UseDecorate sends.
    const Decorations& mineDecorateDic() const { return m_own.m_used; }
    u16 GetUsedDecorateId(EBeautifySetting type) const;
    bool isUsed(EBeautifySetting type, u32 id) const;
    bool isUnlock(EBeautifySetting type, u32 id) const;
    std::vector<u16> unlockedList() const;
    void AddUnlockBeautify(EBeautifySetting type, u16 id);
    void BuyDecorate(EBeautifySetting type, u32 id);
    void UseDecorate();
    void SendMsgBeautifyExchange(u16 exchangeID);
    OrderedMap<u32, ExchangeData>& AllMerge(); // Builds the groups anew.
    OrderedMap<u32, ExchangeData>& GetAllMerge() { return m_AllMerge.empty() ? AllMerge() : m_AllMerge; }

    // The mount on which a couple's profile shows the two
    u32 CurSetHorseCardID() const { return m_own.m_mount; }
    bool IsShowMountAnim() const { return CurSetHorseCardID() != 0; }
    void SendMsgSetHorseCardID(u32 horseCardID);

private:
    static Cards OfType(u32 type);
    void OnBeautifySync(const GameMSG_S2C_SyncBeautifyInfo& msg);

    struct Own {
        bool m_isTold = false;
        Decorations m_used;
        OrderedMap<EBeautifySetting, std::vector<u16>> m_unlocked;
        u32 m_mount = 0;
    };
    Own m_own;
    OrderedMap<u32, ExchangeData> m_AllMerge;
};

} // namespace ClientData
