#pragma once
#include "client/core/Core.h"

enum class UIFlag : int;
struct Item_t_newsflash;

namespace Modules::UI {

/// What the pieces of news lead to. The window is the one whose button was pressed.
struct NewsLinks {
    static void Follow(const Item_t_newsflash& news, UIFlag window);
    static void OpenWebpage(const Item_t_newsflash& news);
};

} // namespace Modules::UI
