/*
 * Plays the show before a race as one task that takes turns with the dress selection window
 * through messages. With a vote, the camera passes along the riders, the task waits for the
 * count-down to close, shows the result and asks for the song's panel. Without one, it only asks
 * for the single count-down. Either way the message that the panel is over runs the finish
 * callback and clears up. Destroying the controller earlier clears up too, but does not run the
 * callback.
 */
#include "client/dance/riding/RidingOpeningShowController.h"

#include "client/assets/EffectNameDefine.h"
#include "client/config/items/ShopTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/dancers/PlaceEffect.h"
#include "client/dance/riding/riders/RidingPlayer.h"
#include "client/dance/round/RoundEvents.h"
#include "client/dance/show/OpeningShowController.h"
#include "client/dance/show/ParadePace.h"
#include "client/figures/minigame/QVPlayerStateMachine.h"
#include "client/role/room/ClientRoom.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITweens.h"

namespace Quovella {

using Modules::UI::UIManager;

namespace {

/// Returns the name of the clip with which a rider greets the camera. It is empty if the table has no such row.
std::string_view ShowActionOf(const RidingPlayer& rider)
{
    constexpr u16 kShowActionType = 0;
    const Row<Item_t_vip_animation> row = Dance::OpeningShowController::VipRowOf(*rider.GetRoomPlayerData(), kShowActionType);
    return row ? row->f_Resource : std::string_view();
}

} // namespace

RidingOpeningShowController::RidingOpeningShowController(SceneObject& camera, std::vector<Ref<RidingPlayer>> riders)
    : m_camera(&camera), m_dancers(std::move(riders))
{
    // The methods below dereference the room record without a check, so riders without one have to
    // be removed here.
    std::erase_if(m_dancers, [](const Ref<RidingPlayer>& rider) { return !rider->GetRoomPlayerData(); });
}

RidingOpeningShowController::~RidingOpeningShowController() { Close(); }

void RidingOpeningShowController::Begin(bool isOpenVote, Callback<> onFinish)
{
    // The riders are counted after the boss has been taken out, so one player against a boss gets
    // no vote.
    m_isOpenVote = isOpenVote && m_dancers.size() >= 2;
    m_onFinish = std::move(onFinish);
    // Both listeners are added before the task starts, so that no answer from the window can be
    // missed.
    Messenger::AddListener(
        MessengerEventDef::DanceInfoPanelAnimOver, {this, &RidingOpeningShowController::OnDanceInfoPanelShowOver});
    // The flag stays set, so a count-down that closes before the task reaches its wait still ends
    // that wait.
    Messenger::AddListener(MessengerEventDef::DanceVoteTimeCountDownClose, m_life([this] { m_isEndVote = true; }));
    m_life.Run(AsyncLoad());
}

Task<> RidingOpeningShowController::AsyncLoad()
{
    co_await UIManager::OpenAsync(UIFlag::ui_dress_select);
    if (!UIManager::GetUIWnd(UIFlag::ui_dress_select)) // Only that window could end the show.
        co_return OnDanceInfoPanelShowOver();
    // The task ends here, and the panel's message alone finishes the show.
    if (!m_isOpenVote)
        co_return Messenger::Broadcast(MessengerEventDef::ShowDanceTimeCountDownSingle);

    co_await ShowingModel();
    std::vector<i32> seats;
    for (const Ref<RidingPlayer>& dancer : m_dancers)
        seats.push_back(dancer->GetRoomPlayerData()->rolePos);
    Messenger::Broadcast(MessengerEventDef::ShowDressSelectButton, seats);
    Messenger::Broadcast(MessengerEventDef::ShowDanceTimeCountDownVote);
    co_await Until([this] { return m_isEndVote; });
    ShowDressSelectResult();
    // The result clips get this time before the song's panel is asked for.
    co_await Seconds(2.4);
    Messenger::Broadcast(MessengerEventDef::ShowSongInfoPanel);
}

std::vector<const EffectAssetItem*> RidingOpeningShowController::BeginVote()
{
    std::map<u32, const EffectAssetItem*> lightAssets;
    std::vector<const EffectAssetItem*> lights;
    for (const Ref<RidingPlayer>& dancer : m_dancers) {
        const Row<Item_t_vip_animation> row =
            Dance::OpeningShowController::GetSelectBeautyActionConfig(*dancer->GetRoomPlayerData());
        // Dancers with the same table row share one asset: if the first and the third have the
        // same index, it is loaded once and both entries point to it. The pointers lead into
        // m_loads, which must keep the items for as long as they are used.
        if (row && !lightAssets.contains(row->f_Index))
            lightAssets[row->f_Index] = &m_loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene, row->f_Resource));
        // A dancer without a row still adds a null, because ShowingModel pairs lights and dancers
        // by index.
        lights.push_back(row ? lightAssets[row->f_Index] : nullptr);
        // The votes are not in yet, so both result clips are requested for each dancer.
        for (const std::string_view clip : {ShowActionOf(*dancer), Dance::SoloResultClip(true), Dance::SoloResultClip(false)})
            dancer->StateMachine->GetAnim(clip);
    }
    return lights;
}

