#pragma once
#include "client/core/Core.h"
#include "engine/base/Task.h"

/// AUTHORING_TOOL(beat, "dance_tools@beat_tool"), in a tool's .cpp file, lets "./play --tool beat" open that template.
/// The template's components do the rest.
#define AUTHORING_TOOL(Name, Address)                                                                                            \
    static constinit const AuthoringTool kToolOf_##Name __attribute__((section("authoring_tools"), used)) = {#Name, Address};

/// An aid for the authors of content. It opens in place of the login window, when tables and texts have loaded.
struct alignas(16) AuthoringTool {
    const char* m_name;
    const char* m_template;

    /// Throws an error that lists the tools if none has the name.
    static void Choose(std::string_view name, std::string_view subject = {});
    static bool IsChosen();
    /// Returns what the tool shall work on, such as a song's name. It may be empty.
    static const std::string& Subject();
    static Task<> OpenChosen();
};
