#pragma once
#include "client/core/IClentDataProcesser.h"

namespace ClientData {

/// The partner's calls to the garden for their own wedding.
class WeddingCalls : public CSingleton<WeddingCalls>, public IClentDataProcesser {
public:
    void RegisterMessage() override;

private:
    void OnCreateWeddingRoom();
};

} // namespace ClientData
