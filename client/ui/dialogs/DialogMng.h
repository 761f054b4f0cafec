#pragma once

#include <string>
#include <vector>

#include "client/core/MonoSingleton.h"

namespace selvarn {

class DialogUICtr;

/// Tells a story line by line. Not available in the Login scene, whose bundles lack its view.
class DialogMng : public MonoSingleton<DialogMng> {
public:
    /// Starts a dialog. While one runs, and inside its finish action, this only replaces the finish action.
    void ShowInfo(std::vector<std::string> lines, Action<> finish = {});
    void ShowInfo(std::string line, Action<> finish = {});

    bool IsTelling() const;

    /// Goes to the next line, or ends the dialog.
    void BtnNext();
    /// Ends a running dialog without its finish action.
    void HideInfo();
    /// Destroys the view, and with it forgets a running dialog.
    void ClearUI();
    void ResetInfo();

private:
    friend MonoSingleton;
    DialogMng();

    void Init();

    Ref<DialogUICtr> dialogui;
    std::vector<std::string> info;  // Empty when no dialog runs.
    std::size_t curIndex = 0;
    Action<> delFinsh;
};

}  // namespace selvarn
