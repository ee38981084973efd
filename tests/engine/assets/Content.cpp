/*
 * Builds asset catalogs for tests: Add writes a file and records its true size and digest, Save
 * writes the entries to catalog.json, and Load has the engine read that catalog.
 */
#include "tests/engine/assets/Content.h"

#include <nlohmann/json.hpp>

#include "engine/assets/AssetCatalog.h"
#include "engine/base/Json.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"
#include "engine/scene/Loop.h"

using namespace engine;

// The returned entry can be falsified before Save, such as a size of 6 for five bytes.
AssetInfo& Content::Add(
    std::string address, AssetKind kind, std::string file, const std::string& bytes, std::vector<std::string> labels)
{
    Files::Write(m_folder + "/" + file, bytes);
    return m_entries.emplace_back(
        AssetInfo{std::move(address), kind, std::move(file), bytes.size(), Sha256Hex(bytes), std::move(labels)});
}

std::string Content::Save()
{
    Json catalog{{"assets", Json::array()}};
    for (AssetInfo& info : m_entries) {
        JsonWriter writer(catalog["assets"].emplace_back());
        info.Fields(writer);
    }
    const std::string path = m_folder + "/catalog.json";
    Files::Write(path, catalog.dump());
    return path;
}

void Content::Load()
{
    const auto load = Assets::LoadCatalog(Save());
    // The load completes only as frames run, so the loop is stepped by hand here.
    while (!load->IsDone())
        Single<Loop>().Step(0.01);
    if (!load->Error().empty())
        throw std::runtime_error("the test's catalog: " + load->Error());
}
