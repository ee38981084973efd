#pragma once
#include "client/core/time/DateTime.h"
#include "client/protocol/pets/BabyRecords.h"
#include "client/role/clock/Deadline.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

struct Item_t_baby_star;

namespace Modules::UI {

/// Looks after an unborn baby until the parents let it be born.
class UI_BabyEmbryoWnd : public QVFullScreenWnd {
    WIDGET(UIButton, m_buttonClose);
    WIDGET(UITexture, m_textureBg);

    WIDGET(SceneObject, m_nodeEmbryoing);
    WIDGET(UIButton, m_btnSpeedUp);
    WIDGET(UIButton, m_btnChangeSex);
    WIDGET(UILabel, m_labelCountDown);
    WIDGET(UILabel, m_labelRateBoy);
    WIDGET(UILabel, m_labelRateGirl);
    WIDGETS(UISprite, m_spriteRateCells, 10);
    WIDGET(BackAndForthWindow, m_transBar);

    WIDGET(SceneObject, m_nodeCanBorn);
    WIDGET(UILabel, m_labelStar);
    WIDGET(UISprite, m_spriteStar);
    WIDGET(UIButton, m_btnStarDetail);
    WIDGET(UIButton, m_btnBorn);

public:
    static void Create(u32 babyID);
    /// The star sign of a moment on the server's wall clock.
    static Row<Item_t_baby_star> GetBabyStar(const DateTime& time);
    /// The moment at which a baby is born, or can be.
    static DateTime BirthOf(const BabyInfo& baby);

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

    void ResetRateBar();

private:
    Shared<BabyInfo> Embryo() const; // Null once the server has removed it.
    void ResetWnd();
    void OnReady();
    void ResetStarName();
    void OnClickSpeedUp();
    void OnClickBorn();
    void OnBabyInfoChangeRes();

    u32 m_babyID = 0;
    ImageSlot m_imageAsset;
    Deadline m_countdown;
    bool m_isGrowing = false; // As the window shows it.
};

} // namespace Modules::UI
