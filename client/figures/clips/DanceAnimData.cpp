/*
 * Reads a dance clip's timing, refuses data that can't be played and puts the key beats in order;
 * it can also lay out even key beats.
 */
#include "client/figures/clips/DanceAnimData.h"

#include "client/assets/ChartFile.h"

namespace Dance::DanceAnim {

/* static */ Shared<const DanceAnimData> DanceAnimData::Decode(const AssetSource& source)
{
    const Shared<DanceAnimData> data = MusicTool::ChartFile::Read<DanceAnimData>(source);
    if (data->AnimName.empty() || data->BeatCount < 0 || data->FrameCount < 1)
        throw std::runtime_error(Format("wanted a clip's name, beats and frames, found \"{0}\", {1} and {2}", data->AnimName,
            data->BeatCount, data->FrameCount));
    MusicTool::ChartFile::KeepPlayable(source, "key beats", data->KeyBeatFrames,
        [&](const KeyBeatFrame& key) { return key.Beat >= 0 && key.Frame >= 0 && key.Frame <= data->FrameCount; });
    return MakeShared<DanceAnimData>(data->Clone());
}

DanceAnimData DanceAnimData::Clone() const
{
    DanceAnimData copy = *this;
    // Keys on the same beat keep their order from the file.
    std::ranges::stable_sort(copy.KeyBeatFrames, {}, &KeyBeatFrame::Beat);
    return copy;
}

void DanceAnimData::AutoKeyBeat()
{
    if (BeatCount < 1 || FrameCount < 1 || AnimName.empty())
        return;
    const float framesPerBeat = static_cast<float>(FrameCount) / static_cast<float>(BeatCount);
    KeyBeatFrames.clear();
    // With 100 frames and 8 beats, beat 1 falls on frame 12, beat 3 on 37 and beat 8 on 100. The
    // cap keeps a rounding error from passing the clip's end.
    for (i32 beat = 1; beat <= BeatCount; ++beat)
        KeyBeatFrames.push_back({beat, std::min(static_cast<i32>(framesPerBeat * static_cast<float>(beat)), FrameCount)});
}

} // namespace Dance::DanceAnim
