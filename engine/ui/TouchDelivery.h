#pragma once
#include "engine/base/Types.h"

/// What the toolkit's input code calls during the input phase. Everybody else posts events through UITouches.
namespace engine::touch {

// These deliver to the widgets at once.
void PressAt(int id, const Vec2& position);
void MoveTo(int id, const Vec2& position);
void ReleaseAt(int id, const Vec2& position);

// These feed the list of Touches.
enum class Change : u8 { Down, Move, Up, Lost };
void Record(Change change, int id, const Vec2& position);
void RecordWheel(float delta);
void PublishFrame();

} // namespace engine::touch
