#pragma once
#include "client/progress/tasks/ClientQuestData.h"
#include "client/views/goods/RewardList.h"
#include "engine/ui/UIControls.h"

/// A quest in a list: its picture, what it asks for, its rewards, and the button "Go" or "Claim". A quest that runs without a
/// place to go to shows a grey mark, and a claimed one a check mark. The kit part is <quest-row>.
///
///   row.Show(quest); // The buttons work by themselves.
class QuestRow : public Component {
    OPTIONAL_WIDGET(UISprite, m_IconSp);
    OPTIONAL_WIDGET(UILabel, m_TitleLbl);
    WIDGET(UILabel, m_DesxLbl);
    WIDGET(UILabel, m_ScheduleLbl);
    WIDGET(RewardList, m_questRewards);
    WIDGET(UIButton, m_BtnGo);
    WIDGET(UIButton, m_BtnOver);
    WIDGET(SceneObject, m_BtnOverNoLink);
    WIDGET(SceneObject, m_HadGotReward);

public:
    // Each takes the place of what its button does.
    Callback<> m_onGo;
    Callback<> m_onClaim;

    void Awake() override;

    void Show(const Shared<ClientData::ClientQuestData>& quest);
    /// Shows a quest that does not run: without a button.
    void Show(const Item_t_quest& row, std::optional<u32> progress = {});
    /// For quests that ClientTask does not keep. The text of the progress may be empty.
    void ShowState(eQuestState state, bool canGo, std::string_view progress);

    const Shared<ClientData::ClientQuestData>& Quest() const { return m_quest; }

private:
    static std::string ProgressText(const Item_t_quest& row, u32 progress);
    void Go();
    void Claim();

    Shared<ClientData::ClientQuestData> m_quest;
};
