#pragma once
#include "client/assets/AssetItems.h"
#include "client/figures/preview/models/ModelView.h"
#include "client/ui/bricks/EffectSlot.h"
#include "engine/base/Task.h"

namespace engine {
class Animation;
class UITexture;
} // namespace engine

namespace Modules::UI {

/// Where a runner stops on its way for a trick. Who stops less often arrives first.
struct SpiritGameData {
    struct ChangeSpeedData {
        float pos; // In percent of the way.
        int actionType; // The trick: 1 or 2.
    };
    std::vector<ChangeSpeedData> queue; // In the order of the way.

    /// Draws a plan. Its number of stops lies in the range, whose end is left out, and differs from the excluded one.
    static SpiritGameData Draw(std::pair<int, int> counts, std::pair<int, int> points, int excluded);
    /// Draws the plans of a race. The first one has fewer stops.
    static std::array<SpiritGameData, 2> DrawRace(std::pair<int, int> counts, std::pair<int, int> points);
};

/// Stages the race of the sports meeting before a camera of its own, whose picture covers the screen. A unit of the
/// interface always has the same length on the track, so the runners keep their places when the window is resized.
class SpiritSportsController : public Owner {
public:
    static constexpr std::size_t kLanes = 2;

    /// The places are parts of the screen, from (0, 0) at the bottom left to (1, 1).
    SpiritSportsController(const std::array<Vec2, kLanes>& starts, const Vec2& finish, u32 catchID);
    ~SpiritSportsController() override;

    Task<> Load(); // It ends when both runners stand at the start, or have failed.
    void ShowOn(UITexture& widget) const;
    Vec3 GetModelScreenPos(std::size_t lane) const; // A part of the screen, above the runner's head; 0 without such a runner.

    /// The reward level decides who wins: with 0 it is the chosen runner.
    void BeginGame(std::size_t chooseIndex, u8 rewardLevel, Callback<> onGameEnd);
    bool IsRunning() const { return m_isBeginGame; }
    void Update();
    void ResetModelPos();

private:
    void FitCamera() const;

    struct Runner {
        ModelAssetItem* m_asset = nullptr;
        Ref<SceneObject> m_model;
        EffectSlot m_shadow;
        Vec3 m_start{0};
        SpiritGameData m_plan;
        std::size_t m_next = 0; // Of the plan's stops.
        int m_trick = 0; // It does this one now, or none.
    };
    static void LoadShadow(Runner& runner);
    Animation* AnimationOf(const Runner& runner) const;
    void Play(const Runner& runner, std::string_view clip);
    void SetModelFaceEmotion(std::size_t lane, int face);
    void BeginTrick(std::size_t lane, int trick);
    void EndTrick(std::size_t lane);
    bool StepRunner(std::size_t lane);

    Ref<SceneObject> m_root;
    ModelView m_view;
    std::vector<Own<ModelAssetItem>> m_modelAssets;
    std::array<Runner, kLanes> m_runners;
    std::pair<int, int> m_variableSpeedTime, m_variableSpeedPoint;
    std::array<std::size_t, kLanes> m_order{}; // The lanes, and first the one with fewer stops.
    Callback<> m_onGameEndCallback;
    float m_distance = 0;
    bool m_isBeginGame = false;
};

} // namespace Modules::UI
