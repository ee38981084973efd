#include "client/dance/track/TrackUIPools.h"

#include "client/assets/AssetItems.h"
#include "client/core/MessengerEventDef.h"
#include "client/dance/dancers/UI_Judge_Rank.h"
#include "client/guide/audio/AudioDefine.h"
#include "client/ui/QVUIRoot.h"

namespace Modules::UI {

namespace {

struct TrackStock {
    std::string_view m_name;
    int m_ahead = 1;
    std::string_view m_folder = "UI/Dance/";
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
    {"UIFX_Guangbo", 1, "UI/"},
    {"UIFX_Note_Miss", 2},
    {"UIFX_Note_Bad"},
    {"UIFX_Note_Cool"},
    {"UIFX_Note_Great", 2},
    {"UIFX_Note_Perfect", 3},
};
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
constexpr int kTrackNotesAhead[] = {10, 5, 3};
constexpr float kTrackBoomSeconds = 1.5f, kTrackFlourishSeconds = 2, kTrackRankScale = 0.6f;

TrackUIPools::eTrackBoomType BoomOf(const TrackNote& note)
{
    using enum TrackUIPools::eTrackBoomType;
    return note.IsBoth() ? Yellow : note.Direction == eTrackDirection::Right ? Red : Blue;
}

/// Returns the seconds between two counted steps of a held note.
float HoldTickSeconds(const TrackNote& note)
{
    return (note.secondJudgeTime - note.JudgeTime) / static_cast<float>(note.Duration) * TrackNote::LongCalculateInterval;
}

void PlaceTrackEffect(const Ref<SceneObject>& effect, const Vec3& worldPos, bool isShown)
{
    if (!effect)
        return;
    effect->SetPosition(worldPos);
    effect->SetActive(isShown);
}

} // namespace

TrackUIPools::TrackUIPools(SceneObject& notes, SceneObject& judgeEffects, NotePatterns patterns)
    : noteRoot(&notes), judgeEffectRoot(&judgeEffects), m_patterns(std::move(patterns))
{}

void TrackUIPools::LoadAsset(Callback<> callback)
{
    for (const TrackStock& stock : kTrackStock)
        m_effects.push_back(&m_loads.Add(New<EffectAssetItem>(stock.m_folder, stock.m_name)));
    m_loads.Start(m_life([this, callback] {
        CreatePoolsNote();
        callback();
    }));
}

void TrackUIPools::CreatePoolsNote()
{
    for (int kind = 0; const EffectAssetItem* effect : m_effects) {
        SceneObject& parent = kind >= kFirstTrackRank ? *judgeEffectRoot : kind == kChangeCombo ? *noteRoot->Parent() : *noteRoot;
        m_pool.AddKind(kind, effect->Prefab(), parent, kTrackStock[kind].m_ahead);
        ++kind;
    }
    for (std::size_t type = 0; type < m_patterns.size(); ++type)
        m_pool.AddKind(kFirstTrackNote + static_cast<int>(type), *m_patterns[type], *noteRoot, kTrackNotesAhead[type]);

    // The held note rides on the judge circle, so the circle exists even without its effect.
    judgeCircleObj = &SceneObject::Create("JudgeCircle", noteRoot.Get());
    judgeCircleObj->SetActive(false);
    const Ref<SceneObject> plainCircle = m_pool.Take(kJudgeCircle);
    critJudgeObj = m_pool.Take(kCritJudgeCircle);
    for (const Ref<SceneObject>& circle : {plainCircle, critJudgeObj})
        if (circle)
            circle->SetParent(judgeCircleObj.Get(), Keep::Local);
    ShowCritJudgeCircle(false);
    beginPointObj = m_pool.Take(kBeginPoint);
    RefreshBeginPointPos({}, false);
}

void TrackUIPools::Destroy()
{
    for (const std::deque<Widget>& queue : {std::exchange(hideNoteQueue, {}), std::exchange(displayNoteQueue, {})})
        if (!queue.empty())
            RecycleUINote(*queue.front());
    m_life.End();
    m_pool.Clear();
    m_effects.clear();
    m_loads.Clear();
    engine::Destroy(judgeCircleObj.Get());
}

// ---- Notes

UI_TrackNoteBase* TrackUIPools::curHideNote() const { return hideNoteQueue.empty() ? nullptr : hideNoteQueue.front().Get(); }

std::vector<TrackUIPools::Widget> TrackUIPools::LiveNotes() const
{
    std::vector<Widget> all(displayNoteQueue.begin(), displayNoteQueue.end());
    all.insert(all.end(), hideNoteQueue.begin(), hideNoteQueue.end());
    return all;
}

void TrackUIPools::CreateNote(TrackNote& note, const Vec3& worldPos, float leadTime, bool isOpenCrit, bool inCoupleLove)
{
    using enum TrackUINoteType;
    const TrackUINoteType type = note.IsLong() ? Long : note.Channel == eTrackChannelType::Slider ? Slider : Single;
    const Widget widget = Ref(m_pool.Take(kFirstTrackNote + static_cast<int>(type)))->Get<UI_TrackNoteBase>();
    widget->rootTransform().SetPosition(worldPos);
    widget->StartJudge(note, leadTime, inCoupleLove);
    if (isOpenCrit)
        AttachCritCircle(*widget);
    displayNoteQueue.push_back(widget);
    if (note.IsLong())
        longNoteList.push_back(widget);
}

void TrackUIPools::DisplaySecondLongNote(const Vec3& pos, float leadTime, bool inCoupleLove)
{
    if (longNoteList.empty())
        return;
    longNoteList.front()->DisplayScenondNote(pos, leadTime, inCoupleLove);
    longNoteList.pop_front();
}

void TrackUIPools::Update()
{
    if (AudioManager::GetAudioSource(eAudioChannel::BGM))
        Step(AudioManager::GetAudioTime(eAudioChannel::BGM));
}

void TrackUIPools::Step(float time)
{
    audioTime = time;
    if (const Widget next = displayNoteQueue.empty() ? nullptr : displayNoteQueue.front();
        next && audioTime >= next->noteData->JudgeTime - next->tDuration) {
        next->ShowCircleAnim();
        hideNoteQueue.push_back(next);
        displayNoteQueue.pop_front();
    }
    for (const Widget& widget : hideNoteQueue)
        widget->SyncCircle(widget->noteData->JudgeTime - audioTime);

    if (UI_TrackNoteBase* current = curHideNote(); current && current->NoteType() == TrackUINoteType::Long) {
        StepLongNote(*current);
    } else if (current && audioTime >= current->noteData->HideTime) {
        CreateJudgeEffect(eNoteJudgeLevel::Miss, current->rootTransform().Position());
        GetNextHideNote();
    }

    if (!boomHideQueue.empty() && audioTime >= boomHideQueue.front().HideTime) {
        m_pool.Give(boomHideQueue.front().BoomObj.Get());
        boomHideQueue.pop_front();
    }
}

void TrackUIPools::StepLongNote(UI_TrackNoteBase& widget)
{
    TrackNote& note = *widget.noteData;
    if (widget.secondNote && audioTime >= note.secondJudgeTime - widget.tDuration) {
        if (!widget.secondNote->isShowCircle)
            widget.ShowScenondCircleAnim();
        widget.secondNote->SyncCircle(note.secondJudgeTime - audioTime);
    }
    if (note.JudgeTime <= audioTime && audioTime <= note.secondJudgeTime) {
        widget.rootTransform().SetPosition(judgeCircleObj->Position());
        PlaceTrackEffect(currentHoldObj, judgeCircleObj->Position(), true);
        CountHoldTick(widget);
    }
    if (!note.isJudgeEnd && audioTime >= note.RangeList.EndTime()) {
        note.isJudgeEnd = true;
        CreateJudgeEffect(eNoteJudgeLevel::Miss, widget.rootTransform().Position());
        MissLongNote(widget);
        Messenger::Broadcast(MessengerEventDef::OnCalculeTrackLongNoteHoldScore, note.NoteNumb);
    }
    if (audioTime >= note.secondJudgeTime && !std::exchange(note.isJudgeSecond, true))
        note.isHitSecond = true;
    if (audioTime >= std::min(note.HideTime, note.secondJudgeTime))
        EndLongNote(widget);
}

void TrackUIPools::CountHoldTick(UI_TrackNoteBase& widget)
{
    TrackNote& note = *widget.noteData;
    const i32 tick = note.Duration > 0 ? static_cast<i32>((audioTime - note.JudgeTime) / HoldTickSeconds(note)) : 0;
    if (std::exchange(tempHoldNumb, tick) == tick)
        return;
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
    CreateJudgeEffect(note.isHitSecond ? note.judgeLevel : eNoteJudgeLevel::Miss, widget.rootTransform().Position());
    if (note.judgeLevel != eNoteJudgeLevel::Miss) {
        CreateNoteBoom(BoomOf(note), widget.rootTransform().Position());
        if (note.isHitSecond)
            PlayHitAudio(widget);
    }
    GetNextHideNote();
}

void TrackUIPools::MissLongNote(UI_TrackNoteBase& widget)
{
    widget.ChangeLongNoteGrey(true);
    Messenger::Broadcast(MessengerEventDef::OnCurrentLongNoteMiss);
}

void TrackUIPools::GetNextHideNote()
{
    const Widget done = hideNoteQueue.front();
    hideNoteQueue.pop_front();
    tempHoldNumb = 0;
    RecycleUINote(*done);
}

void TrackUIPools::RecycleUINote(UI_TrackNoteBase& widget)
{
    Messenger::Broadcast(MessengerEventDef::OnCalculeTrackNote, widget.noteData->NoteNumb);
    if (widget.noteData->isLastNoteInRound) {
        Messenger::Broadcast(MessengerEventDef::OnCloseRefreshJudgeCirclePos);
        judgeCircleObj->SetActive(false);
        ShowFor(kTrackFlourishSeconds, kEndBoom, (widget.secondNote ? *widget.secondNote : widget).rootTransform().Position());
        Messenger::Broadcast(MessengerEventDef::OnShowTrackButton, false, 0.5f);
    }
    std::erase(longNoteList, Widget(&widget));
    widget.HideUI();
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
    if (press && !note.isJudgeEnd && (isBoth || !note.IsBoth()))
        JudgeHead(*widget, dir);
    else if (!press && note.IsLong() && note.isJudgeEnd)
        JudgeTail(*widget);
}

void TrackUIPools::JudgeHead(UI_TrackNoteBase& widget, eTrackDirection dir)
{
    TrackNote& note = *widget.noteData;
    const Vec3 place = widget.rootTransform().Position();
    note.isJudgeEnd = true;
    if (note.IsBoth() || dir == note.Direction) {
        note.judgeLevel = note.RangeList.Judge(audioTime);
        CreateNoteBoom(BoomOf(note), place);
        PlayHitAudio(widget);
    }
    CreateJudgeEffect(note.judgeLevel, place);
    if (!note.IsLong())
        return GetNextHideNote();
    if (note.judgeLevel == eNoteJudgeLevel::Miss)
        MissLongNote(widget);
    else
        currentHoldObj = TakeAt(note.IsBoth() ? kHoldYellow : dir == eTrackDirection::Left ? kHoldBlue : kHoldRed, place);
    Messenger::Broadcast(MessengerEventDef::OnCalculeTrackLongNoteHoldScore, note.NoteNumb);
}

void TrackUIPools::JudgeTail(UI_TrackNoteBase& widget)
{
    TrackNote& note = *widget.noteData;
    note.isJudgeSecond = true;
    note.isHitSecond = note.SecondRangeList.Judge(audioTime) >= eNoteJudgeLevel::Great;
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
    note.isJudgeEnd = true;
    note.judgeLevel = dir == note.Direction ? note.RangeList.Judge(audioTime) : eNoteJudgeLevel::Miss;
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
    SceneObject* effect = m_pool.Take(kind);
    PlaceTrackEffect(effect, worldPos, true);
    return effect;
}

void TrackUIPools::ShowFor(float seconds, int kind, const Vec3& worldPos)
{
    if (SceneObject* effect = TakeAt(kind, worldPos))
        boomHideQueue.push_back({audioTime + seconds, effect});
}

void TrackUIPools::CreateNoteBoom(eTrackBoomType boomType, const Vec3& worldPos)
{
    ShowFor(kTrackBoomSeconds, static_cast<int>(boomType), worldPos);
}

void TrackUIPools::ShowChangeComboLvlEffect() { ShowFor(kTrackFlourishSeconds, kChangeCombo, noteRoot->Parent()->Position()); }

void TrackUIPools::CreateJudgeEffect(eNoteJudgeLevel rank, const Vec3& worldPos)
{
    if (SceneObject* word = TakeAt(kFirstTrackRank + static_cast<int>(rank), worldPos)) {
        word->SetLocalScale(Vec3(kTrackRankScale));
        auto& timer = word->Need<UI_Judge_Rank>();
        timer.Rank = rank;
        timer.finishCallback = m_life([this](UI_Judge_Rank& over) { m_pool.Give(&over.Object()); });
    }
    if (const Camera* camera = Quovella::QVUIRoot::Singleton().UICamera())
        Messenger::Broadcast(MessengerEventDef::OnCreateTrackJudgeEff, rank, camera->WorldToScreen(worldPos));
}

void TrackUIPools::PlayHitAudio(UI_TrackNoteBase& widget)
{
    const TrackNote& note = *widget.noteData;
    if (note.IsLong() && !note.isHitSecond)
        return widget.LongEffAudio.Play(AudioDefine::Effect_LongNote_Normal);
    const bool isPerfect = m_hasPerfectSound && note.judgeLevel == eNoteJudgeLevel::Perfect;
    const std::string_view sound = note.IsLong() ? AudioDefine::Effect_LongNote_NormalEnd
                                   : isPerfect   ? AudioDefine::Effect_SingleNote_Perfect
                                                 : AudioDefine::Effect_SingleNote_Normal;
    AudioManager::PlayAndroidAudio(sound, eAudioChannel::Sound_Effect);
}

void TrackUIPools::ClearCurrentHoldEffectObj() { m_pool.Give(std::exchange(currentHoldObj, nullptr).Get()); }

void TrackUIPools::RefreshJudgeCirclePos(const Vec3& worldPos) { PlaceTrackEffect(judgeCircleObj, worldPos, true); }
void TrackUIPools::RefreshBeginPointPos(const Vec3& worldPos, bool isShow) { PlaceTrackEffect(beginPointObj, worldPos, isShow); }

void TrackUIPools::ShowCritJudgeCircle(bool isShown)
{
    if (critJudgeObj)
        critJudgeObj->SetActive(isShown);
}

void TrackUIPools::AttachCritCircle(UI_TrackNoteBase& widget)
{
    if ((widget.critCircleObj = m_pool.Take(kCritNoteCircle))) {
        widget.critCircleObj->SetParent(&widget.rootTransform(), Keep::Local);
        widget.critCircleObj->SetLocalPosition({-1, 3.5f, 0});
        widget.critCircleObj->SetLocalScale({0.8f, 0.8f, 1});
    }
    if (widget.secondNote)
        AttachCritCircle(*widget.secondNote);
}

void TrackUIPools::RecycleCritNoteCircleObj(UI_TrackNoteBase& widget)
{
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
    for (const Widget& widget : LiveNotes())
        widget->ResetNoteUISp(isInCoupleLove);
}

} // namespace Modules::UI
