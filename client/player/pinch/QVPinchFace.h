#pragma once
#include "client/player/pinch/PinchValues.h"
#include "engine/scene/SceneObject.h"

namespace Quovella {

/// The values that shape an avatar's face and body. They are kept here; shaping by them comes with the real models.
class QVPinchFace : public Component {
public:
    using Data = PinchValues;

    static OrderedMap<u32, u32> GetDefaultFashionData(u32 modelIndex);

    Data SrcData;
    void RevertAll() {}
};

} // namespace Quovella
