/*
 * Reads the classes of a header and writes the C++ source that shows them to scripts. A Reader
 * walks the tokens: ReadSpace takes namespaces, ReadDeclaration takes one declaration, and
 * ReadClass gathers a class body into a Record, reading its members through ReadDeclaration again.
 * RecordGlue then turns catalogues into text through RequestGlue and the other chosen records
 * through GlueOf. Members that are not public go to m_hidden, yet the names of their operations
 * still count when overloads are looked for.
 */
#include "tools/slotweave/Records.h"

#include <algorithm>
#include <cctype>
#include <utility>

#include "tools/slotweave/Tokens.h"

namespace {

/// FIELDS, WIDGET, ENUM: a macro that stands where a declaration could.
bool IsMacro(const Tokens& tokens, std::size_t at)
{
    // A name with a lower-case letter or a digit fails the test, so an ordinary constructor such
    // as Item(u32 id) is read as a declaration.
    const auto isCapital = [](char c) { return std::isupper(static_cast<unsigned char>(c)) || c == '_'; };
    return tokens.IsName(at) && tokens.Is(at + 1, "(") && std::ranges::all_of(tokens[at].m_text, isCapital);
}

class Reader {
public:
    explicit Reader(std::string_view header) : m_tokens(header) {}

    std::vector<Record> Read()
    {
        ReadSpace(0, m_tokens.Count(), "");
        return std::move(m_records);
    }

private:
    bool Is(std::size_t at, std::string_view text) const { return m_tokens.Is(at, text); }

    void ReadSpace(std::size_t at, std::size_t end, const std::string& space)
    {
        while (at < end) {
            if (Is(at, "namespace")) {
                std::size_t body = at + 1;
                std::string name;
                for (; m_tokens.IsName(body) || Is(body, "::"); ++body)
                    name += m_tokens[body].m_text;
                // A namespace without a name is skipped whole, since no other source could name
                // the classes in it.
                if (Is(body, "{") && !name.empty())
                    ReadSpace(body + 1, m_tokens.GroupEnd(body), space + name + "::");
                at = m_tokens.GroupEnd(body) + 1;
            } else if (IsMacro(m_tokens, at)) {
                at = m_tokens.GroupEnd(at + 1) + 1;
            } else {
                at = ReadDeclaration(at, end, space, nullptr);
            }
        }
    }

    /// The class whose body opens at this brace.
    void ReadClass(std::size_t keyword, std::size_t body, const std::string& space)
    {
        Record record;
        std::size_t at = keyword + 1;
        // Bracket groups are stepped over and the last name wins, so __attribute__((packed)) Item
        // gives Item.
        for (; at < body && !Is(at, ":") && !Is(at, "final"); at = m_tokens.GroupEnd(at) + 1)
            if (m_tokens.IsName(at))
                record.m_name = space + std::string(m_tokens[at].m_text); // behind attributes
        for (; at < body; ++at) {
            record.m_isSingleton |= Is(at, "CSingleton");
            record.m_isReceived |= Is(at, "ServerMsg") || Is(at, "ResultMsg");
            if (Is(at, "ResultMsg")) { // its only field is that of its base
                record.m_hasFieldsOperation = true;
                record.m_fields.push_back({"u32", "m_nMsgCode"});
            }
        }
        if (record.m_name.empty())
            return;

        std::vector<std::string> operations; // all, because a private one may share the name of a public one
        bool isPublic = Is(keyword, "struct");
        const std::size_t end = m_tokens.GroupEnd(body);
        for (at = body + 1; at < end;) {
            // "::" is one token, so a lone colon behind a name here is an access label. Any label
            // but public hides what follows.
            if (m_tokens.IsName(at) && Is(at + 1, ":")) {
                isPublic = Is(at, "public");
                at += 2;
            } else if (Is(at, "NO_FIELDS")) {
                record.m_hasFieldsOperation = true;
                ++at;
            } else if (IsMacro(m_tokens, at)) {
                record.m_hasFieldsOperation |= m_tokens[at].m_text.ends_with("FIELDS");
                for (const char* line : {"PUSH", "SEND", "ASK", "ASK_EITHER"})
                    if (Is(at, line))
                        AddRequest(record, at + 1);
                at = m_tokens.GroupEnd(at + 1) + 1;
            } else {
                // Cleared first, because a field sets no name: without this the operation read
                // before it would be counted twice and seem overloaded.
                m_operation.clear();
                at = ReadDeclaration(at, end, record.m_name + "::", isPublic ? &record : &m_hidden);
                operations.push_back(m_operation);
            }
        }
        // Runs when all members are read, since a later declaration can make an earlier one
        // ambiguous. Templates, deleted and private operations count too: a public Find(u32)
        // beside a private Find() gives 2, and the glue then has to cast.
        for (DeclaredOperation& operation : record.m_operations)
            operation.m_isOverloaded = std::ranges::count(operations, operation.m_name) > 1;
        // Classes inside this one have been added already, so they come before it in the result.
        if (!m_isHidden)
            m_records.push_back(std::move(record));
    }

