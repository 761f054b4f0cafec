#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/ui/KUIBase.h"
#include "engine/base/OrderedMap.h"
#include "engine/tween/Tween.h"

namespace selvarn {

class Graphic;

/// A page of the main menu: numbered entries, each a picture with a name plate.
///
/// The page fades by the alpha of every graphic on it, so whatever is to look faint must be faint in its sprite.
class MainMenuTwoCommon : public KUIBase {
public:
    virtual void Init();
    virtual void End();
    virtual void UpdatePanel();

    /// An id that is there already stays as it is.
    void AddInfo(int id, Ref<KButton> button, Ref<Image> plate, Ref<Text> name);
    // Each is empty for an unknown id. The first two are the same.
    Ref<KButton> GetInfoBtn(int id) const;
    Ref<KButton> GetBtn(int id) const;
    Ref<Image> GetInfoBg(int id) const;
    Ref<Text> GetInfoName(int id) const;

    void ShowOrHide(bool show);
    /// Fades the page in or out. A fade that is under way stops, and its `finish` never runs.
    void ShowDream(bool show, bool atOnce, Action<> finish = {});
    void StopFade();

protected:
    /// Binds an entry's button, and writes its name.
    void AddEntry(int id, std::string_view button, std::string_view plate, std::string_view nameText, std::string name,
                  Action<> click);
    /// An entry that is not open is grey, and has no name.
    void ShowOpen(int id, bool open);
    void ShowName(int id, bool show);

private:
    OrderedMap<int, Ref<KButton>> dicBtn;
    OrderedMap<int, Ref<Image>> dicBg;
    OrderedMap<int, Ref<Text>> dicName;
    std::vector<Ref<Graphic>> listInfo;
    Tween fade;
};

}  // namespace selvarn
