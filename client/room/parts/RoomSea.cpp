#include "client/room/parts/RoomSea.h"

#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/role/bag/ItemCommonDef.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/spirits/ClientSpiritData.h"
#include "client/room/parts/RoomCards.h"
#include "client/room/scene/RoomBase.h"
#include "client/sound/AudioManager.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/widgets/motion/Movers.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/scene/Clock.h"

namespace Room {

ROOM_PART(RoomSea)

namespace {

constexpr Vec3 offsetHeight{0, 0.4f, 0}; // A swimmer stays one until it is this far out.
constexpr Vec3 underwaterHeight{0, 0.3f, 0};

/// Returns the tip that tells the player why he may not swim, or nothing.
std::string_view ReasonNotToSwim(const RoomPlayer& walker)
{
    if (walker.IsInChangeBabyView || walker.roomPlayer->IsBabyView())
        return "请先取消宝宝视角!";
    return walker.Spirit() && walker.Spirit()->isUseSkill() ? "请先取消已使用的精灵技能!" : "";
}

bool IsPutOnRenYuCloth(const RoomPlayer& swimmer)
{
    const RoomPlayerData& record = *swimmer.roomPlayer;
    return ItemCommonDef::CheckIsRenyu(record.equipIdList, record.sextype);
}

void DressMermaid(NewPlayer::Player& avatar, std::span<const u32> items, bool hasShoes)
{
    avatar.LoadAndPutOnCostume(std::vector<u32>(items.begin(), items.end()));
    avatar.ChangeOneCostumeActive(ItemCloth_3rdType::Shoes, hasShoes);
}

} // namespace

bool RoomSea::Serves(const RoomBase& room) { return room.EModel == eRoomModel::Hawaii || room.EModel == eRoomModel::PartyRoom; }

void RoomSea::OnStage(SceneObject& stage)
{
    if (const SceneObject* area = stage.Child("SwimArea"))
        for (SceneObject* marker : area->Children())
            m_swimAreaList.emplace_back(marker);
    m_objBubbleEffect = stage.Child("BubbleEffect");
}

bool RoomSea::IsBeforePlanes(const Vec3& position, std::size_t first) const
{
    return std::all_of(m_swimAreaList.begin() + static_cast<std::ptrdiff_t>(first), m_swimAreaList.end(),
        [&](const Ref<SceneObject>& plane) { return glm::dot(plane->Forward(), position - plane->Position()) >= 0; });
}

/// Those swim, too, who are a little above the surface and on their way out, or whose feet reach no ground there. At the water's
/// edge a few centimetres decide, so whoever rests is where the server has him. So everybody sees the same, whenever he has come.
bool RoomSea::IsInWater(const RoomPlayer& participant) const
{
    const bool isSettled = participant.IsAtRest() && participant.IsWhereServerHasHim();
    const Vec3 here = isSettled ? participant.ServerPlace() : participant.Body().Position();
    if (Contains(here))
        return true;
    const Activity activity = m_room.Doings().Of(participant);
    const bool swims = activity == Activity::Swim, mayFloat = IsWayToMove(activity) && !TraitsOf(activity).m_isInAir;
    if (!(swims || mayFloat) || !Contains(here - offsetHeight))
        return false;
    if (swims && !participant.IsAtRest())
        return true;
    const std::optional<Vec3> ground = participant.CanLanding();
    return !ground || here.y - ground->y > offsetHeight.y;
}

void RoomSea::OnPlaced(RoomPlayer& newcomer)
{
    if (!newcomer.IsLocal()) // Her own windows hear of it, and they open last.
        CheckWater(newcomer);
}

void RoomSea::Update()
{
    constexpr int kFramesBetweenChecks = 5;
    if (m_swimAreaList.empty() || !m_room.IsAllLoadComplete() || ++m_checkCount < kFramesBetweenChecks)
        return;
    m_checkCount = 0;
    for (const Ref<RoomPlayer>& participant : m_room.Participants()) {
        ClimbOut(*participant);
        CheckWater(*participant);
        if (participant->IsLocal())
            TellLocalPlayer(*participant);
    }
}

/// Whoever is there swims, whatever would have kept her out. Nobody who is kept out walks so far, but a flight may end there.
void RoomSea::CheckWater(RoomPlayer& participant)
{
    const bool isSwimming = participant.IsSwimming(), isInWater = IsInWater(participant);
    if (isSwimming && !isInWater)
        Leave(participant);
    else if (!isSwimming && isInWater)
        Enter(participant);
}

void RoomSea::TellLocalPlayer(const RoomPlayer& self)
{
    const std::string_view reason = ReasonNotToSwim(self);
    const bool isRefused = !self.IsSwimming() && IsInWater(self) && !reason.empty();
    if (isRefused && !std::exchange(m_isDisplayTips, true))
        Modules::UI::TellKey(reason, Modules::UI::Tell::Tip);
    if (!IsInWater(self))
        m_isDisplayTips = false;
    if (self.IsSwimming())
        Messenger::Broadcast(MessengerEventDef::ChangeUnderwaterState, Contains(self.Body().Position() + underwaterHeight));
}

/// Whoever may not swim gets no further than the water's edge; nobody walks on the sea bed. From there every way up is free.
Vec3 RoomSea::UpToWater(const RoomPlayer& walker, const Vec3& goal) const
{
    constexpr float kStep = 0.2f, kReach = 1;
    const Vec3 here = walker.Body().Position();
    NavMeshSurface* ground = NavMesh::SurfaceAt(here);
    if (walker.IsSwimming() || walker.player->IsInFlight || !ground || ReasonNotToSwim(walker).empty())
        return goal;
    const Vec3 sunk(0, walker.agent ? std::min(walker.agent->m_baseOffset, 0.0f) : 0.0f, 0); // Short legs lower the body.
    if (Contains(here))
        return ground->Nearest(goal, kReach).value_or(here).y > here.y ? goal : here;
    std::vector<Vec3> way = NavMesh::FindPath(here, goal).m_corners; // It may lead round the water.
    if (way.empty())
        way = {here, goal};
    Vec3 edge = here;
    for (std::size_t i = 1; i < way.size(); ++i) {
        const float length = glm::distance(way[i - 1], way[i]);
        for (float gone = 0; gone < length; gone += kStep) {
            const std::optional<Vec3> foot =
                ground->Nearest(glm::mix(way[i - 1], way[i], std::min((gone + kStep) / length, 1.0f)), kReach);
            if (foot && Contains(*foot + sunk))
                return edge;
            edge = foot.value_or(edge);
        }
    }
    return goal;
}

/// No slope leads out of the water onto a pier. Whoever gets no further below it stands on it at once.
void RoomSea::ClimbOut(RoomPlayer& swimmer)
{
    constexpr float kProgress = 0.1f;
    const auto way = m_waysOut.find(swimmer.roleId);
    if (way == m_waysOut.end() || !swimmer.IsSwimming())
        return;
    const Vec3 here = swimmer.Body().Position();
    const std::optional<Vec3> before = std::exchange(way->second.m_reached, here);
    if (!before || glm::distance(*before, here) > kProgress)
        return;
    swimmer.Body().SetPosition(way->second.m_goal);
    m_waysOut.erase(way);
}

void RoomSea::Enter(RoomPlayer& swimmer)
{
    if (swimmer.roomPlayer->IsBabyView() || !EndsCardFor(swimmer))
        return;
    NewPlayer::Player& avatar = *swimmer.player;
    const Callback<> getOut = m_life([this, left = Ref(&swimmer)] {
        if (left)
            OnSwimEnded(*left);
    });
    m_room.Doings().Begin(Activity::Swim, swimmer).GetLife().AtEnd([getOut] { getOut(); });
    if (swimmer.IsLocal()) {
        TellOfLocalSwimmer(swimmer);
        AudioManager::PlayAudio("splash", eAudioChannel::Sound_Effect);
    }
    swimmer.ChangeMoveType(RoomRoleMoveType::Walk);
    const bool isMermaid = IsPutOnRenYuCloth(swimmer);
    if (isMermaid)
        DressMermaid(avatar, avatar.IsGirl() ? ItemCommonDef::RenYuTransformIDsGirl : ItemCommonDef::RenYuTransformIDsBoy, false);
    avatar.EnterSea(isMermaid);
}

/// Returns whether he plays no card. The local player asks once for the end of his own, and swims when that has come.
bool RoomSea::EndsCardFor(const RoomPlayer& swimmer)
{
    const std::optional<RoomPlayerAniCardInfo> card = ClientRoom::Singleton().CurrRoomInfo().GetAnimCardInfo(swimmer.roleId);
    const bool isOwn = card && swimmer.IsLocal() && card->AskerID == swimmer.roleId;
    if (isOwn && !m_isCardEnding) {
        m_room.SelfPlayerSyncPosition(swimmer.Body().Position());
        m_room.Doings().Part<RoomCards>().TellEndOf(*card);
    }
    if (swimmer.IsLocal())
        m_isCardEnding = isOwn;
    return !card;
}

void RoomSea::Leave(RoomPlayer& swimmer)
{
    if (ClientRoom::Singleton().CurrRoomInfo().IsUseAnimCard(swimmer.roleId))
        return;
    m_room.Doings().End(swimmer, Activity::Swim);
}

/// On the way to the shore nobody leaves the water through its surface.
void RoomSea::OnSetOff(RoomPlayer& walker, Vec3& goal)
{
    m_waysOut.erase(walker.roleId);
    if (m_swimAreaList.empty())
        return;
    goal = UpToWater(walker, goal);
    if (!walker.IsSwimming())
        return;
    const float surface = m_swimAreaList.front()->Position().y;
    if (goal.y > surface)
        m_waysOut[walker.roleId] = {goal, {}};
    goal.y = std::min(goal.y, surface);
}

void RoomSea::OnLeaving(RoomPlayer& leaver) { m_waysOut.erase(leaver.roleId); }

void RoomSea::OnSwimEnded(RoomPlayer& swimmer)
{
    NewPlayer::Player& avatar = *swimmer.player;
    if (swimmer.IsLocal()) {
        TellOfLocalSwimmer(swimmer);
        Messenger::Broadcast(MessengerEventDef::ChangeUnderwaterState, false);
    }
    if (IsPutOnRenYuCloth(swimmer))
        DressMermaid(avatar, avatar.IsGirl() ? ItemCommonDef::RenYuItemIDsGirl : ItemCommonDef::RenYuItemIDsBoy, true);
    avatar.ExitSea();
}

void RoomSea::TellOfLocalSwimmer(const RoomPlayer& self)
{
    if (m_objBubbleEffect) {
        FollowPosition& follower = m_objBubbleEffect->Need<FollowPosition>();
        follower.x = follower.y = follower.z = true;
        follower.targetTrans = self.player->Bip001();
        m_objBubbleEffect->SetActive(self.IsSwimming());
    }
    Messenger::Broadcast(MessengerEventDef::RefreshSwimmingState);
    Messenger::Broadcast(ClientRoom::str_ChangeFlightStateUI, self.IsSwimming());
}

void RoomSea::LimitStep(Vec3& target)
{
    constexpr double kSecondsBetweenTips = 3;
    if (m_swimAreaList.empty())
        return;
    const RoomPlayer& self = *m_room.LocalPlayer();
    const float surface = m_swimAreaList.front()->Position().y;
    if (self.IsSwimming()) {
        target.y = std::min(target.y, surface);
        if (!IsBeforePlanes(target, 1))
            target = self.Body().Position();
    } else if (const Vec3 edge = UpToWater(self, target); edge != target) {
        target = edge;
        if (Clock::Time() - m_displayTipsTime > kSecondsBetweenTips) {
            m_displayTipsTime = Clock::Time();
            Modules::UI::TellKey(ReasonNotToSwim(self), Modules::UI::Tell::Tip);
        }
    }
}

} // namespace Room
