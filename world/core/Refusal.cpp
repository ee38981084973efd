/*
 * Puts a result code into a reply without knowing its class. SetResultCode lets the reply present
 * its fields to a ResultSetter as if to an archive; this follows the field names and overwrites
 * the first whole number whose name has a result ending.
 */
#include "world/core/Refusal.h"

#include "client/protocol/wire/GameMsgBase.h"
#include "engine/base/Text.h"

namespace World {

namespace {

constexpr std::string_view kResultEndings[] = {"code", "res", "result", "ret", "error", "errorid", "err"};

class ResultSetter final : public Archive {
public:
    explicit ResultSetter(u32 code) : Archive(Mode::Visiting), m_code(code) {}

    void EnterFields(const char* names) override
    {
        // Only the names of the outermost fields are kept. Counting those of nested records as
        // well would make m_next point at the wrong name.
        if (++m_depth == 1)
            m_names = FieldNames(names);
    }
    void NextField() override
    {
        if (m_depth == 1)
            m_name = ToLower(m_names.at(m_next++));
    }
    void LeaveFields() override { --m_depth; }
    void Number(void* value, NumberKind kind) override
    {
        // Indexed by NumberKind, in bytes; 0 leaves the field alone.
        static constexpr std::size_t kSizes[] = {0, 1, 1, 2, 2, 4, 4, 8, 8, 0, 0}; // A flag or a fraction is no code.
        const std::size_t size = kSizes[static_cast<int>(kind)];
        const bool isResult = std::ranges::any_of(kResultEndings, [&](std::string_view end) { return m_name.ends_with(end); });
        if (m_isSet || m_depth != 1 || size == 0 || !isResult)
            return;
        std::memcpy(value, &m_code, size);
        m_isSet = true;
    }
    void Text(std::string& value) override
    {
        // Works only for a text that comes after the number, since m_isSet must be true by then.
        if (m_isSet && m_depth == 1 && m_name.ends_with("result")) // Some replies carry the key of the reason too.
            value = std::to_string(m_code);
    }
    void Raw(u8*, std::size_t) override {}
    // Keeps the list at the length it has.
    std::size_t EnterList(std::size_t count) override { return count; }

    bool m_isSet = false;

private:
    const u64 m_code;
    std::vector<std::string_view> m_names;
    std::string m_name;
    std::size_t m_next = 0;
    int m_depth = 0;
};

} // namespace

bool SetResultCode(GameMsgBase& reply, u32 code)
{
    ResultSetter setter(code);
    reply.Fields(setter);
    return setter.m_isSet;
}

} // namespace World
