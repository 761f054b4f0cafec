#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "client/tables/DreamEnums.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/input/PointerEvent.h"

namespace selvarn {

enum class GainStyle;
class CanvasGroup;
class MapEventData;
class MapEventSelectData;
class MapItemData;
class MapSelectItemUICtr;
class SeededRandom;
class TplMapEvent;
class TypeWriterEffect;

/// The base of the screens that show a cell's event: a story is typed out, and then a row of options comes in.
///
/// The run opens the panel and calls `UpdateInfo` and then `WriteEffectAnim`. One panel serves every cell of its kind.
/// A subclass builds its options in `UpdateInfo`, after the base's, and answers them in `SelectClick`.
/// The templates share the piece "event-screen"; a child that a template lacks only leaves its feature off.
class MapEventUICtr : public KUIPanel, public ClickHandler {
public:
    using Option = Shared<MapEventSelectData>;
    using Options = std::vector<Option>;

    /// Reads `GetGoInfo` and `GetMoveGo`, so a subclass that overrides them finds its own nodes first.
    void Init() override;
    /// Never: a tap that slipped through to its mask would leave the player on an empty stage.
    bool GetCanClose() const override;
    /// A tap anywhere ends the typing.
    void OnPointerClick(const PointerEvent& event) override;

    /// What is hidden during the typing, and fades in after it. Unless overridden, the row.
    virtual Ref<Node> GetGoInfo() const;
    /// What slides up as that happens. Unless overridden, the row.
    virtual Ref<Node> GetMoveGo() const;
    /// The whole story can be read.
    virtual void WordAnimEnd();
    /// Binds the panel to a cell, with a new generator: a cell rolls the same whenever it is opened.
    virtual void UpdateInfo(Shared<MapItemData> cell);
    virtual void WriteEffectAnim();
    /// Puts the story into `texDesc`. Unless overridden, one of the event's own.
    virtual void UpdateDescInfo();
    /// Whether the options answer through the `SelectClick` that has a tab.
    virtual bool IsShop() const;
    virtual void SelectClick(Option option);
    virtual void SelectClick(eMapEventEffectType tab, Option option);

    /// The text of the row's choice 1, 2 or 3.
    static std::string GetSelectDescInfo(int index, const Shared<TplMapEvent>& tpl);
    /// An option from the columns of an event's row. Only the first effect counts, and no price means free.
    static Option GetSelecData(std::string text, const std::vector<int>& use,
                               const std::vector<std::array<int, 2>>& effect, std::string buttonText);

    /// Shows as many of the options as fit in a row.
    void UpdateSelectItem(const Options& options);
    /// Makes sure of that many items, and binds their buttons.
    void SetSelectItemCount(int count);
    void InitSelectItemCount(int count);
    /// Centres a row of that many.
    void UpdateItemPos(int count);
    /// Binds to the floor's present record of the cell, which a reconnection may have replaced.
    void UpdateEventData();

    /// It rises with each use of the cell.
    int GetPrice(const Option& option) const;
    /// Takes the option's price, or else says what is lacking. False for an option without a currency, too.
    bool DealSus(const Option& option);

    void ShowOrHideAnimInfo(bool show);
    void ItemsFadeAnim(bool show);
    void BtnEndDescAnim();
    /// Open the run's equipment page and its deck page.
    void BtnEquipClick();
    void BtnCardClick();

protected:
    /// Throws when the event table lacks the row.
    static Shared<TplMapEvent> GetEventRow(int id);
    static Shared<TplMapEvent> GetEventRow(eMapEventType kind);
    /// The row of the bound cell's kind of event.
    Shared<TplMapEvent> GetCurTpl() const;
    /// One that the run hasn't heard, if any.
    void TellOneOf(const std::vector<std::string>& stories);
    /// Says that the run has too little gold, or food.
    static void ShowShortage(eMapEventUseType currency);

    /// Carries the option out, with the cell's seed. `finish` gets the text to show, once any chooser has answered.
    void Apply(const Option& option, GainStyle style, Action<const std::string&> finish, float highChance = 0) const;
    /// Ends the cell for good, returns to the map and shows the message, if there is one.
    void FinishCell(const std::string& message);
    /// Counts one use, which raises the cell's prices, and stays on the screen.
    void CountUse();
    /// Returns to the map from a cell that may be visited again.
    void LeaveCell(bool countUse);

    Shared<MapItemData> data;
    Shared<MapEventData> eventData;
    std::int64_t seed = 0;
    /// For every draw that decides what the cell offers.
    Shared<SeededRandom> random;

    Ref<Text> texDesc;
    /// The ground of the story.
    Ref<Node> goImg;
    Ref<Node> traAllItem;
    std::vector<Ref<MapSelectItemUICtr>> arrayUICtr;
    /// Gained equipment and cards fly to these.
    Ref<Button> btnExtraEquip;
    Ref<Button> btnExtraCard;

private:
    Ref<Node> imgUp;
    Ref<CanvasGroup> itemsFade;
    Vec2 moveLocalPos;
    Tween optionsAnim;
    /// None unless the story is being typed.
    Ref<TypeWriterEffect> writerEffect;
};

}  // namespace selvarn
