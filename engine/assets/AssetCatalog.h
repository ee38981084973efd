#pragma once
#include "engine/assets/Assets.h"

namespace engine {

/// Which assets there are. The file is JSON: { "assets": [ { "m_address": "image@ui_bg@sky", "m_kind": "Texture",
/// "m_file": "image/sky.png", "m_size": 1234, "m_sha256": "…", "m_labels": [] } ], "version": 7 }. Files lie below its own place.
class AssetCatalog {
public:
    AssetCatalog(const std::string& url, std::string_view text);
    AssetCatalog(const AssetCatalog&) = delete;

    /// The entries under an address, in the file's order.
    std::vector<const AssetInfo*> Find(std::string_view address) const;
    const AssetInfo* FindFile(std::string_view file) const;
    const std::vector<AssetInfo>& Entries() const { return m_entries; }

    const std::string& Text() const { return m_text; } // the original text, for checking its signature
    u64 Version() const { return m_version; } // 0 when it does not tell
    std::string Location(const AssetInfo& info) const; // a path or a web address

    static bool IsWeb(std::string_view location);

private:
    const std::string m_text;
    std::string m_place; // with "/" at its end
    u64 m_version = 0;
    std::vector<AssetInfo> m_entries;
    std::vector<const AssetInfo*> m_byAddress;
};

} // namespace engine
