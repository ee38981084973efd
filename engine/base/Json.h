#pragma once
#include <string>
#include <string_view>

#include <nlohmann/json_fwd.hpp>

#include "engine/base/Fields.h"

// Code that works on JSON values includes <nlohmann/json.hpp> in its .cpp file. Records with FIELDS need only this header.

namespace engine {

using Json = nlohmann::ordered_json;

/// Parses a text. The error names the line and what was wrong; comments are allowed.
Json ParseJson(std::string_view text);

/// The value under a key as text, number or flag; the fallback when it is missing or of another kind.
std::string JsonText(const Json& object, std::string_view key, std::string_view fallback = {});
double JsonNumber(const Json& object, std::string_view key, double fallback = 0);
bool JsonFlag(const Json& object, std::string_view key, bool fallback = false);

/// Sets the record's fields that the object names; the others stay as they are. An error names the field whose value is of
/// another kind; "Notes 3 Beat" lies in the third entry of a list. Enumerations are written by name, vectors and colours as
/// lists.
class JsonReader final : public Archive {
public:
    explicit JsonReader(const Json& value);
    ~JsonReader() override;

    void Number(void* value, NumberKind kind) override;
    void Named(void* value, NumberKind kind, const EnumTable& table) override;
    void Text(std::string& value) override;
    void Floats(float* values, int count) override;
    void Raw(u8* bytes, std::size_t count) override;
    std::size_t EnterList(std::size_t count) override;
    void EnterFixed(std::size_t count) override;
    void NextElement() override;
    void LeaveList() override;
    void EnterRecord() override;
    void LeaveRecord() override;
    void EnterFields(const char* names) override;
    void NextField() override;
    void LeaveFields() override;

private:
    struct Level;
    [[noreturn]] void Refuse(std::string_view wanted) const;
    std::string Place() const;

    std::vector<Level> m_levels;
    const Json* m_value; // the next one to read; null: leave the field alone
};

class JsonWriter final : public Archive {
public:
    explicit JsonWriter(Json& value);
    ~JsonWriter() override;

    void Number(void* value, NumberKind kind) override;
    void Named(void* value, NumberKind kind, const EnumTable& table) override;
    void Text(std::string& value) override;
    void View(std::string_view& value) override;
    void Floats(float* values, int count) override;
    void Raw(u8* bytes, std::size_t count) override;
    std::size_t EnterList(std::size_t count) override;
    void EnterFixed(std::size_t count) override;
    void NextElement() override;
    void LeaveList() override;
    void EnterRecord() override;
    void LeaveRecord() override;
    void EnterFields(const char* names) override;
    void NextField() override;
    void LeaveFields() override;

private:
    struct Level;
    std::vector<Level> m_levels;
    Json* m_value;
};

template <class T>
void FromJson(const Json& json, T& record)
{
    JsonReader reader(json);
    record.Fields(reader);
}

} // namespace engine
