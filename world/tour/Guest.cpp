/*
 * Keeps a second client process in step with the tour over a socket, with one Turn and one
 * TurnReport for each frame. On the tour's side Begin only stores the steps, Step sends them and
 * blocks until the guest's frame is over, and Await runs the host's frames until a report says the
 * guest is idle, so Step has to be called during those frames. On the guest's side BeforeFrame
 * answers the last turn and blocks for the next, while GuestFinger::Serve runs the steps that a
 * turn has brought.
 */
#include "world/tour/Guest.h"

#include <system_error>

#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include "client/core/UIFlag.h"
#include "client/net/CGameClient.h"
#include "client/net/TCPConnect.h"
#include "engine/io/Files.h"
#include "engine/scene/Shutdown.h"
#include "world/tour/harness/LogWatch.h"

namespace World {

namespace {

constexpr double kLongestGuestSteps = 300; // Seconds of the game.

/// What the tour sends for each frame.
struct Turn {
    u64 m_bytesSent = 0;
    std::intptr_t m_steps = 0; // The distance of new steps from Serve, which is the same in both processes; 0 without any.
    char m_text[256] = {};
};

/// What the guest answers when its frame is over.
struct TurnReport {
    bool m_isBusy = false;
    u16 m_port = 0;
    char m_error[512] = {};
};

// The two processes may have loaded the program at different addresses, so a distance travels
// instead of a pointer. With Serve at 0x5000 and the steps at 0x5400 here, 0x400 is sent, and a
// guest whose Serve lies at 0x9000 calls 0x9400.
std::intptr_t AddressOfServe() { return reinterpret_cast<std::intptr_t>(&Guest::Serve); }

template <class Record>
bool SendRecord(int socket, const Record& record)
{
    // MSG_NOSIGNAL turns a dead peer into a failed send instead of a SIGPIPE.
    return send(socket, &record, sizeof record, MSG_NOSIGNAL) == sizeof record;
}

template <class Record>
bool ReceiveRecord(int socket, Record& record)
{
    return recv(socket, &record, sizeof record, 0) == sizeof record;
}

/// The guest's finger. Before each frame it reports to the tour and waits for its turn.
class GuestFinger final : public Finger {
public:
    // It is no std::exception, so the catch in Serve lets it pass even when it is thrown in the
    // middle of some steps.
    struct TourEnded {};

    explicit GuestFinger(LogWatch& log) : m_log(log) {}

    [[noreturn]] void Serve()
    {
        for (;;) {
            Frames(1);
            if (!m_steps)
                continue;
            try {
                m_steps(*this, m_text);
            } catch (const std::exception& error) {
                m_error = error.what();
            }
            // Cleared only once the steps have ended, because the frames they run themselves must
            // still report that the guest is busy.
            m_steps = nullptr;
        }
    }

private:
    void BeforeFrame() override
    {
        if (const std::vector<std::string> faults = m_log.TakeFaults(); !faults.empty())
            m_error = faults.front();
        const TCPConnect& link = CGameClient::Singleton().Net();
        TurnReport report{m_steps != nullptr, link.OwnPort()};
        std::exchange(m_error, {}).copy(report.m_error, sizeof report.m_error - 1);
        Turn turn;
        // The first call has no finished frame to report, so it only receives. A report sent then
        // would answer the first turn before its frame had run.
        if ((std::exchange(m_hasBegun, true) && !SendRecord(STDIN_FILENO, report)) || !ReceiveRecord(STDIN_FILENO, turn))
            throw TourEnded();
        if (turn.m_steps != 0) {
            m_steps = reinterpret_cast<Guest::Steps>(AddressOfServe() + turn.m_steps);
            m_text = turn.m_text;
        }
        // A link that is down would never reach the count, so it is not waited for.
        AwaitThreads([&] { return !link.IsConnected() || link.BytesReceived() >= turn.m_bytesSent; });
    }

    LogWatch& m_log;
    Guest::Steps m_steps = nullptr;
    std::string m_text;
    std::string m_error;
    bool m_hasBegun = false;
};

} // namespace

Guest::Guest(Finger& host, const std::string& folder) : m_host(host)
{
    int ends[2];
    if (socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends) != 0)
        throw std::system_error(errno, std::generic_category(), "there is no socket for the guest");
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    // The duplicate does not inherit the close-on-exec flag, so of the two ends only this one
    // survives into the guest.
    posix_spawn_file_actions_adddup2(&actions, ends[1], STDIN_FILENO);
    // With the world's files, the guest would hold the tour's own link open after the world has closed it.
    posix_spawn_file_actions_addclosefrom_np(&actions, STDERR_FILENO + 1);
    const char* const words[] = {"tour", kOption.data(), folder.c_str(), nullptr};
    const int failure = posix_spawn(&m_process, "/proc/self/exe", &actions, nullptr, const_cast<char* const*>(words), environ);
    posix_spawn_file_actions_destroy(&actions);
    close(ends[1]);
    m_socket = ends[0];
    if (failure != 0) {
        close(m_socket);
        throw std::system_error(failure, std::generic_category(), "the guest cannot be started");
    }
}

Guest::~Guest()
{
    // Closing comes first: it makes the guest's receive fail, which ends its Serve. Waiting first
    // would leave both processes blocked.
    close(m_socket);
    waitpid(m_process, nullptr, 0);
}

void Guest::Begin(Steps steps, const std::string& text)
{
    // 255 characters fit beside the closing zero; 256 are refused.
    if (text.size() >= sizeof Turn::m_text)
        throw std::length_error("the guest cannot be told a text so long: " + text);
    m_next = steps;
    m_text = text;
    // Set before anything is sent, or Await would return before the first Step.
    m_isBusy = true;
}

void Guest::Await()
{
    m_host.Until(
        "the guest", [this] { return !m_isBusy; }, kLongestGuestSteps);
    if (!m_error.empty())
        throw std::runtime_error("the guest " + std::exchange(m_error, {}));
}

void Guest::Do(Steps steps, const std::string& text)
{
    Begin(steps, text);
    Await();
}

void Guest::JoinRoom(u32 number)
{
    const auto join = [](Finger& guest, const std::string& wanted) {
        guest.Open(UIFlag::ui_select_room);
        guest.Touch("ui_select_room/m_FindBtn");
        guest.Type("searchRoomCtrl/input", wanted);
        guest.Touch("searchRoomCtrl/okBtn");
        guest.Find("ui_waite_room/startGameSpr");
    };
    Do(join, ToText(number));
}

void Guest::Step(u64 bytesSent)
{
    Turn turn{bytesSent};
    if (const Steps steps = std::exchange(m_next, nullptr))
        turn.m_steps = reinterpret_cast<std::intptr_t>(steps) - AddressOfServe();
    m_text.copy(turn.m_text, sizeof turn.m_text - 1);
    TurnReport report;
    const bool isAlive = SendRecord(m_socket, turn) && ReceiveRecord(m_socket, report);
    // After a failed exchange the report keeps its defaults, so a dead guest counts as idle and
    // Await ends with the error set below.
    m_isBusy = report.m_isBusy;
    m_port = report.m_port;
    if (m_error.empty())
        m_error = isAlive ? report.m_error : "has crashed";
}

int Guest::Serve(const std::string& folder)
{
    LogWatch log(folder + "/guest-log.txt");
    Files::SetDataFolder(folder + "/data/guest");
    GuestFinger finger(log);
    try {
        Finger::LaunchClient(true);
        finger.Serve();
    } catch (const GuestFinger::TourEnded&) {
    }
    Shutdown();
    return 0;
}

} // namespace World
