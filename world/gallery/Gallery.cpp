/*
 * Shows layout files in a live scene with sample contents, in two languages and widths and in the
 * states they name, and gathers findings in m_checks. The constructor collects the layouts,
 * atlases and texts and builds the root that windows hang below. Show expands one file, checks it
 * with the game's components, then strips it with Prepared for the pictures. For each state,
 * ShowState adds a window, lets Fill apply the samples from the LayoutNote components, runs
 * frames, checks, captures and removes the window.
 */
#include "world/gallery/Gallery.h"

#include <filesystem>

#include <nlohmann/json.hpp>

#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/widgets/lists/UIWrapContentHelper.h"
#include "engine/assets/Assets.h"
#include "engine/base/Text.h"
#include "engine/draw/Screen.h"
#include "engine/io/Files.h"
#include "engine/layout/Layout.h"
#include "engine/scene/BoxCollider.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIDropDown.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UISystem.h"
#include "engine/ui/UITexture.h"

namespace World {

COMPONENT(LayoutNote)

namespace {

namespace fs = std::filesystem;

struct GalleryView {
    const char* m_ending;
    const char* m_language;
    int m_width;
};
// At a height of 720, a width of 1280 gives 16:9 and 1560 gives 19.5:9. The endings keep the two
// pictures of a state apart.
constexpr GalleryView kGalleryViews[] = {{"", "English", 1280}, {".zh", "Chinese", 1560}};

/// The client's components that only arrange things. All its others are left out of a picture.
const std::set<std::string_view> kArranging{"UIWrapContentEx", "UIWrapContentHelper", "UI_TagManager", "UI_Tag_Cell",
    "UICenterGrid", "UIGridCustom", "UITextureFullScreenCtrl"};

bool IsPictured(const std::string& name)
{
    const Kind* kind = Kind::Find(name);
    // The mangled name of a class in the namespace engine begins with N6engine, where 6 is the
    // length of the word. The test keeps out client classes whose names also start with UI.
    const bool isEngine = kind && std::string_view(kind->m_type->name()).starts_with("N6engine");
    return kArranging.contains(name) || (isEngine && (name.starts_with("UI") || name == "BoxCollider"));
}

/// Turns the notes into components. For a picture it also drops the game's code and all that moves.
Json Prepared(Json tree, bool isForPicture)
{
    Json components = Json::array();
    for (Json& component : tree["components"])
        if (const std::string kind = JsonText(component, "kind"); isForPicture ? IsPictured(kind) : Kind::Find(kind) != nullptr) {
            if (std::string texture = JsonText(component, "m_textureName"); !texture.empty()) {
                if (tree["note"]["m_sample"] == "")
                    tree["note"]["m_sample"] = texture;
                component.erase("m_textureName"); // the gallery reads pictures itself
            }
            components.push_back(std::move(component));
        }
    if (tree.contains("note")) {
        // The note is copied, not moved, because FindStates still reads it from the prepared tree.
        components.push_back(tree["note"]);
        components.back()["kind"] = "LayoutNote";
    }
    tree["components"] = std::move(components);
    // Where the key is missing, this access creates it as null. FindStates relies on that, because
    // it reads "components" and "children" through a const reference, where a missing key is not
    // allowed.
    for (Json& child : tree["children"])
        child = Prepared(std::move(child), isForPicture);
    return tree;
}

/// The states that elements name, and the pages of tab bars after the first.
void FindStates(const Json& tree, std::set<std::string>& states)
{
    if (tree.contains("note"))
        for (const std::string words = JsonText(tree["note"], "m_state");
             const std::string_view word : Split(words, " ", Empty::Drop))
            states.emplace(word == "main" ? "" : word);
    // A panelPath of "Tabs/Rank" gives the state "Rank". Without a slash, rfind returns npos, npos
    // + 1 is 0, and the whole path becomes the state.
    for (const Json& component : tree["components"])
        for (std::size_t i = 1; component.contains("m_TagArray") && i < component["m_TagArray"].size(); ++i)
            if (const std::string page = JsonText(component["m_TagArray"][i], "panelPath"); !page.empty())
                states.insert(page.substr(page.rfind('/') + 1));
    for (const Json& child : tree["children"])
        FindStates(child, states);
}

std::string PickSample(const std::string& list, int index)
{
    // The index wraps round, so a short list repeats: in "a;b;c", index 4 gives 4 % 3 = 1, which
    // is "b".
    const std::vector<std::string_view> all = Split(list, ";");
    return std::string(all[static_cast<std::size_t>(index) % all.size()]);
}

Shared<const SpriteAtlas> ReadAtlas(const fs::path& file)
{
    const Json json = ParseJson(Files::Read(file).value());
    const auto atlas = std::make_shared<SpriteAtlas>();
    atlas->m_texture = DecodePicture(Files::Read(file.parent_path() / JsonText(json, "texture")).value());
    for (const auto& [name, entry] : json.at("sprites").items())
        FromJson(entry, atlas->m_sprites[name]);
    return atlas;
}

void RunFrames(int count)
{
    while (count-- > 0)
        Single<Loop>().Step(1.0 / 30);
}

} // namespace

Gallery::Gallery(Options options) : m_options(std::move(options)), m_atlases{Assets::Builtin<SpriteAtlas>("ui/theme")}
{
    for (const std::string& folder : m_options.m_folders)
        for (const fs::path& file : fs::recursive_directory_iterator(folder)) {
            // Layouts with the same stem share one entry, and the one found last stays. An atlas
            // at icons/shop.atlas below its folder becomes known as "icons@shop".
            if (file.extension() == ".xml")
                m_layouts[file.stem()] = file;
            else if (file.extension() == ".atlas")
                Single<UISystem>().KnowAtlas(Replace(file.lexically_relative(folder).replace_extension().string(), "/", "@"),
                    m_atlases.emplace_back(ReadAtlas(file)));
            else if (file.extension() == ".txt")
                if (const std::string text = Files::Read(file).value_or(""); text.starts_with("KEY\t"))
                    Localization::Add(text);
        }
    m_root = &Instantiate(*Assets::Builtin<Template>("Quovella/Prefab/UIRoot"));
    Single<UISystem>().KnowAtlas("ui/theme", m_atlases.front());
    SceneObject& behind = SceneObject::Create("Behind", m_root.Get());
    behind.SetLayer(m_root->Layer());
    behind.Add<UIPanel>().m_depth = -1000;
    UITexture& backdrop = behind.Add<UITexture>();
    backdrop.SetTexture(Assets::Builtin<Texture>("ui/backdrop"));
    backdrop.SetAnchor(m_root.Get());
}

Json Gallery::Expand(const std::string& file) const
{
    const std::optional<std::string> text = Files::Read(file);
    if (!text)
        throw LayoutError(file + ": it cannot be read");
    return ExpandLayout(fs::path(file).stem().string(), *text, LayoutNotes::With);
}

void Gallery::Show(const std::string& file)
{
    const std::string name = fs::path(file).stem();
    try {
        const Json source = Expand(file);
        for (std::string& fault : CheckSettings(source))
            m_checks.Add(std::move(fault));
        // The full tree hangs below an inactive parent, so its names can be checked without the
        // window becoming active.
        SceneObject& asleep = SceneObject::Create("Asleep");
        asleep.SetActive(false);
        m_checks.CheckNames(Instantiate(Template(Prepared(source, false)), &asleep));
        Destroy(&asleep);

        const Json tree = Prepared(source, true);
        // The empty state is always there, so a layout without states still gets a picture in each
        // view. With "" and "edit", a layout shop gives shop.png, shop-edit.png, shop.zh.png and
        // shop-edit.zh.png.
        std::set<std::string> states{""};
        FindStates(tree, states);
        for (const GalleryView& view : kGalleryViews) {
            Localization::SetLanguage(view.m_language);
            Screen::SetSize(view.m_width, 720);
            RunFrames(1);
            for (const std::string& state : states)
                ShowState(tree, state, Format("{0}{1}{2}{3}.png", name, state.empty() ? "" : "-", state, view.m_ending));
        }
    } catch (const LayoutError& error) {
        m_checks.Add(error.what());
    } catch (const std::exception& error) {
        m_checks.Add(Format("{0}.xml: {1}", name, error.what()));
    }
}

void Gallery::ShowState(const Json& tree, const std::string& state, const std::string& picture)
{
    SceneObject& window = AddChild(*m_root, Template(tree));
    Lifetime shown;
    shown.AtEnd([&] { Destroy(&window); });
    window.SetActive(true);
    for (UIPanel* panel : window.AllBelow<UIPanel>(Inactive::Include))
        panel->SetAlpha(1); // the window's code would fade it in
    // The added slashes make the last part of the path match as a whole: "Rank" fits "Tabs/Rank"
    // but not "Tabs/OldRank". An empty state would match a tab without a path, so it is ruled out.
    // Unless m_BeginZeroIndex is set, the bar counts from 1, and the tab at i = 2 is selected as
    // 3.
    for (UI_TagManager* bar : window.AllBelow<UI_TagManager>(Inactive::Include))
        for (int i = 0; i < std::ssize(bar->TagArray()); ++i)
            if (("/" + bar->TagArray()[static_cast<std::size_t>(i)].panelPath).ends_with("/" + state) && !state.empty() &&
                bar->IsActive())
                bar->SetSelectedIndex(i + !bar->m_BeginZeroIndex);
    Fill(window, 0, state.empty() ? "main" : state);
    RunFrames(3);
    m_checks.CheckContents(window);
    m_checks.CheckPlaces(window);
    m_checks.CheckBackKey(window);
    if (!m_options.m_out.empty()) {
        const Bytes png = EncodePng(*Screen::Capture(), false);
        Files::Write(m_options.m_out + "/" + picture, {reinterpret_cast<const char*>(png.data()), png.size()});
    }
    // This follows the capture because it changes what is visible. Objects that are themselves
    // switched off are shown one at a time and hidden again; one that is hidden only by its parent
    // is passed over.
    for (const BoxCollider* collider : window.AllBelow<BoxCollider>(Inactive::Include))
        if (SceneObject& hidden = collider->Object(); !hidden.ActiveSelf()) {
            hidden.SetActive(true);
            RunFrames(1);
            m_checks.CheckBackKey(hidden);
            hidden.SetActive(false);
        }
    shown.End();
}

void Gallery::Fill(SceneObject& object, int first, const std::string& state)
{
    const LayoutNote* note = object.Get<LayoutNote>();
    // With "main edit", the object shows in the state "edit" and hides in "list". An object
    // without m_state keeps its activity.
    if (note && !note->m_state.empty())
        object.SetActive(std::ranges::count(Split(note->m_state, " "), state) > 0);
    // This does not bring back what the state has hidden. With "1;0", the sum 0 shows the object,
    // 1 hides it and 2 shows it again.
    if (note && !note->m_seen.empty() && (note->m_state.empty() || object.ActiveSelf()))
        object.SetActive(PickSample(note->m_seen, first + note->m_index) == "1");
    // Children come before the object's own sample, so the rows and cells that the sample adds are
    // not filled a second time with the wrong index.
    for (SceneObject* child : object.Children())
        Fill(*child, first, state);
    if (!note || note->m_sample.empty())
        return;
    const std::string sample = PickSample(note->m_sample, first + note->m_index);
    // The first match wins, so an object with both a label and a sprite takes its sample as text.
    // A cell must not lead back to its own layout, or the filling would repeat without end.
    if (object.Get<UIGrid>() || object.Get<UITable>() || object.Get<UIWrapContentHelper>())
        FillList(object, sample, state);
    else if (UILabel* label = object.Get<UILabel>())
        label->SetText(Replace(Localization::Get(sample), "\\n", "\n"));
    else if (UIInput* input = object.Get<UIInput>())
        input->SetValue(Localization::Get(sample));
    else if (UIDropDown* dropDown = object.Get<UIDropDown>())
        dropDown->SetChoices({sample});
    else if (UISlider* slider = object.Get<UISlider>())
        slider->Set(ParseOrZero<float>(sample));
    else if (UISprite* sprite = object.Get<UISprite>())
        sprite->SetSprite(sample);
    else if (object.Get<UITexture>())
        ShowPicture(object, sample);
    else if (m_layouts.contains(sample)) // the code puts a cell here
        Fill(AddChild(object, Template(Prepared(Expand(m_layouts[sample]), true))), first + note->m_index, state);
}

/// The sample is a count, for copies of the pattern beside the list, or a cell's name and a count.
void Gallery::FillList(SceneObject& list, const std::string& sample, const std::string& state)
{
    const std::vector<std::string_view> words = Split(sample, " ");
    // The count is the last word in both forms: "6" makes six copies of the next sibling, and
    // "ShopCell 12" makes twelve of that layout. A count of 500 becomes 200.
    const int count = std::clamp(ParseOrZero<int>(words.back()), 0, 200);
    const std::string cell(words.front());
    const SceneObject* parent = list.Parent();
    const int next = list.SiblingIndex() + 1;
    if (words.size() > 1 ? !m_layouts.contains(cell) : next >= parent->ChildCount())
        return m_checks.Add(list, Format("has neither a pattern nor a cell for its sample '{0}'", sample));
    // The pattern stands after the list, and Fill goes through siblings in order, so it is taken
    // here before it gets samples of its own.
    const Shared<const Template> row = words.size() > 1
                                           ? std::make_shared<const Template>(Prepared(Expand(m_layouts[cell]), true))
                                           : Template::Of(parent->ChildAt(next));
    // Each prepared object starts maxColumns samples after the one before: with 3 columns they
    // start at 0, 3 and 6. The list then positions itself, so the grid and table code below is
    // skipped.
    if (UIWrapContentHelper* recycled = list.Get<UIWrapContentHelper>()) {
        int place = 0;
        for (SceneObject* made : recycled->PrepareCell(*row))
            Fill(*made, recycled->maxColumns * place++, state);
        recycled->SetItemRange(count);
        return recycled->ResetPanelAndClildPos();
    }
    for (int i = 0; i < count; ++i) {
        SceneObject& copy = AddChild(list, *row);
        // The copy is switched on before Fill, which can still hide it by its state or by m_seen.
        copy.SetActive(true);
        Fill(copy, i, state);
    }
    RunFrames(1); // rows that hug their text take their size
    if (UIGrid* grid = list.Get<UIGrid>())
        grid->Reposition();
    else
        list.Get<UITable>()->Reposition();
}

void Gallery::ShowPicture(SceneObject& object, const std::string& name)
{
    UITexture& picture = *object.Get<UITexture>();
    const bool isDancer = name == "dancer";
    // The first file that exists wins. For "icons@gold" in English these are the samples folder,
    // then english/icons/gold as .png and .jpg in each folder, then icons/gold. A picture for the
    // language in a later folder thus wins over a neutral one in an earlier folder.
    std::vector<std::string> files{Format("{0}/{1}.png", m_options.m_samples, isDancer ? "💃" : Replace(name, "emoji@", ""))};
    for (const std::string& language : {ToLower(Localization::Language()) + "/", std::string()}) // as ImageAssetItem does
        for (const std::string& folder : m_options.m_folders)
            for (const char* ending : {".png", ".jpg"})
                files.push_back(folder + "/" + language + Replace(name, "@", "/") + ending);
    const auto file = std::ranges::find_if(files, Files::Exists);
    picture.SetTexture(file == files.end() ? Assets::Builtin<Texture>(name) : DecodePicture(Files::Read(*file).value_or("")));
    // The shorter side sets both, so a texture of 300 by 500 becomes 300 by 300.
    if (isDancer)
        picture.SetSize(std::min(picture.m_width, picture.m_height), std::min(picture.m_width, picture.m_height));
    if (!picture.MainTexture() && !name.empty())
        m_checks.Add(object, Format("shows the unknown picture '{0}'", name));
}

} // namespace World
