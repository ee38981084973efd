/*
 * Offers recommended strangers one by one on a card, which the player likes or dislikes by button
 * or by swipe. ShowUIInfo takes the next one from the queue in ClientFriend, or starts the radar
 * when the queue is empty, and a reply leads back to it through RadarFinish. An answer goes
 * through Answer to Judge, and the server's reply brings the card home and the next stranger up.
 * m_search and m_judging hold the running task of each part, and m_isJudged keeps a second answer
 * out.
 */
#include "client/assets/AssetHelp.h"
#include "client/assets/EffectNameDefine.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/role/others/Friends.h"
#include "client/social/chat/windows/UI_ChatWnd.h"
#include "client/social/friends/FriendCommonDef.h"
#include "client/social/society/SocietyTabs.h"
#include "client/ui/requests/TimedRequest.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

COMPONENT(UI_Society_MakingFriend)

void UI_Society_MakingFriend::Show(Lifetime& visit)
{
    using W = UI_Society_MakingFriend;
    // The home is read once, before any swipe can move the card. The later checks and returns all
    // measure from it.
    if (!m_cardHome)
        m_cardHome = m_card->LocalPosition();
    m_BtnLike->OnClick(m_life([this] { Answer(eMakePairType::eMakePairType_Like, false); }));
    m_BtnDislike->OnClick(m_life([this] { Answer(eMakePairType::eMakePairType_Dislike, false); }));
    m_BtnSearchAgain->OnClick({this, &W::ShowUIInfo});
    for (UIButton* button : {m_BtnFiltrate.Get(), m_BtnFiltrate2.Get()})
        button->OnClick([] { UIManager::Open(UIFlag::ui_friend_filtrate, {.previous = UIFlag::ui_society}); });
    UIEventListener& swipe = UIEventListener::Get(*m_card);
    swipe.m_onDrag.Set(m_life([this](SceneObject* card, const Vec2& pixels) {
        if (!m_isJudged)
            card->SetLocalPosition(card->LocalPosition() + Vec3(pixels.x, 0, 0));
    }));
    swipe.m_onDragEnd.Set({this, &W::OnSwipeEnd});
    UIEventListener::Get(*m_MatchSucBG).m_onClick.Set([](SceneObject* background) { background->SetActive(false); });

    Messenger::AddListener(ClientFriend::Str_OnFriendNotifyHasMakePair, {visit, this, &W::ShowMakePairEffect});
    Messenger::AddListener(
        ClientFriend::Str_OnGetRecommendFriendsRes, visit([this](const GameMsg_S2C_GetRecommendFriendsResult& reply) {
            // The search ends first, or its countdown would go on and switch to
            // m_NodeContinueSearch over the result.
            m_search.End();
            m_search.Run(RadarFinish(reply.m_nResult == 0 && !reply.m_listFindPlayerInfo.empty()));
        }));
    Messenger::AddListener(ClientFriend::Str_OnMakeLikeOrDislike, visit([this](const GameMsg_S2C_MakeLikeOrDislike& reply) {
        // This also allows a new answer, so after a refused one the same stranger can be judged
        // again.
        BringCardBack();
        if (reply.m_nCode != 0)
            TellCode(reply.m_nCode, Tell::Box);
        else
            ShowUIInfo();
    }));
    // A visit may end in the middle of a search or a swipe. Both are stopped here, provided the
    // tab still exists.
    visit.AtEnd([self = Ref(this)] {
        if (!self)
            return;
        self->m_search.End();
        self->BringCardBack();
    });
    m_MatchSucBG->SetActive(false);
    ShowUIInfo();
}

void UI_Society_MakingFriend::ShowOnly(const SceneObject& state)
{
    for (SceneObject* other : {m_InfoRoot.Get(), m_FullTipsRoot.Get(), m_RadarPanel.Get(), m_NodeContinueSearch.Get()})
        other->SetActive(other == &state);
}

void UI_Society_MakingFriend::ShowUIInfo()
{
    std::deque<BasePlayerInfo>& queue = ClientFriend::Singleton().QueueRecommendFriend;
    m_search.End();
    BringCardBack();
    // While nobody is shown, Answer finds no stranger and does nothing.
    m_FindPlayerInfo.reset();
    // This is tested before the queue is touched, so no stranger is used up while the friend list
    // is full.
    if (ClientFriend::Singleton().FriendIsFull())
        return ShowOnly(*m_FullTipsRoot);
    if (queue.empty()) {
        m_search.Run(ShowRadarPanel());
        return;
    }
    // The stranger is copied before pop_front destroys the entry.
    m_FindPlayerInfo = queue.front();
    queue.pop_front();
    ShowOnly(*m_InfoRoot);
    m_stranger->Show(FriendInfo(*m_FindPlayerInfo));
    m_LabelAge->SetText(FriendCommonDef::AgeText(m_FindPlayerInfo->m_strBirthDay));
    m_LabelConstellation->SetText(FriendCommonDef::ConstellationText(m_FindPlayerInfo->m_nConstellation));
    m_head.ShowHead(*m_TxIconSmall, m_FindPlayerInfo->m_nRoleID, static_cast<Sex_Type>(m_FindPlayerInfo->m_nSex));
    m_photo.ShowBigHead(*m_TxIcon, m_FindPlayerInfo->m_nRoleID);
}

