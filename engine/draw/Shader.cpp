#include "engine/draw/Shader.h"

#include <algorithm>

namespace engine {

namespace {

// Fragment programs. What stands before each is in Program.cpp: v_uv, v_normal, Out(colour) and the properties.

constexpr std::string_view kLit = R"(
void main()
{
    vec4 color = texture(_MainTex, v_uv) * Premultiplied(_TintColor);
    float towards = dot(normalize(v_normal), u_toLight) * 0.5 + 0.5;
    vec3 light = u_ambient + (1.0 - u_ambient) * u_light * texture(_Ramp, vec2(towards, 0.5)).rgb;
    Out(vec4(color.rgb * light, color.a));
})";

constexpr std::string_view kUnlit = R"(
void main() { Out(texture(_MainTex, v_uv) * Premultiplied(_TintColor)); }
)";

// A fast blur: four samples while the picture shrinks, then down and across.
constexpr std::string_view kShrink = R"(
void main()
{
    vec2 step = u_pixel * _DownSampleValue;
    Out((texture(_MainTex, v_uv + step) + texture(_MainTex, v_uv - step) +
         texture(_MainTex, v_uv + vec2(step.x, -step.y)) + texture(_MainTex, v_uv + vec2(-step.x, step.y))) * 0.25);
})";
#define SEVEN_SAMPLES(step)                                                                                  \
    "void main()\n{\n    vec2 step = " step ";\n"                                                            \
    "    vec4 sum = texture(_MainTex, v_uv) * 0.225;\n"                                                      \
    "    sum += (texture(_MainTex, v_uv + step) + texture(_MainTex, v_uv - step)) * 0.205;\n"                \
    "    sum += (texture(_MainTex, v_uv + step * 2.0) + texture(_MainTex, v_uv - step * 2.0)) * 0.1225;\n"   \
    "    sum += (texture(_MainTex, v_uv + step * 3.0) + texture(_MainTex, v_uv - step * 3.0)) * 0.06;\n"     \
    "    Out(sum);\n}\n"
constexpr std::string_view kFastDown = SEVEN_SAMPLES("vec2(0.0, u_pixel.y * _DownSampleValue)");
constexpr std::string_view kFastAcross = SEVEN_SAMPLES("vec2(u_pixel.x * _DownSampleValue, 0.0)");
constexpr std::string_view kSoftDown = SEVEN_SAMPLES("vec2(0.0, u_pixel.y * _BlurSpread)");
constexpr std::string_view kSoftAcross = SEVEN_SAMPLES("vec2(u_pixel.x * _BlurSpread, 0.0)");
#undef SEVEN_SAMPLES

using Kind = Shader::Kind;

const std::vector<Shader>& AllShaders()
{
    static const std::vector<Shader::Property> surface = {{"_MainTex", Kind::Texture}, {"_TintColor", Kind::Vector, Vec4(1)}};
    static const std::vector<Shader::Property> lit = {surface[0], surface[1], {"_Ramp", Kind::Ramp}};
    static const Vec4 one(1, 0, 0, 0);
    static const std::vector<Shader> all = {
        {"Lit", 2000, Blend::Replace, false, lit, {kLit}},
        {"Lit/Transparent", 3000, Blend::Normal, false, lit, {kLit}},
        {"Unlit", 2000, Blend::Replace, false, surface, {kUnlit}},
        {"Unlit/Transparent", 3000, Blend::Normal, true, surface, {kUnlit}},
        {"Unlit/Additive", 3000, Blend::Additive, true, surface, {kUnlit}},
        {"Blur/RapidBlurEffect", 0, Blend::Replace, true, {surface[0], {"_DownSampleValue", Kind::Number, one}},
         {kShrink, kFastDown, kFastAcross}},
        {"Vazezov/Post Effect/Gaussian Blur", 0, Blend::Replace, true, {surface[0], {"_BlurSpread", Kind::Number, one}},
         {kSoftDown, kSoftAcross}},
    };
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
