#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "client/tables/IGoodUI.h"
#include "client/ui/Child.h"
#include "client/ui/lists/ScrollCell.h"
#include "engine/base/Color.h"

namespace selvarn {

class Graphic;
class JsonItemModel;
class JsonMapModel;
enum class eFiveQuationType;

/// The cell that shows one good wherever goods are listed: its picture on the frame of its quality, and a count.
/// It keeps the good alive for as long as it shows it.
///
///     cell->Init(&GoodUICtr::NormalShowInfo);  // Once.
///     cell->ShowInfo(good, GoodUICtr::kOwnCount);
///
/// Its template is "GoodUICtr", 104 square, which other templates include as a piece.
class GoodUICtr : public ScrollCell {
public:
    using Callback = Action<Ref<GoodUICtr>>;

    /// Which picture is visible. `Map` is the plain icon with a row of stars.
    enum class eShowGoodType { None, Normal, Hero, Card, Map };

    /// In place of a count: the text that the good itself gives.
    static constexpr int kOwnCount = -1;

    /// The usual answer to a tap: the popup that explains the cell's good.
    static void NormalShowInfo(Ref<GoodUICtr> cell);
    /// Nothing happens for a table row, a hero model or none.
    static void NormalShowInfoByItem(const Shared<IGoodUI>& good);
    /// Lights the first `star` images in the quality's colour, and empties the rest.
    static void ShowStars(std::span<const Ref<Image>> images, eFiveQuationType quality, int star);

    /// The first call binds the cell; a later one only replaces the callback, which may be none.
    void Init(Callback callback);

    void ShowInfo(Shared<IGoodUI> good, int count);
    /// The count that the bag holds beside the one that is needed, and in red while it is too small.
    void ShowNeed(const Shared<JsonItemModel>& good, int needed);
    /// Leaves the frame, unless the whole cell is to be hidden.
    void RemoveGood(bool hide);
    bool HaveGood() const;
    /// None while the cell is empty.
    Shared<IGoodUI> GetGood() const;

    // Adjustments after `ShowInfo`.

    void UpdateCount(std::string text);
    void SetTexColor(const Color& color);
    void ShowOrHideCount(bool show);
    void ShowHide(bool show);
    /// The name hangs below the frame, and needs 32 of room there.
    void ShowGoodName(bool show);
    /// With true, a piece of a run's equipment shows its level beside its name.
    void CheckLevel(bool haveLevel);
    void DoFade(float alpha, float seconds);

    /// The slot that the cell stands for; -1 once it has been emptied.
    int GetCurSlotId() const;
    Ref<Text> GetTexGoodName() const;

    // The single pictures. One that takes a good does nothing for a good of another class.

    void ShowBgIndex(int index);
    void ShowGo(eShowGoodType type);
    /// Without a sprite the last picture stays.
    void ShowNormal(const Shared<Sprite>& icon);
    void ShowTplHero(const Shared<IGoodUI>& good);
    void ShowTplCard(const Shared<IGoodUI>& good);
    void ShowTplRobotEquip(const Shared<IGoodUI>& good);
    void ShowMap(const Shared<JsonMapModel>& map);
    void UpdateQuaInfo(eFiveQuationType quality, int star);

    void BtnClick();

    /// Takes the goods (a vector of `Shared<JsonItemModel>`) or the slot ids of robot equipment (a vector of `int`),
    /// a `Callback`, and optionally the cell's scale.
    void ScrollCellInit(const std::vector<Value>& args) override;
    void ScrollCellIndex(int index) override;

private:
    void Bind();
    void UpdateCountBed();
    void ShowItemKind(const Shared<JsonItemModel>& item);

    Ref<Button> btnBg;
    Child<Image> imgIcon{this, "ImgInfo"};
    Child<Text> texCount{this, "TexCount"};
    Ref<Node> countBed;  // Optional.
    Ref<Text> texGoodName;
    Callback del;
    Shared<IGoodUI> info;
    int curSlotId = 0;

    Child<Node> goNormal{this, "goNormal"};
    Ref<Node> goCard;
    Ref<Node> goMap;
    Ref<Image> imgCardInfo;
    Ref<Image> imgCardBg;
    Ref<Image> imgCardItem;
    std::vector<Ref<Image>> imgStars;
    Child<Node> goHero{this, "goHero"};
    Child<Image> imgHeroItem{this, "goHeroItem"};
    Child<Image> imgHero{this, "ImgHeroInfo"};
    std::vector<Ref<Graphic>> listInfo;

    // The entries of the scroll list that the cell is in.
    std::optional<std::vector<Shared<JsonItemModel>>> list;
    std::optional<std::vector<int>> robotIndexs;
};

}  // namespace selvarn
