/*
 * Searches for players and sends applications to those found. A typed search and a listing both go
 * through Find, which hands a condition to ClientFriend; the answer arrives later as a message at
 * OnFindPlayerResHandle, which fills the rows and the ids for the button that applies to all of
 * them. Successful answers after the first also start a cool-down, which holds back listings,
 * searches and that button alike.
 */
#include "client/core/scene/Named.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/friends/ClientFriend.h"
#include "client/social/friends/FriendCell.h"
#include "client/social/friends/FriendCommonDef.h"
#include "client/social/friends/PlayerActions.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIDropDown.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

/// Lists random players, or finds one by id or by name, and sends applications.
class UI_SearchFriendWnd : public QVNormalWnd {
    WIDGET(UIButton, m_BtnClose);
    WIDGET(UIToggle, m_BtnUseName); // While it is off, the search is by id.
    WIDGET(UIInput, m_Input);
    WIDGET(UIButton, m_BtnSearch);
    WIDGET(UIDropDown, m_ViewSex);
    WIDGET(UIButton, m_BtnChange);
    WIDGET(UIButton, m_BtnCancel);
    WIDGET(UIButton, m_BtnApply);
    WIDGET(SceneObject, m_NoFind);
    WIDGET(SceneObject, m_NodeFriend);
    WIDGET(SceneObject, m_pattern);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    bool RefusedAsTooSoon(std::string_view key) const;
    void SetCurrentFindType();
    void OnTyped();
    void RefreshAllPlayers();
    void OnClickBtnSearch();
    void Find(CFindPlayerCondition condition);
    void OnFindPlayerResHandle(const GameMsg_S2C_FindPlayerRes& res);

    CellList<FriendCell> m_ListSearchFriend;
    // The ids behind the rows on show, collected while the rows are filled. The apply button sends
    // to exactly these.
    std::vector<u32> m_CurrRoleIDList;
    int m_tempCounter = 0; // The successful searches so far; the first starts no cool-down.
    // On the scale of Clock::SinceStart. At 0 it refuses nothing.
    double m_coolDownEnd = 0;
};
WINDOW(UI_SearchFriendWnd, ui_search_friend, ui_society)

void UI_SearchFriendWnd::InitWndOnAwake()
{
    using W = UI_SearchFriendWnd;
    m_BtnClose->OnClick({this, &W::Close});
    m_BtnSearch->OnClick({this, &W::OnClickBtnSearch});
    m_Input->m_onSubmit.Set({this, &W::OnClickBtnSearch});
    m_Input->m_onChange.Set({this, &W::OnTyped});
    m_BtnChange->OnClick({this, &W::RefreshAllPlayers});
    m_BtnUseName->m_onChange.Set({this, &W::SetCurrentFindType});
    m_BtnCancel->OnClick(m_life([this] {
        // The choice of sex has to go back to the first entry before the refresh, because Find
        // would otherwise narrow the new listing by it.
        m_ViewSex->Choose(0, false);
        RefreshAllPlayers();
    }));
    m_BtnApply->OnClick(m_life([this] {
        // The batch waits for the cool-down of the searches but starts none itself. The button in
        // a single row does not ask for it.
        if (!RefusedAsTooSoon("太过频繁稍后再试哦!"))
            ClientFriend::Singleton().BatchFriendApply(m_CurrRoleIDList);
    }));
    // The order matters: Find sends the index less one as the sex, so the entry at 1 sends 0 and
    // the one at 2 sends 1. Index 0 sets no limit.
    m_ViewSex->SetChoices({"All_UnlimitSex", "All_Sex_Boy", "All_Sex_Girl"});
    m_ViewSex->m_onChange.Set(m_life([this](int) {
        if (m_Input->Value().empty()) // Otherwise the choice belongs to the search that is being typed.
            RefreshAllPlayers();
    }));
    m_ListSearchFriend.Make(*m_NodeFriend, *m_pattern);
}

void UI_SearchFriendWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    SetCurrentFindType();
    // Ids from an earlier showing may still be in the list, so the button stays off until an
    // answer brings somebody.
    m_BtnApply->SetOn(false);
    RefreshAllPlayers();
}

void UI_SearchFriendWnd::RegisterMessage()
{
    Messenger::AddListener(ClientFriend::Str_OnFriendFindPlayerRes, {m_shown, this, &UI_SearchFriendWnd::OnFindPlayerResHandle});
    Messenger::AddListener(ClientFriend::Str_OnRefreshAllPlayers, {m_shown, this, &UI_SearchFriendWnd::RefreshAllPlayers});
}

bool UI_SearchFriendWnd::RefusedAsTooSoon(std::string_view key) const
{
    // The comparison is strict, so a request at the very end of the cool-down passes. The caller
    // brings the text, since a refused refresh and a refused batch read differently.
    return Refused({{Clock::SinceStart() < m_coolDownEnd, key}});
}

// An id makes no sense as a name or the other way round, so a change of mode starts with an empty
// input.
void UI_SearchFriendWnd::SetCurrentFindType() { m_Input->SetValue(""); }

