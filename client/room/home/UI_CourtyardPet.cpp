/*
 * Lets the player choose which owned spirits are shown in the yard. Two values steer the window:
 * the position being edited, set by Edit, and the skill type, set by the tabs. Refresh rebuilds
 * the icons and the list from the yard's record and the owned spirits. A click in the list only
 * broadcasts a wish; the yard asks the server, updates its record and sends the event that runs
 * Refresh again, so the display follows the server and not the click.
 */
#include "client/config/pets/SpiritTables.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/role/spirits/ClientSpiritData.h"
#include "client/room/home/CourtyardRooms.h"
#include "client/room/home/HomeEvents.h"
#include "client/ui/animation/SlidingPanel.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

namespace {

void ShowSpiritIcon(ImageSlot& slot, UITexture& widget, u32 spiritId)
{
    // The number 0 and a number missing from the table both clear the slot, so an emptied position
    // does not keep its former icon.
    if (const Row<Item_t_spirit> row = spiritId != 0 ? Config_t_spirit::Singleton().GetConfigById(spiritId) : nullptr)
        slot.Show(widget, New<ImageAssetItem>(TextureFolders::Str_ItemIconFolderName, row->f_SpiritResources));
    else
        slot.Clear();
}

} // namespace

/// A spirit in the list, with the button that places it or takes it away.
class SpiritItemCtrl : public Component {
    WIDGET(UISprite, ItemBg);
    WIDGET(UILabel, NameLbl);
    WIDGET(UITexture, IconTex);
    WIDGET(UIButton, Cur);
    WIDGET(UILabel, CurLabel);

public:
    void InitUI(const ClientSpiritData& spirit, bool isShown, Callback<SceneObject*> onClick);

private:
    ImageSlot m_icon;
};
COMPONENT(SpiritItemCtrl)

void SpiritItemCtrl::InitUI(const ClientSpiritData& spirit, bool isShown, Callback<SceneObject*> onClick)
{
    // One flag decides the background and the caption together: a shown spirit offers to be taken
    // away, any other to be placed.
    ItemBg->SetSprite(isShown ? "card_on" : "card");
    NameLbl->SetText(PlainText(spirit.SpiritName()));
    ShowSpiritIcon(m_icon, *IconTex, spirit.configData->f_SpiritID);
    CurLabel->SetKey(isShown ? "取消" : "放置");
    Cur->OnClick(std::move(onClick));
}

/// Chooses the spirits that are shown at the yard's two positions.
class UI_CourtyardPet : public QVNormalWnd {
    WIDGET(UIButton, m_btnClose);
    WIDGET(BackAndForthWindow, TweenPos);
    WIDGET(UI_TagManager, TagManager);
    WIDGET(UIGrid, m_grid);
    WIDGET(SceneObject, m_pattern);
    WIDGET(SceneObject, m_empty);
    WIDGET(UIButton, BGButton);
    WIDGETS(UIButton, m_positions, 2);
    WIDGETS(SceneObject, m_marks, 2);
    WIDGETS(UITexture, m_icons, 2);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    // Without a position this slides the panel away but keeps the last m_spritePos.
    void Edit(std::optional<u8> position);
    void Refresh();
    std::vector<Shared<ClientSpiritData>> SpiritsOfTab() const;

    u8 m_spritePos = 0; // The position that is being edited.
    int m_skillType = 0;
    CellList<SpiritItemCtrl> m_cells;
    std::array<ImageSlot, 2> m_iconSlots;
};
WINDOW(UI_CourtyardPet, ui_courtyard_pet, ui_courtyard)

void UI_CourtyardPet::InitWndOnAwake()
{
    m_btnClose->OnClick({this, &UI_CourtyardPet::Close});
    BGButton->OnClick(m_life([this] { Edit({}); }));
    for (int i = 0; i < m_positions.size(); ++i)
        m_positions[i].OnClick(m_life([this, i] { Edit(static_cast<u8>(i)); }));
    TagManager->onChooseHandle.Set(m_life([this](int number) {
        // The tabs' numbers are one above the skill types, so number 1 selects type 0.
        m_skillType = number - 1;
        Refresh();
    }));
    m_cells.Make(m_grid->Object(), *m_pattern);
}

void UI_CourtyardPet::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::ChangeHomeSpriteShowRes, {m_shown, this, &UI_CourtyardPet::Refresh});
}

void UI_CourtyardPet::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    TagManager->SetSelectedIndex(0);
    // The window starts with the first position in edit and the panel out.
    Edit(0);
    Refresh();
}

void UI_CourtyardPet::Edit(std::optional<u8> position)
{
    m_spritePos = position.value_or(m_spritePos);
    SlidePanel(*TweenPos, position.has_value());
    for (int mark = 0; mark < m_marks.size(); ++mark)
        m_marks[mark].SetActive(position == mark);
}

std::vector<Shared<ClientSpiritData>> UI_CourtyardPet::SpiritsOfTab() const
{
    // The map keeps one spirit of each kind, the first found, and sorts the kinds by number.
    // Owning kinds 8, 3 and 8 gives two cells, 3 and then 8.
    std::map<u32, Shared<ClientSpiritData>> byKind;
    for (const Shared<ClientSpiritData>& spirit : ClientSpirit::Singleton().GetAllOwnedSpiritList()) {
        const Item_t_spirit& row = *spirit->configData;
        // A spirit without a skill type belongs to type 0 alone. Otherwise the type's number is
        // searched for in the text, so a field of "2" appears under type 2, which is tab number 3.
        const bool isOfTab =
            row.f_SkillType.empty() ? m_skillType == 0 : row.f_SkillType.find(std::to_string(m_skillType)) != std::string::npos;
        if (isOfTab)
            byKind.try_emplace(row.f_SpiritID, spirit);
    }
    std::vector<Shared<ClientSpiritData>> spirits;
    for (const auto& [kind, spirit] : byKind)
        spirits.push_back(spirit);
    return spirits;
}

void UI_CourtyardPet::Refresh()
{
    const Room::CourtyardExternalRoom* yard = Room::CourtyardExternalRoom::Current();
    if (!yard || !yard->Home())
        return;
    // This turns the record round, from spirit to position. If a spirit stands at two positions,
    // the first one found counts.
    std::map<u32, u8> positionOf;
    for (const auto& [position, spiritId] : yard->Home()->m_mapShowSpriteType) {
        positionOf.try_emplace(spiritId, position);
        // The record may hold positions beyond the two that have icons here, and those are
        // skipped.
        if (position < m_icons.size())
            ShowSpiritIcon(m_iconSlots.at(position), m_icons[position], spiritId);
    }
    const std::vector<Shared<ClientSpiritData>> spirits = SpiritsOfTab();
    m_empty->SetActive(spirits.empty());
    m_cells.Show(spirits.size(), [&](SpiritItemCtrl& cell, int index) {
        const u32 kind = spirits.at(index)->configData->f_SpiritID;
        const auto shown = positionOf.find(kind);
        const bool isShown = shown != positionOf.end();
        cell.InitUI(*spirits.at(index), isShown, m_life([this, kind, isShown, position = isShown ? shown->second : u8{}] {
            // A shown spirit is removed from its own position, whichever is being edited; another
            // goes to the edited one. With position 0 in edit, clicking spirit 7 shown at 1 sends
            // (1, 0), and clicking unplaced spirit 9 sends (0, 9). The edited position is read at
            // the click, so switching positions needs no rebuilt list.
            Messenger::Broadcast(MessengerEventDef::ChangeHomeSpriteShow, isShown ? position : m_spritePos, isShown ? 0 : kind);
        }));
    });
}

} // namespace Modules::UI
