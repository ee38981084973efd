#pragma once
#include "client/protocol/wire/GameMsgBase.h"
#include "engine/script/ScriptValue.h"

namespace GMClient {

/// A message that scripts define: functions of theirs write and read its body.
class ScriptGameMsg final : public GameMsgBase {
public:
    ScriptGameMsg(ScriptValue selfTable, u16 msgId, ScriptValue funcEncode, ScriptValue funcDecode);

    const ScriptValue& SelfTable() const { return m_selfTable; } // the script's object that the message stands for

    NO_FIELDS
    bool doEncode(NetWriteBuffer& dataOut) override;
    bool doDecode(NetReadBuffer& dataIn) override;

private:
    ScriptValue m_selfTable;
    ScriptValue m_funcEncode;
    ScriptValue m_funcDecode;
};

} // namespace GMClient
