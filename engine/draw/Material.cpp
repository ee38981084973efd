/*
 * Keeps a shader with textures, vectors and matrices by property name. Setting one of these raises
 * the version, so that a reader can notice the change; the queue and the public fields do not
 * raise it. Colours and floats are stored as vectors.
 */
#include "engine/draw/Material.h"

#include <nlohmann/json.hpp>

#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace engine {

// Starts with Lit, so that there is a shader to keep when the wanted one is not found.
Material::Material(std::string_view shader) : m_shader(Shader::Find("Lit"))
{
    if (!SetShader(shader))
        Log::Error("There is no shader '{0}'; '{1}' takes its place", shader, m_shader->m_name);
}

bool Material::SetShader(std::string_view name)
{
    const Shader* found = Shader::Find(name);
    if (found)
        m_shader = found;
    ++m_version;
    return found;
}

Shared<const Texture> Material::GetTexture(std::string_view property) const
{
    const auto found = m_textures.find(property);
    return found == m_textures.end() ? nullptr : found->second;
}

void Material::SetTexture(std::string_view property, Shared<const Texture> texture)
{
    m_textures.insert_or_assign(std::string(property), std::move(texture));
    ++m_version;
}

Vec4 Material::GetVector(std::string_view property) const
{
    // The material's own value comes first, then the shader's initial one, then zeros.
    if (const auto found = m_values.find(property); found != m_values.end())
        return found->second;
    const Shader::Property* known = m_shader->FindProperty(property);
    return known ? known->m_initial : Vec4(0);
}

void Material::SetVector(std::string_view property, const Vec4& value)
{
    m_values.insert_or_assign(std::string(property), value);
    ++m_version;
}

glm::mat4 Material::GetMatrix(std::string_view property) const
{
    const auto found = m_matrices.find(property);
    return found == m_matrices.end() ? glm::mat4(1) : found->second;
}

void Material::SetMatrix(std::string_view property, const glm::mat4& matrix)
{
    m_matrices.insert_or_assign(std::string(property), matrix);
    ++m_version;
}

void Material::ReadValues(const Json& json)
{
    // Without an entry this is -1, which returns to the shader's own queue. The limits apply
    // before the cast, as not every double fits an int.
    SetQueue(static_cast<int>(std::clamp(JsonNumber(json, "queue", -1), -1.0, 1e6)));
    if (const auto values = json.find("values"); values != json.end())
        for (const auto& [property, entry] : values->items()) {
            // A plain 0.5 becomes (0.5, 0, 0, 0), and GetFloat reads it from x.
            Vec4 value(entry.is_number() ? entry.get<float>() : 0, 0, 0, 0);
            if (!entry.is_number())
                JsonReader(entry).Floats(&value.x, 4);
            SetVector(property, value);
        }
}

Color Material::GetColor(std::string_view property) const
{
    const Vec4 value = GetVector(property);
    return {value.x, value.y, value.z, value.w};
}

} // namespace engine
