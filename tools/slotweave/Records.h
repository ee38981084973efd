#pragma once
#include <string>
#include <string_view>
#include <vector>

/// An operation as its class declares it.
struct DeclaredOperation {
    std::string m_name;
    std::string m_parameters; // "u32 itemID, Sex_Type sex", without defaults
    std::string m_pointer; // the type of a pointer to it: "i32 (Class_::*)(u32 itemID, Sex_Type sex) const"
    bool m_isOverloaded = false;
};

struct DeclaredField {
    std::string m_type; // as it is written
    std::string m_name;
};

/// The public members of a class.
struct Record {
    std::string m_name; // "ClientData::FriendInfo"
    std::vector<DeclaredField> m_fields;
    std::vector<DeclaredOperation> m_operations;
    bool m_hasFieldsOperation = false; // It names its fields itself.
    bool m_isSingleton = false;
    bool m_isReceived = false; // A message of the server.
    bool m_isCatalogue = false; // The requests of a family of messages.
};

/// Returns the classes of a header that others can name.
std::vector<Record> RecordsOf(std::string_view header);

/// Returns the code that shows them to scripts: all records with FIELDS, all members of the space ClientData, and all requests.
std::string RecordGlue(const std::vector<Record>& records);
