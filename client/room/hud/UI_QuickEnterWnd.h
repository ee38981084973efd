#pragma once
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/unlock/eFuncOpenKey.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// One shortcut from a room to another feature. It is locked until that feature opens.
class UI_RoomItemHandle : public Component {
    WIDGET(UISprite, itemBg);
    WIDGET(UILabel, lblName);

public:
    HandleType CurrentHandleType() const { return m_currHandleType; }
    void InitInfo(HandleType handleType);

    /// Returns the window to which the feature's own window leads back.
    static UIFlag GetPreUIID();
    static void QuitRoom();

private:
    void OnClickObj();
    static void OpenSpiritCultivateWnd();

    HandleType m_currHandleType = HandleType::None;
};

/// The menu of a room's shortcuts. It may be opened with a Vec3 by which it is shifted.
class UI_QuickEnterWnd : public QVNormalWnd, public ILittleRedPointable {
    WIDGET(SceneObject, itemGrid);
    WIDGET(SceneObject, prefabItem);
    WIDGET(SceneObject, root);
    WIDGET(SceneObject, bigBg);
    WIDGET(TweenScale, openRunner);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    void OnClickBg();

    CellList<UI_RoomItemHandle> m_listQuickEnter;
};

} // namespace Modules::UI
