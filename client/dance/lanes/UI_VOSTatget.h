#pragma once
#include "client/dance/charts/JudgeWindows.h"
#include "client/dance/hud/UI_Dance_ComboLv.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/base/Task.h"
#include "engine/ui/UISprite.h"

namespace engine {
struct FrameTouch;
}
namespace Dance {
class VOSNoteManager;
namespace MusicTool {
class VOSNoteController;
}
} // namespace Dance

namespace Modules::UI {

/// The playing field of the lane mode: buttons, effects, combo and two mascots. Touches enter the mode here.
/// The num of a lane is its number less one.
class UI_VOSTatget : public Component {
    static constexpr int kLanes = 4;

    WIDGET(SceneObject, m_BtnsRoot);
    WIDGET(SceneObject, m_BtnFxRoot);
    WIDGETS(UIWidget, m_BtnsArr, kLanes);
    WIDGETS(TweenAlpha, m_BtnLights, kLanes);
    WIDGETS(SceneObject, m_BtnFXArr, kLanes);
    WIDGET(SceneObject, m_NoteRoot);
    WIDGETS(UI_Dance_ComboLv, m_ComboLabels, 4);
    WIDGET(SceneObject, m_ComboRoot);
    WIDGET(UISprite, m_Tuanzi);
    WIDGET(UISprite, m_Songzi);
    WIDGET(SceneObject, m_ScreenEffectRoot);
    WIDGET(UITexture, m_BtnLine);
    WIDGET(UITexture, m_BtnBGTex);

public:
    float speed = 0.25f; // It is the seconds for each frame of a mascot.

    /// Lays the lanes out by the player's setting.
    void Init();
    void OnShow(Dance::MusicTool::VOSNoteController& controller);
    void OnHide();
    void OnCreateRankFx(Dance::VOSNoteManager& pool);
    SceneObject& NoteRoot() const;

    /// Follows the fingers that hold notes, and tries the new ones. The controller calls it once a frame.
    void OpenNewTouch();

    void SetHitFxShow(i32 num, bool isCrit);
    void SetPressFxShow(i32 num, bool isCrit, bool isClose);
    void SetRankEffectShow(i32 num, eNoteJudgeLevel level);
    void ChangeLevel(i32 level);

    void Update() override;

private:
    struct LaneEffects {
        std::array<Ref<SceneObject>, 2> m_hits, m_presses; // The second of each is for critical notes.
        std::array<Ref<SceneObject>, 5> m_ranks;
    };
    /// A finger that holds a hold or a slide.
    struct Grip {
        int m_finger;
        std::string m_head;
        i32 m_lane; // It was on this lane in the last frame.
    };

    void LayOutButton(int num);
    bool DoTouch(Grip& grip, const FrameTouch* touch);
    void OnShowTimeState(bool isShowTime);
    void OnAnimationPlay(bool isShow, bool isEnd);
    void OnComboChange(u32 combo, float comboRate);
    void OnComboStop();
    void PlayMascots(float seconds);
    Task<> FlipMascots(float seconds);
    void ShowMascotFrame(i32 frame);

    Lifetime m_listening, m_flipping;
    Ref<Dance::MusicTool::VOSNoteController> m_noteCtrl; // It is set while the widget is shown.
    std::vector<Grip> m_grips;
    std::map<i32, LaneEffects> m_effects;
    std::array<Ref<SceneObject>, 3> m_screenComboFxs;
    ImageSlot m_linePicture, m_bgPicture;
    Ref<UI_Dance_ComboLv> m_curComboLabel;
    u32 m_curCombo = 0;
    float m_curComboRate = 1;
    bool m_areMascotsPlaying = false;
};

} // namespace Modules::UI
