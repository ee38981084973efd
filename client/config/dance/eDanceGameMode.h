#pragma once
#include "client/core/Core.h"

/// The dance modes. A name is also the key of the mode's text.
ENUM(eDanceGameMode, i32, All = 0, Bubble = 1, Audition = 2, Dynamic = 3, Track = 4, BurstAu = 5, VOS = 6, Ride = 7,
    MaxDanceMode = 8, BubbleGuide = 10, AuditionGuide = 11, DynamicGuide = 12, TrackGuide = 13, StarlightTheatreBubble = 14,
    StarlightTheatreAudition = 15, StarlightTheatreDynamic = 16, StarlightTheatreTrack = 17, SpiritOrdeal = 18,
    SpiritChallengeWith = 19, IdolBubble = 20, IdolAudition = 21, IdolDynamic = 22, IdolTrack = 23, RoomDanceTaiko = 24)

/// The occasion for which a round is danced.
ENUM(eDanceGameType, i32, None, Common, StarBoss, DanceParty, SpiritOrdeal, IdolNotice, IdolCompete, IdolPlayoff, IdolRoadDance)
