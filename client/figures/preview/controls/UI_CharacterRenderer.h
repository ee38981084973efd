#pragma once
#include "client/figures/preview/UIPlayer.h"
#include "client/ui/widgets/UI_BaseWidget.h"

namespace Modules::UI {

/// A texture widget that shows the default avatar of a sex in a list of items. It keeps the avatar of each sex.
class UI_CharacterRenderer : public UI_BaseWidget {
public:
    /// It throws if no model has the sex.
    void Show(u32 sex, std::vector<u32> clothes);
    bool IsBoy() const { return m_sex == 0; }
    NewPlayer::UIPlayer* TargetUIPLayer() const { return (IsBoy() ? m_uiBoy : m_uiGirl).Get(); }
    static u32 GetModelID(u32 sex);

    void OnDestroy() override;

private:
    void ShowModel();
    void LoadUIPlayer();

    u32 m_sex = 0;
    std::vector<u32> m_clothes;
    Ref<NewPlayer::UIPlayer> m_uiBoy, m_uiGirl;
    Lifetime m_loading;
};

} // namespace Modules::UI
