// Feeds the receive path: whatever a server sends must cost no more than itself. The first byte says what the rest is:
// the id and the body of one message, a record that messages bring as plain bytes, or else the raw stream, in pieces of
// that length. With --seeds=FOLDER it first leaves a sound input for each message and record there, so that no decoder
// is left to chance.

#include <cstdlib>
#include <fstream>

#include "tests/client/net/FilledMessages.h"

#include "client/core/app/AppHooks.h"
#include "client/net/CGameClient.h"
#include "client/net/dispatch/MsgMap.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/progress/ActivityWishMessages.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/protocol/wire/CTrace.h"
#include "client/protocol/wire/NetReadBuffer.h"
#include "client/protocol/wire/WireArchive.h"

namespace {

constexpr u8 kOneMessage = 0, kRecord = 255;

using Records = std::tuple<RoleAttribute, RoleProgress, RoleSwitches, std::vector<OfflineChatMsg>>;

CGameClient& Client()
{
    static CGameClient& client = [&]() -> CGameClient& {
        CTrace::Singleton().SetLevel(ETracerLevel::MAX);
        Log::SetSink([](LogLevel, const std::string&) {});
        return CGameClient::Singleton();
    }();
    return client;
}

void Stream(std::span<const u8> bytes, std::size_t pieceSize)
{
    Bytes pending;
    while (!bytes.empty()) {
        const std::size_t count = std::min(pieceSize, bytes.size());
        pending.insert(pending.end(), bytes.begin(), bytes.begin() + static_cast<std::ptrdiff_t>(count));
        bytes = bytes.subspan(count);
        const auto end = pending.begin() + static_cast<std::ptrdiff_t>(WholeFrames(pending));
        Client().Receive(Bytes(pending.begin(), end));
        Client().Update();
        pending.erase(pending.begin(), end);
    }
}

/// The message of one frame; none when it cannot be used.
std::unique_ptr<GameMsgBase> Decode(Bytes frame)
{
    const std::size_t size = frame.size();
    NetReadBuffer in = NetReadBuffer::Filled(std::move(frame));
    std::unique_ptr<GameMsgBase> msg;
    if (!Client().GetMsgMap().deCodeMsg(in, msg) || in.getPostion() != static_cast<i32>(size))
        std::abort(); // a whole frame is always used up
    return msg;
}

/// What was understood can be sent, and is understood alike.
void OneMessage(std::span<const u8> idAndBody)
{
    const std::size_t length = idAndBody.size() + 2;
    if (length < kFrameHeader || length > kLargestFrame)
        return;
    Bytes frame{static_cast<u8>(length), static_cast<u8>(length >> 8)};
    frame.insert(frame.end(), idAndBody.begin(), idAndBody.end());
    Stream(frame, length);

    try {
        const std::unique_ptr<GameMsgBase> msg = Decode(std::move(frame));
        if (!msg)
            return;
        const Bytes sent = msg->ToFrame();
        const std::unique_ptr<GameMsgBase> again = Decode(sent);
        if (!again || again->ToFrame() != sent)
            std::abort();
    } catch (const WireReader::RepeatedKey&) { // ends the link
    } catch (const std::out_of_range&) { // so does a song without a place, but nothing else
        if (GameMsgType{static_cast<u16>(idAndBody[0] + idAndBody[1] * 256)} != GameMsg_S2C_GetActivityMusicInfoRes::kType)
            throw;
    } catch (const std::length_error&) { // broken texts grow when they are mended
    }
}

void AnyRecord(std::span<const u8> bytes)
{
    std::apply([&](auto... records) { (FromBytes(bytes, records), ...); }, Records());
}

void WriteSeeds(std::string_view folder)
{
    int count = 0;
    const auto write = [&](u8 kind, std::span<const u8> bytes) {
        std::ofstream(Format("{0}/seed-{1}", folder, ++count)) << kind << std::string(bytes.begin(), bytes.end());
    };
    for (const std::unique_ptr<GameMsgBase>& msg : FilledMessages(Client().GetMsgMap())) {
        const Bytes frame = msg->ToFrame();
        write(kOneMessage, std::span(frame).subspan(2));
    }
    std::apply([&](auto... records) { ((Filler()(records), write(kRecord, ToBytes(records))), ...); }, Records());
}

} // namespace

bool AppHooks::IsWaiting() { return false; }
void AppHooks::HandleRefusal(std::string_view, const std::function<void()>& handle) { handle(); } // So does the player.

extern "C" int LLVMFuzzerInitialize(int* argc, char*** argv)
{
    constexpr std::string_view kSeeds = "--seeds=";
    for (const std::string_view argument : std::span(*argv, static_cast<std::size_t>(*argc)))
        if (argument.starts_with(kSeeds))
            WriteSeeds(argument.substr(kSeeds.size()));
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const u8* data, std::size_t size)
{
    if (size < 2)
        return 0;
    const std::span rest(data + 1, size - 1);
    if (data[0] == kOneMessage)
        OneMessage(rest);
    else if (data[0] == kRecord)
        AnyRecord(rest);
    else
        Stream(rest, data[0]);
    return 0;
}
