/*
 * Stages a race between two model runners, placed far from the rest of the scene and filmed by a
 * camera of its own. The constructor fixes the camera, the starts and the distance, Load puts the
 * models in place, and BeginGame gives each lane a plan of stops and notes the planned winner
 * first. Update then steps the runners, who share one speed and stand still while a trick's clip
 * plays, so the time spent in tricks separates them. The first to cover the distance ends the
 * race, and the callback given to BeginGame is called.
 */
#include "client/pets/catching/sports/SpiritSportsController.h"

#include "client/config/TableText.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/ui/widgets/ScreenPicture.h"
#include "client/ui/windows/QVUIRoot.h"
#include "engine/base/Random.h"
#include "engine/base/Rotation.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"

namespace Modules::UI {

namespace {

constexpr std::string_view kModels[] = {"dabai_sports", "xiaohuli_sports"};
constexpr std::string_view kIdle = "idle", kRun = "paobu";
constexpr Vec3 kOffTheScene{1000, 1200, 0};
constexpr float kUnitsPerMetre = 360 / 0.35f; // Of the interface.
constexpr float kDistance = 4, kModelScale = 0.4f, kHeight = 0.15f;
constexpr float kTurn = 118; // The runners run to the right, and the player sees their faces.
constexpr float kSpeed = 0.1f; // Units a second.

std::string TrickName(int trick) { return Format("action{0}", trick); }

/// How a runner looks after this share of a trick. The bear's second one is a tumble, which dazes him at its height.
int FaceAt(std::size_t lane, int trick, float share)
{
    // Rows are lanes and columns are tricks 1 and 2, so the trick must not be 0 here. For lane 0,
    // trick 2 gives face 0 at a share of 0.1 and face 3 at 0.5.
    constexpr int kFaces[][2] = {{5, 3}, {1, 1}};
    return lane == 0 && trick == 2 && share < 0.15625f ? 0 : kFaces[lane][trick - 1];
}

std::pair<int, int> ParseRange(std::string_view text, std::pair<int, int> otherwise)
{
    // Only a text with exactly two numbers counts; otherwise the fallback stands.
    const std::vector<i32> numbers = TableText::ParseIntArray(text);
    return numbers.size() == 2 ? std::pair(numbers[0], numbers[1]) : otherwise;
}

} // namespace

// ---- The plan

/* static */ SpiritGameData SpiritGameData::Draw(std::pair<int, int> counts, std::pair<int, int> points, int excluded)
{
    // The end of the range is left out: {1, 4} with 2 excluded leaves the counts 1 and 3.
    std::vector<int> allowed;
    for (int count = counts.first; count < counts.second; ++count)
        if (count != excluded)
            allowed.push_back(count);
    // When nothing is left, as for {2, 3} with 2 excluded, the count becomes 3: outside the range,
    // but still different from the excluded one.
    const int count = allowed.empty() ? excluded + 1 : allowed[static_cast<std::size_t>(Random::Range(0, std::ssize(allowed)))];

    const std::vector<i32> places = CommonFunc::GetRandomSequence(100);
    SpiritGameData plan;
    while (std::ssize(plan.queue) < count) {
        // The clamp keeps the index inside the 100 places when the table's range reaches further.
        // An index can come up twice; the two stops then share a place, and their tricks follow
        // one another.
        const int index = std::clamp(Random::Range(points.first, points.second), 0, 99);
        plan.queue.push_back({static_cast<float>(places[static_cast<std::size_t>(index)]), Random::Range(1, 3)});
    }
    // StepRunner looks only at the next stop, so in an unsorted plan a late stop would hold back
    // the earlier ones behind it.
    std::ranges::sort(plan.queue, {}, &ChangeSpeedData::pos);
    return plan;
}

/* static */ std::array<SpiritGameData, 2> SpiritGameData::DrawRace(std::pair<int, int> counts, std::pair<int, int> points)
{
    SpiritGameData one = Draw(counts, points, 0);
    // Excluding the first plan's size rules out equal numbers of stops. For {1, 4}, a first draw
    // of 3 leaves 1 or 2 for this one, and the swap then puts the shorter plan in front.
    SpiritGameData other = Draw(counts, points, static_cast<int>(one.queue.size()));
    if (other.queue.size() < one.queue.size())
        std::swap(one, other);
    return {std::move(one), std::move(other)};
}

// ---- The stage

SpiritSportsController::SpiritSportsController(const std::array<Vec2, kLanes>& starts, const Vec2& finish, u32 catchID)
    : m_root(&SceneObject::Create("SpiritSportsCtrl"))
{
    const Row<Item_t_spirit_catch> row = Config_t_spirit_catch::Singleton().GetConfig(catchID);
    m_variableSpeedTime = ParseRange(row ? row->f_VariableSpeedTime : "", {1, 4});
    m_variableSpeedPoint = ParseRange(row ? row->f_VariableSpeedPoint : "", {0, 100});

    m_root->SetPosition(kOffTheScene);
    ModelView::Lens lens;
    lens.m_position = {0, 0, -kDistance};
    lens.m_near = 0.1f;
    lens.m_far = 2 * kDistance;
    Camera& camera = m_view.Open(*m_root, lens);
    camera.m_isOrthographic = true;
    camera.Object().Add<ScreenPicture>();
    // The size must be set before onTrack uses the camera, since an orthographic view maps screen
    // places to the track by it.
    FitCamera();

    const auto onTrack = [&](const Vec2& place) { return m_root->ToLocal(camera.ViewportToWorld(Vec3(place, kDistance))); };
    for (std::size_t lane = 0; lane < kLanes; ++lane) {
        m_runners[lane].m_start =
            onTrack(starts[lane]) - Vec3(0, 0, 0.3f * static_cast<float>(lane)); // The lower lane is nearer.
        m_runners[lane].m_asset =
            m_modelAssets.emplace_back(New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, kModels[lane])).get();
    }
    // One distance, measured from the last lane's start, serves both lanes, so each runner covers
    // the same length even if the start markers differ in x.
    m_distance = onTrack(finish).x - m_runners.back().m_start.x;
}

