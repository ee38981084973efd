/*
 * Draws one party of the list and decides what a tap on it does. The manager picks the row for the
 * kind of party, and InitRoom then fills that row, so SetItemState has to run before the manager's
 * InitRoom. Host names arrive later through profile requests, while Update moves the giver's
 * ribbon on its own.
 */
#include "client/social/party/lobby/UI_YachtRoomItem.h"

#include "client/core/helpers/CommonFunc.h"
#include "client/protocol/room/PartyMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/social/party/PartyTerms.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

COMPONENT(UI_YachtRoomItem)
COMPONENT(UI_YachtRoomItemManager)

void UI_YachtRoomItem::InitRoom(const PartyBriefInfo& info, Callback<u32> onJoin)
{
    // The id is padded to three digits, so 7 reads 007.
    m_RoomNum->SetText(Format("{0:D3}", info.m_nPartyID));
    m_Welcome->SetText(PlainText(info.m_strDeclaration));
    m_Lock->SetSprite(info.m_nAccess == EPartyAccessType::EPartyAccessType_None ? "y_sign_nolock" : "y_sign_lock");

    const bool isComing = ServerClock::SavedServerTime() <= info.m_nStartTime;
    m_OpenTime->SetText(PartyTime(info.m_nStartTime) + " ～ " + PartyTime(info.m_nEndTime));
    m_OpenTime->SetColor(isComing ? Color{1, 0.48f, 0.5f, 1} : Color{1, 1, 1, 1});
    m_Preobj->SetActive(isComing);

    // The ribbon starts over only if it was hidden, so refilling a visible row does not make it
    // jump. This has to be read before the next line changes the state.
    if (!sender->ActiveSelf())
        m_ribbonSeconds = 0;
    sender->SetActive(!info.m_strSenderName.empty());
    senderName->SetText(Format(Localization::Get("Party_PresentOf"), PlainText(info.m_strSenderName)));

    ShowHosts(info);
    // Sorting a copy groups the seats by colour and leaves the message untouched. Values {1, 0, 2}
    // become 0, 1, 2 and show a blue, a red and an empty seat, because values above 1 count as not
    // taken.
    std::vector<u8> guests = info.m_listPlayerSex;
    std::ranges::sort(guests);
    for (i32 index = 0; index < PlayersIcon.size(); ++index) {
        const bool isTaken = index < std::ssize(guests) && guests[index] <= 1;
        PlayersIcon[index].SetSprite(!isTaken ? "y_player_null" : guests[index] == 0 ? "y_player_blue" : "y_player_red");
    }

    m_RoomBg->Need<UIDragScrollView>();
    // The id and the start are copied, since the message is only borrowed for this call. The time
    // is compared at the tap, so a row filled before the start lets the player join afterwards
    // without a refresh.
    OnClick(*m_RoomBg, m_life([onJoin, id = info.m_nPartyID, start = info.m_nStartTime] {
        if (ServerClock::SavedServerTime() >= start)
            onJoin(id);
        else
            UIManager::Open(UIFlag::ui_yacht_enterpartywarn, {.data = id});
    }));
}

void UI_YachtRoomItem::ShowHosts(const PartyBriefInfo& info)
{
    const auto show = [&](PersonCell* cell, UILabel* name, std::size_t index, std::string_view ending) {
        // The look with a single host has no second cell or name, and is passed over here.
        if (!cell || !name)
            return;
        // A missing host counts as role 0, which empties the cell and asks for nothing.
        const u32 host = index < info.m_listOwner.size() ? info.m_listOwner[index].m_nRoleID : 0;
        // A row refilled with the same host keeps its picture and name until the answer comes,
        // instead of blinking empty.
        if (cell->RoleID() != host || host == 0) {
            cell->Clear();
            name->SetText("");
        }
        // The ending is copied into a string because the view points to a local of ShowHosts,
        // which may be gone when the profile arrives.
        if (host != 0)
            cell->Ask(host, m_life([name = Ref(name), ending = std::string(ending)](const Shared<OtherPlayerInfo>& profile) {
                name->SetText(PlainText(profile->Name()) + ending);
            }));
    };
    const std::string possessive = Localization::Get("的");
    // The possessive follows the last name only: a single host carries it here, while of two hosts
    // the second does.
    show(m_Player1.Get(), m_PlayerName1.Get(), 0, m_Player2 ? "" : possessive);
    show(m_Player2.Get(), m_PlayerName2.Get(), 1, possessive);
}

void UI_YachtRoomItem::Update()
{
    constexpr float kSeconds = 5, kStart = 150, kEnd = -250;
    if (!sender->ActiveSelf())
        return;
    m_ribbonSeconds += Clock::Delta();
    if (m_ribbonSeconds > kSeconds)
        m_ribbonSeconds = 0;
    // The ribbon slides from 150 to -250 in five seconds and then starts again; after 2.5 seconds
    // it stands at -50.
    m_SenderObj->SetLocalPosition({std::lerp(kStart, kEnd, m_ribbonSeconds / kSeconds), 0, 0});
}

void UI_YachtRoomItemManager::SetItemState(i32 chooseNum)
{
    m_BirthItem->Object().SetActive(chooseNum == 1);
    m_WeddingItem->Object().SetActive(chooseNum != 0 && chooseNum != 1);
    // For 0 this becomes null, and InitRoom then does nothing and drops its handler.
    m_itemInfo = chooseNum == 0 ? nullptr : chooseNum == 1 ? m_BirthItem.Get() : m_WeddingItem.Get();
}

void UI_YachtRoomItemManager::InitRoom(const PartyBriefInfo& info, Callback<u32> onJoin)
{
    if (m_itemInfo)
        m_itemInfo->InitRoom(info, std::move(onJoin));
}

} // namespace Modules::UI
