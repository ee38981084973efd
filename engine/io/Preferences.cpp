/*
 * Keeps the player's settings as named values in preferences.json, through one shared ValueFile. A
 * getter gives its fallback when the key is missing or holds another kind of value. Setters change
 * the values in memory, and the file follows on Save or by the ValueFile's own saving.
 */
#include <nlohmann/json.hpp>

#include "engine/base/Singleton.h"
#include "engine/io/Files.h"
#include "engine/io/ValueFile.h"

namespace engine {

namespace {

struct Values : ValueFile {
    Values() : ValueFile(Files::InData("preferences.json")) {}
};

} // namespace

int Preferences::GetInt(std::string_view key, int fallback)
{
    const Json* value = Single<Values>().Find(key);
    // A stored 2.5 is no integer and gives the fallback instead of being cut to 2.
    return value && value->is_number_integer() ? value->get<int>() : fallback;
}

float Preferences::GetFloat(std::string_view key, float fallback)
{
    const Json* value = Single<Values>().Find(key);
    // Whole numbers pass as well, so a stored 3 reads as 3.0.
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
// Asks for presence alone: it can be true where a getter of another kind still gives its fallback.
bool Preferences::Has(std::string_view key) { return Single<Values>().Find(key); }
void Preferences::Remove(std::string_view key) { Single<Values>().Remove(key); }
void Preferences::Save() { Single<Values>().Save(); }

} // namespace engine
