#pragma once
#include "client/config/ConfigTable.h"
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"

struct Item_t_light_star;
struct Item_t_star_sign;
struct Item_t_star_sign_boss;

namespace GMClient {
struct GameMsg_S2C_StarSign_InjectSandRes;
struct GameMsg_S2C_StarSign_OpenChartRes;
struct GameMsg_S2C_StarSign_SyncInfo;
} // namespace GMClient

namespace ClientData {

class ClientStarSignData;

/// One star and the sand in it, as the server last told them. The stars and signs around it are looked up at each call.
class ClientStarData {
public:
    u32 BoutiqueDropID = 0; // No table gives a star such an item yet.

    explicit ClientStarData(const Item_t_light_star& row);
    static Shared<ClientStarData> CreateStar(Row<Item_t_light_star> row); // Null for a null row.

    u32 ID() const;
    i32 StarType() const;
    const Item_t_light_star& Config() const;
    Vec3 LocalPos() const { return m_LocalPos; } // Its place on the chart.

    u32 CurrentCount() const { return m_CurrCount; }
    void SetCurrentCount(u32 count) { m_CurrCount = count; }
    bool IsFinished() const { return m_isFinished; }
    void SetIsFinished(bool isFinished) { m_isFinished = isFinished; }

    Shared<ClientStarData> PreStar() const; // Null for a star that follows no other.
    std::vector<Shared<ClientStarData>> PostStar() const;
    Shared<ClientStarSignData> SignData() const;
    /// Whether it is dark and the star before it is lit.
    bool TakesSand() const;

private:
    friend class ClientStarSign;

    Row<Item_t_light_star> m_Config;
    Vec3 m_LocalPos{0};
    u32 m_CurrCount = 0;
    bool m_isFinished = false;
    u32 m_signID = 0;
};

/// One star sign. It opens when the sign before it is lit.
class ClientStarSignData {
public:
    bool IsOpen = false;

    explicit ClientStarSignData(const Item_t_star_sign& row);

    u32 ID() const;
    const Item_t_star_sign& Config() const;
    const std::vector<Shared<ClientStarData>>& ListStar() const { return m_ListStar; }
    Shared<ClientStarSignData> PreSign() const;
    Shared<ClientStarSignData> PostSign() const; // The sign that this one opens.
    Row<Item_t_star_sign_boss> Boss() const;

    u32 CountLit() const;
    bool CheckFinished() const { return CountLit() == m_ListStar.size(); }

private:
    friend class ClientStarSign;

    Row<Item_t_star_sign> m_Config;
    std::vector<Shared<ClientStarData>> m_ListStar;
};

/// The player's star signs: which are open, which stars are lit, and the current one.
class ClientStarSign : public CSingleton<ClientStarSign>, public IClentDataProcesser {
public:
    // They come with every reply, whatever its result code.
    static constexpr Event<u32> Str_OnChangeCurrStarSignRes{"OnChangeCurrStarSignRes"};
    static constexpr Event<const GameMsg_S2C_StarSign_InjectSandRes&> Str_OnInjectStarSandRes{"OnInjectStarSandRes"};
    static constexpr Event<const GameMsg_S2C_StarSign_OpenChartRes&> Str_OnChartCallRes{"OnChartCallRes"};

    u32 m_StarChartItemID = 0; // What a draw from the star plate costs, and how many of it.
    u32 m_StarChartPrice = 0;

    void RegisterMessage() override;
    void RemoveMessage() override;
    void ClearData() override;

    u32 CurrStarSignID() const { return m_CurrStarSignID; } // 0 until the server has told it.
    /// The signs in the order in which they open. Every message of the server with all stars makes new records.
    const std::vector<Shared<ClientStarSignData>>& ListAllSign() const { return m_ListAllSign; }
    // These return null if there is none.
    Shared<ClientStarSignData> CurrStarSign() const { return GetStarSignData(m_CurrStarSignID); }
    Shared<ClientStarSignData> GetStarSignData(u32 id) const;
    Shared<ClientStarData> GetStarData(u32 id) const;
    Shared<ClientStarData> GetItemDropStar(u32 itemID) const;

    // The caller of the first two raises the wait mask.
    void ChangeCurrStarSign(u32 targetID);
    void InjectStarSand(u32 starID, u32 count);
    void ChartCall(u32 callType); // 1 or 10 draws.

    /// Replaces the taunt by another one of the boss. It stays if the boss has no other.
    static void RandBossLanguage(Row<Item_t_star_sign_boss> boss, std::string& taunt);

private:
    void OnGetStarSignInfoRes(const GameMsg_S2C_StarSign_SyncInfo& msg);
    void OnInjectStarSandRes(const GameMsg_S2C_StarSign_InjectSandRes& reply);
    void MakeSigns();

    u32 m_CurrStarSignID = 0;
    OrderedMap<u32, Shared<ClientStarData>> m_DicAllStar;
    OrderedMap<u32, Shared<ClientStarSignData>> m_DicAllStarSign;
    std::vector<Shared<ClientStarSignData>> m_ListAllSign;
};

/// The names that the signs' pictures have.
struct StarSignCommonDef {
    static constexpr std::string_view Str_BGName = "BG_StarSign", Str_StarSignBName = "StarSign_B_{0}",
                                      Str_StarSignSName = "StarSign_S_{0}";
    static constexpr std::string_view Str_SNameBigStar[] = {"new/star_b_b", "new/star_g_b", "new/star_y_b"};
    static constexpr std::string_view Str_SNameSmallStar[] = {"new/star_b_s", "new/star_g_s", "new/star_y_s"};
};

} // namespace ClientData
