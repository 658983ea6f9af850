#include "kit/account_dialogs/base/ql_ui_manager.h"

#include "kit/account/ql_config.h"
#include "kit/foundation/files/pub_ab_manager.h"
#include "kit/ui/loading_mgr.h"

namespace BKPublic::DaDed::Vessel::UI {
namespace {

SceneObject& Copy(const std::string& prefab, SceneObject* parent) {
    auto asset = PubABManager::Load<Engine::Template>("com.brasko.daded", prefab);
    if (!asset) throw Engine::Error("Prefab can't be loaded from " + prefab);
    return asset->Root().Clone(parent);
}

}  // namespace

QLUIManager& QLUIManager::Root() {
    if (!root) {
        auto canvas = SceneObject::Find(QLConfig::RootName);
        if (!canvas) canvas = &Copy(std::string("UI/") + QLConfig::RootName, nullptr);
        canvas->SetName(QLConfig::RootName);
        canvas->KeepAcrossScenes();
        root = &canvas->GetOrAdd<QLUIManager>();
    }
    return *root;
}

void QLUIManager::OnEnabled() { QLImplGS::ErrorOccuredHandler += {this, &QLUIManager::OnErrorOccurred}; }

void QLUIManager::OnDisabled() { QLImplGS::ErrorOccuredHandler -= {this, &QLUIManager::OnErrorOccurred}; }

void QLUIManager::OnFrame(float /*step*/) {
    if (UpdateEventHandler) UpdateEventHandler();
}

Ref<DialogBase> QLUIManager::Existing(const Engine::ComponentClass& type) {
    if (!root) return nullptr;
    auto found = root->openedDialogsCache.find(&type);
    return found == root->openedDialogsCache.end() ? nullptr : found->second;
}

DialogBase& QLUIManager::GetDialog(const Engine::ComponentClass& type, const std::string& prefab) {
    if (auto existing = Existing(type)) return *existing;
    SceneObject& copy = Copy(prefab, Root().view->dialogs.Get());
    copy.SetName(type.name);
    auto& dialog = copy.Need<DialogBase>("");
    root->openedDialogsCache[&type] = &dialog;
    return dialog;
}

void QLUIManager::CloseAll() {
    if (root) {
        for (const auto& [type, dialog] : std::exchange(root->openedDialogsCache, {})) {
            if (!dialog) continue;
            dialog->Close();
            dialog->Owner().Destroy();
        }
        root->view->mask->SetActive(false);
        root->view->toast->Close();
    }
    QLDelegate::Raise(QLDelegate::OnCloseDialogBind);
    BKPublic::UI::LoadingMgr::Instance()->CloseLoading();
}

void QLUIManager::DestoryPanel() {
    if (!root) return;
    // What is hidden isn't found by its name any more, so that the next dialog gets a canvas of its own.
    SceneObject& canvas = std::exchange(root, nullptr)->Owner();
    canvas.SetActive(false);
    canvas.Destroy();
}

void QLUIManager::SetDialogsParentActive(bool active) { Root().view->dialogs->SetActive(active); }

bool QLUIManager::IsDialogActive() { return Root().view->dialogs->Active(); }

void QLUIManager::RegisterUpdateAction(const Engine::Delegate<void()>& action) {
    Root().UpdateEventHandler += action;
}

void QLUIManager::UnRegisterUpdateAction(const Engine::Delegate<void()>& action) {
    if (root) root->UpdateEventHandler -= action;
}

void QLUIManager::SoftMask() {
    if (!root) return;
    auto open = root->view->dialogs->GetAllInside<DialogBase>();
    SceneObject& mask = *root->view->mask;
    bool dims = open.size() > 1 || (!open.empty() && open.front()->DimsTheGame());
    mask.SetActive(dims);
    if (!dims) return;
    std::size_t top = open.back()->Owner().SiblingIndex();
    mask.SetSiblingIndex(mask.SiblingIndex() < top ? top - 1 : top);
}

void QLUIManager::PopMsg(const std::string& msg, const TextMap& paramDict, float time) {
    if (root) root->view->toast->PopMsg(msg, paramDict, time);
}

void QLUIManager::OnErrorOccurred(Ref<Engine::Object> /*sender*/, const QLImplGS::ErrorEventArgs& e) {
    if (e.errorMsg.empty())
        PopMsg("发生错误（{0}）", {{"{0}", e.errorCode}}, 3);
    else if (e.errorCode == "d216")  // The account is being cancelled.
        QLImplGS::ShowCheckDlg();
    else
        PopMsg(e.errorMsg, {}, 3);
}

}  // namespace BKPublic::DaDed::Vessel::UI
