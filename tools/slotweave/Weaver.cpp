/*
 * Copies C++ source and inserts, right behind the opening brace of an operation that scripts may
 * replace, the code that asks whether it is replaced. ReadSpace and ReadDeclaration walk the
 * namespaces down to definitions of the form Class::Name(...); ReadOperation takes the head apart
 * into an Operation, SlotOf writes the text, and Insert adds it to the copy. Two further passes
 * over the tokens check tasks and expressions with co_await. Problems are collected as faults with
 * their lines and do not stop the work.
 */
#include "tools/slotweave/Weaver.h"

#include <algorithm>
#include <array>
#include <stdexcept>

#include "tools/slotweave/Tokens.h"

namespace {

constexpr std::array kScriptedSpaces{"Modules.UI.", "Quovella."};
constexpr std::array kScriptedClasses{"ScriptManager."}; // of those without a namespace
// None of the scripted prefixes begins with a bracket, so what lies in this space gets no slot.
constexpr std::string_view kHiddenSpace = "(hidden)";

struct Parameter {
    std::string m_type; // as it is written
    std::string m_name;
};

/// An operation's head, and where its body begins.
struct Operation {
    std::string m_space; // "Modules.UI"
    std::string m_class; // "UI_BagWnd", or "UI_BagWnd::Cell"
    std::string m_name;
    std::string m_result;
    std::vector<Parameter> m_parameters;
    std::size_t m_body = 0;
    bool m_isConstructor = false;
    bool m_isStatic = false;
    bool m_isConst = false;
    bool m_isNoexcept = false;
    bool m_isCoroutine = false;

