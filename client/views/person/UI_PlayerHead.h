#pragma once
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "client/views/photos/PhotoSlot.h"
#include "engine/ui/UILabel.h"

/// A player's photo in its frame, with name and level where the layout has them: <player-head id="m_head"/>.
class UI_PlayerHead : public UI_BaseWidget {
    WIDGET(UITexture, m_texIcon);
    WIDGET(UITexture, m_txHeadFrame);
    OPTIONAL_WIDGET(UILabel, m_labelName);
    OPTIONAL_WIDGET(UILabel, m_labelLevel);

public:
    UI_PlayerHead& Instantiate(SceneObject& parent) const { return *Copy<UI_PlayerHead>(parent); }
    void Reset(u32 roleId, Sex_Type sex, std::string_view name, int level, u32 headFrameID);
    void ClearRoleIcon();

private:
    PhotoSlot m_iconAsset;
    ImageSlot m_headFrameAsset;
};
