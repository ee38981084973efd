/*
 * Moves a cursor in time with a playing song and judges one press per bar, to check a chart's
 * first beat and tempo. Init takes the timing from the chart and must come before the rest; Update
 * then moves the cursor and the mark that OnPress judges against. Times are in seconds of the
 * song's position.
 */
#include "client/dance/tools/BeatAdjust.h"

#include "client/assets/AssetHelp.h"
#include "client/dance/charts/MusicData.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "engine/sound/Sound.h"

namespace Dance::MusicTool::Editor {

namespace {

// The cursor covers frame_width in one bar. It starts at 50 on the beat, reaches 100 after a
// quarter of the bar, jumps to -100, and is back at 50 when the bar ends: -100 + 0.75 * 200.
constexpr float frame_width = 200, perfect_Position = 50, min_position = -100;

struct RankSprite {
    std::string_view m_name;
    int m_width, m_height;
};
// Indexed by the value of eNoteJudgeLevel, so the order has to follow that enum.
constexpr std::array<RankSprite, 5> kRankSprites{{{"sp_rank_miss", 103, 47}, {"sp_rank_bad", 110, 53}, {"sp_rank_cool", 124, 55},
    {"sp_rank_great", 171, 57}, {"sp_rank_perfect", 221, 61}}};

} // namespace

COMPONENT(BeatAdjust)

void BeatAdjust::Init(const MusicData& chart, AudioSource& audioSource)
{
    m_musicSource = &audioSource;
    m_startTime = static_cast<float>(chart.FirstBeatTime) / 1000;
    m_beatDuration = chart.BeatSeconds();
    m_duration = 4 * m_beatDuration;
    Reset();
    AudioManager::Init();
    AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Effect, AudioDefine::Effect_SingleNote_Normal);
}

void BeatAdjust::Reset()
{
    trs_cursor->SetLocalPosition({perfect_Position, 0, 0});
    m_isHit = false;
    m_presses = 0;
    m_meanOffset = 0;
    lbl_offset->SetText("");
    // The first mark is one bar after the first beat.
    m_hitPerfectTime = m_startTime + m_duration;
    sp_rank->Object().Need<TweenAlpha>().m_onFinished.Set([](UITweener* fade) { fade->Object().SetActive(false); });
}

bool BeatAdjust::IsPlaying() const { return m_musicSource && m_musicSource->IsPlaying() && m_duration > 0; }

void BeatAdjust::Update()
{
    if (!IsPlaying())
        return;
    const auto time = static_cast<float>(m_musicSource->Position());
    if (time >= m_startTime) {
        const float part = std::fmod(time - m_startTime, m_duration) / m_duration;
        const float x = part <= 0.25f ? perfect_Position + part * frame_width : min_position + (part - 0.25f) * frame_width;
        trs_cursor->SetLocalPosition({x, 0, 0});
    }
    // The mark moves on only when the latest allowed press has passed, which also permits a new
    // press. The bound is in beats, hence the factor.
    if (time >= m_hitPerfectTime + JudgeWindows::kDefaultBounds.back() * m_beatDuration) {
        m_isHit = false;
        m_hitPerfectTime += m_duration;
    }
}

void BeatAdjust::OnPress(bool isDown)
{
    // The exchange comes last, so a release or a press while nothing plays does not use up the
    // bar's one press.
    if (!isDown || !IsPlaying() || std::exchange(m_isHit, true))
        return;
    const JudgeWindows windows = JudgeWindows::Make(JudgeWindows::kDefaultBounds).At(0, m_beatDuration);
    const float time = static_cast<float>(m_musicSource->Position()), error = time - m_hitPerfectTime;
    ShowLevel(error > windows.StartTime() ? windows.Judge(error) : eNoteJudgeLevel::Miss);
    ShowOffset(time);
    AudioManager::PlayAudio(AudioDefine::Effect_SingleNote_Normal, eAudioChannel::Sound_UI);
}

void BeatAdjust::ShowOffset(float time)
{
    // The signed distance to the nearest beat, at most half a beat. With a start of 1 s and beats
    // of 0.5 s, a press at 2.4 s gives -0.1, which is early.
    const float offset = std::remainder(time - m_startTime, m_beatDuration);
    // Measured from the mean, so that presses halfway between two beats do not cancel each other.
    m_meanOffset += std::remainder(time - m_startTime - m_meanOffset, m_beatDuration) / static_cast<float>(++m_presses);
    // A first beat before the song's start is shown one beat later: -0.1 s becomes 0.4 s. The mean
    // itself is not changed.
    const float firstBeat = m_startTime + m_meanOffset, shown = firstBeat < 0 ? firstBeat + m_beatDuration : firstBeat;
    lbl_offset->SetText(Format("{0} ms {1}. First beat: {2} ms", std::lround(std::abs(offset) * 1000),
        offset < 0 ? "early" : "late", std::lround(shown * 1000)));
}

void BeatAdjust::ShowLevel(eNoteJudgeLevel level)
{
    const RankSprite& sprite = kRankSprites.at(static_cast<std::size_t>(level));
    sp_rank->SetSprite(sprite.m_name);
    sp_rank->SetSize(sprite.m_width, sprite.m_height);
    // The end of the fade hides the sprite, so it is switched on again before the fade restarts.
    sp_rank->Object().SetActive(true);
    TweenAlpha& tweenRank = sp_rank->Object().Need<TweenAlpha>();
    tweenRank.ResetToBeginning();
    tweenRank.PlayForward();
}

} // namespace Dance::MusicTool::Editor
