#include "engine/draw/gles/Program.h"

#include <algorithm>

#include <GLES3/gl3.h>
#include <glm/gtc/type_ptr.hpp>

#include "engine/base/Format.h"
#include "engine/draw/gles/Gpu.h"

namespace engine {

namespace {

constexpr std::string_view kVersion = "#version 300 es\nprecision highp float;\nprecision highp int;\n";

// What the corners hand on. v_scaled is the place in the object's own axes, but in the world's units.
constexpr std::string_view kHandedOn[] = {"vec2 v_uv", "vec3 v_normal", "vec4 v_color", "vec3 v_world", "vec3 v_scaled"};

constexpr std::string_view kSurfaceVertex = R"(
layout(location = 0) in vec3 a_position;
layout(location = 1) in vec3 a_normal;
layout(location = 2) in vec2 a_uv;
layout(location = 3) in vec4 a_color;
uniform mat4 u_world;
uniform mat4 u_clip;
uniform mat3 u_turn;
uniform vec3 u_scale;
uniform vec4 u_place;
void main()
{
    vec4 world = u_world * vec4(a_position, 1.0);
    v_uv = a_uv * u_place.zw + u_place.xy;
    v_normal = u_turn * a_normal;
    v_color = a_color;
    v_world = world.xyz;
    v_scaled = a_position * u_scale;
    gl_Position = u_clip * world;
})";

// One triangle that covers the whole target.
constexpr std::string_view kPictureVertex = R"(
void main()
{
    v_uv = vec2(float(gl_VertexID & 1), float(gl_VertexID >> 1)) * 2.0;
    v_normal = vec3(0.0, 1.0, 0.0);
    v_color = vec4(1.0);
    v_world = v_scaled = vec3(v_uv * 2.0 - 1.0, 0.0);
    gl_Position = vec4(v_world, 1.0);
})";

// Colours are multiplied with their alpha. One that adds light covers nothing.
constexpr std::string_view kFragment = R"(
uniform vec3 u_toLight;
uniform vec3 u_light;
uniform vec3 u_ambient;
uniform vec2 u_pixel;
uniform float u_cover;
out vec4 o_color;
vec4 Premultiplied(vec4 color) { return vec4(color.rgb * color.a, color.a); }
#define Surface(uv) (texture(_MainTex, uv) * Premultiplied(_TintColor * v_color))
void Out(vec4 color)
{
#ifdef CLIPPED
    if (any(lessThan(v_world.xy, _Area.xy)) || any(greaterThan(v_world.xy, _Area.zw)))
        discard;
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

std::string VertexOf(Drawn drawn) { return HandedOn("out").append(drawn == Drawn::Surface ? kSurfaceVertex : kPictureVertex); }

std::string FragmentOf(const Shader& shader, int pass)
{
    std::string text = HandedOn("in") + (shader.m_isClipped ? "#define CLIPPED\n" : "");
    constexpr const char* kTypes[] = {"sampler2D", "sampler2D", "highp sampler2D", "float", "vec4", "mat4"};
    for (const Shader::Property& property : shader.m_properties)
        text += Format("uniform {0} {1};\n", kTypes[static_cast<int>(property.m_kind)], property.m_name);
    return text.append(kFragment).append(shader.m_passes[static_cast<std::size_t>(pass)]);
}

u32 Compile(GLenum kind, std::string_view text)
{
    const u32 shader = glCreateShader(kind);
    const char* parts[] = {kVersion.data(), text.data()};
    const int lengths[] = {static_cast<int>(kVersion.size()), static_cast<int>(text.size())};
    glShaderSource(shader, 2, parts, lengths);
    glCompileShader(shader);
    int isGood = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isGood);
    if (isGood)
        return shader;
    char why[1024] = "";
    glGetShaderInfoLog(shader, sizeof why, nullptr, why);
    glDeleteShader(shader);
    throw std::runtime_error(Format("the graphics driver refuses a shader: {0}", why));
}

} // namespace

