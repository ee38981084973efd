/*
 * Shows one player's head picture, frame and name at the screen position of the object that the
 * map placed for him. Initialize ties the marker to the map and that object, Reset fills in the
 * profile, and LateUpdate then keeps the position in step with the map's camera. A click hands the
 * profile to the quick action window.
 */
#include "client/social/nearby/LBSMapMarker.h"

#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/nearby/LBSMap.h"
#include "client/social/nearby/UI_LBSMapQuickActionWnd.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(LBSMapMarker)

void LBSMapMarker::Initialize(LBSMap& map, u32 roleid, SceneObject* posInMap)
{
    m_lbsMap = &map;
    m_roleId = roleid;
    m_posInMap = posInMap;
}

void LBSMapMarker::Start() { OnClick(Object(), {this, &LBSMapMarker::OnClickMarker}); }

void LBSMapMarker::Reset(const Shared<OtherPlayerInfo>& playerInfo)
{
    m_playerInfo = playerInfo;
    m_photo.ShowHead(*m_icon, m_roleId, playerInfo->RoleSex());
    m_icon->SetColor(Color(1));
    m_spriteFrame->SetSprite(playerInfo->RoleSex() == Sex_Type::Boy ? "LBSMarkerMale" : "LBSMarkerFemale");
    Object().SetName(Format("{0}_marker", m_roleId));
    const bool isSelf = m_roleId == ClientPlayer::Singleton().RoleID();
    m_labelName->SetText((isSelf ? "[ffd36b]" : "") + PlainText(playerInfo->Name()));
}

void LBSMapMarker::SetOrder(int order)
{
    // Each order takes two depths of its own, 1 and 2 for order 0 and 3 and 4 for order 1, so
    // overlapping markers do not mix their parts.
    m_icon->SetDepth(2 * order + 1);
    m_spriteFrame->SetDepth(2 * order + 2);
    m_labelName->SetDepth(2 * order + 2);
}

void LBSMapMarker::LateUpdate()
{
    Camera* const camera = m_lbsMap ? m_lbsMap->GetCamera() : nullptr;
    // The owner decides what happens to the marker, so nothing here touches it after the call.
    if (!m_posInMap || !camera)
        return RemoveMarker(this);
    const Vec3 place = GameHelper::TransformScreenPosToWidgetPos(camera->WorldToScreen(m_posInMap->Position()));
    if (place != Object().LocalPosition()) // A map at rest need not be drawn anew.
        Object().SetLocalPosition(place);
}

void LBSMapMarker::OnClickMarker()
{
    if (!m_playerInfo)
        return;
    // The window gets the icon's position in the space of the marker's parent.
    const Vec3 place = Ref(Object().Parent())->ToLocal(m_icon->Object().Position());
    UIManager::Open(UIFlag::ui_lbsmap_quick_action, {.data = UI_LBSMapQuickActionWnd::Content{place, m_playerInfo}});
}

} // namespace Modules::UI
