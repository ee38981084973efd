/*
 * Runs a drum game on a lane in time with the background music channel. Load fetches the chart,
 * the judge effects and the foot glow; BeginGame, which needs a successful Load, turns the chart's
 * notes into times in seconds. Update then shows, moves and expires notes by the music's time,
 * while CheckHit judges the first note that is still open. Results pass through Score to the soul
 * and the combo, and reach the display and the foot glow as broadcasts.
 */
#include "client/dance/drums/DanceTaikoController.h"

#include "client/assets/AssetHelp.h"
#include "client/assets/EffectNameDefine.h"
#include "client/config/SystemConfigTable.h"
#include "client/config/dance/MusicTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/charts/ChartAssetItems.h"
#include "client/dance/charts/ComboRatio.h"
#include "client/dance/dancers/FootEffectController.h"
#include "client/dance/drums/TaikoNotes.h"
#include "client/dance/notes/PressTime.h"
#include "client/dance/round/RoundEvents.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/scene/RoomBase.h"
#include "client/settings/ClientSetting.h"
#include "client/sound/AudioManager.h"
#include "engine/base/Text.h"
#include "engine/sound/Sound.h"

namespace Dance {

namespace {

// The judge level serves as the index here and in m_rankCtrlDic, so the order must match the
// values of eNoteJudgeLevel.
constexpr std::string_view kDrumJudgeEffects[] = {EffectNameDefine::UI_BubbleNote_Miss, EffectNameDefine::UI_BubbleNote_Bad,
    EffectNameDefine::UI_BubbleNote_Cool, EffectNameDefine::UI_BubbleNote_Great, EffectNameDefine::UI_BubbleNote_Perfect};

/// The bounds are fractions of the judge window. Positive ones are early.
constexpr MusicTool::NoteJudgeRange kDrumJudgeRanges[] = {
    {-1, -0.7f, eNoteJudgeLevel::Bad},
    {-0.7f, -0.5f, eNoteJudgeLevel::Cool},
    {-0.5f, -0.3f, eNoteJudgeLevel::Great},
    {-0.3f, 0.25f, eNoteJudgeLevel::Perfect},
    {0.25f, 0.5f, eNoteJudgeLevel::Great},
    {0.5f, 0.7f, eNoteJudgeLevel::Cool},
    {0.7f, 0.9f, eNoteJudgeLevel::Bad},
    {0.9f, 1, eNoteJudgeLevel::Miss},
};

// The ids run on from kDrums without a gap, so kBadRatio is kDrums + 6. Inserting an entry would
// shift the later ones to other rows of the table.
enum DrumSetting : u32 {
    kSingleSoul = SystemSetting::kDrums,
    kSliderSoul,
    kLongSoul,
    kPerfectRatio,
    kGreatRatio,
    kCoolRatio,
    kBadRatio
};

/// A setting that is missing or not a number counts as 0.
i32 ValueOf(DrumSetting id)
{
    const Row<Item_t_system_config> row = Config_t_system_config::Singleton().GetConfig(id);
    return row ? ParseOrZero<i32>(row->f_value) : 0;
}

} // namespace

DanceTaikoController::DanceTaikoController(u32 musicID, i32 difficulty, SceneObject& judgeEffRoot)
    : m_musicID(musicID), m_difficulty(difficulty), m_judgeEffRoot(&judgeEffRoot)
{}

DanceTaikoController::~DanceTaikoController() = default;

Task<bool> DanceTaikoController::Load()
{
    const Row<Item_t_music> song = Config_t_music::Singleton().GetConfigById(m_musicID);
    if (!song)
        co_return false;
    const MusicDataAssetItem& chart = m_loads.Add(New<MusicDataAssetItem>(ChartName(song->f_NodeFile)));
    for (const std::string_view name : kDrumJudgeEffects)
        m_loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_UI_Dance, name));
    // Started before the foot effects are awaited, so that both can load side by side.
    m_loads.Start();
    // Outside a room there is no root for the glow, and the game goes on without it.
    if (const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom()) {
        m_footEffCtrl = New<FootEffectController>(room->RoomRoot());
        co_await m_footEffCtrl->Init(eDanceGameMode::RoomDanceTaiko);
    }
    co_await m_loads.Ended();
    // Only the chart decides about success, and a difficulty without notes counts as a failure.
    // IsFailed is asked first, because the second test reads the loaded data.
    if (chart.IsFailed() || chart.AssetData()->TrackNotes(m_difficulty).empty())
        co_return false;
    m_musicData = chart.AssetData();
    for (std::size_t level = 0; level < m_rankCtrlDic.size(); ++level) {
        // Showing and hiding sets each slot up in advance, so that a judgement later needs just a
        // Restart.
        m_rankCtrlDic[level].Show(EffectAssetHelp::Subfolder_UI_Dance, kDrumJudgeEffects[level], *m_judgeEffRoot,
            {.m_scale = Vec3(0.5f), .m_seconds = 1});
        m_rankCtrlDic[level].Hide();
    }
    co_return true;
}

