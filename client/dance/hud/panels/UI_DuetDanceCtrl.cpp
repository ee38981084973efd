/*
 * Runs the panel of a contest between two couples, ranked by love first and by score second.
 * OnShow clears both teams, gives each dancer to the team of its colour and then keeps the panel
 * current through messages. Scores, love values and departures are offered to both teams, and the
 * one that holds the seat or player takes them. Hearts come from a pool, fly to the own team's
 * heart and go back to the pool through a callback. A repeating check broadcasts the leading
 * colour once there are scores.
 */
#include "client/dance/hud/panels/UI_DuetDanceCtrl.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/RoundEvents.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "engine/base/Random.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"

namespace Modules::UI {

namespace {

constexpr Color kOwnNameColor{1, 231 / 255.0f, 74 / 255.0f, 1};
constexpr int kHeartKind = 0, kHeartsAhead = 12;

} // namespace

COMPONENT(UI_Cell_LoveAnim)
COMPONENT(UI_DuetDance_Team)
COMPONENT(UI_DuetDanceCtrl)

// ---- A flying heart

void UI_Cell_LoveAnim::Play(const Vec3& begin, const Vec3& end, Callback<UI_Cell_LoveAnim*> onFinish)
{
    m_bPos = begin;
    m_ePos = end;
    m_onFinishAnim = std::move(onFinish);
    const Vec3 way = end - begin;
    // The control point lies near the middle of the way and is pushed aside at a right angle by
    // 0.2 to 0.5 of the distance, so hearts from one point spread to both sides.
    const float bend = Random::Range(0.2f, 0.5f) * (Random::Range(0, 2) == 0 ? -1.0f : 1.0f);
    m_a0Pos = begin + way * Random::Range(0.4f, 0.6f) + bend * Vec3(way.y, -way.x, 0);
    // A way of 6 units takes 2 seconds.
    m_moveTime = glm::length(way) / moveTimeSeed;
    m_dtTime = 0;
    m_isPlay = true;
    Object().SetPosition(begin);
    Object().SetActive(true);
    Object().Need<UISprite>().SetAlpha(1);
}

void UI_Cell_LoveAnim::Update()
{
    if (!m_isPlay)
        return;
    // A way of no length has a move time of 0 and ends here, before the division below.
    if (m_dtTime >= m_moveTime) {
        // The flight is closed before the callback, which returns the heart to the pool and so
        // frees it for another flight.
        m_isPlay = false;
        Object().SetActive(false);
        m_onFinishAnim(this);
        return;
    }
    const float t = m_dtTime / m_moveTime;
    m_dtTime += Clock::kFixedStep;
    // This is a quadratic Bezier curve: at t = 0.5 the three points weigh 0.25, 0.5 and 0.25.
    Object().SetPosition((1 - t) * (1 - t) * m_bPos + 2 * t * (1 - t) * m_a0Pos + t * t * m_ePos);
    // The heart stays opaque for the first half, then fades to about 0.5 on arrival; t = 0.8 gives
    // 0.7.
    Object().Need<UISprite>().SetAlpha(std::min(1.5f - t, 1.0f));
}

// ---- A team

void UI_DuetDance_Team::Clear()
{
    Object().SetActive(false);
    leftHeads->Object().SetActive(false);
    rightHeads->Object().SetActive(false);
    for (SceneObject* mark : {&*leftExitTag, &*rightExitTag, &*leadingObj})
        mark->SetActive(false);
}

void UI_DuetDance_Team::InitCell(const RoomPlayerData& playerData, i32 index)
{
    Object().SetActive(true);
    UI_DancerHeadInfo& head = index == 0 ? *leftHeads : *rightHeads;
    // InitInfo derives the tie-break from RolePos, so the seat goes in first.
    head.RolePos = playerData.rolePos;
    head.InitInfo(playerData);
    if (head.IsSelf)
        head.ChangeLabelColor(kOwnNameColor);
    RefreshSpLoveRatio(0);
    teamColor = playerData.TeamColor;
    spTeamBG->SetSprite(teamColor == ERoomTeamColor::ERoomTeamColor_Red ? "duet/bg_1" : "duet/bg_2");
}

void UI_DuetDance_Team::RefreshScore(i32 pos, i32 score, i32 roundIndex)
{
    for (UI_DancerHeadInfo* head : {&*leftHeads, &*rightHeads}) {
        if (!head->Object().ActiveSelf() || head->RolePos != pos)
            continue;
        head->RefreshScoreValue(score);
        head->RefreshRound(roundIndex);
    }
}

i64 UI_DuetDance_Team::TeamScore() const
{
    // With 64 bits, two scores near the i32 limit still add up without overflow.
    i64 sum = 0;
    for (const UI_DancerHeadInfo* head : {&*leftHeads, &*rightHeads})
        sum += head->Object().ActiveSelf() ? head->CurrentScore : 0;
    return sum;
}

// Equal values light neither team's mark, as neither is greater.
void UI_DuetDance_Team::CheckLeading(u32 otherLove) { leadingObj->SetActive(TeamLoveValue() > otherLove); }

void UI_DuetDance_Team::ShowQuitHalfwayTag(u32 roleID)
{
    if (leftHeads->RoleID == roleID)
        leftExitTag->SetActive(true);
    else if (rightHeads->RoleID == roleID)
        rightExitTag->SetActive(true);
}

bool UI_DuetDance_Team::RefreshSelfLoveValue(u32 val) { return RefreshOtherLoveValue(ClientPlayer::Singleton().RoleID(), val); }

bool UI_DuetDance_Team::RefreshOtherLoveValue(u32 roleID, u32 val)
{
    if (leftHeads->RoleID != roleID && rightHeads->RoleID != roleID)
        return false;
    (leftHeads->RoleID == roleID ? m_leftLoveValue : m_rightLoveValue) = val;
    return true;
}

void UI_DuetDance_Team::RefreshSpLoveRatio(u32 maxVal)
{
    lblHeartValue->SetText(ToText(TeamLoveValue()));
    // The maximum counts as at least 1, which keeps a 0 out of the division. A value of 30 with a
    // maximum of 120 fills a quarter.
    spHeart->SetFillAmount(static_cast<float>(TeamLoveValue()) / static_cast<float>(std::max(maxVal, 1u)));
}

// ---- The panel

void UI_DuetDanceCtrl::OnShow()
{
    // The base ends the previous m_shown, so it must run before anything is hung on it here.
    UI_ScorePanel::OnShow();
    Messenger::AddListener(MessengerEventDef::RefreshSelfLoveValue, {m_shown, this, &UI_DuetDanceCtrl::OnRefreshSelfLoveValue});
    Messenger::AddListener(
        MessengerEventDef::RefreshPlayerLoveValue, {m_shown, this, &UI_DuetDanceCtrl::OnRefreshPlayerLoveValue});
    Messenger::AddListener(MessengerEventDef::OnShowLoveFlyAnim, {m_shown, this, &UI_DuetDanceCtrl::OnShowLoveFlyAnim});
    m_lovePools->AddKind(kHeartKind, *loveTemplate, *loveTemplate->Parent(), kHeartsAhead);

    for (UI_DuetDance_Team* team : Teams())
        team->Clear();
    if (const Dance::ICoreGame* dance = AppInterface::GetDanceModule().DanceLogic()) {
        i32 index = 0;
        for (const Own<Dance::DancerController>& dancer : dance->DancersCtrl()) {
            const RoomPlayerData& data = *dancer->playerData;
            if (dancer->IsLocal())
                m_myTeamColor = data.TeamColor;
            (data.TeamColor == ERoomTeamColor::ERoomTeamColor_Red ? team1 : team2)->InitCell(data, index++ % 2);
            // InitCell has to come first, since the exit tag is found by the RoleID that it
            // stores.
            if (dance->HasLeft(data.roleId)) // While the round was loading.
                OnQuitHalfwayPlayer(data.roleId);
        }
    }
    ChangeTeamPosition();
    Every(kRankingPeriod, kRankingPeriod, {m_shown, this, &UI_DuetDanceCtrl::ChangeTeamPosition});
}

void UI_DuetDanceCtrl::RefreshScoreByPos(u8 pos, i32 score, i32 roundIndex)
{
    for (UI_DuetDance_Team* team : Teams())
        team->RefreshScore(pos, score, roundIndex);
}

void UI_DuetDanceCtrl::OnQuitHalfwayPlayer(u32 roleID)
{
    for (UI_DuetDance_Team* team : Teams())
        team->ShowQuitHalfwayTag(roleID);
}

void UI_DuetDanceCtrl::OnRefreshSelfLoveValue(u32 val, u32 max)
{
    OnRefreshPlayerLoveValue(ClientPlayer::Singleton().RoleID(), val, max);
}

void UI_DuetDanceCtrl::OnRefreshPlayerLoveValue(u32 roleID, u32 val, u32 max)
{
    for (UI_DuetDance_Team* team : Teams())
        if (team->RefreshOtherLoveValue(roleID, val))
            team->RefreshSpLoveRatio(max);
    // One couple's gain can cost the other its lead, so both marks are set again.
    team1->CheckLeading(team2->TeamLoveValue());
    team2->CheckLeading(team1->TeamLoveValue());
}

void UI_DuetDanceCtrl::OnShowLoveFlyAnim(const std::vector<Vec3>& points)
{
    for (const UI_DuetDance_Team* team : Teams())
        if (team->IsSelfTeam())
            PlayLoveFlyAnim(points, team->HeartPosition());
}

void UI_DuetDanceCtrl::PlayLoveFlyAnim(const std::vector<Vec3>& startList, const Vec3& endPos)
{
    for (const Vec3& start : startList)
        if (SceneObject* heart = m_lovePools->Take(kHeartKind))
            heart->Need<UI_Cell_LoveAnim>().Play(start, endPos, {this, &UI_DuetDanceCtrl::OnLoveAnimFinish});
}

void UI_DuetDanceCtrl::OnLoveAnimFinish(UI_Cell_LoveAnim* heart) { m_lovePools->Give(&heart->Object()); }

void UI_DuetDanceCtrl::ChangeTeamPosition()
{
    // Nothing is announced until somebody has scored.
    if (team1->TeamScore() + team2->TeamScore() <= 0)
        return;
    // Pairs compare love before score: 30 love with 500 points beats 30 love with 200, but loses
    // to 31 love with none. A full tie goes to the own team's colour.
    const std::pair first(team1->TeamLoveValue(), team1->TeamScore()), second(team2->TeamLoveValue(), team2->TeamScore());
    const ERoomTeamColor leading = first == second ? m_myTeamColor : first > second ? team1->teamColor : team2->teamColor;
    Messenger::Broadcast(ClientRoom::str_UpdateCouplePlayerPos, leading);
}

} // namespace Modules::UI
