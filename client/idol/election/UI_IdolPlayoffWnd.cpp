/*
 * Draws the playoff bracket from the group list in ClientIdol, lets the player start a dance and
 * compares two groups that meet. A redraw puts the groups into the cells of the levels they have
 * reached, then marks the matches of the current stage, and last decides the start button, which
 * needs the player's cell found while placing. A tap on a mark asks the bracket for both group ids
 * and sends a search; the answer comes back through Messenger and opens the second window with
 * both histories. After a dance the window also asks for new data under a wait mask.
 */
#include "client/idol/election/UI_IdolPlayoffWnd.h"

#include "client/assets/AssetItems.h"
#include "client/idol/election/UI_IdolCompeteWnd.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/ElectionRules.h"
#include "client/idol/rooms/Director_Idol.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_IdolPlayoffWnd, ui_idol_playoff, ui_idol)
WINDOW(UI_IdolGroupCompeteMessage, ui_idol_groupcompetemessage, ui_idol)
COMPONENT(UI_IdolCompeteGroupIconManager)
COMPONENT(UI_IdolCompeteMessageManager)
COMPONENT(UI_IdolGroupPlayoffMessage)

namespace {

using enum IdolCompeteType;
using enum GMClient::EIdolBattleStage;

template <class Cells>
std::vector<UI_IdolGroupIconItem*> ListOf(const Cells& cells)
{
    std::vector<UI_IdolGroupIconItem*> list;
    for (int i = 0; i < cells.size(); ++i)
        list.push_back(&cells[i]);
    return list;
}

// Maps a place among sixteen (0 to 15) to one among eight, so that both groups of a match share
// the slot which its winner takes. Index 4 gives 2 as it is even with an even half; its opponent 6
// has the odd half 3 and is moved down to 2 as well. Likewise 5 is moved up to 3, where 7 already
// stands.
i32 SlotOfEight(i32 index)
{
    const i32 half = index / 2, isOdd = index % 2;
    return half + (isOdd && half % 2 == 0 ? 1 : !isOdd && half % 2 == 1 ? -1 : 0);
}

// Opponents stand two apart within each block of four, so 5 pairs with 7 and 8 with 10. The final
// has just slots 0 and 1 and swaps them. The result is not checked against the level's size;
// GroupAt does that.
i32 Opposite(IdolCompeteType type, i32 slot) { return type == Playoff_1 ? 1 - slot : slot % 4 < 2 ? slot + 2 : slot - 2; }

} // namespace

// ---- The bracket

std::vector<UI_IdolGroupIconItem*> UI_IdolCompeteGroupIconManager::Level(IdolCompeteType type) const
{
    // A playoff level is named after its number of matches, so it has twice as many cells:
    // Playoff_8 takes the array of sixteen. Other types give an empty list, and the range checks
    // in Place and GroupAt then turn down any slot.
    switch (type) {
    case Playoff_8: return ListOf(m_iconArray_16_);
    case Playoff_4: return ListOf(m_iconArray_8_);
    case Playoff_2: return ListOf(m_iconArray_4_);
    case Playoff_1: return ListOf(m_iconArray_2_);
    case PlayoffEnd: return {m_icon_1.Get()};
    default: return {};
    }
}

void UI_IdolCompeteGroupIconManager::Refresh()
{
    // Place sets this again only if the player's group stands at the current level. Without the
    // reset a group that is out would keep its old match.
    m_mineItem = nullptr;
    // Cells are hidden first because an active cell counts as an occupied one. One left on from an
    // earlier list would show up as an opponent.
    for (const IdolCompeteType type : {Playoff_8, Playoff_4, Playoff_2, Playoff_1, PlayoffEnd})
        for (UI_IdolGroupIconItem* icon : Level(type))
            icon->Object().SetActive(false);
    for (const ClientIdolPlayoffGroupInfo& group : ClientIdol::Singleton().m_playoffGroupList) {
        const i32 i = group.index, isOdd = i % 2;
        // The tests build on each other, so a group fills a cell at each level up to its stage. A
        // champion with index 10 passes them all and takes slot 0 at the end, 0 in the final, 2
        // among four, 4 among eight and 10 among sixteen.
        if (group.stage >= EIdolBattleStage_Champion)
            Place(group, PlayoffEnd, 0);
        if (group.stage >= EIdolBattleStage_Two)
            Place(group, Playoff_1, isOdd);
        // Indexes 0 to 7 lead to slots 0 and 1, the rest to 2 and 3, with the odd ones in the
        // higher slot. Slot 0 then meets slot 2, so the even groups of both halves meet here, and
        // even meets odd only in the final.
        if (group.stage >= EIdolBattleStage_Four)
            Place(group, Playoff_2, (i > 7 ? 2 : 0) + isOdd);
        if (group.stage >= EIdolBattleStage_Eight)
            Place(group, Playoff_4, SlotOfEight(i));
        if (group.stage >= EIdolBattleStage_Sixteen)
            Place(group, Playoff_8, i);
    }
}

