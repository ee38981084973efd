#pragma once
#include "client/core/Core.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "engine/base/Task.h"

namespace Modules::UI {

/// The settings tab of the player's own profile. A layout embeds it with <settings-page id="m_UISettingCtrl"/>.
class UISettingCtrl : public Component {
    WIDGET(UI_TagManager, m_SettingTag);
    WIDGET(SceneObject, m_SettingBase);
    WIDGET(SceneObject, m_SettingAdjust);
    WIDGET(SceneObject, m_SettingDanceTeach);

public:
    enum class TagType : i32 { BaseSetting, AdjustSetting, DanceTeaching, NoteSetting };

    void SetDefaultSelect(TagType tag);
    void Reset() {}

    void Awake() override;
    void OnEnable() override;

private:
    Task<> ShowChosenPage();
    void OnTagChoose(int tagIndex);

    TagType m_selectedTag = TagType::BaseSetting;
};

} // namespace Modules::UI
