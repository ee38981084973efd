/*
 * Runs what comes before the song as coroutines that wait for flags. Init stores the callback,
 * subscribes to messages and starts AsyncLoad, which opens the window, starts ShowingModel beside
 * the guide if there is a vote, and then waits for one phase after the other. ShowingModel takes
 * its stops from BeginVote, drives the camera past them and sets m_isBeginVote; messages and
 * StartDancing set the other flags. A flag stays set, so an event that comes before its wait is
 * not lost. Init counts the dancers, so the round must have them by then.
 */
#include "client/dance/show/OpeningShowController.h"

#include "client/assets/EffectNameDefine.h"
#include "client/config/items/ShopTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/dancers/PlaceEffect.h"
#include "client/dance/round/RoundEvents.h"
#include "client/dance/show/ParadePace.h"
#include "client/figures/avatar/Player.h"
#include "client/role/room/ClientRoom.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"

namespace Dance {

using Modules::UI::UIManager;

namespace {

constexpr u16 kSpotlightType = 2; // of t_vip_animation

i32 VotesOf(const DancerController& dancer)
{
    // A dancer without an entry counts as having 0 votes. The check matters, because at() throws
    // for a missing key.
    const std::map<u32, i32>& votes = ClientRoom::Singleton().DicVoteCount;
    return votes.contains(dancer.RoleId()) ? votes.at(dancer.RoleId()) : 0;
}

} // namespace

OpeningShowController::OpeningShowController(const ICoreGame& round, SceneObject& root)
    : m_round(round), m_danceRoot(&root), m_camera(&round.DanceCamera().Object()), m_orignPos(m_camera->LocalPosition())
{}

OpeningShowController::~OpeningShowController()
{
    // The effects hang on the camera and the stage root, which this controller does not destroy,
    // so they have to be removed one by one.
    for (const Ref<SceneObject>& effect : m_effects)
        Destroy(effect.Get());
    for (const Ref<DancerController>& dancer : m_showPlayers)
        if (dancer)
            dancer->DancerCtrl()->PlayDanceIdleAnim();
    // ShowingModel brings the camera back itself before it sets m_isBeginVote. Only a parade that
    // was cut short leaves it elsewhere.
    if (m_camera && m_isOpenVote && !m_isBeginVote)
        m_camera->SetLocalPosition(m_orignPos);
}

void OpeningShowController::Init(bool bOpenVote, bool bBeginDancing, Callback<> callback)
{
    m_onFinish = std::move(callback);
    m_isBeginDancing = bBeginDancing;
    // A vote needs at least two dancers. With one, the show takes the path without a vote even if
    // bOpenVote is true.
    m_isOpenVote = bOpenVote && m_round.DancersCtrl().size() >= 2;
    Messenger::AddListener(MessengerEventDef::DanceInfoPanelAnimOver, m_life([this] { m_onFinish(); }));
    Messenger::AddListener(MessengerEventDef::DanceVoteTimeCountDownClose, m_life([this] { m_isEndVote = true; }));
    Messenger::AddListener(ClientRoom::str_EndGuideDance_New, m_life([this] { m_isEndGuideDanceNew = true; }));
    m_life.Run(AsyncLoad());
}

Task<> OpeningShowController::AsyncLoad()
{
    co_await UIManager::OpenAsync(UIFlag::ui_dress_select);
    if (!UIManager::GetUIWnd(UIFlag::ui_dress_select)) { // Only that window could end the show.
        co_await Until([this] { return m_isBeginDancing; });
        co_return m_onFinish();
    }
    // This runs as a task of its own, so that the assets load and the parade goes on while the
    // guide below is still open. The wait for m_isBeginVote joins the two again.
    if (m_isOpenVote)
        m_life.Run(ShowingModel());
    if (ClientRoom::Singleton().isNewGuid)
        co_await ShowGuide();

    if (!m_isOpenVote) {
        co_await Until([this] { return m_isBeginDancing; });
        co_return Messenger::Broadcast(MessengerEventDef::ShowDanceTimeCountDownSingle);
    }
    co_await Until([this] { return m_isBeginVote; });
    Messenger::Broadcast(MessengerEventDef::ShowDanceTimeCountDownVote);
    // Both are needed, in either order: the vote's count-down has closed, and StartDancing has
    // been called or Init was told that dancing had begun.
    co_await Until([this] { return m_isEndVote && m_isBeginDancing; });
    ShowDressSelectResult();
    // The result's sound and clips, started just above, get this time before the song's panel is
    // asked for.
    co_await Seconds(2.4);
    Messenger::Broadcast(MessengerEventDef::ShowSongInfoPanel);
}

/* static */ UIFlag OpeningShowController::NewGuideDanceMode()
{
    switch (ClientRoom::Singleton().danceGuideMode_New) {
    case eDanceGameMode::BubbleGuide: return UIFlag::ui_dance_bubble_guide_new;
    case eDanceGameMode::AuditionGuide: return UIFlag::ui_dance_audition_guide;
    case eDanceGameMode::DynamicGuide: return UIFlag::ui_dance_dynamic_guide;
    case eDanceGameMode::TrackGuide: return UIFlag::ui_track_dance_guide;
    default: return UIFlag::none;
    }
}

Task<> OpeningShowController::ShowGuide()
{
    const UIFlag page = NewGuideDanceMode();
    // The track guide takes two windows: this one is opened first, then the page that is waited
    // for.
    if (page == UIFlag::ui_track_dance_guide)
        co_await UIManager::OpenAsync(UIFlag::ui_dance_track_guide);
    if (page != UIFlag::none)
        co_await UIManager::OpenAsync(page);
    // If the page did not open, waiting for its end message could hold up the show for good. The
    // lesson is ended either way.
    if (UIManager::GetUIWnd(page))
        co_await Until([this] { return m_isEndGuideDanceNew; });
    ClientRoom::Singleton().EndLesson();
}

// ---- The parade

/* static */ Row<Item_t_vip_animation> OpeningShowController::GetSelectBeautyActionConfig(const RoomPlayerData& dancer)
{
    return VipRowOf(dancer, kSpotlightType);
}

/* static */ Row<Item_t_vip_animation> OpeningShowController::VipRowOf(const RoomPlayerData& dancer, u16 type)
{
    const Config_t_vip_animation& table = Config_t_vip_animation::Singleton();
    // The cards are the outer loop, so their order decides, not the table's. With cards 7 and 3
    // and rows for both, card 7 wins even if the row of 3 stands first. The rows are taken by
    // reference because the address of the table's own row is returned.
    for (const u16 card : dancer.listVIPCards)
        for (const Item_t_vip_animation& row : table.Array)
            if (row.f_Type == type && row.f_Index == card)
                return &row;
    return table.FirstRow(&Item_t_vip_animation::f_Type, type);
}

// Fills m_showPlayers, builds the stops and requests their spotlights. It must run before
// m_loads.Start(), since it adds to those loads.
std::vector<OpeningShowController::Stop> OpeningShowController::BeginVote()
{
    std::map<std::string, const EffectAssetItem*> lightAssets;
    const auto light = [&](std::string_view name) {
        // The reference points into the map, so the assignment below remembers the item. Dancers
        // who share a spotlight thus share one load.
        const EffectAssetItem*& item = lightAssets[std::string(name)];
        return item = item ? item : &m_loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene, name));
    };
    for (const Own<DancerController>& dancer : m_round.DancersCtrl())
        m_showPlayers.emplace_back(dancer.get());

    std::vector<Stop> stops;
    if (m_round.IsCoupleDance()) {
        // Neighbours in the list form a couple, whose place is the middle between them: x of -1
        // and 2 give 0.5. With five dancers the pairs are 0-1 and 2-3, and the last dancer gets no
        // stop.
        for (std::size_t i = 0; i + 1 < m_showPlayers.size(); i += 2)
            stops.push_back({{m_showPlayers[i], m_showPlayers[i + 1]},
                (m_showPlayers[i]->Place() + m_showPlayers[i + 1]->Place()) / 2.0f, light("qlfx_light")});
        return stops;
    }
    for (const Ref<DancerController>& dancer : m_showPlayers) {
        const Row<Item_t_vip_animation> action = GetSelectBeautyActionConfig(*dancer->playerData);
        // A dancer without a table row still gets a stop, just without a light.
        stops.push_back({{dancer}, dancer->Place(), action ? light(action->f_Resource) : nullptr});
    }
    // Sorted by x, the camera passes the single dancers in one direction instead of jumping to and
    // fro. Equal places keep the order of the round.
    std::ranges::stable_sort(stops, {}, [](const Stop& stop) { return stop.m_place.x; });
    return stops;
}

