/*
 * Starts a whole client directly on an authoring tool and, when the test ends, closes it and
 * checks the log.
 */
#pragma once
#include "client/sound/AudioManager.h"
#include "client/ui/tools/AuthoringTool.h"
#include "engine/sound/Sound.h"
#include "tests/InGame.h"
#include "tests/client/config/DemoContent.h"

/// The client, started on a tool as "./play --tool" does.
struct InTool : InGameSetup, World::Tour {
    InTool(std::string_view name, std::string_view song) : Tour(DemoContent::Folder(), Folder() + "/data")
    {
        // The tool has to be chosen before the launch.
        AuthoringTool::Choose(name, song);
        Launch(false);
    }
    ~InTool() override
    {
        // The singletons end first, so errors logged while they shut down are checked as well.
        Singletons::EndAll();
        CHECK_FALSE(Logged("unhandled"));
    }
    void UntilPosition(double seconds)
    {
        Until("that moment", [&] { return AudioManager::GetAudioSource(eAudioChannel::BGM)->Position() >= seconds; });
    }
};
