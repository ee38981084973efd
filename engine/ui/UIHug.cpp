/*
 * Sizes a widget to its children and places them in a single pass. Fit first measures the children
 * named in m_flow, then sets its own size from the sum, and only then places them, because the
 * corners it starts from depend on that size.
 */
#include "engine/ui/UIHug.h"

#include <cmath>

#include "engine/ui/UILabel.h"

namespace engine {

COMPONENT(UIHug)

namespace {

/// A child, and the box that it shows around its position.
struct Piece {
    SceneObject* m_object;
    Vec2 m_min, m_size;
};

Piece Measure(UIWidget& widget)
{
    // An inner one is fitted first, so that its new size counts at once and not a frame later.
    if (UIHug* inner = widget.Object().Get<UIHug>())
        inner->Fit();
    UILabel* label = dynamic_cast<UILabel*>(&widget);
    const Vec2 size = label ? glm::ceil(label->PrintedSize()) : Vec2(widget.m_width, widget.m_height);
    // The box begins at the pivot's share below and left of the position: a width of 100 with a
    // pivot offset of 0.5 begins at -50.
    return {&widget.Object(), -size * widget.PivotOffset(), size};
}

} // namespace

void UIHug::Fit()
{
    UIWidget* own = Object().Get<UIWidget>();
    if (!own)
        return;
    const int axis = m_isVertical ? 1 : 0;
    std::vector<Piece> pieces;
    float length = 0, widest = 0;
    for (const int index : m_flow) {
        SceneObject* child = index >= 0 && index < Object().ChildCount() ? &Object().ChildAt(index) : nullptr;
        if (UIWidget* widget = child && child->ActiveSelf() ? child->Get<UIWidget>() : nullptr) {
            pieces.push_back(Measure(*widget));
            // The gap counts only between pieces: 40 and 60 with a gap of 10 and paddings of 5
            // make 120.
            length += pieces.back().m_size[axis] + (pieces.size() > 1 ? m_gap : 0);
            widest = std::max(widest, pieces.back().m_size.x);
        }
    }
    Vec2 size(own->m_width, own->m_height);
    size[axis] = length + m_padding[axis] + m_padding[axis + 2];
    if (m_isVertical && m_fitsBoth)
        size.x = widest + m_padding.x + m_padding.z;
    own->SetSize(static_cast<int>(std::lround(size.x)), static_cast<int>(std::lround(size.y)));

    const float left = own->LocalMin().x + m_padding.x;
    float cursor = m_isVertical ? own->LocalMax().y - m_padding.y : left;
    for (const Piece& piece : pieces) {
        Vec3 place = piece.m_object->LocalPosition();
        if (m_isVertical) {
            // A column fills downwards. With the cursor at 0, a height of 20 and a centred pivot,
            // y is 0 - 20 + 10 = -10.
            place.y = cursor - piece.m_size.y - piece.m_min.y;
            place.x = m_fitsBoth ? left - piece.m_min.x : place.x;
            cursor -= piece.m_size.y + m_gap;
        } else {
            place.x = cursor - piece.m_min.x;
            cursor += piece.m_size.x + m_gap;
        }
        if (place != piece.m_object->LocalPosition())
            piece.m_object->SetLocalPosition(place);
    }
}

} // namespace engine
