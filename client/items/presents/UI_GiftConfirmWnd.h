#pragma once
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"

struct Item_t_present;

namespace Modules::UI {

/// The base of the windows that confirm a present: its description, the count, and the request that gives it.
/// The kit part is <present-confirm>.
class UI_GiftConfirmWnd : public UI_VagueBackgroundWnd {
    WIDGET(UITexture, m_icon);
    WIDGET(UILabel, m_name);
    WIDGET(UILabel, m_ownCount);
    WIDGET(UILabel, m_type);
    WIDGET(UILabel, m_description);
    WIDGET(UIInput, m_inputCount);
    WIDGET(SceneObject, m_btnAddCount);
    WIDGET(SceneObject, m_btnReduceCount);
    WIDGET(SceneObject, m_btnConfirm);
    WIDGET(SceneObject, m_btnCancel);

public:
    struct Content {
        Row<Item_t_present> Data;
        std::optional<u32> ReceiverId; // Empty while the receiver is still to be chosen.
        std::string ReceiverName;
        Callback<i32, u32> OnPresent; // It gets the server's result code, and how many were given.
    };

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

    u32 Count() const { return static_cast<u32>(m_count.Value()); }
    void PresentGift(u32 presentId, u32 receiverId, u32 count);

protected:
    virtual int MaxCount() const = 0;
    virtual void OnConfirm(Row<Item_t_present> present, u32 receiverId, u32 count) = 0;
    virtual std::optional<u32> ReceiverId() const { return m_content.ReceiverId; }
    virtual void OnCountChanged() {} // It also runs when the window is shown, and whenever the bag changes.

    Content m_content;

private:
    void ShowHeld();
    void OnClickConfirm();

    CountPicker m_count;
    ImageSlot m_image;
};

} // namespace Modules::UI
