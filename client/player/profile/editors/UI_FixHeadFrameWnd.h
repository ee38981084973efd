#pragma once
#include "client/role/record/ClientDressup.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/photos/PhotoSlot.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// One frame, drawn around the player's own photo.
class UI_Cell_HeadFrame : public Component {
    WIDGET(UITexture, m_TxHead);
    WIDGET(UITexture, m_TxHeadFrame);
    WIDGET(UILabel, m_labelDes);
    WIDGET(SceneObject, m_UnLockTag);
    WIDGET(SceneObject, m_spriteLock);
    WIDGET(SceneObject, m_chosenMark);

public:
    void InitUI(const HeadFramData& data);
    void SetChosen(bool isChosen);

private:
    PhotoSlot m_photo;
    ImageSlot m_HeadFrameImage;
};

/// Lets the player choose the frame around the head icon.
class UI_FixHeadFrameWnd : public QVNormalWnd {
    WIDGET(SceneObject, BtnClose);
    WIDGET(SceneObject, m_BtnOk);
    WIDGET(SceneObject, m_Grid);
    WIDGET(SceneObject, m_Cell);

public:
    static void Create(const HeadFramData& worn);
    static HeadFramData WornFrame();

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void OnCellClick(int index);
    void MarkChoice();
    void Confirm();

    std::vector<HeadFramData> m_HeadFramData;
    CellList<UI_Cell_HeadFrame> m_headFrameList;
    u32 m_CurrSelectHeadFrame = 0; // The item id; 0 is the default frame.
};

} // namespace Modules::UI
