#pragma once
#include "client/pets/babies/bricks/BabyDialog.h"
#include "client/pets/babies/bricks/BabyGoodsCell.h"
#include "client/ui/bricks/CellList.h"

namespace Modules::UI {

/// An item that shortens a lesson.
class UI_BabyStudyToolItem : public BabyGoodsCell {
public:
    void ResetSelf() override;
};

/// Shortens the lesson that the study window shows.
class UI_BabyStudyToolWnd : public BabyDialog {
    WIDGET(SceneObject, m_btnModel);
    WIDGET(SceneObject, m_objItem);
    WIDGET(SceneObject, m_grid);

public:
    static void Create(u32 babyID);

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void OnClickUse(UI_BabyStudyToolItem& item);

    u32 m_babyID = 0;
    CellList<UI_BabyStudyToolItem> m_tools;
};

} // namespace Modules::UI
