#pragma once
#include <string>
#include <vector>

/// Everything that scripts can call, replace, hear and read, a line each, sorted. The build writes it to a file for people to
/// search.
std::vector<std::string> ScriptNames();
