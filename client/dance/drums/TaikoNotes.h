#pragma once
#include "client/dance/charts/Notes.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// A note on the drum game's lane.
class UI_TaikoNoteBase : public Component {
public:
    static constexpr std::string_view leftSpName = "sp_left", rightSpName = "sp_right";

    i32 HitNumb = 0; // This counts the ticks of a long note.
    bool IsHit = false; // The note's end has passed, so it can no longer be hit.
    std::optional<Dance::MusicTool::TaikoNote> noteData;

    eTaikoNoteType NoteType() const { return noteData->noteType; }
    virtual void InitData(const Dance::MusicTool::TaikoNote& note);
};

class UI_TaikoNote_Single : public UI_TaikoNoteBase {
    WIDGET(UISprite, spNote);

public:
    void InitData(const Dance::MusicTool::TaikoNote& note) override;
};

class UI_TaikoNote_Slider : public UI_TaikoNote_Single {};

class UI_TaikoNote_Long : public UI_TaikoNoteBase {
    WIDGET(UISprite, spHitScope);

public:
    void InitData(const Dance::MusicTool::TaikoNote& note) override;
};

} // namespace Modules::UI
