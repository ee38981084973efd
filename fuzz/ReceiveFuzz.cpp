// Feeds the receive path: whatever a server sends must cost no more than itself. The first byte says whether the rest
// is the raw stream, in pieces of that length, or (0) the id and the body of one message.
// With --seeds=FOLDER it first leaves one sound input for each message there, so that no decoder is left to chance.

#include <cstdlib>
#include <fstream>

#include "tests/net/FilledMessages.h"

#include "client/net/CGameClient.h"
#include "client/net/CTrace.h"
#include "client/net/MsgMap.h"
#include "client/net/NetReadBuffer.h"
#include "client/net/WireArchive.h"

namespace {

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
        std::abort();                                          // a whole frame is always used up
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
    } catch (const WireReader::RepeatedKey&) {                 // the one error that may end the link
    } catch (const std::length_error&) {                       // broken texts grow when they are mended
    }
}

void WriteSeeds(std::string_view folder)
{
    for (const std::unique_ptr<GameMsgBase>& msg : FilledMessages(Client().GetMsgMap())) {
        const Bytes frame = msg->ToFrame();
        std::ofstream(Format("{0}/message-{1}", folder, msg->MsgId())) << '\0' << std::string(frame.begin() + 2, frame.end());
    }
}

} // namespace

void GMClient::CGameClient::InitScriptProgresser() {}          // scripts stay outside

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
    if (size > 1 && data[0] > 0)
        Stream({data + 1, size - 1}, data[0]);
    else if (size > 1)
        OneMessage({data + 1, size - 1});
    return 0;
}