SpiritSportsController::~SpiritSportsController()
{
    // The camera was opened on the root, so the view closes before the root is destroyed.
    Leave();
    m_view.Close();
    Destroy(m_root.Get());
}

void SpiritSportsController::ShowOn(UITexture& widget) const
{
    m_view.GetCamera()->Object().Need<ScreenPicture>().ShowOn(widget);
}

void SpiritSportsController::FitCamera() const
{
    // Half the interface height in track units is the orthographic size: a height of 720 gives 360
    // / (360 / 0.35) = 0.35.
    m_view.GetCamera()->m_size = Quovella::QVUIRoot::Singleton().WidgetSize().y / 2 / kUnitsPerMetre;
}

Task<> SpiritSportsController::Load()
{
    // All loads start before the wait, so neither waits for the other. A runner whose asset has no
    // prefab stays without a model, and the other methods check for that.
    for (const Own<ModelAssetItem>& asset : m_modelAssets)
        asset->Load();
    co_await Until([this] { return std::ranges::all_of(m_modelAssets, [](const auto& asset) { return asset->IsDone(); }); });
    for (std::size_t lane = 0; lane < kLanes; ++lane)
        if (Runner& runner = m_runners[lane]; runner.m_asset->Prefab()) {
            runner.m_model = &Instantiate(*runner.m_asset->Prefab(), m_root.Get());
            runner.m_model->SetName(std::to_string(lane + 1));
            runner.m_model->SetLocalScale(Vec3(kModelScale));
            runner.m_model->SetLocalAngles({0, kTurn, 0});
            // This comes before LoadShadow, which copies the layer from the model.
            runner.m_model->SetLayerOfTree(static_cast<int>(CameraLayer::UIModel));
            LoadShadow(runner);
        }
    ResetModelPos();
}

/// The camera looks along the ground, so the shadow leans towards it.
/* static */ void SpiritSportsController::LoadShadow(Runner& runner)
{
    constexpr float kLean = -16;
    SceneObject& ground = SceneObject::Create("Ground", runner.m_model.Get());
    ground.SetLayer(runner.m_model->Layer());
    ground.SetRotation(RotationOf({kLean, 0, 0}));
    runner.m_shadow.Show(New<ModelAssetItem>(ModelAssetHelp::SubFolder_Char, "char_shadow"), ground, {.m_scale = Vec3(0.4f)});
}

Animation* SpiritSportsController::AnimationOf(const Runner& runner) const
{
    return runner.m_model ? runner.m_model->Get<Animation>() : nullptr;
}

void SpiritSportsController::Play(const Runner& runner, std::string_view clip)
{
    if (Animation* animation = AnimationOf(runner))
        animation->CrossFade(clip, 0.12f);
}

void SpiritSportsController::ResetModelPos()
{
    // Undoes whatever the last race left: place, trick, face and clip. The plan stays, because
    // BeginGame replaces it.
    for (std::size_t lane = 0; lane < kLanes; ++lane) {
        Runner& runner = m_runners[lane];
        if (runner.m_model)
            runner.m_model->SetLocalPosition(runner.m_start);
        EndTrick(lane);
        Play(runner, kIdle);
    }
}

Vec3 SpiritSportsController::GetModelScreenPos(std::size_t lane) const
{
    if (lane >= kLanes || !m_runners[lane].m_model)
        return Vec3(0);
    return m_view.GetCamera()->WorldToViewport(m_runners[lane].m_model->Position() + Vec3(0, kHeight, 0));
}

// ---- Tricks

