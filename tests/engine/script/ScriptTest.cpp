/*
 * Tests the border between C++ and Lua: replaced operations, values, errors, limits of time and
 * memory, lifetimes and tasks. Scripts sets up a game, an environment and a bag window, which
 * scripts know as bag, with N as the start of its operations' names. Tests install a replacement
 * with hotfix, call the operation from C++ or Lua, and look at the result, the window's log or the
 * game's log. Errors inside a direct call come back as ScriptError, while those in a running task
 * are looked for in the game's log.
 */
#include <ctime>

#include <doctest/doctest.h>

#include "tests/Game.h"
#include "tests/engine/script/Bag.h"

#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/script/Script.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UITouch.h"

using namespace Modules::UI;

namespace {

/// An environment, a bag window, and short names for both in the scripts.
struct Scripts {
    // The members are made in the order of their declaration, so the game and the environment
    // exist before the window, and the window before the script that looks it up by name.
    Scripts() : m_bag(SceneObject::Create("bag").Add<BagWnd>())
    {
        m_script.Run("bag = SceneObject.Find('bag'):Get('Modules.UI.BagWnd') N = 'Modules.UI.BagWnd.'", "names");
    }
    // The chunk is named test, which is why expected errors begin with test and a line number.
    void Run(std::string_view text) { m_script.Run(text, "test"); }
    /// What the text returns, as a text.
    std::string Get(const std::string& text)
    {
        // Wraps the text in a function on the same line, so line numbers stay as they are. Lua's
        // own tostring does the conversion, so a missing value reads as nil.
        Run("result = (function() " + text + " end)()");
        return m_script.Global("tostring").Call<std::string>(m_script.Global("result"));
    }

    // Destroyed last, after the environment that works on its objects.
    Game m_game;
    Script m_script;
    BagWnd& m_bag;
};

} // namespace

TEST_CASE("a script replaces an operation, calls the original and its base, and clears the slot")
{
    Scripts scripts;
    BagWnd& bag = scripts.m_bag;
    scripts.Run(R"(hotfix(N .. 'OnShow', function(self, data)
        call('Modules.UI.Wnd.OnShow', self, data .. '!')
        call(N .. 'OnShow', self, data)
        self:Close()
    end))");
    // Drops the entry that the constructor wrote.
    bag.m_log.clear();
    // Called through the base type, so the virtual call must still reach the replacement for
    // BagWnd.
    static_cast<Wnd&>(bag).OnShow("x");
    CHECK(bag.m_log == "base(x!) base(x) bag close ");

    scripts.Run("hotfix('Modules.UI.Wnd.OnShow', function(self) call('Modules.UI.Wnd.OnShow', self, 'replaced') end)");
    bag.m_log.clear();
    bag.OnShow("x");
    CHECK(bag.m_log == "base(x!) base(replaced) bag close "); // the one that was named runs past its slot, the others do not

    scripts.Run("hotfix(N .. 'Secret', function(self, add) return call(N .. 'Secret', self, add) * 2 end)");
    // 41 + 1 is 42, which the script doubles to 84.
    CHECK(bag.Open() == 84);
    scripts.Run("hotfix(N .. 'Secret', nil)");
    CHECK(bag.Open() == 42);
}

