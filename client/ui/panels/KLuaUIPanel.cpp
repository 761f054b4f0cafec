/*
 * Lets a script extend a panel's life cycle. Init checks the signatures, loads the script named in
 * the template and has RunScript fetch its hooks; each later operation runs the base first and
 * then its hook. If a check fails the hooks stay empty, and the panel acts as its base does.
 */
#include "client/ui/panels/KLuaUIPanel.h"

#include "client/assets/LuaMng.h"
#include "engine/bundle/Bundle.h"
#include "engine/bundle/TextAsset.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"

namespace selvarn {

SELVARN_COMPONENT(KLuaUIPanel);

void ParseField(std::string_view text, PanelScript& field, FieldContext& context) {
    // The script's bundle is the one whose template is being read, so the field's text holds only
    // the asset name.
    field = {context.GetBundle(), std::string(text)};
}

void KLuaUIPanel::Init() {
    KUIPanel::Init();
    const Shared<Bundle> bundle = luaScript.bundle.Lock();
    if (!LuaMng::Instance().IsVerified() || !LuaMng::Verify(bundle)) return;

    const Shared<TextAsset> script = bundle->Load<TextAsset>(luaScript.name);
    // A verified bundle without its script is an error, not a plain panel.
    if (!script) throw Error("the bundle {} has no script {}", bundle->GetName(), luaScript.name);
    RunScript(script->GetText());
    if (init) init({});
}

void KLuaUIPanel::End() {
    KUIPanel::End();
    if (end) end({});
}

void KLuaUIPanel::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    if (enter) enter(args);
}

void KLuaUIPanel::UpdatePanel() {
    KUIPanel::UpdatePanel();
    if (updatePanel) updatePanel({});
}

void KLuaUIPanel::Exit() {
    KUIPanel::Exit();
    if (exit) exit({});
}

void KLuaUIPanel::DeclareFields(Fields& fields) {
    KUIPanel::DeclareFields(fields);
    fields.Add("luaScript", luaScript);
}

void KLuaUIPanel::OnDestroy() {
    KUIPanel::OnDestroy();
    scriptEnv = {};
    // Each of them refers to the table.
    init = end = enter = exit = updatePanel = nullptr;
}

void KLuaUIPanel::RunScript(const std::string& text) {
    // A table of its own for each panel, so that the hooks of two scripts, which share their
    // names, do not overwrite each other.
    scriptEnv = LuaMng::Instance().LuaEnv().GetGlobals().MakeChild();
    // Set before the run, so that the script's top-level code can use it too.
    scriptEnv.Set("self", this);
    scriptEnv.Run(text, "KLuaUIPanel");
    init = scriptEnv.GetFunction("kInit");
    end = scriptEnv.GetFunction("kEnd");
    enter = scriptEnv.GetFunction("kEnter");
    exit = scriptEnv.GetFunction("kExit");
    updatePanel = scriptEnv.GetFunction("kUpdatePanel");
}

}  // namespace selvarn
