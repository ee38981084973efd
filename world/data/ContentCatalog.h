#pragma once
#include <string>

namespace World {

/// The catalog of a content folder, as the client reads it. A file's place is its address: ui_message/ui_loading.json
/// is "ui_message@ui_loading". Texts bear the label of their topmost folder, so that a whole folder can be asked for.
std::string ContentCatalog(const std::string& folder);
/// Returns the catalog with other bytes for the file at this place, which it must list.
std::string CatalogWith(const std::string& catalog, const std::string& place, const std::string& bytes);

} // namespace World
