/*
 * Fills one entry of the party list from the server's brief record, and the panel with the yacht's
 * rules. InitRoom writes the whole entry in one pass. What the tap handler needs later, the start
 * time and the party's id, is copied into it, so the record need not outlive the call.
 */
#include "client/social/party/UI_YachtRoomItem.h"

#include "client/config/room/SceneTables.h"
#include "client/core/CommonFunc.h"
#include "client/core/DateTime.h"
#include "client/player/record/ClientPlayer.h"
#include "client/protocol/room/PartyMessages.h"
#include "client/protocol/room/RoomRecords.h"
#include "client/ui/requests/Refusals.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

namespace {

std::string PartyTimeText(u32 seconds)
{
    const DateTime time = CommonFunc::ConvertIntDateTime(seconds);
    return Format("{0:D2}-{1:D2} {2:D2}:{3:D2}", time.Month(), time.Day(), time.Hour(), time.Minute());
}

} // namespace

COMPONENT(UI_YachtRoomItem)
COMPONENT(UI_YachtGride)

void UI_YachtRoomItem::InitRoom(const PartyBriefInfo& info, Callback<u32> onJoin)
{
    // This is a function and not a flag because it is asked twice: now, for m_Preobj, and again at
    // each tap. An entry filled before the start can therefore be joined once the server time
    // reaches it, without being filled again.
    const auto hasBegun = [start = info.m_nStartTime] { return ClientPlayer::Singleton().SavedServerTime() >= start; };
    const bool isBirthday = info.m_nType == static_cast<u8>(CreateRoomType::Birthday);
    m_partyKind->SetSprite(isBirthday ? "party_birthday" : "party_wedding");
    m_partyTitle->SetKey(isBirthday ? "Birthday party|生日派对" : "Anniversary party|结婚纪念派对");
    m_RoomNum->SetText(Format("{0:D3}", info.m_nPartyID));
    m_Welcome->SetText(PlainText(info.m_strDeclaration));
    m_OpenTime->SetText(PartyTimeText(info.m_nStartTime) + " ～ " + PartyTimeText(info.m_nEndTime));
    m_Lock->SetSprite(info.m_nAccess == EPartyAccessType::EPartyAccessType_None ? "y_sign_nolock" : "y_sign_lock");
    m_Preobj->SetActive(!hasBegun());
    for (i32 index = 0; index < m_hosts.size(); ++index) {
        m_hosts[index].Object().SetActive(index < std::ssize(info.m_listOwner));
        if (index < std::ssize(info.m_listOwner))
            m_hosts[index].Show(info.m_listOwner[index]);
    }
    std::vector<u8> guests = info.m_listPlayerSex;
    // Sorting groups the icons: first the 0s in blue, then the 1s in red, and larger values last,
    // where they count as empty places. The list {1, 0, 1} gives one blue, two red and nine empty
    // icons.
    std::ranges::sort(guests);
    for (i32 index = 0; index < PlayersIcon.size(); ++index) {
        const bool isTaken = index < std::ssize(guests) && guests[index] <= 1;
        PlayersIcon[index].SetSprite(!isTaken ? "y_player_null" : guests[index] == 0 ? "y_player_blue" : "y_player_red");
    }

    // Lets a drag that begins on the entry scroll the list around it.
    m_RoomBg->Need<UIDragScrollView>();
    OnClick(*m_RoomBg, {m_life, [hasBegun, onJoin, id = info.m_nPartyID] {
                            if (!Refused({{!hasBegun(), "Party_NotBegun"}}))
                                onJoin(id);
                        }});
}

void UI_YachtGride::OnEnable()
{
    std::string rules;
    for (const Item_t_yachtrule& rule : Config_t_yachtrule::Singleton().Array)
        rules += rule.GetContent() + "\n";
    m_YachtShowLabel->SetText(rules);
    OnClick(*m_btnCloseGuide, {m_life, [this] { Object().SetActive(false); }});
}

} // namespace Modules::UI
