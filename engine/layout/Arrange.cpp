// Gives each primitive its rectangle. No text is measured, so the result holds for every language.
#include <algorithm>
#include <cmath>

#include "engine/base/Format.h"
#include "engine/layout/Node.h"

namespace engine::layout {

namespace {

constexpr float kLargestRectangle = 1e6f;

/// A stretch along one axis.
struct Span {
    float m_start, m_length;
};

// Axis 0 is the width and axis 1 the height, here and below. A length for one axis wins over the
// common size.
std::optional<float> Fixed(const Node& node, int axis)
{
    const std::optional<float> length = node.Number(axis ? "h" : "w");
    return length ? length : node.Number("size");
}

// The pointers lead into m_children, so that list must not change while they are in use.
std::vector<Node*> Flow(Node& node)
{
    std::vector<Node*> children;
    for (Node& child : node.m_children)
        if (child.IsInFlow())
            children.push_back(&child);
    return children;
}

/// The axis along which the children follow each other, or -1 where they lie on top of each other.
int MainAxis(const Node& node)
{
    if (node.m_tag == "table")
        return node.Flag("across") ? 0 : 1;
    return node.m_tag == "row" ? 0 : node.m_tag == "col" ? 1 : -1;
}

float Wanted(Node& node, int axis);

float Largest(const std::vector<Node*>& children, int axis)
{
    float largest = 0;
    for (Node* child : children)
        largest = std::max(largest, Wanted(*child, axis));
    return largest;
}

// Along the width a cell takes cell-w, along the height row-h, and without them the largest length
// that a child wants.
float CellLength(Node& grid, int axis) { return grid.Number(axis ? "row-h" : "cell-w").value_or(Largest(Flow(grid), axis)); }

float Content(Node& node, int axis)
{
    const std::vector<Node*> children = Flow(node);
    const float gap = node.Number("gap").value_or(0), count = static_cast<float>(children.size());
    const int runs = node.Flag("across") ? 0 : 1;
    // A view asks for nothing along the axis it scrolls, or it would grow with its content.
    if (node.m_tag == "view" && axis == runs)
        return 0;
    if (node.m_tag == "grid") {
        const auto lanes = static_cast<float>(node.Count(runs ? "columns" : "rows"));
        // Seven children in 3 columns, with cells 100 high and a gap of 10, take ceil(7 / 3) = 3
        // rows: 110 * 3 - 10 = 320.
        return (CellLength(node, axis) + gap) * (axis == runs ? std::ceil(count / lanes) : lanes) - gap;
    }
    if (MainAxis(node) != axis)
        return Largest(children, axis);
    // Without children this is minus one gap, which Wanted raises to 0.
    float sum = gap * (count - 1);
    for (Node* child : children)
        sum += Wanted(*child, axis);
    return sum;
}

float Wanted(Node& node, int axis)
{
    // Kept on the node, because parents ask for the same length several times. A fixed length is
    // taken as it is, with the padding inside it.
    std::optional<float>& wanted = node.m_wanted[static_cast<std::size_t>(axis)];
    if (wanted || (wanted = Fixed(node, axis)))
        return *wanted;
    // A label asks for no width, as its text is not measured. One line at font 22 is ceil(27.5) +
    // 1 = 29 high.
    if (node.m_tag == "label")
        wanted = axis ? std::ceil(node.Number("font").value_or(22) * 1.25f * static_cast<float>(node.Count("lines"))) + 1 : 0;
    else
        wanted = std::max(Content(node, axis), 0.0f) + node.Padding()[axis] + node.Padding()[axis + 2];
    return *wanted;
}

/// A child with a size of its own is aligned in the room. Any other fills it.
Span Across(const Node& parent, Node& child, int axis, Span room)
{
    const bool isTextLine = axis == 1 && child.m_tag == "label" && child.Get("lines") != "0";
    // An alignment alone is not enough: a child that wants no length still fills the room.
    const bool keeps = Fixed(child, axis) || isTextLine || (parent.Has("align") && Wanted(child, axis) > 0);
    const float length = keeps ? Wanted(child, axis) : room.m_length;
    // Half a unit is allowed for rounding.
    if (length > room.m_length + 0.5f)
        child.Fail(Format("it is {0} {1}, and there is room for {2}", length, axis ? "high" : "wide", room.m_length));
    return {room.m_start + (room.m_length - length) * parent.Along("align", "center"), length};
}

void Place(Node& node, Span x, Span y);

void PlaceCells(Node& grid, Vec2 start, Vec2 room)
{
    const float gap = grid.Number("gap").value_or(0);
    const int runs = grid.Flag("across") ? 0 : 1, lanes = grid.Count(runs ? "columns" : "rows");
    Vec2 cell;
    cell[runs] = CellLength(grid, runs);
    // The lanes share the room, and n lanes have n - 1 gaps between them. A room of 320 with a gap
    // of 10 and 3 lanes gives 330 / 3 - 10 = 100.
    cell[1 - runs] = grid.Number(runs ? "cell-w" : "row-h").value_or((room[1 - runs] + gap) / static_cast<float>(lanes) - gap);
    if (cell[runs] < 1 || cell[1 - runs] < 0)
        grid.Fail(
            runs ? "its cells have no size: give it row-h, or give its children h" : "give it cell-w, or give its children w");
    // The centre of the first cell and the distance between cells, from which Emit sets up the
    // grid's component.
    grid.m_firstCell = start + cell / 2.0f;
    grid.m_step = cell + gap;
    int index = 0;
    for (Node* child : Flow(grid)) {
        // With 3 columns, index 5 lands in column 2 of row 1, both counted from 0.
        const Vec2 at = start + grid.m_step * (runs ? Vec2(index % lanes, index / lanes) : Vec2(index / lanes, index % lanes));
        const auto span = [&](int axis) {
            // A child with its own length sits in the middle of the cell and is cut to the cell if
            // it is larger.
            const float length = std::min(Fixed(*child, axis).value_or(cell[axis]), cell[axis]);
            return Span{at[axis] + (cell[axis] - length) / 2, length};
        };
        Place(*child, span(0), span(1));
        ++index;
    }
}

void PlaceLine(Node& node, int main, Vec2 start, Vec2 room)
{
    const std::vector<Node*> children = Flow(node);
    const float gap = node.Number("gap").value_or(0);
    const auto growth = [&](const Node& child) {
        // A label without a width in a row grows with weight 1 unless told otherwise, because it
        // would get 0 from Wanted.
        return std::max(child.Number("grow").value_or(child.m_tag == "label" && main == 0 && !Fixed(child, 0)), 0.0f);
    };
    // One gap is added up front, since the loop takes one for each child. A room of 300 with a gap
    // of 10 and two children of 100 leaves 310 - 110 - 110 = 90.
    float free = room[main] + gap, growths = 0;
    for (Node* child : children) {
        free -= gap + (growth(*child) > 0 ? 0 : Wanted(*child, main));
        growths += growth(*child);
    }
    if (free < -0.5f && node.m_tag != "table")
        node.Fail(
            Format("its children need {0} more than the {1} {2} that it has", -free, room[main], main ? "height" : "width"));
    free = std::max(free, 0.0f);
    // Where a child grows, the free length is used up and nothing is left to justify.
    float cursor = start[main] + (growths > 0 ? 0 : free * node.Along("justify", "start"));
    for (Node* child : children) {
        // A free length of 90 shared by growths 1 and 2 gives 30 and 60.
        const Span along{cursor, growth(*child) > 0 ? free * growth(*child) / growths : Wanted(*child, main)};
        const Span across = Across(node, *child, 1 - main, {start[1 - main], room[1 - main]});
        Place(*child, main ? across : along, main ? along : across);
        cursor += along.m_length + gap;
    }
}

/// A child out of the flow keeps to a side, a corner or the middle of its parent.
Span Aside(Node& child, int axis, Span parent)
{
    const std::optional<float> side = child.Sides()[static_cast<std::size_t>(axis)];
    const float shift = child.Pair("shift")[axis], wanted = Wanted(child, axis);
    // Without a side the child stretches, and the shift is its margin at both ends: in 200 with
    // shift 10 it is 180 long. With a side it keeps its wanted length, or takes the parent's if it
    // wants none.
    const float length = !side ? parent.m_length - 2 * shift : wanted > 0 ? wanted : parent.m_length;
    return {parent.m_start + shift + (parent.m_length - length) * side.value_or(0), length};
}

void Place(Node& node, Span x, Span y)
{
    const Vec2 at(x.m_start, y.m_start), size(x.m_length, y.m_length);
    // Written as a negation so that NaN fails as well.
    if (!(glm::length(at) + glm::length(size) < kLargestRectangle))
        node.Fail("it is too large or too far away");
    node.m_at = glm::round(at);
    // The node stores rounded values, but its children are placed from the exact ones, so that
    // rounding does not add up on the way down.
    node.m_size = glm::max(glm::round(size), Vec2(0));
    if (node.m_tag == "label" && node.m_size.x < 8)
        node.Fail("this label gets no width: give it w, or give what holds it w or grow");
    const Vec4 pad = node.Padding();
    const Vec2 start = at + Vec2(pad.x, pad.y), room = size - Vec2(pad.x + pad.z, pad.y + pad.w);
    if (node.m_tag == "grid")
        PlaceCells(node, start, room);
    else if (const int main = MainAxis(node); main >= 0)
        PlaceLine(node, main, start, room);
    else
        for (Node* child : Flow(node)) {
            std::array<Span, 2> spans{Span{start.x, room.x}, Span{start.y, room.y}};
            for (int axis = 0; axis < 2; ++axis) {
                Span& span = spans[static_cast<std::size_t>(axis)];
                // Along the scrolling axis a recycled child keeps the view's own length, and so
                // does a label. Others may reach past it.
                const bool scrolls = node.m_tag == "view" && axis == (node.Flag("across") ? 0 : 1);
                if (!scrolls)
                    span = Across(node, *child, axis, span);
                else if (!child->Flag("recycled")) // the content of a view may be longer than the view
                    span.m_length = child->m_tag == "label" ? span.m_length : std::max(span.m_length, Wanted(*child, axis));
            }
            Place(*child, spans[0], spans[1]);
        }
    // These are measured against the node's full rectangle, without its padding.
    for (Node& child : node.m_children)
        if (!child.IsInFlow())
            Place(child, Aside(child, 0, x), Aside(child, 1, y));
}

} // namespace

void Arrange(Node& root)
{
    // A window fills the screen, and any other root gets the size it wants. Layout starts at the
    // top left, with y growing downwards.
    const Vec2 size = root.m_tag == "window" ? kScreen : Vec2(Wanted(root, 0), Wanted(root, 1));
    Place(root, {0, size.x}, {0, size.y});
}

} // namespace engine::layout