    // Modules.UI, UI_BagWnd::Cell and Open give Modules.UI.UI_BagWnd.Cell.Open. The second colon
    // of :: finds the dot already there and adds nothing.
    std::string FullName() const
    {
        std::string name = m_space.empty() ? std::string() : m_space + ".";
        for (const char c : m_class)
            if (c != ':')
                name += c;
            else if (name.back() != '.')
                name += '.';
        return name + "." + m_name;
    }
};

std::string Joined(const std::vector<std::string>& parts)
{
    std::string text;
    for (const std::string& part : parts)
        text += (text.empty() ? "" : ", ") + part;
    return text;
}

/// What stands at the head of a replaceable operation. engine/script/Slot.h says what it means.
std::string SlotOf(const Operation& operation)
{
    const std::string script = "::engine::script::";
    const std::string& owner = operation.m_class;
    const bool isVoid = operation.m_isConstructor || operation.m_result == "void";
    const bool hasSelf = !operation.m_isConstructor && !operation.m_isStatic;
    // types[0] is the result, and the parameters follow. decltype(name) can stand for a
    // parameter's type because the text is inserted into the operation's body, where the
    // parameters are in scope; Enter_ may name them since decltype does not evaluate them.
    std::vector<std::string> types{isVoid ? "void" : operation.m_result};
    std::vector<std::string> taken, shown, passed;
    // For (u32 id, const Item& item) this gives entry_.Take<decltype(id)>(0) and
    // entry_.Take<decltype(item)>(1) for Enter_::Call, "u32" and "const Item&" for the slot's
    // name, and id and Argument::Reference(item) for the replacement. taken.size() is read before
    // the push, so it counts from 0.
    for (const auto& [type, name] : operation.m_parameters) {
        types.push_back("decltype(" + name + ")");
        taken.push_back("entry_.Take<" + types.back() + ">(" + std::to_string(taken.size()) + ")");
        shown.push_back(type);
        passed.push_back(type.ends_with("&") ? script + "Argument::Reference(" + name + ")" : name);
    }
    const std::string arguments = "(" + Joined(taken) + ")";
    const std::string body = owner + "::" + operation.m_name + arguments;

    std::string call;
    if (operation.m_isConstructor)
        call = "entry_.Make<" + owner + ">([&](auto* made_) { return new std::remove_pointer_t<decltype(made_)>" + arguments +
               "; })";
    else if (operation.m_isStatic)
        call = isVoid ? body : "entry_.Give(" + body + ")";
    else {
        // self_->Class::Name(...) names the class and so bypasses virtual dispatch, while
        // self_->Name(...) lets an override in a derived class answer. IsExact() chooses between
        // them.
        const std::string either = "entry_.IsExact() ? self_->" + body + " : self_->" + operation.m_name + arguments;
        call = std::string(operation.m_isConst ? "const " : "") + owner + "* const self_ = entry_.Self<" + owner + ">(); " +
               (isVoid ? either : "entry_.Give(" + either + ")");
    }
    // A local struct has the same access as the function around it, so Call can reach private and
    // protected operations. constinit gives the slot its value without running code, so it is
    // complete in its section before the operation is first called. No line break is added, so the
    // lines behind the insertion keep their numbers.
    const std::string record = " struct Enter_ { [[gnu::cold]] static void Call([[maybe_unused]] " + script +
                               "Entry& entry_) { " + call + "; } };" + " static constinit " + script +
                               "Slot slot_ __attribute__((section(\"slots\"), used)) = {\"" + operation.FullName() + "(" +
                               Joined(shown) + ")\", nullptr, &Enter_::Call, &" + script +
                               (hasSelf ? "MethodSignatureOf<" : "SignatureOf<") + Joined(types) + ">::kSignature};";

    const std::string self =
        operation.m_isStatic ? "{}" : "{const_cast<" + owner + "*>(this), &" + script + "TypeOf<" + owner + ">::kType}";
    const std::string given = self + ", {" + Joined(passed) + "}";
    // No braces stand around this text: afterBody_ has to live until the constructor's body is
    // left. There is no return either, so the constructor's own body still runs when it is
    // replaced.
    if (operation.m_isConstructor)
        return record + " " + script + "AfterBody afterBody_(slot_); if (slot_.IsReplaced()) [[unlikely]] afterBody_.Prepare(" +
               given + ");";
    const std::string replaced = script + "Replace<" + operation.m_result + ">(slot_, " + given + ")";
    // A coroutine cannot use return, so it awaits the replacement and passes on what that gives.
    // An exception that leaves a noexcept operation ends the program, so there it is caught and
    // logged, and control falls through to the operation's own body.
    std::string leave = "return " + replaced + ";";
    if (operation.m_isCoroutine)
        leave = "{ auto script_ = " + replaced + "; co_return co_await script_; }";
    else if (operation.m_isNoexcept)
        leave = "try { " + leave + " } catch (const std::exception& error_) { " + script + "LogError(slot_, error_); }";
    return " {" + record + " if (slot_.IsReplaced()) [[unlikely]] " + leave + " }";
}

class Weaver {
public:
    // Tokens throws when a bracket has no partner, so nothing is woven from such a source. The
    // source has to outlive the Weaver.
    explicit Weaver(std::string_view source) : m_source(source), m_tokens(source) {}

    Woven Weave()
    {
        ReadSpace(0, m_tokens.Count(), "");
        for (std::size_t at = 0; at < m_tokens.Count(); ++at)
            CheckTask(at);
        CheckExpressions(0, m_tokens.Count());
        // Copies what follows the last insertion, or the whole source if there was none. It has to
        // come after ReadSpace, which moves m_copied.
        m_woven.m_text += m_source.substr(m_copied);
        std::ranges::sort(m_woven.m_faults, {}, &Fault::m_line);
        return std::move(m_woven);
    }

private:
    // ---- Where the operations are

    void ReadSpace(std::size_t at, std::size_t end, const std::string& space)
    {
        while (at < end)
            at = ReadDeclaration(at, end, space);
    }

