/*
 * Keeps named secrets in the desktop's Secret Service through libsecret, which is loaded with
 * dlopen. Open looks for a session bus, loads the library and asks whether the default collection
 * is unlocked, and it gives an object when all three succeed. Get, Set and Remove go through
 * IfOpen, which asks about the lock again, and InTime, whose watcher thread cancels a call that
 * outlasts kPatience. A secret that is missing, locked away or not delivered in time comes back as
 * an empty text.
 */
#include "engine/io/Keyring.h"

#include <chrono>
#include <condition_variable>
#include <cstdlib>
#include <mutex>
#include <thread>

#include <dlfcn.h>
#include <libsecret/secret.h>

#include "engine/io/Files.h"

namespace engine {

namespace {

using namespace std::chrono_literals;

constexpr auto kPatience = 2s;

// The schema's name is part of what a lookup matches, so changing it would hide the secrets that
// are already stored.
constexpr SecretSchema kSchema{"quovella.Password", SECRET_SCHEMA_NONE, {{"name", SECRET_SCHEMA_ATTRIBUTE_STRING}}};

/// GLib tries to start a bus of its own where there is none, which can take long: so look first.
bool HasSessionBus()
{
    // An address that is set decides alone. The socket in the runtime directory counts where there
    // is no such variable.
    if (const char* address = std::getenv("DBUS_SESSION_BUS_ADDRESS"))
        return *address && std::string_view(address) != "disabled:";
    const char* runtime = std::getenv("XDG_RUNTIME_DIR");
    return runtime && Files::Exists(std::string(runtime) + "/bus");
}

} // namespace

/// The library is there only where a desktop has brought it.
struct Keyring::Library {
    struct Close {
        void operator()(void* library) const { dlclose(library); }
    };
    // RTLD_NODELETE leaves the code mapped after dlclose, because types that GLib has registered
    // cannot be taken back.
    std::unique_ptr<void, Close> m_library{dlopen("libsecret-1.so.0", RTLD_NOW | RTLD_NODELETE)};
    // Must stand before the functions below: members are initialised in order, and each Find
    // clears this when its name is missing.
    bool m_isComplete = m_library != nullptr;

    template <class F>
    F Find(const char* name)
    {
        // A search through the handle also covers the libraries that libsecret depends on, so the
        // g_ functions are found here too.
        void* found = m_library ? dlsym(m_library.get(), name) : nullptr;
        m_isComplete &= found != nullptr;
        return reinterpret_cast<F>(found);
    }

// Takes the type from the header's declaration. The member then hides the global function of the
// same name, so calls inside Library go through the loaded pointer.
#define FOUND(name) decltype(&::name) name = Find<decltype(&::name)>(#name)
    FOUND(g_cancellable_new);
    FOUND(g_cancellable_cancel);
    FOUND(g_object_unref);
    FOUND(secret_service_get_sync);
    FOUND(secret_collection_for_alias_sync);
    FOUND(secret_collection_get_locked);
    FOUND(secret_password_lookup_sync);
    FOUND(secret_password_store_sync);
    FOUND(secret_password_clear_sync);
    FOUND(secret_password_free);
#undef FOUND

    /// Runs a call and breaks it off when it takes too long.
    template <class F>
    auto InTime(const F& call)
    {
        GCancellable* const cancellable = g_cancellable_new();
        std::mutex lock;
        std::condition_variable ended;
        bool isEnded = false;
        std::thread watch([&] {
            std::unique_lock held(lock);
            // The condition is checked under the lock, so an end that comes before this wait
            // begins is not missed. A call of 0.1 s ends the wait early, and one still running
            // after 2 s is cancelled.
            if (!ended.wait_for(held, kPatience, [&] { return isEnded; }))
                g_cancellable_cancel(cancellable);
        });
        const auto result = call(cancellable);
        {
            const std::scoped_lock held(lock);
            isEnded = true;
        }
        ended.notify_one();
        // The watcher uses the cancellable and these locals by reference, so it has to be finished
        // before they go.
        watch.join();
        g_object_unref(cancellable);
        return result;
    }

    bool IsOpen()
    {
        return InTime([&](GCancellable* cancellable) {
            SecretService* const service = secret_service_get_sync(SECRET_SERVICE_NONE, cancellable, nullptr);
            SecretCollection* const collection = service ? secret_collection_for_alias_sync(service, SECRET_COLLECTION_DEFAULT,
                                                               SECRET_COLLECTION_NONE, cancellable, nullptr)
                                                         : nullptr;
            // Read while the references are still held. A missing service, a missing collection
            // and a cancelled call all count as closed.
            const bool isOpen = collection && !secret_collection_get_locked(collection);
            for (void* const object : std::initializer_list<void*>{collection, service})
                if (object)
                    g_object_unref(object);
            return isOpen;
        });
    }

    /// Runs a call, unless the player has locked the service meanwhile: it would prompt her.
    template <class F>
    auto IfOpen(const F& call)
    {
        // Both steps have their own time limit. When closed, the result is an empty value of the
        // call's type: null for a lookup, 0 for storing and clearing.
        return IsOpen() ? InTime(call) : decltype(InTime(call))();
    }
};

Keyring::Keyring(std::unique_ptr<Library> library) : m_library(std::move(library)) {}
Keyring::~Keyring() = default;

std::unique_ptr<Keyring> Keyring::Open()
{
    if (!HasSessionBus())
        return nullptr;
    auto library = std::make_unique<Library>();
    if (!library->m_isComplete || !library->IsOpen())
        return nullptr;
    return std::unique_ptr<Keyring>(new Keyring(std::move(library)));
}

std::string Keyring::Get(const std::string& name) const
{
    // The returned text belongs to the caller, so it is copied first and then given back through
    // the library's own function.
    char* secret = m_library->IfOpen([&](GCancellable* cancellable) {
        return m_library->secret_password_lookup_sync(&kSchema, cancellable, nullptr, "name", name.c_str(), nullptr);
    });
    const std::string result = secret ? secret : "";
    if (secret)
        m_library->secret_password_free(secret);
    return result;
}

bool Keyring::Set(const std::string& name, const std::string& secret) const
{
    return m_library->IfOpen([&](GCancellable* cancellable) {
        // The null collection stands for the default one, the same that IsOpen asks about. A
        // secret already stored under this name is replaced.
        return m_library->secret_password_store_sync(&kSchema, nullptr, ("Quovella: " + name).c_str(), secret.c_str(),
            cancellable, nullptr, "name", name.c_str(), nullptr);
    }) != 0;
}

void Keyring::Remove(const std::string& name) const
{
    m_library->IfOpen([&](GCancellable* cancellable) {
        return m_library->secret_password_clear_sync(&kSchema, cancellable, nullptr, "name", name.c_str(), nullptr);
    });
}

} // namespace engine