TEST_CASE("values cross the border both ways")
{
    Scripts scripts;
    BagWnd& bag = scripts.m_bag;
    // Arguments choose the overload: 3 is weighed as pieces and 2.5 as kilos. Count hands its two
    // references back as results, 1 + 20 and 'a!'. In the long case the copy gives 8 + 5 and the
    // untouched original adds 7, which makes 20.
    static const std::pair<std::string, std::string> kCalls[] = {
        {"return bag:Price(3)", "30"},
        {"return bag:Price('abcd', 3)", "12"},
        {"return bag:Weigh(3)", "3 pieces"},
        {"return bag:Weigh(2.5)", "2.5 kg"},
        {"return bag:Title()", "bag"},
        {"return bag:Next('Clothes') == Enum['Modules.UI.BagPage'].Rings", "true"},
        {"return Enum['Modules.UI.BagPage'][bag:Next(4)]", "Spirits"},
        {"return table.concat(bag:Sorted({3, 1, 2}, true), ' ')", "3 2 1"},
        {"return table.concat({bag:Count(1, 'a')}, ' ')", "21 a!"},
        {"return bag:First().m_strName .. #bag:First().m_levels", "ring2"},
        {"return bag:Copy(bag:First(), {}).m_nID", "7"},
        {"local copy = bag:Copy(bag:First(), {bag:First()}) copy.m_nID = 8 copy.m_levels = {5} return copy.m_nID + copy.m_levels[1] + bag:First().m_nID",
            "20"},
        {"return Modules.UI.BagWnd.Find(bag:Object()) == bag", "true"},
        {"return Modules.UI.BagWnd.Cell(4):Place()", "4"},
        {"return bag:Object():Name()", "bag"},
    };
    for (const auto& [call, result] : kCalls) {
        CAPTURE(call);
        CHECK(scripts.Get(call) == result);
    }

    scripts.Run(R"(hotfix(N .. 'Sorted', function(_, values) values[#values + 1] = 9 return values end)
        hotfix(N .. 'Count', function(_, rings, text) return rings * 2, nil end)
        hotfix(N .. 'Title', function() return 'from a script' end)
        hotfix(N .. 'Next', function(_, page) return page == 4 and 'Clothes' or 'Spirits' end)
        hotfix(N .. 'First', function() return nil end)
        hotfix(N .. 'Copy', function(_, item, others) return others[2] end)
        hotfix(N .. 'Other', function(self, other, unknown, same) return call(N .. 'Other', self, self, unknown, same) end)
        hotfix(N .. 'Take', function(_, item, done) item.m_nID = item.m_nID + 1 kept = item done(item.m_nID) end))");
    CHECK(bag.Sorted({1}) == std::vector<int>{1, 9});
    int rings = 4;
    std::string text = "stays";
    // The script returns 4 * 2 for the number and nil for the text; nil leaves that argument as it
    // was.
    bag.Count(rings, text);
    CHECK(rings == 8);
    CHECK(text == "stays");
    // The operation returns a reference, so the text that the script made has to outlive the call.
    const std::string& title = bag.Title();
    CHECK(title == "from a script");
    CHECK(bag.Next(BagPage::Rings) == BagPage::Clothes);
    CHECK(!bag.First());
    const BagItem item{1, "one", {}}, other{2, "two", {}};
    // Lua counts from 1, so others[2] is the second record.
    CHECK(bag.Copy(item, {item, other}).m_strName == "two");
    // Just an address to pass through; nothing reads what it points at.
    const OnlyDeclared* const unknown = reinterpret_cast<const OnlyDeclared*>(&rings);
    // The script puts self in the place of the null window. The original returns it only if the
    // pointer and the reference still name the same address after the trip through Lua.
    CHECK(bag.Other(nullptr, const_cast<OnlyDeclared*>(unknown), *unknown) == &bag);
    auto shared = MakeShared<BagItem>(BagItem{5, "five", {}});
    int got = 0;
    bag.Take(shared, bag.GetLife()([&](int id) { got = id; }));
    // The script raises 5 to 6 before it calls back.
    CHECK(got == 6);
    CHECK(shared.use_count() == 2); // the script may keep what is shared
    CHECK(shared->m_nID == 6);
}