void DanceTaikoController::BeginGame(const Lane& lane)
{
    // The kinds are the numbers of the note types, and ShowNextNote takes copies by the same
    // numbers.
    m_pool.AddKind(static_cast<int>(eTaikoNoteType::Single), lane.m_single, lane.m_noteRoot);
    m_pool.AddKind(static_cast<int>(eTaikoNoteType::Slider), lane.m_slider, lane.m_noteRoot);
    m_pool.AddKind(static_cast<int>(eTaikoNoteType::Long), lane.m_long, lane.m_noteRoot);
    m_isPlaying = true;
    m_beginPos = lane.m_beginPos.LocalPosition();
    m_oneBeatTime = m_musicData->BeatSeconds();
    // A note covers the way from the start to the judge position in leatBeat beats. If that were 4
    // and the way 600 units, a beat would be 150 units long.
    m_oneBeatLenght = glm::distance(m_beginPos, lane.m_judgePos.LocalPosition()) / leatBeat;
    const float musicBeginTime =
        static_cast<float>(m_musicData->FirstBeatTime + ClientSetting::Singleton().BubbleOffsetTime()) / 1000;
    if (musicBeginTime < 0)
        Log::Warning("Taiko MusicBeginTime: {0}", musicBeginTime);

    for (const MusicTool::TrackNote& source : m_musicData->TrackNotes(m_difficulty)) {
        MusicTool::TaikoNote& note = m_noteDataList.emplace_back(source);
        // Beats count from 1, and noteIndex divides a beat into oneBeatNote parts. With a start at
        // 1 s and 0.5 s a beat, a note halfway through beat 3 is due at 1 + 0.5 * (0.5 + 2) = 2.25
        // s.
        note.judgeTime = musicBeginTime +
                         m_oneBeatTime * (static_cast<float>(note.noteIndex) / oneBeatNote + static_cast<float>(note.beat - 1));
        note.displayTime = note.judgeTime - m_oneBeatTime * leatBeat;
        note.endJudgeTime = note.judgeTime + SecondsOf(judgeBackPixel);
        // A long note stays open for its whole duration instead of the late window. At 0.5 s a
        // beat, a duration of twice oneBeatNote gives a continueTime of 1 s.
        if (note.noteType == eTaikoNoteType::Long) {
            const float beats = static_cast<float>(note.duration) / oneBeatNote;
            note.longNoteLenght = beats * m_oneBeatLenght;
            note.continueTime = beats * m_oneBeatTime;
            note.endJudgeTime = note.judgeTime + note.continueTime;
        }
        note.hideTime = note.judgeTime + note.continueTime + SecondsOf(hidePixel);
    }
}

// ---- The lane

void DanceTaikoController::Update()
{
    // The lane follows the time of the music, so it stands still while the music does not play.
    if (const Ref<AudioSource> music = AudioManager::GetAudioSource(eAudioChannel::BGM);
        m_isPlaying && music && music->IsPlaying())
        StepTo(AudioManager::GetAudioTime(eAudioChannel::BGM));
}

void DanceTaikoController::StepTo(float musicTime)
{
    m_nowMusicTime = musicTime;
    ShowNextNote();
    for (const Ref<NoteUI>& note : m_noteUIList) {
        // The place is computed anew from the music time instead of being added up, so uneven
        // frames cause no drift. At 0.5 s a beat, a note shown 0.25 s ago has moved half a beat's
        // length to the left.
        const float travelled = (m_nowMusicTime - note->noteData->displayTime) / m_oneBeatTime * m_oneBeatLenght;
        note->Object().SetLocalPosition(m_beginPos - Vec3(travelled, 0, 0));
        // The exchange closes the note when its time is over, so CheckHit passes it by and a miss
        // is counted once. A long note with at least one tick is closed without a miss.
        if (m_nowMusicTime >= note->noteData->endJudgeTime && !std::exchange(note->IsHit, true) && note->HitNumb == 0) {
            BreakCombo();
            ShowJudgeEffect(eNoteJudgeLevel::Miss);
        }
    }
    // Removal waits until the loop is done, because RemoveNote erases from the list that it walks.
    // One note goes per step; others that are over follow in later steps.
    const auto isOver = [this](const Ref<NoteUI>& note) { return m_nowMusicTime >= note->noteData->hideTime; };
    if (const auto over = std::ranges::find_if(m_noteUIList, isOver); over != m_noteUIList.end())
        RemoveNote(**over);
}

