#pragma once
#include <string>
#include <string_view>
#include <vector>

/// Returns the qualified names of the events that a header declares, such as "ClientData::ClientLogin::Str_OnLoginResHandle".
std::vector<std::string> EventsOf(std::string_view header);