    /// Reads one declaration and returns where the next one begins.
    std::size_t ReadDeclaration(std::size_t begin, std::size_t end, const std::string& space)
    {
        std::size_t at = begin;
        bool hasSlot = true; // templates and operators have none
        while (m_tokens.Is(at, "template")) {
            hasSlot = false;
            at = m_tokens.AngleEnd(at + 1) + 1;
        }
        std::size_t parameters = 0;
        for (; at < end; at = m_tokens.GroupEnd(at) + 1) {
            if (m_tokens.Is(at, ";"))
                return at + 1;
            if (m_tokens.Is(at, "operator")) { // its own signs are no part of the declaration
                // Stops before the parameter list. In operator()(int a) the empty pair belongs to
                // the name, and a conversion such as operator bool() runs on to its brace or
                // semicolon.
                while (at + 1 < end && !(m_tokens.Is(at + 1, "(") && !m_tokens.Is(at + 2, ")")) && !m_tokens.Is(at + 1, "{") &&
                       !m_tokens.Is(at + 1, ";"))
                    ++at;
                hasSlot = false;
            } else if (m_tokens.Is(at, "<") && parameters == 0) {
                at = m_tokens.AngleEnd(at);
            } else if (m_tokens.Is(at, "(") && parameters == 0 && IsOperationName(at - 1)) {
                // Needs Class::Name before the bracket, so free functions, macros and destructors,
                // whose name follows ~, get no slot. With at = 0 the place at - 1 wraps around,
                // and IsName turns it down.
                parameters = at;
            } else if (m_tokens.Is(at, "=")) {
                return AfterSemicolon(at, end);
            } else if (m_tokens.Is(at, ":") && parameters != 0) {
                at = BodyAfterInitialisers(at);
            }
            if (m_tokens.Is(at, "{")) {
                if (const std::size_t name = SpaceName(at); name != 0)
                    ReadSpace(at + 1, m_tokens.GroupEnd(at), InnerSpace(space, name, at));
                else if (at > begin && m_tokens[at - 1].m_kind == Token::Kind::Literal) // extern "C"
                    ReadSpace(at + 1, m_tokens.GroupEnd(at), space);
                else if (parameters != 0 && hasSlot)
                    ReadOperation(begin, parameters, at, space);
                // The bodies of classes and free functions are passed over whole, so an operation
                // defined inside its class has no slot. The semicolon behind a class is read as a
                // declaration of its own.
                return m_tokens.GroupEnd(at) + 1;
            }
        }
        return end;
    }

    std::size_t AfterSemicolon(std::size_t at, std::size_t end) const
    {
        while (at < end && !m_tokens.Is(at, ";"))
            at = m_tokens.GroupEnd(at) + 1;
        return at + 1;
    }

    /// Class::Name, before a parameter list.
    bool IsOperationName(std::size_t at) const
    {
        return at >= 2 && m_tokens.IsName(at) && m_tokens.Is(at - 1, "::") && m_tokens.IsName(at - 2);
    }

    /// A constructor's body comes after its members' initialisers, which may have braces of their own.
    std::size_t BodyAfterInitialisers(std::size_t colon) const
    {
        std::size_t at = colon;
        do {
            ++at;
            while (m_tokens.IsName(at) || m_tokens.Is(at, "::") || m_tokens.Is(at, "<"))
                at = (m_tokens.Is(at, "<") ? m_tokens.AngleEnd(at) : at) + 1;
            at = m_tokens.GroupEnd(at) + 1;
        } while (m_tokens.Is(at, ","));
        return at;
    }

    /// The word namespace before this brace, or 0. No declaration's first brace is that early.
    std::size_t SpaceName(std::size_t brace) const
    {
        std::size_t at = brace;
        while (at > 0 && (m_tokens.IsName(at - 1) || m_tokens.Is(at - 1, "::"))) {
            --at;
            if (m_tokens.Is(at, "namespace"))
                return at + 1;
        }
        return 0;
    }

