#pragma once
#include <doctest/doctest.h>

#include "client/protocol/wire/GameMsgBase.h"
#include "client/protocol/wire/WireArchive.h"
#include "engine/io/Digest.h"

/// A BasePlayerInfo without values.
inline const std::string kNobody = "00000000 00 0000 00 00 0000 00000000 0000 0000 00 0000 00000000 00 0000";

/// Bytes from hex digits; spaces may part the fields.
inline Bytes FromHex(std::string_view hex)
{
    Bytes bytes;
    int digits = 0, value = 0;
    for (const char c : hex) {
        if (c == ' ')
            continue;
        value = value * 16 + (c <= '9' ? c - '0' : c - 'a' + 10);
        if (++digits % 2 == 0) {
            bytes.push_back(static_cast<u8>(value));
            value = 0;
        }
    }
    return bytes;
}

/// What the message sends, without the frame's header.
inline std::string BodyOf(GameMsgBase& msg)
{
    const Bytes frame = msg.ToFrame();
    return Hex(frame.data() + kFrameHeader, frame.size() - kFrameHeader);
}

/// Fills the message from these bytes, all of them.
inline void ReadInto(GameMsgBase& msg, std::string_view hex)
{
    const Bytes body = FromHex(hex);
    WireReader reader(body);
    msg.Fields(reader);
    CHECK(reader.Ok());
    CHECK(reader.Used() == body.size());
}

/// The message that these bytes are.
template <class Msg>
Msg Read(std::string_view hex)
{
    Msg msg;
    ReadInto(msg, hex);
    return msg;
}

/// The first message sends these bytes, and the second, an empty one, is read back from them.
inline void CheckBothWays(GameMsgBase& filled, GameMsgBase& read, std::string_view hex)
{
    CAPTURE(NameOf(filled.Type()));
    const Bytes bytes = FromHex(hex);
    const std::string plain = Hex(bytes.data(), bytes.size());
    CHECK(BodyOf(filled) == plain);
    ReadInto(read, hex);
    CHECK(BodyOf(read) == plain);
}

/// A message filled in this way sends these bytes, and is read back from them.
template <class Msg, class F>
void CheckBytes(const F& fill, std::string_view hex)
{
    Msg filled, read;
    fill(filled);
    CheckBothWays(filled, read, hex);
}
