/*
 * Defines the argumentless event on which the recording tip closes itself.
 */
#pragma once
#include "client/core/Messenger.h"

inline constexpr Event<> StopRecordVoiceMsg{"StopRecordVoiceMsg"};
