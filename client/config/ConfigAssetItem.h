#pragma once
#include "client/assets/LoadState.h"
#include "client/core/Core.h"
#include "client/core/Singleton.h"
#include "engine/assets/Assets.h"
#include "engine/base/Signal.h"

/// The texts of all tables. One request fetches them while the login screen is prepared; the first call of
/// Singleton() begins it. They stay until the process ends.
class ConfigAssetItem : public Owner, public CSingleton<ConfigAssetItem> {
public:
    static constexpr std::string_view AddressName = "config";

    ConfigAssetItem() { Load(); }

    /// Begins the request, unless one is running or the texts are there.
    void Load();
    bool IsLoadComplete() const { return !m_dic.empty(); }
    LoadState State() const;

    /// Called once when the texts are there: at once if they are.
    void OnLoadedEvent(Callback<> handler);

    /// The text of that name, for example "t_music"; none, with a line in the log, when there is none.
    Shared<const TextAsset> GetConfig(std::string_view name) const;

    /// Puts a text in by hand, as tests and tools do. Tables that were used before keep what they have.
    void SetConfig(std::string name, std::string text);

private:
    void OnTexts(const Shared<const std::vector<TextAsset>>& texts);

    OrderedMap<std::string, Shared<const TextAsset>> m_dic;
    Shared<engine::Load<std::vector<TextAsset>>> m_load;
    Signal<> m_loaded;
};
