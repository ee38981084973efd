/*
 * Stands in for a script environment where there is none: what would call into scripts or carry
 * values for them throws the same ScriptError, through one helper. The list of slots can still be
 * walked, and since m_replacement starts as null in a slot, operations run their own bodies and do
 * not come here.
 */
#include "engine/script/Slot.h"

#include <vector>

// The linker supplies these bounds for a section named slots. Being weak, they are null when no
// such section exists, and All() then gives an empty span.
extern "C" engine::script::Slot __start_slots[] __attribute__((weak));
extern "C" engine::script::Slot __stop_slots[] __attribute__((weak));

namespace engine::script {

namespace {

/// Nothing fills a slot before there is a script environment, so nobody comes this way yet.
[[noreturn]] void RefuseWithoutScripts() { throw ScriptError("there is no script environment"); }

} // namespace

std::span<Slot> Slot::All() { return {__start_slots, __stop_slots}; }
bool Slot::IsPassed() const { return false; }

Converted::Converted(std::shared_ptr<void> value) : m_value(std::move(value)) {}
Converted::~Converted() = default;

void Entry::Put(Thing, void (*)(void*)) { RefuseWithoutScripts(); }
void Entry::RefuseToMake(const Type&) { RefuseWithoutScripts(); }

Converted CallReplacement(const Slot&, Thing, Arguments) { RefuseWithoutScripts(); }
void KeepResult(const Slot&, const Converted&) { RefuseWithoutScripts(); }
void LogError(const Slot&, const std::exception&) { RefuseWithoutScripts(); }
Shared<Coroutine> StartReplacement(const Slot&, Thing, Arguments) { RefuseWithoutScripts(); }
// Without co_await this is an ordinary function, so it throws at the call and not when the task is
// awaited.
Task<> Finish(Shared<Coroutine>) { RefuseWithoutScripts(); }
void* ResultOf(const Shared<Coroutine>&) { RefuseWithoutScripts(); }
void Replacement<void>::Call(const Slot&, Thing, Arguments) { RefuseWithoutScripts(); }
Task<> Replacement<Task<>>::Call(const Slot&, Thing, Arguments) { RefuseWithoutScripts(); }
void AfterBody::Prepare(Thing, Arguments) { RefuseWithoutScripts(); }
// Prepare throws before m_call is set, so the destructor does not get here.
void AfterBody::Finish() { RefuseWithoutScripts(); }

template <>
Task<> RunTask<void>(std::shared_ptr<void>, std::function<void(void*)>)
{
    RefuseWithoutScripts();
}

} // namespace engine::script

namespace engine {

Lifetime& ScriptValue::GetLife() const { script::RefuseWithoutScripts(); }
script::Converted ScriptValue::CallWith(const script::Signature&, void* const*) const { script::RefuseWithoutScripts(); }

} // namespace engine
