#pragma once
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

struct Item_t_noteskin;

namespace Modules::UI {

class UISettingCtrl_Note;

/// One skin of the lane mode's notes, with what it costs.
class UI_SettingNoteItem : public Component {
    WIDGET(UILabel, m_NoteNameLabel);
    WIDGET(UITexture, m_NoteSkinTex);
    WIDGET(SceneObject, m_Lock);
    WIDGET(SceneObject, m_Check);
    WIDGET(SceneObject, m_ExchangeMode);
    WIDGET(UITexture, m_Sign);
    WIDGET(UILabel, m_NeedNumLabel);
    WIDGET(UIButton, m_ExchangeBtn);

public:
    void Init(Row<Item_t_noteskin> item, UISettingCtrl_Note& ctrl, u32 curId);
    u32 SkinID() const;
    void SetCheckShow(bool isShow);
    void OnActiveNoteRes();
    void RefreshCost();

private:
    void OnChoose();
    void OnExchange();

    Ref<UISettingCtrl_Note> m_page;
    u32 m_skinID = 0, m_material = 0, m_haveNum = 0, m_needNum = 0;
    bool m_isOwn = false;
    ImageSlot m_skinPicture, m_costPicture;
};

/// The page of the settings that chooses the notes' skin and the spacing of the lanes. Nothing is stored before Save.
class UISettingCtrl_Note : public Component {
    WIDGET(UISlider, m_Slider);
    WIDGET(UIButton, m_SaveBtn);
    WIDGET(SceneObject, m_content);
    WIDGET(SceneObject, m_NotePre);
    WIDGETS(UITexture, m_NoteSkinTexArr, 4);
    WIDGET(UITexture, m_NoteLine);

public:
    void Start() override;
    void ClearCheck(u32 checkid);
    void OnSendActiveNoteSkin(u32 id);

private:
    void SetNoteShow();
    void SetChangeSliderValueShow();
    void SetNoteSkin();
    void OnActiveNoteSkinRes(u32 msgCode);
    void OnClickSave();

    CellList<UI_SettingNoteItem> m_noteSkinPreList;
    std::array<ImageSlot, 4> m_skinPictures;
    ImageSlot m_linePicture;
    u32 m_curSkinNum = 1;
    u32 m_tempId = 0; // The activation of this skin is pending.
};

} // namespace Modules::UI
