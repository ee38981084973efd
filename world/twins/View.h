#pragma once
#include <map>
#include <string>

namespace World {

/// What a client shows of the room that it is in: a text for each path, such as "Aurelia/clothes".
using View = std::map<std::string, std::string>;

View ViewOfRoom();
void Save(const View& view, const std::string& file);
View LoadView(const std::string& file);

/// What the two views disagree about, by its path. Places may differ by half a metre, and directions by some degrees.
std::map<std::string, std::string> Differences(const View& hers, const View& his);

} // namespace World
