/*
 * Fetches the texts of all tables with one request and keeps them by name. OnTexts fills the map
 * and then calls the waiting handlers; GetConfig reads from the map.
 */
#include "client/config/ConfigAssetItem.h"

LoadState ConfigAssetItem::State() const
{
    // Before the first request this is Failed too, which is what lets Load begin.
    return IsLoadComplete() ? LoadState::There : m_load && !m_load->IsDone() ? LoadState::UnderWay : LoadState::Failed;
}

void ConfigAssetItem::Load()
{
    if (State() != LoadState::Failed)
        return;
    m_load = Assets::BeginLabel(AddressName);
    m_load->OnDone({this, &ConfigAssetItem::OnTexts});
}

void ConfigAssetItem::OnTexts(const Shared<const std::vector<TextAsset>>& texts)
{
    // The handlers stay in m_loaded, so a later Load that succeeds still calls them.
    if (!m_load->Error().empty() || !texts || texts->empty()) {
        const std::string why = m_load->Error().empty() ? "the catalog has none" : m_load->Error();
        Log::Error("the design tables did not arrive: {0}", why);
        return;
    }
    m_dic.Clear();
    // Each entry shares ownership of the whole list, so no text is copied and one kept text keeps
    // all alive.
    for (const TextAsset& text : *texts)
        m_dic.Set(text.m_name, std::shared_ptr<const TextAsset>(texts, &text));
    const Signal<> loaded = std::exchange(m_loaded, {});
    loaded();
}

void ConfigAssetItem::OnLoadedEvent(Callback<> handler)
{
    if (IsLoadComplete())
        handler();
    else
        m_loaded.Add(std::move(handler));
}

Shared<const TextAsset> ConfigAssetItem::GetConfig(std::string_view name) const
{
    if (const auto* text = m_dic.Find(name))
        return *text;
    Log::Error("Config file is not exist, name {0}", name);
    return {};
}

void ConfigAssetItem::SetConfig(std::string name, std::string text)
{
    m_dic.Set(name, MakeShared<const TextAsset>(name, std::move(text)));
}
