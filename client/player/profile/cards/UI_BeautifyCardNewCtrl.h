#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/player/profile/album/PhotoPanels.h"
#include "client/role/record/ClientBeautify.h"
#include "client/ui/bricks/EffectSlot.h"
#include "engine/ui/UISprite.h"

struct Item_t_beautify_card;
namespace Common {
class ImageAssetItem;
}

namespace Modules::UI {

/// The card around the figure of a profile: a picture behind it, an effect over it, and a sample chat bubble.
class UI_BeautifyCardNewCtrl : public Component {
    WIDGET(SceneObject, m_combination);
    WIDGET(UISprite, m_chatBg);

public:
    static constexpr std::string_view effectPath = "UI/BeautifulCard/", m_CombinationPath = "Beautify/combination";

    UI_BeautifyCardNewCtrl();
    ~UI_BeautifyCardNewCtrl() override;

    void Init(const ClientBeautify::Decorations& dic, PreviewHolder& figure);
    void SetCombination(Row<Item_t_beautify_card> card); // Null brings the photo back.
    void SetPhoto(Shared<const Texture> photo); // It lies behind the image of a combination.
    void SetChat(std::string_view name);
    void HideChat();

private:
    Ref<PreviewHolder> m_characterCtrl;
    std::string m_combinationName;
    Shared<const Texture> m_photo;
    Own<ImageAssetItem> m_combinationAsset;
    EffectSlot m_combinationEffectObj;
};

class UI_DecorateNewCtrl;

/// Lets the player put a photo behind the figure. It takes the place of a combination that would cover it.
class UI_BeautyPersonalBgCtrl : public PhotoSourcePanel {
public:
    void Init(UI_BeautifyCardNewCtrl& card, UI_DecorateNewCtrl& combinations);

private:
    void Pick(bool isCamera) override;
    void LoadStored();
    void OnTakePhotoOver(Shared<const Texture> picture);

    Ref<UI_BeautifyCardNewCtrl> m_card;
    Ref<UI_DecorateNewCtrl> m_combinations;
};

} // namespace Modules::UI
