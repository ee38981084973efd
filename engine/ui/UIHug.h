#pragma once
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

/// Lines up its active children, each label as large as its printed text, and shrinks or grows its own widget around them.
/// The widget's pivot stays in place.
class UIHug : public Component {
public:
    bool m_isVertical = false;
    bool m_fitsBoth = false; // a column also takes the width of its widest child
    Vec4 m_padding{0}; // left, top, right, bottom
    float m_gap = 0;
    std::vector<int> m_flow; // the children that are lined up, by their index
    SETTINGS(m_isVertical, m_fitsBoth, m_padding, m_gap, m_flow)

    void Fit(); // it runs in every frame; call it when the size is needed at once

    void LateUpdate() override { Fit(); }
};

} // namespace engine
