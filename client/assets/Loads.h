#pragma once
#include "client/assets/IProgressBar.h"
#include "client/core/Core.h"

namespace Common {

/// Loads a fixed list of things side by side and tells once when all have ended, well or not.
///
///   m_stage = &m_loads.Add(New<StageAssetItem>(folder, name));
///   m_loads.Start({this, &Round::OnLoaded}); // or Start(), then co_await m_loads.Ended();
class Loads : public Owner, public Quovella::IProgressBar {
public:
    ~Loads() override { Clear(); }

    /// Keeps an asset item, and loads it at Start. The item lives until Clear.
    template <class Item>
    Item& Add(Own<Item> item)
    {
        Item& kept = *item;
        m_owned.push_back(std::move(item));
        return Add(kept);
    }
    /// Loads an item that somebody else keeps. If it is destroyed meanwhile, it counts as ended.
    template <class Item>
    requires std::is_base_of_v<Owner, Item> Item& Add(Item& item)
    {
        m_entries.push_back({&item, &item, [&item] { item.Load(); }});
        return item;
    }
    /// Only waits for something that is pending already, such as an avatar.
    template <class Work>
    void Await(Work& work)
    {
        m_entries.push_back({&work, &work, {}});
    }

    /// Begins the loads. The callback runs inside this call if nothing is left to wait for.
    void Start(Callback<> onAll = {});
    /// Releases the kept items and forgets the list; a pending callback is not called.
    void Clear();

    float Progress() const override;
    bool IsDone() const override;

private:
    struct Entry {
        Ref<Owner> m_owner;
        const IProgressBar* m_work;
        std::function<void()> m_begin;

        bool IsDone() const { return !m_owner || m_work->IsDone(); }
    };
    Task<void> Finish(Callback<> onAll);

    std::vector<Entry> m_entries;
    std::vector<Own<Owner>> m_owned;
};

} // namespace Common
