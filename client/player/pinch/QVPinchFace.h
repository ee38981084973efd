#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace Quovella {

/// The values that shape an avatar's face and body. They are kept here; shaping by them comes with the real models.
class QVPinchFace : public Component {
public:
    struct Data {
        OrderedMap<u32, u32> m_somato; // details of the body and their values
    };

    static OrderedMap<u32, u32> GetDefaultFashionData(u32 modelIndex);

    Data SrcData;
    void RevertAll() {}
};

} // namespace Quovella