TEST_CASE("a script that fails or asks for the wrong thing says where")
{
    Scripts scripts;
    // Each text is paired with a part of the error that it must raise.
    static const std::pair<std::string, std::string> kFaults[] = {
        {"error('boom')", "test:1: boom"}, {"bag:Price({})", "Price(int), got (Modules.UI.BagWnd, table)"},
        {"bag:Next(300)", "Modules.UI.BagWnd.Next(BagPage): argument 1: wanted Modules.UI.BagPage, got 300"},
        {"bag:Await({})", "Modules.UI.BagWnd.Await(Task<>): argument 1: wanted a task, got table"},
        {"bag:Await(bag)", "wanted a task, got Modules.UI.BagWnd"},
        {"bag:Next('Shoes')", "wanted Modules.UI.BagPage, got 'Shoes'"},
        {"bag.Next(3)", "Modules.UI.BagWnd.Next(BagPage): wanted a Modules.UI.BagWnd first, got 3"},
        {"bag.m_nothing = 1", "Modules.UI.BagWnd has no field m_nothing that scripts can set"},
        {"return bag.m_nothing", "Modules.UI.BagWnd has no member m_nothing"},
        {"hotfix(N .. 'Title', 3)", "Modules.UI.BagWnd.Title: wanted a function, got 3"},
        {"call(N .. 'Prize', bag)", "there is no operation Modules.UI.BagWnd.Prize"},
        {"Modules.UI.BagWnd(3)", "scripts cannot make a Modules.UI.BagWnd"}, {"local f = load(bag) f()", "bad argument"},
        {"load(string.char(27) .. 'Lua')()", "attempt to call a nil value"}, // a binary chunk
    };
    for (const auto& [text, fault] : kFaults) {
        // Stays in place if nothing is thrown, so a text that wrongly succeeds fails the check
        // too.
        std::string error = "none";
        try {
            scripts.Run(text);
        } catch (const ScriptError& failure) {
            error = failure.what();
        }
        CAPTURE(text);
        CAPTURE(error);
        CHECK(error.find(fault) != std::string::npos);
    }
    // The names after a dot also show that os, package and string themselves are there, as
    // indexing a missing table would raise an error.
    for (const char* missing : {"io", "debug", "dofile", "loadfile", "os.execute", "os.remove", "os.rename", "os.exit",
             "os.getenv", "os.tmpname", "package.loadlib", "package.searchpath", "package.searchers[3]", "string.dump"}) {
        CAPTURE(missing);
        CHECK(scripts.Get("return " + std::string(missing)) == "nil");
    }

    // What a client lacks keeps no later part of a patch from it.
    scripts.Run("hotfix(N .. 'Prize', print)\nhotfix(N .. 'Price', print) hotfix('SceneObject.Name', print)\n"
                "hotfix(N .. 'Title', function() return 'patched' end)");
    // Three replacements before this one were refused. Each leaves a line in the log instead of an
    // error, so the chunk runs on to its end.
    CHECK(scripts.m_bag.Title() == "patched");
    for (const char* left : {"test:1: there is no operation Modules.UI.BagWnd.Prize",
             "test:2: Modules.UI.BagWnd.Price could be Modules.UI.BagWnd.Price(const std::string&, int) or",
             "test:2: SceneObject.Name belongs to the engine and cannot be replaced"}) {
        CAPTURE(left);
        CHECK(scripts.m_game.Logged(left));
    }

    // One that calls itself where it meant the original says so, once.
    scripts.Run("hotfix(N .. 'Secret', function(self, add) return self:Secret(add) end)");
    std::string error;
    try {
        scripts.m_bag.Open();
    } catch (const ScriptError& failure) {
        error = failure.what();
    }
    // The message has to stand near the front. If it is absent, find returns npos, which is far
    // above 100 and fails the check as well.
    CHECK(error.find("the script for Modules.UI.BagWnd.Secret(int) calls itself again and again") < 100);
    // Keeps the error from repeating itself for each level of the recursion.
    CHECK(error.size() < 2000);
    scripts.Run("hotfix(N .. 'Secret', nil)");

    // An operation that promises no errors runs its own body instead.
    scripts.Run("hotfix(N .. 'Title', function() error('boom') end)");
    // Title is noexcept, so the error cannot leave it: it goes to the log and the original body
    // answers.
    CHECK(scripts.m_bag.Title() == "bag");
    CHECK(scripts.m_game.Logged("boom"));
    scripts.Run("hotfix(N .. 'Next', function() return 'x' .. 1 end)");
    // Next may throw, so a result that is no page becomes an error for the caller.
    CHECK_THROWS_WITH(scripts.m_bag.Next(BagPage::Rings),
        "the script for Modules.UI.BagWnd.Next(BagPage) returned something else: wanted Modules.UI.BagPage, got 'x1'");
}

