#pragma once
#include "client/core/Core.h"
#include "client/guide/novice/GuiderAction.h"

/// The novice guide's table: comma-separated text with one step in each row.
class NoviceGuideConfig {
public:
    static constexpr std::string_view FileName = "t_novice_guide_config";

    CLASS_ENUM(GuideType, i32, OnlyText, OnlyFinger, TextAndFinger, FreeFinger, TextAndRewards, HideUI, Click, SetRandomPassword,
        UnlockScreen, ResetProgressBar, DoNothing, PriviewWorld)
    CLASS_ENUM(FingerType, i32, None, LeftClick, RightClick)
    CLASS_ENUM(ContentPos, i32, Top, Bottom, Left, Right, TopLeft, TopRight, BottomLeft, BottomRight)
    CLASS_ENUM(BreakRules, i32, Restart, Resume, Skip)
    CLASS_ENUM(ConditionType, i32, ExistObject, NotExistObject, ExistItemInBag, ExistGem, UITextureExistImage, CheckIn,
        LevelEqualOrGreater, InMainCity, OwnDanceGroup, Single)

    struct Condition {
        ConditionType Type{};
        std::string Param;

        bool Satisfy() const;
    };

    struct Step {
        i32 SystemID = 0, ModuleID = 0, StepID = 0, SkipID = 0;
        GuideType Type{};
        GuiderActionType GuiderAction{};
        std::vector<Condition> Conditions;
        bool SkipWhenConditionNotSatisfy = false;
        FingerType Finger{};
        std::string TargetUI;
        float DelaySeconds = 0;
        bool StrengthenHightlight = false;
        std::string Content; // It is a text key.
        ContentPos ContentSide{};
        BreakRules ModuleBreakRules{};
        std::vector<i32> ResumeSteps;
        float AutoBreakTime = 0;
        float AutoExecuteTime = 0; // Above 0 the target is clicked by itself; below 0 a tap only advances.
        std::string Tag;
        i32 FingerOrder = 0;
        std::optional<Vec2> FrameSize;
        std::string BoyRewards, GirlRewards;
        bool ShowReward = false;
        std::string ToShowBoyRewards, ToShowGirlRewards;
        std::string BoySkipRewards, GirlSkipRewards, BoySkipSystemReward, GirlSkipSystemReward;
        i32 SkipBtnEvent = 0; // With 1, a tap does not reach the target.
        std::string GuideAudio;

        // These two choose by the local player's sex.
        const std::string& Rewards() const;
        const std::string& ToShowRewards() const;
        std::string ToString() const;
    };
    using StepRef = Shared<const Step>;

    /// Appends the rows. It throws when a row names an unknown enumerator.
    void DecodeCSV(std::string_view content);
    static std::vector<std::string> DecodeCSVLine(std::string_view line);
    const std::vector<StepRef>& Items() const { return m_items; }

    StepRef GetStep(i32 system, i32 module, i32 step) const;
    /// Returns the first playable step from this place on, or null at the system's end. Hints are not playable.
    StepRef GetInvalidStep(i32 system, i32 module, i32 step) const;
    /// Returns where the guide goes on after it has broken off at this step.
    StepRef GetResumeStep(const StepRef& breakStep) const;

private:
    std::vector<StepRef> m_items;
};
