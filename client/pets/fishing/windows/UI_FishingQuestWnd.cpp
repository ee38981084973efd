/*
 * Shows the first quest of the fishing quest list with its target fish, its rewards and the state
 * of its claim. ShowQuest draws everything, and it runs on opening, when the task data is
 * refreshed and after a successful submit. The button leads through Claim to ClientTask, and the
 * reply comes back as an event to OnSubmitted.
 */
#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/QuestTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/pets/fishing/FishNames.h"
#include "client/pets/fishing/windows/UI_FishInfoWnd.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/progress/tasks/ShowsQuests.h"
#include "client/protocol/progress/QuestMessages.h"
#include "client/ui/requests/Ask.h"
#include "client/views/goods/ItemPictures.h"
#include "client/views/goods/RewardList.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// The fish that the quest asks for. A tap shows it.
class UI_Cell_FishingQuestTarget : public Component {
    WIDGET(UITexture, m_Icon);
    WIDGET(UILabel, m_LabName);
    WIDGET(UILabel, m_Plan);

public:
    void Awake() override;
    void Show(const ClientQuestData& quest);

private:
    Shared<ClientItemData> m_data;
    ImageSlot m_picture;
};
COMPONENT(UI_Cell_FishingQuestTarget)

void UI_Cell_FishingQuestTarget::Awake()
{
    OnClick(Object(), m_life([this] { UI_FishInfoWnd::Create(m_data); }));
}

void UI_Cell_FishingQuestTarget::Show(const ClientQuestData& quest)
{
    const Row<Item_t_quest> row = quest.ConfigData();
    m_data = ClientItemData::CreateItem(row->f_ItemID);
    // The progress is written before the item is tested, so it is right even when no item could be
    // made. The name and the picture then stay as they were.
    m_Plan->SetText(Format("{0}/{1}", quest.Progress(), row->f_Value));
    if (!m_data)
        return;
    m_LabName->SetText(FishName(*m_data->ConfigData()));
    m_picture.Show(*m_Icon, ItemPicture(m_data->ConfigData()));
}

/// The fishing quest of the day.
class UI_FishingQuestWnd : public QVNormalWnd, public ShowsQuests {
    WIDGET(SceneObject, m_Close);
    WIDGET(UILabel, m_describe);
    WIDGET(UI_Cell_FishingQuestTarget, m_questTarget);
    WIDGET(RewardList, m_RewardGrid);
    WIDGET(UISprite, m_Btn_GetReward);
    WIDGET(SceneObject, m_Btn_HaveReceived);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void ShowQuest();
    void Claim();
    void OnSubmitted(const GameMsg_S2C_SubmitQuestRes& reply);

    // It stays null until ShowQuest first finds a quest, and it keeps the last one if the list is
    // empty later.
    Shared<ClientQuestData> m_curQuest;
};
WINDOW(UI_FishingQuestWnd, ui_fishing_quest, ui_fishing)

void UI_FishingQuestWnd::InitWndOnAwake()
{
    OnClick(*m_Close, {this, &UI_FishingQuestWnd::Close});
    OnClick(m_Btn_GetReward->Object(), {this, &UI_FishingQuestWnd::Claim});
}

void UI_FishingQuestWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::SubmitQuestRes, {m_shown, this, &UI_FishingQuestWnd::OnSubmitted});
    Messenger::AddListener(MessengerEventDef::RefreshTaskInfo, {m_shown, this, &UI_FishingQuestWnd::ShowQuest});
}

void UI_FishingQuestWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // An empty list is only logged. The window stays open, and ShowQuest returns without drawing.
    if (ClientTask::Singleton().FishQuestList().empty())
        Log::Error("QuestDataCountError");
    ShowQuest();
}

void UI_FishingQuestWnd::ShowQuest()
{
    const QuestList& quests = ClientTask::Singleton().FishQuestList();
    if (quests.empty())
        return;
    m_curQuest = quests.front();
    const Row<Item_t_quest> row = m_curQuest->ConfigData();
    m_describe->SetText(row->f_Describe());
    m_questTarget->Show(*m_curQuest);
    m_RewardGrid->ShowBySex(row->f_MaleReward, row->f_FemaleReward);
    // The button and the received sign exclude each other. A quest that is not finished keeps the
    // button, but dimmed.
    m_Btn_GetReward->Object().SetActive(!m_curQuest->IsClaimed());
    m_Btn_HaveReceived->SetActive(m_curQuest->IsClaimed());
    m_Btn_GetReward->SetColor(m_curQuest->IsClaimable() ? Color(1, 1, 1, 1) : Color(0.32f, 0.32f, 0.42f, 1));
}

void UI_FishingQuestWnd::Claim()
{
    // This happens when the window was opened with an empty list and no quest has come since.
    if (!m_curQuest)
        return TellText("curFishQuest Error", Tell::Tip);
    // The dimmed button still takes taps, so the claim is held back here. The quest has to be
    // claimable and its progress has to reach the goal: 4 of 5 sends nothing.
    if (m_curQuest->IsClaimable() && m_curQuest->Progress() >= m_curQuest->ConfigData()->f_Value)
        ClientTask::Singleton().Claim(m_curQuest->QuestID(), Tell::Box);
}

void UI_FishingQuestWnd::OnSubmitted(const GameMsg_S2C_SubmitQuestRes& reply)
{
    // After a refusal nothing is redrawn, so the button stays and can be tapped again.
    if (reply.m_nMsgCode == 0)
        ShowQuest();
}

} // namespace Modules::UI
