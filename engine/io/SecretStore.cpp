#include <nlohmann/json.hpp>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Singleton.h"
#include "engine/io/Files.h"
#include "engine/io/Keyring.h"

namespace engine {

namespace {

class Secrets {
public:
    Secrets()
    {
        if (const std::optional<std::string> text = Files::Read(m_path))
            try {
                m_file = ParseJson(*text).get<std::map<std::string, std::string>>();
            } catch (const std::exception&) {                  // whose text could show a part of it
                Log::Error("the saved passwords in '{0}' cannot be read", m_path);
            }
        if (m_keyring)
            MoveToKeyring();
        else
            Log::Warning("there is no open Secret Service: saved passwords lie in '{0}', unencrypted, readable for this user only",
                         m_path);
    }

    std::string Get(const std::string& name) const
    {
        if (m_keyring)
            return m_keyring->Get(name);
        const auto found = m_file.find(name);
        return found == m_file.end() ? std::string() : found->second;
    }

    bool Set(const std::string& name, const std::string& secret)
    {
        if (m_keyring)
            return m_keyring->Set(name, secret);
        m_file[name] = secret;
        return Save();
    }

    void Remove(const std::string& name)
    {
        if (m_keyring)
            m_keyring->Remove(name);
        else if (m_file.erase(name) > 0)
            Save();
    }

    bool IsProtected() const { return m_keyring != nullptr; }

private:
    bool Save() const { return Files::Write(m_path, Json(m_file).dump(1, ' ', false, Json::error_handler_t::replace)); }

    /// What was saved while there was no service, or while it was locked, is newer than what it holds.
    void MoveToKeyring()
    {
        if (m_file.empty())
            return;
        std::erase_if(m_file, [&](const auto& entry) { return m_keyring->Set(entry.first, entry.second); });
        if (m_file.empty())
            Files::Remove(m_path);
        else
            Save();
    }

    const std::string m_path = Files::InData("secrets.json");
    std::map<std::string, std::string> m_file;
    const std::unique_ptr<Keyring> m_keyring = Keyring::Open();
};

} // namespace

std::string SecretStore::Get(std::string_view name) { return Single<Secrets>().Get(std::string(name)); }
bool SecretStore::Set(std::string_view name, std::string_view secret)
{
    return Single<Secrets>().Set(std::string(name), std::string(secret));
}
void SecretStore::Remove(std::string_view name) { Single<Secrets>().Remove(std::string(name)); }
bool SecretStore::IsProtected() { return Single<Secrets>().IsProtected(); }

} // namespace engine
