/*
 * Runs closing through the animation: Hide starts the shrinking, and the handler set on awake
 * closes the window once it ends. HideThen replaces that handler, so its action runs just after
 * the close.
 */
#include "client/pets/babies/bricks/BabyDialog.h"

#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

void BabyDialog::InitWndOnAwake()
{
    if (m_btnClose)
        engine::OnClick(*m_btnClose, {this, &BabyDialog::Hide});
    m_anim->SetOnHide({this, &BabyDialog::Close});
}

void BabyDialog::OnShowWnd(const UIWndData& wndData)
{
    m_anim->Object().SetLocalScale({0.1f, 0.1f, 1});
    QVNormalWnd::OnShowWnd(wndData);
}

void BabyDialog::Hide() { m_anim->Hide(); }

void BabyDialog::HideThen(Callback<> action)
{
    const auto end = [this, action = std::move(action)] {
        Close();
        action(); // The window lives until the end of the frame.
    };
    m_anim->SetOnHide(m_life(end));
    m_anim->Hide();
}

} // namespace Modules::UI
