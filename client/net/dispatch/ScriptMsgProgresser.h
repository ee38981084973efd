#pragma once
#include "client/net/dispatch/MsgProcesser.h"
#include "engine/script/ScriptValue.h"

namespace GMClient::Network {

/// Routes the messages that no family of the client takes, by three functions of the scripts' table of this name.
class ScriptMsgProgresser final : public IMsgProcesser {
public:
    ScriptMsgProgresser(); // an error when the table or a function is missing

    void RegMsgConstruct(MsgMap& msgMap) override;
    bool ContainsMsgProcesser(u16 msgId) const override;
    void DispatchMsg(const GameMsgBase& msg) override;

private:
    ScriptValue m_funcContainsPro;
    ScriptValue m_funcRegMsgConstruct;
    ScriptValue m_funcDispatchMsg;
};

} // namespace GMClient::Network
