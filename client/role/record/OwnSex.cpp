/*
 * Reads the sex from the local role, which must have arrived before.
 */
#include "client/role/record/OwnSex.h"

#include "client/role/record/ClientPlayer.h"

Sex_Type OwnSex() { return ClientPlayer::Singleton().RoleInfo()->RoleSex(); }
