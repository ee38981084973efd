/*
 * Keeps what couples share about their babies: records, clothes, journeys, album and souvenirs.
 * The families lie in one saved list and are found through both parents' ids, so a family is
 * within reach just as long as the two are partners. Once a second the area finishes studies, ends
 * journeys and removes forgotten babies, and then founds families for new couples and notices
 * changed partners. Changes are written to the family first and then sent to the parents who are
 * still together, and to the room of whoever carries the baby.
 */
#include "world/areas/pets/babies/Nursery.h"

#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/core/time/Spans.h"
#include "client/protocol/pets/BabyBagMessages.h"
#include "client/protocol/pets/BabyCareMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "world/DemoWorld.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/couples/Couples.h"

namespace World {

namespace {

constexpr u16 kBabyClothes = 2; // A value of t_item's f_Type1.

// The last row whose threshold is reached decides, so the rows must stand in rising order. With
// thresholds 0, 50 and 100 for levels 1 to 3, an experience of 70 passes the first two and gives
// level 2. Below the first threshold the level stays 1.
template <class Config>
u8 ReachedLevel(const Config& table, u32 experience)
{
    u8 level = 1;
    for (const auto& row : table.Array)
        if (experience >= row.f_AbilityValue)
            level = static_cast<u8>(row.f_AbilityLevel);
    return level;
}

} // namespace

// The pointer leads into m_babies, so it must not be kept across an Add or the removal of a baby.
BabyInfo* BabyFamily::Find(u32 baby)
{
    const auto found = std::ranges::find(m_babies, baby, &BabyInfo::m_nID);
    return found == m_babies.end() ? nullptr : &*found;
}

bool BabyFamily::IsAway(u32 baby) const { return std::ranges::count(m_journeys, baby, &BabyJourney::m_baby) != 0; }

void Nursery::Start()
{
    // Rooms fill in a player's baby through the same CarriedBy that ShowCarried sends, so a
    // newcomer's description and a later change agree.
    const auto carried = [this](Player& player, RoomPlayerInfo& info) { info.m_babyInfo = CarriedBy(player); };
    Get<Rooms>().m_describers.push_back(carried);
}

// ---- The families

BabyFamily* Nursery::Of(const Player& player) const
{
    // Both ids must be among the parents, the player's and that of the present partner. After a
    // parting the record stays in the list but neither finds it any more, and the same two get it
    // back if they pair again.
    const Player* partner = Get<Couples>().PartnerOf(player);
    std::vector<BabyFamily>& all = State<Families>().m_all;
    const auto found = std::ranges::find_if(all, [&](const BabyFamily& family) {
        return partner && std::ranges::count(family.m_parents, player.Id()) != 0 &&
               std::ranges::count(family.m_parents, partner->Id()) != 0;
    });
    return found == all.end() ? nullptr : &*found;
}

/// Whoever has a partner has a family from now on.
void Nursery::Found(const Player& player)
{
    const Player* partner = Get<Couples>().PartnerOf(player);
    // The second test lets Found be called again and again, on entering and every second, without
    // a second family for the same couple.
    if (!partner || Of(player))
        return;
    // The new entry can move all families in memory, so no reference to another family may be held
    // across this call. The parents must be set before Populate, which reads them by position.
    BabyFamily& family = State<Families>().m_all.emplace_back();
    family.m_parents = {player.Id(), partner->Id()};
    Populate(family);
}

BabyFamily& Nursery::Require(const Player& player)
{
    BabyFamily* family = Of(player);
    // The namespace has to be named, because the class's own Require hides the free function.
    World::Require(family != nullptr);
    return *family;
}

BabyInfo& Nursery::RequireAtHome(const Player& player, u32 baby)
{
    BabyFamily& family = Require(player);
    BabyInfo* found = family.Find(baby);
    // The test for null comes first, as the stage is read through the pointer.
    World::Require(found && found->EnumStage() != BabyInfo::Stage::Embryo && !family.IsAway(baby));
    return *found;
}

std::vector<BabyFamily*> Nursery::All()
{
    std::vector<BabyFamily*> all;
    // Partners lead to the same family, so one that is already listed is passed over. The families
    // of couples who have parted don't turn up here.
    for (Player* player : Players())
        if (BabyFamily* family = Of(*player); family && std::ranges::count(all, family) == 0)
            all.push_back(family);
    return all;
}

// The family is looked up through the resident's present partner, so this must run while the
// resident is still part of the couple. Afterwards the player's id stands in the parents, in the
// owners of the clothes and in the senders of journeys.
void Nursery::TakePlace(const Player& player, const Player& resident)
{
    BabyFamily* family = Of(resident);
    if (!family)
        return;
    const auto replace = [&](u32& parent) {
        if (parent == resident.Id())
            parent = player.Id();
    };
    std::ranges::for_each(family->m_parents, replace);
    std::ranges::for_each(family->m_bag, replace, &DBBabyItem::m_nOwnerID);
    std::ranges::for_each(family->m_journeys, replace, &BabyJourney::m_sender);
    // The player goes on from the intimacy that the resident had reached with each baby.
    for (BabyInfo& baby : family->m_babies)
        baby.m_mapIntimacy.Set(player.Id(), baby.m_mapIntimacy[resident.Id()]);
}

// The reference returned leads into the family's list, and the next Add may move it. The caller
// sets age, value and carrier afterwards where they matter.
BabyInfo& Nursery::Add(BabyFamily& family, BabyInfo::Stage stage, Sex_Type sex, std::string name)
{
    BabyInfo& baby = family.m_babies.emplace_back();
    // The counter is shared by all families, so a baby's id is unique among all of them and not
    // just at home.
    baby.m_nID = ++State<Families>().m_lastBaby;
    baby.m_nTime = Now();
    baby.m_nStage = static_cast<u8>(stage);
    baby.m_nSex = static_cast<u8>(sex);
    baby.m_strName = std::move(name);
    // All three abilities get an entry at once, since studies are finished by walking or looking
    // up these entries.
    for (const auto type : {EBabyAbilityType::EBabyAbilityType_Language, EBabyAbilityType::EBabyAbilityType_Motion,
             EBabyAbilityType::EBabyAbilityType_DIY})
        baby.m_mapAbility.Set(type, {.m_nLevel = 1});
    return baby;
}

/// Couples who were together from the start have a child and a baby; the residents have one of them.
void Nursery::Populate(BabyFamily& family)
{
    Player &mother = RequirePlayer(family.m_parents[0]), &father = RequirePlayer(family.m_parents[1]);
    // Found calls this just for a player with a partner, so the couple's record is there to be
    // read.
    const bool isPrepared = Get<Couples>().Of(mother)->m_isArranged;
    const bool areResidents = mother.IsResident() && father.IsResident();
    // Two people who come together in play start with an empty family.
    if (!isPrepared && !areResidents)
        return;
    // For residents the first parent's id decides which of the two they have: 7 is odd and gives
    // the child, 8 is even and gives the baby. A prepared couple passes both conditions below.
    const bool isOdd = family.m_parents[0] % 2 != 0;
    if (isPrepared || isOdd) {
        BabyInfo& child = Add(family, BabyInfo::Stage::Child, Sex_Type::Girl, isPrepared ? "Lulu" : "Poppy");
        child.m_nTime = Now() - 40 * kDay;
        child.m_nValue = 80;
        for (auto& [type, ability] : child.m_mapAbility.Entries())
            ability.m_nExp = type == EBabyAbilityType::EBabyAbilityType_Motion ? 40 : 70;
        // No study is under way here, so FinishStudy adds no experience and merely works out the
        // level that belongs to the 40 or 70 set above.
        for (auto& [type, ability] : child.m_mapAbility.Entries())
            FinishStudy(child, type);
        if (areResidents)
            child.m_nCarrierID = family.m_parents[0];
    }
    if (isPrepared || !isOdd) {
        BabyInfo& baby = Add(family, BabyInfo::Stage::Baby, Sex_Type::Boy, isPrepared ? "Bean" : "Momo");
        baby.m_nTime = Now() - 5 * kDay;
        baby.m_nValue = 60;
        if (areResidents)
            baby.m_nCarrierID = family.m_parents[0];
    }
    // The remainder spreads the values over 120, 135 and 150. A parent with the id 7 has the
    // remainder 1 and so 135.
    for (BabyInfo& baby : family.m_babies)
        for (const u32 parent : family.m_parents)
            baby.m_mapIntimacy.Set(parent, 120 + 15 * (parent % 3));

    if (isPrepared)
        FillAlbum(family);

    // Every third piece is left for the shop, and some are there twice.
    int number = 0;
    // The number grows just for items that pass the first two tests. Pieces 1 and 2 go to the
    // second and the first parent, 3 is skipped, 4 goes to the first parent twice, and 5 to the
    // second once.
    for (const Item_t_item& item : Table<Config_t_item>().Array)
        if (item.f_Type1 == kBabyClothes && item.f_Decompose == 1 && ++number % 3 != 0) // The others are the babies' defaults.
            AddPieces(family, family.m_parents[static_cast<std::size_t>(number % 2)], item.f_ItemID, number % 4 == 0 ? 2 : 1, 0);
}

/// What earlier journeys have brought: a page of photos and one more, and some of the souvenirs.
void Nursery::FillAlbum(BabyFamily& family)
{
    constexpr std::size_t kPhotos = 7, kFound = 4, kRewarded = 2;
    const auto& sceneries = Table<Config_t_baby_travel_photo>().Array;
    // The ids fall from 7 to 1 while the times go back from one day to seven, which keeps the
    // newest photo in front.
    for (std::size_t i = 0; i < kPhotos; ++i) {
        BabyTravelPhoto& photo = family.m_album.emplace_back();
        photo.photoId = static_cast<u32>(kPhotos - i);
        // Steps of five from the third row mix the sceneries. With twelve rows the indices are 2,
        // 7, 0, 5, 10, 3 and 8.
        photo.photoIndex = sceneries.at((i * 5 + 2) % sceneries.size()).f_PhotoID;
        photo.time = static_cast<u32>(Now()) - static_cast<u32>(i + 1) * kDay;
        photo.sex = static_cast<u8>(Sex_Type::Girl);
    }
    // The next photo a journey brings gets the id 8 and can't clash with these.
    family.m_lastPhoto = kPhotos;
    const auto& souvenirs = Table<Config_t_baby_travel_handbook>().Array;
    // The first two souvenirs count as rewarded and the next two as merely found. A shorter table
    // just yields fewer.
    for (std::size_t i = 0; i < std::min(kFound, souvenirs.size()); ++i)
        family.m_souvenirs.Set(souvenirs[i].f_ItemID,
            i < kRewarded ? EBabyHandbookState::EBabyHandbookState_Rewarded : EBabyHandbookState::EBabyHandbookState_Finished);
}

void Nursery::Prepare(Player& player, Preset preset)
{
    if (preset != Preset::Rich)
        return;
    // This tops up in whole portions: someone with 4 of an item ends with 9, someone with 5 gets
    // none.
    for (const Item_t_baby_travel_item& item : Table<Config_t_baby_travel_item>().Array)
        if (player.Count(item.f_ItemID) < 5)
            player.Give(item.f_ItemID, 5);
    for (const u32 item : {28401u, 28402u, 28405u, 31004u, 31007u, 36020u, 36024u})
        player.Give(item, 3);
}

void Nursery::OnEnter(Player& player)
{
    Found(player);
    // Recording the partner now keeps the next Step from taking him for a new one and sending the
    // list twice.
    m_partners[player.Id()] = Get<Couples>().PartnerOf(player);
    if (Of(player))
        TellBabies(player);
}

// CarriedBy passes this flag on to rooms, so without the reset a player who returns would still be
// shown as the baby.
void Nursery::OnLeave(Player& player) { player.State<Parent>().m_isBabyView = false; }

// ---- What the parents and the others see

void Nursery::TellBabies(Player& player)
{
    GameMsg_S2C_GetBabyRes list;
    const Parent& parent = player.State<Parent>();
    list.m_nShareTime = parent.m_shareTime;
    list.m_nGameTime = parent.m_gameTime;
    list.m_nGameID = parent.m_game;
    // Without a family the list goes out empty. That is what NoticePartner relies on to tell a
    // player who has parted that the babies are gone.
    if (const BabyFamily* family = Of(player)) {
        for (const BabyInfo& baby : family->m_babies)
            list.m_listBaby.Set(baby.m_nID, baby);
        for (const BabyJourney& journey : family->m_journeys)
            list.travelingBabyIdList.push_back(journey.m_baby);
    }
    player.Send(list);
}

void Nursery::Tell(BabyFamily& family, const BabyInfo& baby, const Player* leftOut)
{
    GameMsg_S2C_UpdateBabyRes update;
    update.m_baby = baby;
    SendToParents(family, update, leftOut);
    // A carrier of 0 means that nobody carries the baby. The one left out of the record is not
    // left out here, because the room has to see the change whoever made it.
    if (Player* carrier = baby.m_nCarrierID != 0 ? FindPlayer(baby.m_nCarrierID) : nullptr)
        ShowCarried(*carrier);
}

// The result stays at its defaults when the player carries no baby. The baby view is copied just
// along with a carried baby, so the flag alone changes nothing in a room.
RoomBaby Nursery::CarriedBy(Player& player)
{
    RoomBaby carried;
    if (BabyFamily* family = Of(player))
        for (const BabyInfo& baby : family->m_babies)
            if (baby.m_nCarrierID == player.Id()) {
                carried.m_nBabyID = baby.m_nID;
                carried.m_nModelID = static_cast<u8>(baby.modelId());
                carried.m_strName = baby.m_strName;
                carried.m_listCothType = baby.m_listClothTypes;
                carried.m_bBabyView = player.State<Parent>().m_isBabyView;
            }
    return carried;
}

void Nursery::ShowCarried(Player& carrier)
{
    // Outside a room there is nobody to tell, and the describer from Start covers a later entry. A
    // record without a baby is sent as well, which is how a room learns that one is gone.
    GameRoom* room = Get<Rooms>().Of(carrier);
    if (!room)
        return;
    GameMsg_S2C_UpdateCarriedBaby change;
    change.m_nRoleID = carrier.Id();
    change.m_baby = CarriedBy(carrier);
    room->Send(change);
}

// ---- Baby clothes

bool Nursery::Keep(Player& player, const Item_t_item& item, u64 count, u32 expiry)
{
    // Other items, and clothes for someone without a family, are turned down with false and leave
    // the bag as it was.
    BabyFamily* family = item.f_Type1 == kBabyClothes ? Of(player) : nullptr;
    if (!family)
        return false;
    AddPieces(*family, player.Id(), item.f_ItemID, count, expiry);
    return true;
}

void Nursery::AddPieces(BabyFamily& family, u32 owner, u32 item, u64 count, u32 expiry)
{
    GameMsg_S2C_UpdateBabyBag update;
    // Each piece becomes a record of its own with the count 1, so three shirts take three ids.
    // CountPieces depends on this, as it counts records and not their m_nCount.
    for (u64 i = 0; i < count; ++i) {
        DBBabyItem piece;
        piece.m_nID = ++family.m_lastPiece;
        piece.m_nType = item;
        piece.m_nCount = 1;
        piece.m_nExpiredTime = expiry;
        piece.m_nOwnerID = owner;
        update.m_setUpdate.push_back(piece);
        family.m_bag.push_back(piece);
    }
    SendToParents(family, update);
}

u32 Nursery::CountPieces(Player& player, u32 item)
{
    const BabyFamily* family = Of(player);
    return !family ? 0 : static_cast<u32>(std::ranges::count_if(family->m_bag, [&](const DBBabyItem& piece) {
        // The bag is shared, so the owner is compared too, or the partner's pieces would count as
        // the player's.
        return piece.m_nType == item && piece.m_nOwnerID == player.Id();
    }));
}

void Nursery::AddIntimacy(Player& player, BabyInfo& baby, u32 behaviour)
{
    const auto row = Table<Config_t_baby_intimacy>().FirstRow(&Item_t_baby_intimacy::f_BehaviorID, behaviour);
    // A behaviour without a row changes nothing and sends nothing.
    if (!row)
        return;
    GameMsg_S2C_BabyIntimacyRes change;
    // The sum is stored and sent in one go. The client gets the new total and not the gain.
    change.m_mapIntimacy.Set(baby.m_nID, baby.m_mapIntimacy[player.Id()] += row->f_AddIntimacy);
    player.Send(change);
}

// ---- Time

void Nursery::FinishStudy(BabyInfo& baby, EBabyAbilityType type)
{
    using enum EBabyAbilityType;
    BabyAbility& ability = baby.m_mapAbility[type];
    const Item_t_baby_constant& rules = Rules();
    // Clearing the finish time while reading it grants the experience once per study. A call with
    // no study under way goes straight on to the level.
    if (std::exchange(ability.m_nFinishTime, 0) != 0)
        ability.m_nExp += type == EBabyAbilityType_Language ? rules.f_AddAbility_Language
                          : type == EBabyAbilityType_Motion ? rules.f_AddAbility_Motion
                                                            : rules.f_AddAbility_DIY;
    // The level is worked out anew from the whole experience, each ability by its own table, so
    // one study can lift it by several levels.
    ability.m_nLevel = type == EBabyAbilityType_Language ? ReachedLevel(Table<Config_t_baby_study1>(), ability.m_nExp)
                       : type == EBabyAbilityType_Motion ? ReachedLevel(Table<Config_t_baby_study2>(), ability.m_nExp)
                                                         : ReachedLevel(Table<Config_t_baby_study3>(), ability.m_nExp);
}

void Nursery::Step()
{
    // The first call in a second does the work, and further ones within it return here.
    if (std::exchange(m_lastSecond, Now()) == Now())
        return;
    for (BabyFamily& family : State<Families>().m_all)
        StepFamily(family);
    // Founding adds to the list of families, so it must wait until the loop above has left that
    // list. It also comes before NoticePartner, which then finds the new couple's family.
    EachPerson([this](Player& player) {
        Found(player);
        NoticePartner(player);
    });
}

/// Whoever has another partner than before, or none any more, has other babies.
void Nursery::NoticePartner(Player& player)
{
    const Player* partner = Get<Couples>().PartnerOf(player);
    // The present partner is stored at once, so a change is reported a single time. A player not
    // seen before starts from null here.
    if (std::exchange(m_partners[player.Id()], partner) == partner)
        return;
    player.State<Parent>().m_isBabyView = false; // Her client is herself again. So she is if the two come together anew.
    TellBabies(player);
    // The room is told last, since the message carries the flag cleared above.
    ShowCarried(player);
}

void Nursery::StepFamily(BabyFamily& family)
{
    // The loop walks a copy of the abilities, so FinishStudy can change the live ones meanwhile.
    for (BabyInfo& baby : family.m_babies)
        for (const auto& [type, ability] : OrderedMap(baby.m_mapAbility))
            if (ability.m_nFinishTime != 0 && ability.m_nFinishTime <= Now()) {
                FinishStudy(baby, type);
                Tell(family, baby);
            }
    // Journeys that are over leave the family before any is brought home. BringHome ends with the
    // list of babies, which would otherwise still name the traveller as away.
    std::vector<BabyJourney> over;
    std::erase_if(family.m_journeys, [&](const BabyJourney& journey) {
        if (journey.m_until <= Now())
            over.push_back(journey);
        return journey.m_until <= Now();
    });
    for (const BabyJourney& journey : over)
        BringHome(family, journey);
    // This copy keeps the baby's id and carrier readable after its record has been erased. The
    // erasing comes before ShowCarried, so that CarriedBy no longer finds it.
    for (const BabyInfo& baby : std::vector(family.m_babies))
        if (baby.m_nForgetTime != 0 && baby.m_nForgetTime <= Now()) {
            std::erase_if(family.m_babies, [&](const BabyInfo& one) { return one.m_nID == baby.m_nID; });
            GameMsg_S2C_BabyDeleteRes gone;
            gone.m_nBabyID = baby.m_nID;
            SendToParents(family, gone);
            if (Player* carrier = baby.m_nCarrierID != 0 ? FindPlayer(baby.m_nCarrierID) : nullptr)
                ShowCarried(*carrier);
        }
}

/// The traveller brings a souvenir, and a photo if it was lucky.
void Nursery::BringHome(BabyFamily& family, const BabyJourney& journey)
{
    constexpr u32 kAlways = 10000; // The chances are shares of it.
    // The sender is paid even after a parting, while the messages to the parents then stop.
    Player& sender = RequirePlayer(journey.m_sender);
    sender.Give(Rules().f_BasicReward_Travel);
    const auto& souvenirs = Table<Config_t_baby_travel_handbook>().Array;
    const u32 souvenir = souvenirs.at(Roll(static_cast<u32>(souvenirs.size()))).f_ItemID;
    sender.Give(souvenir);
    // A souvenir found again is still given as an item, but its entry stays, so one already
    // rewarded doesn't fall back to finished.
    if (!family.m_souvenirs.Contains(souvenir)) {
        family.m_souvenirs.Set(souvenir, EBabyHandbookState::EBabyHandbookState_Finished);
        GameMsg_S2C_UpdateBabyHandbook found;
        found.newHandBookDic.Set(souvenir, EBabyHandbookState::EBabyHandbookState_Finished);
        SendToParents(family, found);
    }

    std::vector<u32> photos;
    // A quarter is the base, and each item adds its share: with 1000 and 2000 the chance is 5500
    // of 10000. The items also name the possible photos, so without any there is no photo,
    // whatever the chance.
    u32 chance = kAlways / 4;
    for (const u32 item : journey.m_items)
        if (const auto row = Table<Config_t_baby_travel_item>().FirstRow(&Item_t_baby_travel_item::f_ItemID, item)) {
            chance += row->f_DropChance_Photo;
            for (const u32 photo : TableText::ParseUIntArray(row->f_PhotoID))
                photos.push_back(photo);
        }
    // The baby may have been forgotten while it was away. Then the souvenir above still arrives,
    // but no photo is taken.
    const BabyInfo* baby = family.Find(journey.m_baby);
    if (baby && !photos.empty() && Roll(kAlways) < chance) {
        BabyTravelPhoto photo;
        photo.photoId = ++family.m_lastPhoto;
        photo.photoIndex = photos[Roll(static_cast<u32>(photos.size()))];
        photo.time = static_cast<u32>(Now());
        photo.sex = baby->m_nSex;
        photo.clothsList = baby->m_listClothTypes;
        family.m_album.insert(family.m_album.begin(), photo);
        // The newest is in front, so cutting the end drops the oldest. With room for 20, the 21st
        // photo pushes out the first one; the minimum keeps a shorter album from being padded with
        // blank photos.
        family.m_album.resize(std::min<std::size_t>(family.m_album.size(), Rules().f_AlbumCapacity));
        GameMsg_S2C_UpdateBabyTravelPhoto taken;
        taken.photo = photo;
        SendToParents(family, taken);
    }
    for (const u32 parent : family.m_parents)
        if (Player* player = FindPlayer(parent))
            TellBabies(*player); // Only the list tells who is away.
}

AREA(Nursery)

} // namespace World
