#pragma once
#include "client/protocol/pets/BabyRecords.h"
#include "client/role/bag/ItemKinds.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace GMClient {
struct GameMsg_S2C_BabyHandbookRewardRes;
} // namespace GMClient

namespace Modules::UI {

/// A kind of souvenir. It is covered until the babies have brought one home, and then has a reward.
class UI_Baby_HandbookItem : public Component {
    WIDGET(SceneObject, m_unlockImage);
    WIDGET(UITexture, m_handbookImage);
    WIDGET(UILabel, m_souvenirName);
    WIDGET(SceneObject, m_redPoint);

public:
    void Init(u32 itemId, EBabyHandbookState state);

private:
    void Refresh(EBabyHandbookState state);
    void OnClickSelf();
    void OnGetRewardSuc(const GameMsg_S2C_BabyHandbookRewardRes& reply);

    u32 m_itemId = 0;
    EBabyHandbookState m_state{};
    ImageSlot m_assetImage;
};

/// All souvenirs that journeys can bring.
class UI_BabyHandbookWnd : public QVFullScreenWnd {
    WIDGET(UIButton, m_backBtn);
    WIDGET(UITexture, m_bg);
    WIDGET(SceneObject, m_table);
    WIDGET(SceneObject, m_pattern);
    WIDGET(UILabel, m_foundCount);
    WIDGET(SceneObject, m_noHint);

public:
    static void Create();

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    CellList<UI_Baby_HandbookItem> m_souvenirs;
    ImageSlot m_assetImage;
};

} // namespace Modules::UI
