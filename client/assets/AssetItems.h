#pragma once
#include "client/assets/AssetHelp.h"
#include "client/assets/LoadState.h"
#include "client/assets/LoadingBundle.h"

enum class UIFlag : int;

namespace engine {
class SceneObject;
}

namespace Common {

/// An item whose address is settled when it is made.
template <class T>
class NamedAssetItem : public LoadingBundle<T> {
public:
    std::string AddressName() const override { return m_address; }
    const std::string& Name() const { return m_name; }

protected:
    NamedAssetItem(std::string address, std::string_view name) : m_address(std::move(address)), m_name(name) {}

private:
    const std::string m_address;
    const std::string m_name;
};

/// A window or a part of one: "<package>@<ui>".
class WidgetAssetItem : public NamedAssetItem<Template> {
public:
    WidgetAssetItem(std::string_view packageName, std::string_view uiName); // paths count by their file names
    WidgetAssetItem(UIFlag package, UIFlag ui);
    WidgetAssetItem(UIFlag package, std::string_view uiName);

    const Shared<const Template>& Prefab() const { return AssetObj(); }

    static SceneObject& WidgetRoot(); // the parent of all windows
    SceneObject& AddToUIRoot() const;
    SceneObject& Instantiate(SceneObject& parent) const; // the copy has the template's name
};

/// A picture. A localised one has an address for each language but Chinese.
class ImageAssetItem : public NamedAssetItem<Texture> {
public:
    ImageAssetItem(std::string_view subFolder, std::string_view name, bool ispng = true, bool isNeedLoc = false);
    const Shared<const Texture>& TexObject() const { return AssetObj(); }
};

class AnimAssetItem : public NamedAssetItem<AnimationClip> {
public:
    AnimAssetItem(std::string_view subFolder, std::string_view name);
    const Shared<const AnimationClip>& AnimClip() const { return AssetObj(); }

    /// Replaces the pending callbacks by this one. An empty callback changes nothing.
    void ChangeCallback(Callback<> callback);
};

class EffectAssetItem : public NamedAssetItem<Template> {
public:
    EffectAssetItem(std::string_view subfolder, std::string_view name);
    const Shared<const Template>& Prefab() const { return AssetObj(); }
};

class ModelAssetItem : public NamedAssetItem<Template> {
public:
    ModelAssetItem(std::string_view subFolder, std::string_view name);
    const Shared<const Template>& Prefab() const { return AssetObj(); }
};

class StageAssetItem : public ModelAssetItem {
public:
    using ModelAssetItem::ModelAssetItem;
};

class MaterialAssetItem : public NamedAssetItem<Material> {
public:
    MaterialAssetItem(std::string_view subfolder, std::string_view name);
    const Shared<const Material>& material() const { return AssetObj(); }
};

/// The camera moves of a song.
class CameraRigAssetItem : public NamedAssetItem<Template> {
public:
    CameraRigAssetItem(std::string_view musicName, std::string_view name);
    const Shared<const Template>& prefab() const { return AssetObj(); }
};

class AudioAssetItem : public NamedAssetItem<SoundClip> {
public:
    AudioAssetItem(std::string_view subFolder, std::string_view name);
    const Shared<const SoundClip>& Clip() const { return AssetObj(); }
};

/// A timeline; the default one for songs that have none of their own.
class PlayableAssetItem : public LoadingBundle<Timeline> {
public:
    explicit PlayableAssetItem(std::string_view name) { SetName(name); }

    std::string AddressName() const override { return "main@timeline@" + m_name; }
    const std::string& Name() const { return m_name; }
    void SetName(std::string_view name);
    const Shared<const Timeline>& playableAsset() const { return AssetObj(); }

private:
    std::string m_name;
};

/// A text at a path.
class NormalAssetItem : public NamedAssetItem<TextAsset> {
public:
    explicit NormalAssetItem(std::string_view path);
};

/// All scripts, by the names of their files. As a whole it is no asset: it never counts as loaded.
class LuaAssetItem : public LoadingBundle<TextAsset> {
public:
    std::string AddressName() const override { return "lua"; }
    Shared<const TextAsset> GetLua(std::string_view name) const; // none, and a log line, when missing
    LoadState State() const; // it fails as a whole: half of the scripts are of no use

protected:
    void AddressLoad() override;

private:
    void OnTexts(const Shared<const std::vector<TextAsset>>& texts);

    Shared<engine::Load<std::vector<TextAsset>>> m_texts;
    OrderedMap<std::string, Shared<const TextAsset>> m_dicLua;
};

ENUM(LoadSceneMode, int, Single, Additive)

/// Loads the stage of a whole scene. The caller instantiates it.
class SceneAssetItem : public Owner {
public:
    explicit SceneAssetItem(std::string_view name);
    ~SceneAssetItem() override { Release(); }

    const std::string& AddressName() const { return m_address; }

    /// The callback gets the scene, or null.
    void Load(Callback<Shared<const Template>> callback, LoadSceneMode mode);
    LoadSceneMode Mode() const { return m_mode; }
    virtual bool IsLoadComplete() const { return m_load && m_load->IsDone(); }
    float PercentComplete() const { return m_load ? m_load->Progress() : 0; }
    void Release();

private:
    const std::string m_address;
    Shared<engine::Load<Template>> m_load;
    LoadSceneMode m_mode = LoadSceneMode::Single;
};

} // namespace Common
