/*
 * Shows the random quests as cards and opens one of them at a time. A tap on a card only
 * broadcasts RefreshRandomStatus. RandomTaskCtrl hears it, notes the card in m_currShowItem and
 * makes the cards slide or fade, and the back button sends the same event with false. ShowQuests()
 * chooses what the page shows: a level notice, the cards, a free draw or a paid reset. Draws are
 * requested through ClientTask, and OnDrawn() takes note of a refusal.
 */
#include "client/progress/tasks/window/RandomTaskCtrl.h"

#include "client/config/progress/QuestTables.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/progress/tasks/TaskEvents.h"
#include "client/protocol/progress/QuestMessages.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/Purse.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

COMPONENT(RandomItemCtrl)
COMPONENT(RandomTaskCtrl)

namespace {

constexpr std::string_view kCardByQuality[] = {"random_lv", "random_blue", "random_purple", "random_yellow", "random_pink"};
constexpr float kSlideSpeed = 1500; // units a second
constexpr float kFadeSeconds = 0.15f, kDetailsSeconds = 0.1f;

// Lights the first stars up to the quality and dims the rest. Quality 3 with five stars leaves 0,
// 1 and 2 white and turns 3 and 4 into a faint black.
void ShowStars(const BoundList<UISprite>& stars, u32 quality)
{
    for (int i = 0; i < stars.size(); ++i)
        stars[i].SetColor(i < static_cast<int>(quality) ? Color(1, 1, 1) : Color(0, 0, 0, 0.35f));
}

} // namespace

void RandomItemCtrl::Awake()
{
    OnClick(Object(), m_life([this] { Messenger::Broadcast(MessengerEventDef::RefreshRandomStatus, this, true); }));
}

void RandomItemCtrl::RefresehInfo(const Shared<ClientQuestData>& data)
{
    m_currData = data;
    const Item_t_quest& row = *data->ConfigData();
    Object().SetActive(true);
    lblName->SetText(row.f_TaskName());
    lblOver->SetActive(data->IsClaimable());
    lblGot->SetActive(data->IsClaimed());
    // Quality counts from 1 and the array from 0, so quality 3 takes "random_purple". A quality
    // outside the table leaves the sprite as it was.
    if (row.f_Quality >= 1 && row.f_Quality <= std::size(kCardByQuality))
        sprBG->SetSprite(kCardByQuality[row.f_Quality - 1]);
    ShowStars(cardStars, row.f_Quality);
}

void RandomItemCtrl::PutBack()
{
    // The place is noted on the first call only, before the card has ever slid. A later reading
    // could catch it halfway. RefreshStatus() and OriginPos() read the value without a check, so
    // this must have run before them, and ShowQuests() sees to that before it shows the cards.
    if (!m_vec3OriginPos)
        m_vec3OriginPos = Object().LocalPosition();
    TweenPosition::Begin(Object(), 0, *m_vec3OriginPos); // It may be sliding.
    TweenAlpha::Begin(sprBG->Object(), 0, 1);
}

void RandomItemCtrl::RefreshStatus(const RandomItemCtrl& chosen, bool isMoveForward, const Vec3& targetPos)
{
    // The time follows from the distance, so the speed is the same for every card: 750 units take
    // half a second. The way back covers the same distance and takes as long. The first card
    // already lies at the target and gets a time of 0.
    if (&chosen == this)
        TweenPosition::Begin(
            Object(), glm::distance(*m_vec3OriginPos, targetPos) / kSlideSpeed, isMoveForward ? targetPos : *m_vec3OriginPos);
    else
        TweenAlpha::Begin(sprBG->Object(), kFadeSeconds, isMoveForward ? 0.0f : 1.0f);
}

ILittleRedPoint* RandomItemCtrl::CreateRedPoint()
{
    constexpr i32 kDepth = 100;
    constexpr Vec3 kPlace{102, 198, 0};
    // The condition runs whenever the point is checked, which may be before the card has been
    // given a quest, hence the test of m_currData.
    return LittleRedPoint::Create(
        eFuncOpenKey::Task, Object(), [this] { return m_currData && m_currData->IsClaimable(); }, kDepth, kPlace);
}

