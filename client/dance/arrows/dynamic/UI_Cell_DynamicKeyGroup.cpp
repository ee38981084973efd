/*
 * Draws one beat of a dynamic group: its arrows, the bar that leads up to it and the credit it
 * earned. InitKeys must come first for each new beat, since it clears what the last beat left in
 * the cell.
 */
#include "client/dance/arrows/dynamic/UI_Cell_DynamicKeyGroup.h"

namespace Modules::UI {

COMPONENT(UI_Cell_DynamicKeyGroup)

void UI_Cell_DynamicKeyGroup::InitKeys(const Dance::DynamicOneBeatKeys& beat, bool isCrazy, bool isDeath)
{
    // The index only counts the places that are filled. With two arrows in the beat, the third
    // sprite sees 2 and stays hidden.
    for (std::size_t index = 0; const Ref<UISprite>& arrow : arrows) {
        arrow->Object().SetActive(index < beat.arrows.size());
        if (index >= beat.arrows.size())
            continue;
        // The theme has one atlas, in which the plain names belong to the upright arrows.
        const auto direction = static_cast<i32>(beat.arrows[index++].ArrowDir);
        // Direction 3 gives dynamic/arrow_13, or dynamic/arrow_23 if the group is crazy and the
        // death flag is set.
        arrow->SetSprite("dynamic/" + Format(strFormatArrowName, isCrazy && isDeath ? 2 : 1, direction));
        arrow->SetColor(Color());
    }
    // The grid is laid out after the unused arrows are hidden, so that only the visible ones are
    // centred.
    centerGrid->hideInactive = true;
    centerGrid->Reposition();
    tHeightPlan->Object().SetActive(false);
    scoreRatio->Object().SetActive(false);
}

void UI_Cell_DynamicKeyGroup::PlayPlanAnim(float oneBeatTime)
{
    // Cells are used again, so the fade started after the last bar is stopped and rewound before a
    // new bar grows.
    tAlphaPlan->SetEnabled(false);
    tAlphaPlan->ResetToBeginning();
    tHeightPlan->Object().SetActive(true);
    tHeightPlan->m_duration = oneBeatTime;
    tHeightPlan->m_onFinished.Set({this, &UI_Cell_DynamicKeyGroup::OnTHeightPlanFinish});
    tHeightPlan->ResetToBeginning();
    tHeightPlan->PlayForward();
}

void UI_Cell_DynamicKeyGroup::OnTHeightPlanFinish() { tAlphaPlan->PlayForward(); }

void UI_Cell_DynamicKeyGroup::SetScoreRatio(u32 ratio)
{
    scoreRatio->Object().SetActive(true);
    scoreRatio->SetSprite(Format("{0}%", ratio));
    scoreRatio->MakePixelPerfect();
}

void UI_Cell_DynamicKeyGroup::MissKeys(i32 beginIndex)
{
    constexpr Color kMissed{0.4f, 0.4f, 0.48f, 1}; // The arrow can still be read.
    for (i32 index = beginIndex; index < arrows.size(); ++index)
        arrows[index].SetColor(kMissed);
}

} // namespace Modules::UI
