namespace Stores {
void RegisterGooglePlay();
void RegisterHuaWei();
void RegisterMyCard();
void RegisterPaymentServices();
}  // namespace Stores

namespace SetUp {

// The phone has every store that its game may buy in.
void native_stores() {
    Stores::RegisterGooglePlay();
    Stores::RegisterHuaWei();
    Stores::RegisterMyCard();
    Stores::RegisterPaymentServices();
}

}  // namespace SetUp
