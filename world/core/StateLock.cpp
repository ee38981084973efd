#include "world/core/StateLock.h"

#include <cstring>
#include <filesystem>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include "client/core/Core.h"

namespace World {

namespace {

std::runtime_error HeldByAnother(const std::string& state)
{
    return std::runtime_error(Format(
        "another demo world is running on the accounts in '{0}'. Close the games that are open there, or name another file",
        state));
}

} // namespace

StateLock::StateLock(const std::string& state)
{
    if (state.empty())
        return;
    const std::string path = state + ".lock";
    // The first versions held this file in place of the other, and may still be running.
    const std::string earlier = (std::filesystem::path(state).parent_path() / "world.lock").string();
    if (earlier != path) // A state that is called "world" has that very file as its own.
        m_earlier = open(earlier.c_str(), O_RDWR | O_CLOEXEC);
    if (m_earlier >= 0 && flock(m_earlier, LOCK_SH | LOCK_NB) != 0) {
        close(m_earlier);
        throw HeldByAnother(state);
    }
    std::error_code ignored; // Opening the file tells what is wrong.
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
    m_file = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
    if (m_file < 0)
        throw std::runtime_error(
            Format("the accounts cannot be locked: '{0}' cannot be opened ({1})", path, std::strerror(errno)));
    if (flock(m_file, LOCK_EX | LOCK_NB) != 0) {
        close(m_file);
        close(m_earlier);
        throw HeldByAnother(state);
    }
    const std::string process = std::to_string(getpid()) + "\n";
    if (ftruncate(m_file, 0) != 0 || write(m_file, process.data(), process.size()) < 0)
        Log::Warning("'{0}' does not tell the number of the world's process: {1}", path, std::strerror(errno));
}

StateLock::~StateLock()
{
    for (const int file : {m_file, m_earlier})
        if (file >= 0)
            close(file);
}

} // namespace World
