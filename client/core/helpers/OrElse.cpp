/*
 * Awaits the work, logs a std::exception that ends it, and calls the fallback after the catch
 * block.
 */
#include "client/core/helpers/OrElse.h"

Task<> OrElse(std::string what, Task<> work, Callback<> onError)
{
    bool isDone = false;
    try {
        co_await work;
        isDone = true;
    } catch (const std::exception& error) {
        Log::Error("{0} cannot be loaded: {1}", what, error.what());
    }
    // Outside the try, so that an error of onError itself reaches whoever awaits this task.
    if (!isDone)
        onError();
}
