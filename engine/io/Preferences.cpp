#include <nlohmann/json.hpp>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/io/Files.h"
#include "engine/scene/Loop.h"

namespace engine {

namespace {

class Values : public Owner {
public:
    Values()
    {
        if (const std::optional<std::string> text = Files::Read(m_path))
            try {
                Json values = ParseJson(*text);
                if (!values.is_object())
                    throw std::runtime_error("it is no list of values");
                m_values = std::move(values);
            } catch (const std::exception& error) {
                Log::Error("the preferences in '{0}' cannot be read and begin anew: {1}", m_path, error.what());
                Files::Write(m_path + ".unreadable", *text);
            }
        Single<Loop>().Join(Phase::Destruction, {this, &Values::Save});
    }
    void BeforeEnd() { Save(); }

    const Json* Find(std::string_view key) const
    {
        const auto found = m_values.find(std::string(key));
        return found == m_values.end() ? nullptr : &*found;
    }

    void Set(std::string_view key, Json value)
    {
        Json& place = m_values[std::string(key)];
        m_isChanged |= place != value;
        place = std::move(value);
    }

    void Remove(std::string_view key) { m_isChanged |= m_values.erase(std::string(key)) > 0; }

    void Save()
    {
        if (std::exchange(m_isChanged, false))
            Files::Write(m_path, m_values.dump(1, ' ', false, Json::error_handler_t::replace));
    }

private:
    const std::string m_path = Files::InData("preferences.json");
    Json m_values = Json::object();
    bool m_isChanged = false;
};

} // namespace

int Preferences::GetInt(std::string_view key, int fallback)
{
    const Json* value = Single<Values>().Find(key);
    return value && value->is_number_integer() ? value->get<int>() : fallback;
}

float Preferences::GetFloat(std::string_view key, float fallback)
{
    const Json* value = Single<Values>().Find(key);
    return value && value->is_number() ? value->get<float>() : fallback;
}

std::string Preferences::GetString(std::string_view key, std::string_view fallback)
{
    const Json* value = Single<Values>().Find(key);
    return value && value->is_string() ? value->get<std::string>() : std::string(fallback);
}

void Preferences::SetInt(std::string_view key, int value) { Single<Values>().Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Single<Values>().Set(key, value); }
void Preferences::SetString(std::string_view key, std::string_view value) { Single<Values>().Set(key, std::string(value)); }
bool Preferences::Has(std::string_view key) { return Single<Values>().Find(key); }
void Preferences::Remove(std::string_view key) { Single<Values>().Remove(key); }
void Preferences::Save() { Single<Values>().Save(); }

} // namespace engine
