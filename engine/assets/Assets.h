#pragma once
#include <atomic>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Life.h"
#include "engine/base/Task.h"

namespace engine {

class AnimationClip;
class AssetCatalog;
class Material;
class SoundClip;
class SpriteAtlas;
class Template;
class Texture;
class Timeline;

ENUM(AssetKind, u8, Text, Template, Texture, Atlas, Sound, Scene, Data)

/// A text with the name that the catalog gives it.
struct TextAsset {
    std::string m_name;
    std::string m_text;
};
struct DataAsset {
    std::string m_name;
    Bytes m_bytes;
};

/// What the catalog says of one asset. Addresses come from data; only the catalog turns them into files.
struct AssetInfo {
    std::string m_address; // lower case
    AssetKind m_kind = AssetKind::Text;
    std::string m_file; // below the catalog's own place
    u64 m_size = 0; // 0: not checked
    std::string m_sha256; // empty: not checked
    std::vector<std::string> m_labels;

    std::string Name() const; // the file's, without folder and extension

    FIELDS(m_address, m_kind, m_file, m_size, m_sha256, m_labels)
};

class AssetSource;
using AssetDecoder = std::shared_ptr<const void> (*)(const AssetSource& source);

/// The file that an asset is made of.
class AssetSource {
public:
    AssetSource(std::string name, std::string bytes) : m_name(std::move(name)), m_bytes(std::move(bytes)) {}

    const std::string m_name;
    const std::string m_bytes;

    /// The asset also needs another file of the same folder. It is loaded next and handed over on the main thread,
    /// before anybody gets the asset; without it the whole load fails.
    template <class T>
    void Need(std::string file, std::function<void(Shared<const T>)> take) const;

private:
    friend class AssetSystem;
    struct Needed {
        std::string m_file;
        AssetKind m_kind;
        AssetDecoder m_decode;
        std::function<void(const std::shared_ptr<const void>&)> m_take;
    };
    mutable std::vector<Needed> m_needs;
};

/// Decodes an asset from its file, on a worker thread. It raises an error or returns null if the file is invalid. The client's
/// own kinds provide a static Decode(const AssetSource&) that returns a Shared<const T>.
template <class T>
Shared<const T> DecodeAsset(const AssetSource& source)
{
    return T::Decode(source);
}
template <class T>
constexpr AssetKind kKindOf = AssetKind::Data;

#define ENGINE_ASSET(T, Kind)                                                                                                    \
    template <>                                                                                                                  \
    Shared<const T> DecodeAsset<T>(const AssetSource& source);                                                                   \
    template <>                                                                                                                  \
    inline constexpr AssetKind kKindOf<T> = AssetKind::Kind;
ENGINE_ASSET(TextAsset, Text)
ENGINE_ASSET(DataAsset, Data)
ENGINE_ASSET(Template, Template)
ENGINE_ASSET(Texture, Texture)
ENGINE_ASSET(SpriteAtlas, Atlas)
ENGINE_ASSET(SoundClip, Sound)
ENGINE_ASSET(AnimationClip, Data)
ENGINE_ASSET(Material, Data)
ENGINE_ASSET(Timeline, Data)
ENGINE_ASSET(AssetCatalog, Text)
#undef ENGINE_ASSET

/// One running or finished load. Main thread only, like all that waits for it.
class LoadBase : public std::enable_shared_from_this<LoadBase> {
public:
    virtual ~LoadBase() = default;
    bool IsDone() const { return m_isDone; }
    float Progress() const { return m_isDone ? 1 : m_work ? m_work->m_progress.load() : 0; }
    const std::string& Error() const { return m_error; } // empty when it went well
    bool IsReleased() const { return m_isReleased; }

    /// Releases this load's reference. A result that arrives later is freed without a callback, and waiting tasks continue
    /// without it.
    void Release();

protected:
    friend class AssetSystem;

    /// What the threads share of a load.
    struct Work {
        std::atomic<float> m_progress{0};
        std::atomic<int> m_waiting{0}; // loads that still want it: without any it is left undone
    };

    virtual void Take(std::shared_ptr<const void> asset) = 0;
    virtual void Tell() = 0; // calls the waiting callbacks
    virtual void Drop() = 0;
    static void Guarded(const std::function<void()>& call);

    std::shared_ptr<Work> m_work;
    std::string m_error;
    bool m_isDone = false;
    bool m_isReleased = false;
};

template <class T>
class Load final : public LoadBase {
public:
    /// Null until the load is done, after a failure, and after the release.
    const Shared<const T>& Asset() const { return m_asset; }