Task<> OpeningShowController::ShowingModel()
{
    const std::vector<Stop> stops = BeginVote();
    const EffectAssetItem& mask =
        m_loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene, EffectNameDefine::Dance_OpeningShowMask));
    m_loads.Start();
    AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Effect, AudioDefine::Effect_OpeningShowLight);
    co_await m_loads.Ended();
    co_await Seconds(1);
    // Placed on the camera's object, the mask goes along with it from stop to stop.
    if (mask.Prefab())
        RestartEffect(m_effects.emplace_back(&PlaceEffect(*mask.Prefab(), *m_camera, {0, 0, 0.2f})));

    // It is created after loading and the pause, because its first turn starts to run at
    // construction.
    ParadePace pace;
    for (const Stop& stop : stops) {
        // The references are checked because dancers may be gone by the time their stop comes. The
        // first of a couple decides the height.
        const bool isBaby = stop.m_dancers.front() && stop.m_dancers.front()->IsBabyModel;
        // Only x comes from the stop. The camera looks from z = 3 at a couple and from z = 2 at a
        // single dancer.
        const Vec3 view{stop.m_place.x, isBaby ? 0.8f : m_orignPos.y, m_round.IsCoupleDance() ? 3 : 2};
        co_await MoveCamera(view);
        ShowDancers(stop);
        // The camera's half second is part of the turn of 2.5 seconds, so about 2 seconds remain
        // for the dancer. HasTurnEnded sets the next end when it returns true, so it may be asked
        // only until then.
        co_await Until([&] { return pace.HasTurnEnded(); });
    }
    co_await MoveCamera(m_orignPos);

    std::vector<i32> seats;
    for (const Own<DancerController>& dancer : m_round.DancersCtrl())
        seats.push_back(dancer->playerData->rolePos);
    // This must follow the camera's return, because the destructor takes the flag as a sign that
    // the camera is back.
    m_isBeginVote = true;
    Messenger::Broadcast(MessengerEventDef::ShowDressSelectButton, seats);
}

