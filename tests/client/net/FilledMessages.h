#pragma once
#include "client/net/dispatch/MsgMap.h"

/// Gives every field of a record some value.
class Filler final : public Archive {
public:
    Filler() : Archive(Mode::Visiting) {}

    void Number(void* value, NumberKind kind) override
    {
        static constexpr std::size_t kSizes[] = {1, 1, 1, 2, 2, 4, 4, 8, 8, 4, 8};
        const u64 number = kind == NumberKind::Bool ? m_count % 2 : m_count;
        std::memcpy(value, &number, kSizes[static_cast<int>(kind)]); // a fraction takes what the bits mean to it
        m_count = m_count * 13 % 251;
    }
    void Text(std::string& value) override { value = Format("text {0}", m_count++); }
    void Raw(u8* bytes, std::size_t count) override { std::fill_n(bytes, count, static_cast<u8>(m_count++)); }
    std::size_t EnterList(std::size_t) override { return 1 + m_count++ % 3; }
    void Repeated() override {}

private:
    u64 m_count = 7;
};

/// One of each message that may come in, full of values.
inline std::vector<std::unique_ptr<GameMsgBase>> FilledMessages(const MsgMap& map)
{
    std::vector<std::unique_ptr<GameMsgBase>> messages;
    for (u32 id = 0; id <= 0xFFFF; ++id)
        if (std::unique_ptr<GameMsgBase> msg = map.Create(static_cast<u16>(id))) {
            Filler filler;
            msg->Fields(filler);
            messages.push_back(std::move(msg));
        }
    return messages;
}
