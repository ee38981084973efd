/*
 * Puts GLSL programs together from common pieces and a shader's own text, keeps each variant it
 * has made, and sets what a material needs before drawing. Programs::Use leads through it:
 * ReadValues gathers values into m_values and finds the switches they turn on, these become part
 * of the key that finds or compiles the program, and SetValues hands the values over. The two
 * belong to the same call, as the next use overwrites m_values. SetBlend and UseTexture change the
 * context's state directly and serve the interface pass as well.
 */
#include "engine/draw/gles/Program.h"

#include <algorithm>
#include <array>

#include <GLES3/gl3.h>
#include <glm/gtc/type_ptr.hpp>

#include "engine/base/Format.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/gles/QualityLevel.h"
#include "engine/scene/Clock.h"

namespace engine {

namespace {

constexpr int kFineRamp = 256; // pixels wide

// The #version line has to open the source, so Compile sends this as the first part, ahead of any
// defines.
constexpr std::string_view kVersion = "#version 300 es\nprecision highp float;\nprecision highp int;\n";

// What the corners hand on. v_scaled is the place in the object's own axes, but in the world's units.
constexpr std::string_view kHandedOn[] = {"vec2 v_uv", "vec3 v_normal", "vec4 v_color", "vec3 v_world", "vec3 v_scaled"};

// A joint takes three vec4 rows, so joint 5 begins at 15. Row blends the same row of four joints
// by weight, and transpose turns three such rows into the matrix. The outline widens the shape
// along its normals and also pushes it away from the eye, so that it stays behind the figure. With
// u_eye.w at 1 the eye is a point, with 0 a direction that is the same for every corner.
constexpr std::string_view kSurfaceVertex = R"(
layout(location = 0) in vec3 a_position;
layout(location = 1) in vec3 a_normal;
layout(location = 2) in vec2 a_uv;
layout(location = 3) in vec4 a_color;
uniform mat4 u_view;
uniform mat4 u_clip;
uniform vec3 u_scale;
uniform vec4 u_place;
#ifdef JOINTS
layout(location = 4) in uvec4 a_joints;
layout(location = 5) in vec4 a_weights;
uniform vec4 u_joints[JOINTS * 3];
vec4 Row(uint row)
{
    uvec4 at = a_joints * 3u + row;
    return u_joints[at.x] * a_weights.x + u_joints[at.y] * a_weights.y + u_joints[at.z] * a_weights.z + u_joints[at.w] * a_weights.w;
}
#else
uniform mat4 u_world;
#endif
#ifdef OUTLINE
#ifndef CHARACTER
uniform float _OutlineWidth;
#endif
uniform vec4 u_eye;
uniform float u_pixelHeight;
#endif
void main()
{
#ifdef JOINTS
    mat4x3 place = transpose(mat3x4(Row(0u), Row(1u), Row(2u)));
#else
    mat4x3 place = mat4x3(u_world);
#endif
    vec3 world = place * vec4(a_position, 1.0);
    // The cofactors turn a normal rightly under uneven scale; a mirroring would flip it.
    mat3 turn = mat3(cross(place[1], place[2]), cross(place[2], place[0]), cross(place[0], place[1]));
    vec3 normal = turn * a_normal * sign(dot(turn[0], place[0]));
    normal *= inversesqrt(max(dot(normal, normal), 1e-30));
#ifdef OUTLINE
    // Far away the outline stays a pixel wide, up to three times its width.
    float width = _OutlineWidth * length(place[1]);
    width = clamp(u_pixelHeight * (u_clip * vec4(world, 1.0)).w, width, width * 3.0);
#ifdef CHARACTER
    width *= a_color.x;
#endif
    world += (normal + normalize(world * u_eye.w - u_eye.xyz) * 0.8) * width;
#endif
#ifdef CHARACTER
    v_normal = mat3(u_view) * normal;
#else
    v_normal = normal;
#endif
    v_uv = a_uv * u_place.zw + u_place.xy;
    v_color = a_color;
#if defined(OUTLINE) && defined(CHARACTER)
    v_color = vec4(OutlineColor(), 1.0);
#endif
    v_world = world;
    v_scaled = a_position * u_scale;
    gl_Position = u_clip * vec4(world, 1.0);
})";

// One triangle that covers the whole target.
constexpr std::string_view kPictureVertex = R"(
uniform mat4 u_unproject;
void main()
{
    v_uv = vec2(float(gl_VertexID & 1), float(gl_VertexID >> 1)) * 2.0;
    v_color = vec4(1.0);
    v_world = v_scaled = vec3(v_uv * 2.0 - 1.0, 0.0);
    gl_Position = vec4(v_world, 1.0);
#ifdef SKY
    v_normal = (u_unproject * gl_Position).xyz;
    gl_Position.z = 1.0;
#else
    v_normal = vec3(0.0, 1.0, 0.0);
#endif
})";

