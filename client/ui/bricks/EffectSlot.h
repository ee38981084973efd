#pragma once
#include "client/assets/AssetItems.h"
#include "engine/scene/SceneObject.h"

/// Holds one effect or model under a parent: in a window, in a scene or on a bone. It loads the template, puts the copy on
/// the parent's layer, sorts it among the widgets if the parent lies in a panel, and removes it again.
///
///   m_glow.Show("ui", "uifx_glow", m_icon->Object());
///   m_burst.Show(New<EffectAssetItem>(folder, name), bone, {.m_seconds = 2});
class EffectSlot : public Owner {
public:
    struct Options {
        Vec3 m_position{0}; // In the parent's space.
        std::optional<Vec3> m_scale; // The template's own scale stays if this is empty.
        float m_seconds = 0; // The effect hides after this time; 0 shows it until Clear.
        Callback<SceneObject*> m_onShown; // It gets null if the load failed.
        Callback<> m_onOver; // It runs when the time is over, or at once if the load failed.
    };

    ~EffectSlot() override { Clear(); }

    /// Replaces what the slot holds. If that is the same asset, its copy is moved and restarted instead.
    void Show(Own<NamedAssetItem<Template>> item, SceneObject& parent, Options options);
    void Show(Own<NamedAssetItem<Template>> item, SceneObject& parent) { Show(std::move(item), parent, Options()); }
    void Show(std::string_view folder, std::string_view name, SceneObject& parent, Options options);
    void Show(std::string_view folder, std::string_view name, SceneObject& parent) { Show(folder, name, parent, Options()); }

    /// Plays the effect from its beginning, also after Hide or after its time is over.
    void Restart();
    /// Hides the effect and keeps it loaded.
    void Hide();
    void Clear();

    bool IsEmpty() const { return !m_item; }
    bool IsLoading() const { return m_item && !m_item->IsDone(); }
    /// Returns the copy, or null while it loads.
    SceneObject* Shown() const { return m_copy.Get(); }

private:
    void OnLoaded();
    void OnTimeOver();

    Own<NamedAssetItem<Template>> m_item;
    Ref<SceneObject> m_parent;
    Ref<SceneObject> m_copy;
    Options m_options;
    bool m_isHidden = false;
};
