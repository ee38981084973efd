/*
 * Shows the duel with the witch on top of the arrow row window: the inherited row takes the arrows
 * for attacking, and two further rows take those for defence and healing. The base class learns of
 * the extra rows through CellCount and Rows, and passes key presses on through the overrides. Both
 * fighters share one helper for their hit points and one for the changes to them, and the small
 * refresh methods only choose the widgets.
 */
#pragma once
#include "client/dance/arrows/ArrowRowWnd.h"
#include "client/pets/catching/witch/AuditionWitchController.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/views/photos/PhotoSlot.h"

namespace Modules::UI {

/// The window of the duel with the witch: a row of arrows for each action, and both fighters' hit points.
class UI_DanceAuditionChallengeWitch : public ArrowRowWnd {
    WIDGETS(UICenterGrid, m_moreRows, 2); // For the defence and for healing. The first row attacks.
    WIDGET(UITexture, txSelfIcon);
    WIDGET(UITexture, txWitchIcon);
    WIDGET(UILabel, lblSelfName);
    WIDGET(UILabel, lblWitchName);
    WIDGET(UILabel, lblSelfHp);
    WIDGET(UILabel, lblWitchHp);
    WIDGET(SceneObject, ts_Self);
    WIDGET(SceneObject, ts_Witch);
    WIDGET(UISprite, sp_NextSkil);
    WIDGET(UILabel, lbl_SelfChangeHp);
    WIDGET(UILabel, lbl_WitchChangeHp);

public:
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    static constexpr std::size_t kCellsPerRow = 10;

    // One row for the attack and two in m_moreRows, so 3 * 10 = 30 cells; whoever changes the
    // number of extra rows must change the factor too.
    std::size_t CellCount() const override { return 3 * kCellsPerRow; }
    std::vector<UICenterGrid*> Rows() const override;
    void OnDisplayArrows(AuditionWitchGroup& group, float beatTime);
    void OnDirectionKey(AuditionArrowsDirection direction) override;
    void OnBeatKey() override;
    // The cast is unchecked, so m_curGroup must be set and point to an AuditionWitchGroup whenever
    // this is called.
    AuditionWitchGroup& Group() const { return static_cast<AuditionWitchGroup&>(*m_curGroup); }

    void OnRefreshSelfHp(i32 hp, i32 maxHp) { ShowHp(*lblSelfHp, *ts_Self, hp, maxHp); }
    void OnRefreshWitchHp(i32 hp, i32 maxHp) { ShowHp(*lblWitchHp, *ts_Witch, hp, maxHp); }
    static void ShowHp(UILabel& label, SceneObject& bar, i32 hp, i32 maxHp);
    // The number tells ShowChange whose change it is: 0 for the player, 1 for the witch.
    void OnShowSelfChangeHp(i32 hp, bool isCritical) { ShowChange(*lbl_SelfChangeHp, 0, hp, isCritical); }
    void OnShowWitchChangeHp(i32 hp, bool isCritical) { ShowChange(*lbl_WitchChangeHp, 1, hp, isCritical); }
    void ShowChange(UILabel& label, std::size_t dancer, i32 hp, bool isCritical);
    void OnChangeWitchNextSkillType(eChallengeWitchAttType type);

    PhotoSlot m_selfPhoto;
    ImageSlot m_witchIconAsset;
};

} // namespace Modules::UI
