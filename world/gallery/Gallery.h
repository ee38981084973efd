#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/assets/SpriteAtlas.h"
#include "engine/base/Json.h"
#include "engine/scene/SceneObject.h"

namespace World {

using namespace engine;

/// What a layout says about an object for the gallery.
class LayoutNote : public Component {
public:
    std::string m_where, m_id, m_sample, m_seen, m_state;
    int m_index = 0;
    SETTINGS(m_where, m_id, m_sample, m_seen, m_state, m_index)
};

/// Collects what is wrong with layouts, a line for each fault.
class LayoutChecks {
public:
    void Add(std::string line) { m_faults.insert(std::move(line)); }
    void Add(const SceneObject& object, const std::string& what);
    const std::set<std::string>& Faults() const { return m_faults; }

    /// Each member has its object and each id its member. The tree need not be awake.
    void CheckNames(const SceneObject& root);
    /// Keys, sprites and the room for texts, in hidden parts too.
    void CheckContents(const SceneObject& root);
    /// What is shown now lies on the screen, does not overlap and can be touched.
    void CheckPlaces(const SceneObject& root);
    /// A shade over the whole screen keeps the back key from what lies below. So what a tap on it closes, the key closes too.
    void CheckBackKey(const SceneObject& root);

private:
    std::set<std::string> m_faults;
};

/// Shows layouts with their samples and checks them. The code of a window does not run, so no game is needed.
class Gallery {
public:
    struct Options {
        std::vector<std::string> m_folders; // with layouts, texts and pictures
        std::string m_samples; // the folder of the pictures named "emoji@…"
        std::string m_out; // empty: no pictures are saved
    };
    explicit Gallery(Options options);

    void Show(const std::string& file);
    const std::set<std::string>& Faults() const { return m_checks.Faults(); }

private:
    Json Expand(const std::string& file) const;
    void ShowState(const Json& tree, const std::string& state, const std::string& picture);
    void Fill(SceneObject& object, int first, const std::string& state);
    void FillList(SceneObject& list, const std::string& sample, const std::string& state);
    void ShowPicture(SceneObject& object, const std::string& name);

    Options m_options;
    std::map<std::string, std::string> m_layouts; // their files by name
    std::vector<Shared<const SpriteAtlas>> m_atlases;
    LayoutChecks m_checks;
    Ref<SceneObject> m_root;
};

} // namespace World