void SpiritSportsController::SetModelFaceEmotion(std::size_t lane, int face)
{
    const SceneObject* head = m_runners[lane].m_model ? m_runners[lane].m_model->FindBelow("Head") : nullptr;
    // Of the children named face_ and a number, only the requested one stays on; children with
    // other names keep their state.
    for (SceneObject* child : head ? head->Children() : std::vector<SceneObject*>())
        if (child->Name().starts_with("face_"))
            child->SetActive(child->Name() == Format("face_{0}", face));
}

void SpiritSportsController::BeginTrick(std::size_t lane, int trick)
{
    Runner& runner = m_runners[lane];
    runner.m_trick = trick;
    Play(runner, TrickName(trick));
    SetModelFaceEmotion(lane, FaceAt(lane, trick, 0));
    if (SceneObject* effect = runner.m_model ? runner.m_model->FindBelow(TrickName(trick)) : nullptr)
        effect->SetActive(true);
}

// Switches off the effects of both tricks, not just the current one, so it may be called when no
// trick runs. It starts no clip; the callers choose running or idle afterwards.
void SpiritSportsController::EndTrick(std::size_t lane)
{
    Runner& runner = m_runners[lane];
    runner.m_trick = 0;
    SetModelFaceEmotion(lane, 0);
    for (const int trick : {1, 2})
        if (SceneObject* effect = runner.m_model ? runner.m_model->FindBelow(TrickName(trick)) : nullptr)
            effect->SetActive(false);
}

// ---- The race

void SpiritSportsController::BeginGame(std::size_t chooseIndex, u8 rewardLevel, Callback<> onGameEnd)
{
    const std::array<SpiritGameData, 2> plans = SpiritGameData::DrawRace(m_variableSpeedTime, m_variableSpeedPoint);
    // With two lanes this is the other one: 2 - 1 - 0 = 1 and 2 - 1 - 1 = 0. The chosen index must
    // be 0 or 1.
    const std::size_t other = kLanes - 1 - chooseIndex;
    m_order = rewardLevel == 0 ? std::array{chooseIndex, other} : std::array{other, chooseIndex};
    for (std::size_t place = 0; place < kLanes; ++place) {
        Runner& runner = m_runners[m_order[place]];
        // The plan with fewer stops is plans[0], and it goes to m_order[0], the lane meant to win.
        runner.m_plan = plans[place];
        runner.m_next = 0;
        Play(runner, kRun);
    }
    m_onGameEndCallback = std::move(onGameEnd);
    m_isBeginGame = true;
}

void SpiritSportsController::Update()
{
    FitCamera();
    // The search ends at the first runner who is home, and the planned winner is stepped first, so
    // the other one does not move any more in that frame.
    if (!m_isBeginGame || !std::ranges::any_of(m_order, [this](std::size_t lane) { return StepRunner(lane); }))
        return;
    // Cleared before the callback, so that IsRunning is already false when it runs.
    m_isBeginGame = false;
    for (std::size_t lane = 0; lane < kLanes; ++lane) {
        EndTrick(lane);
        Play(m_runners[lane], kIdle);
    }
    // This follows the loop because EndTrick sets the faces to 0. The face number is the winner's
    // lane: lane 1 gets face 1, and lane 0 keeps face 0.
    SetModelFaceEmotion(m_order[0], m_order[0]); // The fox laughs.
    m_onGameEndCallback();
}

/// Returns true at the finish.
bool SpiritSportsController::StepRunner(std::size_t lane)
{
    Runner& runner = m_runners[lane];
    if (!runner.m_model)
        return true; // Without its runners the race is over at once.
    if (runner.m_trick != 0) {
        const Animation* animation = AnimationOf(runner);
        // A missing clip counts as a finished trick, so the runner goes on at the next step
        // instead of standing there forever.
        const AnimationState* trick = animation ? animation->State(TrickName(runner.m_trick)) : nullptr;
        if (trick && trick->IsPlaying()) {
            SetModelFaceEmotion(lane, FaceAt(lane, runner.m_trick, trick->NormalizedTime()));
            return false;
        }
        EndTrick(lane);
        Play(runner, kRun);
    }
    runner.m_model->SetLocalPosition(runner.m_model->LocalPosition() + Vec3(kSpeed * Clock::Delta(), 0, 0));
    const float travelled = runner.m_model->LocalPosition().x - runner.m_start.x;
    const std::vector<SpiritGameData::ChangeSpeedData>& stops = runner.m_plan.queue;
    // At most one stop is taken per step. With a distance of 2, a stop at 25 is due once 0.5 is
    // travelled, since 0.5 / 2 * 100 = 25.
    if (runner.m_next < stops.size() && stops[runner.m_next].pos <= travelled / m_distance * 100)
        BeginTrick(lane, stops[runner.m_next++].actionType);
    return travelled >= m_distance;
}

} // namespace Modules::UI
