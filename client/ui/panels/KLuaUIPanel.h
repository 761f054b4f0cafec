#pragma once

#include <string>
#include <string_view>

#include "client/ui/panels/KUIPanel.h"
#include "engine/script/ScriptEnv.h"

namespace selvarn {

class Bundle;
class FieldContext;

/// Names a text asset of the template's own bundle, so that one signature covers both the template and its script.
struct PanelScript {
    Weak<Bundle> bundle;
    std::string name;
};

void ParseField(std::string_view text, PanelScript& field, FieldContext& context);

/// A panel that a script drives. After each of its own operations it calls the script's `kInit`, `kEnd`, `kEnter`,
/// `kUpdatePanel` or `kExit`, if there is one. The script finds the panel in `self`.
/// It is a plain panel unless both the hot-fix bundle and its own have a valid signature.
class KLuaUIPanel : public KUIPanel {
public:
    void Init() override;
    void End() override;
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;
    void Exit() override;

    void DeclareFields(Fields& fields) override;

protected:
    void OnDestroy() override;

private:
    void RunScript(const std::string& text);

    PanelScript luaScript;
    ScriptTable scriptEnv;
    ScriptFunction init;
    ScriptFunction end;
    ScriptFunction enter;
    ScriptFunction exit;
    ScriptFunction updatePanel;
};

}  // namespace selvarn
