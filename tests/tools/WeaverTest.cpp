/*
 * Tests the two parsers of slotweave on source text held in strings. Weave() returns the changed
 * text together with the slots it made and the faults it found, which Names() and Faults() turn
 * into plain text for comparison; RecordsOf() lists the public members of the classes in a header.
 */
#include <doctest/doctest.h>

#include "tools/slotweave/Records.h"
#include "tools/slotweave/Weaver.h"

namespace {

std::string Names(const Woven& woven)
{
    std::string names;
    for (const std::string& name : woven.m_slots)
        names += name + "\n";
    return names;
}

std::string Faults(const Woven& woven)
{
    std::string faults;
    for (const Fault& fault : woven.m_faults)
        faults += std::to_string(fault.m_line) + ": " + fault.m_text + "\n";
    return faults;
}

} // namespace

TEST_CASE("every operation of the scripted namespaces gets a slot, and nothing else does")
{
    // Mixes operations that get a slot with look-alikes. The braces in the macro, the strings and
    // the character literals, and the digit separator in 0'000, would upset a parser that merely
    // counted brackets. Destructors, operators, templates, defaulted constructors, && operations,
    // the static field and the unnamed namespace must yield nothing. Outside the scripted
    // namespaces only ScriptManager gets a slot.
    const std::string source = R"cpp(#include "a.h"
#define BROKEN {
using namespace std;
int Free(int a) { return a; }
namespace Modules::UI {
WINDOW(UI_BagWnd, ui_bag)
COMPONENT(Other)
const std::map<int, std::string> kTexts{{1, "void UI_BagWnd::NotCode() {"}};
UI_BagWnd::UI_BagWnd(int a, const std::string& b) : QVWnd(a), m_b{b, {1, 2}}, m_c([&] { return Foo{a}; }) { Init(); }
UI_BagWnd::UI_BagWnd() = default;
UI_BagWnd::~UI_BagWnd() { Free(1); }
[[nodiscard]] std::function<std::string(int)> UI_BagWnd::Maker() const { return [](int a) { return std::string(a, '{'); }; }
/* static */ inline std::map<int, Foo*> UI_BagWnd::All(std::pair<int, int> p = {1, 2}, [[maybe_unused]] int a[2] = nullptr) { return {}; }
bool UI_BagWnd::operator==(const UI_BagWnd& other) const { return true; }
UI_BagWnd::operator bool() const { return true; }
int UI_BagWnd::s_count = Free([] { return 1; }());
template <class T> void UI_BagWnd::Generic(T t) { t(); }
Bag UI_BagWnd::Take() && { return std::move(m_bag); }
void UI_BagWnd::Fill(const int (&values)[3], void (*done)(int)) {}
auto UI_BagWnd::Late(char c) noexcept -> const std::string& { return c == '\'' ? m_a : m_b; }
void UI_BagWnd::Cell::Show(unsigned int id, const Foo* const foo) { const char* t = R"(})"; }
enum class Kind { a, b };
struct Local { void Inline() {} };
namespace {
void Helper::Run() {}
}
}
void Modules::UI::QVWnd::Close() {}
namespace Quovella { Task<> Director::Run(Callback<> done) { co_await NextFrame(); } }
namespace Other { void Thing::Run(int) {} }
ScriptManager* ScriptManager::Singleton() { return 0'000 ? nullptr : nullptr; }
void Somebody::Else() {}
)cpp";
    const Woven woven = Weave(source);
    CHECK(Faults(woven) == "");
    // Parameters appear as bare types: default values, names and attributes are dropped, and the
    // array "int a[2]" becomes "int". Qualified names such as Modules::UI::QVWnd count the same as
    // an enclosing namespace. Fill is absent, as its parameters are an array reference and a
    // function pointer.
    CHECK(Names(woven) == R"(Modules.UI.UI_BagWnd.UI_BagWnd(int, const std::string&)
Modules.UI.UI_BagWnd.Maker()
Modules.UI.UI_BagWnd.All(std::pair<int, int>, int)
Modules.UI.UI_BagWnd.Late(char)
Modules.UI.UI_BagWnd.Cell.Show(unsigned int, const Foo* const)
Modules.UI.QVWnd.Close()
Quovella.Director.Run(Callback<>)
ScriptManager.Singleton()
)");
    // Weaving adds no lines and removes none, so a line number in the woven text holds for the
    // source too.
    CHECK(std::ranges::count(woven.m_text, '\n') == std::ranges::count(source, '\n'));
}

