/*
 * Runs the settings page for the look of the lanes: the note skin and the distance between the
 * lanes. The cells list the skins and pass clicks to the page, which keeps the choice in
 * m_curSkinNum and previews it. The choice and the distance are written to the settings only in
 * OnClickSave. Activating a locked skin is separate: the page sends a request, and the answer
 * comes back later as a message that unlocks the cell.
 */
#include "client/dance/lanes/skins/UISettingCtrl_Note.h"

#include "client/config/dance/MusicTables.h"
#include "client/config/items/ItemTables.h"
#include "client/dance/charts/ModeDefs.h"
#include "client/dance/lanes/VOSNoteManager.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientNoteSkins.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

using Dance::MusicTool::VOSDef;

COMPONENT(UI_SettingNoteItem)
COMPONENT(UISettingCtrl_Note)

// ---- A skin

void UI_SettingNoteItem::Init(Row<Item_t_noteskin> item, UISettingCtrl_Note& ctrl, u32 curId)
{
    m_page = &ctrl;
    m_skinID = item->f_NoteSkinID;
    m_isOwn = std::ranges::count(ClientNoteSkins::ActivedNoteList(), m_skinID) != 0;
    OnClick(Object(), {this, &UI_SettingNoteItem::OnChoose});
    m_ExchangeBtn->OnClick({this, &UI_SettingNoteItem::OnExchange});
    m_NoteNameLabel->SetKey(item->f_NoteSkinName_old);
    m_skinPicture.Show(*m_NoteSkinTex, Dance::NoteSkinPicture(m_skinID));
    SetCheckShow(m_skinID == curId);

    const std::vector<i32> cost = item->GetNoteCost(); // It names an item and a count.
    m_Lock->SetActive(!m_isOwn);
    m_ExchangeMode->SetActive(!m_isOwn && cost.size() >= 2);
    // A locked skin without a full cost shows just the lock. The cost fields below are then left
    // alone.
    if (!m_ExchangeMode->ActiveSelf())
        return;
    m_material = static_cast<u32>(cost[0]);
    m_needNum = static_cast<u32>(cost[1]);
    RefreshCost();
    if (const Row<Item_t_item> row = Config_t_item::Singleton().GetConfig(m_material))
        m_costPicture.Show(*m_Sign, ItemPicture(row));
}

void UI_SettingNoteItem::RefreshCost()
{
    // OnExchange compares this stored count, so it must be fetched anew when the bag changes.
    m_haveNum = ClientItem::Singleton().GetItemAllCount(m_material);
    m_NeedNumLabel->SetText(Format("{0}/{1}", m_haveNum, m_needNum));
}

u32 UI_SettingNoteItem::SkinID() const { return m_skinID; }
void UI_SettingNoteItem::SetCheckShow(bool isShow) { m_Check->SetActive(isShow); }

void UI_SettingNoteItem::OnActiveNoteRes()
{
    // The skin can be chosen from now on, but it is not chosen by itself.
    m_isOwn = true;
    m_Lock->SetActive(false);
    m_ExchangeMode->SetActive(false);
}

void UI_SettingNoteItem::OnChoose()
{
    if (m_isOwn)
        m_page->ClearCheck(m_skinID);
    else
        UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("您还没有激活皮肤，无法设置！"));
}

void UI_SettingNoteItem::OnExchange()
{
    // An exact count is enough: 5 of 5 goes through.
    if (m_haveNum < m_needNum)
        UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("材料不足！"));
    else
        m_page->OnSendActiveNoteSkin(m_skinID);
}

// ---- The page

