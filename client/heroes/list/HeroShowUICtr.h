#pragma once

#include <string>
#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/base/OrderedMap.h"

namespace selvarn {

class FigureData;
class KSkelNormalCtr;
class KTexsCtr;
class Sprite;
class TplHero;
class TrackEntry;
enum class eThreeQuationType;

/// Reveals a hero that the player has gained: he steps out of a burst of light, and shows his attack now and then.
/// His figure and its bundle are held only while he shows.
class HeroShowUICtr : public KUIPanel {
public:
    /// In place of any hero that is being shown.
    static void ShowNormal(int heroId);
    /// `ShowDraw` will follow for that hero, so the server's push for him opens nothing. 0 is none.
    static void AwaitDraw(int heroId);
    /// For a drawn hero, whose reveal the server's push may have opened already. With `isItem` he was owned before, and
    /// has become souls. `finish` runs when the reveal closes.
    static void ShowDraw(int heroId, bool isItem, Action<> finish);

    void Init() override;
    void End() override;
    /// Takes the hero's id.
    void Enter(const PanelArgs& args) override;
    void Exit() override;

    void SetDraw(bool becameSouls, Action<> finish);
    void BtnSureClick();

private:
    void LoadLightFrames();
    /// Slowly at first, so that the draw scene's light is seen before him.
    void FadeIn();
    Routine IeReveal(Shared<FigureData> figure);
    /// An animation of the hero has ended.
    void Finsh(Ref<KSkelNormalCtr> view, Shared<TrackEntry> track);
    void ReleaseHero();

    Child<Text> texName{this, "texName"};
    Child<Text> texAutoChange{this, "texAutoChange"};
    Child<Node> peoplePoint{this, "skelPeoplePoint"};
    Ref<KSkelNormalCtr> people;
    Ref<KSkelNormalCtr> effect;
    Ref<KSkelNormalCtr> bg;
    Ref<KTexsCtr> effectAnimCtr;
    OrderedMap<eThreeQuationType, std::vector<Shared<Sprite>>> dicSpr;

    Shared<TplHero> hero;
    /// Empty while no bundle is held.
    std::string bundleName;
    Action<> delFinsh;
    RoutineHandle cor;
};

}  // namespace selvarn