void UI_IdolCompeteGroupIconManager::Place(const ClientIdolPlayoffGroupInfo& group, IdolCompeteType type, i32 slot)
{
    const std::vector<UI_IdolGroupIconItem*> icons = Level(type);
    // A slot without a cell at this level is passed over, so the list is never read out of bounds.
    if (slot < 0 || slot >= std::ssize(icons))
        return;
    UI_IdolGroupIconItem* const icon = icons[static_cast<std::size_t>(slot)];
    icon->Object().SetActive(true);
    icon->Init(slot, group, type, *this);
    const ClientIdol& idol = ClientIdol::Singleton();
    // The player's group can stand at several levels, but IsHaveMatch asks about the stage that
    // runs now, so only the cell at that level is kept.
    if (group.groupId == idol.mineGroupId() && idol.m_competeType == type)
        m_mineItem = icon;
}

UI_IdolGroupIconItem* UI_IdolCompeteGroupIconManager::GroupAt(IdolCompeteType type, i32 slot) const
{
    const std::vector<UI_IdolGroupIconItem*> icons = Level(type);
    UI_IdolGroupIconItem* const icon = slot >= 0 && slot < std::ssize(icons) ? icons[static_cast<std::size_t>(slot)] : nullptr;
    // Hiding a cell does not clear its item, so the active state, not the content, tells whether a
    // group stands here.
    return icon && icon->Object().ActiveSelf() ? icon : nullptr;
}

// Gives the opponent's index in the group list, not the number of the match, or -1 when the place
// opposite is empty. A champion has nobody to meet and gets -1 at once.
i32 UI_IdolCompeteGroupIconManager::GetMatchIndex(IdolCompeteType type, i32 slot) const
{
    const UI_IdolGroupIconItem* const opponent = type == PlayoffEnd ? nullptr : GroupAt(type, Opposite(type, slot));
    return opponent ? opponent->item().index : -1;
}

std::pair<u32, u32> UI_IdolCompeteGroupIconManager::GetCompeteGroupId(i32 index, i32 rank) const
{
    constexpr std::pair<i32, IdolCompeteType> kLevels[] = {{1, Playoff_1}, {2, Playoff_2}, {4, Playoff_4}, {8, Playoff_8}};
    const auto level = std::ranges::find(kLevels, rank, &std::pair<i32, IdolCompeteType>::first);
    if (index < 0 || level == std::end(kLevels))
        return {};
    // Finds the lower slot of the match. Matches 0, 1, 2 and 3 start at slots 0, 1, 4 and 5,
    // because 2, 3, 6 and 7 are their opponents: match 3 gives 6 - 1 = 5, which meets 7.
    const i32 slot = rank == 1 ? 0 : 2 * index - index % 2;
    const UI_IdolGroupIconItem* const one = GroupAt(level->second, slot);
    const UI_IdolGroupIconItem* const other = GroupAt(level->second, Opposite(level->second, slot));
    // An empty side gives 0 for itself alone, so a caller has to check both ids.
    return {one ? one->item().groupId : 0, other ? other->item().groupId : 0};
}

// ---- The marks of the matches

void UI_IdolCompeteMessageManager::Show(IdolCompeteType type, UI_IdolCompeteGroupIconManager& bracket)
{
    // Set before the marks appear, since their click handlers ask this bracket for the groups.
    m_bracket = &bracket;
    const ClientIdol& idol = ClientIdol::Singleton();
    // Hiding every level first clears the marks of an earlier stage, and types without matches
    // then need no branch below.
    for (const i32 rank : {8, 4, 2, 1})
        ShowLevel(rank, 0);
    if (type == Playoff_8) {
        const i32 groups = idol.GetPlayoffGroupCount(EIdolBattleStage_Sixteen), pairs = groups / 2;
        // The last two groups may have nobody opposite. Sixteen groups give 8 matches and fifteen
        // give 7, but fourteen give 6, since slots 12 and 13 would need 14 and 15. This counts on
        // the groups filling the slots from 0 without gaps.
        ShowLevel(8, pairs - (groups % 2 == 0 && pairs % 2 == 1));
    } else if (type == Playoff_4) {
        // The same pairing for at most eight groups: three make one match, and six make only two
        // because slots 4 and 5 lack 6 and 7. The clamp keeps the count inside the table.
        constexpr i32 kMatches[] = {0, 0, 0, 1, 2, 2, 2, 3, 4}; // By the number of groups.
        ShowLevel(4, kMatches[std::clamp(idol.GetPlayoffGroupCount(EIdolBattleStage_Eight), 0, 8)]);
    } else if (type == Playoff_2) {
        // Slots 0 and 1 do not meet each other, so the third and the fourth group complete one
        // match each.
        ShowLevel(2, std::clamp(idol.GetPlayoffGroupCount(EIdolBattleStage_Four) - 2, 0, 2));
    } else if (type == Playoff_1) {
        ShowLevel(1, idol.GetPlayoffGroupCount(EIdolBattleStage_Two) == 2 ? 1 : 0);
    }
}

