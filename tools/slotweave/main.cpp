// Stands before the compiler: slotweave COMPILER ARGUMENTS…
// The source is woven first and compiled under its own name and lines.

#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>

#include <unistd.h>

#include "tools/slotweave/Events.h"
#include "tools/slotweave/Records.h"
#include "tools/slotweave/Weaver.h"

namespace fs = std::filesystem;

namespace {

std::string Read(const fs::path& path)
{
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    text << file.rdbuf();
    if (!file)
        throw std::runtime_error(path.string() + " cannot be read");
    return text.str();
}

void Write(const fs::path& path, const std::string& text)
{
    std::ofstream file(path, std::ios::binary);
    if (!(file << text).flush())
        throw std::runtime_error(path.string() + " cannot be written");
}

/// Returns the code that makes a header's events and records known to scripts; it is empty if the header declares none.
std::string HeaderGlue(const std::string& header)
{
    const std::string text = Read(header);
    std::string events;
    for (const std::string& event : EventsOf(text))
        events += "template struct Common::ScriptEvent<::" + event + ">;\n";
    const std::string records = RecordGlue(RecordsOf(text));
    if (events.empty() && records.empty())
        return {};
    return "#include \"" + std::string(events.empty() ? "engine/script/Record.h" : "client/core/events/ScriptEvents.h") +
           "\"\n#include \"" + header.substr(header.rfind("client/")) + "\"\n" + events + records;
}

/// Weaves the source that the command compiles and puts the result in its place. False when it has faults.
bool WeaveSourceOf(std::vector<std::string>& command)
{
    std::string* source = nullptr;
    std::string object;
    for (std::size_t i = 0; i < command.size(); ++i) {
        if (command[i].ends_with(".cpp"))
            source = &command[i];
        else if (command[i] == "-o" && i + 1 < command.size())
            object = command[i + 1];
    }
    if (!source || object.empty())
        return true;

    // A group lists its sources. Relative names let other worktrees find the result in the compiler's cache.
    const bool isGroup = source->ends_with(".group.cpp");
    std::istringstream lines(isGroup ? Read(*source) : *source);
    std::string text;
    bool hasSlots = false, hasFaults = false;
    for (std::string line; std::getline(lines, line);) {
        const std::string name = fs::relative(line).string();
        if (name.ends_with(".h")) {
            text += HeaderGlue(name);
            continue;
        }
        const Woven woven = Weave(Read(name));
        for (const Fault& fault : woven.m_faults)
            std::cerr << name << ":" << fault.m_line << ": error: " << fault.m_text << "\n";
        hasFaults |= !woven.m_faults.empty();
        hasSlots |= !woven.m_slots.empty();
        text += "#line 1 \"" + name + "\"\n" + woven.m_text;
    }
    if (hasFaults)
        return false;
    if (hasSlots || isGroup) {
        *source = fs::path(object).replace_extension().string();
        Write(*source, (hasSlots ? "#include \"engine/script/Slot.h\"\n" : "") + text);
        command.push_back("-Wno-subobject-linkage"); // under its own name the source looks like a header
    }
    return true;
}

} // namespace

int main(int argc, char** argv)
{
    if (argc < 2) {
        std::cerr << "usage: slotweave COMPILER ARGUMENTS...\n";
        return 2;
    }
    std::vector<std::string> command(argv + 1, argv + argc);
    try {
        if (!WeaveSourceOf(command))
            return 1;
    } catch (const std::exception& error) {
        std::cerr << "slotweave: " << error.what() << "\n";
        return 1;
    }
    std::vector<char*> arguments;
    for (std::string& argument : command)
        arguments.push_back(argument.data());
    arguments.push_back(nullptr);
    execvp(arguments[0], arguments.data());
    std::cerr << "slotweave: " << command[0] << " cannot be started\n";
    return 127;
}