void RandomTaskCtrl::Awake()
{
    btnGoBack->OnClick({this, &RandomTaskCtrl::ClickGoBackBtn});
    btnReset->OnClick({this, &RandomTaskCtrl::ClickResetBtn});
    if (btnDelete) {
        btnDelete->OnClick({this, &RandomTaskCtrl::ClickDeleteBtn});
        btnDelete->Object().SetActive(false);
    }
    Messenger::AddListener(MessengerEventDef::RandQuestRes, {this, &RandomTaskCtrl::OnDrawn});
    Messenger::AddListener(MessengerEventDef::RefreshRandomStatus,
        m_life([this](RandomItemCtrl* card, bool isMoveForward) { RefreshAllItemStatus(*card, isMoveForward); }));
}

std::vector<ILittleRedPoint*> RandomTaskCtrl::GetRedPoint()
{
    std::vector<ILittleRedPoint*> points;
    for (const Ref<RandomItemCtrl>& card : listRandomCtrl)
        points.push_back(card->CreateRedPoint());
    return points;
}

void RandomTaskCtrl::ChooseHandle()
{
    // Opening the tab forgets an earlier refusal, so ShowQuests() may ask for the free draw once
    // more. Refresh() does not pass here and keeps the refusal.
    m_refusal = 0;
    ShowQuests();
}

void RandomTaskCtrl::ShowQuests()
{
    ClientTask& quests = ClientTask::Singleton();
    // All parts are hidden first, so each way out below only has to show its own.
    for (SceneObject* part : {widTitle.Get(), &widContent->Object(), nodeReset.Get(), &lblTips->Object()})
        part->SetActive(false);
    m_currShowItem = nullptr;
    const u32 opens = Config_t_quest::Singleton().RandQuestMinLevel();
    if (ClientPlayer::Singleton().RoleInfo()->Level() < opens) {
        lblTips->SetText(Format(Localization::Get("Task_RandOpenLv"), opens));
        return lblTips->Object().SetActive(true);
    }
    // While a reward is still to be collected, the cards stay. They are put back before they are
    // shown because an open card may have left its place and the others may have faded.
    if (!quests.IsAllRandomQuestGotReward()) {
        for (const Ref<RandomItemCtrl>& card : listRandomCtrl)
            card->PutBack();
        return ShowTitles(quests.RandQuestList());
    }
    // A free draw is requested at once, but not after a refusal. OnDrawn() calls this method again
    // on a refusal, so without the test of m_refusal the two would go on asking and refusing in a
    // circle.
    if (quests.CurrQuestDayInfo().m_nFreeNum > 0) {
        if (m_refusal == 0)
            return quests.SendMsgRandQuest(); // The new quests come as a push.
        lblTips->SetText(RefusalText(m_refusal));
        return lblTips->Object().SetActive(true);
    }
    // With an upper limit of 3 and one draw used, 2 resets are left and the offer shows. At 0 or
    // below, the notice takes its place.
    const i32 left = quests.ResetRandQuestUpper() - quests.CurrQuestDayInfo().m_nRandNum;
    lblLeftResetTimesLbl->SetText(Format(Localization::Get("Task_CanResetRandomTimes"), left));
    lblCostDia->SetText(Format(Localization::Get("Task_CostDiamond"), quests.ResetRandQuestCostDemCount()));
    nodeReset->SetActive(left > 0);
    lblTips->SetKey("Task_RandomOver");
    lblTips->Object().SetActive(left <= 0);
}

