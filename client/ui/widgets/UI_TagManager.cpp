/*
 * Binds tabs to pages and marks the chosen one. Awake finds each tab's cell and page by path,
 * names the unselected face after the tab's place and listens for its clicks; a click turns that
 * name back into an index. Callers count from 0 or 1, while m_TagArray is addressed from 0, so
 * indices are shifted by FirstIndex on the way in and out.
 */
#include "client/ui/widgets/UI_TagManager.h"

#include <algorithm>

#include "client/assets/AssetItems.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITexture.h"
#include "engine/ui/UITouch.h"

COMPONENT(UI_Tag_Cell)
COMPONENT(UI_TagManager)

// ---- UI_Tag_Cell

UI_Tag_Cell::UI_Tag_Cell() = default;
// Defined here because the header only declares the image type, and destroying an owned image
// needs its full definition.
UI_Tag_Cell::~UI_Tag_Cell() = default;

void UI_Tag_Cell::SetSelected(bool isSelected)
{
    m_Selected->SetActive(isSelected);
    m_Unselected->SetActive(!isSelected);
}

void UI_Tag_Cell::SetSelectedCountry(std::string_view countryName, std::string_view countryIcon)
{
    for (const SceneObject* face : {m_Selected.Get(), m_Unselected.Get()})
        for (const SceneObject* child : face->Children()) {
            if (UILabel* label = child->Get<UILabel>())
                label->SetText(Localization::Get(countryName));
            if (UISprite* sprite = child->Get<UISprite>(); sprite && child->Name() == "CountryIcon")
                sprite->SetSprite(countryIcon);
        }
}

void UI_Tag_Cell::CleanTheme(UITexture* texture)
{
    // Without an image of its own the cell leaves the texture as it is.
    if (!texture || !m_ThemeImage)
        return;
    m_ThemeImage.reset();
    texture->SetTexture(nullptr);
}

// ---- UI_TagManager

void UI_TagManager::Awake()
{
    for (std::size_t i = 0; i < m_TagArray.size(); ++i) {
        TagSet& tag = m_TagArray[i];
        if (!tag.m_Cell)
            if (const SceneObject* cell = Object().Child(tag.cellPath))
                tag.m_Cell = cell->Get<UI_Tag_Cell>();
        if (!tag.m_Panel && !tag.panelPath.empty())
            tag.m_Panel = Object().Child(tag.panelPath);
        // The other methods use m_Cell unchecked, so a missing cell ends Awake here. A missing
        // page is allowed.
        if (!tag.m_Cell)
            throw std::runtime_error(Format("'{0}' has no tab at '{1}'", Object().Path(), tag.cellPath));
        SceneObject& face = tag.m_Cell->Unselected();
        face.SetName(std::to_string(i));
        UIEventListener::Get(face).m_onClick.Add({this, &UI_TagManager::OnClickTag});
    }
    if (m_IsAwakeRun)
        SetSelectedIndex(m_InitIndex);
}

void UI_TagManager::SetSelectedIndex(int index)
{
    m_selectedIndex = index;
    // When callers count from 1, index 2 means place 1, and 0 falls back to the first tab. An
    // index past the end selects no tab. m_selectedIndex keeps the number as given.
    const int selected = std::max(index - FirstIndex(), 0);
    for (int i = 0; i < std::ssize(m_TagArray); ++i) {
        const TagSet& tag = m_TagArray[static_cast<std::size_t>(i)];
        tag.m_Cell->SetSelected(i == selected);
        if (m_IsShowPanel && tag.m_Panel)
            tag.m_Panel->SetActive(i == selected);
    }
    if (m_IsShowPanel && selected < std::ssize(m_TagArray)) // a later tab may have hidden it: pages can be shared
        if (SceneObject* page = m_TagArray[static_cast<std::size_t>(selected)].m_Panel.Get())
            page->SetActive(true);
}

void UI_TagManager::OnClickTag(SceneObject* go)
{
    const int index = ParseOrZero<int>(go->Name()) + FirstIndex();
    // Selecting comes first, so listeners already find the new index and page in place.
    SetSelectedIndex(index);
    onChooseHandle(index);
}

void UI_TagManager::SetTagStatus(int index, bool active)
{
    const int place = index - FirstIndex();
    if (place >= 0 && place < std::ssize(m_TagArray))
        m_TagArray[static_cast<std::size_t>(place)].m_Cell->SetIsShow(active);
}

// Changes the looks alone: m_selectedIndex and the pages stay as they were.
void UI_TagManager::SetAllUnSelected()
{
    for (const TagSet& tag : m_TagArray)
        tag.m_Cell->SetSelected(false);
}
