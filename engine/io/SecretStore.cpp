/*
 * Keeps secrets in the Keyring where one opens, and in secrets.json otherwise. One shared Secrets
 * object stands behind the static functions, and when it is made it moves what the file holds into
 * the service. Reads look in the file first, because with a service at hand a value stays there
 * just when the service refused it.
 */
#include <nlohmann/json.hpp>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Singleton.h"
#include "engine/io/Files.h"
#include "engine/io/Keyring.h"
#include "engine/io/ValueFile.h"

namespace engine {

namespace {

class Secrets {
public:
    Secrets()
    {
        if (m_keyring)
            MoveToKeyring();
        else
            TellWhere();
    }

    /// What lies in the file is newer than what the service holds.
    std::string Get(const std::string& name) const
    {
        const std::string waiting = JsonText(m_file.All(), name);
        return waiting.empty() && m_keyring ? m_keyring->Get(name) : waiting;
    }

    /// What the service does not take, because it has been locked meanwhile, waits in the file for the next start.
    bool Set(const std::string& name, const std::string& secret)
    {
        if (m_keyring && m_keyring->Set(name, secret)) {
            // An older value still waiting in the file would win over the new one in Get.
            m_file.Remove(name);
        } else {
            if (m_keyring)
                TellWhere();
            m_file.Set(name, secret);
        }
        // True when the file has nothing left to write, so a secret that the service took can
        // still give false if the file could not be updated.
        return m_file.Save();
    }

    void Remove(const std::string& name)
    {
        // Both places are cleared, or Get would find the copy that is left.
        if (m_keyring)
            m_keyring->Remove(name);
        m_file.Remove(name);
        m_file.Save();
    }

    bool IsProtected() const { return m_keyring != nullptr; }

private:
    void TellWhere() const
    {
        Log::Warning("there is no open Secret Service: saved passwords lie in '{0}', unencrypted, readable for this user only",
            m_file.Path());
    }

    void MoveToKeyring()
    {
        // A copy, because Remove changes the file's own values while the loop runs over these.
        const Json saved = m_file.All();
        for (const auto& entry : saved.items())
            if (m_keyring->Set(entry.key(), JsonText(saved, entry.key())))
                m_file.Remove(entry.key());
        m_file.Save();
    }

    ValueFile m_file{Files::InData("secrets.json")};
    // The constructor's body uses this and m_file, and both are ready by then.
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
