/*
 * Holds the data of one group as the constructor received them; there are no setters, so a change
 * means a new object.
 */
#pragma once
#include "client/core/Core.h"

/// A players' group on the QQ messenger, with the keys by which a phone joins it.
class QQGroupData {
public:
    QQGroupData(i32 id, std::string name, std::string num, std::string androidKey, std::string uin, std::string iOSKey)
        : m_id(id), m_name(std::move(name)), m_num(std::move(num)), m_androidKey(std::move(androidKey)), m_uin(std::move(uin)),
          m_iOSKey(std::move(iOSKey))
    {}

    // The texts are returned by reference and are valid only as long as this object lives.
    i32 id() const { return m_id; }
    const std::string& name() const { return m_name; }
    const std::string& num() const { return m_num; }
    const std::string& androidKey() const { return m_androidKey; }
    const std::string& uin() const { return m_uin; }
    const std::string& iOSKey() const { return m_iOSKey; }

    std::string ToString() const
    {
        // The text has five of the six fields; m_uin is not among them.
        return Format("QQGroupData:id \t{0} name \t{1} num \t{2} androidKey \t{3} iosKey \t{4}", m_id, m_name, m_num,
            m_androidKey, m_iOSKey);
    }

private:
    i32 m_id;
    std::string m_name, m_num, m_androidKey, m_uin, m_iOSKey;
};
