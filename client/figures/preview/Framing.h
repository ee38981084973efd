#pragma once
#include "client/figures/preview/UIPlayerLook.h"

class PreviewHolder;

/// Returns the same look without a mount, be it an item or the spirit. All else that the spirit lends stays.
NewPlayer::UIPlayerLook WithoutMount(NewPlayer::UIPlayerLook look);

/// Returns the same look without mount and spirit, where there is no room beside the figure. Unlike OnFoot it keeps the wings.
NewPlayer::UIPlayerLook Alone(NewPlayer::UIPlayerLook look);

/// Sets an avatar down that wings have lifted, so that it fills its picture. The wings rest on its back. It is called once the
/// avatar stands.
void SetDown(PreviewHolder& preview);

/// Brings the face near if all of these items are worn on it. For others the view steps back from the face.
void ViewWorn(PreviewHolder& preview, const std::vector<Shared<ClientItemData>>& items);
