/*
 * Sells closed boxes from a shuffled shelf and follows each one until it is opened, given away,
 * recycled or added to a collection. A refresh fills the shelf, a purchase moves styles from there
 * into the cabinet as numbered boxes, and later requests name a box by its number. A box must be
 * closed to be opened or sent, and opened to be destroyed. Destroying it either pays a recovery
 * price or hands out its content and marks its style as collected, which can earn a badge. The
 * designer shop goes past all this and gives the content directly.
 */
#include <set>

#include "client/config/items/ItemTables.h"
#include "client/config/progress/BlindBoxTables.h"
#include "client/core/time/DateTime.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/progress/BlindBoxMessages.h"
#include "client/ui/message/UIMessageMgr.h"
#include "world/Area.h"
#include "world/DemoWorld.h"
#include "world/areas/social/friends/FriendBook.h"
#include "world/areas/social/mail/Mailbox.h"

namespace World {

namespace {

constexpr u32 kLuck = 509;
constexpr u32 kPercent = 100;

} // namespace

/// Blind boxes: each player has a shelf, a cabinet and a collection. The designer shop sells the same styles openly.
class BlindBoxArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_Blindbox_Refresh, GameMsg_C2S_Blindbox_UseLucky, GameMsg_C2S_Blindbox_Buy, GameMsg_C2S_Blindbox_Open,
            GameMsg_C2S_Blindbox_Send, GameMsg_C2S_Blindbox_Destroy, GameMsg_C2S_DesignerShop_Buy>(this);
    }

    /// A rich player has closed boxes of every series that fits, some opened ones, and half a collection.
    void Prepare(Player& player, Preset preset) override
    {
        constexpr u32 kRichLuck = 120, kCoupon = 29001, kBigCoupon = 29002;
        Cabinet& cabinet = player.State<Cabinet>();
        // Gives each resident one badge from 1 to 6 by id, so that their profiles differ.
        if (preset == Preset::Resident)
            cabinet.m_info.m_setBadge = {static_cast<u8>(player.Id() % 6 + 1)};
        if (preset != Preset::Rich)
            return;
        player.Give(kLuck, kRichLuck);
        player.Give(kCoupon, 2);
        player.Give(kBigCoupon, 1);
        cabinet.m_info.m_setBadge = {1, 3};
        for (const Item_t_blindbox_series& series : Table<Config_t_blindbox_series>().Array) {
            if (!Fits(player, series))
                continue;
            const Rows<Item_t_blindbox> styles = Table<Config_t_blindbox>().GetCurrItem(series.f_BlindBoxSeriesID);
            std::vector<u16>& collected = cabinet.m_info.m_mapBlindBoxSeries[static_cast<u16>(series.f_BlindBoxSeriesID)];
            // Styles at even places are collected. Of the others, only the second is added as a
            // closed box and the fourth as an opened one. In a series of six, that makes three
            // collected styles, two boxes and one style left to find.
            for (std::size_t i = 0; i < styles.size(); ++i) {
                const u16 style = static_cast<u16>(styles[i]->f_BlindBoxStyleID);
                if (i % 2 == 0)
                    collected.push_back(style);
                else if (i < 4)
                    Add(player, style).m_nStatus =
                        i == 1 ? EBlindboxStatus::EBlindboxStatus_Buy : EBlindboxStatus::EBlindboxStatus_Open;
            }
        }
    }

    void OnEnter(Player& player) override
    {
        GameMsg_S2C_Blindbox_SyncInfo push;
        push.m_blindbox = player.State<Cabinet>().m_info;
        player.Send(push);
    }

    void DescribeProfile(Player& player, COtherRoleInfo& profile) override
    {
        profile.m_listBadge = player.State<Cabinet>().m_info.m_setBadge;
    }

    // ---- The shelf

    /// Puts one box for each regular style on the shelf, in any order. With some luck a hidden style lies in one of them.
    GameMsg_S2C_Blindbox_RefreshRes On(Player& player, const GameMsg_C2S_Blindbox_Refresh& request)
    {
        const Item_t_blindbox_series& series = SeriesOf(request.m_nSeriesID);
        Require(Config_t_blindbox_series::IsOpen(&series, GetWorld().DateNow()));
        std::vector<u16> shelf;
        // Each style goes to a random place among those already there, both ends included, which
        // is why one is added to the size. This shuffles the shelf while it is being filled.
        for (const Row<Item_t_blindbox>& style : Table<Config_t_blindbox>().GetCurrItem(series.f_BlindBoxSeriesID))
            shelf.insert(shelf.begin() + Roll(static_cast<u32>(shelf.size()) + 1), static_cast<u16>(style->f_BlindBoxStyleID));
        // Each hidden style has its own chance in percent: with 5, the rolls 0 to 4 succeed. It
        // replaces a box instead of adding one, so the size of the shelf gives nothing away. A
        // later hidden style may land on an earlier one.
        for (const Row<Item_t_blindbox>& style : Table<Config_t_blindbox>().GetListCurrSeriesItem(series.f_BlindBoxSeriesID))
            if (Roll(kPercent) < style->f_HideProbability)
                shelf.at(Roll(static_cast<u32>(shelf.size()))) = static_cast<u16>(style->f_BlindBoxStyleID);
        // The shelf is kept because a purchase is checked against it. A new refresh replaces the
        // old shelf, whatever its series.
        player.State<Cabinet>().m_shelf = shelf;
        GameMsg_S2C_Blindbox_RefreshRes reply;
        reply.m_nSeriesID = request.m_nSeriesID;
        reply.m_vecID = shelf;
        return reply;
    }

    GameMsg_S2C_Blindbox_UseLuckyRes On(Player& player, const GameMsg_C2S_Blindbox_UseLucky& request)
    {
        player.Take(kLuck, request.m_nCount);
        GameMsg_S2C_Blindbox_UseLuckyRes reply;
        reply.m_nCount = static_cast<u8>(request.m_nCount);
        return reply;
    }

    // Sells one or more boxes from the present shelf. Everything is checked before the payment,
    // including that the coupon is at hand, and the boxes are made last.
    GameMsg_S2C_Blindbox_BuyRes On(Player& player, const GameMsg_C2S_Blindbox_Buy& request)
    {
        std::vector<u16>& shelf = player.State<Cabinet>().m_shelf;
        const std::set<u16> chosen(request.m_setID.begin(), request.m_setID.end());
        // The set drops repeated styles, so a difference in size shows that the request named one
        // twice: 4, 4 and 7 leave two of three. An empty choice is refused, too, since the first
        // style is needed for the series.
        Require(!chosen.empty() && chosen.size() == request.m_setID.size());
        for (const u16 style : chosen)
            Require(std::ranges::count(shelf, style) > 0);
        // One style is enough to find the series, since a refresh fills the shelf from a single
        // one.
        const Item_t_blindbox_series& series = SeriesOf(StyleOf(*chosen.begin()).f_SeriesID);
        // The discount is the percentage that remains to be paid. Three boxes at 200 with a
        // discount of 80 cost 480. Dividing last keeps the rounding to one step.
        u64 price = u64{chosen.size()} * series.f_Price * series.f_Discount / kPercent;
        // 0 means that no coupon is used.
        if (const u32 id = request.m_nItemType) {
            const Row<Item_t_blindbox_coupon> coupon = Table<Config_t_blindbox_coupon>().GetConfig(id);
            Require(Table<Config_t_blindbox_coupon>().CanUse(GetWorld().DateNow(), series.f_Currency, id) &&
                    price >= coupon->f_SatisfyAmount);
            Require(player.Count(id) > 0, kNotEnoughItems);
            // The coupon's minimum is compared with the price after the discount. A reduction
            // greater than the price makes the boxes free; without the cap, the unsigned price
            // would wrap round to a huge number.
            price -= std::min<u64>(price, coupon->f_ReductionAmount);
        }
        player.Pay(series.f_Currency, price);
        if (request.m_nItemType != 0)
            player.Take(request.m_nItemType);
        player.Give(kLuck, u64{series.f_Lucky} * chosen.size());
        GameMsg_S2C_Blindbox_BuyRes reply;
        // Goes through the list of the request and not the sorted set, so the boxes are numbered
        // in the order in which the player chose them.
        for (const u16 style : request.m_setID) {
            // Add has just raised m_lastBox, so that field is the number of this box until the
            // next turn of the loop.
            const BlindboxData box = Add(player, style);
            reply.m_mapBlindbox.Set(player.State<Cabinet>().m_lastBox, box);
            // A style that has been sold leaves the shelf and cannot be bought again before the
            // next refresh.
            std::erase(shelf, style);
        }
        return reply;
    }

    // ---- The cabinet

    GameMsg_S2C_Blindbox_OpenRes On(Player& player, const GameMsg_C2S_Blindbox_Open& request)
    {
        BlindboxData& box = BoxOf(player, request.m_nID, EBlindboxStatus::EBlindboxStatus_Buy);
        // A player may own a box that does not fit, but can only send it on, not open it.
        Require(Fits(player, SeriesOf(StyleOf(box.m_nType).f_SeriesID)));
        box.m_nStatus = EBlindboxStatus::EBlindboxStatus_Open;
        GameMsg_S2C_Blindbox_OpenRes reply;
        reply.m_nID = request.m_nID;
        return reply;
    }

    /// A resident returns the favour after a while.
    GameMsg_S2C_Blindbox_SendRes On(Player& player, const GameMsg_C2S_Blindbox_Send& request)
    {
        constexpr double kSecondsToThank = 20;
        // This is a copy, because the box is removed from the cabinet before its style is passed
        // to Present.
        const BlindboxData box = BoxOf(player, request.m_nID, EBlindboxStatus::EBlindboxStatus_Buy);
        Player& receiver = RequirePlayer(request.m_nFriendID);
        Require(player.State<FriendBook>().m_friends.contains(receiver.Id()), kNotFriends);
        // Whether the box fits is asked of the receiver, not of the giver.
        Require(Fits(receiver, SeriesOf(StyleOf(box.m_nType).f_SeriesID)));
        player.State<Cabinet>().m_info.m_mapBlindbox.Remove(request.m_nID);
        Present(player, receiver, box.m_nType);
        if (receiver.IsResident())
            Later(kSecondsToThank, [this, &player, &receiver] {
                // The styles are looked up when the time has come. Any style whose series fits the
                // player can be drawn, whatever was given. Both players are held by reference and
                // must still exist by then.
                const Rows<Item_t_blindbox> styles = Table<Config_t_blindbox>().RowsWhere(
                    [&](const Item_t_blindbox& style) { return Fits(player, SeriesOf(style.f_SeriesID)); });
                Present(receiver, player, static_cast<u16>(styles.at(Roll(static_cast<u32>(styles.size())))->f_BlindBoxStyleID));
            });
        GameMsg_S2C_Blindbox_SendRes reply;
        reply.m_nID = request.m_nID;
        return reply;
    }

    GameMsg_S2C_Blindbox_DestroyRes On(Player& player, const GameMsg_C2S_Blindbox_Destroy& request)
    {
        // Both rows belong to the tables and not to the box, so they stay valid after the box is
        // removed below.
        const Item_t_blindbox& style = StyleOf(BoxOf(player, request.m_nID, EBlindboxStatus::EBlindboxStatus_Open).m_nType);
        const Item_t_blindbox_series& series = SeriesOf(style.f_SeriesID);
        player.State<Cabinet>().m_info.m_mapBlindbox.Remove(request.m_nID);
        // Recycling pays in the currency of the series, with gold for any that is neither gems nor
        // points. The content is lost and the style does not count as collected.
        if (request.m_bRecycle)
            player.Give(series.f_Currency == MallCurrencyType::MallCurrencyType_Gem  ? eConsumeItemType::Gem
                        : series.f_Currency == MallCurrencyType::MallCurrencyType_Pt ? eConsumeItemType::Pt
                                                                                     : eConsumeItemType::Gold,
                series.f_RecoveryPrice);
        else
            Collect(player, style, series);
        GameMsg_S2C_Blindbox_DestroyRes reply;
        reply.m_nID = request.m_nID;
        reply.m_bRecycle = request.m_bRecycle;
        return reply;
    }

    // ---- The designer shop

    GameMsg_S2C_DesignerShop_BuyRes On(Player& player, const GameMsg_C2S_DesignerShop_Buy& request)
    {
        const Item_t_blindbox& style = StyleOf(request.m_id);
        // Here the style's own gender decides, while boxes are judged by their series.
        Require(style.f_Gender == Sex_Type::Both || style.f_Gender == player.Sex());
        // Price and discount come from the style, not from its series. A price of 99 with a
        // discount of 85 comes to 84, as the fraction is dropped.
        player.Pay(style.f_Currency, u64{style.f_Price} * style.f_Discount / kPercent);
        GameMsg_S2C_DesignerShop_BuyRes reply;
        reply.m_listReward = player.Give(style.f_ContainItemID);
        return reply;
    }

