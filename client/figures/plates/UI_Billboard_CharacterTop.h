#pragma once
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/plates/UI_Billboard.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

class UI_VIPIcon;

namespace Modules::UI {

/// What a name plate tells of a character.
struct CharacterTopParam {
    u32 roleID = 0;
    u8 sexType = 0;
    std::string name;
    u16 level = 0;
    u16 vipLevel = 0;
    bool isHideVIP = false;
    u32 danceGroupID = 0;
    std::string danceGroupName;
    u32 titleId = 0;
    u16 ringID = 0;
};

/// The plate over a character's head: name, dance group, title, VIP mark, wedding ring and the state in a waiting room.
class UI_Billboard_CharacterTop : public UI_Billboard {
    WIDGET(UILabel, lbl_Name);
    WIDGET(UILabel, lbl_Ready);
    WIDGET(UILabel, lbl_DanceName);
    WIDGET(SceneObject, obj_Title);
    WIDGET(UISprite, spr_TitleBg);
    WIDGET(UILabel, lbl_Title);

public:
    u32 RoleID = 0;

    void Show(const CharacterTopParam& param);
    void ShowDanceGroupName(const std::string& danceGroupName);
    void ShowTitle(const CharacterTopParam& param);
    /// Ring 0 hides the ring. In a waiting room it stands behind the state.
    void ShowRing(bool isWaitRoom, u32 ringId);
    void SwithOptimize(bool isOpen);
    void SetEffectTitleState(bool active); // Shows or hides a title that moves.
    void DestrotEffectTitleObj();
    void ClearEffectTitle(); // Takes the ring and the title away.
    /// A blessing game shows its own panel in place of the plate. Later calls only change the score.
    void ShowSelfPartyScore(u32 score, bool isShow, bool isTarget);
    void Hide() override;

    void ClearRoomState();
    void ShowRoomStateOwner();
    void ShowRoomStateReady();
    void ShowRoomStateBusy();
    void ShowRoomStateUnReady();
    void ShowRoomAudience();

private:
    void ShowRoomState(std::string_view key, std::string_view format, const Color& outline);
    void ShowVip(u16 vipLevel, bool hideVIP);
    void DestroyPartyGameAsset();
    void RingPos();

    Ref<UI_VIPIcon> m_vipIcon;
    EffectSlot m_ring;
    EffectSlot m_effectTitle;
    EffectSlot m_partyPanel;
    std::vector<Ref<SceneObject>> m_coveredByParty;
    u32 m_currentScore = 0;
    bool m_isWaitRoom = false;
    bool m_isShowCommonTitle = false;
};

} // namespace Modules::UI