TEST_CASE("a call into a script ends when it takes too long, whatever the script does against it")
{
    Scripts scripts;
    scripts.m_script.SetLongestCall(0.05);
    // Prepared on their own: page is 1 KB to build large texts from, and endless is a value whose
    // closing handler never returns.
    scripts.Run("page = ('x'):rep(1 << 10)\nendless = setmetatable({}, {__close = function() while true do end end})");
    // The limit has to hold through pcall, message handlers, coroutines, closing handlers, slow
    // pattern searches and big copies. Catching the error must not let the loop go on.
    for (const char* loop :
        {"while true do end", "while true do pcall(function() while true do end end) end",
            "while true do pcall(coroutine.wrap(function() while true do end end)) end",
            "return ('a'):rep(1000):find('.-.-.-.-b')", "return ('a'):rep(1000):find('\\0*.-.-.-.-b')",
            "return ('a'):rep(1 << 20):find('(a*)%1b')", "return ('a'):rep(1 << 10):find('.-.-[' .. ('b'):rep(1 << 20) .. ']')",
            "xpcall(function() while true do end end, function() while true do end end)",
            "xpcall(error, function() while true do end end)", "while true do local s = page:rep(20 << 10) end",
            "return ('a'):rep(1 << 20):gsub('a', function() for i = 1, 1000 do end end)",
            "while true do pcall(string.rep, 'x', 1 << 30) end",
            "coroutine.wrap(function() while true do local s = page:rep(20 << 10) end end)()",
            "coroutine.wrap(function() local a <close> = endless while true do end end)()",
            "a = coroutine.create(function() local b <close> = endless while true do end end) coroutine.resume(a) coroutine.close(a)"}) {
        CAPTURE(loop);
        CHECK_THROWS_WITH_AS(
            scripts.Run(std::string("\n") + loop), doctest::Contains("test:2: this took longer than 0.05 seconds"), ScriptError);
        // The next call gets its full time again and finds the environment in working order.
        CHECK(scripts.Get("local sum = 0 for i = 1, 100000 do sum = sum + i end return sum") == "5000050000");
    }
    // The wait moves the endless loop into a later frame, where no caller is left to catch the
    // error, so it is looked for in the log.
    scripts.Run("hotfix(N .. 'Load', function() local a <close> = endless wait() while true do end end)");
    scripts.m_bag.GetLife().Run(scripts.m_bag.Load("a", 1));
    CHECK(scripts.m_game.Until([&] { return scripts.m_game.Logged("this took longer"); }, 3));
}

TEST_CASE("calls of the library that would go on for hours do nothing, or are refused")
{
    Scripts scripts;
    // Repeating an empty text gives an empty text, however large the count.
    CHECK(scripts.Get("return #(''):rep(1 << 60)") == "0");
    // The move overlaps its source: {1, 2} shifted by one place becomes {1, 1, 2}, which a
    // careless copying order would spoil.
    CHECK(scripts.Get("return ('ab'):rep(2, '-') .. table.concat(table.move({1, 2}, 1, 2, 2))") == "ab-ab112");
    // Claims 2^40 elements while holding none, so a library call that trusts the length would loop
    // for a very long time.
    scripts.Run("vast = setmetatable({}, {__len = function() return 1 << 40 end, __index = table.concat})");
    for (const char* call : {"table.move({}, 1, 1 << 40, 2)", "table.concat(vast, '', 1, 1 << 40)", "table.concat(vast)",
             "table.insert(vast, 1, 1)", "table.remove(vast, 1)", "table.sort(vast, rawequal)"}) {
        CAPTURE(call);
        CHECK_THROWS_WITH_AS(scripts.Run(call), doctest::Contains("(too many elements)"), ScriptError);
    }
    // Both texts are long runs of the same letter, so a search that starts afresh at each place
    // would compare millions of letters millions of times. The final b never occurs, hence nil.
    CHECK(scripts.Get("local a = ('a'):rep(20 << 20) return a:find(a:sub(1, 10 << 20) .. 'b', 1, true)") == "nil");
    // The handler receives the error and nothing else, so the count of further arguments is 0.
    CHECK(scripts.Get("return select(2, xpcall(error, function(e, ...) return e .. select('#', ...) end, 'x'))") == "x0");
}

