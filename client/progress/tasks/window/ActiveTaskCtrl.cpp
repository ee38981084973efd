/*
 * Shows the daily quests with a bar of activeness and the chests along it. ChooseHandle rebuilds
 * the tab from ClientTask: first the level lock, then the sorted quest rows, then the bar and
 * chests. Each chest keeps its threshold and whether it was reached, and its click uses them to
 * preview the reward or to ask the server for it.
 */
#include "client/progress/tasks/window/ActiveTaskCtrl.h"

#include "client/assets/AssetItems.h"
#include "client/config/RowParts.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/QuestTables.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/OwnSex.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_ActiveTaskBoxCtrl)
COMPONENT(ActiveTaskCtrl)

void UI_ActiveTaskBoxCtrl::Awake() { m_BoxBtn->OnClick({this, &UI_ActiveTaskBoxCtrl::OnClickBtn}); }

void UI_ActiveTaskBoxCtrl::InItInfo(const Item_t_active& row)
{
    const ClientTask& quests = ClientTask::Singleton();
    m_ActiveValue = row.f_VctiveValue;
    m_IsCanGetReward = quests.CurrQuestDayInfo().m_nActivenessScore >= m_ActiveValue;
    const bool hadGotReward = quests.CheckHadGotActiveBoxRewardByVal(m_ActiveValue);

    m_ActiveValueLbl->SetText(std::to_string(m_ActiveValue));
    m_ActiveValueLbl->SetColor(m_IsCanGetReward ? Color(1, 0.97f, 0.13f) : Color(1, 1, 1));
    m_ActiveNode->SetSprite(m_IsCanGetReward ? "active_achievedNode" : "active_notAchievedNode");
    m_hadReceive->SetActive(hadGotReward);
    // The glow needs both conditions, so it goes out once the chest has been claimed.
    if (m_IsCanGetReward && !hadGotReward)
        m_effect.Show(EffectAssetHelp::Subfolder_UI, "UIFX_task", m_BoxBtn->Object());
    else
        m_effect.Clear();

    // The reward depends on the player's sex, and only its first item is pictured and counted.
    const auto rewards = TableText::ParseRewardItems(ForOwnSex(row.f_RewardMale, row.f_RewardFemale));
    m_rewardCount->SetText(rewards.empty() ? "" : Format("x{0}", rewards.front().m_nCount));
    if (const auto item = rewards.empty() ? nullptr : Config_t_item::Singleton().GetConfig(rewards.front().m_nItemID))
        m_picture.Show(
            *m_rewardPicture, New<ImageAssetItem>(TextureFolders::Str_ItemIconFolderName, ClientItem::GetItemIconName(item)));
}

// Below the threshold a click opens the preview. A reached chest asks ClientTask again whether it
// was claimed, so a claimed one does nothing.
void UI_ActiveTaskBoxCtrl::OnClickBtn()
{
    if (!m_IsCanGetReward)
        UIManager::Open(UIFlag::ui_reward_preview, {.data = m_ActiveValue});
    else if (!ClientTask::Singleton().CheckHadGotActiveBoxRewardByVal(m_ActiveValue))
        ClientTask::Singleton().SendMsgGetQuestReward(m_ActiveValue);
}

void ActiveTaskCtrl::Awake() { m_rows.Make(*activeGrid, *activePattern); }

void ActiveTaskCtrl::ChooseHandle()
{
    const u32 opens = Config_t_quest::Singleton().ActiveQuestMinLevel();
    const bool isLocked = ClientPlayer::Singleton().RoleInfo()->Level() < opens;
    nodeInfo->SetActive(!isLocked);
    lblOverAllActive->SetText(Format(Localization::Get("Task_ActiveOpenLv"), opens));
    lblOverAllActive->Object().SetActive(isLocked);
    if (isLocked)
        return;
    // Sorted as a copy, because the sort reorders in place and ClientTask keeps its own list in
    // order of arrival.
    QuestList quests = ClientTask::Singleton().ActiveQuestList();
    ClientTask::SortByActiveQuest(quests);
    m_rows.Show(quests.size(), [&](QuestRow& row, int i) { row.Show(quests[i]); });
    ShowBoxes();
}

void ActiveTaskCtrl::ShowBoxes()
{
    constexpr float kBarWidth = 700;
    const Config_t_active& table = Config_t_active::Singleton();
    // At least 1, so that a highest threshold of 0 does not divide by zero.
    const float most = static_cast<float>(std::max(table.MaxActiveValue(), 1u));
    const u32 score = ClientTask::Singleton().CurrQuestDayInfo().m_nActivenessScore;
    lblCurrActiveVal->SetText(std::to_string(score));
    m_SliderActiveValue->Set(static_cast<float>(score) / most);
    const float barCentre = m_SliderActiveValue->Object().LocalPosition().x;
    for (int i = 0; i < m_ArrayBox.size(); ++i) {
        UI_ActiveTaskBoxCtrl& box = m_ArrayBox[i];
        // Spare chests are hidden: with three table rows the last two of the five disappear.
        const bool isUsed = i < std::ssize(table.Array);
        box.Object().SetActive(isUsed);
        if (!isUsed)
            continue;
        Vec3 place = box.Object().LocalPosition();
        // Places the chest where the bar reaches its threshold, measured from the bar's centre.
        // With a highest threshold of 100, a chest at 60 sits 700 * (0.6 - 0.5) = 70 to the right,
        // and one at 100 sits at the right end, 350 from the centre.
        place.x = barCentre + kBarWidth * (static_cast<float>(table.Array[i].f_VctiveValue) / most - 0.5f);
        box.Object().SetLocalPosition(place);
        box.InItInfo(table.Array[i]);
    }
}

} // namespace Modules::UI
