#pragma once
#include <string>
#include <vector>

/// The tables and texts of the demo world, as the client gets them.
struct DemoContent {
    static std::string Folder(); // world/content
    static void LoadTables(); // into the client's loader
    static void LoadTexts();

    /// A table as plain cells, for checks that need no row type.
    struct Sheet {
        std::vector<std::string> m_columns;
        std::vector<std::vector<std::string>> m_rows;

        std::vector<std::string> Column(std::string_view name) const; // an error when there is none
    };
    static Sheet Read(std::string_view table);
};