/// Ids are numbers, so whoever types anything else is looking for a name.
void UI_SearchFriendWnd::OnTyped()
{
    // The text is copied before the toggle changes, because SetCurrentFindType, which listens to
    // the toggle, empties the input. "123" stays a search by id, while "12a" switches to names and
    // is then put back.
    const std::string text = m_Input->Value();
    if (m_BtnUseName->Value() || text.find_first_not_of("0123456789") == text.npos)
        return;
    m_BtnUseName->Set(true);
    // If this runs OnTyped again, the toggle is already on and the method returns at once, so the
    // two cannot chase each other.
    m_Input->SetValue(text);
}

void UI_SearchFriendWnd::RefreshAllPlayers()
{
    // A refusal leaves the input and the rows as they were.
    if (RefusedAsTooSoon("RefreshTooOften"))
        return;
    m_Input->SetValue("");
    // Both is what is sent if no sex is chosen; Find replaces it otherwise.
    Find({.m_nType = eFindFriendType::eFindFriendType_Sex, .m_nSex = static_cast<u8>(Sex_Type::Both)});
}

void UI_SearchFriendWnd::OnClickBtnSearch()
{
    using enum eFindFriendType;
    const RoleInfoData& self = *ClientPlayer::Singleton().m_RoleInfo;
    const std::string text = m_Input->Value();
    const u32 number = ParseOrZero<u32>(text);
    const bool isByName = m_BtnUseName->Value();
    // The cool-down comes first, so a search that is too soon is not judged by its text as well.
    // What counts as the player herself depends on the mode: her name in one, her id in the other.
    if (RefusedAsTooSoon("RefreshTooOften") ||
        Refused({{text.empty(), "Friend_FindTextEmpty", Tell::Box},
            {isByName ? text == self.RoleName() : number == self.RoleID(), "Friend_FindNotOneSelf", Tell::Box}}) ||
        ClientFriend::Singleton().RefusedAsBlocked(number))
        return;
    // Number and text both travel, and the type tells which of them is meant. A name such as "Ann"
    // goes with the number 0.
    Find({isByName ? eFindFriendType_RoleName : eFindFriendType_RoleID, number, text});
}

void UI_SearchFriendWnd::Find(CFindPlayerCondition condition)
{
    // A listing offers the button for another one, and a search offers the way back to the
    // listing, so one of the two buttons is visible at a time.
    const bool isListing = condition.m_nType == eFindFriendType::eFindFriendType_Sex;
    m_BtnChange->Object().SetActive(isListing);
    m_BtnCancel->Object().SetActive(!isListing);
    // This applies to searches by id and by name too, not just to listings. With no choice made,
    // the condition keeps the sex that its caller gave.
    if (m_ViewSex->Chosen() > 0)
        condition.m_nSex = m_ViewSex->Chosen() - 1;
    GameMsg_C2S_FindPlayer msg;
    msg.m_FindPlayerCondition = std::move(condition);
    ClientFriend::Singleton().FriendFindPlayer(msg);
}

void UI_SearchFriendWnd::OnFindPlayerResHandle(const GameMsg_S2C_FindPlayerRes& res)
{
    constexpr std::size_t kRows = 6;
    constexpr double delayTime = 5;
    // A failed answer stops at the first half and is not counted. The first success finds 0 and
    // raises the counter to 1 without a delay; the second finds 1, so at time 100 the cool-down
    // ends at 105.
    if (res.m_nMsgCode == 0 && m_tempCounter++ > 0)
        m_coolDownEnd = Clock::SinceStart() + delayTime;
    std::vector<BasePlayerInfo> found;
    // Blocked players are left out before the rows are counted, so they take no place: of eight
    // players with one blocked, the first six of the other seven are shown. A failed answer
    // collects nobody and so looks like an empty result.
    for (const BasePlayerInfo& person : res.m_listFindPlayer)
        if (res.m_nMsgCode == 0 && found.size() < kRows && !ClientFriend::Singleton().IsInBlackList(person.m_nRoleID))
            found.push_back(person);
    // It must be emptied before Show, whose callback appends to it.
    m_CurrRoleIDList.clear();
    m_NoFind->SetActive(found.empty());
    m_BtnApply->SetOn(!found.empty());
    m_ListSearchFriend.Show(found.size(), [&](FriendCell& cell, int i) {
        const FriendInfo info(found[i]);
        m_CurrRoleIDList.push_back(info.m_RoleID);
        cell.Show(info);
        Named(cell.Object(), "m_about")
            .Need<UILabel>()
            .SetText(Format("{0}    {1}    {2}", FriendCommonDef::GroupText(info.m_DGName),
                FriendCommonDef::ConstellationText(info.m_Constellation), FriendCommonDef::AgeText(found[i].m_strBirthDay)));
        // The callbacks hold their own copy of info, because found is gone by the time the player
        // taps.
        cell.OnTap(m_life([info] { PlayerActions::ShowProfile(info.m_RoleID, UIFlag::ui_world); }));
        cell.SetButton(
            "m_ObjAddBtn", m_life([info] { ClientFriend::Singleton().FriendApply(info.m_RoleID, info.m_Sex, info.m_Name); }));
    });
}

} // namespace Modules::UI
