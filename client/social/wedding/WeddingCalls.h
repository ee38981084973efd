#pragma once
#include "client/core/IClentDataProcesser.h"
#include "engine/base/Task.h"

namespace ClientData {

/// The partner's calls to the garden for their own wedding.
class WeddingCalls : public CSingleton<WeddingCalls>, public IClentDataProcesser {
public:
    void RegisterMessage() override;

    /// Asks the server, because what is known may be a minute old. Without an answer it is taken for true.
    static Task<bool> IsAtWedding(u32 role);

private:
    void OnCreateWeddingRoom();
};

} // namespace ClientData
