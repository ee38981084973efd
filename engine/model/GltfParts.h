#pragma once
#include "engine/draw/Mesh.h"
#include "engine/model/GltfFile.h"

namespace engine {

class AnimationClip;

/// One sub-mesh for each primitive, in the engine's axes. The skin is -1 when there is none.
Shared<const Mesh> ReadGltfMesh(GltfFile& file, int mesh, int skin);

Shared<const AnimationClip> ReadGltfClip(GltfFile& file, int animation, std::string name);

} // namespace engine
