#pragma once
#include "client/core/Core.h"
#include "engine/base/Task.h"
#include "engine/io/Http.h"

/// The web map provider's requests. The chosen server names its addresses, the access key and the table with the players'
/// positions. A position is a longitude and a latitude. A request that fails has a status other than 1.
class LBSWebService : public Owner {
public:
    struct Result {
        i32 Status = 0;
        std::string Info, InfoCode;
        bool Succeed() const { return Status == 1; }
    };
    struct InsertDataResult : Result {
        i32 ID = 0; // The new row's.
    };
    struct UpdateDataResult : Result {};
    struct DeleteDataResult : Result {
        i32 SucceedCount = 0, FailCount = 0;
    };
    struct SearchNearbyItem {
        i32 ID = 0;
        std::string Name;
        Vec2 Location{0};
        std::string Address;
        float Distance = 0;
        std::string Province, City, District;
    };
    struct SearchNearbyResult : Result {
        i32 Count = 0;
        std::vector<SearchNearbyItem> Items;
    };
    struct DistrictItem {
        std::string Name;
        Vec2 CenterLnglat{0};
        std::string CityCode;
        bool operator==(const DistrictItem&) const = default;
    };
    struct SearchDistrictResult : Result {
        i32 Count = 0;
        std::vector<DistrictItem> Districts;
    };
    struct SearchDistrictByLnglatResult : Result {
        std::string Province, CityCode, District;
    };

    Task<InsertDataResult> InsertData(std::string name, Vec2 lnglat);
    Task<UpdateDataResult> UpdateData(i32 id, std::string name, Vec2 lnglat);
    Task<DeleteDataResult> DeleteData(i32 id);
    Task<SearchNearbyResult> SearchNearby(Vec2 lnglat, i32 radius); // In metres.
    Task<SearchDistrictResult> SearchDistrict(std::string keywords);
    Task<SearchDistrictByLnglatResult> SearchDistrict(Vec2 lnglat);

private:
    enum class Method { Get, Post };
    /// Returns the answer's text, which is empty after a failure.
    Task<std::string> Send(Method method, std::string url, std::vector<HttpField> fields);
};
