#pragma once
#include "client/ui/widgets/lists/UIWrapContentEx.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITweens.h"

/// A list of texts that drops down: the entry in the middle is the chosen one. A touch beside it closes it, except on
/// what is tagged "Top". Each time it needs its entries again before it is shown.
class UI_PopupListView : public Component {
    OPTIONAL_WIDGET(UILabel, m_Txt); // shows the chosen entry
    WIDGET(UIWrapContentEx, m_WrapContent);
    WIDGET(UICenterOnChild, m_Center);

public:
    Callback<> onCenterCallback; // another entry was chosen
    Callback<> onHideCallback;

    void InitContent(std::vector<std::string> list) { m_Items = std::move(list); }
    void Show();
    void Hide();
    int CenterIndex() const { return m_CenterIndex; }
    void SetCenterIndex(int index) { m_CenterIndex = index; }

    void Awake() override;
    void OnEnable() override;

private:
    void OnInitializeItem(SceneObject* go, int wrapIndex, int realIndex);
    void OnCenterCallback(SceneObject* centeredObject);
    void CameraOnSelect(SceneObject* selected, bool isSelect);
    void OnClickAnywhere(SceneObject* clicked);

    std::vector<std::string> m_Items;
    std::size_t m_shownCount = 0;
    Ref<TweenAlpha> m_Ta;
    int m_CenterIndex = 0;
};