// Of a widget, v_world is in the toolkit's units and v_scaled in parts of the screen.
constexpr std::string_view kWidgetVertex = R"(
layout(location = 0) in vec2 a_position;
layout(location = 1) in vec2 a_uv;
layout(location = 2) in vec4 a_color;
uniform vec2 u_scale;
void main()
{
    v_uv = a_uv;
    v_normal = vec3(0.0, 0.0, -1.0);
    v_color = a_color;
    v_world = vec3(a_position, 0.0);
    v_scaled = vec3(a_position * u_scale * 0.5 + 0.5, 0.0);
    gl_Position = vec4(a_position * u_scale, 0.0, 1.0);
})";

// Colours are multiplied with their alpha. One that adds light covers nothing.
constexpr std::string_view kFragment = R"(
uniform vec3 u_toLight;
uniform vec3 u_light;
uniform vec3 u_ambient;
uniform vec2 u_pixel;
uniform float u_cover;
uniform float u_time;
uniform vec4 u_region;
uniform vec2 u_softness;
out vec4 o_color;
#if defined(TEXTURED) && defined(CHARACTER)
// Patterns run around a garment in few texels and along it in many, which would choose too small a mipmap.
#define MainTexture(uv) texture(_MainTex, uv, -1.0)
#elif defined(TEXTURED)
#define MainTexture(uv) texture(_MainTex, uv)
#else
#define MainTexture(uv) vec4(1.0)
#endif
#define Surface(uv) (MainTexture(uv) * Premultiplied(_TintColor * v_color))
void Out(vec4 color)
{
#ifdef CLIPPED
    if (any(lessThan(v_world.xy, _Area.xy)) || any(greaterThan(v_world.xy, _Area.zw)))
        discard;
#endif
#ifdef CUTOUT
    if (color.a < max(_Cutoff, 0.001))
        discard;
    color /= color.a;
#endif
#ifdef DISSOLVES
    // In a pattern of 4 x 4 dots: whole at an arm's length, and gone at half of it.
    ivec2 place = ivec2(gl_FragCoord.xy);
    int mixed = place.x ^ place.y;
    int rank = (mixed & 1) << 3 | (place.y & 1) << 2 | mixed & 2 | (place.y & 2) >> 1;
    if (smoothstep(0.35, 0.7, 1.0 / gl_FragCoord.w) * 16.0 < float(rank) + 0.5)
        discard;
#endif
#ifdef WIDGET
    vec2 inside = (u_region.zw - abs(v_world.xy - u_region.xy)) / u_softness;
    color *= u_region.z > 0.0 ? clamp(min(inside.x, inside.y), 0.0, 1.0) : 1.0;
#endif
    o_color = vec4(color.rgb, color.a * u_cover);
}
)";

std::string HandedOn(std::string_view way)
{
    std::string text;
    for (const std::string_view value : kHandedOn)
        text += Format("{0} {1};\n", way, value);
    return text;
}

bool IsInScene(Drawn drawn) { return drawn == Drawn::Surface || drawn == Drawn::Skin; }
// Rests on the order of Shader::Kind: the kinds that hold a picture come first, and Reflection
// ends them.
bool IsTexture(const Shader::Property& property) { return property.m_kind <= Shader::Kind::Reflection; }

std::string DefinesOf(const Shader& shader, int pass, Drawn drawn, bool dissolves, u32 switches)
{
    std::string text(shader.m_defines);
    const auto define = [&](bool isOn, std::string_view name) { text += isOn ? Format("#define {0}\n", name) : ""; };
    define(shader.m_isClipped, "CLIPPED");
    // Pass 1 of an outlined shader is its outline; Use turns the culling around for the same pass.
    define(shader.m_isOutlined && pass == 1, "OUTLINE");
    define(drawn == Drawn::Skin, Format("JOINTS {0}", MeshSkin::kMostJoints));
    define(drawn == Drawn::Sky, "SKY");
    define(drawn == Drawn::Widget, "WIDGET");
    define(dissolves, "DISSOLVES");
    // Bit i stands for the switch of property i. Where several share a switch, ReadValues sets
    // only the bit of the first, so the name is defined once.
    for (std::size_t i = 0; i < shader.m_properties.size(); ++i)
        define(switches >> i & 1, shader.m_properties[i].m_switch);
    return text;
}

