#pragma once
#include "client/config/items/CostumeTables.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

/// The cards of outfits and bodies, the new dancer's name and the button that asks for the role. It decides nothing
/// itself: its handler does.
class UI_QVNewCreateRoleWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_btnRandomName);
    WIDGET(UIInput, m_inputName);
    WIDGET(SceneObject, m_btnOK);
    WIDGET(UIGrid, m_gridMale);
    WIDGET(UIGrid, m_gridFemale);
    WIDGET(SceneObject, m_template); // of a card's cell
    WIDGET(SceneObject, m_btnBg); // takes drags

public:
    using Card = Row<Item_t_america_create_role_clothes>;

    class IHandler {
    public:
        virtual ~IHandler() = default;
        virtual void OnClickCreateRole(const std::string& name) = 0;
        virtual void OnSelectCard(Card card) = 0;
        virtual void OnDragBg(const Vec2& delta) = 0;
    };

    IHandler* Handler() const;
    void SetHandler(IHandler* handler); // a handler that ends before the window must remove itself
    const std::vector<Item_t_america_create_role_clothes>& ConfigCards() const;
    u32 ModelIndex() const; // of the selected card
    u8 SexType() const;

    void InitWndOnStart() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    Card GetFirstFemaleCard() const;
    void ResetCards();
    void ResetCard(Card card);
    void OnSelectCard(Card card);
    void ResetSelectState();
    void ResetSelectState_Card(SceneObject& cell);
    void OnClickOK();
    void OnDragBg(SceneObject* object, const Vec2& delta);
    void OnNameChange();
    void OnClickRandomBtn();
    void RandomPlayerName();

    IHandler* m_handler = nullptr;
    Card m_selectedCard;
};

} // namespace Modules::UI