    std::string InnerSpace(const std::string& space, std::size_t name, std::size_t brace) const
    {
        // name equals brace when nothing stands between the keyword and the brace. A named
        // namespace inside an unnamed one stays hidden too. Otherwise namespace UI::Bag within
        // Modules gives Modules.UI.Bag.
        if (name == brace || space == kHiddenSpace)
            return std::string(kHiddenSpace);
        std::string inner = space;
        for (std::size_t at = name; at < brace; ++at)
            if (m_tokens.IsName(at))
                inner += (inner.empty() ? "" : ".") + std::string(m_tokens[at].m_text);
        return inner;
    }

    // ---- What an operation's head says

    void ReadOperation(std::size_t begin, std::size_t parameters, std::size_t body, const std::string& space)
    {
        Operation operation;
        operation.m_space = space;
        operation.m_body = body;
        operation.m_name = m_tokens[parameters - 1].m_text;
        // Goes back over the qualifiers: from Open in UI_BagWnd::Cell::Open to Cell and on to
        // UI_BagWnd. The text up to parameters - 2 leaves out the last :: and gives
        // UI_BagWnd::Cell.
        std::size_t name = parameters - 1;
        while (name >= 2 && m_tokens.Is(name - 1, "::") && m_tokens.IsName(name - 2))
            name -= 2;
        operation.m_class = m_tokens.Text(name, parameters - 2);
        if (!IsScripted(operation.FullName(), space))
            return;
        // In Cell::Cell( the token three places before the bracket repeats the name.
        operation.m_isConstructor = m_tokens.Is(parameters - 3, operation.m_name);
        // C++ does not allow the word static on a definition outside its class, so a comment that
        // says it has to tell.
        operation.m_isStatic = HasStaticMark(begin, name);
        operation.m_result = m_tokens.Text(ResultBegin(begin, name), name);
        // Comes after m_result is set, because a trailing type, as in auto Bag::Count() -> u32,
        // replaces it. The test for auto below sees what is left.
        ReadTail(operation, m_tokens.GroupEnd(parameters) + 1);
        if (!operation.m_isConstructor && (operation.m_result.empty() || operation.m_result == "auto"))
            return Refuse(parameters, "write the type that " + operation.m_name + " returns: scripts need it");
        if (!CanBeCalled(parameters, body))
            return;
        const std::string_view result = operation.m_result;
        // An operation that merely returns a task it got elsewhere is no coroutine, and its slot
        // may use return.
        operation.m_isCoroutine = (result.starts_with("Task<") || result.starts_with("engine::Task<")) && IsCoroutine(body);
        if (!ReadParameters(operation, parameters))
            return;
        Insert(operation);
    }

    static bool IsScripted(const std::string& fullName, const std::string& space)
    {
        const auto begins = [&](std::string_view name) { return fullName.starts_with(name); };
        return std::ranges::any_of(kScriptedSpaces, begins) || (space.empty() && std::ranges::any_of(kScriptedClasses, begins));
    }

    bool HasStaticMark(std::size_t begin, std::size_t end) const
    {
        for (; begin < end; ++begin)
            if (m_tokens[begin].m_kind == Token::Kind::StaticMark)
                return true;
        return false;
    }

    /// Steps over what may stand before the result's type: marks, attributes, and macros that need no semicolon.
    std::size_t ResultBegin(std::size_t begin, std::size_t end) const
    {
        // For CHECK(x) inline u32 the result moves behind the macro, then behind inline, and ends
        // at u32. The brackets of decltype(x) belong to the type and stay.
        std::size_t result = begin;
        for (std::size_t at = begin; at < end; at = m_tokens.GroupEnd(at) + 1) {
            if (m_tokens.Is(at, "<"))
                at = m_tokens.AngleEnd(at);
            const bool isMacro = m_tokens.Is(at, "(") && !m_tokens.Is(at - 1, "decltype");
            if (isMacro || m_tokens.Is(at, "[") || m_tokens.Is(at, "inline") || m_tokens[at].m_kind == Token::Kind::StaticMark)
                result = m_tokens.GroupEnd(at) + 1;
        }
        return result;
    }