private:
    struct Cabinet {
        // This part goes to the client when the player enters; the shelf and the last number do
        // not.
        BlindboxInfo m_info;
        std::vector<u16> m_shelf;
        // The number of the newest box. It only grows, so the number of a removed box is not given
        // out again.
        u32 m_lastBox = 0;
        FIELDS(m_info, m_shelf, m_lastBox)
    };

    const Item_t_blindbox& StyleOf(u32 id) const
    {
        const Row<Item_t_blindbox> style = Table<Config_t_blindbox>().GetConfig(id);
        Require(bool(style));
        return *style;
    }
    const Item_t_blindbox_series& SeriesOf(u32 id) const
    {
        const Row<Item_t_blindbox_series> series = Table<Config_t_blindbox_series>().GetConfig(id);
        Require(bool(series));
        return *series;
    }
    // A series for babies fits everyone, whatever its gender.
    static bool Fits(Player& player, const Item_t_blindbox_series& series)
    {
        return series.f_Baby != 0 || series.f_Gender == Sex_Type::Both || series.f_Gender == player.Sex();
    }

    // Finds a box of the player's own and insists on its status, so a wrong number and a wrong
    // state are refused alike. The result points into the cabinet: changing it changes the box,
    // and it must not be used after the box is removed.
    static BlindboxData& BoxOf(Player& player, u32 id, EBlindboxStatus status)
    {
        BlindboxData* box = player.State<Cabinet>().m_info.m_mapBlindbox.Find(id);
        Require(box && box->m_nStatus == status);
        return *box;
    }

    // Numbers start at 1, as the counter is raised before use. The status is left at its default,
    // and a caller that wants another one sets it through the returned reference.
    BlindboxData& Add(Player& player, u16 style)
    {
        Cabinet& cabinet = player.State<Cabinet>();
        BlindboxData& box = cabinet.m_info.m_mapBlindbox[++cabinet.m_lastBox];
        box.m_nType = style;
        box.m_nTime = static_cast<u32>(Now());
        return box;
    }

    /// The client tells of the box, but not who has sent it.
    void Present(Player& giver, Player& receiver, u16 style)
    {
        GameMsg_S2C_Blindbox_AddBlindbox push;
        push.m_blindbox = Add(receiver, style);
        // Must follow Add, which sets m_lastBox to the number of the new box.
        push.m_nID = receiver.State<Cabinet>().m_lastBox;
        receiver.Send(push);
        // The mail fills the gap left by the push, as it names the giver and the series.
        SendMail(
            receiver, MailAbout::Present, {giver.Name(), Format("@@SeriesBlindbox{0}", StyleOf(style).f_SeriesID), "1"}, &giver);
    }

    /// The last regular style of a series earns its badge.
    void Collect(Player& player, const Item_t_blindbox& style, const Item_t_blindbox_series& series)
    {
        // The content is given each time, even for a style that is already in the collection.
        player.Give(style.f_ContainItemID);
        BlindboxInfo& info = player.State<Cabinet>().m_info;
        std::vector<u16>& collected = info.m_mapBlindBoxSeries[static_cast<u16>(series.f_BlindBoxSeriesID)];
        // Keeps each style in the collection once, however many boxes of it are taken apart.
        if (std::ranges::count(collected, style.f_BlindBoxStyleID) == 0)
            collected.push_back(static_cast<u16>(style.f_BlindBoxStyleID));
        // Only the styles that a refresh always puts on the shelf are needed. Hidden ones can be
        // collected, but a missing one does not hold back the badge.
        const bool isComplete = std::ranges::all_of(Table<Config_t_blindbox>().GetCurrItem(series.f_BlindBoxSeriesID),
            [&](const Row<Item_t_blindbox>& row) { return std::ranges::count(collected, row->f_BlindBoxStyleID) > 0; });
        // A complete series stays complete, so without the second check each further box of it
        // would add the badge again.
        if (!isComplete || std::ranges::count(info.m_setBadge, series.f_BadgeID) > 0)
            return;
        GameMsg_S2C_Blindbox_AddBadge push;
        push.m_nBadgeID = static_cast<u8>(series.f_BadgeID);
        info.m_setBadge.push_back(push.m_nBadgeID);
        player.Send(push);
    }
};
AREA(BlindBoxArea)

} // namespace World