void DanceTaikoController::ShowNextNote()
{
    // Only the next note is looked at, so the chart must list its notes by time: a late one would
    // hold back those behind it. At most one note appears per step.
    if (m_nowNoteIndex == m_noteDataList.size() || m_nowMusicTime < m_noteDataList[m_nowNoteIndex].displayTime)
        return;
    const MusicTool::TaikoNote& note = m_noteDataList[m_nowNoteIndex++];
    m_noteUIList.emplace_back(m_pool.Take(static_cast<int>(note.noteType))->Get<NoteUI>())->InitData(note);
}

void DanceTaikoController::RemoveNote(NoteUI& note)
{
    std::erase_if(m_noteUIList, [&](const Ref<NoteUI>& other) { return other.Get() == &note; });
    m_pool.Give(&note.Object());
}

// ---- Judging

bool DanceTaikoController::CheckHit(eTaikoDirection direction, bool isSlider)
{
    // Just the first open note can be hit; a press meant for the one behind it is measured against
    // this one.
    const auto first = std::ranges::find_if(m_noteUIList, [](const Ref<NoteUI>& note) { return !note->IsHit; });
    if (first == m_noteUIList.end())
        return false;
    NoteUI& note = **first;
    // Long notes ignore the direction but refuse slides.
    if (note.NoteType() == eTaikoNoteType::Long)
        return !isSlider && TickLongNote(note);
    // A press of the wrong kind or direction, or outside the window, leaves the note open and the
    // combo untouched.
    if (isSlider != (note.NoteType() == eTaikoNoteType::Slider) || note.noteData->direction != direction ||
        !CheckIsInNoteRound(AtPress(m_nowMusicTime), note.noteData->judgeTime))
        return false;
    const eNoteJudgeLevel level = GetJudgeLevel(AtPress(m_nowMusicTime), note.noteData->judgeTime);
    // The earliest part of the window is judged a miss: it breaks the combo and uses the note up,
    // though the press returns false.
    Score(note.NoteType(), level);
    ShowJudgeEffect(level);
    RemoveNote(note);
    return level != eNoteJudgeLevel::Miss;
}

bool DanceTaikoController::TickLongNote(NoteUI& note)
{
    const float time = AtPress(m_nowMusicTime);
    // Ticks must lie more than longHitInterval apart, so fast drumming gains nothing beyond that
    // rate.
    if (!CheckIsInLongRound(time, *note.noteData) || time <= m_lastHitTime + longHitInterval)
        return false;
    // A count above 0 also keeps StepTo from calling the note a miss when it ends.
    ++note.HitNumb;
    m_lastHitTime = time;
    Score(eTaikoNoteType::Long, eNoteJudgeLevel::Cool);
    return true;
}

bool DanceTaikoController::CheckIsInNoteRound(float now, float judgeTime) const
{
    // The early bound belongs to the window, the late one does not.
    return judgeTime - SecondsOf(judgeFrontPixel) <= now && now < judgeTime + SecondsOf(judgeBackPixel);
}

/* static */ bool DanceTaikoController::CheckIsInLongRound(float now, const MusicTool::TaikoNote& note)
{
    return note.judgeTime <= now && now <= note.endJudgeTime;
}

eNoteJudgeLevel DanceTaikoController::GetJudgeLevel(float now, float judgeTime) const
{
    // Early and late presses are scaled by their own windows, to 1 at the early edge and towards
    // -1 at the late one. Half the early window gives 0.5, which is Cool; half the late window
    // gives -0.5, which is Great, as a range includes its start but not its end. An offset of
    // exactly 1 fits no range and falls through to Miss.
    const float offset = (judgeTime - now) / SecondsOf(now <= judgeTime ? judgeFrontPixel : judgeBackPixel);
    for (const MusicTool::NoteJudgeRange& range : kDrumJudgeRanges)
        if (range.StartBeat <= offset && offset < range.EndBeat)
            return range.RangeRank;
    return eNoteJudgeLevel::Miss;
}

