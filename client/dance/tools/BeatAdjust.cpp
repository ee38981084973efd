#include "client/dance/tools/BeatAdjust.h"

#include "client/dance/charts/MusicData.h"
#include "client/guide/audio/AudioDefine.h"
#include "client/guide/audio/AudioManager.h"
#include "engine/sound/Sound.h"

namespace Dance::MusicTool::Editor {

namespace {

constexpr float frame_width = 200, perfect_Position = 50, min_position = -100;

struct RankSprite {
    std::string_view m_name;
    int m_width, m_height;
};
constexpr std::array<RankSprite, 5> kRankSprites{{{"sp_rank_miss", 103, 47}, {"sp_rank_bad", 110, 53}, {"sp_rank_cool", 124, 55},
    {"sp_rank_great", 171, 57}, {"sp_rank_perfect", 221, 61}}};

} // namespace

COMPONENT(BeatAdjust)

void BeatAdjust::Init(const MusicData& chart, AudioSource& audioSource)
{
    musicSource = &audioSource;
    startTime = static_cast<float>(chart.FirstBeatTime) / 1000;
    beatDuration = chart.BeatSeconds();
    duration = 4 * beatDuration;
    Reset();
    AudioManager::Init();
    AudioManager::PreLoadAudio("Effect@", AudioDefine::Effect_SingleNote_Normal);
}

void BeatAdjust::Reset()
{
    trs_cursor->SetLocalPosition({perfect_Position, 0, 0});
    isHit = false;
    m_presses = 0;
    m_meanOffset = 0;
    lbl_offset->SetText("");
    hitPerfectTime = startTime + duration;
    sp_rank->Object().Need<TweenAlpha>().m_onFinished.Set([](UITweener* fade) { fade->Object().SetActive(false); });
}

bool BeatAdjust::IsPlaying() const { return musicSource && musicSource->IsPlaying() && duration > 0; }

void BeatAdjust::Update()
{
    if (!IsPlaying())
        return;
    const auto time = static_cast<float>(musicSource->Position());
    if (time >= startTime) {
        const float part = std::fmod(time - startTime, duration) / duration;
        const float x = part <= 0.25f ? perfect_Position + part * frame_width : min_position + (part - 0.25f) * frame_width;
        trs_cursor->SetLocalPosition({x, 0, 0});
    }
    if (time >= hitPerfectTime + JudgeWindows::kDefaultBounds.back() * beatDuration) {
        isHit = false;
        hitPerfectTime += duration;
    }
}

void BeatAdjust::OnPress(bool isDown)
{
    if (!isDown || !IsPlaying() || std::exchange(isHit, true))
        return;
    const JudgeWindows windows = JudgeWindows::Make(JudgeWindows::kDefaultBounds).At(0, beatDuration);
    const float time = static_cast<float>(musicSource->Position()), error = time - hitPerfectTime;
    ShowLevel(error > windows.StartTime() ? windows.Judge(error) : eNoteJudgeLevel::Miss);
    ShowOffset(time);
    AudioManager::PlayAudio(AudioDefine::Effect_SingleNote_Normal, eAudioChannel::Sound_UI);
}

void BeatAdjust::ShowOffset(float time)
{
    const float offset = std::remainder(time - startTime, beatDuration);
    // Measured from the mean, so that presses halfway between two beats do not cancel each other.
    m_meanOffset += std::remainder(time - startTime - m_meanOffset, beatDuration) / static_cast<float>(++m_presses);
    const float firstBeat = startTime + m_meanOffset, shown = firstBeat < 0 ? firstBeat + beatDuration : firstBeat;
    lbl_offset->SetText(Format("{0} ms {1}. First beat: {2} ms", std::lround(std::abs(offset) * 1000),
        offset < 0 ? "early" : "late", std::lround(shown * 1000)));
}

void BeatAdjust::ShowLevel(eNoteJudgeLevel level)
{
    const RankSprite& sprite = kRankSprites.at(static_cast<std::size_t>(level));
    sp_rank->SetSprite(sprite.m_name);
    sp_rank->SetSize(sprite.m_width, sprite.m_height);
    sp_rank->Object().SetActive(true);
    TweenAlpha& tweenRank = sp_rank->Object().Need<TweenAlpha>();
    tweenRank.ResetToBeginning();
    tweenRank.PlayForward();
}

} // namespace Dance::MusicTool::Editor
