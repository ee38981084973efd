/*
 * Fills a table of single values on construction; the other is requested, decoded in the callback,
 * then published.
 */
#include "client/config/app/GameConfigTables.h"

#include "client/config/TableRows.h"

Config_t_game_config::Config_t_game_config() : m_text(ConfigText(kName))
{
    Item_t_game_config& values = *this;
    config::FillRecord(kName, m_text->m_text, config::ColumnsOf<Item_t_game_config>(), &values);
}

void Config_t_Slots::Init()
{
    Assets::Begin<TextAsset>("config@t_slots")->OnDone([](const Shared<const TextAsset>& text) {
        if (text)
            Decode(text);
    });
}

void Config_t_Slots::Decode(const Shared<const TextAsset>& text)
{
    // Read before anything is replaced: if this throws, the current rows stay.
    std::vector<Item_t_Slots> rows = config::ReadRows<Item_t_Slots>(kName, text->m_text);
    if (!Singleton())
        SetSingleton(&Single<Config_t_Slots>());
    Config_t_Slots& table = *Singleton();
    // Old rows move out together with the text that their cells view.
    table.m_older.emplace_back(std::exchange(table.m_text, text), std::exchange(table.Array, std::move(rows)));
}