    /// Reads one declaration, of a space or of a class, and returns where the next one begins.
    std::size_t ReadDeclaration(std::size_t begin, std::size_t end, const std::string& space, Record* owner)
    {
        std::size_t at = begin, parameters = 0;
        bool isPlain = true; // neither a template nor anything else that no pointer leads to
        while (Is(at, "template")) {
            isPlain = false;
            at = m_tokens.AngleEnd(at + 1) + 1;
        }
        if (Is(at, "class") || Is(at, "struct") || Is(at, "union") || Is(at, "enum")) {
            std::size_t body = at + 1;
            while (body < end && !Is(body, "{") && !Is(body, ";") && !Is(body, "="))
                body = (Is(body, "<") ? m_tokens.AngleEnd(body) : m_tokens.GroupEnd(body)) + 1;
            if (isPlain && Is(body, "{") && (Is(at, "class") || Is(at, "struct"))) {
                // A class declared among members that are not public hides itself and the classes
                // within it; the old value comes back afterwards for its neighbours.
                const bool wasHidden = std::exchange(m_isHidden, m_isHidden || owner == &m_hidden);
                ReadClass(at, body, space);
                m_isHidden = wasHidden;
            }
            return AfterSemicolon(body, end);
        }
        for (const char* word : {"using", "typedef", "friend", "static_assert", "extern"})
            if (Is(at, word))
                return AfterSemicolon(at, end);

        std::vector<DeclaredField> fields; // one declaration may name several
        const std::size_t first = at;
        for (; at < end; at = m_tokens.GroupEnd(at) + 1) {
            if (Is(at, "operator")) {
                isPlain = false;
                // Stops before the parameter list: in operator()(int a) the first pair of brackets
                // is empty and belongs to the name.
                while (at + 1 < end && !(Is(at + 1, "(") && !Is(at + 2, ")")))
                    ++at;
            } else if (Is(at, "<") && parameters == 0) {
                at = m_tokens.AngleEnd(at);
            } else if (Is(at, "(") && parameters == 0 && at > first && m_tokens.IsName(at - 1)) {
                parameters = at;
            } else if (Is(at, ":") && parameters != 0) {
                at = BodyAfterInitialisers(at);
            }
            const bool isEnd = Is(at, ";") || Is(at, "{") || Is(at, "=") || Is(at, ",") || Is(at, "[") || Is(at, ":");
            if (!isEnd)
                continue;
            if (parameters != 0) {
                const std::size_t tail = at;
                // A pure virtual operation, = 0, can be called and stays.
                const bool isAbsent = Is(at, "=") && !Is(at + 1, "0"); // = default, = delete
                at = Is(at, "{") ? m_tokens.GroupEnd(at) + 1 : AfterSemicolon(at, end);
                // Noted before the test below, so that ReadClass also counts operations that are
                // not recorded.
                m_operation = m_tokens[parameters - 1].m_text;
                if (owner && isPlain && !isAbsent)
                    AddOperation(*owner, first, parameters, tail);
                return Is(at, ";") ? at + 1 : at;
            }
            // The name is the token before the sign, and the first field's type serves for the
            // rest: u32 m_a = 1, m_b; gives u32 m_a and u32 m_b.
            if (at > first && m_tokens.IsName(at - 1))
                fields.push_back({fields.empty() ? m_tokens.Text(first, at - 1) : fields.front().m_type,
                    std::string(m_tokens[at - 1].m_text)});
            while (at < end && !Is(at, ";") && !Is(at, ",")) // its initial value
                at = (Is(at, "<") ? m_tokens.AngleEnd(at) : m_tokens.GroupEnd(at)) + 1;
            if (Is(at, ",")) {
                for (const char* word : {"static", "&"}) // none of them is a field
                    isPlain &= !Has(first, at, word);
                continue;
            }
            // The glue takes the offsetof of a field, which a static member does not have.
            if (owner && isPlain && !Has(first, at, "static") && !Has(first, at, "&"))
                std::ranges::move(fields, std::back_inserter(owner->m_fields));
            return at + 1;
        }
        return end;
    }