TEST_CASE("slow steps do not put off the end of a call that takes too long")
{
    Scripts scripts;
    scripts.m_script.SetLongestCall(60); // Under a sanitizer the preparation takes long.
    // a and b have the same 20 MB of content but are built separately, so comparing them has to go
    // through the bytes. Sorting pages repeats that comparison, and long is a source text of about
    // 6 MB.
    scripts.Run("a, b, pages = ('x'):rep(20 << 20), ('x'):rep(20 << 20), {}\n"
                "for i = 1, 1000 do pages[i] = i % 2 == 0 and a or b end\n"
                "long = 'return ' .. ('a and '):rep(1 << 20) .. 'a'\n"
                "hotfix(N .. 'Secret', function() for i = 1, 4000000 do end return 1 end)\n"
                "function split() run(split) run(split) end");
    // Lowered only after the preparation, so that the limit applies to the loops alone.
    scripts.m_script.SetLongestCall(0.05);
    // Each case spends its time in single steps of the library, the compiler or C++, or in many
    // short calls and tasks, rather than in a plain Lua loop.
    for (const char* loop :
        {"while a == b do end", "while true do utf8.len(a) end", "load(collectgarbage)", "load(long)", "table.sort(pages)",
            "while true do bag:Object():Copy(bag:Object()) end", "while true do bag:Secret(1) end", "split()"}) {
        CAPTURE(loop);
        const std::clock_t begin = std::clock();
        CHECK_THROWS_AS(scripts.Run(loop), ScriptError);
        // Far above the limit of 0.05 seconds, which leaves room for a slow step that is already
        // under way.
        CHECK((std::clock() - begin) / CLOCKS_PER_SEC < 4);
    }
}

TEST_CASE("a script that takes too much memory ends with its name and line, and the others go on")
{
    Scripts scripts;
    scripts.m_script.SetLongestCall(60); // Under a sanitizer the memory takes long to fill.
    // Kept outside the calls that are measured, as the raw material for larger texts.
    scripts.Run("page = ('x'):rep(1 << 10)");
    static const char* const kHogs[] = {
        "local s = 'x' while true do s = s .. s end",
        "local t = {} while true do t[#t + 1] = page .. #t end",
        "return ('x'):rep(1 << 30)",
        "return coroutine.wrap(function() return ('x'):rep(1 << 30) end)()",
    };
    for (const char* hog : kHogs) {
        CAPTURE(hog);
        scripts.Run("hotfix(N .. 'Secret', function()\n" + std::string(hog) + " end)");
        // Called from C++, so the error names the replaced operation before the script's line.
        CHECK_THROWS_WITH_AS(scripts.m_bag.Open(),
            doctest::Contains("Modules.UI.BagWnd.Secret(int): test:2: this took more than 64 MB of memory"), ScriptError);
        // A text of 1 MB still fits, so the failed call has not used up the room of the next one.
        CHECK(scripts.Get("return #('x'):rep(1000000)") == "1000000");
    }
    // After the wait the limit must still hold, and the log must still name the operation.
    scripts.Run("hotfix(N .. 'Load', function() wait()\nreturn ('x'):rep(1 << 30) end)");
    scripts.m_bag.GetLife().Run(scripts.m_bag.Load("a", 1));
    CHECK(scripts.m_game.Until([&] { return scripts.m_game.Logged("Load(std::string, int): test:2: this took more than"); }, 3));

    // Nor can many calls take all the memory of the device.
    scripts.Run("kept = {}");
    // Each call adds 25 MB, well below the 64 MB for one call, so it is the common limit that ends
    // this.
    const auto keepMore = [&] {
        for (int i = 0; i < 10; ++i)
            scripts.Run("kept[#kept + 1] = page:rep(25 << 10)");
    };
    CHECK_THROWS_WITH_AS(keepMore(), doctest::Contains("test:1: all scripts together hold 256 MB of memory"), ScriptError);
    // Nine texts come to 225 MB. The call for the tenth fails before its result is stored.
    CHECK(scripts.m_script.Global("kept").Count() == 9); // C++ still gets through
}

TEST_CASE("scripts change a record only where C++ may change it")
{
    Scripts scripts;
    // First returns a row, which C++ itself could not write through.
    CHECK_THROWS_WITH_AS(
        scripts.Run("bag:First().m_nID = 8"), doctest::Contains("this Modules.UI.BagItem is only there to be read"), ScriptError);
    CHECK(scripts.m_bag.First()->m_nID == 7);
    scripts.Run("hotfix(N .. 'Copy', function(_, item) item.m_nID = 8 return item end)");
    // The item comes in as a const reference, so the attempt to set its field fails inside the
    // script and reaches the caller.
    CHECK_THROWS_AS(scripts.m_bag.Copy({}, {}), ScriptError);
    scripts.Run("hotfix(N .. 'Take', function(_, item) item.m_nID = 8 end)");
    const auto item = MakeShared<BagItem>();
    scripts.m_bag.Take(item, {});
    // A shared record is the same object on both sides, so the change is seen here.
    CHECK(item->m_nID == 8);
}

