/*
 * Writes bubble, track and two-key notes in one common layout, and builds the drum game's notes
 * from track notes.
 */
#include "client/dance/charts/Notes.h"

#include "client/protocol/wire/NetWriteBuffer.h"
#include "engine/base/Random.h"

namespace {

// The channel and type are passed in because the note types name these members differently; each
// must fit in a byte.
void EncodeNote(NetWriteBuffer& buffer, const auto& note, auto channel, auto type)
{
    buffer.PutInt(note.Beat);
    buffer.PutInt(note.NoteIndex);
    buffer.PutInt(note.Duration);
    buffer.PutByte(static_cast<u8>(channel));
    buffer.PutByte(static_cast<u8>(type));
}

} // namespace

void TrackNote::Encode(NetWriteBuffer& buffer) const { EncodeNote(buffer, *this, Channel, NoteType); }

namespace Dance::MusicTool {

void BubbleNote::Encode(NetWriteBuffer& buffer) const { EncodeNote(buffer, *this, Channel, Type); }
void PaPonNote::Encode(NetWriteBuffer& buffer) const { EncodeNote(buffer, *this, KeyChannel, Type); }

TaikoNote::TaikoNote(const TrackNote& note) : beat(note.Beat), noteIndex(note.NoteIndex), duration(note.Duration)
{
    // The type comes first because the side below depends on it.
    noteType = note.IsLong()                               ? eTaikoNoteType::Long
               : note.Channel == eTrackChannelType::Slider ? eTaikoNoteType::Slider
                                                           : eTaikoNoteType::Single;
    // Only a single note for one side keeps the chart's side, and any direction but Left then
    // counts as Right. Long notes, sliders and notes for both sides get a random one.
    const bool hasSide = noteType == eTaikoNoteType::Single && note.Channel != eTrackChannelType::Both;
    const bool isLeft = hasSide ? note.Direction == eTrackDirection::Left : Random::Range(0, 2) == 0;
    direction = isLeft ? eTaikoDirection::Left : eTaikoDirection::Right;
}

} // namespace Dance::MusicTool
