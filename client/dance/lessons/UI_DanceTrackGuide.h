#pragma once
#include "client/dance/track/TrackButtons.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

class GuidTrackDanceNoteCtrl;

/// The play surface of the track lesson. It steps the practice track and hands it the player's touches.
class UI_DanceTrackGuide : public QVNormalWnd {
    WIDGET(SceneObject, NoteRoot);
    WIDGET(SceneObject, JudgeEffRoot);
    WIDGET(SceneObject, btnLeft);
    WIDGET(SceneObject, btnRight);
    WIDGET(SceneObject, litLeft);
    WIDGET(SceneObject, litRight);
    WIDGET(SceneObject, templateSingleNote);
    WIDGET(SceneObject, templateLongNote);
    WIDGET(SceneObject, templateSliderNote);

public:
    UI_DanceTrackGuide();
    ~UI_DanceTrackGuide() override;

    GuidTrackDanceNoteCtrl* TrackCtrl() const { return m_guidNoteCtrl.get(); } // It is null while the window is hidden.

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void LateUpdate() override;

private:
    void OnRefreshNoteRootPos(Vec3 offset);

    Own<GuidTrackDanceNoteCtrl> m_guidNoteCtrl;
    TrackButtons m_buttons;
};

} // namespace Modules::UI
