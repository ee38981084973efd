/*
 * Parses a JSON catalog into entries and answers look-ups by address, by file and for the place
 * from which a file is loaded. The constructor does all the parsing; m_byAddress then points into
 * m_entries, sorted for a binary search. Nothing changes afterwards, so the pointers that Find and
 * FindFile give out hold as long as the catalog lives.
 */
#include "engine/assets/AssetCatalog.h"

#include <nlohmann/json.hpp>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "engine/io/Http.h"

namespace engine {

std::string AssetInfo::Name() const
{
    const std::string_view file = std::string_view(m_file).substr(m_file.rfind('/') + 1);
    return std::string(file.substr(0, file.rfind('.')));
}

AssetCatalog::AssetCatalog(const std::string& url, std::string_view text) : m_text(text)
{
    // The query goes first, so that a slash in it cannot count: a web address ending in
    // "res/list.json?v=1/2" gives a place ending in "res/".
    const std::string_view address = std::string_view(url).substr(0, IsWeb(url) ? url.find('?') : url.npos);
    m_place = address.substr(0, address.rfind('/') + 1);
    const Json json = ParseJson(text);
    const auto list = json.is_object() ? json.find("assets") : json.end();
    if (list == json.end() || !list->is_array())
        throw std::runtime_error("it has no list of assets");
    if (const auto version = json.find("version"); version != json.end() && version->is_number_unsigned())
        m_version = version->get<u64>();

    m_entries.reserve(list->size());
    for (const Json& entry : *list)
        try {
            AssetInfo info;
            FromJson(entry, info);
            if (info.m_address.empty() || !Files::IsPlainPath(info.m_file))
                throw std::runtime_error("its address or file cannot be used");
            info.m_address = ToLower(info.m_address);
            info.m_sha256 = ToLower(info.m_sha256);
            m_entries.push_back(std::move(info));
        } catch (const std::exception& error) {
            Log::Warning("an entry of the catalog is left out: {0}: {1}",
                entry.dump(-1, ' ', false, Json::error_handler_t::replace), error.what());
        }
    // Filled only when m_entries is complete, because its growth could move the entries.
    m_byAddress.reserve(m_entries.size());
    for (const AssetInfo& info : m_entries)
        m_byAddress.push_back(&info);
    // Stable, so that entries with the same address keep the file's order.
    std::ranges::stable_sort(m_byAddress, {}, &AssetInfo::m_address);
}

// The address must be in lower case already, as the entries are.
std::vector<const AssetInfo*> AssetCatalog::Find(std::string_view address) const
{
    const auto addressOf = [](const AssetInfo* info) { return std::string_view(info->m_address); };
    return {std::ranges::lower_bound(m_byAddress, address, {}, addressOf),
        std::ranges::upper_bound(m_byAddress, address, {}, addressOf)};
}

const AssetInfo* AssetCatalog::FindFile(std::string_view file) const
{
    const auto found = std::ranges::find(m_entries, file, &AssetInfo::m_file);
    return found == m_entries.end() ? nullptr : &*found;
}

std::string AssetCatalog::Location(const AssetInfo& info) const
{
    if (!IsWeb(m_place))
        return m_place + info.m_file;
    // Each name is escaped by itself, which keeps the slashes between them.
    std::string location = m_place;
    for (const std::string_view name : Split(info.m_file, "/"))
        location += (location.back() == '/' ? "" : "/") + Http::Escape(name);
    return location;
}

bool AssetCatalog::IsWeb(std::string_view location)
{
    return location.starts_with("http://") || location.starts_with("https://");
}

} // namespace engine
