/*
 * Fills a player's head in one Reset call: two slots load the photo and the frame into their
 * textures, while name and level are written just where the layout has labels for them.
 */
#include "client/views/person/UI_PlayerHead.h"

#include "client/role/bag/ItemCommonDef.h"
#include "client/views/goods/ItemPictures.h"

COMPONENT(UI_PlayerHead)

void UI_PlayerHead::Reset(u32 roleId, Sex_Type sex, std::string_view name, int level, u32 headFrameID)
{
    m_iconAsset.ShowHead(*m_texIcon, roleId, sex);
    if (m_labelName)
        m_labelName->SetText("[b]" + PlainText(name) + "[-]");
    if (m_labelLevel)
        m_labelLevel->SetText(std::to_string(level));
    const std::string_view frame = ItemCommonDef::GetPlayerFrameName(headFrameID);
    m_headFrameAsset.Show(*m_txHeadFrame, ItemPicture(frame));
    // The scale is set on each call, because a reused head may still have the 1.2 of an earlier
    // frame.
    m_txHeadFrame->Object().SetLocalScale(Vec3(frame == ItemCommonDef::DefaultPlayerFrame ? 1 : 1.2f));
}

void UI_PlayerHead::ClearRoleIcon()
{
    m_iconAsset.Clear();
    m_headFrameAsset.Clear();
}