TEST_CASE("a script notices the end of what it holds")
{
    Scripts scripts;
    // Stores the item in a global, which outlasts the call that lent it.
    scripts.Run("hotfix(N .. 'Copy', function(self, item) lent = item return item end) object = bag:Object()");
    scripts.m_bag.Copy({}, {});
    // The record ended with the call, and the script gets an error instead of reading it.
    CHECK_THROWS_WITH_AS(
        scripts.Run("return lent.m_nID"), doctest::Contains("this Modules.UI.BagItem was used after its end"), ScriptError);
    // Take wants a shared record, which could be kept, while this item belongs to the caller of
    // Copy.
    scripts.Run("hotfix(N .. 'Copy', function(self, item) self:Take(item) end)");
    CHECK_THROWS_WITH_AS(
        scripts.m_bag.Copy({}, {}), doctest::Contains("this Modules.UI.BagItem is only lent and cannot be kept"), ScriptError);

    CHECK(scripts.Get("return alive(bag)") == "true");
    scripts.Run("object:Destroy() bag:Close()"); // it may finish what it does in this frame
    // Counts as gone at once, although its methods can be called until the frame is over.
    CHECK(scripts.Get("return alive(bag)") == "false");
    scripts.m_game.Frame(0.1);
    // The frame has removed the window, so the same call now fails.
    CHECK_THROWS_WITH_AS(scripts.Run("bag:Close()"), doctest::Contains("was used after its end"), ScriptError);
}

TEST_CASE("a constructor's script runs after the body and cannot break it")
{
    Scripts scripts;
    // The constructor's slot carries the class's own name. Raising size changes the script's copy
    // alone.
    scripts.Run("hotfix(N .. 'BagWnd', function(self, size) size = size + 1 self:Close() error('size ' .. size) end)");
    const BagWnd& made = SceneObject::Create("another").Add<BagWnd>();
    // The body has written made(20) before the script adds its own entry, and the script's error
    // does not stop the window from being made.
    CHECK(made.m_log == "made(20) close ");
    CHECK(scripts.m_game.Logged("size 21"));
}

TEST_CASE("a script that replaces a task may wait, and ends with its owner")
{
    Scripts scripts;
    BagWnd& bag = scripts.m_bag;
    // Passes through each kind of wait: for seconds, for a function to return true, and for a
    // task, both the original Load and one with a result.
    scripts.Run(R"(hotfix(N .. 'Load', function(self, name, steps)
        wait(0.2)
        local ready = false
        run(function() wait() ready = true end)
        wait(function() return ready end)
        wait(call(N .. 'Load', self, name .. '!', steps))
        self:Close()
        log = (log or '') .. wait(self:Ask(4))
    end))");
    bag.m_log.clear();
    bag.GetLife().Run(bag.Load("a", 1));
    // The script is still in its first wait, so the original has not run.
    CHECK(bag.m_log == "");
    // Checked while frames go by, because the log grows again later: Ask has a body that calls
    // Load, which leads into this script once more.
    CHECK(scripts.m_game.Until([&] { return bag.m_log == "loaded(a!) close "; }, 3));

    scripts.Run("hotfix(N .. 'Load', nil) hotfix(N .. 'Ask', function(_, number) wait() return number + 1 end)");
    int answer = 0;
    // A coroutine lambda without captures: what it needs comes as parameters, which are copied
    // into the coroutine, while captures would stay in the lambda object.
    const auto ask = [](BagWnd* window, int* result) -> Task<> {
        Task<int> task = window->Ask(4);
        *result = co_await task;
    };
    bag.GetLife().Run(ask(&bag, &answer));
    CHECK(answer == 0);
    scripts.m_game.Frames(2);
    // The replacement gives 4 + 1; the original would have given 8.
    CHECK(answer == 5);

    // The guard's handler sets closed when the script is ended, and the wait of 1000 is far longer
    // than the test runs.
    scripts.Run(R"(hotfix(N .. 'Ask', function()
        local guard <close> = setmetatable({}, {__close = function() closed = true end})
        wait(1000)
    end)
    hotfix(N .. 'Load', function(self) wait(self:Ask(1)) end))");
    bag.GetLife().Run(bag.Load("b", 1));
    // Load is waiting for Ask and Ask for its time, so nothing has been closed.
    CHECK(scripts.Get("return closed") == "nil");
    Destroy(&bag.Object());
    scripts.m_game.Frame(0.1);
    // The end of the window also ends the script in the inner task, and its closing handler still
    // runs.
    CHECK(scripts.Get("return closed") == "true");
}

