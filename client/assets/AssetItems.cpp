/*
 * Builds the address of each kind of asset from its folder and name, and adds the loading that
 * differs from LoadingBundle. Most constructors only settle an address; the inherited Load() then
 * fetches the asset and calls the waiting callbacks. Timelines pick their name by asking the
 * catalog, scripts load as one labelled batch, and scenes manage a load handle of their own.
 */
#include "client/assets/AssetItems.h"

#include "client/core/UIFlag.h"
#include "engine/base/Text.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIWidget.h"

namespace Common {

namespace {

constexpr std::string_view kCameraRigs = "camera_rig";

// Adds no separators: callers pass every "/" or "@" as a part of its own or within one.
std::string Joined(std::initializer_list<std::string_view> parts)
{
    std::string joined;
    for (const std::string_view part : parts)
        joined += part;
    return joined;
}

// "UI/Dance/" has its last other character at index 7, so 8 characters stay: "UI/Dance". For an
// empty or all-slash folder npos + 1 wraps to 0, which gives an empty view.
std::string_view WithoutSlashes(std::string_view folder) { return folder.substr(0, folder.find_last_not_of('/') + 1); }

std::string_view FileName(std::string_view path)
{
    // Without a slash, npos + 1 is 0 and the whole path stays. Folders are cut off before the
    // extension, so a dot in a folder name does no harm: "ui.v2/Bag.prefab" gives "Bag".
    const std::string_view file = path.substr(path.find_last_of("/\\") + 1);
    return file.substr(0, file.rfind('.'));
}

/// The address in the current language, if the catalog has the picture in it.
std::string ImageAddress(std::string_view subFolder, std::string_view name, bool isNeedLoc)
{
    const std::string plain = AssetAddress(Joined({ImageAssetHelp::AssetAbsPath, WithoutSlashes(subFolder), "@", name}));
    const std::string& language = Localization::Language();
    if (language == kLanguageOfPlainArt)
        return plain;
    const std::string localised = AssetAddress(language) + "@" + plain;
    // isNeedLoc takes the localised address without asking the catalog. Otherwise a picture
    // missing in, say, "english@image@socks@a1" falls back on "image@socks@a1".
    return isNeedLoc || !Assets::Locations(localised).empty() ? localised : plain;
}

} // namespace

// An "@" already in the path stays, so an address passed through again comes out unchanged.
std::string AssetAddress(std::string_view path)
{
    std::string address = ToLower(path);
    std::ranges::replace(address, '\\', '@');
    std::ranges::replace(address, '/', '@');
    return address;
}

// ---- Windows

WidgetAssetItem::WidgetAssetItem(std::string_view packageName, std::string_view uiName)
    : NamedAssetItem(AssetAddress(Joined({FileName(packageName), "/", FileName(uiName)})), FileName(uiName))
{}

WidgetAssetItem::WidgetAssetItem(UIFlag package, UIFlag ui) : WidgetAssetItem(NameOf(package), NameOf(ui)) {}
WidgetAssetItem::WidgetAssetItem(UIFlag package, std::string_view uiName) : WidgetAssetItem(NameOf(package), uiName) {}

SceneObject& WidgetAssetItem::AddToUIRoot() const { return Instantiate(WidgetRoot()); }
// Needs a finished, successful load: until then Prefab() is null, and it is dereferenced here.
SceneObject& WidgetAssetItem::Instantiate(SceneObject& parent) const { return AddChild(parent, *Prefab()); }

// ---- Single assets

ImageAssetItem::ImageAssetItem(std::string_view subFolder, std::string_view name, bool /*ispng*/, bool isNeedLoc)
    : NamedAssetItem(ImageAddress(subFolder, name, isNeedLoc), name)
{}

AnimAssetItem::AnimAssetItem(std::string_view subFolder, std::string_view name)
    : NamedAssetItem(AssetAddress(Joined({AnimAssetHelp::AssetAbsPath, subFolder, name})), name)
{}

// Unlike OnLoadedEvent, this doesn't call back at once when the load has already ended.
void AnimAssetItem::ChangeCallback(Callback<> callback)
{
    if (callback)
        m_onLoaded.Set(std::move(callback));
}

EffectAssetItem::EffectAssetItem(std::string_view subfolder, std::string_view name)
    : NamedAssetItem(AssetAddress(Joined({EffectAssetHelp::AssetAbsPath, WithoutSlashes(subfolder), "@", name})), name)
{}

ModelAssetItem::ModelAssetItem(std::string_view subFolder, std::string_view name)
    : NamedAssetItem(AssetAddress(Joined({ModelAssetHelp::AssetAbsPath, subFolder, name})), name)
{}

MaterialAssetItem::MaterialAssetItem(std::string_view subfolder, std::string_view name)
    : NamedAssetItem(AssetAddress(Joined({ModelAssetHelp::AssetAbsPath, subfolder, name})), name)
{}

// Songs and scenes keep the slashes of their names.

CameraRigAssetItem::CameraRigAssetItem(std::string_view musicName, std::string_view name)
    : NamedAssetItem(ToLower(Joined({kCameraRigs, "@", musicName, "@", name})), name)
{}

AudioAssetItem::AudioAssetItem(std::string_view subFolder, std::string_view name)
    : NamedAssetItem(ToLower(Joined({AudioAssetHelp::AssetAbsPath, subFolder, name})), name)
{}

void PlayableAssetItem::SetName(std::string_view name)
{
    // The name is set before the catalog is asked, because AddressName() is built from m_name. The
    // default name itself skips the lookup.
    m_name = ToLower(name);
    if (!PlayableAssetHelp::HasAsset(m_name) && Assets::Locations(AddressName()).empty())
        m_name = PlayableAssetHelp::DefaultName;
}

// Name() keeps the path as given; only the address is converted.
NormalAssetItem::NormalAssetItem(std::string_view path) : NamedAssetItem(AssetAddress(path), path) {}

// ---- Scripts

void LuaAssetItem::AddressLoad()
{
    m_texts = Assets::BeginLabel(AddressName());
    m_texts->OnDone({this, &LuaAssetItem::OnTexts});
}

LoadState LuaAssetItem::State() const
{
    // Before the first load m_texts is null, which falls through to Failed rather than UnderWay.
    if (m_texts && !m_texts->IsDone())
        return LoadState::UnderWay;
    return m_texts && m_texts->Error().empty() ? LoadState::There : LoadState::Failed;
}

void LuaAssetItem::OnTexts(const Shared<const std::vector<TextAsset>>& texts)
{
    if (State() != LoadState::There)
        return;
    // Cleared first, or a second load would meet its own earlier names and throw as if they were
    // duplicates.
    m_dicLua.Clear();
    // Each entry points into the loaded list and shares ownership of it, so no text is copied, but
    // a single script still held keeps the whole list alive.
    for (const TextAsset& text : *texts)
        if (!m_dicLua.Set(text.m_name, std::shared_ptr<const TextAsset>(texts, &text)))
            throw std::runtime_error(Format("there are two scripts called '{0}'", text.m_name));
    // Called directly, since the base's OnLoad expects a single asset.
    OnLoadSucceed();
}

Shared<const TextAsset> LuaAssetItem::GetLua(std::string_view name) const
{
    if (const Shared<const TextAsset>* text = m_dicLua.Find(name))
        return *text;
    Log::Error("Lua file is not exist, name {0}", name);
    return {};
}

// ---- Scenes

SceneAssetItem::SceneAssetItem(std::string_view name) : m_address(ToLower(Joined({SceneAssetHelp::AssetAbsPath, name}))) {}

void SceneAssetItem::Load(Callback<Shared<const Template>> callback, LoadSceneMode mode)
{
    // Gives up the previous load first, so the item holds at most one handle.
    Release();
    m_mode = mode;
    m_load = Assets::Begin<Template>(m_address);
    m_load->OnDone(std::move(callback));
}

void SceneAssetItem::Release()
{
    // m_load is emptied before the handle is released, so a repeated call, such as the
    // destructor's, finds nothing to do.
    if (m_load)
        std::exchange(m_load, {})->Release();
}

} // namespace Common
