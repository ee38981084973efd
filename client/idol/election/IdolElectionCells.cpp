/*
 * Fills the parts of the election window: the streak badge, the song cell, the ranking row and the
 * rewards. Init or Show writes the data into the widgets and keeps what a later tap needs, such as
 * the group's id or a copy of the song. Taps on songs and groups become requests through
 * ClientIdol or open the member search. The reward panel makes its rows when it is opened and
 * keeps them.
 */
#include "client/idol/election/IdolElectionCells.h"

#include "client/assets/AssetItems.h"
#include "client/config/TableText.h"
#include "client/config/dance/MusicTables.h"
#include "client/config/items/ItemTables.h"
#include "client/dance/songs/RoomSongs.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/IdolTables.h"
#include "client/room/directors/Director_Room.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(IdolStreakBadge)
COMPONENT(UI_IdolSoundItem)
COMPONENT(UI_IdolRankItem)
COMPONENT(UI_IdolRewardPreviewItem)
COMPONENT(IdolRewardPanel)

void IdolStreakBadge::Show(u32 groupId)
{
    std::string icon;
    // The call also fills icon, which is used only when there is a streak.
    const bool hasStreak = ClientIdol::Singleton().IsConsecutiveWin(groupId, icon);
    Object().SetActive(hasStreak);
    if (!hasStreak)
        return;
    Object().Get<UISprite>()->SetSprite(icon);
    OnClick(Object(), m_life([groupId] { ClientIdol::Singleton().ShowDebuffTipsUI(groupId); }));
}

// ---- Songs

void UI_IdolSoundItem::Start() { OnClick(*m_btnStart, {this, &UI_IdolSoundItem::OnClickStart}); }

void UI_IdolSoundItem::Init(const ClientIdolMusicInfo& info)
{
    constexpr std::string_view kModes[] = {"type_paopao", "type_jinwu", "type_donggan"};
    m_item = info;
    // Modes count from 1: mode 1 takes the first name, mode 3 the last, and 0 or 4 gets
    // type_guiji. Without the lower bound mode 0 would read before the array.
    m_spriteMode->SetSprite(info.mode >= 1 && info.mode <= std::ssize(kModes) ? kModes[info.mode - 1] : "type_guiji");
    m_labelLevel->SetText(Config_t_music::GetLevelString(info.level));
    m_labelStarCount->SetText(Format("x{0}", info.star));
    m_labelName->SetText(info.name());
    // Every Init sets the flag anew, so a HideBtn has to come after it to last.
    m_isHideBtn = !ClientIdol::Singleton().m_isJoinCompete;
    if (info.musicItem)
        m_icon.Show(
            *m_textureSound, New<ImageAssetItem>(UIManager::Str_SongIconFolderName, RoomSongs::GetSongIconName(info.musicItem)));
    RefreshState();
}

// At most one of the two shows: the mark for a finished song, the button for an open one. A cell
// without a song counts as not finished.
void UI_IdolSoundItem::RefreshState()
{
    const bool isFinished = m_item && m_item->isFinish();
    m_labelFinish->SetActive(!m_isHideBtn && isFinished);
    m_btnStart->SetActive(!m_isHideBtn && !isFinished);
}

void UI_IdolSoundItem::HideBtn()
{
    m_isHideBtn = true;
    RefreshState();
}

void UI_IdolSoundItem::OnClickStart()
{
    i32 remainSecond = 0;
    const Shared<ClientIdolRoleInfo>& role = ClientIdol::Singleton().m_roleInfo;
    // The role may be null, which counts as not banned. The test for an empty m_item also guards
    // the read of musicId below.
    if (!m_item || Refused({{role && role->IsBan(remainSecond), "IdolBanCantCompete"}}))
        return;
    // The server moves the player to a room of the dance, so a room of the town has to be left first.
    if (const Ref<Quovella::Director_Room> director = Quovella::Director_Room::Current())
        director->QuitRoom(m_life([song = m_item->musicId] { ClientIdol::Singleton().SendMsgStartCompeteMessage(song); }));
}

// ---- The ranking

