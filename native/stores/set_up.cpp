namespace Stores::GooglePlay {
void Register();
}
namespace Stores::HuaWei {
void Register();
}
namespace Stores::MyCard {
void Register();
}
namespace Stores::PaymentServices {
void Register();
}

namespace SetUp {

// The phone has every store that its game may buy in.
void native_stores() {
    Stores::GooglePlay::Register();
    Stores::HuaWei::Register();
    Stores::MyCard::Register();
    Stores::PaymentServices::Register();
}

}  // namespace SetUp
