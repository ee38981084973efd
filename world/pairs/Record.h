#pragma once
#include <fstream>
#include <map>
#include <string>

namespace World {

/// Remembers in a file how each pair ended, and on which build.
class Record {
public:
    enum class Outcome { Unknown, Failed, NotPossible, Stood };

    explicit Record(const std::string& file);

    Outcome Of(const std::string& pair) const; // On this build.
    /// The lower, the sooner the pair is played again: first what failed, then what is new, then all others.
    int Rank(const std::string& pair) const;
    void Add(const std::string& pair, Outcome outcome);

private:
    struct Entry {
        std::string m_build;
        Outcome m_outcome;
    };

    const std::string m_build; // A digest of the program.
    std::map<std::string, Entry> m_entries;
    std::ofstream m_file;
};

} // namespace World