Task<> RidingOpeningShowController::ShowingModel()
{
    const std::vector<const EffectAssetItem*> lights = BeginVote();
    // The mask joins the lights before Start, so one wait covers them together.
    const EffectAssetItem& mask =
        m_loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene, EffectNameDefine::Dance_OpeningShowMask));
    m_loads.Start();
    AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Effect, AudioDefine::Effect_OpeningShowLight);
    co_await m_loads.Ended();
    co_await Seconds(1);
    // If the mask failed to load, the parade goes on without it.
    if (mask.Prefab()) {
        SceneObject& shade = *m_effects.emplace_back(&Dance::PlaceEffect(*mask.Prefab(), *m_camera, {0, 0, 0.2f}));
        shade.SetLocalScale({1.55f, 1.55f, 1}); // It is made for the narrower view of the dances.
        shade.SetActive(true);
    }

    // The vote is seen from the middle of the row, whose x the loop works out.
    Vec3 wholeRow(0, m_camera->Position().y, m_camera->Position().z);
    Dance::ParadePace pace;
    for (std::size_t i = 0; i < m_dancers.size(); ++i) {
        const Vec3 view(m_dancers[i]->Object().Position().x, wholeRow.y, wholeRow.z);
        // Each dancer adds their share of the mean. With x at 0.75, -0.75 and 2.25 the shares are
        // 0.25, -0.25 and 0.75, so the last view is at 0.75. Height and depth stay those of the
        // camera.
        wholeRow.x += view.x / static_cast<float>(m_dancers.size());
        co_await MoveCamera(view);
        AudioManager::PlayAudio(AudioDefine::Effect_OpeningShowLight, eAudioChannel::Sound_UI);
        m_dancers[i]->Perform(ShowActionOf(*m_dancers[i]));
        // The light is kept in m_effects and stays on after the dancer's turn, until Close
        // destroys it.
        if (lights[i] && lights[i]->Prefab())
            m_effects.emplace_back(&Dance::PlaceEffect(*lights[i]->Prefab(), m_dancers[i]->Object()))->SetActive(true);
        co_await Until([&] { return pace.HasTurnEnded(); });
    }
    co_await MoveCamera(wholeRow);
}

Task<> RidingOpeningShowController::MoveCamera(Vec3 to)
{
    const Ref<TweenPosition> tween = &TweenPosition::Begin(*m_camera, 0.5f, to, true);
    // The tween can be destroyed during the wait, and the empty reference then ends it as well.
    co_await Until([&] { return !tween || !tween->IsEnabled(); });
}

void RidingOpeningShowController::ShowDressSelectResult()
{
    AudioManager::PlayAudio("vote_result", eAudioChannel::Sound_UI);
    const std::map<u32, i32>& votes = ClientRoom::Singleton().DicVoteCount;
    const auto votesOf = [&](const Ref<RidingPlayer>& dancer) {
        return votes.contains(dancer->RoleID()) ? votes.at(dancer->RoleID()) : 0;
    };
    // With 3, 3 and 1 votes the top is 3, and the first two dancers both play the winning clip.
    // With no votes the top is 0, and the test below gives everybody the other clip. The maximum
    // needs a dancer, which the minimum of two in Begin ensures.
    const i32 top = votesOf(std::ranges::max(m_dancers, {}, votesOf));
    for (const Ref<RidingPlayer>& dancer : m_dancers)
        dancer->Perform(Dance::SoloResultClip(top > 0 && votesOf(dancer) == top));
}

void RidingOpeningShowController::OnDanceInfoPanelShowOver()
{
    m_onFinish();
    Close();
}

void RidingOpeningShowController::Close()
{
    // The task is ended first, so that it does not add effects or another tween during the
    // clearing.
    m_life.End();
    // The exchange leaves the list empty, so the destructor's second Close after a finished show
    // destroys nothing twice.
    for (const Ref<SceneObject>& effect : std::exchange(m_effects, {}))
        Destroy(effect.Get());
    // A pan that is still under way would otherwise go on moving the camera.
    if (m_camera)
        Destroy(m_camera->Get<TweenPosition>());
}

} // namespace Quovella
