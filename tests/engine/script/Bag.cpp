/*
 * Gives the bag window small bodies with results that are easy to tell apart, for scripts to
 * replace or call. Actions leave words in m_log in the order they happen, while the other
 * operations return values worked out from their arguments. Load is the basic task, and Ask builds
 * on it.
 */
#include "tests/engine/script/Bag.h"

#include "engine/base/Format.h"

namespace Modules::UI {

COMPONENT(BagWnd)

void Wnd::OnShow(const std::string& data) { m_log += "base(" + data + ") "; }
void Wnd::Close() { m_log += "close "; }

BagWnd::BagWnd(int size) : m_size{size} { m_log = Format("made({0}) ", m_size); }

void BagWnd::OnShow(const std::string& data)
{
    Wnd::OnShow(data);
    m_log += "bag ";
}

int BagWnd::Price(int count) const { return count * 10; }
int BagWnd::Price(const std::string& name, int count) const { return static_cast<int>(name.size()) * count; }

std::string BagWnd::Weigh(float kilos) const { return Format("{0} kg", kilos); }
std::string BagWnd::Weigh(int pieces) const { return Format("{0} pieces", pieces); }

const std::string& BagWnd::Title() const noexcept
{
    static const std::string title = "bag";
    return title;
}

// Clothes leads to Rings, and both other pages lead to Spirits.
BagPage BagWnd::Next(BagPage page) { return page == BagPage::Clothes ? BagPage::Rings : BagPage::Spirits; }

std::vector<int> BagWnd::Sorted(std::vector<int> values, bool fromTop)
{
    std::ranges::sort(values, [&](int a, int b) { return fromTop ? a > b : a < b; });
    return values;
}

void BagWnd::Take(Shared<BagItem> item, Callback<int> done) { done(static_cast<int>(item->m_nID)); }

void BagWnd::Count(int& rings, std::string& text) const
{
    rings += m_size;
    text += "!";
}

Row<BagItem> BagWnd::First() const
{
    // Static, because the returned row points at it after the call is over.
    static const BagItem item{7, "ring", {1, 2}};
    return &item;
}

BagItem BagWnd::Copy(const BagItem& item, const std::vector<BagItem>& others) const
{
    return others.empty() ? item : others.front();
}

// Compares addresses only, so the class need not be defined.
Wnd* BagWnd::Other(Wnd* other, OnlyDeclared* unknown, const OnlyDeclared& same) { return unknown == &same ? other : nullptr; }

// Takes the name by value, since the text must last while the task waits. With 0 steps it ends
// without waiting for a frame.
Task<> BagWnd::Load(std::string name, int steps)
{
    while (steps-- > 0)
        co_await NextFrame();
    m_log += "loaded(" + name + ") ";
}

Task<int> BagWnd::Ask(int number)
{
    // Goes through the member, so a script that replaces Load also runs here.
    Task<> load = Load("answer", 1);
    co_await load;
    co_return number * 2;
}

void BagWnd::Await(Task<> task) { m_life.Run(std::move(task)); }

/* static */ BagWnd* BagWnd::Find(SceneObject& object) { return object.Get<BagWnd>(); }

int BagWnd::Secret(int add) { return 41 + add; }

BagWnd::Cell::Cell(int place) : m_place(place) {}
int BagWnd::Cell::Place() const { return m_place; }

} // namespace Modules::UI
