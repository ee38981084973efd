#pragma once
#include <memory>
#include <string>

namespace engine {

/// The system's Secret Service. Its library is loaded at run time, so the client also runs without it.
class Keyring {
public:
    /// Returns null if there is no such service, if it is locked and would prompt the player, or if it does not answer at once.
    static std::unique_ptr<Keyring> Open();
    ~Keyring();

    std::string Get(const std::string& name) const;
    bool Set(const std::string& name, const std::string& secret) const;
    void Remove(const std::string& name) const;

private:
    struct Library;
    explicit Keyring(std::unique_ptr<Library> library);

    std::unique_ptr<Library> m_library;
};

} // namespace engine
