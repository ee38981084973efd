/*
 * Turns the text of the puzzle figures into poses and back. Read cuts it into lines and fields,
 * and ReadPose makes three numbers of each field; anything malformed throws. Text writes the same
 * layout, so its output can be read again.
 */
#include "client/pets/babies/puzzle/PuzzleFigures.h"

#include "engine/base/Text.h"

namespace Modules::UI {

namespace {

PiecePose ReadPose(std::string_view field)
{
    const std::vector<std::string_view> parts = Split(field, ",");
    std::array<float, 3> numbers{};
    // A missing part fails like one that is no number: "1,2" throws at the third step. Parts after
    // the third are ignored.
    for (std::size_t i = 0; i < numbers.size(); ++i) {
        const std::optional<float> number = i < parts.size() ? Parse<float>(parts[i]) : std::nullopt;
        if (!number)
            throw std::runtime_error(Format("\"{0}\" is not the place and the angle of a piece", field));
        numbers[i] = *number;
    }
    return {numbers[0], numbers[1], numbers[2]};
}

} // namespace

/* static */ PuzzleFigures PuzzleFigures::Read(std::string_view text)
{
    PuzzleFigures figures;
    for (std::string_view line : Split(text, "\n", Empty::Drop)) {
        if (line.ends_with('\r'))
            line.remove_suffix(1);
        // Needed even though empty lines are dropped above, because a line of only "\r" becomes
        // empty just now.
        if (line.empty())
            continue;
        const std::vector<std::string_view> fields = Split(line, "\t");
        // More fields are allowed, since the tab that Text puts after the last piece can leave an
        // empty field at the end.
        if (fields.size() < UI_SevenPieceItem::kCount)
            throw std::runtime_error(Format("a figure of the puzzle has {0} pieces", fields.size()));
        Figure& figure = figures.m_lines.emplace_back();
        std::transform(fields.begin(), fields.begin() + UI_SevenPieceItem::kCount, figure.begin(), ReadPose);
    }
    return figures;
}

std::string PuzzleFigures::Text() const
{
    std::string text;
    for (const Figure& figure : m_lines) {
        for (const PiecePose& pose : figure)
            text += Format("{0},{1},{2}\t", pose.m_x, pose.m_y, pose.m_angle);
        text += "\n";
    }
    return text;
}

} // namespace Modules::UI
