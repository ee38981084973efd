#include "engine/io/Keyring.h"

#include <chrono>
#include <condition_variable>
#include <cstdlib>
#include <mutex>
#include <thread>

#include <dlfcn.h>

#include "engine/io/Files.h"

namespace engine {

namespace {

using namespace std::chrono_literals;

constexpr auto kPatience = 2s;

/// As the library declares it.
struct Schema {
    const char* m_name;
    int m_flags;
    struct {
        const char* m_name;
        int m_type;
    } m_attributes[32];
    int m_reserved;
    void* m_more[7];
};
constexpr Schema kSchema{"quovella.Password", 0, {{"name", 0}}, 0, {}};

/// GLib tries to start a bus of its own where there is none, which can take long: so look first.
bool HasSessionBus()
{
    if (const char* address = std::getenv("DBUS_SESSION_BUS_ADDRESS"))
        return *address && std::string_view(address) != "disabled:";
    const char* runtime = std::getenv("XDG_RUNTIME_DIR");
    return runtime && Files::Exists(std::string(runtime) + "/bus");
}

} // namespace

struct Keyring::Library {
    using Object = void*;

    struct Close {
        void operator()(void* library) const { dlclose(library); }
    };
    std::unique_ptr<void, Close> m_library{dlopen("libsecret-1.so.0", RTLD_NOW | RTLD_NODELETE)};
    bool m_isComplete = m_library != nullptr;

    template <class F>
    F* Find(const char* name)
    {
        void* found = m_library ? dlsym(m_library.get(), name) : nullptr;
        m_isComplete &= found != nullptr;
        return reinterpret_cast<F*>(found);
    }

    Object (*m_newCancellable)() = Find<Object()>("g_cancellable_new");
    void (*m_cancel)(Object) = Find<void(Object)>("g_cancellable_cancel");
    void (*m_unref)(Object) = Find<void(Object)>("g_object_unref");
    Object (*m_service)(int, Object, void*) = Find<Object(int, Object, void*)>("secret_service_get_sync");
    Object (*m_collection)(Object, const char*, int, Object, void*) = Find<Object(Object, const char*, int, Object, void*)>(
        "secret_collection_for_alias_sync");
    int (*m_isLocked)(Object) = Find<int(Object)>("secret_collection_get_locked");
    char* (*m_lookup)(const Schema*, Object, void*, ...) = Find<char*(const Schema*, Object, void*, ...)>(
        "secret_password_lookup_sync");
    int (*m_store)(const Schema*, const char*, const char*, const char*, Object, void*,
        ...) = Find<int(const Schema*, const char*, const char*, const char*, Object, void*, ...)>("secret_password_store_sync");
    int (*m_clear)(const Schema*, Object, void*, ...) = Find<int(const Schema*, Object, void*, ...)>(
        "secret_password_clear_sync");
    void (*m_free)(char*) = Find<void(char*)>("secret_password_free");

    /// Runs a call and breaks it off when it takes too long.
    template <class F>
    auto InTime(const F& call)
    {
        const Object cancellable = m_newCancellable();
        std::mutex lock;
        std::condition_variable ended;
        bool isEnded = false;
        std::thread watch([&] {
            std::unique_lock held(lock);
            if (!ended.wait_for(held, kPatience, [&] { return isEnded; }))
                m_cancel(cancellable);
        });
        const auto result = call(cancellable);
        {
            const std::scoped_lock held(lock);
            isEnded = true;
        }
        ended.notify_one();
        watch.join();
        m_unref(cancellable);
        return result;
    }

    bool IsOpen()
    {
        return InTime([&](Object cancellable) {
            const Object service = m_service(0, cancellable, nullptr);
            const Object collection = service ? m_collection(service, "default", 0, cancellable, nullptr) : nullptr;
            const bool isOpen = collection && !m_isLocked(collection);
            for (const Object object : {collection, service})
                if (object)
                    m_unref(object);
            return isOpen;
        });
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
    char* secret = m_library->InTime(
        [&](void* cancellable) { return m_library->m_lookup(&kSchema, cancellable, nullptr, "name", name.c_str(), nullptr); });
    const std::string result = secret ? secret : "";
    if (secret)
        m_library->m_free(secret);
    return result;
}

bool Keyring::Set(const std::string& name, const std::string& secret) const
{
    return m_library->InTime([&](void* cancellable) {
        return m_library->m_store(&kSchema, nullptr, ("Quovella: " + name).c_str(), secret.c_str(), cancellable, nullptr, "name",
            name.c_str(), nullptr);
    }) != 0;
}

void Keyring::Remove(const std::string& name) const
{
    m_library->InTime(
        [&](void* cancellable) { return m_library->m_clear(&kSchema, cancellable, nullptr, "name", name.c_str(), nullptr); });
}

} // namespace engine
