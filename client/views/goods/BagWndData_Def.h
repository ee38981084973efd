#pragma once
#include "client/core/Core.h"

/// How the bag speaks of its items.
class BagWndData_Def {
public:
    static constexpr std::string_view SpriteName_ItemBG[] = {
        "new/ItemBG_0", "new/ItemBG_1", "new/ItemBG_2", "new/ItemBG_3", "new/ItemBG_4"};
    static constexpr std::string_view SpriteName_ItemTxBG[] = {"new/TxBG_1", "new/TxBG_2", "new/TxBG_3", "new/TxBG_4"};
    static constexpr std::string_view SpriteName_ModifyBG[] = {
        "new/modify_1", "new/modify_2", "new/modify_3", "new/modify_4", "label_bg"};
    static constexpr std::string_view SpriteName_CurrencyIcon[] = {"none", "new/gem", "new/pt", "new/gold"};
    static constexpr Color Color_ItemCountEff[] = {{20 / 255.0f, 136 / 255.0f, 211 / 255.0f, 1},
        {188 / 255.0f, 121 / 255.0f, 30 / 255.0f, 1}, {20 / 255.0f, 136 / 255.0f, 211 / 255.0f, 1},
        {94 / 255.0f, 100 / 255.0f, 104 / 255.0f, 1}, {1, 0, 175 / 255.0f, 1}};

    /// How long something lasts until this second of the server's clock: whole days, else hours, else minutes.
    static std::string GetStringOfLeftTime(i64 matureTimestamp, bool& overdue);
    /// Returns a length of time as whole days or hours. Anything under an hour reads as one minute.
    static std::string GetStrValidTime(i32 validTime);
    /// Takes a MallCurrencyType. A currency without an icon of its own gets the gem's.
    static std::string_view GetUICurrencySpriteName(u32 currencyType);
};
