/*
 * Lists the assets of a content folder as JSON, with address, kind, size and SHA-256 of each.
 * ContentCatalog walks the folder and picks files by their ending, Describe fills an entry, and
 * Digests supplies the hash, from a folder's list where that still holds and from the file's bytes
 * otherwise. The entries are sorted by file, so the text does not depend on the order of the walk.
 * CatalogWith changes a single entry of a finished catalog.
 */
#include "world/data/ContentCatalog.h"

#include <algorithm>
#include <filesystem>
#include <unordered_map>

#include <sys/stat.h>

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

/// Files with other endings are not assets.
constexpr std::pair<std::string_view, AssetKind> kKinds[] = {
    {".json", AssetKind::Template},
    {".xml", AssetKind::Template},
    {".atlas", AssetKind::Atlas},
    {".png", AssetKind::Texture},
    {".jpg", AssetKind::Texture},
    {".ogg", AssetKind::Sound},
    {".wav", AssetKind::Sound},
    {".txt", AssetKind::Text},
    {".material", AssetKind::Data},
    {".clip", AssetKind::Data},
    {".timeline", AssetKind::Data},
    {".glb", AssetKind::Template},
    {".chart", AssetKind::Data},
};

// In whole seconds, a file changed just after its list was written could look as old as the list.
std::int64_t Nanoseconds(const timespec& time) { return time.tv_sec * 1'000'000'000 + time.tv_nsec; }

/// The build leaves a list of digests in each folder, so that a world starts without reading all of its content. A file that came
/// to its place after the list was written is read: its own date may be older, as "cp -p", "tar" and "rsync -a" leave it.
class Digests {
public:
    std::string Of(const fs::directory_entry& file)
    {
        // The list of a folder is read once, for the first file that comes from it. If there is
        // none, no name is known and every file of the folder is hashed.
        const auto [place, isNew] = m_folders.try_emplace(file.path().parent_path().string());
        Folder& folder = place->second;
        if (isNew) {
            const std::string list = place->first + "/.digests";
            struct stat facts {};
            const std::string text = ::stat(list.c_str(), &facts) == 0 ? Files::Read(list).value_or("") : "";
            folder.m_written = Nanoseconds(facts.st_mtim);
            // A line holds the digest, a space and the file's name. Only the first space divides
            // them, so a name may contain others.
            for (std::string_view line : Split(text, "\n", Empty::Drop))
                if (const std::size_t gap = line.find(' '); gap != line.npos)
                    folder.m_byName.emplace(line.substr(gap + 1), line.substr(0, gap));
        }
        const auto known = folder.m_byName.find(file.path().filename().string());
        struct stat facts {};
        // The change time is compared, not the modification time, because copying tools can set
        // only the latter back. A file put there at 300 is hashed if the list dates from 200, even
        // if its modification time says 100.
        if (known != folder.m_byName.end() && ::stat(file.path().c_str(), &facts) == 0 &&
            Nanoseconds(facts.st_ctim) <= folder.m_written)
            return known->second;
        return Sha256Hex(Files::Read(file.path().string()).value());
    }

private:
    struct Folder {
        std::int64_t m_written = 0;
        std::unordered_map<std::string, std::string> m_byName;
    };
    std::unordered_map<std::string, Folder> m_folders;
};

AssetInfo Describe(const fs::directory_entry& file, const std::string& place, AssetKind kind, Digests& digests)
{
    AssetInfo info;
    info.m_address = ToLower(Replace(place.substr(0, place.rfind('.')), "/", "@"));
    info.m_kind = kind;
    info.m_file = place;
    info.m_size = file.file_size();
    info.m_sha256 = digests.Of(file);
    // config/t_item.txt gets the label config; a text that lies directly in the content folder
    // gets none.
    if (kind == AssetKind::Text && place.find('/') != place.npos)
        info.m_labels = {place.substr(0, place.find('/'))};
    return info;
}

} // namespace

std::string ContentCatalog(const std::string& folder)
{
    std::vector<AssetInfo> assets;
    Digests digests;
    for (const fs::directory_entry& file :
        fs::recursive_directory_iterator(folder, fs::directory_options::follow_directory_symlink)) {
        // The ending is compared exactly, so a file that ends in .PNG is not listed.
        const auto kind =
            std::ranges::find(kKinds, file.path().extension().string(), [](const auto& one) { return std::string(one.first); });
        const std::string place = file.path().lexically_relative(folder).generic_string();
        // The catalog itself has the ending of an asset. Listed, it would have to contain its own
        // digest.
        if (file.is_regular_file() && kind != std::end(kKinds) && place != "catalog.json")
            assets.push_back(Describe(file, place, kind->second, digests));
    }
    std::ranges::sort(assets, {}, &AssetInfo::m_file);
    Json catalog{{"assets", Json::array()}};
    for (AssetInfo& info : assets) {
        JsonWriter writer(catalog["assets"].emplace_back());
        info.Fields(writer);
    }
    return catalog.dump(1);
}

std::string CatalogWith(const std::string& catalog, const std::string& place, const std::string& bytes)
{
    Json changed = ParseJson(catalog);
    for (Json& entry : changed.at("assets")) {
        AssetInfo info;
        FromJson(entry, info);
        if (info.m_file != place)
            continue;
        // Address, kind and labels go back as they were read; only size and digest depend on the
        // bytes.
        info.m_size = bytes.size();
        info.m_sha256 = Sha256Hex(bytes);
        {
            JsonWriter writer(entry);
            info.Fields(writer);
        }
        return changed.dump(1);
    }
    throw std::runtime_error(Format("the catalog lists no file '{0}'", place));
}

} // namespace World
