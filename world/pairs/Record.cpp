/*
 * Keeps a line for each result, with build, word and pair, and reads the lines back at the start.
 * Results are appended, so a pair may have several lines, and the last one counts.
 */
#include "world/pairs/Record.h"

#include "engine/base/Text.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"

namespace World {

namespace {

constexpr std::pair<std::string_view, Record::Outcome> kWords[] = {
    {"failed", Record::Outcome::Failed}, {"impossible", Record::Outcome::NotPossible}, {"stood", Record::Outcome::Stood}};

std::string ThisBuild()
{
    std::ifstream program("/proc/self/exe", std::ios::binary);
    return engine::Hex(engine::Md5(program).data(), 6);
}

} // namespace

Record::Record(const std::string& file) : m_build(ThisBuild())
{
    const std::string known = engine::Files::Read(file).value_or("");
    // Lines without exactly three fields are skipped, so the name of a pair must not contain a
    // space.
    for (const std::string_view line : engine::Split(known, "\n", engine::Empty::Drop))
        if (const std::vector<std::string_view> fields = engine::Split(line, " "); fields.size() == 3)
            for (const auto& [word, outcome] : kWords)
                if (fields[1] == word)
                    m_entries[std::string(fields[2])] = {std::string(fields[0]), outcome};
    m_file.open(file, std::ios::app);
}

Record::Outcome Record::Of(const std::string& pair) const
{
    const auto found = m_entries.find(pair);
    return found != m_entries.end() && found->second.m_build == m_build ? found->second.m_outcome : Outcome::Unknown;
}

// The build does not matter here: a failure on an earlier build still gives 0, although Of calls
// it Unknown.
int Record::Rank(const std::string& pair) const
{
    const auto found = m_entries.find(pair);
    return found == m_entries.end() ? 1 : found->second.m_outcome == Outcome::Failed ? 0 : 2;
}

void Record::Add(const std::string& pair, Outcome outcome)
{
    m_entries[pair] = {m_build, outcome};
    // Unknown has no word and is not written. Each line is flushed, so it outlives a crash of the
    // program.
    for (const auto& [word, value] : kWords)
        if (value == outcome)
            m_file << m_build << ' ' << word << ' ' << pair << std::endl;
}

} // namespace World
