/*
 * Compares the engine's text patterns with those of a plain Lua state. The same Lua source is
 * loaded on both sides, and its function try runs one pattern through find, match, gsub and gmatch
 * on a set of texts and joins the outcomes into one text. The two texts must be equal for each
 * pattern, broken ones included.
 */
#include <doctest/doctest.h>
#include <lua.hpp>

#include "tests/Game.h"

#include "engine/script/Script.h"

using namespace engine;

namespace {

// A failed call is written as 'error', so the wording of messages is not compared. The texts
// include an empty one, a zero byte and a byte above 127. Start positions lie before the end,
// inside and far beyond the text, and the replacements include some that must fail, such as a
// function that returns a table.
constexpr const char* kTry = R"lua(
local function all(isFine, ...)
    if not isFine then return 'error' end
    local values = table.pack(...)
    for i = 1, values.n do values[i] = tostring(values[i]) end
    return table.concat(values, '|')
end
local texts = {'', 'hello world', ' key = value; other=2 ', '(a(b)c)(d', 'THE (quick) fox', 'x\0y\xe4', 'a-b]c^d%e.f', '2026-12-28'}
function try(pattern)
    local results = {}
    local function add(...) results[#results + 1] = all(pcall(...)) end
    for _, text in ipairs(texts) do
        add(string.find, text, pattern)
        add(string.find, text, pattern, -3)
        add(string.find, text, pattern, 3, true)
        add(string.match, text, pattern, 2)
        add(string.match, text, pattern, 100)
        add(string.gsub, text, pattern, '<%0%%%1>')
        add(string.gsub, text, pattern, '%2', 1)
        add(string.gsub, text, pattern, {a = 1, l = 'L', key = false})
        add(string.gsub, text, pattern, function(one, two) return two and two .. one end)
        add(string.gsub, text, pattern, function() return {} end)
        add(function()
            local found = {}
            for one, two in text:gmatch(pattern) do found[#found + 1] = one .. '/' .. tostring(two) end
            return table.unpack(found)
        end)
        add(function() return text:gmatch(pattern, 4)() end)
    end
    return table.concat(results, '\n')
end
)lua";

} // namespace

TEST_CASE("text patterns find what those of Lua's own library find")
{
    const Game game;
    Script script;
    script.Run(kTry, "test");
    // Closes the plain state even when a REQUIRE below ends the test early.
    const std::unique_ptr<lua_State, void (*)(lua_State*)> library(luaL_newstate(), lua_close);
    luaL_openlibs(library.get());
    REQUIRE(luaL_dostring(library.get(), kTry) == LUA_OK);

    // The later entries are unfinished sets, lone percent signs and unbalanced brackets, where
    // both sides must agree on whether there is an error.
    for (const std::string pattern : {"", ".", ".-", ".*", "l+", "^h", "d$", "^$", "^", "$", "$a", "a^", "o", "%s*$",
             "^%s*(.-)%s*$", "(%w+)%s*=%s*(%w+)", "%b()", "%f[%a]%a+", "%f[%A]", "(.)%1", "()l()", "((l)(.))", "[^%s]+", "[]%-]",
             "[^]]", "[a-f]+", "[%a-z]", "[a-]", "[%]^]", "%u%l*", "%W", "%x+%-?", "%d%d-%-", "wo?r", "%%", "%.", "%c", "%g+",
             "%p", "%z", "[", "[^", "[%", "[a", "%", "(", ")", "(()", "%1", "(%1)", "%0", "%f", "%fa", "%b", "%ba"}) {
        lua_getglobal(library.get(), "try");
        lua_pushstring(library.get(), pattern.c_str());
        REQUIRE(lua_pcall(library.get(), 1, 1, 0) == LUA_OK);
        CAPTURE(pattern);
        // Takes the length from Lua, because results can hold zero bytes and a plain C string
        // would end at the first.
        const std::string expected(lua_tostring(library.get(), -1), lua_rawlen(library.get(), -1));
        CHECK(script.Global("try").Call<std::string>(pattern) == expected);
        // Comes after the result has been copied, and keeps the stack from growing with each
        // pattern.
        lua_pop(library.get(), 1);
    }
}
