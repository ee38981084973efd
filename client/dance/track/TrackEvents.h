/*
 * Declares the events that tie the track mode's controller and line to the window. Some go out
 * with positions and times to show, such as OnCreateTrackNote, and others bring back what was
 * judged, such as OnCalculeTrackNote.
 */
#pragma once
#include "client/core/events/Messenger.h"

// The stated underlying type completes the enum here, so an event can carry it by value without
// its header.
enum class eNoteJudgeLevel : int;
struct TrackNote;

namespace MessengerEventDef {

// The window writes its judgement into the note that it is lent.
inline constexpr Event<TrackNote&, Vec3, float, bool, bool> OnCreateTrackNote{"OnCreateTrackNote"};
inline constexpr Event<Vec3> OnRefreshJudgeCirclePos{"OnRefreshJudgeCirclePos"};
inline constexpr Event<> OnCloseRefreshJudgeCirclePos{"OnCloseRefreshJudgeCirclePos"};
inline constexpr Event<Vec3, float, bool> OnDisplaySecondLongNote{"OnDisplaySecondLongNote"};
// The flag turns false when the line of the round is used up.
inline constexpr Event<Vec3, bool> OnRefreshBeginPointPos{"OnRefreshBeginPointPos"};
inline constexpr Event<> OnCurrentLongNoteMiss{"OnCurrentLongNoteMiss"};
inline constexpr Event<i32> OnCalculeTrackNote{"OnCalculeTrackNote"};
inline constexpr Event<i32> OnCalculeTrackLongNoteHoldScore{"OnCalculeTrackLongNoteHoldScore"};
inline constexpr Event<> OnCloseTrackDanceCritEff{"OnCloseTrackDanceCritEff"};
inline constexpr Event<bool> OnDisplayCritJudgeCircle{"OnDisplayCritJudgeCircle"};
// The number is the length of one beat in seconds.
inline constexpr Event<bool, float> OnShowTrackButton{"OnShowTrackButton"};
inline constexpr Event<eNoteJudgeLevel, Vec3> OnCreateTrackJudgeEff{"OnCreateTrackJudgeEff"};
inline constexpr Event<bool> ChangeCoupleLoveState{"ChangeCoupleLoveState"};
inline constexpr Event<Vec3> OnRefreshCameraLinePos{"OnRefreshCameraLinePos"};
inline constexpr Event<bool> OnChangeTrackUIRootActive{"OnChangeTrackUIRootActive"};

} // namespace MessengerEventDef
