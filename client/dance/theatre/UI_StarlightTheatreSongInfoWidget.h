#pragma once
#include "client/dance/theatre/TheatreAssistants.h"
#include "client/dance/theatre/TheatreSong.h"
#include "client/ui/requests/TimedRequest.h"
#include "client/views/goods/RewardList.h"

namespace Modules::UI {

/// The panel that unfolds below a song: its scores, its reward, the assistants and the start button.
class UI_StarlightTheatreSongInfoWidget : public UI_BaseWidget {
    WIDGET(SceneObject, m_buttonFold);
    WIDGET(SceneObject, m_buttonStartDance);
    WIDGET(SceneObject, m_buttonOneKeyReq);
    WIDGET(UILabel, m_labelConditionC);
    WIDGET(UILabel, m_labelConditionS);
    WIDGET(UILabel, m_labelFriendHelp);
    WIDGET(UILabel, m_labelHighestScore);
    WIDGET(UILabel, m_labelRewardTitle);
    WIDGET(RewardList, m_rewards);
    WIDGETS(UI_StarlightTheatreReqButton, m_reqButtons, 3);

public:
    using Content = TheatreSong;

    Callback<> OnHide;

    /// Shows the song, which must have its chart. An album's lesson has no panel and starts at once.
    void ShowWidget(const Content& content);

    void Awake() override;

private:
    void Reset();
    void Close();

    void ClearAssistInfo();
    FriendList GetCanAssistFriends(bool isChosenLeftOut) const;
    void ClickReqButton(i32 index);
    void OnClickOneKeyReq();
    void ResetAssistInfo();

    void OnClickStartDance();
    Task<bool> GetOtherPlayers();
    Task<> PrepareDataAndDance();
    void EnterDanceRoom();

    Content m_content;
    std::vector<u32> m_assistedRoles; // They have assisted already, and are not offered.
    std::vector<Shared<RoomPlayerData>> m_selectedPlayers;
    Lifetime m_starting;
    TimedRequest m_request;
};

} // namespace Modules::UI