std::string PropertiesOf(const Shader& shader)
{
    std::string text = "vec4 Premultiplied(vec4 color) { return vec4(color.rgb * color.a, color.a); }\n";
    // The kind's value is the index, so this has to follow the order of Shader::Kind.
    constexpr const char* kTypes[] = {"sampler2D", "sampler2D", "sampler2D", "highp sampler2D", "float", "vec4", "mat4"};
    for (const Shader::Property& property : shader.m_properties)
        text += Format("uniform {0} {1};\n", kTypes[static_cast<int>(property.m_kind)], property.m_name);
    return text;
}

// The shader's functions go before the body, which calls OutlineColor from them. A vertex has no
// neighbours to choose a mipmap by, so MainTexture names level 2 itself.
std::string VertexOf(const Shader& shader, int pass, Drawn drawn)
{
    std::string text = HandedOn("out");
    // A figure's outline has the colour of its corners. Most of it lies behind the figure, and the software renderer shades
    // that too when it multisamples.
    if (shader.m_isOutlined && pass == 1 && !shader.m_functions.empty())
        text +=
            PropertiesOf(shader) + "#define MainTexture(uv) textureLod(_MainTex, uv, 2.0)\n" + std::string(shader.m_functions);
    return text.append(IsInScene(drawn) ? kSurfaceVertex : drawn == Drawn::Widget ? kWidgetVertex : kPictureVertex);
}

std::string FragmentOf(const Shader& shader, int pass)
{
    std::string text = HandedOn("in") + PropertiesOf(shader);
    // GLSL wants things declared before their use: the functions can call on Surface and Out from
    // kFragment, and the pass on all of them.
    return text.append(kFragment).append(shader.m_functions).append(shader.m_passes[static_cast<std::size_t>(pass)]);
}

u32 Compile(GLenum kind, std::string_view text)
{
    const u32 shader = glCreateShader(kind);
    // The lengths go along because a string_view need not end in a zero.
    const char* parts[] = {kVersion.data(), text.data()};
    const int lengths[] = {static_cast<int>(kVersion.size()), static_cast<int>(text.size())};
    glShaderSource(shader, 2, parts, lengths);
    glCompileShader(shader);
    int isGood = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isGood);
    if (isGood)
        return shader;
    // A longer log is cut to fit. The shader is deleted before the throw, as nothing else owns it.
    char why[1024] = "";
    glGetShaderInfoLog(shader, sizeof why, nullptr, why);
    glDeleteShader(shader);
    throw std::runtime_error(Format("the graphics driver refuses a shader: {0}", why));
}

} // namespace

Program::Program(std::string_view vertex, std::string_view fragment) : m_name(glCreateProgram())
{
    const std::array shaders = {Compile(GL_VERTEX_SHADER, vertex), Compile(GL_FRAGMENT_SHADER, fragment)};
    for (const u32 shader : shaders)
        glAttachShader(m_name, shader);
    glLinkProgram(m_name);
    // The linked program no longer needs its shaders. They are detached first, since an attached
    // shader is only marked for deletion.
    for (const u32 shader : shaders) {
        glDetachShader(m_name, shader);
        glDeleteShader(shader);
    }
    int isGood = 0, count = 0;
    glGetProgramiv(m_name, GL_LINK_STATUS, &isGood);
    if (!isGood)
        throw std::runtime_error("the graphics driver cannot link a shader");
    // Asked once, so that Place need not go to the driver. Only uniforms that the linked program
    // uses are listed, and an array goes by its first element, such as u_joints[0].
    glGetProgramiv(m_name, GL_ACTIVE_UNIFORMS, &count);
    for (int i = 0; i < count; ++i) {
        char name[128] = "";
        int size = 0;
        GLenum type = 0;
        glGetActiveUniform(m_name, static_cast<u32>(i), sizeof name, nullptr, &size, &type, name);
        m_places.emplace_back(name, glGetUniformLocation(m_name, name));
    }
}

Program::~Program() { glDeleteProgram(m_name); }

void Program::Use() const { glUseProgram(m_name); }

int Program::Place(std::string_view uniform) const
{
    // An unknown name gives -1, which glUniform ignores, so callers may set what this variant does
    // not use.
    const auto found = std::ranges::find(m_places, uniform, &std::pair<std::string, int>::first);
    return found == m_places.end() ? -1 : found->second;
}

