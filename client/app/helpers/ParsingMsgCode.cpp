#include <nlohmann/json.hpp>

#include "client/config/dance/eDanceGameMode.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/BlindBoxTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/config/progress/WishTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/views/goods/BagWndData_Def.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

// Texts of the server that the client puts into words itself: "@@1" and an object with a code, the key of the sentence,
// and with what stands in its places. A place's text can again stand for something: "@@Item50001" for an item's name.

namespace Common {

namespace {

constexpr std::string_view kStartCode = "@@1";

/// None leaves the parameter as it was written.
using Name = std::optional<std::string>;

template <class Table, auto Text>
Name OfRow(std::string_view number)
{
    const std::optional<u32> id = Parse<u32>(number);
    const auto row = id ? Table::Singleton().GetConfig(*id) : decltype(Table::Singleton().GetConfig(0u))();
    return row ? Name(std::string(std::invoke(Text, *row))) : std::nullopt;
}

Name OfTime(std::string_view number)
{
    const std::optional<i64> time = Parse<i64>(number);
    bool isOver = true;
    std::string text = time ? BagWndData_Def::GetStringOfLeftTime(*time, isOver) : std::string();
    return isOver ? std::nullopt : Name(std::move(text));
}

Name OfMusicMode(std::string_view number)
{
    const std::optional<i32> mode = Parse<i32>(number);
    const std::string_view name = mode ? NameOf(static_cast<eDanceGameMode>(*mode)) : std::string_view();
    return name.empty() ? std::nullopt : Name(Localization::Get(name));
}

/// The first that a parameter begins with decides.
constexpr std::pair<std::string_view, Name (*)(std::string_view)> kPrefixes[] = {
    {"@@Item", &OfRow<Config_t_item, &Item_t_item::f_Name>},
    {"@@WishPool", &OfRow<Config_t_wish_pool, &Item_t_wish_pool::f_ThemeName>},
    {"@@Time", &OfTime},
    {"@@StarSign", &OfRow<Config_t_star_sign, &Item_t_star_sign::f_StarSignName>},
    {"@@GodID", &OfRow<Config_t_god, &Item_t_god::f_GodName>},
    {"@@MusicMode", &OfMusicMode},
    {"@@MeetQuest", &OfRow<Config_t_quest_encounter, &Item_t_quest_encounter::f_Name>},
    {"@@Blindbox", &OfRow<Config_t_blindbox, &Item_t_blindbox::f_StyleName>},
    {"@@SeriesBlindbox", &OfRow<Config_t_blindbox_series, &Item_t_blindbox_series::f_BlindBoxSeriesName>},
};

std::string InWords(const std::string& param)
{
    for (const auto& [prefix, nameOf] : kPrefixes)
        if (param.starts_with(prefix))
            return nameOf(std::string_view(param).substr(prefix.size())).value_or(param);
    return param;
}

std::string Sentence(const Json& coded, bool hasPlayersWords)
{
    const std::string key = std::to_string(coded.at("code").get<u32>());
    if (!Localization::Has(key)) // The server may be newer than the client.
        return Format(Localization::Get("This version cannot show this message ({0}).|当前版本无法显示这条消息（{0}）。"), key);
    const std::string text = Localization::Get(key);
    const auto param = coded.find("param");
    if (param == coded.end() || param->is_null() || param->empty())
        return text;
    std::vector<FormatArg> words;
    for (const Json& one : *param)
        words.push_back((hasPlayersWords ? PlainText : Isolated)(InWords(one.get<std::string>())));
    return FormatList(text, words);
}

} // namespace

std::string CommonFunc::ParsingMsgCode(std::string_view text, bool hasPlayersWords)
{
    if (text.starts_with(kStartCode))
        try {
            return Sentence(ParseJson(text.substr(kStartCode.size())), hasPlayersWords);
        } catch (const std::exception& error) { // whoever wrote it must not break the reader's list
            if (!hasPlayersWords) // A player's mail is private and stays out of the log.
                Log::Error("{0} txt:{1}", error.what(), text);
        }
    return hasPlayersWords ? PlainText(text) : std::string(text);
}

} // namespace Common
