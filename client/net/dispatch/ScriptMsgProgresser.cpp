#include "client/net/dispatch/ScriptMsgProgresser.h"

#include "client/core/app/AppHooks.h"
#include "client/net/CClientCore.h"
#include "client/net/CGameClient.h"
#include "client/net/TCPConnect.h"
#include "client/net/dispatch/MsgMap.h"
#include "client/net/dispatch/ScriptGameMsg.h"
#include "client/protocol/wire/NetReadBuffer.h"
#include "client/protocol/wire/NetWriteBuffer.h"
#include "engine/script/Show.h"

namespace GMClient {

namespace {

using engine::script::Show;

/// Makes messages of this id by a function of the script, which returns a new ScriptGameMsg.
void AddMsgContructerById(MsgMap& msgMap, u16 msgId, ScriptValue constructer)
{
    msgMap.AddMsgContructerById(msgId, [constructer, msgId]() -> std::unique_ptr<GameMsgBase> {
        try {
            return std::make_unique<ScriptGameMsg>(constructer.Call<ScriptGameMsg>());
        } catch (const ScriptError& error) {
            Log::Error("a script cannot make message {0}: {1}", msgId, error.what());
            return nullptr;
        }
    });
}

void SendMessage(TCPConnect& net, const ScriptGameMsg& msg) { net.SendMessage(std::make_unique<ScriptGameMsg>(msg)); }

SHOW_TO_SCRIPTS = {
    Show<[]() -> CClientCore* { return CClientCore::Singleton(); }>("GMClient.CClientCore.Singleton"),
    Show<&CClientCore::Net>("GMClient.CClientCore.Net"),
    Show<[]() -> CGameClient& { return CGameClient::Singleton(); }>("GMClient.CGameClient.Singleton"),
    Show<&CGameClient::GetMsgMap>("GMClient.CGameClient.msgMap"),
    Show<&CGameClient::Net>("GMClient.CGameClient.net"),
    Show<&SendMessage>("GMClient.Network.TCPConnect.SendMessage"),
    Show<&TCPConnect::ReConnect>("GMClient.Network.TCPConnect.ReConnect"),
    Show<&TCPConnect::IsConnected>("GMClient.Network.TCPConnect.IsConnected"),
    Show<&AddMsgContructerById>("GMClient.Network.MsgMap.AddMsgConstructer"),
    Show<&AddMsgContructerById>("GMClient.Network.MsgMap.AddMsgContructerById"),

    Show<[](ScriptValue selfTable, u16 msgId, ScriptValue funcEncode, ScriptValue funcDecode) {
        return ScriptGameMsg(std::move(selfTable), msgId, std::move(funcEncode), std::move(funcDecode));
    }>("GMClient.ScriptGameMsg.ScriptGameMsg"),
    Show<&ScriptGameMsg::SelfTable>("GMClient.ScriptGameMsg.SelfTable"),
    Show<&GameMsgBase::MsgId>("GMClient.Network.GameMsgBase.MsgId"),
    Show<&GameMsgBase::Type>("GMClient.Network.GameMsgBase.Type"),
    Show<&GameMsgBase::SetType>("GMClient.Network.GameMsgBase.SetType"),
    Show<&GameMsgBase::Size>("GMClient.Network.GameMsgBase.Size"),

    Show<&MemoryBuffer::getCapability>("GMClient.Network.Utility.MemoryBuffer.getCapability"),
    Show<&MemoryBuffer::getMaxBufferLen>("GMClient.Network.Utility.MemoryBuffer.getMaxBufferLen"),

    Show<&NetReadBuffer::GetByte>("GMClient.Network.Utility.NetReadBuffer.GetByte"),
    Show<&NetReadBuffer::GetBool>("GMClient.Network.Utility.NetReadBuffer.GetBool"),
    Show<&NetReadBuffer::GetShort>("GMClient.Network.Utility.NetReadBuffer.GetShort"),
    Show<&NetReadBuffer::GetUShort>("GMClient.Network.Utility.NetReadBuffer.GetUShort"),
    Show<&NetReadBuffer::GetInt>("GMClient.Network.Utility.NetReadBuffer.GetInt"),
    Show<&NetReadBuffer::GetUInt>("GMClient.Network.Utility.NetReadBuffer.GetUInt"),
    Show<&NetReadBuffer::GetInt64>("GMClient.Network.Utility.NetReadBuffer.GetInt64"),
    Show<&NetReadBuffer::GetUInt64>("GMClient.Network.Utility.NetReadBuffer.GetUInt64"),
    Show<&NetReadBuffer::GetFloat>("GMClient.Network.Utility.NetReadBuffer.GetFloat"),
    Show<&NetReadBuffer::GetPerfixString>("GMClient.Network.Utility.NetReadBuffer.GetPerfixString"),
    Show<&NetReadBuffer::GetUTF8String>("GMClient.Network.Utility.NetReadBuffer.GetUTF8String"),
    Show<&NetReadBuffer::FixLenString>("GMClient.Network.Utility.NetReadBuffer.FixLenString"),
    Show<&NetReadBuffer::GetFixLenBytes>("GMClient.Network.Utility.NetReadBuffer.GetFixLenBytes"),
    Show<&NetReadBuffer::getPostion>("GMClient.Network.Utility.NetReadBuffer.getPostion"),
    Show<&NetReadBuffer::setPostion>("GMClient.Network.Utility.NetReadBuffer.setPostion"),
    Show<&NetReadBuffer::getMaxDataPostion>("GMClient.Network.Utility.NetReadBuffer.getMaxDataPostion"),
    Show<&NetReadBuffer::setMaxDataPostion>("GMClient.Network.Utility.NetReadBuffer.setMaxDataPostion"),
    Show<&NetReadBuffer::remaining>("GMClient.Network.Utility.NetReadBuffer.remaining"),
    Show<&NetReadBuffer::hasRemaining>("GMClient.Network.Utility.NetReadBuffer.hasRemaining"),

    Show<&NetWriteBuffer::PutByte>("GMClient.Network.Utility.NetWriteBuffer.PutByte"),
    Show<&NetWriteBuffer::PutBool>("GMClient.Network.Utility.NetWriteBuffer.PutBool"),
    Show<&NetWriteBuffer::PutShort>("GMClient.Network.Utility.NetWriteBuffer.PutShort"),
    Show<&NetWriteBuffer::PutUShort>("GMClient.Network.Utility.NetWriteBuffer.PutUShort"),
    Show<&NetWriteBuffer::PutInt>("GMClient.Network.Utility.NetWriteBuffer.PutInt"),
    Show<&NetWriteBuffer::PutUInt>("GMClient.Network.Utility.NetWriteBuffer.PutUInt"),
    Show<&NetWriteBuffer::PutInt64>("GMClient.Network.Utility.NetWriteBuffer.PutInt64"),
    Show<&NetWriteBuffer::PutUInt64>("GMClient.Network.Utility.NetWriteBuffer.PutUInt64"),
    Show<&NetWriteBuffer::PutFloat>("GMClient.Network.Utility.NetWriteBuffer.PutFloat"),
    Show<&NetWriteBuffer::PutString>("GMClient.Network.Utility.NetWriteBuffer.PutString"),
    Show<[](NetWriteBuffer& buffer, const Bytes& bytes) { buffer.PutBytes(bytes); }>(
        "GMClient.Network.Utility.NetWriteBuffer.PutBytes"),
    Show<[](NetWriteBuffer& buffer, const Bytes& bytes, i32 nPos, i32 nLen) { buffer.PutBytes(bytes, nPos, nLen); }>(
        "GMClient.Network.Utility.NetWriteBuffer.PutBytes"),
    Show<&NetWriteBuffer::getPostion>("GMClient.Network.Utility.NetWriteBuffer.getPostion"),
    Show<&NetWriteBuffer::setPostion>("GMClient.Network.Utility.NetWriteBuffer.setPostion"),
    Show<&NetWriteBuffer::AddCurPos>("GMClient.Network.Utility.NetWriteBuffer.AddCurPos"),
    Show<&NetWriteBuffer::IsOverFlow>("GMClient.Network.Utility.NetWriteBuffer.IsOverFlow"),
    Show<&NetWriteBuffer::ConverString2Byte>("GMClient.Network.Utility.NetWriteBuffer.ConverString2Byte"),
};

} // namespace

void CGameClient::InitScriptProgresser()
{
    Add(std::make_unique<ScriptMsgProgresser>());
    m_hasScripts = true;
}

} // namespace GMClient

namespace GMClient::Network {

ScriptMsgProgresser::ScriptMsgProgresser()
{
    if (const ScriptValue table = AppHooks::ScriptTable("ScriptMsgProgresser")) {
        m_funcContainsPro = table.Get("ContainsMsgProcesser");
        m_funcRegMsgConstruct = table.Get("RegMsgConstruct");
        m_funcDispatchMsg = table.Get("DispatchMsg");
    }
    if (!m_funcContainsPro || !m_funcRegMsgConstruct || !m_funcDispatchMsg)
        throw std::invalid_argument("the scripts' network module did not start: m_funcContainsPro, m_funcRegMsgConstruct "
                                    "and m_funcDispatchMsg were wanted, not all of them are there");
}

void ScriptMsgProgresser::RegMsgConstruct(MsgMap&) { m_funcRegMsgConstruct.Call(); }

bool ScriptMsgProgresser::ContainsMsgProcesser(u16 msgId) const { return m_funcContainsPro.Call<bool>(msgId); }

void ScriptMsgProgresser::DispatchMsg(const GameMsgBase& msg) { m_funcDispatchMsg.Call(msg); }

} // namespace GMClient::Network
