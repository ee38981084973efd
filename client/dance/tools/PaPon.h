#pragma once
#include <deque>

#include "client/dance/charts/Notes.h"
#include "engine/ui/UIControls.h"

// The prototype of a mode with two keys, "pa" and "pon". It shows notes on time, and neither moves nor judges them.

namespace engine {
class AudioSource;
}

namespace Modules::UI {

class UI_PaPonNoteBase : public Component {
public:
    ePaPonKeyType KeyType = ePaPonKeyType::Normal;
    ePaPonKeyChannel Channel = ePaPonKeyChannel::Pa;
    Dance::MusicTool::PaPonNote NoteData;

    virtual void Init();
    void Start() override;
};

class UI_PaPonNormalNote : public UI_PaPonNoteBase {
public:
    void Init() override;
};

class UI_PaPonLongNote : public UI_PaPonNoteBase {
public:
    void Init() override;
};

class UI_PaPonDanceWnd : public Component {
public:
    WIDGET(SceneObject, CenterPos);
    WIDGET(SceneObject, BeginPaPos);
    WIDGET(SceneObject, BeginPonPos);
    WIDGET(SceneObject, NoteRoot);
    WIDGET(UIButton, btnPa);
    WIDGET(UIButton, btnPon);
    WIDGET(SceneObject, m_normalNote);
    WIDGET(SceneObject, m_longNote);

    float paDistance = 0, ponDistance = 0;

    void Start() override;
};

} // namespace Modules::UI

namespace Dance::MusicTool {

struct MusicData;

class PaPonNoteController {
public:
    JudgeWindows RangeList;
    std::vector<Ref<Modules::UI::UI_PaPonNoteBase>> listUINote;

    /// Writes the times into the chart's notes.
    void Init(Modules::UI::UI_PaPonDanceWnd& window, AudioSource& source, MusicData& musicData, i32 difficulty);
    /// Shows one due note at most.
    void Update();

private:
    Ref<Modules::UI::UI_PaPonDanceWnd> m_danceWnd;
    Ref<AudioSource> m_playSource;
    std::deque<PaPonNote> m_noteQueue;
};

} // namespace Dance::MusicTool
