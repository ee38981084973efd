#pragma once
#include "client/social/party/PartyTerms.h"
#include "client/social/party/bullets/BulletScreenExtend.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/PoolByKind.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/photos/PhotoSlot.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace GMClient {
struct GameMsg_S2C_NotifyPartyBulletScreen;
}

ENUM(BulletScreenType, i32, eLevel0, eLevel1, eLevel2, eLevel3)

/// One line. Free ones have level 0 and only show their text.
struct BulletScreenData {
    u32 senderID = 0;
    std::string senderName;
    u8 senderSex = 0;
    std::string ownerName1, ownerName2;
    std::string content;
    MallCurrencyType costType{};
    u32 cost = 0;
    bool isBirthday = false;
    Vec3 beginPos{0};
};

namespace Modules::UI {

class UI_Cell_BulletScreen : public Component {
    OPTIONAL_WIDGET(UITexture, txIcon);
    OPTIONAL_WIDGET(UILabel, lblName);
    WIDGET(UILabel, lblContent);
    OPTIONAL_WIDGET(UISprite, spCost);
    OPTIONAL_WIDGET(SceneObject, m_rainbow);
    WIDGET(SceneObject, endTrans);

public:
    BulletScreenType bsType{};
    float Speed = 1; // Units a second.
    SETTINGS(bsType, Speed)

    void OnShow(const BulletScreenData& data);
    Vec3 EndPos() const { return endTrans->Position(); }
    const Vec3& BeginPos() const { return m_beginPos; }

private:
    Vec3 m_beginPos{0};
    PhotoSlot m_photo;
    EffectSlot m_rainbowAsset;
};

/// Moves what the guests write across the screen. It is opened with a BulletScreenExtend.
class UI_Yacht_PartyBulletScreenWnd : public UIWndBase {
    WIDGETS(UI_Cell_BulletScreen, m_templates, 4); // One for each level.
    WIDGET(SceneObject, m_lines);
    WIDGET(SceneObject, beginPosRoot); // A line starts at one of its children.
    WIDGET(SceneObject, endPos);

public:
    void SetWndFlag() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    void Update() override;

    BulletScreenType GetCostType(MallCurrencyType type, u32 cost) const;

private:
    void ShowLine(const GameMsg_S2C_NotifyPartyBulletScreen& msg);
    Vec3 GetBeginPosition() const;

    BulletScreenExtend m_extend;
    std::vector<CurrencyItem> m_currencylist;
    PoolByKind m_dicPools;
    std::vector<Ref<UI_Cell_BulletScreen>> m_listButtle;
};

} // namespace Modules::UI
