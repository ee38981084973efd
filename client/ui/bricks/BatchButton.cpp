#include "client/ui/bricks/BatchButton.h"

#include "client/ui/widgets/UIContinuousClick.h"

void BatchButton::Bind(SceneObject& button)
{
    m_click = &UIContinuousClick::Get(button);
    m_click->onClick.Set({this, &BatchButton::OnClicked});
    m_click->onHeld.Set({this, &BatchButton::OnHeld});
    m_onPiece.Set({this, &BatchButton::AddPiece});
}

void BatchButton::AddPiece()
{
    if (m_count < m_most)
        m_onCount(++m_count);
}

void BatchButton::OnClicked()
{
    const bool isTap = !m_click->IsPressed();
    m_onPiece();
    if (isTap)
        Send();
}

void BatchButton::OnHeld(bool isOnButton)
{
    if (isOnButton)
        Send();
    else if (std::exchange(m_count, 0) != 0)
        m_onCount(0);
}

void BatchButton::Send()
{
    m_click->EndOnPressed();
    m_onSend(std::exchange(m_count, 0));
}