    void AddOperation(Record& owner, std::size_t begin, std::size_t parameters, std::size_t tail)
    {
        DeclaredOperation operation;
        operation.m_name = m_tokens[parameters - 1].m_text;
        // Set before the return below, so that a Fields which overrides another still counts.
        if (operation.m_name == "Fields")
            owner.m_hasFieldsOperation = true;
        const std::size_t close = m_tokens.GroupEnd(parameters);
        std::size_t result = begin;
        bool isStatic = false;
        for (std::size_t at = begin; at < parameters - 1; at = m_tokens.GroupEnd(at) + 1) {
            isStatic |= Is(at, "static");
            for (const char* word : {"static", "constexpr", "inline", "virtual", "explicit", "]"})
                if (Is(at, word) || Is(m_tokens.GroupEnd(at), word))
                    result = m_tokens.GroupEnd(at) + 1;
        }
        // Nothing is left here for a constructor, and ~ for a destructor. An operation marked with
        // & is left out as well, since m_pointer is written without such a mark.
        const std::string type = m_tokens.Text(result, parameters - 1);
        if (type.empty() || type == "~" || Has(close, tail, "override") || Has(close, tail, "&") || type.find("Secret<") == 0 ||
            type.find("const Secret<") == 0)
            return;
        operation.m_parameters = WithoutDefaults(parameters + 1, close);
        // static u32 Count(u8 kind = 0) becomes u32 (*)(u8 kind), and Item* Find(u32 id) const
        // becomes Item* (Class_::*)(u32 id) const. Class_ is a name that GlueOf defines beside the
        // type.
        operation.m_pointer = (Has(close, tail, "->") ? m_tokens.Text(ArrowOf(close, tail) + 1, tail) : type) +
                              (isStatic ? " (*)(" : " (Class_::*)(") + operation.m_parameters + ")" +
                              (Has(close, tail, "const") ? " const" : "");
        owner.m_operations.push_back(std::move(operation));
    }

    /// A line of a catalogue of requests: (Operation, Question(u8 id), Answer).
    void AddRequest(Record& catalogue, std::size_t open)
    {
        // open + 1 holds the operation, and open + 3 the question, or the answer for PUSH, which
        // has no question. ASK(Find, Question(u8 id), Answer) gives "u8 id, Callback<const
        // Answer&> handler"; with a bare Question the first part is "const Question& question".
        // SEND(Find, Question) leaves the loop below nothing to do and so takes no callback.
        catalogue.m_isCatalogue = true;
        DeclaredOperation& operation = catalogue.m_operations.emplace_back();
        operation.m_name = m_tokens[open + 1].m_text;
        std::string& parameters = operation.m_parameters;
        std::size_t at = open + 3;
        if (!Is(open - 1, "PUSH")) {
            const std::size_t end = m_tokens.GroupEnd(at + 1);
            const bool isMadeOfValues = Is(at + 1, "(");
            parameters = isMadeOfValues ? m_tokens.Text(at + 2, end) : "const " + std::string(m_tokens[at].m_text) + "& question";
            at = isMadeOfValues ? end + 2 : at + 2;
        }
        for (; at < m_tokens.GroupEnd(open); at += 2)
            parameters +=
                (parameters.empty() ? "" : ", ") + ("Callback<const " + std::string(m_tokens[at].m_text)) + "&> handler";
    }