// glUniform works on the program in use, so Use has to come before any Set.
void Program::Set(std::string_view uniform, float value) const { glUniform1f(Place(uniform), value); }
void Program::Set(std::string_view uniform, const Vec2& value) const { glUniform2fv(Place(uniform), 1, glm::value_ptr(value)); }
void Program::Set(std::string_view uniform, const Vec3& value) const { glUniform3fv(Place(uniform), 1, glm::value_ptr(value)); }
void Program::Set(std::string_view uniform, const Vec4& value) const { glUniform4fv(Place(uniform), 1, glm::value_ptr(value)); }
void Program::Set(std::string_view uniform, const glm::mat4& value) const
{
    glUniformMatrix4fv(Place(uniform), 1, GL_FALSE, glm::value_ptr(value));
}
void Program::Set(std::string_view uniform, const glm::mat3& value) const
{
    glUniformMatrix3fv(Place(uniform), 1, GL_FALSE, glm::value_ptr(value));
}

Programs::Made::Made(const Key& key)
    : m_program(DefinesOf(*key.m_shader, key.m_pass, key.m_drawn, key.m_dissolves, key.m_switches) +
                    VertexOf(*key.m_shader, key.m_pass, key.m_drawn),
          DefinesOf(*key.m_shader, key.m_pass, key.m_drawn, key.m_dissolves, key.m_switches) +
              FragmentOf(*key.m_shader, key.m_pass))
{
    // One place for each property, in the same order, so that SetValues can walk both lists with
    // one index.
    for (const Shader::Property& property : key.m_shader->m_properties)
        m_places.push_back(m_program.Place(property.m_name));
}

/// Fills m_values and answers the switches that are on.
u32 Programs::ReadValues(const Material& material, const Usage& usage)
{
    const std::vector<Shader::Property>& properties = material.GetShader().m_properties;
    m_values.assign(properties.size(), {});
    u32 switches = 0;
    for (std::size_t i = 0; i < properties.size(); ++i) {
        const Shader::Property& property = properties[i];
        Value& value = m_values[i];
        // The caller's picture goes before the material's own, which is how a widget's texture
        // gets into a material's program. Overrides reach only what is not a texture.
        if (usage.m_mainTexture && property.m_name == "_MainTex")
            value.m_texture = usage.m_mainTexture;
        else if (IsTexture(property))
            value.m_texture = material.GetTexture(property.m_name).get();
        else if (usage.m_overrides && usage.m_overrides->contains(property.m_name))
            value.m_vector = usage.m_overrides->find(property.m_name)->second;
        else
            value.m_vector = material.GetVector(property.m_name);
        if (property.m_kind == Shader::Kind::Reflection && usage.m_isInMirror)
            value.m_texture = nullptr; // it was made for another camera, and may be the target right now
        // A switch is on when the texture is there or the value differs from its initial one. If
        // properties 2 and 5 share a switch, either of them sets bit 2, so both lead to the same
        // key.
        if (!property.m_switch.empty() &&
            (IsTexture(property) ? value.m_texture != nullptr : value.m_vector != property.m_initial))
            switches |=
                1u << (std::ranges::find(properties, property.m_switch, &Shader::Property::m_switch) - properties.begin());
    }
    return switches;
}

void Programs::SetValues(const Made& made, const Material& material, const Usage& usage) const
{
    using Kind = Shader::Kind;
    const std::vector<Shader::Property>& properties = material.GetShader().m_properties;
    int unit = 0;
    for (std::size_t i = 0; i < properties.size(); ++i) {
        const Kind kind = properties[i].m_kind;
        const int place = made.m_places[i];
        const Value& value = m_values[i];
        // The program does not use this property; skipping it also spares a texture unit.
        if (place < 0)
            continue;
        if (kind == Kind::Number) {
            glUniform1f(place, value.m_vector.x);
        } else if (kind == Kind::Vector) {
            glUniform4fv(place, 1, glm::value_ptr(value.m_vector));
        } else if (kind == Kind::Matrix) {
            // Matrices come straight from the material and not from m_values, so an override does
            // not change what is set here.
            glUniformMatrix4fv(place, 1, GL_FALSE, glm::value_ptr(material.GetMatrix(properties[i].m_name)));
        } else {
            // A sampler without a complete texture reads black, so each gets one: m_clear for
            // decals and reflections, m_white for the other kinds.
            const Texture& missing = kind == Kind::Decal || kind == Kind::Reflection ? *m_clear : *m_white;
            const bool isInScene = IsInScene(usage.m_drawn),
                       repeats = kind == Kind::Texture && isInScene && !material.m_clampsTextures;
            const Texture& texture = value.m_texture ? *value.m_texture : missing;
            // A figure is too small and moves too much for anybody to see where one mipmap ends.
            const Mipmaps mipmaps = !isInScene || kind == Kind::Ramp ? Mipmaps::None
                                    : usage.m_drawn == Drawn::Skin   ? Mipmaps::Nearest
                                                                     : Mipmaps::Blended;
            // Leaves the texture bound in the active unit, which is what the filter calls below
            // work on.
            UseTexture(texture, unit, repeats ? Wrap::Repeat : Wrap::Clamp, mipmaps);
            // Neighbours in a fine ramp are so alike that mixing them would only cost time, on every pixel of every figure.
            if (kind == Kind::Ramp && texture.Width() >= kFineRamp)
                for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
                    glTexParameteri(GL_TEXTURE_2D, filter, GL_NEAREST);
            // Only textures in use are counted, so the units fill up from 0 without gaps.
            glUniform1i(place, unit++);
        }
    }
}

