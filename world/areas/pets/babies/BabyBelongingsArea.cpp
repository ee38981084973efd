/*
 * Serves requests about the clothes, journeys, photos and souvenirs that two parents share. The
 * shared data sits in the BabyFamily that Nursery returns, while Parent and Guard hold what
 * belongs to one player. Handlers that change something check the request first, then take the
 * price, alter the family and send the change to the parents. Because both parents act on the same
 * data, a request may arrive after the partner has done the same thing, and several handlers
 * answer that case with the present state or with kDoneByPartner.
 */
#include <set>

#include "client/config/ConstantsOf.h"
#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/social/ChatTables.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/pets/BabyBagMessages.h"
#include "client/role/look/SuitRules.h"
#include "world/DemoWorld.h"
#include "world/areas/items/bag/Guard.h"
#include "world/areas/pets/babies/Nursery.h"

namespace World {

/// The babies' bag, their journeys and what they bring home.
class BabyBelongingsArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_GetBabyBag, GameMsg_C2S_UpdateBabyCloth, GameMsg_C2S_BabySynthesize, GameMsg_C2S_BabyDecompose,
            GameMsg_C2S_BabyTravel, GameMsg_C2S_BabyTravelPhoto, GameMsg_C2S_DeleteBabyTravelPhoto,
            GameMsg_C2S_ShareBabyTravelPhoto, GameMsg_C2S_GetBabyHandbook, GameMsg_C2S_BabyHandbookReward,
            GameMsg_C2S_SendBabyTravelItem>(this);
    }

    // ---- The bag

    GameMsg_S2C_GetBabyBagRes On(Player& player, const GameMsg_C2S_GetBabyBag&)
    {
        GameMsg_S2C_GetBabyBagRes reply;
        reply.m_listItem = Home().Require(player).m_bag;
        return reply;
    }

    GameMsg_S2C_UpdateBabyClothRes On(Player& player, const GameMsg_C2S_UpdateBabyCloth& request)
    {
        // The request lists the complete outfit, not a change to it: a piece the baby wore before
        // and that is missing from the list comes off.
        BabyInfo& baby = Home().RequireAtHome(player, request.m_nBabyID);
        BabyFamily& family = Home().Require(player);
        // One piece per slot, where the slot is the item's f_Type2. A repeated id fails here too,
        // since its slot is already in the set.
        std::set<u16> slots;
        std::vector<DBBabyItem*> worn;
        for (const i64 id : request.m_listClothes) {
            const auto piece = std::ranges::find(family.m_bag, id, &DBBabyItem::m_nID);
            Require(piece != family.m_bag.end());
            // A piece may be free or already on this baby, but it can't be pulled off a sibling.
            Require(piece->m_nEquipBabyID == 0 || piece->m_nEquipBabyID == baby.m_nID, kDoneByPartner);
            Require(slots.insert(Table<Config_t_item>().GetConfig(piece->m_nType)->f_Type2).second);
            worn.push_back(&*piece);
        }
        // All checks are done by now, so a refused request leaves the old outfit as it was. The
        // pointers in worn stay valid because the bag is neither grown nor shrunk below.
        GameMsg_S2C_UpdateBabyBag changes;
        baby.m_listClothTypes.clear();
        baby.m_listClothes = request.m_listClothes;
        for (DBBabyItem& piece : family.m_bag) {
            const u32 before = piece.m_nEquipBabyID;
            const bool isWorn = std::ranges::count(worn, &piece) != 0;
            // Three outcomes: a listed piece goes to this baby, an unlisted one that was on this
            // baby becomes 0, and the rest keep their wearer. For baby 7, an unlisted piece with 7
            // turns to 0, while one with 8 stays 8 and is not reported.
            piece.m_nEquipBabyID = isWorn ? baby.m_nID : before == baby.m_nID ? 0 : before;
            if (piece.m_nEquipBabyID != before)
                changes.m_setUpdate.push_back(piece);
        }
        // The types follow the order of the request, so entry i here describes entry i of
        // m_listClothes.
        for (const DBBabyItem* piece : worn)
            baby.m_listClothTypes.push_back(piece->m_nType);
        Home().SendToParents(family, changes);
        Home().TellPartner(player, baby);
        GameMsg_S2C_UpdateBabyClothRes reply;
        reply.m_nBabyID = baby.m_nID;
        reply.m_listClothes = baby.m_listClothes;
        reply.m_listClothTypes = baby.m_listClothTypes;
        return reply;
    }

    GameMsg_S2C_BabySynthesizeRes On(Player& player, const GameMsg_C2S_BabySynthesize& request)
    {
        const Row<Item_t_synthetise> formula = Table<Config_t_synthetise>().GetConfig(request.formulaId);
        // Membership in a family is a condition only. Materials, price and product go through the
        // player, and the reply itself is empty.
        Home().Require(player);
        Require(formula && request.count >= 1);
        std::vector<RewardItemElem> materials = TableText::ParseRewardItems(formula->f_MaterialItem);
        // Scaling and checking are finished for the full list before Pay and Take, so a shortage
        // costs nothing.
        for (RewardItemElem& material : materials) {
            material.m_nCount *= request.count;
            Require(player.Count(material.m_nItemID) >= material.m_nCount, kNotEnoughItems);
        }
        player.Pay(formula->f_CurrencyType, u64{formula->f_CurrencyNum} * request.count);
        player.Take(materials);
        RewardItemElem made = TableText::ParseRewardItem(formula->f_SynthetiseItem);
        made.m_nCount *= request.count;
        player.Give(std::vector{made});
        return {};
    }

    GameMsg_S2C_BabyDecomposeRes On(Player& player, const GameMsg_C2S_BabyDecompose& request)
    {
        // The code sent must equal the one in the player's Guard state before any piece is looked
        // at.
        Require(request.m_strCode == player.State<Guard>().m_code);
        BabyFamily& family = Home().Require(player);
        std::vector<RewardItemElem> costs, yield;
        GameMsg_S2C_UpdateBabyBag changes;
        for (const auto& [id, count] : request.m_mapItems) {
            const auto piece = std::ranges::find(family.m_bag, id, &DBBabyItem::m_nID);
            // Only the parent who owns a piece may break it up, and only while no baby wears it.
            // An id stands for a single piece, hence the count of exactly 1.
            Require(piece != family.m_bag.end() && piece->m_nOwnerID == player.Id() && piece->m_nEquipBabyID == 0 && count == 1);
            const Item_t_item& row = *Table<Config_t_item>().GetConfig(piece->m_nType);
            Require(row.f_Decompose == 1);
            changes.m_setDelete.push_back(id);
            // Expired pieces skip the table's costs and products altogether.
            if (piece->m_nExpiredTime != 0) { // It costs nothing and yields one coin, as in the player's bag.
                yield.push_back({Table<Config_t_consume>().GetConsumeItemID(eConsumeItemType::Gold), 1, 0});
                continue;
            }
            TableText::ParseRewardItems(row.f_DecomposeMaterial, costs);
            TableText::ParseRewardItems(row.f_DecomposeProductID, yield);
        }
        // The loop above only collects. Costs are taken before the pieces leave the bag, and the
        // yield comes last, so one bad id in the request stops it with nothing changed.
        player.Take(costs);
        std::erase_if(family.m_bag, [&](const DBBabyItem& piece) { return request.m_mapItems.Contains(piece.m_nID); });
        Home().SendToParents(family, changes);
        player.Give(yield);
        return {};
    }

    // ---- Journeys

    GameMsg_S2C_BabyTravelRes On(Player& player, const GameMsg_C2S_BabyTravel& request)
    {
        BabyFamily& family = Home().Require(player);
        GameMsg_S2C_BabyTravelRes reply;
        reply.babyId = request.babyId;
        // This test has to come before RequireAtHome, so that a baby already on its way is
        // answered with its present energy and no second journey starts.
        if (const BabyInfo* away = family.IsAway(request.babyId) ? family.Find(request.babyId) : nullptr) {
            reply.energy = away->m_nValue; // The partner was faster.
            return reply;
        }
        BabyInfo& baby = Home().RequireAtHome(player, request.babyId);
        const Item_t_baby_constant& rules = Home().Rules();
        // The baby must be a child, must not be carried by anyone, and needs at least one item to
        // take along.
        Require(baby.EnumStage() == BabyInfo::Stage::Child && baby.m_nCarrierID == 0 && !request.travelItem.empty());
        Require(baby.m_nValue >= rules.f_VitalityCost_Travel);
        BabyJourney journey{baby.m_nID, player.Id(), Now() + rules.f_TravelTime_Min, request.travelItem};
        // Roll(n) gives 0 to n - 1, so the added 1 makes the longest time reachable. With limits
        // of 3600 and 7200, Roll(3601) adds 0 to 3600 seconds.
        journey.m_until += Roll(rules.f_TravelTime_Max - rules.f_TravelTime_Min + 1);
        std::vector<RewardItemElem> packed;
        for (const u32 item : request.travelItem) {
            const auto row = Table<Config_t_baby_travel_item>().FirstRow(&Item_t_baby_travel_item::f_ItemID, item);
            Require(bool(row));
            // Each packed item shortens the journey, but never below a minute from now. With 100
            // seconds left and an item worth 70, the result is 60 and not 30.
            journey.m_until = std::max(journey.m_until - row->f_ShortenTravelTime, Now() + 60);
            packed.push_back({item, 1, 0});
        }
        player.Take(packed);
        // The vitality check above keeps this subtraction from going below zero.
        baby.m_nValue = static_cast<u16>(baby.m_nValue - rules.f_VitalityCost_Travel);
        family.m_journeys.push_back(journey);
        reply.energy = baby.m_nValue;
        // The reply doubles as the news for the family. The requesting player is passed along
        // because it receives the same message as the returned reply.
        Home().SendToParents(family, reply, &player);
        return reply;
    }

    GameMsg_S2C_BabyTravelPhotoRes On(Player& player, const GameMsg_C2S_BabyTravelPhoto& request)
    {
        GameMsg_S2C_BabyTravelPhotoRes reply;
        reply.page = request.page;
        if (const BabyFamily* family = Home().Of(player)) {
            // This is the size of the whole album, not of the page, held to the 255 that fit in a
            // u8.
            reply.count = static_cast<u8>(std::min<std::size_t>(family->m_album.size(), 255));
            // Pages count from 0: page 2 with 10 photos each starts at index 20 and ends at 29. A
            // page past the end stays empty, and so does the answer for a player without a family.
            for (std::size_t i = std::size_t{request.page} * request.count;
                 i < family->m_album.size() && reply.photoList.size() < request.count; ++i)
                reply.photoList.push_back(family->m_album[i]);
        }
        return reply;
    }

    GameMsg_S2C_DeleteBabyTravelPhotoRes On(Player& player, const GameMsg_C2S_DeleteBabyTravelPhoto& request)
    {
        std::erase_if(
            Home().Require(player).m_album, [&](const BabyTravelPhoto& photo) { return photo.photoId == request.photoId; });
        return {}; // The partner may have deleted it before.
    }

    /// Only the first share of a day is rewarded.
    GameMsg_S2C_ShareBabyTravelPhotoRes On(Player& player, const GameMsg_C2S_ShareBabyTravelPhoto&)
    {
        Parent& parent = player.State<Parent>();
        GameMsg_S2C_ShareBabyTravelPhotoRes reply;
        // The old share time must be read before it is overwritten below. Later shares on the same
        // day still move the time but bring an empty reward list.
        if (!GetWorld().IsToday(parent.m_shareTime))
            reply.rewardList = player.Give(ConstantsOf(Table<Config_t_facebook>())->f_RewardID);
        reply.shareTime = parent.m_shareTime = static_cast<u32>(Now());
        return reply;
    }

    // ---- Souvenirs

    GameMsg_S2C_GetBabyHandbookRes On(Player& player, const GameMsg_C2S_GetBabyHandbook&)
    {
        GameMsg_S2C_GetBabyHandbookRes reply;
        // The table leads, not the family's record, so the client gets a state for each souvenir,
        // with Init for those never found. Without a family the dictionary is empty.
        if (const BabyFamily* family = Home().Of(player))
            for (const Item_t_baby_travel_handbook& souvenir : Table<Config_t_baby_travel_handbook>().Array) {
                const EBabyHandbookState* state = family->m_souvenirs.Find(souvenir.f_ItemID);
                reply.handBookDic.Set(souvenir.f_ItemID, state ? *state : EBabyHandbookState::EBabyHandbookState_Init);
            }
        return reply;
    }

    GameMsg_S2C_BabyHandbookRewardRes On(Player& player, const GameMsg_C2S_BabyHandbookReward& request)
    {
        using enum EBabyHandbookState;
        BabyFamily& family = Home().Require(player);
        EBabyHandbookState* state = family.m_souvenirs.Find(request.handBookId);
        // Finished is the only state that can be claimed. It turns to Rewarded before the reward
        // is given, so the family gets it once, whichever parent asks.
        Require(state && *state == EBabyHandbookState_Finished, kDoneByPartner);
        *state = EBabyHandbookState_Rewarded;
        GameMsg_S2C_UpdateBabyHandbook news;
        news.newHandBookDic.Set(request.handBookId, *state);
        Home().SendToParents(family, news, &player);
        player.Give(Table<Config_t_baby_travel_handbook>().GetConfig(request.handBookId)->f_RewardOfLight);
        return {};
    }

    GameMsg_S2C_SendBabyTravelItemRes On(Player& player, const GameMsg_C2S_SendBabyTravelItem& request)
    {
        const auto souvenir = Table<Config_t_baby_travel_handbook>().GetConfig(request.itemId);
        // Only items listed in the handbook can be exchanged, and this is settled before the item
        // is taken. No family is needed.
        Require(bool(souvenir));
        player.Take(request.itemId);
        GameMsg_S2C_SendBabyTravelItemRes reply;
        reply.rewardList = player.Give(souvenir->f_RewardOfGive);
        return reply;
    }

private:
    Nursery& Home() const { return Get<Nursery>(); }
};
AREA(BabyBelongingsArea)

} // namespace World
