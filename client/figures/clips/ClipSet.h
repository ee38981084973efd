#pragma once
#include "client/assets/AssetItems.h"

namespace engine {
class Animation;
}
namespace Common {
class Loads;
}

namespace NewPlayer {

/// The clips of a figure. They are loaded by name from one folder and registered on the figure's clip player.
class ClipSet : public Owner {
public:
    explicit ClipSet(std::string_view folder) : m_folder(folder) {}

    /// Adds a clip that the figure needs from the start, which the loads bring.
    void Add(std::string_view name, Loads& loads);
    /// Registers the clips that have loaded, and those that load from now on.
    void Attach(Animation* player);

    /// Calls back once the clip can be played, and never if it is missing. Of the requests that wait for the same clip, only
    /// the newest is answered.
    void Prepare(std::string_view name, Callback<> callback);
    /// Whether the clip's load has ended, well or not.
    bool HasEnded(std::string_view name) const;
    void Clear() { m_animationAssets.clear(); }

private:
    struct Entry {
        Own<AnimAssetItem> m_item;
        Callback<> m_waiting;
    };
    Entry& Make(std::string_view name);
    void Register(Entry& entry);

    const std::string m_folder;
    Ref<Animation> m_player;
    std::map<std::string, Entry, std::less<>> m_animationAssets;
};

} // namespace NewPlayer