    // Stops at the colon of a constructor's initialisers, so a const or noexcept there is not
    // counted.
    void ReadTail(Operation& operation, std::size_t at) const
    {
        for (; at < operation.m_body && !m_tokens.Is(at, ":"); at = m_tokens.GroupEnd(at) + 1) {
            operation.m_isConst |= m_tokens.Is(at, "const");
            operation.m_isNoexcept |= m_tokens.Is(at, "noexcept");
            if (m_tokens.Is(at, "->")) {
                operation.m_result = m_tokens.Text(at + 1, operation.m_body);
                return;
            }
        }
    }

    /// Scripts have neither temporary objects, for which an operation may be marked with &&, nor C++'s arrays and functions,
    /// whose names stand in brackets: int (&values)[3].
    bool CanBeCalled(std::size_t open, std::size_t body) const
    {
        // && arrives as two tokens. The search ends at ->, since a && behind it belongs to the
        // result's type.
        const std::size_t close = m_tokens.GroupEnd(open);
        for (std::size_t at = close + 1; at < body && !m_tokens.Is(at, ":") && !m_tokens.Is(at, "->");
             at = m_tokens.GroupEnd(at) + 1)
            if (m_tokens.Is(at, "&") && m_tokens.Is(at + 1, "&"))
                return false;
        for (std::size_t at = open + 1; at < close; at = m_tokens.GroupEnd(at) + 1)
            if (m_tokens.Is(at, "(") && (m_tokens.Is(at + 1, "&") || m_tokens.Is(at + 1, "*")))
                return false;
        return true;
    }

    bool ReadParameters(Operation& operation, std::size_t open)
    {
        const std::size_t close = m_tokens.GroupEnd(open);
        for (std::size_t begin = open + 1; begin < close;) {
            std::size_t end = begin, value = 0; // value: where a default begins
            for (; end < close && !m_tokens.Is(end, ","); end = m_tokens.GroupEnd(end) + 1) {
                if (value == 0 && m_tokens.Is(end, "<"))
                    end = m_tokens.AngleEnd(end);
                if (value == 0 && m_tokens.Is(end, "="))
                    value = end;
            }
            while (m_tokens.Is(begin, "[")) // an attribute
                begin = m_tokens.GroupEnd(begin) + 1;
            // The name is the last token before the default or the comma. In int values[3] that is
            // ], and its partner leads back to values; the type noted is then int.
            std::size_t name = (value != 0 ? value : end) - 1;
            if (m_tokens.Is(name, "]"))
                name = m_tokens[name].m_partner - 1;
            if (!IsParameterName(begin, name)) {
                Refuse(begin, "give this parameter a name, scripts need it: " + m_tokens.Text(begin, end));
                return false;
            }
            operation.m_parameters.push_back({m_tokens.Text(begin, name), std::string(m_tokens[name].m_text)});
            begin = end + 1;
        }
        return true;
    }

    bool IsParameterName(std::size_t begin, std::size_t name) const
    {
        static constexpr std::array kTypeWords{
            "const", "bool", "char", "short", "int", "long", "unsigned", "signed", "float", "double", "auto"};
        const auto is = [&](std::string_view word) { return m_tokens.Is(name, word); };
        // A single token, std::string and unsigned int end in a type and have no name.
        if (name <= begin || !m_tokens.IsName(name) || m_tokens.Is(name - 1, "::") || std::ranges::any_of(kTypeWords, is))
            return false;
        // const Item is a type alone, while Item item and const Item item have a name at their
        // end.
        return name > begin + 1 || !m_tokens.Is(begin, "const");
    }

