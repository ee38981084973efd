/*
 * Works out curves, easing and pivots for the interface and strips tags from texts. The functions
 * keep no state; the public cubic curves share one template, and neither curves nor easing limit
 * their t or value to 0 to 1.
 */
#include "client/core/helpers/Mathematics.h"

#include <cmath>

namespace DravikUISystem {

namespace {

template <class V>
V Cubic(const V& start, const V& end, const V& control1, const V& control2, float t)
{
    // The four weights add up to 1: at t = 0.5 they are 1/8, 3/8, 3/8 and 1/8.
    const float rest = 1 - t;
    return rest * rest * rest * start + 3 * rest * rest * t * control1 + 3 * rest * t * t * control2 + t * t * t * end;
}

} // namespace

Vec2 Mathematics::QuadraticBezier3(const Vec3& start, const Vec3& end, const Vec3& control, float t)
{
    return Quadratic(Vec2(start), Vec2(control), Vec2(end), t);
}

Vec2 Mathematics::CubicBezier2(const Vec2& start, const Vec2& end, const Vec2& control1, const Vec2& control2, float t)
{
    return Cubic(start, end, control1, control2, t);
}

Vec3 Mathematics::CubicBezier3(const Vec3& start, const Vec3& end, const Vec3& control1, const Vec3& control2, float t)
{
    return Cubic(start, end, control1, control2, t);
}

float Mathematics::EaseOutCubic(float start, float end, float value)
{
    // Runs from -1 to 0, so the change is fast first and slow at the end: half the time covers
    // 0.875 of the way, in EaseOutQuart 0.9375.
    const float v = value - 1;
    return (end - start) * (v * v * v + 1) + start;
}

float Mathematics::EaseOutQuart(float start, float end, float value)
{
    const float v = value - 1;
    return -(end - start) * (v * v * v * v - 1) + start;
}

// Negative values count up from the lower whole number: -0.25 gives 0.75.
float Mathematics::Frac(float value) { return value - std::floor(value); }

void Mathematics::ChangePivot(LayoutRect& rectTrans, const Vec2& targetPivot)
{
    // Makes up for the pivot's move, and so needs the old pivot: from 0 to 0.5 on a width of 200
    // adds 100.
    rectTrans.anchoredPosition += (targetPivot - rectTrans.pivot) * rectTrans.size;
    rectTrans.pivot = targetPivot;
}

// A malformed pattern throws std::regex_error.
std::regex Mathematics::GenerateRegex(const std::string& pattern) { return std::regex(pattern); }

std::string Mathematics::ExtractTags(std::string_view originalString)
{
    // For each place, where a tag ends that is open there; worked out from the back, so that no text takes long.
    const std::size_t size = originalString.size();
    constexpr std::size_t kNowhere = std::string_view::npos;
    std::vector<std::size_t> ends(size + 1, kNowhere);
    std::size_t nextSingle = kNowhere, nextDouble = kNowhere;
    for (std::size_t i = size; i-- > 0;) {
        const char c = originalString[i];
        std::size_t& nextQuote = c == '\'' ? nextSingle : nextDouble;
        if (c == '>')
            ends[i] = i;
        else if (c == '\'' || c == '"')
            ends[i] = nextQuote == kNowhere ? kNowhere : ends[nextQuote + 1];
        else
            ends[i] = ends[i + 1];
        // Set only after its use above, or a quote would find itself as its partner.
        if (c == '\'' || c == '"')
            nextQuote = i;
    }
    std::string text;
    for (std::size_t i = 0; i < size; ++i) {
        // A < without an end stays as text, while <a b=">">x leaves just x.
        if (originalString[i] == '<' && ends[i + 1] != kNowhere)
            i = ends[i + 1];
        else
            text += originalString[i];
    }
    return text;
}

} // namespace DravikUISystem