void UI_IdolRankItem::Awake()
{
    // Both taps read m_groupId when they happen, so setting them once here also serves a row that
    // Init later gives to another group.
    OnClick(Object(), m_life([this] {
        ClientIdol::Singleton().SendMsgSearchBattleGroupMessage({m_groupId}, EIdolBattleStage::EIdolBattleStage_WeedOut);
    }));
    OnClick(*m_btnMember, m_life([this] { m_search.Show(m_groupId, UIFlag::ui_idol_compete); }));
}

void UI_IdolRankItem::Init(u8 rank, const IdolBattleGroupInfo& group)
{
    m_groupId = group.groupId;
    m_labelRank->SetText(std::to_string(rank));
    m_labelName->SetText(PlainText(group.groupName));
    m_labelCharm->SetText(Format(Localization::Get("IdolAllCharmScore"), group.totalCharm));
    m_labelCall->SetText(Format(Localization::Get("IdolAllCallScore"), group.totalScore));
    m_logo.SetGroupLogo(*m_textureLogo, group.isCustomLogo, group.groupId, true);
    m_btnDebuff->Show(group.groupId);
}

// ---- Rewards

/* static */ std::string UI_IdolRewardPreviewItem::TitleOf(const Item_t_teambattle_reward& row)
{
    // Battle type 1 is titled by rank: "2" stays "2", "4|10" becomes "4~10", and a ranking that is
    // not listed becomes "16+". Other types are titled by the playoff stage.
    const std::string_view ranking = row.f_Ranking;
    const auto isOneOf = [&](std::initializer_list<std::string_view> known) { return std::ranges::count(known, ranking) > 0; };
    if (row.f_BattleType == 1) {
        if (ranking == "4|10")
            return "4~10";
        if (ranking == "11|16")
            return "11~16";
        return isOneOf({"1", "2", "3"}) ? std::string(ranking) : "16+";
    }
    constexpr std::string_view kStages[] = {"8", "7", "6", "5"};
    // The position gives the number of the text: "8" leads to IdolRewardPlayoffReward1 and "5" to
    // IdolRewardPlayoffReward4. For an unknown ranking find returns the end, which leads to number
    // 5.
    const auto place = std::ranges::find(kStages, ranking) - std::begin(kStages);
    return Localization::Get(Format("IdolRewardPlayoffReward{0}", place + 1));
}

void UI_IdolRewardPreviewItem::Init(const Item_t_teambattle_reward& row)
{
    const u32 idolCoin = Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::IdolCoin);
    const std::vector<RewardItemElem> rewards = TableText::ParseRewardItems(row.f_Reward);
    m_labelTitle->SetText(TitleOf(row));
    // Slots without a reward are hidden, and rewards beyond the last slot are not shown. With two
    // rewards the third slot goes dark.
    for (int i = 0; i < m_reward.size(); ++i) {
        const bool hasReward = i < std::ssize(rewards);
        m_reward[i].SetActive(hasReward);
        if (!hasReward)
            continue;
        const RewardItemElem& reward = rewards[static_cast<std::size_t>(i)];
        // The idol coin's id comes from a table and is tested first; any item not named here gets
        // the gold picture.
        m_sprite[i].SetSprite(reward.m_nItemID == idolCoin ? "Idol_icon"
                              : reward.m_nItemID == 3      ? "new/gem"
                              : reward.m_nItemID == 2      ? "new/pt"
                                                           : "new/gold");
        m_labelCount[i].SetText(std::to_string(reward.m_nCount));
    }
}

void IdolRewardPanel::Awake()
{
    m_rows.Make(*m_rewardRoot, *m_rewardPattern);
    OnClick(*m_btnCloseReward, m_life([this] { Object().SetActive(false); }));
}

void IdolRewardPanel::Open(IdolCompeteType part)
{
    Object().SetActive(true);
    // A panel serves one part of the election: once it has rows, part is no longer looked at. An
    // empty list leaves the count at 0, so it is asked for again at the next opening.
    if (m_rows.Count() > 0)
        return;
    const Rows<Item_t_teambattle_reward> rewards = ClientIdol::GetRewardPreviewList(part);
    m_rows.Show(rewards.size(), [&](UI_IdolRewardPreviewItem& cell, int i) { cell.Init(*rewards[static_cast<std::size_t>(i)]); });
}

} // namespace Modules::UI
