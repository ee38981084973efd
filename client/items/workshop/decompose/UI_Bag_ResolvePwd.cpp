/*
 * Serves five password tasks with one window, told apart by m_showType. Set, Change and Remove
 * send a request through ClientItem and end in OnChanged. Resolve and QuickResolve only compare
 * the typed password with the one ClientItem holds, then close and broadcast a message on which
 * the decomposition window goes on.
 */
#include "client/items/workshop/decompose/UI_Bag_ResolvePwd.h"

#include "client/items/bag/BagEvents.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_Bag_ResolvePwd, ui_bag_resolve, ui_bag)

/* static */ void UI_Bag_ResolvePwd::Create(ShowResolvePwdType mode, UIFlag preID)
{
    UIManager::Open(UIFlag::ui_bag_resolve, {.data = mode, .previous = preID, .isReturn = mode != ShowResolvePwdType::Resolve});
}

void UI_Bag_ResolvePwd::InitWndOnAwake()
{
    OnClick(*BtnOK, {this, &UI_Bag_ResolvePwd::OnClickOK});
    OnClick(*BtnCancel, {this, &UI_Bag_ResolvePwd::Close});
    OnClick(*BtnClose, {this, &UI_Bag_ResolvePwd::Close});
    // Keeps digits only, so "12a3" becomes "123". The value is written back only if something was
    // erased, so a change reported for the cleaned text finds nothing to do and the handler cannot
    // call itself forever.
    for (UIInput* input : {Pwd.Get(), Pwd1.Get(), Pwd2.Get()})
        input->m_onChange.Add(m_life([input] {
            std::string digits = input->Value();
            if (std::erase_if(digits, [](char c) { return c < '0' || c > '9'; }) != 0)
                input->SetValue(digits);
        }));
}

void UI_Bag_ResolvePwd::OnShowWnd(const UIWndData& wndData)
{
    using enum ShowResolvePwdType;
    QVNormalWnd::OnShowWnd(wndData);
    m_showType = wndData.Number<ShowResolvePwdType>().value_or(Set);
    // Change has a panel of its own with two inputs; the other four modes share the panel with
    // one.
    SetWnd->SetActive(m_showType != Change);
    ChangeWnd->SetActive(m_showType == Change);
    m_Title->SetKey(m_showType == Set      ? "设置密码"
                    : m_showType == Change ? "修改密码"
                    : m_showType == Remove ? "取消密码"
                                           : "提示");
    Tip->SetKey(m_showType == Set ? "请设置分解密码:" : "请输入分解密码:");
    Hint->Object().SetActive(m_showType == Set);
}

void UI_Bag_ResolvePwd::OnClickOK()
{
    using enum ShowResolvePwdType;
    ClientItem& bag = ClientItem::Singleton();
    const Callback<> changed{m_shown, this, &UI_Bag_ResolvePwd::OnChanged};
    if (m_showType == Change) {
        const Secret<std::string> old = Pwd1->Value(), wanted = Pwd2->Value();
        if (!Refused(
                {{old.IsEmpty() || wanted.IsEmpty(), "请输入原密码和新密码!"}, {old != bag.ResolvePwd(), "原密码输入错误!"}}))
            bag.DecomposeCode(old, wanted, changed);
        return;
    }
    const Secret<std::string> typed = Pwd->Value();
    if (Refused({{typed.IsEmpty(), "请输入分解密码"}, {m_showType != Set && typed != bag.ResolvePwd(), "密码输入错误!"}}))
        return;
    // DecomposeCode takes the old password and the new one. An empty old one sets a password, and
    // an empty new one removes it.
    if (m_showType == Set)
        return bag.DecomposeCode({}, typed, changed);
    if (m_showType == Remove)
        return bag.DecomposeCode(typed, {}, changed);
    // The message does not carry the password; the windows that handle it read it from ClientItem
    // themselves.
    Close();
    Messenger::Broadcast(m_showType == Resolve ? BagEvents::Str_OnResolveItemByPwd : BagEvents::Str_OnQuickResolve);
}

void UI_Bag_ResolvePwd::OnChanged()
{
    using enum ShowResolvePwdType;
    Close();
    TellKey(m_showType == Set ? "分解密码设置成功" : m_showType == Change ? "修改分解密码成功" : "已取消分解密码", Tell::Tip);
    // A change leaves the player with a password as before, while setting or removing one alters
    // whether there is any, which is what listeners are told.
    if (m_showType != Change)
        Messenger::Broadcast(BagEvents::Str_OnUpdateSetOrChangePwdUI);
}

} // namespace Modules::UI
