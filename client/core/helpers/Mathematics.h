#pragma once
#include <regex>

#include "client/core/Core.h"

namespace DravikUISystem {

/// A rectangle that is placed by its pivot.
struct LayoutRect {
    Vec2 pivot{0.5f};
    Vec2 anchoredPosition{0};
    Vec2 size{0};
};

/// Curves of the interface's motions. The factor is never clamped: what overshoots 0 to 1 overshoots the value.
/// What no motion uses at present, tests keep working.
class Mathematics {
public:
    static float LerpFloat(float from, float to, float t) { return from + (to - from) * t; }
    static Vec3 LerpVec3(const Vec3& from, const Vec3& to, float t) { return from + (to - from) * t; }

    static Vec2 QuadraticBezier2(const Vec2& start, const Vec2& end, const Vec2& control, float t)
    {
        return Quadratic(start, control, end, t);
    }
    static Vec2 QuadraticBezier3(const Vec3& start, const Vec3& end, const Vec3& control, float t); // x and y only
    static Vec2 CubicBezier2(const Vec2& start, const Vec2& end, const Vec2& control1, const Vec2& control2, float t);
    static Vec3 CubicBezier3(const Vec3& start, const Vec3& end, const Vec3& control1, const Vec3& control2, float t);

    static float EaseInQuad(float start, float end, float value) { return (end - start) * value * value + start; }
    static float EaseOutQuad(float start, float end, float value) { return -(end - start) * value * (value - 2) + start; }
    static float EaseInCubic(float start, float end, float value) { return (end - start) * value * value * value + start; }
    static float EaseOutCubic(float start, float end, float value);
    static float EaseInQuart(float start, float end, float value)
    {
        return (end - start) * value * value * value * value + start;
    }
    static float EaseOutQuart(float start, float end, float value);

    static float Frac(float value); // what is above the next lower whole number

    /// Moves the pivot; the rectangle stays where it is seen.
    static void ChangePivot(LayoutRect& rectTrans, const Vec2& targetPivot);

    /// For short texts only: matching takes stack for each character.
    static std::regex GenerateRegex(const std::string& pattern);

    /// The text without its markup tags. A ">" in a quoted attribute ends no tag.
    static std::string ExtractTags(std::string_view originalString);

    /// The point of a curve through the first and last point, drawn towards the middle one.
    template <class V>
    static V Quadratic(const V& start, const V& control, const V& end, float t)
    {
        const float rest = 1 - t;
        return rest * rest * start + 2 * rest * t * control + t * t * end;
    }
};

} // namespace DravikUISystem