Task<> OpeningShowController::MoveCamera(Vec3 to)
{
    constexpr float kSeconds = 0.5f;
    const Vec3 from = m_camera->LocalPosition();
    // Starting with one frame's time makes the camera move in the very first frame. The weight
    // eases in and out: 0.16 after 0.125 seconds, 0.5 after 0.25.
    for (float time = Clock::Delta(); time < kSeconds; time += Clock::Delta()) {
        m_camera->SetLocalPosition(glm::mix(from, to, glm::smoothstep(0.0f, kSeconds, time)));
        co_await NextFrame();
    }
    // The loop ends before the weight reaches 1, so the exact target is set here. A frame longer
    // than half a second skips the loop and jumps straight to it.
    m_camera->SetLocalPosition(to);
}

void OpeningShowController::ShowDancers(const Stop& stop)
{
    AudioManager::PlayAudio(AudioDefine::Effect_OpeningShowLight, eAudioChannel::Sound_UI);
    for (std::size_t i = 0; i < stop.m_dancers.size(); ++i) {
        DancerController* dancer = stop.m_dancers[i].Get();
        if (!dancer)
            continue;
        // The couple test comes first, so baby models in a couple round play the couple clips as
        // well.
        if (m_round.IsCoupleDance()) {
            dancer->PlayDanceOnceAnim(i == 0 ? "qinglv_xm_l_01" : "qinglv_xm_r_01");
        } else if (dancer->IsBabyModel) {
            dancer->PlayDanceOnceAnim(AnimationDefine::Child_xuanmei);
        } else {
            const std::string_view card = dancer->player->m_animCard_DanceStart;
            const std::string_view clip = card.empty() ? AnimationDefine::xm_01 : card;
            Log::Info("获取选美动作:  {0}", clip);
            dancer->PlayDanceOnceAnim(clip);
        }
    }
    // Each stop gets its own copy, even where two share an asset. It is kept in m_effects for the
    // destructor.
    if (stop.m_light && stop.m_light->Prefab())
        RestartEffect(m_effects.emplace_back(&PlaceEffect(*stop.m_light->Prefab(), *m_danceRoot, stop.m_place)));
}

void OpeningShowController::ShowDressSelectResult()
{
    AudioManager::PlayAudio("vote_result", eAudioChannel::Sound_UI);
    using enum ERoomTeamColor;
    const Dancers& dancers = m_round.DancersCtrl();
    std::map<ERoomTeamColor, i32> teamVotes;
    i32 top = 0;
    for (const Own<DancerController>& dancer : dancers) {
        // Single dancers are judged by their own votes, couples by the sum of their team. Both are
        // gathered in one pass.
        teamVotes[dancer->playerData->TeamColor] += VotesOf(*dancer);
        top = std::max(top, VotesOf(*dancer));
    }
    // A colour without dancers is created here with 0 votes. Blue with 3 + 2 against Red with 4
    // gives a lead of 1, so Blue wins.
    const i32 blueLead = teamVotes[ERoomTeamColor_Blue] - teamVotes[ERoomTeamColor_Red];
    const ERoomTeamColor winners = blueLead > 0 ? ERoomTeamColor_Blue : ERoomTeamColor_Red;
    for (std::size_t i = 0; i < dancers.size(); ++i) {
        DancerController& dancer = *dancers[i];
        // A tie between teams, even 0 to 0, counts as a win for both. Single dancers with votes 0,
        // 3 and 3 give two winners, but with no votes at all there is none.
        dancer.PlayDanceOnceAnim(m_round.IsCoupleDance()
                                     ? CoupleResultClip(blueLead == 0 || dancer.playerData->TeamColor == winners, i)
                                     : SoloResultClip(top > 0 && VotesOf(dancer) == top));
    }
}

} // namespace Dance
