/*
 * Carries each track note from its creation to its score, together with the effects around it.
 * CreateNote queues a widget in m_displayNoteQueue, Step moves it to m_hideNoteQueue when its
 * circle starts, and the front of that second queue is judged by a press, a drag or the passing of
 * time. The verdict is written into the shared TrackNote, and RecycleUINote then broadcasts the
 * note's number for scoring and gives the widget back. The pools and the judge circle come from
 * CreatePoolsNote, so notes may only be created after the callback of LoadAsset.
 */
#include "client/dance/track/TrackUIPools.h"

#include "client/assets/AssetItems.h"
#include "client/assets/EffectNameDefine.h"
#include "client/dance/dancers/UI_Judge_Rank.h"
#include "client/dance/notes/PressTime.h"
#include "client/dance/track/TrackEvents.h"
#include "client/sound/AudioDefine.h"
#include "client/ui/windows/QVUIRoot.h"

namespace Modules::UI {

namespace {

// One pool of effects: the asset's name and folder, and the count handed to the pool as its stock.
// The place of an entry in kTrackStock is also its kind in m_pool.
struct TrackStock {
    std::string_view m_name;
    int m_ahead = 1;
    std::string_view m_folder = EffectAssetHelp::Subfolder_UI_Dance;
};

/// The effects of the pool. Booms and judge words stand in the order of their enumerations.
constexpr TrackStock kTrackStock[] = {
    {"UIFX_GJ_Note_Boom_Blue", 4},
    {"UIFX_GJ_Note_Boom_Gold", 2},
    {"UIFX_GJ_Note_Boom_Green", 2},
    {"UIFX_GJ_Note_Boom_Red", 4},
    {"UIFX_GJ_Note_Quan_Boom"},
    {"UIFX_GJ_Note_Hold_Blue"},
    {"UIFX_GJ_Note_Hold_Yellow"},
    {"UIFX_GJ_Note_Hold_Red"},
    {"UIFX_GJ_Note_Common"},
    {"UIFX_GJ_Note_Common_Color"},
    {"UIFX_GJ_Note_Point"},
    {"UIFX_GJ_Note_Quan", 10},
    {"UIFX_Guangbo", 1, EffectAssetHelp::Subfolder_UI},
    {EffectNameDefine::UI_BubbleNote_Miss, 2},
    {EffectNameDefine::UI_BubbleNote_Bad},
    {EffectNameDefine::UI_BubbleNote_Cool},
    {EffectNameDefine::UI_BubbleNote_Great, 2},
    {EffectNameDefine::UI_BubbleNote_Perfect, 3},
};
// These are positions in kTrackStock, so a new entry there must be matched here. Kinds 0 to 3 are
// the booms and come straight from eTrackBoomType. The five judge words fill 13 to 17, and the
// notes follow the 18 effects from kind 18 on.
enum TrackKind {
    kEndBoom = 4,
    kHoldBlue,
    kHoldYellow,
    kHoldRed,
    kJudgeCircle,
    kCritJudgeCircle,
    kBeginPoint,
    kCritNoteCircle,
    kChangeCombo,
    kFirstTrackRank,
    kFirstTrackNote = std::size(kTrackStock),
};
// Indexed by TrackUINoteType, like m_patterns.
constexpr int kTrackNotesAhead[] = {10, 5, 3};
constexpr float kTrackBoomSeconds = 1.5f, kTrackFlourishSeconds = 2, kTrackRankScale = 0.6f;

// A note for both buttons is yellow whatever its direction. Green is not chosen here, because only
// JudgeNoteDrag uses it.
TrackUIPools::eTrackBoomType BoomOf(const TrackNote& note)
{
    using enum TrackUIPools::eTrackBoomType;
    return note.IsBoth() ? Yellow : note.Direction == eTrackDirection::Right ? Red : Blue;
}

/// Returns the seconds between two counted steps of a held note.
float HoldTickSeconds(const TrackNote& note)
{
    // The length in seconds is shared out over Duration, then multiplied by the units in one step.
    // A note of 2 seconds with a Duration of 8 has units of 0.25 seconds, so an interval of 2
    // would give a step every 0.5 seconds. Duration must not be zero, which CountHoldTick checks.
    return (note.secondJudgeTime - note.JudgeTime) / static_cast<float>(note.Duration) * TrackNote::LongCalculateInterval;
}

void PlaceTrackEffect(const Ref<SceneObject>& effect, const Vec3& worldPos, bool isShown)
{
    // An effect that could not be loaded arrives here as null and is passed over, so callers need
    // no test of their own.
    if (!effect)
        return;
    // The move comes first, so that a pooled effect does not appear where it was last used.
    effect->SetPosition(worldPos);
    effect->SetActive(isShown);
}

} // namespace

TrackUIPools::TrackUIPools(SceneObject& notes, SceneObject& judgeEffects, NotePatterns patterns)
    : m_noteRoot(&notes), m_judgeEffectRoot(&judgeEffects), m_patterns(std::move(patterns))
{}

// Items are added in the order of kTrackStock, and CreatePoolsNote counts on that order to number
// the kinds.
void TrackUIPools::LoadAsset(Callback<> callback)
{
    for (const TrackStock& stock : kTrackStock)
        m_effects.push_back(&m_loads.Add(New<EffectAssetItem>(stock.m_folder, stock.m_name)));
    // The callback is bound to m_life, which Destroy ends, because it uses this object.
    m_loads.Start(m_life([this, callback] {
        // The pools come before the caller's callback, which may start creating notes at once.
        CreatePoolsNote();
        callback();
    }));
}

void TrackUIPools::CreatePoolsNote()
{
    // Judge words hang under their own root and the combo flourish under the parent of the note
    // root. Everything else moves with the notes.
    for (int kind = 0; const EffectAssetItem* effect : m_effects) {
        SceneObject& parent = kind >= kFirstTrackRank ? *m_judgeEffectRoot
                              : kind == kChangeCombo  ? *m_noteRoot->Parent()
                                                      : *m_noteRoot;
        m_pool.AddKind(kind, effect->Prefab(), parent, kTrackStock[kind].m_ahead);
        ++kind;
    }
    // The three patterns take the kinds 18, 19 and 20, which is how CreateNote finds them from the
    // type.
    for (std::size_t type = 0; type < m_patterns.size(); ++type)
        m_pool.AddKind(kFirstTrackNote + static_cast<int>(type), *m_patterns[type], *m_noteRoot, kTrackNotesAhead[type]);

    // The held note rides on the judge circle, so the circle exists even without its effect.
    m_judgeCircleObj = &SceneObject::Create("JudgeCircle", m_noteRoot.Get());
    // It stays hidden until RefreshJudgeCirclePos gives it a place.
    m_judgeCircleObj->SetActive(false);
    // Both circles are taken once and kept. They become children of the judge circle, so moving
    // that one object moves them too.
    const Ref<SceneObject> plainCircle = m_pool.Take(kJudgeCircle);
    m_critJudgeObj = m_pool.Take(kCritJudgeCircle);
    for (const Ref<SceneObject>& circle : {plainCircle, m_critJudgeObj})
        if (circle)
            circle->SetParent(m_judgeCircleObj.Get(), Keep::Local);
    ShowCritJudgeCircle(false);
    m_beginPointObj = m_pool.Take(kBeginPoint);
    RefreshBeginPointPos({}, false);
}

// Recycling comes first because it still needs the pool, the judge circle and the note data. The
// pool is then cleared before the loads, since its objects were made from their prefabs, and
// m_effects points into the loads.
void TrackUIPools::Destroy()
{
    // The members are emptied before anything is broadcast, so a listener that calls back finds no
    // current note.
    for (const std::deque<Widget>& queue : {std::exchange(m_hideNoteQueue, {}), std::exchange(m_displayNoteQueue, {})})
        if (!queue.empty())
            RecycleUINote(*queue.front());
    m_life.End();
    m_pool.Clear();
    m_effects.clear();
    m_loads.Clear();
    engine::Destroy(m_judgeCircleObj.Get());
}

// ---- Notes

UI_TrackNoteBase* TrackUIPools::curHideNote() const { return m_hideNoteQueue.empty() ? nullptr : m_hideNoteQueue.front().Get(); }

// The result is a copy, so the queues may change while a caller walks through it. A note is in one
// of the two queues at a time and so appears once.
std::vector<TrackUIPools::Widget> TrackUIPools::LiveNotes() const
{
    std::vector<Widget> all(m_displayNoteQueue.begin(), m_displayNoteQueue.end());
    all.insert(all.end(), m_hideNoteQueue.begin(), m_hideNoteQueue.end());
    return all;
}

// The widget keeps a pointer to the note, so the note must stay where it is until RecycleUINote
// has run. Notes must be created in the order in which their circles start, because Step looks
// only at the front of the queue.
void TrackUIPools::CreateNote(TrackNote& note, const Vec3& worldPos, float leadTime, bool isOpenCrit, bool inCoupleLove)
{
    using enum TrackUINoteType;
    // Length is tested before the channel, so a held note on the slider channel is still a Long
    // one.
    const TrackUINoteType type = note.IsLong() ? Long : note.Channel == eTrackChannelType::Slider ? Slider : Single;
    const Widget widget = Ref(m_pool.Take(kFirstTrackNote + static_cast<int>(type)))->Get<UI_TrackNoteBase>();
    widget->rootTransform().SetPosition(worldPos);
    widget->StartJudge(note, leadTime, inCoupleLove);
    if (isOpenCrit)
        AttachCritCircle(*widget);
    m_displayNoteQueue.push_back(widget);
    if (note.IsLong())
        m_longNoteList.push_back(widget);
}

// Each call shows the tail of the oldest held note that still lacks one, so the calls must come in
// the order of creation. A call with none waiting does nothing.
void TrackUIPools::DisplaySecondLongNote(const Vec3& pos, float leadTime, bool inCoupleLove)
{
    if (m_longNoteList.empty())
        return;
    m_longNoteList.front()->DisplayScenondNote(pos, leadTime, inCoupleLove);
    m_longNoteList.pop_front();
}

void TrackUIPools::Update()
{
    // Without a music source the time stands still, and so do the notes.
    if (AudioManager::GetAudioSource(eAudioChannel::BGM))
        Step(AudioManager::GetAudioTime(eAudioChannel::BGM));
}

// The order matters: the time is stored first, a note may then become current, and only after that
// is the current note checked for its end.
void TrackUIPools::Step(float time)
{
    m_audioTime = time;
    // The circle starts its lead time before the judge time. With a JudgeTime of 10 and a
    // tDuration of 1.5 that is at 8.5. One note at most is moved in a step, and the next one
    // follows in the next step.
    if (const Widget next = m_displayNoteQueue.empty() ? nullptr : m_displayNoteQueue.front();
        next && m_audioTime >= next->noteData->JudgeTime - next->tDuration) {
        next->ShowCircleAnim();
        m_hideNoteQueue.push_back(next);
        m_displayNoteQueue.pop_front();
    }
    // The circles are set from the song's time, so they stay with the music even when frames are
    // uneven.
    for (const Widget& widget : m_hideNoteQueue)
        widget->SyncCircle(widget->noteData->JudgeTime - m_audioTime);

    if (UI_TrackNoteBase* current = curHideNote(); current && current->NoteType() == TrackUINoteType::Long) {
        // A held note has two judgements and a stretch between them, so it does not end by
        // HideTime alone.
        StepLongNote(*current);
    } else if (current && m_audioTime >= current->noteData->HideTime) {
        CreateJudgeEffect(eNoteJudgeLevel::Miss, current->rootTransform().Position());
        GetNextHideNote();
    }

    // Only the front is looked at, and one effect leaves per step. An effect therefore stays for
    // at least its time, and a boom of 1.5 seconds may wait behind a flourish of 2 seconds that
    // began just before it.
    if (!m_boomHideQueue.empty() && m_audioTime >= m_boomHideQueue.front().HideTime) {
        m_pool.Give(m_boomHideQueue.front().BoomObj.Get());
        m_boomHideQueue.pop_front();
    }
}

void TrackUIPools::StepLongNote(UI_TrackNoteBase& widget)
{
    TrackNote& note = *widget.noteData;
    // The tail's circle starts before the second judge time by the lead time of the head.
    // ShowScenondCircleAnim runs once, as it sets isShowCircle.
    if (widget.secondNote && m_audioTime >= note.secondJudgeTime - widget.tDuration) {
        if (!widget.secondNote->isShowCircle)
            widget.ShowScenondCircleAnim();
        widget.secondNote->SyncCircle(note.secondJudgeTime - m_audioTime);
    }
    // Between its two judge times the note rides on the judge circle, whether it was hit or not.
    // The hold effect is null after a miss or a release and is then passed over.
    if (note.JudgeTime <= m_audioTime && m_audioTime <= note.secondJudgeTime) {
        widget.rootTransform().SetPosition(m_judgeCircleObj->Position());
        PlaceTrackEffect(m_currentHoldObj, m_judgeCircleObj->Position(), true);
        CountHoldTick(widget);
    }
    // The head was not pressed before its window closed. Setting isJudgeEnd makes this happen once
    // and keeps a late press from reaching JudgeHead.
    if (!note.isJudgeEnd && m_audioTime >= note.RangeList.EndTime()) {
        note.isJudgeEnd = true;
        CreateJudgeEffect(eNoteJudgeLevel::Miss, widget.rootTransform().Position());
        MissLongNote(widget);
        Messenger::Broadcast(MessengerEventDef::OnCalculeTrackLongNoteHoldScore, note.NoteNumb);
    }
    // A player who holds on to the end needs no release: an unjudged tail becomes a hit at its
    // judge time. After an early release isJudgeSecond is already true, so isHitSecond stays
    // false.
    if (m_audioTime >= note.secondJudgeTime && !std::exchange(note.isJudgeSecond, true))
        note.isHitSecond = true;
    // This must stay last, because EndLongNote recycles the widget and clears its noteData.
    if (m_audioTime >= std::min(note.HideTime, note.secondJudgeTime))
        EndLongNote(widget);
}

void TrackUIPools::CountHoldTick(UI_TrackNoteBase& widget)
{
    TrackNote& note = *widget.noteData;
    // With steps of 0.5 seconds, 1.3 seconds after JudgeTime gives 2.6 and so tick 2. A Duration
    // of zero gives tick 0 and avoids the division.
    const i32 tick = note.Duration > 0 ? static_cast<i32>((m_audioTime - note.JudgeTime) / HoldTickSeconds(note)) : 0;
    // The rest runs only in the step where the tick changes, so one tick gives one judge word and
    // one broadcast.
    if (std::exchange(m_tempHoldNumb, tick) == tick)
        return;
    // The note counts as held until it is released, and also after a release that was close enough
    // to the end. The tick is stored as a total, so a slow frame that jumps from 2 to 4 loses
    // nothing.
    const bool isHeld = !note.isJudgeSecond || note.isHitSecond;
    if (isHeld)
        note.LongNoteCenterCombo = tick;
    CreateJudgeEffect(isHeld ? note.judgeLevel : eNoteJudgeLevel::Miss, widget.rootTransform().Position());
    Messenger::Broadcast(MessengerEventDef::OnCalculeTrackLongNoteHoldScore, note.NoteNumb);
}

void TrackUIPools::EndLongNote(UI_TrackNoteBase& widget)
{
    const TrackNote& note = *widget.noteData;
    ClearCurrentHoldEffectObj();
    // The tail decides the word, but it repeats the head's level rather than having one of its
    // own. The boom depends on the head alone, and the closing sound needs both.
    CreateJudgeEffect(note.isHitSecond ? note.judgeLevel : eNoteJudgeLevel::Miss, widget.rootTransform().Position());
    if (note.judgeLevel != eNoteJudgeLevel::Miss) {
        CreateNoteBoom(BoomOf(note), widget.rootTransform().Position());
        if (note.isHitSecond)
            PlayHitAudio(widget);
    }
    GetNextHideNote();
}

// It only changes the look and tells the listeners. The judgement fields are left to the caller.
void TrackUIPools::MissLongNote(UI_TrackNoteBase& widget)
{
    widget.ChangeLongNoteGrey(true);
    Messenger::Broadcast(MessengerEventDef::OnCurrentLongNoteMiss);
}

// The queue must not be empty. The widget is taken out before it is recycled, so listeners to the
// score already find the next note as the current one.
void TrackUIPools::GetNextHideNote()
{
    const Widget done = m_hideNoteQueue.front();
    m_hideNoteQueue.pop_front();
    // The next held note must start its count from zero, or its first tick would be compared with
    // the last one of this note.
    m_tempHoldNumb = 0;
    RecycleUINote(*done);
}

void TrackUIPools::RecycleUINote(UI_TrackNoteBase& widget)
{
    // The listener reads the verdict from the note itself, so judgeLevel and isHitSecond must be
    // final by now. The broadcast also has to come before HideUI, which clears noteData.
    Messenger::Broadcast(MessengerEventDef::OnCalculeTrackNote, widget.noteData->NoteNumb);
    if (widget.noteData->isLastNoteInRound) {
        // The position updates are told to stop before the circle is hidden, since
        // RefreshJudgeCirclePos would show it again.
        Messenger::Broadcast(MessengerEventDef::OnCloseRefreshJudgeCirclePos);
        m_judgeCircleObj->SetActive(false);
        ShowFor(kTrackFlourishSeconds, kEndBoom, (widget.secondNote ? *widget.secondNote : widget).rootTransform().Position());
        Messenger::Broadcast(MessengerEventDef::OnShowTrackButton, false, 0.5f);
    }
    // A held note may end before its tail was shown. Left in the list, it would receive a tail
    // meant for a later note.
    std::erase(m_longNoteList, Widget(&widget));
    widget.HideUI();
    // The circles are children of the widget and belong to another pool, so they go back before
    // the widget does.
    RecycleCritNoteCircleObj(widget);
    m_pool.Give(&widget.Object());
}

// ---- Input

void TrackUIPools::JudgeNotePress(eTrackDirection dir, bool press, bool isBoth)
{
    UI_TrackNoteBase* widget = curHideNote();
    if (!widget || widget->NoteType() == TrackUINoteType::Slider)
        return;
    const TrackNote& note = *widget->noteData;
    // A note for both buttons ignores the press of a single one. Its release is different: letting
    // go of either button ends the hold.
    if (press && !note.isJudgeEnd && (isBoth || !note.IsBoth()))
        JudgeHead(*widget, dir);
    else if (!press && note.IsLong() && note.isJudgeEnd && !note.isJudgeSecond && (note.IsBoth() || dir == note.Direction))
        JudgeTail(*widget); // The finger that is still on the button of the last note may leave it.
}

void TrackUIPools::JudgeHead(UI_TrackNoteBase& widget, eTrackDirection dir)
{
    TrackNote& note = *widget.noteData;
    const Vec3 place = widget.rootTransform().Position();
    // The first press settles the head. A press of the wrong button uses the note up too, and
    // leaves judgeLevel as it was.
    note.isJudgeEnd = true;
    if (note.IsBoth() || dir == note.Direction) {
        note.judgeLevel = note.RangeList.Judge(Dance::AtPress(m_audioTime));
        CreateNoteBoom(BoomOf(note), place);
        PlayHitAudio(widget);
    }
    CreateJudgeEffect(note.judgeLevel, place);
    // A short note is finished here. A held one stays at the front of the queue until EndLongNote.
    if (!note.IsLong())
        return GetNextHideNote();
    if (note.judgeLevel == eNoteJudgeLevel::Miss)
        MissLongNote(widget);
    else
        m_currentHoldObj = TakeAt(note.IsBoth() ? kHoldYellow : dir == eTrackDirection::Left ? kHoldBlue : kHoldRed, place);
    Messenger::Broadcast(MessengerEventDef::OnCalculeTrackLongNoteHoldScore, note.NoteNumb);
}

// The head's level is kept, and only isHitSecond records how the release went. After an early
// release the widget turns grey but stays current until its end time.
void TrackUIPools::JudgeTail(UI_TrackNoteBase& widget)
{
    TrackNote& note = *widget.noteData;
    note.isJudgeSecond = true;
    // Anything below Great counts as letting go too early.
    note.isHitSecond = note.SecondRangeList.Judge(Dance::AtPress(m_audioTime)) >= eNoteJudgeLevel::Great;
    if (!note.isHitSecond) {
        widget.ClearlongEffAudio();
        MissLongNote(widget);
    }
    Messenger::Broadcast(MessengerEventDef::OnCalculeTrackLongNoteHoldScore, note.NoteNumb);
    ClearCurrentHoldEffectObj();
}

void TrackUIPools::JudgeNoteDrag(eTrackDirection dir)
{
    UI_TrackNoteBase* widget = curHideNote();
    if (!widget || widget->NoteType() != TrackUINoteType::Slider)
        return;
    TrackNote& note = *widget->noteData;
    // One swipe settles the note, and the wrong direction is a Miss whatever the timing.
    note.isJudgeEnd = true;
    note.judgeLevel = dir == note.Direction ? note.RangeList.Judge(Dance::AtPress(m_audioTime)) : eNoteJudgeLevel::Miss;
    if (note.judgeLevel != eNoteJudgeLevel::Miss) {
        CreateNoteBoom(eTrackBoomType::Green, widget->rootTransform().Position());
        PlayHitAudio(*widget);
    }
    CreateJudgeEffect(note.judgeLevel, widget->rootTransform().Position());
    GetNextHideNote();
}

// ---- Effects

SceneObject* TrackUIPools::TakeAt(int kind, const Vec3& worldPos)
{
    // The result is null when the effect is missing. Otherwise the caller has to see that it goes
    // back to the pool.
    SceneObject* effect = m_pool.Take(kind);
    PlaceTrackEffect(effect, worldPos, true);
    return effect;
}

void TrackUIPools::ShowFor(float seconds, int kind, const Vec3& worldPos)
{
    // The end is measured in song time, so the effect stays while the song stands still.
    if (SceneObject* effect = TakeAt(kind, worldPos))
        m_boomHideQueue.push_back({m_audioTime + seconds, effect});
}

void TrackUIPools::CreateNoteBoom(eTrackBoomType boomType, const Vec3& worldPos)
{
    // The boom types have the same numbers as the first four kinds.
    ShowFor(kTrackBoomSeconds, static_cast<int>(boomType), worldPos);
}

void TrackUIPools::ShowChangeComboLvlEffect() { ShowFor(kTrackFlourishSeconds, kChangeCombo, m_noteRoot->Parent()->Position()); }

void TrackUIPools::CreateJudgeEffect(eNoteJudgeLevel rank, const Vec3& worldPos)
{
    // The level is added to the first word's kind, so level 3 gives 13 + 3 = 16, the word for
    // Great.
    if (SceneObject* word = TakeAt(kFirstTrackRank + static_cast<int>(rank), worldPos)) {
        word->SetLocalScale(Vec3(kTrackRankScale));
        // The word reports its own end and returns to the pool from there, so it does not enter
        // m_boomHideQueue.
        auto& timer = word->Need<UI_Judge_Rank>();
        timer.Rank = rank;
        timer.finishCallback = m_life([this](UI_Judge_Rank& over) { m_pool.Give(&over.Object()); });
    }
    // The event goes out even when the word itself is missing, and it carries a screen position.
    if (const Camera* camera = Quovella::QVUIRoot::Singleton().UICamera())
        Messenger::Broadcast(MessengerEventDef::OnCreateTrackJudgeEff, rank, camera->WorldToScreen(worldPos));
}

void TrackUIPools::PlayHitAudio(UI_TrackNoteBase& widget)
{
    const TrackNote& note = *widget.noteData;
    // The head of a held note plays through the widget's own source, so that an early release can
    // stop it. EndLongNote comes here with isHitSecond set and gets the closing sound instead.
    if (note.IsLong() && !note.isHitSecond)
        return widget.LongEffAudio.Play(AudioDefine::Effect_LongNote_Normal);
    const bool isPerfect = m_hasPerfectSound && note.judgeLevel == eNoteJudgeLevel::Perfect;
    const std::string_view sound = note.IsLong() ? AudioDefine::Effect_LongNote_NormalEnd
                                   : isPerfect   ? AudioDefine::Effect_SingleNote_Perfect
                                                 : AudioDefine::Effect_SingleNote_Normal;
    AudioManager::PlayAndroidAudio(sound, eAudioChannel::Sound_Effect);
}

// The field is emptied at the same moment, so StepLongNote cannot move an effect that is back in
// the pool.
void TrackUIPools::ClearCurrentHoldEffectObj() { m_pool.Give(std::exchange(m_currentHoldObj, nullptr).Get()); }

void TrackUIPools::RefreshJudgeCirclePos(const Vec3& worldPos) { PlaceTrackEffect(m_judgeCircleObj, worldPos, true); }
void TrackUIPools::RefreshBeginPointPos(const Vec3& worldPos, bool isShow)
{
    PlaceTrackEffect(m_beginPointObj, worldPos, isShow);
}

void TrackUIPools::ShowCritJudgeCircle(bool isShown)
{
    if (m_critJudgeObj)
        m_critJudgeObj->SetActive(isShown);
}

void TrackUIPools::AttachCritCircle(UI_TrackNoteBase& widget)
{
    // A missing effect leaves critCircleObj null, and the note is played without it.
    if ((widget.critCircleObj = m_pool.Take(kCritNoteCircle))) {
        widget.critCircleObj->SetParent(&widget.rootTransform(), Keep::Local);
        widget.critCircleObj->SetLocalPosition({-1, 3.5f, 0});
        widget.critCircleObj->SetLocalScale({0.8f, 0.8f, 1});
    }
    // The tail is a widget of its own and gets its own circle, though it may still be hidden.
    if (widget.secondNote)
        AttachCritCircle(*widget.secondNote);
}

void TrackUIPools::RecycleCritNoteCircleObj(UI_TrackNoteBase& widget)
{
    // Emptying the field first lets this run twice for one note: once when all critical effects
    // close and again when the note is recycled.
    m_pool.Give(std::exchange(widget.critCircleObj, nullptr).Get());
    if (widget.secondNote)
        RecycleCritNoteCircleObj(*widget.secondNote);
}

void TrackUIPools::CloseAllNoteCritEffect()
{
    for (const Widget& widget : LiveNotes())
        RecycleCritNoteCircleObj(*widget);
    ShowCritJudgeCircle(false);
}

void TrackUIPools::ResetAllUINoteCoupleLoveState(bool isInCoupleLove)
{
    // Waiting notes are included, because their sprites were chosen when they were created.
    for (const Widget& widget : LiveNotes())
        widget->ResetNoteUISp(isInCoupleLove);
}

} // namespace Modules::UI
