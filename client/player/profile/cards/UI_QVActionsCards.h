#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/room/hud/cards/ActionCardData.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/widgets/UI_TagManager.h"

namespace GMClient {
enum class EBeautifySetting : u8;
}

namespace Modules::UI {

class UI_QVActionCardWidget;

/// The eight animation slots, whose cards replace the avatar's usual clips. A slot's setting holds the number of a card,
/// counted from 1 among those that fit the player's sex.
class UI_QVActionsCards : public Component {
    WIDGET(UI_TagManager, m_slotTabs);
    WIDGET(SceneObject, m_slotGrid);
    WIDGET(SceneObject, m_slotTemplate);
    WIDGET(SceneObject, m_noCards);

public:
    // These two log an error and return None for anything but a slot.
    static EBeautifySetting ParseBeautifyType(eActionCardType cardType);
    static eActionCardType ParseActionCardType(EBeautifySetting beautySetting);
    static bool IsTheRightCard(const Item_t_animation_card& configCard, eActionCardType cardType, Sex_Type sex);
    /// Returns the clip of a card's number, or an empty text.
    static std::string GetAnimOfCard(EBeautifySetting beautySetting, int index, Sex_Type sex);

    void Init(PreviewHolder& player);
    void Awake() override;
    void OnEnable() override;
    void Update() override;
    void OnDisable() override;

private:
    void OnChooseTag(int index);
    void OnClickAnimCard(UI_QVActionCardWidget* card);
    void UseAnim(UI_QVActionCardWidget* card);
    void StopAnim(UI_QVActionCardWidget* card);
    void SetSlot(UI_QVActionCardWidget& card, int number);
    void OnSelectCard(const UI_QVActionCardWidget* target);
    void ResetAllCards();
    int PendingNumber() const;

    Ref<PreviewHolder> m_uiPlayer;
    CellList<UI_QVActionCardWidget> m_cells;
    eActionCardType m_slot = eActionCardType::StandAnim;
    int m_selectedNumber = 0; // The card that is being previewed; 0 is none.
};

} // namespace Modules::UI
