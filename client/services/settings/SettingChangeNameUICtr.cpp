/*
 * Takes a new name from the player, sends it to the server and, once it is accepted, sets the name
 * and takes the price off on this side. The input field holds the name between request and answer,
 * as CallBackChange reads it from there again and takes only the result from the answer. Entering
 * the panel empties the field and shows the price.
 */
#include "client/services/settings/SettingChangeNameUICtr.h"

#include "client/assets/BannedWords.h"
#include "client/core/KEventSingleton.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/tables/KLangeage.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/base/Strings.h"
#include "engine/json/Json.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"

namespace selvarn {

SELVARN_COMPONENT(SettingChangeNameUICtr);

void SettingChangeNameUICtr::Init() {
    KUIPanel::Init();
    input = GetInput("InputName");
    InitBtnHaveSound("btnChange", {this, &SettingChangeNameUICtr::BtnChangeClick});
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    Hear(KNetName::CallBack::SetNameRes, {this, &SettingChangeNameUICtr::CallBackChange});
}

void SettingChangeNameUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    input->SetText("");
    texPrice->SetText(std::to_string(price));
}

void SettingChangeNameUICtr::BtnChangeClick() {
    const std::string name = input->GetText();
    if (name.empty()) return KMoveInfoMng::Instance().ShowInfo(KLangeage::GetStr(KLangeage::Login_NoName));
    if (!BannedWords::NameIsSuitable(name)) {
        // The refused name is wiped, so the next try starts from an empty field.
        input->SetText("");
        return KMoveInfoMng::Instance().ShowInfo(KLangeage::GetStr(KLangeage::Common_NameNoSuit));
    }
    KNetMng::Instance().RequireInfo(KNetName::Require::SetNameReq, Json::Object({{"Name", name}}), true);
}

void SettingChangeNameUICtr::CallBackChange(const Json& body) {
    // Without a result of 1, or with none at all, nothing is renamed or paid here, and the panel
    // stays open with the typed name.
    if (body.GetOr("Result", 0) != 1) return;
    GamePlayerMng::Instance().SetName(std::string(Trim(input->GetText())));  // As the server keeps it.
    GamePlayerMng::Instance().OpDammon(-price);
    // Raised after the price is taken off, so that a listener that reads the balance finds the new
    // one.
    KEventSingleton::Instance().RunEvent(KEventName::diammonUpdate);
    CloseNow();
}

}  // namespace selvarn
