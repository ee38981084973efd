#pragma once
#include "client/assets/CommonTemplate.h"
#include "client/config/TableText.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

struct Item_t_spirit_hatch;
namespace ClientData {
class ClientItemData;
}
namespace engine {
class UIDragScrollView;
class UIScrollView;
} // namespace engine

/// An item's icon with its count, name and duration. A tap opens the item's details.
/// A layout embeds one with <goods id="m_goods" size="96"/>; code makes one with Create.
class GoodsItemCtrl : public Component {
    WIDGET(SceneObject, commonGoodNode);
    WIDGET(UISprite, m_defaultBg);
    WIDGET(SceneObject, m_goodBg);
    WIDGET(UITexture, m_itemTexture);
    WIDGET(UILabel, m_countLabel);
    WIDGET(UILabel, m_dayLabel);
    WIDGET(SceneObject, m_receivedSpirit);
    WIDGET(SceneObject, m_bingoNumberNode);
    WIDGET(UILabel, m_bingoNumberLabel);
    OPTIONAL_WIDGET(SceneObject, m_newSpirit);
    OPTIONAL_WIDGET(SceneObject, m_nameObj);
    OPTIONAL_WIDGET(UILabel, m_nameLabel);
    OPTIONAL_WIDGET(SceneObject, tagFlight);

public:
    static constexpr float minScale = 0.8f, mainGoodsScale = 0.6f, randomTaskGoodsScale = 1.18f;

    static void LoadTemplate() { CommonTemplate::Load(kTemplate); }
    static Shared<const engine::Template> Template() { return CommonTemplate::Get(kTemplate); }
    static GoodsItemCtrl& Create(SceneObject& parent);

    // Each of these activates the icon. An item that the tables lack is logged and hides it.
    void Show(const Shared<ClientItemData>& data, bool isReceived = false, bool isShowName = false, bool isShowCount = true);
    void Show(const TableText::RewardItem& reward, bool isReceived = false, bool isShowName = false, bool isShowCount = true);
    void Show(const RewardItemElem& reward, bool isReceived = false, bool isShowName = false, bool isShowCount = true);
    void Show(const Item_t_spirit_hatch& row, bool isReceived = false, bool isShowName = false, bool isShowCount = true);
    void Hide();
    void HideAmounts(); // Hides the count and the duration until the next Show.
    void ClearIcon() { m_imageAsset.Clear(); }

    void SetScale(float scale) { Object().SetLocalScale(Vec3(scale)); }
    void AddScrollView(UIScrollView& view);
    /// Replaces the background that shows the item's grade. A null atlas keeps the present one.
    void ChangeBG(Shared<const SpriteAtlas> atlas, std::string_view spriteName);

    UILabel& CountLabel() const { return *m_countLabel; }
    SceneObject& DefaultBG() const { return m_defaultBg->Object(); }
    SceneObject& GoodBG() const { return *m_goodBg; }
    UIDragScrollView& dragScrollView() const;
    const Shared<ClientItemData>& ItemData() const { return m_itemData; } // It is null for a spirit.

    /// Whether the item bears the flight tag for this player.
    static bool IsFlightItem(u32 itemID);

private:
    struct Look {
        std::string m_name;
        std::string_view m_picture;
        u32 m_count = 1;
        u16 m_grade = 0;
        bool m_isRare = false;
    };
    static constexpr std::string_view kTemplate = "ui_goods_item";

    void Init(const Look& look, bool isReceived, bool isShowName, bool isShowCount);
    void ShowRareEffect(bool isRare);
    void ShowTime();
    void OnClickShowItemInfo();

    Shared<ClientItemData> m_itemData;
    ImageSlot m_imageAsset;
    EffectSlot m_effect;
    bool m_hasOwnBackground = false;
};
