/*
 * Collects pieces into a batch while a button is held and sends them on release. Presses and
 * clicks of the UIContinuousClick pass through m_onPress, m_onTap and m_onPiece, whose default
 * handlers are Press, Tap and AddPiece.
 */
#include "client/ui/bricks/BatchButton.h"

#include "client/ui/widgets/UIContinuousClick.h"
#include "engine/ui/UITouch.h"

void BatchButton::Bind(SceneObject& button, Pace pace)
{
    m_click = &UIContinuousClick::Get(button);
    if (pace == Pace::Pouring) {
        m_click->firstInterval = 0.8f;
        m_click->speedUp = 0.5f;
        m_click->minInterval = 0.02f;
    }
    m_click->onPress.Set(m_life([this](bool isDown) { m_onPress(&m_click->Object(), isDown); }));
    m_click->onClick.Set({this, &BatchButton::OnClicked});
    m_onPress.Set(m_life([this](SceneObject*, bool isDown) { Press(isDown); }));
    m_onTap.Set({this, &BatchButton::Tap});
    m_onPiece.Set({this, &BatchButton::AddPiece});
}

void BatchButton::SetMost(u32 pieces)
{
    m_most = pieces;
    m_count = std::min(m_count, pieces);
}

void BatchButton::Press(bool isDown)
{
    m_isHeld = isDown;
    const UITouch* touch = UITouches::Current(); // A script may let go without one.
    // Only a release after repeating, with the touch still on the object where it began, sends the
    // batch. Otherwise, a new press included, leftover pieces are dropped, and m_onCount reports 0
    // only if there were some.
    if (!isDown && m_click->IsRepeating() && (!touch || touch->m_current == touch->m_pressed))
        Send();
    else if (std::exchange(m_count, 0) != 0)
        m_onCount(0);
}

void BatchButton::OnClicked()
{
    if (!m_click->IsRepeating())
        m_onTap();
    else if (m_isHeld)
        m_onPiece();
}

void BatchButton::Tap()
{
    m_count = 0;
    m_onPiece();
    Send();
}

void BatchButton::AddPiece()
{
    if (m_count < m_most)
        m_onCount(++m_count);
}

void BatchButton::Send()
{
    m_click->EndOnPressed();
    // The count is zero before the listeners run, so Count gives 0 to them.
    m_onSend(std::exchange(m_count, 0));
}
