/*
 * Fills a lane note from its chart data; each override first lets the base store the data and
 * clear the hit state, then dresses its own sprite.
 */
#include "client/dance/drums/TaikoNotes.h"

namespace Modules::UI {

COMPONENT(UI_TaikoNote_Single)
COMPONENT(UI_TaikoNote_Slider)
COMPONENT(UI_TaikoNote_Long)

void UI_TaikoNoteBase::InitData(const Dance::MusicTool::TaikoNote& note)
{
    noteData = note;
    // A note set up again must not keep its earlier ticks.
    HitNumb = 0;
    IsHit = false;
}

void UI_TaikoNote_Single::InitData(const Dance::MusicTool::TaikoNote& note)
{
    UI_TaikoNoteBase::InitData(note);
    spNote->SetSprite(std::string(note.direction == eTaikoDirection::Left ? leftSpName : rightSpName));
}

void UI_TaikoNote_Long::InitData(const Dance::MusicTool::TaikoNote& note)
{
    UI_TaikoNoteBase::InitData(note);
    spHitScope->SetWidth(static_cast<int>(note.longNoteLenght));
}

} // namespace Modules::UI