void RandomTaskCtrl::Refresh()
{
    // The open quest is looked up again by its ID, so the details show its present state. The
    // result is null when no card is open or the quest is gone.
    const Shared<ClientQuestData> quest =
        m_currShowItem ? ClientTask::Singleton().GetQuestInfoById(m_currShowItem->QuestData()->QuestID()) : nullptr;
    // A quest that is gone or claimed has no details to keep open, so the whole page is chosen
    // anew. Otherwise only the open card and its details are redrawn, and the page stays as the
    // player left it.
    if (!quest || quest->IsClaimed())
        return ShowQuests();
    m_currShowItem->RefresehInfo(quest);
    RefreshContent();
}

void RandomTaskCtrl::OnDrawn(const GameMsg_S2C_RandQuestRes& reply)
{
    // A success is stored too, as 0, which clears an earlier refusal. It needs no redraw here,
    // since the quests come separately.
    m_refusal = reply.m_nMsgCode;
    if (m_refusal != 0)
        ShowQuests();
}

void RandomTaskCtrl::ShowTitles(const QuestList& quests)
{
    widTitle->SetActive(true);
    for (int i = 0; i < listRandomCtrl.size(); ++i) {
        // Cards without a quest are hidden: two quests leave the third and fourth card inactive.
        // The list may also be empty.
        const bool hasQuest = i < std::ssize(quests);
        listRandomCtrl[i].Object().SetActive(hasQuest);
        if (hasQuest)
            listRandomCtrl[i].RefresehInfo(quests[static_cast<std::size_t>(i)]);
    }
}

void RandomTaskCtrl::RefreshAllItemStatus(RandomItemCtrl& card, bool isMoveForward)
{
    // Only the way forward is blocked. The way back must pass while a card is open.
    if (isMoveForward && m_currShowItem)
        return; // While the details are open, the cards take no taps.
    m_currShowItem = isMoveForward ? &card : nullptr;
    widContent->Object().SetActive(isMoveForward);
    if (isMoveForward) {
        // Reads m_currShowItem, so it comes after the assignment above.
        RefreshContent();
        // The fade of no length makes the details transparent first, so that the second fade
        // starts from there and not from the alpha left by the last time.
        TweenAlpha::Begin(widContent->Object(), 0, 0);
        TweenAlpha::Begin(widContent->Object(), kDetailsSeconds, 1);
    } else {
        ShowTitles(ClientTask::Singleton().RandQuestList()); // They may have changed meanwhile.
    }
    // Hidden cards stand for no quest and are left alone. The chosen card moves to the place of
    // the first one, whichever card it is.
    for (const Ref<RandomItemCtrl>& other : listRandomCtrl)
        if (other->Object().IsActive())
            other->RefreshStatus(card, isMoveForward, listRandomCtrl[0].OriginPos());
}

void RandomTaskCtrl::RefreshContent()
{
    widContent->Show(m_currShowItem->QuestData());
    ShowStars(listStar, m_currShowItem->QuestData()->ConfigData()->f_Quality);
}

void RandomTaskCtrl::ClickGoBackBtn()
{
    if (m_currShowItem)
        Messenger::Broadcast(MessengerEventDef::RefreshRandomStatus, m_currShowItem.Get(), false);
}

void RandomTaskCtrl::ClickDeleteBtn()
{
    // A quest whose reward is ready cannot be deleted from here. The ID is captured when the box
    // opens, so the answer concerns that quest even if another card has been opened by then.
    if (m_currShowItem && !m_currShowItem->QuestData()->IsClaimable())
        UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("Task_SureDeleteRandom"),
            m_life([id = m_currShowItem->QuestData()->QuestID()] { ClientTask::Singleton().SendMsgDeleteRandQuest(id); }));
}

void RandomTaskCtrl::ClickResetBtn()
{
    ClientTask& quests = ClientTask::Singleton();
    const u64 price = static_cast<u64>(quests.ResetRandQuestCostDemCount());
    // The reset uses the same request as the free draw. It goes out only if the gems cover the
    // price.
    if (!Refused({{!Purse::CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Gem, price), "RefreshRandQuest_GemNotEnough"}}))
        quests.SendMsgRandQuest();
}

} // namespace Modules::UI
