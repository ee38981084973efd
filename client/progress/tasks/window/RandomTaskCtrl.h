#pragma once
#include "client/progress/tasks/QuestRow.h"
#include "client/progress/tasks/window/TaskTab.h"
#include "client/reddots/LittleRedPointManager.h"

namespace GMClient {
struct GameMsg_S2C_RandQuestRes;
}

namespace Modules::UI {

/// A card that stands for a random quest.
class RandomItemCtrl : public Component {
    WIDGET(UILabel, lblName);
    WIDGET(SceneObject, lblOver);
    WIDGET(SceneObject, lblGot);
    WIDGET(UISprite, sprBG);
    WIDGETS(UISprite, cardStars, 5);

public:
    void Awake() override;
    void RefresehInfo(const Shared<ClientQuestData>& data);
    void PutBack(); // At once.
    /// The chosen card slides to the place, and the others fade away. Backwards, all return.
    void RefreshStatus(const RandomItemCtrl& chosen, bool isMoveForward, const Vec3& targetPos);
    const Shared<ClientQuestData>& QuestData() const { return m_currData; }
    const Vec3& OriginPos() const { return *m_vec3OriginPos; }
    ILittleRedPoint* CreateRedPoint();

private:
    std::optional<Vec3> m_vec3OriginPos; // Where the layout has put it.
    Shared<ClientQuestData> m_currData;
};

/// The random quests of the day as cards, or the offer of new ones. A tap on a card opens its details beside it.
class RandomTaskCtrl : public TaskTab {
    WIDGET(SceneObject, widTitle);
    WIDGETS(RandomItemCtrl, listRandomCtrl, 4);
    WIDGET(QuestRow, widContent);
    WIDGETS(UISprite, listStar, 5);
    WIDGET(UIButton, btnGoBack);
    OPTIONAL_WIDGET(UIButton, btnDelete); // Only scripts show it.
    WIDGET(SceneObject, nodeReset);
    WIDGET(UIButton, btnReset);
    WIDGET(UILabel, lblLeftResetTimesLbl);
    WIDGET(UILabel, lblCostDia);
    WIDGET(UILabel, lblTips);

public:
    void Awake() override;
    void ChooseHandle() override;
    void Refresh() override;
    std::vector<ILittleRedPoint*> GetRedPoint();

private:
    void ShowQuests();
    void ShowTitles(const QuestList& quests);
    void RefreshAllItemStatus(RandomItemCtrl& card, bool isMoveForward);
    void RefreshContent();
    void ClickGoBackBtn();
    void ClickDeleteBtn();
    void ClickResetBtn();
    void OnDrawn(const GMClient::GameMsg_S2C_RandQuestRes& reply);

    Ref<RandomItemCtrl> m_currShowItem; // Null while no card is open.
    u32 m_refusal = 0; // Of a free draw, which is then asked for again only when the player comes back to this page.
};

} // namespace Modules::UI
