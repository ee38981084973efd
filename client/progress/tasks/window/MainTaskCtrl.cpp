/*
 * Shows the main quest line as a strip of keys, one per main quest, with the chosen main quest and
 * the branch quests of its level beside it. RefreshInfo is the common path: opening the tab, an
 * answer and a click on a key all end there, and it redraws the keys and both panels. The chosen
 * level is also stored in ClientTask, so ChooseHandle can tell whether to keep the current choice
 * or to look for a new one and scroll to it.
 */
#include "client/progress/tasks/window/MainTaskCtrl.h"

#include "client/config/progress/QuestTables.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/progress/tasks/TaskEvents.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(KeyCtrl)
COMPONENT(MainTaskCtrl)

void KeyCtrl::Awake()
{
    OnClick(Object(), m_life([this] { Messenger::Broadcast(MessengerEventDef::RefreshMainTaskShow, this, false); }));
}

void KeyCtrl::ShowUI(const Row<Item_t_quest>& mainQuest, bool isSelected)
{
    // Read before m_currConfig is set: ShowUI runs at every refresh, but the key may register its
    // red dot only once.
    const bool isFirstTime = !m_currConfig;
    m_currConfig = mainQuest;
    const bool isLocked = ClientPlayer::Singleton().RoleInfo()->Level() < mainQuest->f_TaskLevel;
    lblUnselectUnlockLv->SetText(Format("LV:{0}", mainQuest->f_TaskLevel));
    objSelect->SetActive(isSelected);
    objUnselectLock->SetActive(isLocked);
    objUnselectUnlock->SetActive(!isLocked && !isSelected);
    sprKey->SetAlpha(isLocked ? 0.35f : 1.0f);
    if (isFirstTime)
        LittleRedPointManager::Singleton().Register(this);
}

std::vector<ILittleRedPoint*> KeyCtrl::GetLittleRedPoint()
{
    constexpr i32 kDepth = 100;
    constexpr Vec3 kPlace{44, 44, 0};
    // Reads m_currConfig when asked, not when created, so the dot follows the key if it is given
    // another quest.
    const auto hasReward = [this] { return m_currConfig && ClientTask::Singleton().HadKeyResPoint(m_currConfig->f_TaskId); };
    return {LittleRedPoint::Create(eFuncOpenKey::Task, *panelTrans, hasReward, kDepth, kPlace)};
}

void MainTaskCtrl::Awake()
{
    m_allKeyList.Make(*keyGrid, *keyPattern);
    m_branches.Make(*branchGrid, *branchPattern);
    Messenger::AddListener(
        MessengerEventDef::RefreshMainTaskShow, m_life([this](KeyCtrl* key, bool) { RefreshInfo(key->Config()); }));
}

void MainTaskCtrl::ChooseHandle()
{
    // An answer keeps the level at which the player is looking.
    const i32 lastLevel = ClientTask::Singleton().CurrSelectKeyLevel;
    // Holds only while the quest shown here matches the stored level. On first opening
    // m_currConfig is null, so a quest is looked up.
    const bool isOpen = m_currConfig && lastLevel == static_cast<i32>(m_currConfig->f_TaskLevel);
    const Row<Item_t_quest> wanted = isOpen ? m_currConfig : GetCurrLevelData();
    RefreshInfo(wanted);
    if (!isOpen)
        ScrollTo(wanted);
}

// Prefers the level of the first claimable quest, else the player's own, and takes the last main
// quest not above it. This relies on the list ascending by level: with quests at 10, 20 and 30, a
// player of level 25 gets 20. One of level 5 gets the first, 10, since an empty best accepts
// anything. An empty list gives null.
Row<Item_t_quest> MainTaskCtrl::GetCurrLevelData() const
{
    const Config_t_quest& table = Config_t_quest::Singleton();
    const Row<Item_t_quest> claimable = table.GetConfig(ClientTask::Singleton().CalMinIndexHadReward());
    const u32 level = claimable ? claimable->f_TaskLevel : ClientPlayer::Singleton().RoleInfo()->Level();
    Row<Item_t_quest> best;
    for (const Row<Item_t_quest>& main : table.MainList())
        if (!best || main->f_TaskLevel <= level)
            best = main;
    return best;
}

// A null quest is allowed: it leaves the stored level alone, selects no key and hides the details
// of both panels.
void MainTaskCtrl::RefreshInfo(const Row<Item_t_quest>& mainQuest)
{
    m_currConfig = mainQuest;
    if (mainQuest)
        ClientTask::Singleton().CurrSelectKeyLevel = static_cast<i32>(mainQuest->f_TaskLevel);
    const Rows<Item_t_quest>& line = Config_t_quest::Singleton().MainList();
    m_allKeyList.Show(line.size(), [&](KeyCtrl& key, int i) { key.ShowUI(line[i], line[i] == mainQuest); });
    RefreshMainTaskInfo();
    RefreshLevelTaskInfo();
}

void MainTaskCtrl::ScrollTo(const Row<Item_t_quest>& mainQuest)
{
    const Rows<Item_t_quest>& line = Config_t_quest::Singleton().MainList();
    const auto place = std::ranges::find(line, mainQuest) - line.begin();
    // The scroll position runs from 0 to 1, so the third of five keys gives 2 / 4 = 0.5. A single
    // key would divide by zero, and a quest that is not in the line gives a place equal to the
    // size; both are skipped.
    if (line.size() > 1 && place < std::ssize(line))
        keyView->SetPosition({static_cast<float>(place) / static_cast<float>(line.size() - 1), 0});
}

void MainTaskCtrl::RefreshMainTaskInfo()
{
    const u32 opens = Config_t_quest::Singleton().MainQuestMinLevel();
    const bool isLocked = ClientPlayer::Singleton().RoleInfo()->Level() < opens;
    lblLOpenTips->SetText(Format(Localization::Get("Task_MainOpenLv"), opens));
    nodeLLock->SetActive(isLocked);
    nodeLInfo->SetActive(!isLocked && m_currConfig);
    if (isLocked || !m_currConfig)
        return;
    lblLLevel->SetText(Format("LV:{0}", m_currConfig->f_TaskLevel));
    // A quest the player does not have is shown from the table, without buttons.
    if (const Shared<ClientQuestData> quest = ClientTask::Singleton().GetQuestInfoById(m_currConfig->f_TaskId))
        mainQuest->Show(quest);
    else
        mainQuest->Show(*m_currConfig);
}

void MainTaskCtrl::RefreshLevelTaskInfo()
{
    const Config_t_quest& table = Config_t_quest::Singleton();
    const u32 opens = table.BranchQuestMinLevel();
    const bool isLocked = ClientPlayer::Singleton().RoleInfo()->Level() < opens;
    lblROpenTips->SetText(Format(Localization::Get("Task_BranchOpenLv"), opens));
    nodeRLock->SetActive(isLocked);
    nodeRInfo->SetActive(!isLocked && m_currConfig);
    // When locked or without a chosen quest the list is empty, so the rows of the former level do
    // not stay. The hint for no branches appears only when unlocked.
    const Rows<Item_t_quest> branches =
        isLocked || !m_currConfig ? Rows<Item_t_quest>() : table.GetLevelConfigListByLevel(m_currConfig->f_TaskLevel);
    nodeNoTips->SetActive(!isLocked && branches.empty());
    m_branches.Show(branches.size(), [&](QuestRow& row, int i) {
        if (const Shared<ClientQuestData> quest = ClientTask::Singleton().GetLevelQuestDataById(branches[i]->f_TaskId))
            row.Show(quest);
        else
            row.Show(*branches[i]);
    });
}

} // namespace Modules::UI
