/*
 * Runs the trade in cards and bubbles on the m_cards of the player's Profile, which has a list of
 * unlocked ids for each type and a map with the one card in use for each type. Buying and
 * exchanging add to the lists through Unlock, which also notifies the client, while a setting
 * request writes the map. OnEnter sends both to the client. Rooms learn the cards in use through
 * the describer that Start registers, and a change of animation made inside a room is sent to it
 * at once.
 */
#include "client/config/TableText.h"
#include "client/config/player/ProfileTables.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "world/Area.h"
#include "world/areas/player/record/Profile.h"
#include "world/areas/room/model/Rooms.h"

namespace World {

/// Sells chat bubbles and the parts of the profile card, and keeps which ones are in use.
class BeautifyArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_BeautifyBuy, GameMsg_C2S_BeautifySetting, GameMSG_C2S_BeautifyExchange>(this);
        // Animation cards have fields of their own in the room's record, so that test comes first,
        // and a 0 is written there too. The cards from VIPRoomAction to VIPShowEffect share one
        // list, where a 0 would be an entry without a card and is left out. Other types are not
        // shown in rooms.
        Get<Rooms>().m_describers.push_back([](Player& player, RoomPlayerInfo& info) {
            for (const auto& [type, card] : player.State<Profile>().m_cards.m_decoratedDic)
                if (u16* field = ActionCardIn(info, type))
                    *field = card;
                else if (type >= EBeautifySetting::VIPRoomAction && type <= EBeautifySetting::VIPShowEffect && card != 0)
                    info.m_listVIPCards.push_back(card);
        });
    }

    /// Everybody has the plain chat bubble. A veteran also holds the parts of every card that can be merged.
    void Prepare(Player& player, Preset preset) override
    {
        constexpr u16 kPlainBubble = 1;
        // Prepare adds to m_cards directly and not through Unlock, so no notice goes out for these
        // cards; the client gets them with the whole of m_cards in OnEnter.
        player.State<Profile>().m_cards.AddUnlockItem(EBeautifySetting::ChatBubble, kPlainBubble);
        // The parts and the merged card of one exchange carry the same f_Exchange, and 0 means
        // that a card belongs to none. The type CardMerge tells the result from the parts; it is
        // skipped, so that a veteran still has to make the exchange to get it.
        if (preset == Preset::Rich)
            for (const Row<Item_t_beautify_card> card : Table<Config_t_beautify_card>().AllRows())
                if (card->f_Exchange != 0 && TypeOf(card) != EBeautifySetting::CardMerge)
                    player.State<Profile>().m_cards.AddUnlockItem(TypeOf(card), static_cast<u16>(card->f_Index));
    }

    void OnEnter(Player& player) override
    {
        const Profile& profile = player.State<Profile>();
        GameMSG_S2C_SyncBeautifyInfo sync;
        sync.info = profile.m_cards;
        sync.m_nTheme = profile.m_theme;
        sync.m_nBackground = profile.m_background;
        sync.m_nHorseCardID = profile.m_horseCard;
        player.Send(sync);
    }

    GameMsg_S2C_BeautifyBuyRes On(Player& player, const GameMsg_C2S_BeautifyBuy& request)
    {
        // The test for a card already held stands before the payment, so a repeated request costs
        // nothing.
        Require(std::ranges::count(Unlocked(player, request.type), request.id) == 0, kAlreadyDone);
        const std::vector<CurrencyItem> price = TableText::ParseCurrencyItem(PriceOf(request.type, request.id));
        // The next line reads price[0], so the list must have an entry. Further entries are
        // ignored.
        Require(!price.empty());
        // Payment comes before Unlock, so if Pay throws, the card stays locked and no notice is
        // sent.
        player.Pay(price[0].currencyType, price[0].count);
        Unlock(player, request.type, request.id);
        return {};
    }

    GameMsg_S2C_BeautifySettingRes On(Player& player, const GameMsg_C2S_BeautifySetting& request)
    {
        GameMsg_S2C_OnPlayerChangeBeautyInfo change;
        change.RoleID = player.Id();
        // The map may hold several settings at once, and all of them are stored. Only the
        // animations from StandAnim to EnterRoomAnim also go into the message for the room, with
        // the type narrowed to u8 as the key.
        for (const auto& [type, card] : request.m_dic) {
            player.State<Profile>().m_cards.m_decoratedDic.Set(type, card);
            if (type >= EBeautifySetting::StandAnim && type <= EBeautifySetting::EnterRoomAnim)
                change.BeautyInfo.Set(static_cast<u8>(type), card);
        }
        // The player may be in no room, and a change of, say, the chat bubble alone leaves
        // BeautyInfo empty; in both cases nothing is sent.
        if (GameRoom* room = Get<Rooms>().Of(player); room && !change.BeautyInfo.empty())
            room->Send(change);
        return {};
    }

    GameMSG_S2C_BeautifyExchangeRes On(Player& player, const GameMSG_C2S_BeautifyExchange& request)
    {
        // Selects the cards of the requested exchange: with true the merged result, with false the
        // parts. If cards 11 and 12 and the merged card 20 all have f_Exchange 5, request 5 gives
        // 20 for true, and 11 and 12 for false.
        const auto cardsOf = [&](bool isMerged) {
            return Table<Config_t_beautify_card>().RowsWhere([&](const Item_t_beautify_card& card) {
                return card.f_Exchange == request.m_nExchangeID && (TypeOf(&card) == EBeautifySetting::CardMerge) == isMerged;
            });
        };
        // An exchange id of 0 would match all the cards that belong to no exchange. The merged
        // card must exist before parts are taken, because the first row of cardsOf(true) is read
        // below.
        Require(request.m_nExchangeID != 0 && !cardsOf(true).empty());
        // All parts are checked in a loop of their own before the next one removes them; in a
        // single loop, a missing second part would refuse the request after the first was already
        // gone.
        for (const Row<Item_t_beautify_card> part : cardsOf(false))
            Require(std::ranges::count(Unlocked(player, TypeOf(part)), part->f_Index) != 0, kNotEnoughItems);
        for (const Row<Item_t_beautify_card> part : cardsOf(false))
            std::erase(Unlocked(player, TypeOf(part)), part->f_Index);
        // The client drops the cards of the exchange on the reply, so the merged card follows it.
        Later(0, [&player, merged = static_cast<u16>(cardsOf(true)[0]->f_Index)] {
            Unlock(player, EBeautifySetting::CardMerge, merged);
        });
        GameMSG_S2C_BeautifyExchangeRes reply;
        reply.m_nExchangeID = request.m_nExchangeID;
        return reply;
    }