Program::Program(std::string_view vertex, std::string_view fragment) : m_name(glCreateProgram())
{
    for (const u32 shader : {Compile(GL_VERTEX_SHADER, vertex), Compile(GL_FRAGMENT_SHADER, fragment)}) {
        glAttachShader(m_name, shader);
        glDeleteShader(shader); // it lives as long as the program
    }
    glLinkProgram(m_name);
    int isGood = 0, count = 0;
    glGetProgramiv(m_name, GL_LINK_STATUS, &isGood);
    if (!isGood)
        throw std::runtime_error("the graphics driver cannot link a shader");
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
    const auto found = std::ranges::find(m_places, uniform, &std::pair<std::string, int>::first);
    return found == m_places.end() ? -1 : found->second;
}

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

Shared<const Texture> Programs::SoftRamp()
{
    constexpr int kSteps = 64;
    Bytes pixels;
    for (int i = 0; i < kSteps; ++i) {
        const float part = static_cast<float>(i) / (kSteps - 1);
        pixels.insert(pixels.end(), 3, static_cast<u8>(255 * part * part * (3 - 2 * part)));
        pixels.push_back(255);
    }
    return MakeShared<Texture>(kSteps, 1, std::move(pixels));
}

Shared<const Texture> Programs::TextureFor(const Material& material, const Shader::Property& property, bool isInMirror) const
{
    const Shared<const Texture> texture = material.GetTexture(property.m_name);
    if (property.m_kind == Shader::Kind::Reflection) // made for another camera, and maybe being drawn into right now
        return texture && !isInMirror ? texture : m_clear;
    return texture ? texture : property.m_kind == Shader::Kind::Ramp ? m_softRamp : m_white;
}

const Program& Programs::Use(const Material& material, int pass, Drawn drawn, bool isInMirror)
{
    const Shader& shader = material.GetShader();
    if (pass < 0 || pass >= std::ssize(shader.m_passes))
        pass = 0;
    std::unique_ptr<Program>& program = m_programs[{&shader, pass, drawn}];
    if (!program)
        program = std::make_unique<Program>(VertexOf(drawn), FragmentOf(shader, pass));
    program->Use();

    int unit = 0;
    for (const Shader::Property& property : shader.m_properties) {
        const int place = program->Place(property.m_name);
        if (place < 0)
            continue;
        if (property.m_kind == Shader::Kind::Number) {
            glUniform1f(place, material.GetFloat(property.m_name));
        } else if (property.m_kind == Shader::Kind::Vector) {
            glUniform4fv(place, 1, glm::value_ptr(material.GetVector(property.m_name)));
        } else if (property.m_kind == Shader::Kind::Matrix) {
            glUniformMatrix4fv(place, 1, GL_FALSE, glm::value_ptr(material.GetMatrix(property.m_name)));
        } else {
            const bool repeats = property.m_kind == Shader::Kind::Texture && drawn == Drawn::Surface;
            UseTexture(*TextureFor(material, property, isInMirror), unit, repeats ? Wrap::Repeat : Wrap::Clamp,
                       drawn == Drawn::Surface);
            glUniform1i(place, unit++);
        }
    }
    SetBlend(shader.m_blend);
    program->Set("u_cover", shader.m_blend == Blend::Additive ? 0.0f : 1.0f);
    if (shader.m_isTwoSided)
        glDisable(GL_CULL_FACE);
    else
        glEnable(GL_CULL_FACE);
    return *program;
}

void SetBlend(Blend blend)
{
    if (blend == Blend::Replace) {
        glDisable(GL_BLEND);
    } else {
        glEnable(GL_BLEND);
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    }
}

void UseTexture(const Texture& texture, int unit, Wrap wrap, bool isMinified)
{
    glActiveTexture(GL_TEXTURE0 + static_cast<u32>(unit));
    GpuTexture& device = GpuTexture::Of(texture);
    const bool hasMipmaps = isMinified && !texture.IsTarget() && texture.PixelFormat() == Texture::Format::Rgba;
    if (hasMipmaps)
        device.NeedMipmaps();
    glBindTexture(GL_TEXTURE_2D, device.Name());
    const int edge = wrap == Wrap::Clamp ? GL_CLAMP_TO_EDGE : GL_REPEAT;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
    const bool isDepth = texture.PixelFormat() == Texture::Format::Depth;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    hasMipmaps ? GL_LINEAR_MIPMAP_LINEAR
                    : isDepth  ? GL_NEAREST
                               : GL_LINEAR);
}

} // namespace engine
