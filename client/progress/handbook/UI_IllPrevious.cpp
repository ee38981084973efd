/*
 * Dresses a copy of the player's look in the pieces of one entry and shows where it comes from.
 * Create passes the entry as window data, and OnShowWnd reads it back.
 */
#include "client/progress/handbook/UI_IllPrevious.h"

#include "client/role/record/OwnSex.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_IllPrevious, ui_illprevious, ui_illustration)

/* static */ void UI_IllPrevious::Create(const Row<Collection::Entry>& entry)
{
    UIManager::Open(UIFlag::ui_illprevious, {.data = entry});
}

void UI_IllPrevious::InitWndOnAwake() { OnClick(*BtnClose, {this, &UI_IllPrevious::Close}); }

void UI_IllPrevious::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const Row<Collection::Entry>* given = wndData.Get<Row<Collection::Entry>>();
    if (!given)
        return;
    // The row inside the data must not be null, as it is read without a test.
    const Collection::Entry& entry = **given;
    TipTrans->SetActive(!entry.f_ProvenanceDescription.empty());
    Tip->SetText(Collection::SourceOf(entry));
    const bool isWingOrRide = entry.f_Type == HandBookType::Wing || entry.f_Type == HandBookType::Ride;
    // Other types pass an empty list, so abilities of an earlier entry do not stay.
    uiGrid->Show(isWingOrRide ? entry.OperationAttrList() : std::vector<i32>());
    PreviewHolder::Look look = PreviewHolder::Look::SelfAsSeen();
    look.dataPinchFace.reset();
    // The entry's pieces replace all costumes of the copied look.
    look.costumes = PreviewHolder::Look::Items(Collection::PiecesOf(entry, OwnSex()));
    textureCtrl->Show(look);
}

void UI_IllPrevious::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    textureCtrl->Clear();
}

} // namespace Modules::UI