Task<> UI_Society_MakingFriend::ShowRadarPanel()
{
    constexpr int kLongestSearch = 14;
    ShowOnly(*m_RadarPanel);
    ClientFriend::Singleton().GetRecommendFriend();
    // The label counts up from 1 to 14, a second each. If no reply has ended this task by then,
    // the player is offered another search.
    for (int second = 1; second <= kLongestSearch; ++second) {
        m_LblSearchTimeDown->SetText(std::to_string(second));
        co_await Seconds(1);
    }
    ShowOnly(*m_NodeContinueSearch);
}

Task<> UI_Society_MakingFriend::RadarFinish(bool result)
{
    co_await Seconds(1);
    co_await Until([this] { return IsCardAtRest(); }); // The player may be judging the stranger who shows.
    if (result)
        ShowUIInfo();
    else
        ShowOnly(*m_NodeContinueSearch);
}

// ---- The answer

/// A stranger is judged once, and nobody takes his place before the server has answered.
void UI_Society_MakingFriend::Answer(eMakePairType type, bool isSwiped)
{
    if (m_FindPlayerInfo && !std::exchange(m_isJudged, true))
        m_judging.Run(Judge(type, isSwiped));
}

Task<> UI_Society_MakingFriend::Judge(eMakePairType type, bool isSwiped)
{
    constexpr float maxBorderX = 597, strength = 30;
    if (isSwiped) {
        // A like flies to the right of the card's home, a dislike to the left.
        const float border = type == eMakePairType::eMakePairType_Like ? maxBorderX : -maxBorderX;
        const Ref<SpringPosition> flight(&SpringPosition::Begin(*m_card, *m_cardHome + Vec3(border, 0, 0), strength));
        // The spring switches itself off when the card arrives, so the answer is sent only after
        // the flight. A button sends it at once.
        co_await Until([&] { return !flight->IsEnabled(); });
    }
    ClientFriend::Singleton().FriendMakeLikeOrDislike(type, m_FindPlayerInfo->m_nRoleID);
    // This is the way out when no reply comes: the card returns and can be judged again. A reply
    // that comes in time ends this task through BringCardBack.
    co_await Seconds(TimedRequest::kPatience);
    BringCardBack();
}

void UI_Society_MakingFriend::BringCardBack()
{
    m_judging.End();
    m_isJudged = false;
    // The spring is stopped before the card is placed, or it would go on pulling it to the border.
    m_card->Need<SpringPosition>().SetEnabled(false);
    m_card->SetLocalPosition(*m_cardHome);
}

// The exact comparison works because BringCardBack sets this very value.
bool UI_Society_MakingFriend::IsCardAtRest() const { return !m_isJudged && m_card->LocalPosition() == *m_cardHome; }

void UI_Society_MakingFriend::OnSwipeEnd()
{
    constexpr float maxX = 30;
    const float shift = m_card->LocalPosition().x - m_cardHome->x;
    // An answer is already on its way, and bringing the card back here would cancel it.
    if (m_isJudged)
        return;
    // A shift of 30 or less either way counts as no answer. At 31 it is a like, at -31 a dislike.
    if (std::abs(shift) <= maxX)
        return BringCardBack();
    Answer(shift > 0 ? eMakePairType::eMakePairType_Like : eMakePairType::eMakePairType_Dislike, true);
}

void UI_Society_MakingFriend::ShowMakePairEffect(u32 roleID)
{
    const Shared<FriendInfo> partner = Friends::GetFriend(roleID);
    m_MatchSucBG->SetActive(true);
    MineIcon->Show(Person::Self());
    OtherIcon->Show(Person{roleID, partner->m_Sex, partner->m_Name, partner->m_Level, 0, partner->frameID});
    m_pairEffect.Show(EffectAssetHelp::Subfolder_UI_Society, EffectNameDefine::UI_Society_Peidui, *effectRoot);
    m_Btn_To_Chat->OnClick(m_life([this, partner] {
        m_MatchSucBG->SetActive(false);
        // Whether the partner is online is asked at the tap, since the picture may have stood open
        // for a while.
        if (!Refused({{Friends::IsKnownOffline(partner->m_RoleID), "Chat_Priv_NotOnLine", Tell::Box}}))
            UI_ChatWnd::Create(partner->AsPartner(), UIFlag::ui_society);
    }));
}

} // namespace Modules::UI
