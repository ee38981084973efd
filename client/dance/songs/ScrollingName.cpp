#include "client/dance/songs/ScrollingName.h"

#include "engine/ui/UIPanel.h"
#include "engine/ui/UITweens.h"

namespace {
constexpr float kNameRestX = -80, kNameStartX = 86, kNameSpeed = 86.8f; // The speed is in pixels per second.
} // namespace

COMPONENT(ScrollingName)

void ScrollingName::SetText(std::string_view text) { m_SongNameLbl->SetText(text); }
bool ScrollingName::IsCutOff() const { return m_SongNameLbl->PrintedSize().x > scrollViewSize_X; }

void ScrollingName::SetScrolling(bool isScrolling)
{
    TweenPosition& tween = m_SongNameLbl->Object().Need<TweenPosition>();
    if (!isScrolling) {
        tween.SetEnabled(false);
        return m_SongNameLbl->Object().SetLocalPosition({kNameRestX, 0, 0});
    }
    const float way = m_SongNameLbl->PrintedSize().x + scrollViewSize_X;
    tween.m_from = {kNameStartX, 0, 0};
    tween.m_to = {kNameStartX - way, 0, 0};
    tween.m_duration = way / kNameSpeed;
    tween.ResetToBeginning();
    tween.PlayForward();
}

// A list makes its cells after the window's panels got their depths, so the strip's panel follows the one around it.
void ScrollingName::LateUpdate()
{
    UIPanel& strip = Object().Need<UIPanel>();
    if (const UIPanel* around = Object().Parent()->GetAbove<UIPanel>(); around && strip.m_depth != around->m_depth + 1) {
        strip.m_depth = around->m_depth + 1;
        strip.MarkChanged();
    }
}
