/*
 * Lets costume tests build avatars, dress them and look at what they wear. The constructor first
 * loads two Lua modules and starts the script manager. Avatar and Wear each begin a load and then
 * pass through Settle, which runs the game until the parts and their pictures have come, so that a
 * caller can read meshes and textures as soon as they return.
 */
#pragma once
#include <doctest/doctest.h>

#include "tests/client/config/DemoContent.h"
#include "tests/client/ui/DemoInterface.h"
#include "tests/engine/assets/Content.h"

#include "client/app/script/ScriptManager.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/costume/SkinManager.h"
#include "engine/base/Text.h"
#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/io/Files.h"

/// Dresses avatars from the demo world's wardrobe.
struct FittingRoom : DemoInterface {
    static constexpr u32 kBoy = 1, kGirl = 3; // Rows of the default fashion.

    // The avatars are owned here, so the references that Avatar hands out stay good while the
    // vector grows.
    std::vector<Own<NewPlayer::Player>> m_avatars;

    FittingRoom()
    {
        Content scripts(Folder() + "/scripts");
        for (const std::string module : {"Main", "TattooShaderMap"}) {
            const std::string file = "lua/" + module + ".lua.txt";
            // The asset goes by the module's name in lower case, while the file keeps its
            // capitals.
            scripts.Add(ToLower(module), AssetKind::Text, file, Files::Read(DemoContent::Folder() + "/" + file).value(), {"lua"});
        }
        scripts.Load();
        ScriptManager::Singleton().Initialize({});
        // This waits for the end of the loading only, whichever state it ends in.
        REQUIRE(Until([] { return ScriptManager::Singleton().State() != LoadState::UnderWay; }));
    }

    NewPlayer::Player& Avatar(u32 model, const std::vector<u32>& items = {}, const std::vector<std::string>& clips = {})
    {
        NewPlayer::Player& avatar = *m_avatars.emplace_back(New<NewPlayer::Player>(model, clips));
        avatar.BeginLoad({}, {}, NewPlayer::DiscolorCustomData::Of(items, {}), true, nullptr);
        Settle(avatar);
        return avatar;
    }

    void Wear(NewPlayer::Player& avatar, const std::vector<u32>& items)
    {
        avatar.LoadAndPutOnCostume(items);
        Settle(avatar);
    }

    /// Whether the parts have come, and the pictures that they load once they are worn.
    static bool IsSettled(NewPlayer::Player& avatar)
    {
        // An avatar without costumes passes the last test at once, so for it the first two decide.
        return avatar.IsDone() && avatar.Skin().IsDone() &&
               std::ranges::all_of(avatar.CurrentCostumeDic(), [](const auto& entry) { return entry.second->Progress() == 1; });
    }

    void Settle(NewPlayer::Player& avatar)
    {
        if (!Until([&] { return IsSettled(avatar); }))
            FAIL(Join(TakeLog(), "\n"));
        Frames(1);
    }

    // The parts of a colour are in ten-thousandths: 5000 stands for 0.5.
    static NewPlayer::DiscolorCustomData Dyed(u32 item, u8 channel, u32 hue, u32 saturation = 5000, u32 value = 5000)
    {
        ItemDiscolor dye;
        dye.m_mapPosColor.Set(channel, {hue, saturation, value});
        return {.itemId = item, .discolor = dye};
    }

    /// Returns the worn mesh whose name begins so.
    static SkinnedMeshRenderer& MeshOf(const NewPlayer::Player& avatar, std::string_view name)
    {
        // Inactive meshes are searched too, and the first match wins, so a name should be long
        // enough to tell the parts apart.
        for (SkinnedMeshRenderer* mesh : avatar.gameObject->AllBelow<SkinnedMeshRenderer>(Inactive::Include))
            if (mesh->Object().Name().starts_with(name))
                return *mesh;
        throw std::runtime_error(Format("the avatar has no mesh '{0}'", name));
    }

    static std::string TextureOf(const NewPlayer::Player& avatar, std::string_view mesh, std::string_view property)
    {
        const Shared<const Texture> texture = MeshOf(avatar, mesh).SharedMaterial()->GetTexture(property);
        return texture ? texture->Name() : "none";
    }
};
