#pragma once

// The library that buys in the phone's own store where there is no bridge to classes. Each call returns at
// once; the answer is a message to the scene object "AppleStoreIAPListener". Texts are UTF-8.
namespace zave {

// A payment whose message the game may have missed is told again now. The library counts it as heard once the
// game asks for the details of its product, which it does when the receipt is kept.
void initManager();

void queryProductInfo(const char* productIDs);  // A JSON list.
void querySingleProductInfo(const char* productID);
void purchaseProductID(const char* productID);
void restoreCompletedProducts();

}  // namespace zave
