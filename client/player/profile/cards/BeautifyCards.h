#pragma once
#include "client/config/ConfigTable.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/LanguageFollower.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

struct Item_t_vip;
namespace GMClient {
enum class EBeautifySetting : u8;
}

namespace Modules::UI {

/// One thing that a beautify setting can be set to: a VIP animation, a profile card or a chat bubble.
struct BeautifyOffer {
    EBeautifySetting m_setting{};
    u32 m_index = 0;
    std::string m_name; // The key of its text, as in the description.
    std::string m_iconFolder, m_icon, m_resource;
    Cell Item_t_vip::*m_vipList = nullptr; // The column of t_vip that lists what each level unlocks.
    bool m_isVipOnly = false;
    std::string m_description = {}, m_price = {};
    int m_previewGroup = 0; // One offer of each group can be previewed at a time.

    /// Returns the first VIP level that lists it, or null.
    Row<Item_t_vip> GetUnlockedVip() const;
    bool IsUnlocked() const;
    std::string LockText() const; // It is empty if the offer is for sale.
};

/// The cell of an offer. Being previewed and being in use are separate marks.
class BeautifyCard : public Component {
    WIDGET(UILabel, m_labelName);
    WIDGET(UITexture, m_textureIcon);
    WIDGET(SceneObject, m_objSelected);
    WIDGET(SceneObject, m_objLocked);
    WIDGET(UILabel, m_labelUnlockVIP);
    WIDGET(SceneObject, m_buttonUse);
    WIDGET(SceneObject, m_buttonStop);
    WIDGET(SceneObject, m_buyBtn);
    WIDGET(UISprite, m_priceSprite);
    WIDGET(UILabel, m_priceLabel);

public:
    struct Handlers {
        Callback<SceneObject*> m_onClick, m_onUse, m_onStop, m_onBuy;
    };

    void Init(const BeautifyOffer& offer, const Handlers& handlers);
    void Reset(const BeautifyOffer& offer, bool isSelected, bool isUsing);

private:
    ImageSlot m_asset;
};

/// Some layouts know it by this name.
class UI_VipCardWidget : public BeautifyCard {};

/// Lists offers and writes the player's choices into the pending settings, which the profile window sends.
class BeautifyCardList : public Component, public LanguageFollower {
public:
    void OnLanguageSwitched() override { ResetCardWidgets(); }
    void ResetCardWidgets();

protected:
    void AddCards(SceneObject& grid, SceneObject& pattern, const std::vector<BeautifyOffer>& offers);
    /// Previews what the pending setting names, or ends the group's preview.
    void PreviewPending(EBeautifySetting setting, int group = 0);
    /// Shows an offer on the avatar or its card. Null ends the group's preview.
    virtual void Preview(int group, const BeautifyOffer* offer) = 0;

private:
    struct Card {
        BeautifyOffer m_offer;
        Ref<BeautifyCard> m_cell;
    };

    bool IsSelected(std::size_t card) const;
    void Select(int group, std::optional<std::size_t> card);
    void OnCardClick(std::size_t card);
    void Use(std::size_t card, bool isUsed);
    void Buy(std::size_t card);
    void BuyDecorateResHandle(std::size_t card, u32 code);

    std::vector<Card> m_cards;
    std::vector<Own<CellList<BeautifyCard>>> m_lists;
    std::map<int, std::optional<std::size_t>> m_selected;
    Lifetime m_purchase;
};

} // namespace Modules::UI