void DanceTaikoController::ShowJudgeEffect(eNoteJudgeLevel level)
{
    // The other words are hidden first, so that a quick second judgement does not overlap the one
    // before.
    for (EffectSlot& effect : m_rankCtrlDic)
        effect.Hide();
    m_rankCtrlDic[static_cast<std::size_t>(level)].Restart();
}

// ---- Soul and combo

/* static */ i32 DanceTaikoController::getComboRatio(u32 combo)
{
    return static_cast<i32>(MusicTool::NoteComboRatio(Config_t_system_config::Singleton().TaikoComboRank(), combo));
}

/* static */ i32 DanceTaikoController::GetNoteBaseSoul(eTaikoNoteType noteType)
{
    return ValueOf(noteType == eTaikoNoteType::Single   ? kSingleSoul
                   : noteType == eTaikoNoteType::Slider ? kSliderSoul
                                                        : kLongSoul);
}

/* static */ i32 DanceTaikoController::GetNoteJudgeRatio(eNoteJudgeLevel level)
{
    switch (level) {
    case eNoteJudgeLevel::Perfect: return ValueOf(kPerfectRatio);
    case eNoteJudgeLevel::Great: return ValueOf(kGreatRatio);
    case eNoteJudgeLevel::Cool: return ValueOf(kCoolRatio);
    case eNoteJudgeLevel::Bad: return ValueOf(kBadRatio);
    default: return 0;
    }
}

void DanceTaikoController::Score(eTaikoNoteType noteType, eNoteJudgeLevel level)
{
    if (level == eNoteJudgeLevel::Miss)
        return BreakCombo();
    const bool isTick = noteType == eTaikoNoteType::Long;
    // The combo rises before the soul is computed, so a hit already earns the ratio of the combo
    // that it reaches. Ticks of a long note leave the combo alone.
    if (!isTick)
        RaiseCombo();
    // Both ratios are percentages, hence the division by 10,000: a base of 200 at a combo ratio of
    // 120 and a judge ratio of 80 adds 192. The product is 64 bits wide, as three settings
    // multiplied may not fit into 32. A tick counts in full, whatever level it is given.
    const i64 product =
        i64{GetNoteBaseSoul(noteType)} * getComboRatio(m_currentCombo) * (isTick ? 100 : GetNoteJudgeRatio(level));
    m_currentSoul += static_cast<i32>(product / 10'000);
    Messenger::Broadcast(RefreshTaikoSoulValue, m_currentSoul);
}

void DanceTaikoController::RaiseCombo()
{
    ++m_currentCombo;
    const auto& ranks = Config_t_system_config::Singleton().TaikoComboRank();
    // The level is the index of the first rank whose bound the combo has not passed, so the ranks
    // must ascend. With bounds 10 and 20, a combo of 10 is level 0, 11 is level 1, and 21 is level
    // 2, one past the last rank.
    const auto next = std::ranges::find_if(ranks, [this](const auto& rank) { return rank.combo >= m_currentCombo; });
    if (const auto level = static_cast<i32>(next - ranks.begin()); std::exchange(m_currentComboLevel, level) != level) {
        Messenger::Broadcast(MessengerEventDef::BubbleModelChangeComboLvl, level);
        // FootEffectController answers this broadcast, and ignores level 0. Without an own figure
        // in the room there are no feet to light.
        if (const Room::RoomPlayer* self = AppInterface::GetRoomModule().GetRoomPlayer())
            Messenger::Broadcast(MessengerEventDef::ShowCharacterFootEff, ClientPlayer::Singleton().RoleID(),
                static_cast<u8>(level), &self->player->FootTrans());
    }
    Messenger::Broadcast(
        MessengerEventDef::BubbleModeComboAdd, m_currentCombo, static_cast<float>(getComboRatio(m_currentCombo)) / 100);
}

void DanceTaikoController::BreakCombo()
{
    // Misses in a row have no combo left to end, so only the first of them is broadcast.
    if (std::exchange(m_currentCombo, 0) == 0)
        return;
    Messenger::Broadcast(MessengerEventDef::BubbleModelChangeComboLvl, m_currentComboLevel);
    Messenger::Broadcast(MessengerEventDef::BubbleModeComboStop);
    Messenger::Broadcast(MessengerEventDef::HideCharacterFootEff, ClientPlayer::Singleton().RoleID());
}

} // namespace Dance
