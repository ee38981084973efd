/*
 * Applies COMPONENT to UICharacterTextureCtrl and defines nothing more of it.
 */
#include "client/player/UICharacterTextureCtrl.h"

COMPONENT(UICharacterTextureCtrl)