    std::size_t ArrowOf(std::size_t begin, std::size_t end) const
    {
        while (begin < end && !Is(begin, "->"))
            ++begin;
        return begin;
    }

    // u32 a = 3, Pair b = Make(1, 2) becomes "u32 a, Pair b": the comma inside the brackets is
    // passed with its group. Behind the = a < may mean less than, so AngleEnd is asked only before
    // it.
    std::string WithoutDefaults(std::size_t at, std::size_t close) const
    {
        std::string text;
        while (at < close) {
            std::size_t end = at, value = 0;
            for (; end < close && !Is(end, ","); end = m_tokens.GroupEnd(end) + 1) {
                if (Is(end, "<") && value == 0)
                    end = m_tokens.AngleEnd(end);
                if (Is(end, "=") && value == 0)
                    value = end;
            }
            text += (text.empty() ? "" : ", ") + m_tokens.Text(at, value != 0 ? value : end);
            at = end + 1;
        }
        return text;
    }

    // Looks at the top level and not into brackets or template arguments, so
    // std::function<void(u32&)> m_call is not taken for a reference.
    bool Has(std::size_t begin, std::size_t end, std::string_view text) const
    {
        for (; begin < end; begin = m_tokens.GroupEnd(begin) + 1) {
            if (Is(begin, text))
                return true;
            if (Is(begin, "<"))
                begin = m_tokens.AngleEnd(begin);
        }
        return false;
    }

    std::size_t AfterSemicolon(std::size_t at, std::size_t end) const
    {
        while (at < end && !Is(at, ";"))
            at = m_tokens.GroupEnd(at) + 1;
        return at + 1;
    }

    // For : m_a(1), m_b{2} { each round passes a name and its group. The token after m_b{2} is no
    // comma, so it is the body's brace.
    std::size_t BodyAfterInitialisers(std::size_t colon) const
    {
        std::size_t at = colon;
        do {
            ++at;
            while (m_tokens.IsName(at) || Is(at, "::") || Is(at, "<"))
                at = (Is(at, "<") ? m_tokens.AngleEnd(at) : at) + 1;
            at = m_tokens.GroupEnd(at) + 1;
        } while (Is(at, ","));
        return at;
    }