private:
    /// Returns null for a setting that rooms do not show.
    static u16* ActionCardIn(RoomPlayerInfo& info, EBeautifySetting type)
    {
        // The pointer leads into info itself, so the describer in Start fills the record by
        // writing through it. A new animation setting needs a case here, and
        // OnPlayerChangeBeautyInfo covers it only if it lies in the range tested in the setting
        // handler.
        switch (type) {
        case EBeautifySetting::StandAnim: return &info.m_nAnimCardIndexStand;
        case EBeautifySetting::IdleAnim: return &info.m_nAnimCardIndexIdle;
        case EBeautifySetting::WalkAnim: return &info.m_nAnimCardIndexWalk;
        case EBeautifySetting::RunAnim: return &info.m_nAnimCardIndexRun;
        case EBeautifySetting::DanceStartAnim: return &info.m_nAnimCardIndexDanceStart;
        case EBeautifySetting::EnterRoomAnim: return &info.m_nAnimCardIndexEnterRoom;
        default: return nullptr;
        }
    }

    static EBeautifySetting TypeOf(Row<Item_t_beautify_card> card)
    {
        return static_cast<EBeautifySetting>(Config_t_beautify_card::GetType(card));
    }
    static std::vector<u16>& Unlocked(Player& player, EBeautifySetting type)
    {
        return player.State<Profile>().m_cards.m_unlockedDic[type];
    }

    static void Unlock(Player& player, EBeautifySetting type, u16 card)
    {
        player.State<Profile>().m_cards.AddUnlockItem(type, card);
        MSG_S2C_NotifyUnlockBeautify notice;
        notice.type = type;
        notice.id = card;
        player.Send(notice);
    }

    Cell PriceOf(EBeautifySetting type, u16 id) const
    {
        // Bubbles are priced in a table of their own and found by f_Index, while all other types
        // share the card table.
        if (type == EBeautifySetting::ChatBubble) {
            const auto bubble = Table<Config_t_beautify_bubble>().FirstRow(&Item_t_beautify_bubble::f_Index, id);
            return bubble ? bubble->f_Price : Cell();
        }
        const Row<Item_t_beautify_card> card = Table<Config_t_beautify_card>().GetConfig(id);
        // The row must be of the requested type. Otherwise an id could be bought under a foreign
        // type and land in the wrong unlocked list. An empty Cell stands for no offer.
        return card && TypeOf(card) == type ? card->f_Price : Cell();
    }
};
AREA(BeautifyArea)

} // namespace World
