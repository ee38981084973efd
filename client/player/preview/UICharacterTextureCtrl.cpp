/*
 * Holds the COMPONENT entry of the control that shows an avatar on a texture.
 */
#include "client/player/preview/UICharacterTextureCtrl.h"

COMPONENT(UICharacterTextureCtrl)
