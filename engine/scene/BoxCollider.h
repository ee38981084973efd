#pragma once
#include <vector>

#include "engine/scene/Collider.h"

namespace engine {

/// The box that touches and rays hit.
class BoxCollider : public Collider {
public:
    Vec3 m_center{0};
    Vec3 m_size{0};
    SETTINGS(m_center, m_size, m_isTrigger)

    static const std::vector<BoxCollider*>& All(); // active ones, in the order in which they became so

    RoundedBox Volume() const override;

    void OnEnable() override;
    void OnDisable() override;
};

} // namespace engine
