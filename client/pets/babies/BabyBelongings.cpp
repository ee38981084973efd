/*
 * Keeps the client's copy of the shared bag and the handbook states, and sends the parents'
 * requests about items, clothes, journeys and photos. Handlers bound in RegisterBelongings take
 * what the server sends by itself, while callbacks passed with a request take its reply.
 * GetBabyBagInfo fills m_items as a whole, and OnBagChanged then edits it stack by stack. A
 * journey uses both ways: StartTravel notes the baby and sends, and the bound OnTravelStarted ends
 * the wait. Screens hear of changes through the Baby_ events or through the callback they passed.
 */
#include <set>

#include "client/core/app/AppInterface.h"
#include "client/net/requests/pets/BabyRequests.h"
#include "client/pets/babies/BabyEvents.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/protocol/pets/BabyBagMessages.h"
#include "client/role/bag/TabContent.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/requests/Ask.h"

// The bag that the parents share, the journeys and what the babies bring home from them.

namespace ClientData {

using Modules::UI::Masked, Modules::UI::Tell;

namespace {

namespace belongings {

// Counts stacks, not pieces. GetCanResolveItemList stops looking once it has this many.
constexpr std::size_t kMostToResolve = 30;

BabyRequests Server() { return AppInterface::Requests<BabyRequests>(); }

/// Handles the reply if the server agrees, and else tells its code.
template <class F>
auto Agreed(Lifetime& life, F onDone)
{
    // onDone runs for code 0 alone. A caller such as BabySynthesize therefore hears true or
    // nothing: a refusal reaches the player as a tip, not the callback.
    return Masked(life, [onDone](const auto& reply) {
        if (reply.code == 0)
            onDone(reply);
        else
            Modules::UI::TellCode(reply.code, Tell::Tip);
    });
}

template <class SubTab>
auto IsInTab(ItemBagFilter_Main main, SubTab subTab)
{
    // The tab's content is looked up once, here, and kept in the test, so filtering a long bag
    // does not repeat the lookup for every item.
    return [tab = ContentOfTab(main, static_cast<u8>(subTab), TabSet::Babies)](
               const ClientItemData& item) { return ClientData::IsInTab(item, tab); };
}

} // namespace belongings

} // namespace

void ClientBaby::RegisterBelongings()
{
    BabyRequests server = belongings::Server();
    server.RegMsg_UpdateBabyBag({this, &ClientBaby::OnBagChanged});
    server.RegMsg_UpdateBabyClothRes({this, &ClientBaby::OnClothesChanged});
    server.RegMsg_BabyTravelRes({this, &ClientBaby::OnTravelStarted});
    // The handler takes nothing from the message but the fact that it came; the photos themselves
    // are fetched with GetAlbum.
    server.RegMsg_UpdateAlbum(m_life([this] { isHasNewPhoto = true; }));
    server.RegMsg_UpdateBabyHandbook(
        m_life([this](const GameMsg_S2C_UpdateBabyHandbook& msg) { OnHandbook(msg.newHandBookDic); }));
}

// Adds up the pieces in the stacks of both parents: stacks of 3 and 2 give 5.
u32 ClientBaby::GetItemAllCount(u32 itemID) const
{
    u32 count = 0;
    for (const Shared<DBBabyItem>& item : m_items)
        count += item->m_nType == itemID ? item->m_nCount : 0;
    return count;
}

// Counts the player's own stacks and not their pieces: with an own stack of 3 and one of 2 that
// the partner owns, this gives 1 where GetItemAllCount gives 5.
u32 ClientBaby::GetOwnItemAllCount(u32 itemID) const
{
    return static_cast<u32>(std::ranges::count_if(m_items, [&](const Shared<DBBabyItem>& item) {
        return item->m_nType == itemID && item->m_nOwnerID == ClientPlayer::Singleton().RoleID();
    }));
}

Shared<DBBabyItem> ClientBaby::GetItemBySingleID(i64 singleID) const
{
    for (const Shared<DBBabyItem>& item : m_items)
        if (item->m_nID == singleID)
            return item;
    return {};
}

Shared<ClientItemData> ClientBaby::GetItemDataBySingleID(i64 singleID) const
{
    const Shared<DBBabyItem> item = GetItemBySingleID(singleID);
    return item ? item->ItemData() : nullptr;
}

std::string ClientBaby::GetItemOwnerName(const ClientItemData& item) const
{
    const Shared<RoleInfoData>& self = ClientPlayer::Singleton().m_RoleInfo;
    // The match is by address, not by content: the item must be the very object that a stack in
    // the bag hands out. A copy of it finds no owner and gives an empty name.
    for (const Shared<DBBabyItem>& held : m_items)
        if (held->ItemData().get() == &item)
            return self && held->m_nOwnerID == self->m_RoleID ? self->RoleName() : Relation::CoupleName();
    return {};
}

// The filter behind the OnlyGet methods, which differ in the tab test they pass. The result keeps
// the order of the bag.
template <class Test>
ClientBaby::Filtered ClientBaby::ItemsFor(Sex_Type sex, const Test& isRight) const
{
    Filtered found;
    std::ranges::copy_if(m_items, std::back_inserter(found), [&](const Shared<DBBabyItem>& item) {
        const ClientItemData& data = *item->ItemData();
        // Validity is asked first, so the sex and tab tests never see data that is not valid.
        return data.IsValid() && data.ComparedToSex(sex) && isRight(data);
    });
    return found;
}

ClientBaby::Filtered ClientBaby::OnlyGetCloth(ItemBagFilter_Clothing type, Sex_Type sex) const
{
    return ItemsFor(sex, belongings::IsInTab(ItemBagFilter_Main::Clothing, type));
}

ClientBaby::Filtered ClientBaby::OnlyGetJewelry(ItemBagFilter_Jewelry type, Sex_Type sex) const
{
    return ItemsFor(sex, belongings::IsInTab(ItemBagFilter_Main::Jewelry, type));
}

ClientBaby::Filtered ClientBaby::OnlyGetSubItem(ItemBagFilter_Props type, Sex_Type sex) const
{
    return ItemsFor(sex, belongings::IsInTab(ItemBagFilter_Main::Item, type));
}

ClientBaby::Filtered ClientBaby::OnlyGetSpecial(ItemBagFilter_Special type, Sex_Type sex) const
{
    return ItemsFor(sex, belongings::IsInTab(ItemBagFilter_Main::Special, type));
}

ItemList ClientBaby::GetCanResolveItemList() const
{
    ItemList offered;
    std::set<u32> keptBack; // The items of which a permanent stack stays.
    for (const Shared<DBBabyItem>& item : m_items) {
        const Shared<ClientItemData>& data = item->ItemData();
        if (offered.size() == belongings::kMostToResolve)
            break;
        // The insert must stay last, because it records the type: a stack that fails an earlier
        // test must not be taken for the one kept back. Of three permanent stacks of type 8 that
        // pass the rest, the first is inserted and skipped, and the other two find the type there
        // and are offered. A stack that is not permanent never gets to the insert. The count at
        // the start includes the partner's pieces, though the partner's stacks are not offered.
        if (GetItemAllCount(item->m_nType) < 2 || !data->CanResolve() || data->IsEquiped() ||
            item->m_nOwnerID != ClientPlayer::Singleton().RoleID() || data->MatureTimestamp() < 0 ||
            (data->IsForever() && keptBack.insert(item->m_nType).second))
            continue;
        // The mark is set on the data that the bag itself holds, so it outlives the returned list.
        data->IsSelect = true;
        offered.push_back(data);
    }
    return offered;
}

void ClientBaby::OnBagChanged(const GameMsg_S2C_UpdateBabyBag& msg)
{
    // Deletions come before updates, so an ID that stands in both lists ends up in the bag with
    // its new content.
    std::erase_if(m_items, [&](const Shared<DBBabyItem>& item) { return std::ranges::count(msg.m_setDelete, item->m_nID) != 0; });
    for (const DBBabyItem& item : msg.m_setUpdate) {
        // A new object takes the old one's place, so the stack keeps its position in the list.
        // Whoever still holds the old object goes on seeing the old content.
        const Shared<DBBabyItem> changed = MakeShared<DBBabyItem>(item);
        if (const Shared<DBBabyItem> held = GetItemBySingleID(item.m_nID))
            std::ranges::replace(m_items, held, changed);
        else
            m_items.push_back(changed);
    }
    Messenger::Broadcast(MessengerEventDef::Baby_OnBagChangedRes);
}

void ClientBaby::OnClothesChanged(const GameMsg_S2C_UpdateBabyClothRes& msg)
{
    // The baby is looked up on success alone, so a refusal does not also log a missing baby. The
    // event below goes out either way, and its listeners must look at the code.
    if (const Shared<BabyInfo> baby = msg.m_nMsgCode == 0 ? GetBabyByID(msg.m_nBabyID) : nullptr) {
        baby->m_listClothes = msg.m_listClothes;
        baby->m_listClothTypes = msg.m_listClothTypes;
    }
    Messenger::Broadcast(MessengerEventDef::Baby_OnClothesChangedRes, msg.m_nMsgCode);
}

void ClientBaby::OnTravelStarted(const GameMsg_S2C_BabyTravelRes& msg)
{
    // Comes before the check of the code, so that a refusal ends the wait as well.
    m_travelMask.reset();
    if (msg.code != 0)
        return Modules::UI::TellCode(msg.code, Tell::Tip);
    if (const Shared<BabyInfo> baby = GetBabyByID(msg.babyId)) {
        // The exchange reads and sets the flag in one step: false lets the first news go on to the
        // tip and the events, true ends the handler before them.
        if (std::exchange(baby->isTravel, true)) // Both parents have asked for it, and the first one's news has come already.
            return;
        baby->m_nValue = msg.energy;
    }
    // StartTravel has noted the ID the player asked for. If that was 7, news of baby 7 gets the
    // first text and news of baby 9 the second.
    Modules::UI::TellKey(
        msg.babyId == m_travelBabyIdByMine ? "您的宝宝开始旅行啦~" : "您的爱人，已经让该宝宝去旅行了", Tell::Tip);
    Messenger::Broadcast(MessengerEventDef::Baby_OnTravelSucRes);
    Messenger::Broadcast(MessengerEventDef::Baby_OnTravelRes);
}

void ClientBaby::OnHandbook(const OrderedMap<u32, EBabyHandbookState, OnRepeat::Reject>& states)
{
    // The states are merged, not replaced, so a message may carry just the entries that changed.
    for (const auto& [id, state] : states)
        m_handbookDic.Set(id, state);
    // Worked out from the whole dictionary, not from the new entries. With 3 and 5 finished,
    // claiming 3 leaves the mark on, and claiming 5 as well clears it.
    isHasNewHandbook = std::ranges::any_of(
        m_handbookDic, [](const auto& entry) { return entry.second == EBabyHandbookState::EBabyHandbookState_Finished; });
}

void ClientBaby::GetBabyBagInfo(OnCode onRet)
{
    belongings::Server().SendMsg_GetBabyBag(Masked(m_life, [this, onRet](const GameMsg_S2C_GetBabyBagRes& reply) {
        // A refusal leaves the old bag as it was; onRet hears the code in both cases.
        if (reply.m_nMsgCode == 0) {
            m_items.clear();
            for (const DBBabyItem& item : reply.m_listItem)
                m_items.push_back(MakeShared<DBBabyItem>(item));
        }
        onRet(reply.m_nMsgCode);
    }));
}

void ClientBaby::UpdateBabyCloth(u32 babyID, const std::vector<i64>& listClothes)
{
    // Takes no callback: the outcome arrives at OnClothesChanged.
    belongings::Server().SendMsg_UpdateBabyCloth(babyID, listClothes);
}

void ClientBaby::BabySynthesize(u32 formulaId, u32 count, Callback<bool> onRet)
{
    belongings::Server().SendMsg_BabySynthesize(
        formulaId, count, belongings::Agreed(m_life, [onRet](const auto&) { onRet(true); }));
}

void ClientBaby::BabyDecompose(const OrderedMap<i64, u8>& dict, const Secret<std::string>& curCode, Callback<bool> onRet)
{
    belongings::Server().SendMsg_BabyDecompose(dict, curCode, belongings::Agreed(m_life, [onRet](const auto&) { onRet(true); }));
}

void ClientBaby::StartTravel(u32 babyId, const std::vector<u32>& itemList)
{
    // The ID and the mask are set before sending, since OnTravelStarted needs the one to choose
    // its text and removes the other. The request itself has no callback.
    m_travelBabyIdByMine = babyId;
    m_travelMask = std::make_unique<Modules::UI::WaitMask>();
    belongings::Server().SendMsg_StartTravel(babyId, itemList);
}

void ClientBaby::GetAlbum(u32 page, u32 count, Callback<const GameMsg_S2C_BabyTravelPhotoRes&> onRet)
{
    // The reply goes on whole, with failures too, so the caller has to check its code.
    belongings::Server().SendMsg_GetAlbum(page, count, Masked(m_life, onRet));
}

void ClientBaby::DeletePhoto(u32 photoId, Callback<const GameMsg_S2C_DeleteBabyTravelPhotoRes&> onRet)
{
    belongings::Server().SendMsg_DeletePhoto(photoId, Masked(m_life, onRet));
}

void ClientBaby::SharePhoto(Callback<const std::vector<RewardItemElem>&> onRet)
{
    belongings::Server().SendMsg_SharePhoto(
        belongings::Agreed(m_life, [this, onRet](const GameMsg_S2C_ShareBabyTravelPhotoRes& reply) {
            // Stored before onRet runs, so isFirstShareToday already answers for this share inside
            // the callback.
            m_shareTime = reply.shareTime;
            onRet(reply.rewardList);
        }));
}

void ClientBaby::GetHandbooks(Callback<const GameMsg_S2C_GetBabyHandbookRes&> onRet)
{
    // Does not touch m_handbookDic; a caller that wants the states kept passes them to OnHandbook,
    // as OnLogin does.
    belongings::Server().SendMsg_GetBabyHandbook(Masked(m_life, onRet));
}

void ClientBaby::GetHandbookReward(u32 handbookId, Callback<const GameMsg_S2C_BabyHandbookRewardRes&> onRet)
{
    const auto onClaimed = [this, handbookId, onRet](const GameMsg_S2C_BabyHandbookRewardRes& reply) {
        // A dictionary of one entry goes the same way as the server's news, which also works out
        // isHasNewHandbook again before onRet runs.
        if (reply.code == 0)
            OnHandbook({{handbookId, EBabyHandbookState::EBabyHandbookState_Rewarded}});
        onRet(reply);
    };
    belongings::Server().SendMsg_GetBabyHandbookReward(handbookId, Masked(m_life, onClaimed));
}

void ClientBaby::PresentNative(u32 itemId, Callback<const GameMsg_S2C_SendBabyTravelItemRes&> onRet)
{
    belongings::Server().SendMsg_PresentNative(itemId, Masked(m_life, onRet));
}

} // namespace ClientData