const Program& Programs::Use(const Material& material, const Usage& usage)
{
    const Shader& shader = material.GetShader();
    // A pass that the shader lacks becomes pass 0: with two passes, both 2 and -1 do.
    const int pass = usage.m_pass >= 0 && usage.m_pass < std::ssize(shader.m_passes) ? usage.m_pass : 0;
    const Key key{&shader, pass, usage.m_drawn, usage.m_dissolves, ReadValues(material, usage)};
    // Compiles only when the key is new, so the first use of a variant takes longer and may throw.
    const Made& made = m_programs.try_emplace(key, key).first->second;
    made.m_program.Use();
    SetValues(made, material, usage);
    SetBlend(shader.m_blend);
    made.m_program.Set("u_cover", shader.m_blend == Blend::Additive ? 0.0f : 1.0f);
    // Kept below 3600, where a float still has steps of about 0.00024. With larger times the
    // movement would become ever coarser.
    if (shader.m_isMoving)
        made.m_program.Set("u_time", static_cast<float>(std::fmod(Clock::UnscaledTime(), 3600)));
    // An outline shows only the far side of its widened shape, which peeks out around the figure.
    // It is culled even when the material is two-sided, as its near side would cover the figure.
    const bool isOutline = shader.m_isOutlined && pass == 1;
    if (!IsInScene(usage.m_drawn) || (!isOutline && (shader.m_isTwoSided || material.m_isTwoSided)))
        glDisable(GL_CULL_FACE);
    else
        glEnable(GL_CULL_FACE);
    glCullFace(isOutline ? GL_FRONT : GL_BACK);
    return made.m_program;
}

// No buffer is read: kPictureVertex makes the corners (-1, -1), (3, -1) and (-1, 3) from
// gl_VertexID, and what lies outside the target is cut off. A program with that vertex text must
// be in use.
void Programs::CoverTarget() const
{
    glBindVertexArray(*m_noCorners);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glBindVertexArray(0);
}

// Expects colours multiplied with their alpha: red at half, (0.5, 0, 0, 0.5), on white gives (1,
// 0.5, 0.5). Additive takes the same path, so its program needs u_cover at 0, which leaves what
// lies below whole.
void SetBlend(Blend blend)
{
    if (blend == Blend::Replace) {
        glDisable(GL_BLEND);
    } else {
        glEnable(GL_BLEND);
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    }
}

void UseTexture(const Texture& texture, int unit, Wrap wrap, Mipmaps mipmaps)
{
    glActiveTexture(GL_TEXTURE0 + static_cast<u32>(unit));
    GpuTexture& device = GpuTexture::Of(texture);
    // Targets and formats other than Rgba are read at full size, whatever the caller asks for.
    const bool hasMipmaps = mipmaps != Mipmaps::None && !texture.IsTarget() && texture.PixelFormat() == Texture::Format::Rgba;
    if (hasMipmaps)
        device.NeedMipmaps();
    // Bound after Of and NeedMipmaps, so that the unit ends up with this texture whatever they
    // bind.
    glBindTexture(GL_TEXTURE_2D, device.Name());
    const int edge = wrap == Wrap::Clamp ? GL_CLAMP_TO_EDGE : GL_REPEAT;
    // Wrap and filter belong to the texture and not to the unit, so each use sets them anew. If
    // one draw uses a texture twice, the last setting counts for both.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
    const bool isDepth = texture.PixelFormat() == Texture::Format::Depth;
    const bool areBlended = mipmaps == Mipmaps::Blended && QualityLevel::Current().m_blendsMipmaps;
    const int withMipmaps = areBlended ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR_MIPMAP_NEAREST;
    // OpenGL ES 3 cannot filter plain depths linearly; the texture would count as incomplete. A
    // mipmap filter is likewise chosen only after NeedMipmaps was called.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, hasMipmaps ? withMipmaps : isDepth ? GL_NEAREST : GL_LINEAR);
}

} // namespace engine
