#pragma once
#include "engine/assets/Assets.h"

// Models and clips in glTF 2.0. docs/models.md says what is read and how. Anything wrong with a file is an error.

namespace engine {

bool IsBinaryModel(std::string_view bytes);

/// The file's scene as a template, with its meshes, materials, pictures and clips.
Shared<const Template> DecodeModel(const AssetSource& source);

/// The file's first animation.
Shared<const AnimationClip> DecodeModelClip(const AssetSource& source);

} // namespace engine