    void Insert(const Operation& operation)
    {
        const std::string_view brace = m_tokens[operation.m_body].m_text;
        // Token texts are views into m_source, so the difference of the pointers is the brace's
        // place; + 1 keeps the brace in the part copied. Operations arrive in the order of the
        // source, so m_copied does not go back.
        const std::size_t after = static_cast<std::size_t>(brace.data() - m_source.data()) + 1;
        m_woven.m_text += m_source.substr(m_copied, after - m_copied);
        m_woven.m_text += SlotOf(operation);
        m_copied = after;
        std::vector<std::string> types;
        for (const Parameter& parameter : operation.m_parameters)
            types.push_back(parameter.m_type);
        m_woven.m_slots.push_back(operation.FullName() + "(" + Joined(types) + ")");
    }

    // ---- Tasks

    bool IsCoroutine(std::size_t body) const
    {
        const std::size_t end = m_tokens.GroupEnd(body);
        for (std::size_t at = body; at < end; ++at) {
            // A co_await inside a lambda makes the lambda a coroutine and not the operation, so
            // the lambda is skipped to the end of its body.
            if (const Lambda* lambda = m_tokens.LambdaAt(at))
                at = m_tokens.GroupEnd(lambda->m_body);
            else if (m_tokens.Is(at, "co_await") || m_tokens.Is(at, "co_return") || m_tokens.Is(at, "co_yield"))
                return true;
        }
        return false;
    }

    /// In an expression that waits, g++ 12 makes the temporaries behind && and || whatever stands before them, destroys both
    /// results of ?:, although it has made only one, and destroys twice what braces and captures by value have made. A condition
    /// that waits is stored over the task's own record. A lambda's expressions are its own.
    void CheckExpressions(std::size_t at, std::size_t end)
    {
        // Both flags gather over one expression and are judged and cleared where it ends, so it
        // does not matter whether the co_await or its neighbour comes first.
        bool waits = false, isUnsafe = false;
        for (; at < end; ++at) {
            if (const Lambda* lambda = m_tokens.LambdaAt(at)) {
                const std::string captures = m_tokens.Text(at + 1, m_tokens.GroupEnd(at));
                // An empty list, & and this copy no object. Any other list counts, [=] and [&item]
                // included.
                isUnsafe |= !captures.empty() && captures != "&" && captures != "this";
                at = m_tokens.GroupEnd(lambda->m_body);
                CheckExpressions(lambda->m_body + 1, at);
            } else if (EndsExpression(at)) {
                if (waits && (isUnsafe || IsConditionsEnd(at)))
                    Refuse(at, "g++ 12 mistranslates a co_await in a condition, and &&, ||, ?:, braces and captured values "
                               "beside it: name its result, or these, on the line before");
                waits = isUnsafe = false;
            }
            waits |= m_tokens.Is(at, "co_await");
            isUnsafe |= IsChoice(at) || (m_tokens.Is(at, "{") && m_tokens.GroupEnd(at) > at + 1 && !IsBlock(at));
        }
    }

    bool IsChoice(std::size_t at) const
    {
        // && and || are two tokens each. auto&& declares a reference and is no choice.
        const auto isTwice = [&](const char* sign) { return m_tokens.Is(at, sign) && m_tokens.Is(at + 1, sign); };
        return m_tokens.Is(at, "?") || isTwice("|") || (isTwice("&") && !m_tokens.Is(at - 1, "auto"));
    }

    /// A semicolon, a block, or a bracket of if (…) and its like.
    bool EndsExpression(std::size_t at) const
    {
        return m_tokens.Is(at, ";") || IsBlock(at) || IsOfHead(at, {"if", "constexpr", "while", "for", "switch"});
    }

