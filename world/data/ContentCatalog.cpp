#include "world/data/ContentCatalog.h"

#include <algorithm>
#include <filesystem>

#include <nlohmann/json.hpp>

#include "engine/assets/Assets.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"

namespace fs = std::filesystem;

namespace World {

using namespace engine;

namespace {

/// Other files are no assets: scripts that draw, notes, sources.
constexpr std::pair<std::string_view, AssetKind> kKinds[] = {
    {".json", AssetKind::Template}, {".atlas", AssetKind::Atlas},   {".png", AssetKind::Texture}, {".jpg", AssetKind::Texture},
    {".ogg", AssetKind::Sound},     {".wav", AssetKind::Sound},     {".txt", AssetKind::Text},    {".material", AssetKind::Data},
    {".clip", AssetKind::Data},     {".timeline", AssetKind::Data}, {".chart", AssetKind::Data},
};

AssetInfo Describe(const fs::path& file, const std::string& place, AssetKind kind)
{
    const std::string bytes = Files::Read(file.string()).value();
    AssetInfo info;
    info.m_address = ToLower(Replace(place.substr(0, place.rfind('.')), "/", "@"));
    info.m_kind = kind;
    info.m_file = place;
    info.m_size = bytes.size();
    info.m_sha256 = Sha256Hex(bytes);
    if (kind == AssetKind::Text && place.find('/') != place.npos)
        info.m_labels = {place.substr(0, place.find('/'))};
    return info;
}

} // namespace

std::string ContentCatalog(const std::string& folder)
{
    std::vector<AssetInfo> assets;
    for (const fs::directory_entry& file :
         fs::recursive_directory_iterator(folder, fs::directory_options::follow_directory_symlink)) {
        const auto kind =
            std::ranges::find(kKinds, file.path().extension().string(), [](const auto& one) { return std::string(one.first); });
        const std::string place = file.path().lexically_relative(folder).generic_string();
        if (file.is_regular_file() && kind != std::end(kKinds) && place != "catalog.json")
            assets.push_back(Describe(file.path(), place, kind->second));
    }
    std::ranges::sort(assets, {}, &AssetInfo::m_file);
    Json catalog{{"assets", Json::array()}};
    for (AssetInfo& info : assets) {
        JsonWriter writer(catalog["assets"].emplace_back());
        info.Fields(writer);
    }
    return catalog.dump(1);
}

} // namespace World
