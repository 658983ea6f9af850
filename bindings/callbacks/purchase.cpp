#include "bindings/callbacks/rows.h"

namespace CallbackTypes {

void purchase(Rows& rows) {
    rows.Add<void(std::vector<Any> products), struct OnInitProductCallback>("DAvevorizi", "OnInitProductCallback");
    rows.Add<void(int errorCode), struct OnPurchCallback>("DAvevorizi", "OnPurchCallback");
}

}  // namespace CallbackTypes
