/*
 * Defines song difficulty as a one-byte enum between None and Max.
 */
#pragma once
#include "client/core/Core.h"

ENUM(SongLevel, u8, None, Easy, Normal, Hard, Max)
