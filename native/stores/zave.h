#pragma once

// The library that buys in the phone's own store where there is no bridge to classes. Each call returns at
// once; the answer is a message to the scene object "AppleStoreIAPListener". Texts are UTF-8.
namespace zave {

// What it answers to a purchase that a parent has to approve. The payment may follow days later.
inline constexpr const char* waitsForApproval = "a parent has to approve it";

// All payments that aren't finished are told again now.
void initManager();

void queryProductInfo(const char* productIDs);  // A JSON list.
void querySingleProductInfo(const char* productID);
void purchaseProductID(const char* productID);
// The goods came. Until then the store holds the payment.
void finishPurchase(const char* receipt);
void restoreCompletedProducts();

}  // namespace zave
