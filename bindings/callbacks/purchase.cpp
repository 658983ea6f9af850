#include "bindings/callbacks/rows.h"
#include "game/purchase/iap_base.h"

namespace CallbackTypes {

void purchase(Rows& rows) {
    rows.Add<DAvevorizi::OnInitProductCallback>("DAvevorizi", "OnInitProductCallback");
    rows.Add<DAvevorizi::OnPurchCallback>("DAvevorizi", "OnPurchCallback");
}

}  // namespace CallbackTypes
