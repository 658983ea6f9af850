#include "kit/account_dialogs/register/agreement_ticks.h"

#include "kit/account/ql_impl_gs.h"

namespace BKPublic::DaDed::Vessel::UI {

void AgreementTicks::Open(Way way) {
    bool mainland = QLImplGS::InitTypeIs<InitHelperCN>();
    bool oversea = way == Way::Steps ? QLImplGS::InitTypeIs<InitHelperTW>()
                                     : !mainland && !QLImplGS::InitTypeIs<InitHelperCNReview>();
    view->mainland->Owner().SetActive(mainland);
    view->oversea->Owner().SetActive(oversea);
    view->mainland->SetAgreed(false);
    view->oversea->SetAgreed(false);
}

bool AgreementTicks::Agreed() {
    const char* fault = view->mainland->Active() && !view->mainland->Agreed() ? "w1009"
                        : view->oversea->Active() && !view->oversea->Agreed() ? "w1010"
                                                                              : nullptr;
    if (fault) QLImplGS::ErrorOccur(fault);
    return !fault;
}

void DoubleCheckView::OnCreated() {
    Rewire(Owner().Need<PubButton>("ButtonMask").onClick, [this] { Owner().SetActive(false); });
}

}  // namespace BKPublic::DaDed::Vessel::UI
