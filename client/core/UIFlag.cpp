#include "client/core/UIFlag.h"

#include <map>
#include <span>
#include <stdexcept>

extern "C" __attribute__((weak)) const Modules::UI::DeclaredWindow __start_declared_windows[], __stop_declared_windows[];

namespace {

/// The list and, behind it, what features have declared. A declaration in a header is there once for each file that includes it.
std::string AllWindows()
{
    std::string all(EnumText(UIFlag{}));
    std::map<UIFlag, std::string_view> declared;
    const engine::EnumTable listed(all);
    for (const auto& [name, id] : std::span(__start_declared_windows, __stop_declared_windows)) {
        const auto [place, isNew] = declared.emplace(id, name);
        if (place->second != name || listed.Value(name))
            throw std::logic_error(Format("the window {0} needs another name: {1} has its number or name", name, place->second));
        if (isNew)
            all += Format(", {0} = {1}", name, static_cast<int>(id));
    }
    return all;
}

} // namespace

template <>
const engine::EnumTable& engine::TableOf<UIFlag>()
{
    static const std::string all = AllWindows();
    static const EnumTable table(all);
    return table;
}