    /// The closing bracket of if (…) and its like, or the second semicolon of for (…; …; …).
    bool IsConditionsEnd(std::size_t at) const
    {
        if (m_tokens.Is(at, ")"))
            return IsOfHead(at, {"if", "while", "switch"});
        // In for (a; b; c) the walk from the first semicolon meets the second, and the walk from
        // the second meets the closing bracket of for.
        std::size_t next = at + 1;
        while (next < m_tokens.Count() && !m_tokens.Is(next, ";") && !m_tokens.Is(next, ")") && !m_tokens.Is(next, "}"))
            next = m_tokens.GroupEnd(next) + 1;
        return m_tokens.Is(next, ")") && IsOfHead(next, {"for"});
    }

    /// Braces that hold statements, and not the parts of a value.
    bool IsBlock(std::size_t at) const
    {
        if (!m_tokens.Is(at, "{"))
            return false;
        // A semicolon at any depth makes it a block, except in a lambda: Button{[] { Close(); }}
        // is a value. Empty braces are no block either.
        for (const std::size_t end = m_tokens.GroupEnd(at); at < end && !m_tokens.Is(at, ";"); ++at)
            if (const Lambda* lambda = m_tokens.LambdaAt(at))
                at = m_tokens.GroupEnd(lambda->m_body);
        return m_tokens.Is(at, ";");
    }

    bool IsOfHead(std::size_t bracket, std::initializer_list<std::string_view> heads) const
    {
        const std::size_t open = m_tokens.Is(bracket, ")") ? m_tokens[bracket].m_partner : bracket;
        return m_tokens.Is(open, "(") &&
               std::ranges::any_of(heads, [&](std::string_view head) { return m_tokens.Is(open - 1, head); });
    }

    /// Task<…> Name(parameters) {   or a lambda that returns one
    void CheckTask(std::size_t at)
    {
        if (const Lambda* lambda = m_tokens.LambdaAt(at); lambda && lambda->m_isTask) {
            if (m_tokens.GroupEnd(at) > at + 1)
                Refuse(
                    at, "a lambda that is a task captures nothing: it is gone when the task goes on. Pass values as parameters");
            if (lambda->m_parameters != 0)
                CheckTaskParameters(lambda->m_parameters);
        }
        if (!m_tokens.Is(at, "Task") || !m_tokens.Is(at + 1, "<"))
            return;
        // From Task<u32> Bag::Load( this reaches the bracket. Task<u32>(x) has no name before the
        // bracket, and the result type of a lambda is followed by its body, so neither is checked
        // here.
        std::size_t open = m_tokens.AngleEnd(at + 1) + 1;
        while (m_tokens.IsName(open) || m_tokens.Is(open, "::"))
            ++open;
        if (!m_tokens.Is(open, "(") || !m_tokens.IsName(open - 1))
            return;
        std::size_t body = m_tokens.GroupEnd(open) + 1;
        while (m_tokens.IsName(body)) // const, noexcept, override
            ++body;
        if (m_tokens.Is(body, "{"))
            CheckTaskParameters(open);
    }

    void CheckTaskParameters(std::size_t open)
    {
        // A & inside template arguments or brackets is not seen, as in std::function<void(u32&)>.
        // The first one found ends the search, so a parameter list gets one fault at most.
        for (std::size_t at = open + 1; at < m_tokens.GroupEnd(open); at = m_tokens.GroupEnd(at) + 1) {
            if (m_tokens.Is(at, "<"))
                at = m_tokens.AngleEnd(at);
            if (m_tokens.Is(at, "&"))
                return Refuse(at, "a task takes its parameters by value: what they refer to may be gone when it goes on");
        }
    }

    // Adds a fault and lets the work go on, so one run can report several.
    void Refuse(std::size_t at, const std::string& text) { m_woven.m_faults.push_back({m_tokens[at].m_line, text}); }

    std::string_view m_source;
    Tokens m_tokens;
    std::size_t m_copied = 0; // how much of the source the result holds already
    Woven m_woven;
};

} // namespace

Woven Weave(std::string_view source) { return Weaver(source).Weave(); }