    /// Called once, on the main thread, also after a failure; at once when the load is done already.
    void OnDone(Callback<Shared<const T>> handler)
    {
        if (m_isReleased)
            return;
        if (m_isDone)
            handler(m_asset);
        else
            m_done.push_back(std::move(handler));
    }

private:
    void Take(std::shared_ptr<const void> asset) override { m_asset = std::static_pointer_cast<const T>(std::move(asset)); }
    void Tell() override
    {
        const Shared<const T> asset = m_asset; // a handler may release the load
        for (const Callback<Shared<const T>>& handler : std::exchange(m_done, {}))
            if (!m_isReleased)
                Guarded([&] { handler(asset); });
    }
    void Drop() override
    {
        m_asset = nullptr;
        m_done.clear();
    }

    Shared<const T> m_asset;
    std::vector<Callback<Shared<const T>>> m_done;
};

/// Assets by address. Files are read and decoded on worker threads; loads end on the main thread, in the frame's
/// arrivals, never inside the call that began them. Tasks can wait for one: co_await load. What comes over the web
/// is kept on disk under its hash. While somebody holds an asset, further loads of it share it.
class Assets {
public:
    /// T is TextAsset, DataAsset, Template, Texture, SpriteAtlas, SoundClip or a class with a Decode of its own.
    /// What no catalog has is looked for in what ships with the program. Unknown addresses end with an error.
    template <class T>
    static Shared<Load<T>> Begin(std::string_view address)
    {
        const auto load = MakeShared<Load<T>>();
        Start(load, address, kKindOf<T>, &Decode<T>);
        return load;
    }

    /// What needs no load, because somebody holds it or it ships with the program; null otherwise.
    template <class T>
    static Shared<const T> Held(std::string_view address)
    {
        return std::static_pointer_cast<const T>(FindHeld(address, kKindOf<T>, &Decode<T>));
    }

    /// All texts that the catalog files under a label, in its order. Those that fail are left out and the error names one.
    static Shared<Load<std::vector<TextAsset>>> BeginLabel(std::string_view label);

    /// What ships with the program: at once, and before there is a catalog. Null when missing. Paths as the
    /// callers write them: "Config/t_package_config", "Prefabs/Windows/ui_before_login".
    template <class T>
    static Shared<const T> Builtin(std::string_view path)
    {
        return std::static_pointer_cast<const T>(FindBuiltin(path, kKindOf<T>, &Decode<T>));
    }

    /// Returns the catalog entries under an address, possibly none, without starting a load.
    static std::vector<AssetInfo> Locations(std::string_view address);

    /// Takes in another catalog from a file or a web address; its entries go before those of older ones.
    static Shared<Load<AssetCatalog>> LoadCatalog(const std::string& url);
    static void ClearCatalogs();

    /// May change where an asset is fetched from: called with the address of each file before it is loaded.
    static void SetLocationHook(std::function<std::string(const std::string& url, const AssetInfo& info)> hook);

    /// Reads all that ships with the program now, so that none of it can fail later. An error names the file.
    static void KeepBuiltins();
    static void SetBuiltinFolder(std::string folder); // "content/builtin" beside the program unless set
    static std::string BuiltinFolder();

private:
    friend class AssetSource;
    template <class T>
    static std::shared_ptr<const void> Decode(const AssetSource& source)
    {
        return DecodeAsset<T>(source);
    }

    static void Start(std::shared_ptr<LoadBase> load, std::string_view address, AssetKind kind, AssetDecoder decode);
    static std::shared_ptr<const void> FindHeld(std::string_view address, AssetKind kind, AssetDecoder decode);
    static std::shared_ptr<const void> FindBuiltin(std::string_view path, AssetKind kind, AssetDecoder decode);
};

template <class T>
void AssetSource::Need(std::string file, std::function<void(Shared<const T>)> take) const
{
    m_needs.push_back({std::move(file), kKindOf<T>, &Assets::Decode<T>,
        [take = std::move(take)](const auto& asset) { take(std::static_pointer_cast<const T>(asset)); }});
}

/// A fixed list of loads that is done when all have reported, missing ones included. Progress bars read it.
class LoadGroup {
public:
    void Add(std::shared_ptr<LoadBase> load, float weight = 1);
    float Progress() const;
    bool IsDone() const;

private:
    std::vector<std::pair<std::shared_ptr<LoadBase>, float>> m_loads;
};

} // namespace engine