void UI_IdolCompeteMessageManager::ShowLevel(i32 rank, i32 count)
{
    // The rank is the number of marks at the level and also the key that GetCompeteGroupId looks
    // up, so it has to be 8, 4, 2 or 1.
    for (i32 match = 0; match < rank; ++match) {
        SceneObject& mark = rank == 8   ? m_messageArray_8_[match]
                            : rank == 4 ? m_messageArray_4_[match]
                            : rank == 2 ? m_messageArray_2_[match]
                                        : *m_message_1;
        mark.SetActive(match < count);
        if (match >= count)
            continue;
        OnClick(mark, m_life([this, match, rank] {
            // The ids and the stage are read at the tap, not when the mark is drawn. A match with
            // an empty side has an id of 0 and sends nothing.
            const auto [one, other] = m_bracket->GetCompeteGroupId(match, rank);
            if (one != 0 && other != 0)
                ClientIdol::Singleton().SendMsgSearchBattleGroupMessage(
                    {one, other}, ClientIdol::CompeteType2BattleStage(ClientIdol::Singleton().m_competeType));
        }));
    }
}

// ---- The window

void UI_IdolPlayoffWnd::InitWndOnAwake()
{
    m_btnBack->OnClick({this, &UI_IdolPlayoffWnd::Close});
    OnClick(*m_btnReward, m_life([this] { m_rewardPanel->Open(Playoff); }));
    OnClick(m_btnStart->Object(), m_life([this] {
        // The sprite alone does not stop a tap, so the result kept by the last RefreshStartBtn
        // decides.
        if (m_canStart)
            ClientIdol::Singleton().SendMsgStartPlayoffMessage();
    }));
}

void UI_IdolPlayoffWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    const auto picture = [](std::string_view name) { return New<ImageAssetItem>(UIManager::Str_BGTxFolderName, name); };
    m_background.Show(*m_textureBg, picture("IdolCompeteBg"));
    m_leftLine.Show(*m_textureLeftLine, picture("IdolCompeteLine"));
    m_rightLine.Show(*m_textureRightLine, picture("IdolCompeteLine"));
    m_rewardPanel->Object().SetActive(false);
    RefreshUIMessage();
    // The window first draws what it has, then asks again behind a mask. The held mask also tells
    // OnGetCompeteMessageFinish that the answer belongs to this request.
    if (ClientIdol::Singleton().isDanceEndToCompetePanel) {
        m_refreshing = Hold<WaitMask>(m_shown);
        ClientIdol::Singleton().SendMsgGetCompeteMessage();
    }
}

void UI_IdolPlayoffWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    // If it stayed set, the next opening would take an ordinary answer for the one after a dance
    // and skip the full redraw.
    m_refreshing.reset();
    for (ImageSlot* slot : {&m_background, &m_leftLine, &m_rightLine})
        slot->Clear();
}

void UI_IdolPlayoffWnd::RegisterMessage()
{
    using Idol = ClientIdol;
    Messenger::AddListener(Idol::msg_idolStartPlayoffFinish, {m_shown, this, &UI_IdolPlayoffWnd::OnStartPlayoffFinish});
    Messenger::AddListener(Idol::msg_idolGetCompeteMessageFinish, {m_shown, this, &UI_IdolPlayoffWnd::OnGetCompeteMessageFinish});
    Messenger::AddListener(Idol::msg_idolGetCompeteMessageFailed, m_shown([this] {
        m_refreshing.reset();
        TellKey("IdolGetCompeteMessageFailed", Tell::Tip);
        Close();
    }));
    Messenger::AddListener(
        Idol::msg_idolSearchBattleGroupMessageFinish, m_shown([](const std::vector<IdolBattleHistory>& groups) {
            // The comparison needs both sides, so an answer with any other number of groups opens
            // nothing.
            if (groups.size() == 2)
                ShowBattleHistory(groups, UIFlag::ui_idol_playoff);
        }));
}

void UI_IdolPlayoffWnd::RefreshUIMessage()
{
    RefreshTitle();
    // The bracket comes before the button, because Refresh finds the player's cell that
    // RefreshStartBtn asks for a match.
    m_iconManager->Refresh();
    m_messageManager->Show(ClientIdol::Singleton().m_competeType, *m_iconManager);
    RefreshStartBtn();
}