    // The tokens are views into the header, so the header has to outlive the Reader. The records
    // own their strings and may live longer.
    Tokens m_tokens;
    std::vector<Record> m_records;
    Record m_hidden; // takes what is not public
    // True while the class being read lies in a part that is not public, at whatever depth.
    bool m_isHidden = false;
    std::string m_operation; // the name of the one that was read last
};

// The colons at the end keep a space such as ClientDataOld from matching.
constexpr std::string_view kShownSpace = "ClientData::";

// ClientData::FriendInfo becomes ClientData.FriendInfo: the second colon finds the dot already
// there. The name must not begin with a colon, since back() needs a character.
std::string WithDots(std::string_view name)
{
    std::string text;
    for (const char c : name)
        if (c != ':')
            text += c;
        else if (text.back() != '.')
            text += '.';
    return text;
}

/// Scripts ask the network client, whichever family an operation belongs to.
std::string RequestGlue(const Record& catalogue)
{
    const std::string type = catalogue.m_name.substr(catalogue.m_name.rfind(':') + 1);
    std::string slots;
    for (const DeclaredOperation& operation : catalogue.m_operations) {
        std::string pointer = "&" + type + "::" + operation.m_name;
        if (operation.m_isOverloaded)
            pointer = "static_cast<void (" + type + "::*)(" + operation.m_parameters + ")>(" + pointer + ")";
        slots += "Network::ShowRequest<" + pointer + ">(\"GMClient.CClientCore." + operation.m_name + "(" +
                 operation.m_parameters + ")\"), ";
    }
    // The attribute used keeps the array although nothing refers to it by name, and the linker
    // puts sections of the same name side by side. AddRequest sets the flag of a catalogue
    // together with an operation, so the array is not empty.
    return "#include \"client/net/ScriptRequests.h\"\nnamespace GMClient { static constinit engine::script::Slot kShown" + type +
           "[] __attribute__((section(\"shown\"), used)) = {" + slots + "}; }\n";
}

std::string GlueOf(const Record& record)
{
    const std::string type = "::" + record.m_name, script = "::engine::script::", name = WithDots(record.m_name);
    std::string label = name; // a name of its own for each record of a group
    std::ranges::replace(label, '.', '_');
    std::string heads, slots, fields;
    // An entry ends with a comma, and the empty Field added below closes the list, so the array is
    // valid for a record without fields too.
    for (const DeclaredField& field : record.m_fields) {
        const std::string texts = "\"" + field.m_name + "\", \"" + field.m_type + "\"";
        fields += script + "FieldAt<decltype(" + type + "::" + field.m_name + ")>(" + texts + ", offsetof(" + type + ", " +
                  field.m_name + ")), ";
    }
    if (record.m_name.starts_with(kShownSpace)) {
        if (record.m_isSingleton)
            slots += script + "Show<[]() -> " + type + "& { return " + type + "::Singleton(); }>(\"" + name + ".Singleton()\"), ";
        for (const DeclaredOperation& operation : record.m_operations) {
            std::string pointer = "&" + type + "::" + operation.m_name;
            if (operation.m_isOverloaded) {
                // heads is a text that grows, so its length makes a number that is not used twice.
                // After "using H0 = i32 (Class_::*)(u32 id); ", which has 36 characters, the next
                // name is H36.
                const std::string head = "H" + std::to_string(heads.size());
                heads += "using " + head + " = " + operation.m_pointer + "; ";
                pointer = "static_cast<::ClientData::Heads" + label + "::" + head + ">(" + pointer + ")";
            }
            slots += script + "ShowDeclared<" + pointer + ">(\"" + name + "." + operation.m_name + "(" + operation.m_parameters +
                     ")\"), ";
        }
    }
    std::string glue;
    // Because the struct derives from the record, a record with overloaded operations cannot be
    // final.
    if (!heads.empty()) // what their types name is found from inside the class
        glue += "namespace ClientData { struct Heads" + label + " : " + record.m_name.substr(kShownSpace.size()) +
                " { using Class_ = " + type + "; " + heads + "}; }\n";
    if (!slots.empty())
        glue += "static constinit " + script + "Slot kShown" + label + "[] __attribute__((section(\"shown\"), used)) = {" +
                slots + "};\n";
    glue += "static constexpr " + script + "Field kFields" + label + "[] = {" + fields + "{}};\n";
    glue += "static constinit const " + script + "Record kRecord" + label +
            " __attribute__((section(\"records\"), used)) = " + script + "RecordOf<" + type +
            (record.m_isReceived ? ", false" : ", true") + ">(kFields" + label + ");\n";
    return glue;
}

} // namespace

std::vector<Record> RecordsOf(std::string_view header) { return Reader(header).Read(); }

std::string RecordGlue(const std::vector<Record>& records)
{
    std::string glue;
    // Catalogues are tested first, so one inside ClientData gives its requests and no record.
    // Classes that meet neither test are dropped.
    for (const Record& record : records)
        if (record.m_isCatalogue)
            glue += RequestGlue(record);
        else if (record.m_hasFieldsOperation || record.m_name.starts_with(kShownSpace))
            glue += GlueOf(record);
    return glue;
}
