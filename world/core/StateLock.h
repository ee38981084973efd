#pragma once
#include <string>

namespace World {

/// Keeps the file with the accounts for one world alone, as two would overwrite each other's. Beside it lies the lock's file, in
/// which the world writes the number of its process. A world of another version may be running, so the file's name stays.
class StateLock {
public:
    explicit StateLock(const std::string& state); // It throws if another world has the file. An empty name needs no lock.
    ~StateLock();
    StateLock(const StateLock&) = delete;

private:
    int m_file = -1, m_earlier = -1;
};

} // namespace World
