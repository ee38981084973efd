/*
 * Fills a panel with one event: its texts, what it asks for and its rewards. Show is the entry. A
 * timed event gets its duration at once, while a danced one with a song starts ShowPassMark, which
 * waits for the chart and writes Content3 later. Show ends the load of an earlier event first,
 * because both write that label.
 */
#include "client/idol/road/IdolEventPanel.h"

#include "client/config/dance/MusicTables.h"
#include "client/config/items/ItemTables.h"
#include "client/dance/charts/TotalScores.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/IdolTables.h"
#include "client/progress/activities/ClientActivity.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(IdolEventPanel)

void IdolEventPanel::Awake() { m_itemList.Make(*Grid, *RewardPrefab); }

void IdolEventPanel::Show(const Item_t_idolroad_event& event)
{
    const ClientIdol& idol = ClientIdol::Singleton();
    const bool isTimed = event.f_Event_Type == kTimed;
    EventName->SetText(event.f_Event_Name());
    EventDesc->SetText(event.f_Event_Desc());
    // A timed event looks at the player's own level, taken as 1 without role info, and a danced
    // one at the mean level.
    const u32 level = isTimed ? (idol.m_roleInfo ? idol.m_roleInfo->idolLevel : 1) : idol.MeanIdolLevel();
    const std::string needed = Format(Localization::Get("偶像等级：{0}{1}级(当前{2}级)"),
        isTimed ? std::string() : Localization::Get("平均"), event.f_IdolLevel_Ave, level);
    RequireDesc->SetText(isTimed ? needed : Format(Localization::Get("参与人数：至少{0}人"), event.f_PeopleNum) + "\n" + needed);
    Title3->SetKey(isTimed ? "演出时间" : "通关条件");
    m_loading.End();
    if (isTimed)
        Content3->SetText(Format("{0}{1}", event.f_Hours, Localization::Get("小时")));
    else if (event.f_MusicID != 0)
        m_loading.Run(ShowPassMark(&event));
    ShowRewards(event);
}

/* static */ i32 IdolEventPanel::GetTotalScore(const Dance::MusicTool::MusicData& data, u8 musicMode, u8 difficulty)
{
    // Difficulty 0 and 1 both read entry 0; 3 reads entry 2.
    return TotalScoresOf(data, musicMode).at(difficulty == 0 ? 0 : difficulty - 1u);
}

Task<> IdolEventPanel::ShowPassMark(Row<Item_t_idolroad_event> event)
{
    const Row<Item_t_music> song = Config_t_music::Singleton().GetConfig(event->f_MusicID);
    const Own<MusicDataAssetItem> chart = New<MusicDataAssetItem>(song ? ChartName(song->f_NodeFile) : "");
    chart->Load();
    co_await Until([&] { return chart->IsDone(); });
    if (!chart->AssetData())
        co_return;
    // best is 64 bits wide so that the product below does not overflow before the division. With a
    // best score of 250000 and f_Scores of 60, the mark is 150000.
    const i64 best = GetTotalScore(*chart->AssetData(), static_cast<u8>(event->f_Pattern), static_cast<u8>(event->f_Difficulty));
    Content3->SetText(Format(Localization::Get("总打Call数≥{0}"), best * event->f_Scores / 100));
}

/// While the festival is open, its item comes first.
void IdolEventPanel::ShowRewards(const Item_t_idolroad_event& event)
{
    // The first rewards need both an event not yet done and a list that is not empty; otherwise
    // the usual list shows.
    const bool isFirst = !ClientIdol::Singleton().HasDoneEvent(event.f_EventID) && !event.FirstRewardList().empty();
    std::vector<TableText::RewardItem> rewards = isFirst ? event.FirstRewardList() : event.RewardList();
    const auto drop = ClientActivity::IdolRoad_DropIsOpen()
                          ? Config_t_drop::Singleton().FirstRow(&Item_t_drop::f_DropId, event.f_SpecialDrop)
                          : nullptr;
    const bool hasDrop = drop && !drop->DropData().empty();
    if (hasDrop)
        rewards.insert(rewards.begin(), drop->DropData().front());
    RewardPrevious->SetKey(isFirst ? "奖励预览（首次）" : "奖励预览");
    m_itemList.Show(rewards.size(), [&](UI_Idol_GoodItemDrop& cell, int i) {
        // Only cell 0 can be the drop, since it was inserted at the front. It shows the tag in
        // place of a count.
        const bool isDrop = hasDrop && i == 0;
        cell.ShowItem(rewards[static_cast<std::size_t>(i)], {.m_count = !isDrop});
        cell.ShowActivityTag(isDrop);
    });
}

} // namespace Modules::UI
