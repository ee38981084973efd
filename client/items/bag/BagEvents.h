#pragma once
#include "client/core/events/Messenger.h"

namespace ClientData {
class ClientItemData;
}

namespace BagEvents {

/// The dye panel has saved new colours for this stack.
inline constexpr Event<const Shared<ClientItemData>&> Str_BagDiscolorChange{"Str_BagDiscolorChange"};
/// The decomposition password was set or removed.
inline constexpr Event<> Str_OnUpdateSetOrChangePwdUI{"Str_OnUpdateSetOrChangePwdUI"};
// The player has typed the right password for one decomposition, or for the quick one.
inline constexpr Event<> Str_OnResolveItemByPwd{"Str_OnResolveItemByPwd"};
inline constexpr Event<> Str_OnQuickResolve{"Str_OnQuickResolve"};
/// A stack of the quick decomposition was ticked or unticked.
inline constexpr Event<> Str_ResetResolveRewardUI{"Str_ResetResolveRewardUI"};

} // namespace BagEvents

namespace Modules::UI {
class UI_Cell_BagItem;
}

namespace MessengerEventDef {

inline constexpr Event<const Shared<ClientItemData>&> BagWndOnClickTip{"BagWndOnClickTip"};
inline constexpr Event<const Shared<ClientItemData>&> BagWndOnClickUse{"BagWndOnClickSell"};
inline constexpr Event<const Shared<ClientItemData>&> BagWndOnClickRenew{"BagWndOnClickRenew"};
inline constexpr Event<Modules::UI::UI_Cell_BagItem*> BagWndOnClickResolve{"BagWndOnClickResolve"};
inline constexpr Event<Modules::UI::UI_Cell_BagItem*> BagWndOnClickPresent{"BagWndOnClickPresent"};
inline constexpr Event<Modules::UI::UI_Cell_BagItem*> BagWndOnClickItem{"BagWndOnClickItem"};
inline constexpr Event<> Str_OnPresentGiftClose{"OnPresentGiftClose"};

} // namespace MessengerEventDef
