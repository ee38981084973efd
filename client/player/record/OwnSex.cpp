/*
 * Reads the sex from the local role, so RoleInfo must already be set.
 */
#include "client/player/record/OwnSex.h"

#include "client/player/record/ClientPlayer.h"

Sex_Type OwnSex() { return ClientPlayer::Singleton().RoleInfo()->RoleSex(); }