TEST_CASE("the weaver refuses what the compiler would translate wrongly")
{
    const auto faultsOf = [](const std::string& line) { return Faults(Weave("\nnamespace N { " + line + " }")); };
    // True marks a line that must pass. Refused are co_await in a condition, and next to it in one
    // expression a braced temporary, a choice with ?: or a lambda that captures by copy. Lambdas
    // with [&] or [this] pass, and what stands inside their bodies does not count. A coroutine may
    // take no reference parameter, since its frame would keep only the reference and not the
    // object; a coroutine lambda called on the spot may not capture for a similar reason.
    static const std::pair<const char*, bool> kLines[] = {
        {"Task<> F() { co_await G(Foo{1}); }", false},
        {"Task<> F() { co_await (a ? b : c); }", false},
        {"Task<> F() { co_await Until([a] { return a; }); }", false},
        {"Task<> F() { co_await Until([=] { return a; }); }", false},
        {"Task<> F() { if (co_await G() || H()) I(); }", false},
        {"Task<> F() { if (a == 1 && co_await G()) I(); }", false},
        {"Task<> F() { if ((1 == co_await G()) == a && H()) I(); }", false},
        {"Task<> F() { if (!co_await Until([&] { return a; }) || H()) I(); }", false},
        {"Task<> F() { if (a && G(Foo{1}, co_await H())) I(); }", false},
        {"Task<> F() { if (a && G({co_await H()})) I(); }", false},
        {"Task<> F() { if (a || [&] { return b; }() == co_await G()) H(); }", false},
        {"Task<> F() { G(co_await H(), a ? I() : J()); }", false},
        {"Task<> F() { std::string a = !G(co_await H()) ? I() : J(); }", false},
        {"Task<> F() { if (co_await G()) H(); }", false},
        {"Task<> F() { do G(); while (!H(co_await I())); }", false},
        {"Task<> F() { for (int a = 0; co_await G(a); ++a) H(); }", false},
        {"Task<> F() { const Foo a{[&] { G(); }, co_await H()}; }", false},
        {"Task<> F() { G(Foo{1}, co_await H()); }", false},
        {"Task<> F() { G([a] { return a; }, co_await H()); }", false},
        {"Task<> F(const std::string& a) { co_await NextFrame(); }", false},
        {"Task<int> X::F(int a, Foo&& b) const { co_return 1; }", false},
        {"void F() { Run([](Foo& a) -> Task<> { co_return; }(b)); }", false},
        {"void F() { Run([this]() -> Task<> { co_return; }()); }", false},
        {"Task<> F(std::function<void(int&)> a, Foo* b) { co_await G(a, {}); co_await *b; }", true},
        {"Task<> F() { co_await Until([&] { return a ? Foo{1} : Foo{2}; }); }", true},
        {"Task<> F() { co_await Until([&](Foo&& a) noexcept { return a || b; }); }", true},
        {"X::X(Foo&& a) : m_a(a) {} void F() { G(a && H([]() -> Task<> { co_await I(); }())); }", true},
        {"Task<> F() { co_await Until([this] { return m_a; }); if (a) H({1}); else { co_await G(); } }", true},
        {"Task<> F() { if (a && b) co_await G(&b, c & d); else if (a) a = b || c; }", true},
        {"Task<> F() { for (int a = co_await G(); a < 3; a += co_await H(a)) I(); }", true},
        {"Task<> F() { for (auto&& a : co_await G()) b = a ? 1 : 2; x = (co_await H() & a | b); }", true},
        {"void F(Foo& a) { auto& [b, c] = a; Run([](Foo d) -> Task<> { co_return; }(a)); }", true},
    };
    for (const auto& [line, isGood] : kLines) {
        CAPTURE(line);
        const std::string faults = faultsOf(line);
        CHECK(faults.empty() == isGood);
        // A refusal has to carry the right line as well; a passing line has no text to look at.
        CHECK((isGood || faults.starts_with("2: ")));
    }
    CHECK(Faults(Weave("namespace Quovella {\nvoid X::F(int a,\n const Foo&) {} }")) ==
          "3: give this parameter a name, scripts need it: const Foo&\n");
    // Brackets that do not match leave nothing to go on with, so this is thrown and not listed as
    // a fault.
    CHECK_THROWS_WITH(Weave("void F() {\n(]"), "line 2: this bracket closes nothing");
}

TEST_CASE("the public members of a header's classes are found, whatever stands between them")
{
    // Surrounds the wanted members with others to be passed over: a forward declaration, an enum,
    // a constant, a reference member, a WIDGET, a constructor, an operator and private parts.
    // Commas within template arguments, default values and initializers must not split a
    // declaration.
    const std::string header = R"cpp(#pragma once
namespace ClientData {
class Later;
enum class Kind { a, b };
struct [[nodiscard]] Item final : Base<int> {
    u32 m_id = 0, m_count{1}; // two in one
    std::map<int, std::vector<u8>> m_parts;
    static constexpr int kMost = 3;
    const std::string& m_name;
    WIDGET(UILabel, m_label);
    explicit Item(int id) : m_id{static_cast<u32>(id)}, m_parts() {}
    std::string Name(std::string_view prefix = "a, b", int width = Max(1, 2)) const { return {prefix, width}; }
    virtual void Update() = 0;
    bool operator==(const Item&) const = default;
    struct Part { Secret<std::string> m_code; bool isOpen = false; FIELDS(m_code, isOpen) };
};
class Bag : public CSingleton<Bag>, public Owner {
    int m_hidden;
public:
    static Row<Item> First();
    void Add(int id);
    void Update() override;
private:
    void Add(const Item& item);
    struct Inner { int m_x; };
};
}
)cpp";
    std::string found;
    for (const Record& record : RecordsOf(header)) {
        // One line for each record, with marks for a singleton and for FIELDS; a plus sign marks
        // an overloaded operation.
        found += record.m_name + (record.m_isSingleton ? " single" : "") + (record.m_hasFieldsOperation ? " FIELDS" : "") + ":";
        for (const DeclaredField& field : record.m_fields)
            found += " " + field.m_type + " " + field.m_name + ";";
        for (const DeclaredOperation& operation : record.m_operations)
            found += " " + operation.m_name + (operation.m_isOverloaded ? "+" : "") + "(" + operation.m_parameters + ")";
        found += "\n";
    }
    // The nested Part comes before the Item around it. "m_id = 0, m_count{1}" gives two fields of
    // one type without their initial values. Add is marked as overloaded although its other form
    // is private and not listed, and the overriding Update of Bag is left out while the one
    // declared in Item appears.
    CHECK(found == R"(ClientData::Item::Part FIELDS: Secret<std::string> m_code; bool isOpen;
ClientData::Item: u32 m_id; u32 m_count; std::map<int, std::vector<u8>> m_parts; Name(std::string_view prefix, int width) Update()
ClientData::Bag single: First() Add+(int id)
)");
}