void UISettingCtrl_Note::Start()
{
    // The cells and the preview below both read this number, so it comes first.
    m_curSkinNum = static_cast<u32>(ClientSetting::Singleton().VOSNoteSkin());
    m_SaveBtn->OnClick({this, &UISettingCtrl_Note::OnClickSave});
    m_Slider->m_onChange.Add({this, &UISettingCtrl_Note::SetChangeSliderValueShow});
    Messenger::AddListener(ClientNoteSkins::Str_OnActivatedVOSNoteSkinRes, {this, &UISettingCtrl_Note::OnActiveNoteSkinRes});
    Messenger::AddListener(MessengerEventDef::OnBagChanged,
        m_life([this] { m_noteSkinPreList.Each([](UI_SettingNoteItem& cell, int) { cell.RefreshCost(); }); }));
    SetNoteShow();
    m_Slider->Set(ClientSetting::Singleton().VOSBtnDistence());
    // The direct call places the preview even if Set raised no change.
    SetChangeSliderValueShow();
    m_linePicture.Show(*m_NoteLine, Dance::LanePicture(VOSDef::VOS_Str_BtnLine));
    SetNoteSkin();
}

void UISettingCtrl_Note::SetNoteShow()
{
    std::vector<Row<Item_t_noteskin>> skins;
    // The ids must run from 1 without a gap, as the first missing one ends the list: with 1, 2 and
    // 4 in the table, two skins are shown.
    while (const Row<Item_t_noteskin> skin = Config_t_noteskin::Singleton().GetConfig(static_cast<u32>(skins.size() + 1)))
        skins.push_back(skin);
    m_noteSkinPreList.Make(*m_content, *m_NotePre);
    m_noteSkinPreList.Show(skins.size(),
        [&](UI_SettingNoteItem& cell, int i) { cell.Init(skins[static_cast<std::size_t>(i)], *this, m_curSkinNum); });
}

void UISettingCtrl_Note::SetChangeSliderValueShow()
{
    const float btnDistence = m_Slider->Value() * 50 + 70;
    // Taking off 1.5 centres four pictures. At a slider value of 0.5 the distance is 95, which
    // puts them at -142.5, -47.5, 47.5 and 142.5.
    for (int i = 0; i < m_NoteSkinTexArr.size(); ++i)
        m_NoteSkinTexArr[i].Object().SetLocalPosition({(static_cast<float>(i) - 1.5f) * btnDistence, 0, 0});
}

void UISettingCtrl_Note::SetNoteSkin()
{
    for (int i = 0; i < m_NoteSkinTexArr.size(); ++i)
        m_skinPictures.at(static_cast<std::size_t>(i)).Show(m_NoteSkinTexArr[i], Dance::NoteSkinPicture(m_curSkinNum));
}

void UISettingCtrl_Note::ClearCheck(u32 checkid)
{
    m_curSkinNum = checkid;
    m_noteSkinPreList.Each([checkid](UI_SettingNoteItem& cell, int) { cell.SetCheckShow(cell.SkinID() == checkid); });
    SetNoteSkin();
}

void UISettingCtrl_Note::OnSendActiveNoteSkin(u32 id)
{
    // The answer brings only a code, so the id is kept for OnActiveNoteSkinRes.
    m_tempId = id;
    ClientNoteSkins::Singleton().SendActivateVOSNote(id);
}

void UISettingCtrl_Note::OnActiveNoteSkinRes(u32 msgCode)
{
    if (msgCode != 0)
        return TellCode(msgCode, Tell::Box);
    // A cell's Init looks into this list, so cells built later find the skin owned too.
    ClientNoteSkins::ActivedNoteList().push_back(static_cast<u8>(m_tempId));
    m_noteSkinPreList.Each([this](UI_SettingNoteItem& cell, int) {
        if (cell.SkinID() == m_tempId)
            cell.OnActiveNoteRes();
    });
}

void UISettingCtrl_Note::OnClickSave()
{
    ClientSetting& settings = ClientSetting::Singleton();
    // The slider's raw value is stored, not the distance worked out from it, as Start puts it back
    // on the slider.
    settings.SetVOSBtnDistence(m_Slider->Value());
    settings.SetVOSNoteSkin(static_cast<i32>(m_curSkinNum));
    VOSDef::SetBtnDistance(m_Slider->Value());
    UIMessageMgr::ShowMessageTipsById("保存成功!");
}

} // namespace Modules::UI
