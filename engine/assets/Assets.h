#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Life.h"
#include "engine/base/Signal.h"
#include "engine/base/Task.h"

namespace engine {

class SpriteAtlas;
class SoundClip;
class Template;
class Texture;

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
    std::string m_address;                                     // lower case
    AssetKind m_kind = AssetKind::Text;
    std::string m_file;                                        // below the catalog's own place
    u64 m_size = 0;
    std::string m_sha256;
    std::vector<std::string> m_labels;

    FIELDS(m_address, m_kind, m_file, m_size, m_sha256, m_labels)
};

/// One running or finished load.
class LoadBase : public std::enable_shared_from_this<LoadBase> {
public:
    virtual ~LoadBase() = default;
    bool IsDone() const { return m_isDone; }
    float Progress() const { return m_isDone ? 1 : m_progress; }
    const std::string& Error() const { return m_error; }       // empty when it went well
    bool IsReleased() const { return m_isReleased; }

    /// Drops this load's share. What arrives later is freed and nobody is called.
    void Release();

protected:
    friend class Assets;
    virtual void Finish() = 0;                                 // calls who waits

    std::string m_error;
    float m_progress = 0;
    bool m_isDone = false;
    bool m_isReleased = false;
};

template <class T>
class Load final : public LoadBase {
public:
    /// None until it is done, after a failure, and after the release.
    const Shared<const T>& Asset() const { return m_asset; }

    /// Called once, on the main thread, also after a failure; at once when the load is done already.
    void OnDone(Callback<Shared<const T>> handler)
    {
        if (m_isReleased)
            return;
        if (m_isDone)
            handler(m_asset);
        else
            m_done.Add(std::move(handler));
    }

private:
    friend class Assets;
    void Finish() override
    {
        const Signal<Shared<const T>> done = std::exchange(m_done, {});
        done(m_asset);
    }

    Shared<const T> m_asset;
    Signal<Shared<const T>> m_done;
};

/// Assets by address. Files are read and decoded on worker threads; loads end on the main thread, in the frame's
/// arrivals, never inside the call that began them. Tasks can wait for one: co_await load.
class Assets {
public:
    /// T is TextAsset, DataAsset, Template, Texture, SpriteAtlas or SoundClip. Unknown addresses end with an error.
    template <class T>
    static Shared<Load<T>> Begin(std::string_view address);

    /// All texts that the catalog files under a label, in its order.
    static Shared<Load<std::vector<TextAsset>>> BeginLabel(std::string_view label);

    /// What ships with the program: at once, and before there is a catalog. None when missing. Paths as the
    /// callers write them: "Config/t_package_config", "Prefabs/Windows/ui_before_login".
    template <class T>
    static Shared<const T> Builtin(std::string_view path);

    /// The catalog entries under an address, maybe none. For who must know before it begins.
    static std::vector<AssetInfo> Locations(std::string_view address);

    /// Takes in another catalog from a file or a web address; its entries go before those of older ones.
    static Shared<Load<TextAsset>> LoadCatalog(std::string url);
    static void ClearCatalogs();

    /// May change where an asset is fetched from: called with the address of each file before it is loaded.
    static void SetLocationHook(std::function<std::string(const std::string& url, const AssetInfo& info)> hook);

    static void SetBuiltinFolder(std::string folder);          // "content/builtin" beside the program unless set
    static std::string BuiltinFolder();
};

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
