#include <cstdlib>
#include <ctime>
#include <limits>
#include <memory>

#include "engine/base/Singleton.h"
#include "engine/script/Border.h"
#include "engine/script/Script.h"

// Calls into the scripts, and how much time and memory they may take.

namespace engine::script {

namespace {

struct CallState {
    Life m_call;
    double m_begin = 0; // of the innermost call, on the processor's clock; 0 until it has taken a while
    long m_lastTick = -1; // of the cheaper clock
    std::string m_place; // the line that has taken too long
};

// The clock is watched after some steps, and at each call: the library and the engine can take long in one.
constexpr int kLooks = LUA_MASKCOUNT | LUA_MASKCALL;
constexpr int kSteps = 100;

constexpr i64 kMegabyte = 1 << 20;
constexpr i64 kMostForCall = 64 * kMegabyte; // so one bad call leaves room for all others
constexpr i64 kMostForAll = 256 * kMegabyte;
constexpr i64 kNoLimit = std::numeric_limits<i64>::max();

constexpr std::string_view kTrace = "\nstack traceback:";
constexpr std::string_view kNoMemory = "not enough memory"; // what Lua says when memory is refused

/// To ask for the processor's time takes as long as many steps, so a cheaper clock, which ticks every few milliseconds, says when
/// it is worth it.
void LookAtTick(lua_State* lua, lua_Debug*)
{
    timespec now{};
    clock_gettime(CLOCK_MONOTONIC_COARSE, &now);
    if (std::exchange(Single<CallState>().m_lastTick, now.tv_nsec) != now.tv_nsec)
        WatchTime(lua);
}

bool IsOverTime(lua_State* lua)
{
    const double begin = Single<CallState>().m_begin;
    return begin != 0 && ProcessorTime() - begin > Script::Of(lua).LongestCall();
}

} // namespace

double ProcessorTime()
{
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

void WatchTime(lua_State* lua, lua_Debug*)
{
    const Script& script = Script::Of(lua);
    CallState& state = Single<CallState>();
    const double now = ProcessorTime();
    if (state.m_begin == 0) {
        state.m_begin = now;
        state.m_place.clear();
    }
    const bool isOver = now - state.m_begin > script.LongestCall();
    for (lua_State* one : {lua, script.Lua()}) // each further step fails, so that no pcall keeps the loop going
        lua_sethook(one, isOver ? WatchTime : LookAtTick, kLooks, isOver ? 1 : kSteps);
    if (!isOver)
        return;
    lua_pushliteral(lua, "");
    lua_Debug place{};
    for (int level = 0; *lua_tostring(lua, -1) == 0 && lua_getstack(lua, level, &place); ++level) {
        lua_pop(lua, 1);
        luaL_where(lua, level); // stays empty for what is no script
    }
    // What the library closes on an error's way fails as well, when the script is no longer there.
    if (const std::string_view line = lua_tostring(lua, -1); !line.empty())
        state.m_place = line;
    lua_pushfstring(lua, "%sthis took longer than %f seconds", state.m_place.c_str(), script.LongestCall());
    lua_error(lua);
}

// ---- Memory

struct Limits {
    i64 m_used = 0;
    i64 m_most = kNoLimit;
    lua_State* m_running = nullptr; // null while C++ goes on
    std::string m_refusal; // the last one: where and why
};

namespace {

Limits& LimitsOf(lua_State* lua)
{
    void* limits = nullptr;
    lua_getallocf(lua, &limits);
    return *static_cast<Limits*>(limits);
}

} // namespace

std::string WithPlace(lua_State* lua, const std::string& error)
{
    std::string text, trace(kTrace);
    lua_Debug place{};
    for (int level = 0; lua_getstack(lua, level, &place); ++level) {
        lua_getinfo(lua, "Sl", &place);
        if (place.currentline <= 0)
            continue; // no script
        const std::string line = Format("{0}:{1}", place.short_src, place.currentline);
        if (text.empty())
            text = line + ": ";
        trace += "\n\t" + line;
    }
    return text + error + trace;
}

namespace {

bool IsRefused(Limits& limits, i64 growth)
{
    const bool isRefused = limits.m_used + growth > limits.m_most;
    if (isRefused)
        limits.m_refusal = WithPlace(limits.m_running,
            limits.m_most < kMostForAll ? Format("this took more than {0} MB of memory", kMostForCall / kMegabyte)
                                        : Format("all scripts together hold {0} MB of memory", kMostForAll / kMegabyte));
    return isRefused;
}

void* Allocate(void* context, void* block, std::size_t oldSize, std::size_t size)
{
    Limits& limits = *static_cast<Limits*>(context);
    const i64 growth = static_cast<i64>(size) - (block ? static_cast<i64>(oldSize) : 0);
    if (growth > 0 && limits.m_running && IsRefused(limits, growth))
        return nullptr;
    void* result = nullptr;
    if (size == 0)
        std::free(block);
    else if (result = std::realloc(block, size); !result)
        return nullptr;
    limits.m_used += growth;
    return result;
}

/// Ends the protected call of a coroutine with what its function has returned, or with its error.
int EndProtected(lua_State* lua, int status, lua_KContext)
{
    return status == LUA_OK || status == LUA_YIELD ? lua_gettop(lua) - 1 : lua_error(lua);
}

int RunProtected(lua_State* lua)
{
    for (int i = 1; i <= 2; ++i) { // the handler of errors and the function, below the arguments
        lua_pushvalue(lua, lua_upvalueindex(i));
        lua_insert(lua, i);
    }
    const int handler = lua_isnil(lua, 1) ? 0 : 1;
    return EndProtected(lua, lua_pcallk(lua, lua_gettop(lua) - 2, LUA_MULTRET, handler, 0, EndProtected), 0);
}

// These stand before functions of the library, and have the library's own as their last upvalue. Its functions for coroutines do
// not tell who goes on.

int CreateThread(lua_State* lua)
{
    luaL_checktype(lua, 1, LUA_TFUNCTION);
    Protect(lua, 1);
    return lua_tocfunction(lua, lua_upvalueindex(1))(lua);
}

int ResumeThread(lua_State* lua)
{
    lua_State* const thread = lua_tothread(lua, 1);
    const Turn turn(thread ? thread : lua, Turn::Who::Script);
    return lua_tocfunction(lua, lua_upvalueindex(1))(lua);
}

int ResumeWrapped(lua_State* lua)
{
    const Turn turn(lua_tothread(lua, lua_upvalueindex(1)), Turn::Who::Script);
    return lua_tocfunction(lua, lua_upvalueindex(2))(lua);
}

int WrapThread(lua_State* lua)
{
    CreateThread(lua);
    const lua_CFunction resume = lua_tocfunction(lua, -1);
    lua_getupvalue(lua, -1, 1); // the thread, which the library's function expects in the same place
    lua_pushcfunction(lua, resume);
    lua_pushcclosure(lua, ResumeWrapped, 2);
    return 1;
}

// These cannot be stopped once they have begun.

/// The library would count up to the number even where there is nothing to repeat.
int RepeatText(lua_State* lua)
{
    std::size_t length = 0, gap = 0;
    luaL_checklstring(lua, 1, &length);
    luaL_optlstring(lua, 3, "", &gap);
    if (length + gap > 0)
        return lua_tocfunction(lua, lua_upvalueindex(1))(lua);
    luaL_checkinteger(lua, 2);
    lua_pushliteral(lua, "");
    return 1;
}

/// The library would visit each place, whether something lies there or not.
int VisitPlaces(lua_State* lua, lua_Integer first, lua_Integer last)
{
    constexpr lua_Unsigned kMost = 10'000'000; // more than fit into the memory of a call
    if (last >= first && static_cast<lua_Unsigned>(last) - static_cast<lua_Unsigned>(first) >= kMost)
        return luaL_argerror(lua, 1, "too many elements");
    return lua_tocfunction(lua, lua_upvalueindex(1))(lua);
}

/// What a table says of its length need not be true.
lua_Integer Length(lua_State* lua) { return lua_istable(lua, 1) ? luaL_len(lua, 1) : 0; }

int MovePlaces(lua_State* lua) { return VisitPlaces(lua, luaL_checkinteger(lua, 2), luaL_checkinteger(lua, 3)); }
int JoinPlaces(lua_State* lua)
{
    return VisitPlaces(lua, luaL_optinteger(lua, 3, 1), luaL_opt(lua, luaL_checkinteger, 4, Length(lua)));
}
int ShiftPlaces(lua_State* lua) { return VisitPlaces(lua, 1, Length(lua)); }

/// Without a function that compares, the library would sort millions in a single step.
int SortPlaces(lua_State* lua)
{
    lua_settop(lua, 2);
    if (lua_isnil(lua, 2)) {
        lua_pushcfunction(lua, [](lua_State* state) {
            lua_pushboolean(state, lua_compare(state, 1, 2, LUA_OPLT));
            return 1;
        });
        lua_replace(lua, 2);
    }
    return ShiftPlaces(lua);
}

/// The handler of an error runs within the look at the clock that has raised it, where there are no further looks. So a call that
/// has had its time does without the script's handler.
int HandleError(lua_State* lua)
{
    if (IsOverTime(lua))
        return 1;
    lua_pushvalue(lua, lua_upvalueindex(1));
    lua_insert(lua, 1);
    lua_call(lua, lua_gettop(lua) - 1, 1);
    return 1;
}

int CallWithHandler(lua_State* lua)
{
    luaL_checktype(lua, 2, LUA_TFUNCTION);
    lua_pushvalue(lua, 2);
    lua_pushcclosure(lua, HandleError, 1);
    lua_replace(lua, 2);
    return lua_tocfunction(lua, lua_upvalueindex(1))(lua);
}

} // namespace

void WatchLibraries(lua_State* lua)
{
    struct Function {
        const char *m_library, *m_name;
        lua_CFunction m_function;
    };
    for (const Function& function :
        {Function{LUA_COLIBNAME, "create", CreateThread}, Function{LUA_COLIBNAME, "resume", ResumeThread},
            Function{LUA_COLIBNAME, "wrap", WrapThread}, Function{LUA_STRLIBNAME, "rep", RepeatText},
            Function{LUA_TABLIBNAME, "move", MovePlaces}, Function{LUA_TABLIBNAME, "concat", JoinPlaces},
            Function{LUA_TABLIBNAME, "insert", ShiftPlaces}, Function{LUA_TABLIBNAME, "remove", ShiftPlaces},
            Function{LUA_TABLIBNAME, "sort", SortPlaces}, Function{LUA_GNAME, "xpcall", CallWithHandler}}) {
        lua_getglobal(lua, function.m_library);
        lua_getfield(lua, -1, function.m_name);
        lua_pushcclosure(lua, function.m_function, 1);
        lua_setfield(lua, -2, function.m_name);
        lua_pop(lua, 1);
    }
}

lua_State* OpenState()
{
    lua_State* const lua = luaL_newstate();
    if (!lua)
        throw std::bad_alloc();
    lua_setallocf(lua, Allocate, new Limits);
    lua_sethook(lua, LookAtTick, kLooks, kSteps);
    return lua;
}

void CloseState(lua_State* lua)
{
    const std::unique_ptr<Limits> limits(&LimitsOf(lua));
    lua_close(lua);
}

Turn::Turn(lua_State* lua, Who who)
    : m_limits(LimitsOf(lua)), m_outer(std::exchange(m_limits.m_running, who == Who::Script ? lua : nullptr)),
      m_outerMost(m_limits.m_most)
{
    if (who == Who::Script && !m_outer)
        m_limits.m_most = std::min(m_limits.m_used + kMostForCall, kMostForAll);
}

Turn::~Turn()
{
    m_limits.m_running = m_outer;
    m_limits.m_most = m_outerMost;
}

// ---- Time, and what is lent

Crossing::Crossing()
    : m_outer(std::exchange(Single<CallState>().m_call, Life::Begin())),
      m_outerBegin(std::exchange(Single<CallState>().m_begin, 0)), m_isClosing(true)
{}

Crossing::Crossing(Life& life)
    : m_outer(Single<CallState>().m_call), m_outerBegin(std::exchange(Single<CallState>().m_begin, 0)), m_isClosing(false)
{
    if (!life.HasOwner())
        life = Life::Begin();
    Single<CallState>().m_call = life;
}

Crossing::~Crossing()
{
    CallState& state = Single<CallState>();
    if (m_isClosing)
        state.m_call.Become(Life::State::Gone);
    state.m_call = m_outer;
    if (m_outerBegin != 0 || !m_outer.HasOwner())
        state.m_begin = m_outerBegin; // else the outer call counts its time from the beginning of this one
    state.m_lastTick = -1; // and looks at the clock at once
}

const Life& Crossing::Now() { return Single<CallState>().m_call; }

// ---- Errors

namespace {

/// Only the call in which an error began names itself and says where: the others it ends on its way need no more words.
int AddTrace(lua_State* lua)
{
    const std::string_view name = *static_cast<const std::string_view*>(lua_touserdata(lua, lua_upvalueindex(1)));
    luaL_tolstring(lua, 1, nullptr);
    if (const std::string_view error = lua_tostring(lua, -1); HasTrace(error) || error == kNoMemory)
        return 1;
    if (!name.empty()) {
        lua_pushlstring(lua, name.data(), name.size());
        lua_pushliteral(lua, ": ");
        lua_rotate(lua, -3, 2);
        lua_concat(lua, 3);
    }
    luaL_traceback(lua, lua, lua_tostring(lua, -1), 1);
    return 1;
}

} // namespace

bool HasTrace(std::string_view error) { return error.find(kTrace) != std::string_view::npos; }

std::string ErrorText(lua_State* lua, std::string_view name)
{
    std::string error = luaL_tolstring(lua, -1, nullptr);
    lua_pop(lua, 1);
    if (error != kNoMemory)
        return error;
    const std::string refusal = std::exchange(LimitsOf(lua).m_refusal, {});
    if (refusal.empty())
        return error; // The device itself has no more.
    return name.empty() ? refusal : Format("{0}: {1}", name, refusal);
}

void Protect(lua_State* lua, int function, const std::string_view* name)
{
    if (name) {
        lua_pushlightuserdata(lua, const_cast<std::string_view*>(name));
        lua_pushcclosure(lua, AddTrace, 1);
    } else {
        lua_pushnil(lua);
    }
    lua_pushvalue(lua, function);
    lua_pushcclosure(lua, RunProtected, 2);
    lua_replace(lua, function);
}

void Call(lua_State* lua, int function, int results, std::string_view name)
{
    lua_pushlightuserdata(lua, &name);
    lua_pushcclosure(lua, AddTrace, 1);
    lua_insert(lua, function);
    const int status = [&] {
        const Turn turn(lua, Turn::Who::Script);
        return lua_pcall(lua, lua_gettop(lua) - function - 1, results, function);
    }();
    lua_remove(lua, function);
    if (status == LUA_OK)
        return;
    const std::string error = ErrorText(lua, name);
    lua_pop(lua, 1);
    throw ScriptError(error);
}

} // namespace engine::script
