/*
 * Reads the lane chart, checks it, and hands out copies of its notes for scoring or play. Decode
 * returns a chart that cannot be changed, so callers who need to alter notes take them from
 * GetScoreNotes or Clone. Neither kind of copy carries judge windows.
 */
#include "client/dance/charts/VOSMusicData.h"

#include "client/assets/ChartFile.h"
#include "client/dance/charts/NoteLimits.h"
#include "client/protocol/wire/NetWriteBuffer.h"

namespace Dance::MusicTool {

VOSNote VOSNote::Clone() const
{
    VOSNote copy = *this;
    // The judge windows belong to one use of the note, so a copy starts with none.
    copy.RangeList = {};
    return copy;
}

void VOSNote::Encode(NetWriteBuffer& buffer) const
{
    // The order and width of these fields are the message format, so a change here must be matched
    // by the reader.
    buffer.PutInt(Beat);
    buffer.PutInt(Note);
    buffer.PutByte(static_cast<u8>(Channel));
    buffer.PutByte(static_cast<u8>(SendType));
    buffer.PutByte(static_cast<u8>(NoteType));
    buffer.PutString(startNote);
}

Shared<const VOSMusicData> VOSMusicData::Decode(const AssetSource& source)
{
    const Shared<VOSMusicData> chart = ChartFile::Read<VOSMusicData>(source);
    for (std::vector<VOSNote>* notes : {&chart->EasyVOSNotes, &chart->NormalVOSNotes, &chart->HardVOSNotes})
        ChartFile::KeepPlayable(source, "lane notes", *notes, [](const VOSNote& note) {
            // An enum value from the file may be a number without a name, and NameOf is empty for
            // it. The channel None is refused as well.
            return ChartFile::IsSpan(note.Beat, note.Note, note.Duration) && note.Channel >= eVOSChannel::A &&
                   note.Channel <= eVOSChannel::Type && !NameOf(note.StartPos).empty() &&
                   !NameOf(note.doubleOtherChannel).empty();
        });
    return chart;
}

std::vector<VOSNote> VOSMusicData::GetScoreNotes(i32 difficulty) const
{
    std::vector<VOSNote> notes;
    for (const VOSNote& note : difficulty == 3 ? HardVOSNotes : difficulty == 2 ? NormalVOSNotes : EasyVOSNotes) {
        // The middle parts of a hold, and the marks between the start and end of a stretch, carry
        // the type None.
        const bool isFiller = (note.Type == eVOSNoteType::长键 && note.longNoteType == eVOSLongType::None) ||
                              (note.Channel == eVOSChannel::Type && note.typeNoteType == eVOSTypeNote::None);
        if (!isFiller)
            notes.push_back(note.Clone());
    }
    return notes;
}

Shared<VOSMusicData> VOSMusicData::Clone() const
{
    const Shared<VOSMusicData> copy = MakeShared<VOSMusicData>(*this);
    for (std::vector<VOSNote>* notes : {&copy->EasyVOSNotes, &copy->NormalVOSNotes, &copy->HardVOSNotes}) {
        std::ranges::transform(*notes, notes->begin(), &VOSNote::Clone);
        // Type is the highest channel, so a mark comes before the lane notes of the same quarter.
        // Notes that tie fully keep their chart order.
        std::ranges::stable_sort(*notes, VOSNoteComparer());
    }
    return copy;
}

} // namespace Dance::MusicTool
