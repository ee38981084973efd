#pragma once

class PreviewHolder;

/// A preview keeps a distance from wings and mounts. Where its picture is small, this brings such an avatar near again.
/// It is called once the avatar stands.
void ViewClosely(PreviewHolder& preview);
