/*
 * Hands clicked links to a virtual OnLink, so that an edition can take its own link first and
 * leave the others to OpenLink.
 */
#include "kit/account_dialogs/agreement/terms_of_service.h"

#include "kit/account_dialogs/agreement/links.h"

namespace BKPublic::DaDed::Vessel::UI {

void TermsOfServiceBase::OnCreated() {
    Rewire(Owner().Need<RichText>("RichText").onLink, {this, &TermsOfServiceBase::OnLink});
}

void TermsOfServiceBase::OnLink(const std::string& link) { OpenLink(link); }

void TermsOfServiceCN::OnLink(const std::string& link) {
    // Shows a view inside the same object; no page is opened.
    if (link == DoubleCheck_Click_Text)
        Owner().Need<SceneObject>("DoubleCheckView").SetActive(true);
    else
        TermsOfServiceBase::OnLink(link);
}

}  // namespace BKPublic::DaDed::Vessel::UI