void UI_IdolPlayoffWnd::RefreshTitle()
{
    const ClientIdol& idol = ClientIdol::Singleton();
    // The bounds rely on the playoff types following one another in the enum. For other types the
    // title keeps its last text.
    if (idol.m_competeType >= Playoff_8 && idol.m_competeType <= PlayoffEnd)
        m_labelTitle->SetKey(Format("Idol{0}", NameOf(idol.m_competeType))); // "IdolPlayoff_8" to "IdolPlayoffEnd".
    m_labelTime->Show("{0:D2}:{1:D2}:{2:D2}", static_cast<float>(idol.remainTime()), true, true);
}

void UI_IdolPlayoffWnd::RefreshStartBtn()
{
    ClientIdol& idol = ClientIdol::Singleton();
    const bool hasMatch = m_iconManager->IsHaveMatch();
    // Done before the label is set, which reads m_isCanCompete and the hint after this call.
    if (idol.m_isCanCompete && !hasMatch)
        idol.SetCantCompete("IdolNoMatch");
    m_canStart = ElectionRules::CanDancePlayoff();
    m_btnStart->SetSprite(m_canStart ? "new/bg_btn_1" : "new/s_sprite_1");
    m_labelCount->SetText(idol.m_isCanCompete ? Format(Localization::Get("IdolPlayoffCount"), idol.GetPlayoffCount(),
                                                    ElectionRules::kMostPlayoffDances)
                                              : idol.cantCompeteHint);
}

void UI_IdolPlayoffWnd::OnStartPlayoffFinish(u32 code)
{
    if (code != 0)
        return TellCode(code, Tell::Tip);
    Quovella::EnterIdolRoom(Room::eRoomModel::IdolPlayoffRoom);
}

void UI_IdolPlayoffWnd::OnGetCompeteMessageFinish()
{
    ClientIdol& idol = ClientIdol::Singleton();
    // The exchange lets go of the mask and clears the mark in one step, so only the first answer
    // after a dance takes this path. It renews just the button and the count.
    if (std::exchange(m_refreshing, nullptr))
        return RefreshStartBtn();
    // These types have no level in the bracket, so there is nothing to draw and the window closes.
    if (idol.m_competeType == SignUp || idol.m_competeType == Compete || idol.m_competeType == CompeteCancel)
        Close();
    else
        RefreshUIMessage();
}

// ---- How groups have done

void ShowBattleHistory(const std::vector<IdolBattleHistory>& groups, UIFlag previous)
{
    UIManager::Open(UIFlag::ui_idol_groupcompetemessage, {.data = groups, .previous = previous});
}

void UI_IdolGroupPlayoffMessage::Init(const IdolBattleHistory& history)
{
    m_labelName->SetText(Format("{0} (ID:{1})", PlainText(history.groupName), history.groupId));
    m_labelCharm->SetText(Format(Localization::Get("IdolAllCharmScore"), history.totalCharm));
    m_labelCall->SetText(Format(Localization::Get("IdolAllCallScore"), history.totalScore));
    m_logo.SetGroupLogo(*m_textureLogo, history.isCustomLogo, history.groupId, true);
    m_btnDebuff->Show(history.groupId);
    // The cells set the bound: unused ones are hidden, and members beyond the last cell are not
    // shown.
    for (int i = 0; i < m_member.size(); ++i) {
        m_member[i].SetActive(i < std::ssize(history.memberList));
        if (i >= std::ssize(history.memberList))
            continue;
        const IdolMemberHistory& member = history.memberList[static_cast<std::size_t>(i)];
        m_memberName[i].SetText(PlainText(member.name));
        m_memberCharm[i].SetText(Format(Localization::Get("IdolCharm"), member.charm));
        m_memberCall[i].SetText(Format(Localization::Get("IdolCall"), member.score));
        m_heads[i].ShowHead(m_memberHead[i], member.roleId, static_cast<Sex_Type>(member.sex));
    }
}

void UI_IdolGroupCompeteMessage::InitWndOnAwake() { OnClick(*m_close, {this, &UI_IdolGroupCompeteMessage::Close}); }

void UI_IdolGroupCompeteMessage::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const auto* const groups = wndData.Get<std::vector<IdolBattleHistory>>();
    // Missing or empty data hides both sides. With two groups the first stands left and the last
    // right; with any other number only the first is shown.
    const bool hasAny = groups && !groups->empty(), areTwo = groups && groups->size() == 2;
    m_leftGroupMessage->Object().SetActive(hasAny);
    m_rightGroupMessage->Object().SetActive(areTwo);
    m_versus->SetActive(areTwo);
    if (hasAny)
        m_leftGroupMessage->Init(groups->front());
    if (areTwo)
        m_rightGroupMessage->Init(groups->back());
    else
        m_leftGroupMessage->Object().SetLocalPosition(Vec3(0));
}

} // namespace Modules::UI
