/*
 * Reads and replaces whole files and decides which paths lie in the client's data folder. Both
 * kinds of write go through Replace, which fills a temporary file next to the target and then
 * renames it. The folder's path is shared state in Folders: SetDataFolder sets it, and DataFolder
 * falls back to a default while it is empty. InData joins a checked name to that folder.
 */
#include "engine/io/Files.h"

#include <cerrno>
#include <cstdlib>
#include <filesystem>

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/base/Singleton.h"
#include "engine/base/Text.h"

namespace engine {

namespace {

struct Folders {
    std::string m_data;
};

std::string DefaultDataFolder()
{
    // A relative path is ignored, as the XDG rules ask. With HOME as /home/player the fallback is
    // /home/player/.local/share/quovella.
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data == '/')
        return std::string(data) + "/quovella";
    const char* home = std::getenv("HOME");
    return (home && *home ? std::string(home) : std::string("/tmp")) + "/.local/share/quovella";
}

/// A descriptor that is closed whatever happens.
class Descriptor {
public:
    explicit Descriptor(int number) : m_number(number) {}
    Descriptor(const Descriptor&) = delete;
    ~Descriptor() { Close(); }

    explicit operator bool() const { return m_number >= 0; }
    int Number() const { return m_number; }
    // The number is given up before closing, so the destructor cannot close it a second time.
    // Closing what is already closed counts as success.
    bool Close() { return m_number < 0 || ::close(std::exchange(m_number, -1)) == 0; }

private:
    int m_number;
};

bool WriteAll(int file, std::string_view content)
{
    // A write may take only part of the content or be interrupted by a signal; the loop goes on
    // with what is left.
    while (!content.empty()) {
        const ssize_t count = ::write(file, content.data(), content.size());
        if (count < 0 && errno == EINTR)
            continue;
        if (count <= 0)
            return false;
        content.remove_prefix(static_cast<std::size_t>(count));
    }
    return true;
}

bool Replace(const std::string& path, std::string_view content, bool waitsForDisk)
{
    std::error_code ignored; // opening the file tells what is wrong
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);

    std::string beside = path + ".XXXXXX"; // a name of its own: threads may write the same file
    // In the same folder as the target, so that the rename stays within one file system. mkostemp
    // fills in the name and lets only the owner read and write.
    Descriptor file(::mkostemp(beside.data(), O_CLOEXEC));
    // Each step runs only if the one before it worked, so the rename never puts a partly written
    // file in place. Closing is checked as well, because it can report a late write error.
    if (file && WriteAll(file.Number(), content) && (!waitsForDisk || ::fdatasync(file.Number()) == 0) && file.Close() &&
        ::rename(beside.c_str(), path.c_str()) == 0)
        return true;
    // Kept at once, since logging may change errno.
    const int error = errno;
    Log::Error("cannot write '{0}': {1}; what was there stays", path, std::strerror(error));
    ::unlink(beside.c_str());
    return false;
}

} // namespace

std::optional<std::string> Files::Read(const std::string& path)
{
    const Descriptor file(::open(path.c_str(), O_RDONLY | O_CLOEXEC));
    struct stat facts {};
    // Folders and devices give nullopt too, as only regular files are read.
    if (!file || ::fstat(file.Number(), &facts) != 0 || !S_ISREG(facts.st_mode))
        return std::nullopt;
    // A file of 10 bytes gets room for 11: one read brings the 10, the next still has room and
    // returns 0.
    std::string content(static_cast<std::size_t>(facts.st_size) + 1, '\0'); // the last read finds the file's end
    std::size_t length = 0;
    for (;;) {
        if (length == content.size()) // it may have grown meanwhile
            content.resize(length + 4096);
        const ssize_t count = ::read(file.Number(), content.data() + length, content.size() - length);
        if (count < 0 && errno == EINTR)
            continue;
        if (count < 0)
            return std::nullopt;
        if (count == 0)
            break;
        length += static_cast<std::size_t>(count);
    }
    content.resize(length);
    return content;
}

bool Files::Write(const std::string& path, std::string_view content) { return Replace(path, content, false); }
bool Files::WriteToDisk(const std::string& path, std::string_view content) { return Replace(path, content, true); }

bool Files::Exists(const std::string& path) { return ::access(path.c_str(), F_OK) == 0; }

bool Files::Remove(const std::string& path) { return ::unlink(path.c_str()) == 0; }

std::string Files::DataFolder()
{
    std::string& folder = Single<Folders>().m_data;
    if (folder.empty())
        folder = DefaultDataFolder();
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error)
        throw std::runtime_error(
            Format("The data folder '{0}' cannot be made ({1}): name another one in XDG_DATA_HOME.", folder, error.message()));
    return folder;
}

// Moves no files: it only changes where later calls look. An empty folder brings the default back.
void Files::SetDataFolder(std::string folder) { Single<Folders>().m_data = std::move(folder); }

std::string Files::InData(std::string_view name)
{
    if (!IsPlainPath(name))
        throw std::runtime_error(Format("'{0}' is no place in the data folder", name));
    return DataFolder() + "/" + std::string(name);
}

bool Files::IsPlainName(std::string_view name)
{
    // The limit is 255 bytes, not letters. Taking each char as unsigned lets UTF-8 bytes from 0x80
    // on pass; as signed ones they would count as control characters.
    return !name.empty() && name.size() <= 255 && name != "." && name != ".." &&
           std::ranges::none_of(name, [](unsigned char c) { return c == '/' || c == '\\' || c < ' ' || c == 0x7f; });
}

// One bad piece spoils the path: "a/../b" fails at its middle.
bool Files::IsPlainPath(std::string_view path) { return std::ranges::all_of(Split(path, "/"), IsPlainName); }

} // namespace engine
