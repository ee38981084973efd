/*
 * Keeps one widget item per name in a shared map, which Load() fills and Get() only reads.
 */
#include "client/assets/CommonTemplate.h"

#include <map>

#include "client/assets/AssetItems.h"
#include "client/core/Singleton.h"

namespace Common {

namespace {

struct Templates : CSingleton<Templates> {
    // std::less<> lets Get() search with a string_view without building a string.
    std::map<std::string, Own<WidgetAssetItem>, std::less<>> m_byName;
};

} // namespace

void CommonTemplate::Load(std::string_view name)
{
    // A new name gets an empty entry here; the reference lets a failed item be replaced in place.
    Own<WidgetAssetItem>& item = Templates::Singleton().m_byName[std::string(name)];
    if (item && !item->IsFailed())
        return;
    item = New<WidgetAssetItem>("common", name);
    item->Load();
}

Shared<const Template> CommonTemplate::Get(std::string_view name)
{
    const auto& byName = Templates::Singleton().m_byName;
    const auto found = byName.find(name);
    return found == byName.end() ? nullptr : found->second->Prefab();
}

} // namespace Common
