#pragma once
#include "client/items/outfits/groups/OutfitCells.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/base/Task.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// What the two kinds of transformation slot share. A slot is one saved outfit.
class TransformationSlot : public UI_BaseWidget {
protected:
    WIDGET(SceneObject, m_button);
    WIDGET(UILabel, m_labelName);
    WIDGET(SceneObject, m_bgLimit); // It is shown when the slot is open.
    WIDGET(SceneObject, m_lock);
    WIDGET(SceneObject, m_emptyMark);
    WIDGET(OutfitIcons, m_icons);

public:
    u8 GroupID() const { return m_groupID; }
    virtual void OnClickButton() = 0;

protected:
    void ShowGroup(const ClientClothGroupData& info);
    bool IsOpen() const; // The table opens it, or the player has unlocked it.
    bool IsNamed() const { return !m_curGroupName.empty(); }

    u8 m_groupID = 0;
    std::string m_curGroupName;
};

/// A slot of the transformation window. A tap unlocks it, names it or opens its outfit.
class UI_MagicTransformationThemeWight : public TransformationSlot {
    WIDGET(OutfitNameInput, input_Name);
    WIDGET(UISprite, m_priceIcon);
    WIDGET(UILabel, m_price);

public:
    void OnShow(const ClientClothGroupData& info, Callback<u8, const std::string&> onRename);
    void OnClickButton() override;

private:
    void Unlock();
};

/// Slots that slide in together.
class UI_MagicTransformationThemesWight : public UI_BaseWidget {
    WIDGET(BackAndForthWindow, m_anim);

public:
    void Reset();
};

/// A slot in a room. A tap waves the wand and then changes into the outfit.
class UI_ChangeClothThemeWight : public TransformationSlot {
public:
    static constexpr float kWandSeconds = 4.667f;

    void OnShow(const ClientClothGroupData& info) { ShowGroup(info); }
    void OnClickButton() override;

private:
    static Task<> RefreshCloth(u8 groupID);
};

} // namespace Modules::UI
