#include "engine/draw/Shader.h"

#include <algorithm>
#include <limits>

namespace engine {

namespace {

// Fragment programs. What stands before each is in Program.cpp: what the corners hand on, Surface(uv), Out(colour)
// and the properties.

constexpr std::string_view kLit = R"(
void main()
{
    vec4 color = Surface(v_uv);
    float towards = dot(normalize(v_normal), u_toLight) * 0.5 + 0.5;
    vec3 light = u_ambient + (1.0 - u_ambient) * u_light * texture(_Ramp, vec2(towards, 0.5)).rgb;
    Out(vec4(color.rgb * light, color.a));
})";

constexpr std::string_view kUnlit = R"(
void main() { Out(Surface(v_uv)); }
)";

// One picture of a square sheet, counted row by row from the top left.
constexpr std::string_view kSheet = R"(
void main()
{
    int size = max(int(_SizeXY), 1), index = max(int(_Index), 0) % (size * size);
    Out(Surface((v_uv + vec2(index % size, size - 1 - index / size)) / float(size)));
})";

// The depth of a reflection is 0 on the mirror and 1 where nothing solid is seen: it may fade on that way.
constexpr std::string_view kMirror = R"(
void main()
{
    vec4 place = _ProjMatrix * vec4(v_scaled, 1.0);
    float share = _Reflectivity * clamp(1.0 - _DepthFade * textureProj(_ReflectionDepthTex, place).r, 0.0, 1.0);
    vec4 seen = textureProj(_ReflectionTex, place) * share;
    Out(Surface(v_uv) * (1.0 - seen.a) + seen);
})";

// A fast blur: four samples while the picture shrinks, then down and across.
constexpr std::string_view kShrink = R"(
void main()
{
    vec2 step = u_pixel * _DownSampleValue;
    Out((texture(_MainTex, v_uv + step) + texture(_MainTex, v_uv - step) +
         texture(_MainTex, v_uv + vec2(step.x, -step.y)) + texture(_MainTex, v_uv + vec2(-step.x, step.y))) * 0.25);
})";
#define SEVEN_SAMPLES(step)                                                                                                      \
    "void main()\n{\n    vec2 step = " step ";\n"                                                                                \
    "    vec4 sum = texture(_MainTex, v_uv) * 0.225;\n"                                                                          \
    "    sum += (texture(_MainTex, v_uv + step) + texture(_MainTex, v_uv - step)) * 0.205;\n"                                    \
    "    sum += (texture(_MainTex, v_uv + step * 2.0) + texture(_MainTex, v_uv - step * 2.0)) * 0.1225;\n"                       \
    "    sum += (texture(_MainTex, v_uv + step * 3.0) + texture(_MainTex, v_uv - step * 3.0)) * 0.06;\n"                         \
    "    Out(sum);\n}\n"
constexpr std::string_view kFastDown = SEVEN_SAMPLES("vec2(0.0, u_pixel.y * _DownSampleValue)");
constexpr std::string_view kFastAcross = SEVEN_SAMPLES("vec2(u_pixel.x * _DownSampleValue, 0.0)");
constexpr std::string_view kSoftDown = SEVEN_SAMPLES("vec2(0.0, u_pixel.y * _BlurSpread)");
constexpr std::string_view kSoftAcross = SEVEN_SAMPLES("vec2(u_pixel.x * _BlurSpread, 0.0)");
#undef SEVEN_SAMPLES

using Kind = Shader::Kind;

Shader ClippedTwin(Shader shader)
{
    constexpr float kFar = std::numeric_limits<float>::max();
    shader.m_name += " 1";
    shader.m_properties.push_back({"_Area", Kind::Vector, {-kFar, -kFar, kFar, kFar}});
    shader.m_isClipped = true;
    return shader;
}

std::vector<Shader> MakeShaders()
{
    const Vec4 one(1, 0, 0, 0);
    const Shader::Property picture{"_MainTex", Kind::Texture}, tint{"_TintColor", Kind::Vector, Vec4(1)},
        ramp{"_Ramp", Kind::Ramp};
    const Shader forSurfaces[] = {
        {"Lit", 2000, Blend::Replace, false, {picture, tint, ramp}, {kLit}},
        {"Lit/Transparent", 3000, Blend::Normal, false, {picture, tint, ramp}, {kLit}},
        {"Unlit", 2000, Blend::Replace, false, {picture, tint}, {kUnlit}},
        {"Unlit/Transparent", 3000, Blend::Normal, true, {picture, tint}, {kUnlit}},
        {"Unlit/Additive", 3000, Blend::Additive, true, {picture, tint}, {kUnlit}},
        {"Unlit/Sheet",
         3000,
         Blend::Normal,
         true,
         {picture, tint, {"_SizeXY", Kind::Number, one}, {"_Index", Kind::Number}},
         {kSheet}},
        {"Mirror",
         2000,
         Blend::Replace,
         false,
         {picture,
          tint,
          {"_ReflectionTex", Kind::Reflection},
          {"_ReflectionDepthTex", Kind::Reflection},
          {"_ProjMatrix", Kind::Matrix},
          {"_Reflectivity", Kind::Number, one * 0.6f},
          {"_DepthFade", Kind::Number}},
         {kMirror}},
    };
    std::vector<Shader> all = {
        {"Blur/RapidBlurEffect",
         0,
         Blend::Replace,
         true,
         {picture, {"_DownSampleValue", Kind::Number, one}},
         {kShrink, kFastDown, kFastAcross}},
        {"Vazezov/Post Effect/Gaussian Blur",
         0,
         Blend::Replace,
         true,
         {picture, {"_BlurSpread", Kind::Number, one}},
         {kSoftDown, kSoftAcross}},
    };
    for (const Shader& shader : forSurfaces)
        all.insert(all.end(), {shader, ClippedTwin(shader)});
    return all;
}

const std::vector<Shader>& AllShaders()
{
    static const std::vector<Shader> all = MakeShaders();
    return all;
}

} // namespace

const Shader* Shader::Find(std::string_view name)
{
    const auto found = std::ranges::find(AllShaders(), name, &Shader::m_name);
    return found == AllShaders().end() ? nullptr : &*found;
}

const Shader::Property* Shader::FindProperty(std::string_view name) const
{
    const auto found = std::ranges::find(m_properties, name, &Property::m_name);
    return found == m_properties.end() ? nullptr : &*found;
}

} // namespace engine
