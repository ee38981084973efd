#pragma once
#include "client/core/events/Messenger.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

struct Item_t_newsflash;

namespace Modules::UI {

/// The tab of one piece of news.
class NewFlashTagItem : public Component {
    WIDGET(UILabel, tagNameLblT);
    WIDGET(UILabel, tagNameLblF);
    WIDGET(SceneObject, tagT); // The look of the chosen tab.
    WIDGET(SceneObject, tagF);

public:
    void Init(const Row<Item_t_newsflash>& news);
    void SetItemStatus(bool isSelected);

    Row<Item_t_newsflash> CurrCfg;
};

/// The news that greets a player on the first entry to the city. A check box silences it for the rest of the day.
class UI_NewFlashWnd : public QVNormalWnd {
    WIDGET(SceneObject, closeBtn);
    WIDGET(UIToggle, checkBox);
    WIDGET(SceneObject, tagGrid);
    WIDGET(SceneObject, m_tagPattern);
    WIDGET(UITexture, texture);
    WIDGET(SceneObject, blueGoBtn);
    WIDGET(SceneObject, openURLBtn);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

    /// What follows a greeting that has been closed: the offer for the first top-up, then the discount.
    static void CheckCloseJump(UIFlag closed);

private:
    void RefreshRightInfo(const Row<Item_t_newsflash>& news);

    Row<Item_t_newsflash> m_currConfig;
    CellList<NewFlashTagItem> m_allTags;
    ImageSlot m_picture;
};

} // namespace Modules::UI

namespace MessengerEventDef {

inline constexpr Event<Row<Item_t_newsflash>> RefrehNewFlashRightInfo{"RefrehNewFlashRightInfo"};

} // namespace MessengerEventDef
