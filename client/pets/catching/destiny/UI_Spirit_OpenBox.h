#pragma once
#include "client/config/SystemConfigTable.h"
#include "client/pets/catching/PaidTry.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace GMClient {
struct GameMsg_S2C_Sprite_DestinyOpenBoxRes;
}

namespace Modules::UI {

/// The boxes to which the wheel of destiny leads. The first one is free. The game ends with a spirit's chip or with the last box.
class UI_Spirit_OpenBox : public Component {
    WIDGET(UITexture, txBG);
    WIDGET(UITexture, txFigure);
    WIDGET(UITexture, txLight);
    WIDGET(UITexture, txFont);
    WIDGETS(UITexture, txBoxs, 6);
    WIDGET(UILabel, lblLeftCountTips);
    WIDGET(UISprite, spCurrency);

public:
    void Awake() override;
    void OnEnable() override;
    void OnShow(Callback<> onEnd); // The callback runs when the game is over.
    void OnHideWnd();

protected:
    struct Look {
        std::string_view m_figure, m_title;
        u32 m_countSetting;
        SundryType m_price;
    };
    explicit UI_Spirit_OpenBox(const Look& look) : m_look(look) {}

private:
    void OnClickBox(int box);
    void OnOpenBoxRes(const GameMsg_S2C_Sprite_DestinyOpenBoxRes& res);
    void OnCloseRewardWnd();

    const Look m_look;
    std::array<ImageSlot, 4> m_pictures;
    std::array<ImageSlot, 6> m_boxPictures;
    Callback<> m_onEnd;
    int m_openCount = 0, m_chooseIndex = 0;
    u8 m_leftCount = 0;
    bool m_isDropChips = false;
};

/// The boxes of an angel, which open at once.
class UI_Spirit_OpenAngleBox : public UI_Spirit_OpenBox {
public:
    UI_Spirit_OpenAngleBox()
        : UI_Spirit_OpenBox({"BG_Angle", "BG_AngleBoxFont", SystemSetting::kAngelBoxes, SundryType::AngelBoxPrice})
    {}
};

/// The boxes of a demon, whose witch has been beaten.
class UI_Spirit_OpenDemonBox : public UI_Spirit_OpenBox {
public:
    UI_Spirit_OpenDemonBox()
        : UI_Spirit_OpenBox({"BG_Demon", "BG_DemonBoxFont", SystemSetting::kDemonBoxes, SundryType::DemonBoxPrice})
    {}
};

} // namespace Modules::UI