TEST_CASE("a script hands a task over to an operation, and gets the one that an operation is given")
{
    Scripts scripts;
    scripts.m_bag.m_log.clear();
    // Await takes the task over, so the script's variable no longer holds one that can be used.
    scripts.Run("task = bag:Load('a', 1) bag:Await(task)");
    CHECK_THROWS_WITH_AS(scripts.Run("bag:Await(task)"), doctest::Contains("was used after its end"), ScriptError);
    // Lets the first task finish before Load and Await are replaced.
    scripts.m_game.Frames(3);
    // Load is replaced by a plain function that never waits: it hands the original's task to
    // Await, which passes it on.
    scripts.Run(R"(hotfix(N .. 'Await', function(self, task) call(N .. 'Await', self, task) end)
        hotfix(N .. 'Load', function(self, name) self:Await(call(N .. 'Load', self, name .. '!', 1)) end))");
    scripts.m_bag.Await(scripts.m_bag.Load("b", 1));
    scripts.m_game.Frames(5);
    // Each task ran exactly once, and the second went through the script that adds the mark to its
    // name.
    CHECK(scripts.m_bag.m_log == "loaded(a) loaded(b!) ");
}

TEST_CASE("a script that calls itself where it meant the original ends with an error, also if it waits")
{
    Scripts scripts;
    // The circle is closed directly, after a wait, through a second operation, through a C++ body,
    // through a task started with run, and by a function that starts itself.
    static const char* const kCalls[] = {
        "hotfix(N .. 'Load', function(self) wait(self:Load('', 0)) end)",
        "hotfix(N .. 'Load', function(self) wait() wait(self:Load('', 0)) end)",
        "hotfix(N .. 'Load', function(self) wait(self:Ask(1)) end) hotfix(N .. 'Ask', nil)", // its body calls Load
        "hotfix(N .. 'Load', function(self) wait(self:Ask(1)) end) hotfix(N .. 'Ask', function(self) wait(self:Load('', 0)) end)",
        R"(hotfix(N .. 'Load', function(self) self:Secret(1) end)
           hotfix(N .. 'Secret', function(self) run(function() wait(self:Load('', 0)) end) return 1 end))",
        "function again() run(again) end hotfix(N .. 'Load', again)",
    };
    for (const char* call : kCalls) {
        CAPTURE(call);
        // Empties the log, so that the count below covers this round alone.
        scripts.m_game.TakeLog();
        scripts.Run(call);
        scripts.m_bag.GetLife().Run(scripts.m_bag.Load("a", 1));
        CHECK(scripts.m_game.Until([&] { return scripts.m_game.Logged("calls itself again and again"); }, 3));
        // One report for the whole chain, not one for each level.
        CHECK(scripts.m_game.LogCount("again") == 1);
    }
}

TEST_CASE("hundreds of tasks of one operation run side by side, and one after the other")
{
    Scripts scripts;
    // Odd numbers wait for 1 and even ones for 0, so the tasks end out of order. In add the answer
    // is fetched before sum is read: in one expression, sum would be read before the wait and the
    // additions of other tasks would be lost.
    scripts.Run(R"(
        hotfix(N .. 'Ask', function(self, number) wait(number % 2) return number end)
        sum = 0
        local function add(i) local answer = wait(bag:Ask(i)) sum = sum + answer end
        for i = 1, 300 do run(function() add(i) end) end
        run(function() for i = 2, 600, 2 do add(i) end end))");
    // The numbers 1 to 300 add up to 45150, and the even numbers from 2 to 600 to 90300, so the
    // sum is 135450.
    CHECK(scripts.m_game.Until([&] { return scripts.Get("return sum") == std::to_string(300 * 301 / 2 + 300 * 301); }, 20));
}

