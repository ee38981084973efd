/*
 * Fills two grids with cells made from the card table and passes choices, drags and the name on to
 * a handler. Showing the window selects a card by the same path as a click, so the cells and the
 * handler agree from the start. That choice is kept in m_selectedCard, from which ModelIndex and
 * SexType answer. Without a handler a choice still shows in the cells but goes no further.
 */
#include "client/app/role/UI_QVNewCreateRoleWnd.h"

#include "client/app/role/Director_CreateRole.h"
#include "client/config/SexType.h"
#include "client/config/player/ProfileTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

using Quovella::Director_CreateRole;

WINDOW(UI_QVNewCreateRoleWnd, ui_qv_create_role, ui_create_role)

namespace {

constexpr Vec3 kSelectedScale{1.2f, 1.2f, 1};

void ShowSprite(const SceneObject& cell, std::string_view child, std::string_view sprite)
{
    // A cell without this child, or a child without a sprite, is left as it is.
    const SceneObject* place = cell.Child(child);
    if (UISprite* shown = place ? place->Get<UISprite>() : nullptr)
        shown->SetSprite(sprite);
}

} // namespace

UI_QVNewCreateRoleWnd::IHandler* UI_QVNewCreateRoleWnd::Handler() const { return m_handler; }
void UI_QVNewCreateRoleWnd::SetHandler(IHandler* handler) { m_handler = handler; }
u32 UI_QVNewCreateRoleWnd::ModelIndex() const { return Director_CreateRole::GetModelIndex(m_selectedCard); }
u8 UI_QVNewCreateRoleWnd::SexType() const { return Director_CreateRole::GetSexType(m_selectedCard); }

const std::vector<Item_t_america_create_role_clothes>& UI_QVNewCreateRoleWnd::ConfigCards() const
{
    return Config_t_america_create_role_clothes::Singleton().Array;
}

void UI_QVNewCreateRoleWnd::InitWndOnStart()
{
    QVNormalWnd::InitWndOnStart();
    OnClick(*m_btnOK, {this, &UI_QVNewCreateRoleWnd::OnClickOK});
    OnClick(*m_btnRandomName, {this, &UI_QVNewCreateRoleWnd::OnClickRandomBtn});
    UIEventListener::Get(*m_btnBg).m_onDrag.Set({this, &UI_QVNewCreateRoleWnd::OnDragBg});
    // Submitting the name field also counts as OK, once OnNameChange finds the name short enough.
    m_inputName->m_onSubmit.Set({this, &UI_QVNewCreateRoleWnd::OnNameChange});
}

void UI_QVNewCreateRoleWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    m_selectedCard = GetFirstFemaleCard();
    // The cells must exist before OnSelectCard, which marks the chosen one among them.
    ResetCards();
    OnSelectCard(m_selectedCard);
    RandomPlayerName();
}

Row<Item_t_america_create_role_clothes> UI_QVNewCreateRoleWnd::GetFirstFemaleCard() const
{
    const auto girl =
        std::ranges::find(ConfigCards(), 1, [](const auto& card) { return Director_CreateRole::GetSexType(&card); });
    // If no card is female, the first row is taken. An empty table makes at(0) throw, so the
    // config needs at least one card.
    return girl != ConfigCards().end() ? &*girl : &ConfigCards().at(0);
}

void UI_QVNewCreateRoleWnd::ResetCards()
{
    for (const Item_t_america_create_role_clothes& card : ConfigCards())
        ResetCard(&card);
    // The grids are laid out once, after all cells have been added.
    m_gridMale->Reposition();
    m_gridFemale->Reposition();
}

void UI_QVNewCreateRoleWnd::ResetCard(Card card)
{
    SceneObject& grid = (card->f_Gender != Sex_Type::Boy ? m_gridFemale : m_gridMale)->Object();
    const std::string name = std::to_string(card->f_IndexesId);
    // The card's id is the cell's name: card 12 looks for a child "12". When the window is shown
    // again, the cell is found and used again instead of being added twice.
    SceneObject* cell = grid.Child(name);
    if (!cell) {
        cell = &AddChild(grid, *m_template);
        cell->SetName(name);
        cell->SetActive(true);
    }
    ShowSprite(*cell, "Icon", card->f_IconName);
    if (SceneObject* icon = cell->Child("Icon"))
        OnClick(*icon, m_life([this, card] { OnSelectCard(card); }));
}

void UI_QVNewCreateRoleWnd::OnSelectCard(Card card)
{
    m_selectedCard = card;
    // The cells are marked before the handler is told, so the mark does not depend on what the
    // handler does.
    ResetSelectState();
    if (m_handler)
        m_handler->OnSelectCard(card);
}

void UI_QVNewCreateRoleWnd::ResetSelectState()
{
    for (const UIGrid* grid : {&*m_gridMale, &*m_gridFemale})
        for (SceneObject* cell : grid->Object().Children())
            ResetSelectState_Card(*cell);
}

void UI_QVNewCreateRoleWnd::ResetSelectState_Card(SceneObject& cell)
{
    // Cells are matched by name. With card 12 selected, cell "12" gets bg2 and a scale of 1.2, and
    // the others go back to bg1 and 1. Without a selection no cell is marked.
    const bool isSelected = m_selectedCard && cell.Name() == std::to_string(m_selectedCard->f_IndexesId);
    ShowSprite(cell, "bg", isSelected ? "bg2" : "bg1");
    cell.SetLocalScale(isSelected ? kSelectedScale : Vec3(1));
}

void UI_QVNewCreateRoleWnd::OnClickOK()
{
    if (m_handler)
        m_handler->OnClickCreateRole(m_inputName->Value());
}

void UI_QVNewCreateRoleWnd::OnDragBg(SceneObject* object, const Vec2& delta)
{
    (void)object;
    if (m_handler)
        m_handler->OnDragBg(delta);
}

void UI_QVNewCreateRoleWnd::OnNameChange()
{
    // If the limit cuts a name of ten letters to eight, the eight are written back and nothing is
    // sent. The next submit finds the name unchanged and goes on as OK.
    const std::string name = CommonFunc::GetStringByLength(m_inputName->Value(), ClientPlayer::NickNameLengthLimit);
    if (name == m_inputName->Value())
        return OnClickOK();
    m_inputName->SetValue(name); // The player shall see what is left of it before the dancer bears it.
}

void UI_QVNewCreateRoleWnd::OnClickRandomBtn() { RandomPlayerName(); }
void UI_QVNewCreateRoleWnd::RandomPlayerName() { m_inputName->SetValue(Config_t_name::Singleton().GetRandomName()); }

} // namespace Modules::UI
