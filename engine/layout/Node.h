#pragma once
#include <array>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/layout/Layout.h"

// The steps of ExpandLayout: Parse, Unfold, Arrange and Emit. Only engine/layout includes this header.

namespace engine::layout {

using Attributes = std::map<std::string, std::string, std::less<>>;
using Words = std::vector<std::string_view>;

constexpr Vec2 kScreen{1280, 720};

struct Node {
    std::string m_tag;
    Attributes m_attributes;
    std::string m_where; // file and line
    std::vector<Node> m_children;
    std::vector<Node> m_components;
    bool m_isOwn = true; // written in the layout, not added by a part
    int m_index = 0; // among the copies that "each" made

    // Arrange sets these. They count from the top left, with y down.
    Vec2 m_at{0}, m_size{0};
    Vec2 m_firstCell{0}, m_step{0}; // of a grid
    std::array<std::optional<float>, 2> m_wanted;

    std::vector<std::string> m_path; // Emit sets it: the names from the root down to this object

    bool Has(std::string_view key) const { return !Get(key).empty(); }
    bool Flag(std::string_view key) const { return Has(key) && Get(key) != "false"; }
    std::string_view Get(std::string_view key, std::string_view fallback = {}) const;
    std::vector<float> Numbers(std::string_view key) const;
    std::optional<float> Number(std::string_view key) const;
    Vec2 Pair(std::string_view key) const;
    int Count(std::string_view key) const; // at least 1

    bool IsComponent() const { return m_tag.front() >= 'A' && m_tag.front() <= 'Z'; }
    bool IsInFlow() const { return !Has("at") && !Has("pin"); }
    Vec4 Padding() const; // left, top, right, bottom
    float Along(std::string_view key, std::string_view fallback) const; // 0, 0.5 or 1
    std::array<std::optional<float>, 2> Sides() const; // of "at" or "pin"; empty along an axis that it fills

    /// Throws. If one of the known words is close to the given one, the text suggests it.
    [[noreturn]] void Fail(const std::string& text, std::string_view word = {}, const Words& known = {}) const;
};

/// Parts, styles and colours by name.
struct Kit {
    std::map<std::string, Node, std::less<>> m_parts, m_styles;
    Attributes m_colors;
    const Kit* m_base = nullptr; // is searched when this one lacks a name

    static const Kit& Builtin();

    bool Define(const Node& node); // false if the element is no definition
    const Node* Part(std::string_view name) const;
    const Node* Style(std::string_view name) const;
    std::optional<Color> FindColor(std::string_view text) const; // "warm" or "#ff5c9a", then perhaps "/60" for the alpha
};

struct KitFile {
    std::string_view m_name, m_text;
};
std::span<const KitFile> KitFiles(); // the build generates it from content/kit

Node Parse(std::string_view file, std::string_view text);
Node Unfold(const Kit& kit, const Node& source);
void Arrange(Node& root);
Json Emit(const Kit& kit, Node& root, LayoutNotes notes);

} // namespace engine::layout
