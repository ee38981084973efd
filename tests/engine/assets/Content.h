#pragma once
#include <string>
#include <vector>

#include "engine/assets/Assets.h"

/// Assets of a test: files in a folder, with their catalog.
class Content {
public:
    explicit Content(std::string folder) : m_folder(std::move(folder)) {}

    /// Writes the file and notes it for the catalog, with its true size and hash.
    engine::AssetInfo& Add(std::string address, engine::AssetKind kind, std::string file, const std::string& bytes,
        std::vector<std::string> labels = {});

    /// Writes the catalog; its path.
    std::string Save();

    /// Writes the catalog and loads it.
    void Load();

    const std::string& Folder() const { return m_folder; }

private:
    std::string m_folder;
    std::vector<engine::AssetInfo> m_entries;
};