TEST_CASE("a wait that fails names its line, and one that is always over at once has no more time than any call")
{
    Scripts scripts;
    scripts.m_script.SetLongestCall(0.05);
    // In the third case the first test returns nil, which counts as not ready, and only a later
    // one returns 5. The last two wait for things that are already over, so they must not gain
    // fresh time with each wait.
    static const std::pair<const char*, const char*> kWaits[] = {
        {"wait('x')", "wanted seconds, a function or a task to wait for, got string"},
        {"wait(function() return 5 end)", "wanted a flag, got 5"},
        {"local ready wait(function() if ready then return 5 end ready = true end)", "wanted a flag, got 5"},
        {"wait(function() error('boom') end)", "boom"},
        {"local task = bag:Load('a', 1) wait(task) wait(task)", "was used after its end"},
        {"while true do wait(function() return true end) end", "this took longer than 0.05 seconds"},
        {"while true do wait(bag:Load('', 0)) end", "this took longer than 0.05 seconds"},
    };
    for (const auto& [wait, error] : kWaits) {
        CAPTURE(wait);
        scripts.m_game.TakeLog();
        scripts.Run("run(function()\n" + std::string(wait) + " end)");
        CHECK(scripts.m_game.Until([&] { return scripts.m_game.Logged("test:2: "); }, 3));
        std::string log;
        for (const std::string& line : scripts.m_game.TakeLog())
            log += line + "\n";
        // Joins the whole log, so a failure shows what was reported instead.
        CHECK_MESSAGE(log.find(error) != std::string::npos, log);
    }
}

TEST_CASE("scripts work on scene objects, widgets and vectors")
{
    Scripts scripts;
    SceneObject& row = SceneObject::Create("row", &scripts.m_bag.Object());
    UILabel& label = row.Add<UILabel>();
    UIButton& button = row.Add<UIButton>();
    BindMembers(scripts.m_bag, nullptr);
    scripts.Run(R"(row = bag:Object():Child('row')
        row:SetLocalPosition(row:LocalPosition() + Vec3(1, 2, 3) * 2)
        row:SetName('renamed')
        label = row:Get('UILabel')
        label.m_key = 'English|中文'
        english = label.m_text
        label.m_text = 'hello'
        label.m_color = Color(1, 0.5, 0)
        row:Get('UIButton'):OnClick(function(object) label:SetText(object:Name()) end)
        names = {}
        for _, child in ipairs(bag:Object():Children()) do names[#names + 1] = child:Name() end)");
    // The row starts at its parent's origin, and (1, 2, 3) * 2 is added to that.
    CHECK(row.LocalPosition() == Vec3(2, 4, 6));
    CHECK(scripts.m_script.Global("english").As<std::string>() == Localization::Get("English|中文"));
    CHECK(label.Text() == "hello");
    // The script left out the fourth part of the colour, which becomes 1.
    CHECK(label.m_color == Color{1, 0.5f, 0, 1});
    // Asking for the base kind UIWidget finds the same label, and the comparison sees one object
    // in both.
    CHECK(scripts.Get("return table.concat(names) .. tostring(row:Get('UIWidget') == label)") == "renamedtrue");
    // Fires the click by hand with the row as its object, whose name was changed by the script.
    UIEventListener::Get(button.Object()).m_onClick(&row);
    CHECK(label.Text() == "renamed");
    scripts.Run("label:SetText(('a b'):gsub(' ', ''))"); // gsub has a second result, which nobody wants
    CHECK(label.Text() == "ab");
}

TEST_CASE("what hangs on an environment ends with it")
{
    Game game;
    // Held by a pointer of its own, so that it can end while the window, the callback and the
    // value are still there.
    auto script = New<Script>();
    BagWnd& bag = SceneObject::Create("bag").Add<BagWnd>();
    script->Run("hotfix('Modules.UI.BagWnd.Secret', function() return 1 end) f = function() end kept = {}", "test");
    const ScriptValue function = script->Global("f");
    const Callback<int> callback = function.As<Callback<int>>();
    CHECK(bag.Open() == 1);
    CHECK(callback);
    script.reset();
    // With the environment gone the slot is empty again, and the body answers 41 + 1.
    CHECK(bag.Open() == 42);
    // Callback and value both turn empty, so their holders can test them instead of calling into
    // an environment that has ended.
    CHECK(!callback);
    CHECK(!function);
}
