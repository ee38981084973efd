#include "client/net/dispatch/ScriptGameMsg.h"

#include "client/protocol/wire/NetReadBuffer.h"
#include "client/protocol/wire/NetWriteBuffer.h"

namespace GMClient {

ScriptGameMsg::ScriptGameMsg(ScriptValue selfTable, u16 msgId, ScriptValue funcEncode, ScriptValue funcDecode)
    : GameMsgBase(msgId), m_selfTable(std::move(selfTable)), m_funcEncode(std::move(funcEncode)),
      m_funcDecode(std::move(funcDecode))
{}

bool ScriptGameMsg::doEncode(NetWriteBuffer& dataOut) { return !m_funcEncode || m_funcEncode.Call<bool>(dataOut); }

/// An error of the script costs the message, not the link.
bool ScriptGameMsg::doDecode(NetReadBuffer& dataIn)
{
    try {
        return !m_funcDecode || m_funcDecode.Call<bool>(dataIn);
    } catch (const ScriptError& error) {
        Log::Error("a script cannot read message {0}: {1}", MsgId(), error.what());
        return false;
    }
}

} // namespace GMClient
