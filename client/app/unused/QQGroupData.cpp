/*
 * Lets scripts build a group record from its six fields, passed in the order of their declaration,
 * and turn it into text.
 */
#include "client/app/unused/QQGroupData.h"

#include "engine/script/Show.h"

using engine::script::Show;

SHOW_TO_SCRIPTS = {
    Show<[](i32 id, const std::string& name, const std::string& num, const std::string& androidKey, const std::string& uin,
             const std::string& iOSKey) {
        return QQGroupData{id, name, num, androidKey, uin, iOSKey};
    }>("QQGroupData.QQGroupData"),
    Show<&QQGroupData::ToString>("QQGroupData.ToString"),
};
