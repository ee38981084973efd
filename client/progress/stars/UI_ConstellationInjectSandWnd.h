#pragma once
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/BatchButton.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/RewardList.h"
#include "engine/ui/UIControls.h"

namespace GMClient {
struct GameMsg_S2C_StarSign_InjectSandRes;
}
namespace ClientData {
class ClientStarData;
}

namespace Modules::UI {

/// The player pours star sand into a star, a grain with each tap, or faster and faster while the button is held.
class UI_ConstellationInjectSandWnd : public QVNormalWnd {
    WIDGET(BackAndForthWindow, m_animWindow);
    WIDGET(SceneObject, m_btnClose);
    WIDGET(UITexture, m_blurredScreen);
    WIDGET(UILabel, m_labelStarName);
    WIDGET(UILabel, m_labelStock);
    WIDGET(UILabel, m_labelAmount);
    WIDGET(UISprite, m_starFill);
    WIDGET(UIButton, m_btnInject);
    WIDGET(RewardList, m_rewards);

public:
    struct Content {
        u32 StarID = 0;
        bool CanClick = false; // The star can take sand now.
    };
    static constexpr Event<u32> InjectStarSandFull{"InjectStarSandFull"}; // The star is lit and its reward was shown.

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    void ResetUIData() override; // The answer was lost with the old connection.

private:
    void InjectOneStar();
    void ShowBatch(u32 grains);
    void RefreshLabel();
    void Send(u32 grains);
    void OnInjectStarSandRes(const GameMsg_S2C_StarSign_InjectSandRes& reply);
    void OnRewardSeen();

    Content m_content;
    Shared<ClientStarData> m_StarData;
    BatchButton m_batch;
    u32 m_InjectStarCount = 0; // What is chosen and not yet sent.
    std::shared_ptr<Endable> m_sending; // The wait mask.
};

} // namespace Modules::UI
