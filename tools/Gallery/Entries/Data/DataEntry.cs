using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;
using Rows = Pimm.Shared.Tables;

namespace Pimm.Gallery.Entries;

/// <summary>What the tables hold, as players will see it: do names, prices and strengths fit together?</summary>
internal sealed class DataEntry : GalleryEntry
{
    private const int FirstThing = 1000;
    private const int LastBlock = 1999;

    private static readonly string[] Qualities = ["grey", "green", "blue", "violet", "orange", "red"];

    public override void Fill(SceneObject shown)
    {
        var buildings = GameRes.GetData<BuildingLvUpItem>();
        var blocks = GameRes.GetData<ElementItem>().Values.Where(row => !buildings.ContainsKey(row.mBlockID)).ToList();
        Fill(shown, "Heroes", GameRes.GetData<TankItem>().Values.Where(row => row.mIsHero == 1).Select(row => new Line(
            row.mUIArtName, row.mQuilty, TextOf(row.mNameLocID),
            new Award((int)enAwardType.enAwardType_Item, row.mItemID, row.mBuyChips), GameTool.RobotFightValue(row.mID, 1))));
        Fill(shown, "Things", GameRes.GetData<ItemItem>().Values.Where(row => row.mID >= FirstThing).Select(row => new Line(
                row.mSmallArtID, row.mQuility, TextOf(row.mNameLocID), PriceOf(enShopItemType.enShopItemType_Item, row.mID), 0))
            .Concat(GameRes.GetData<EquipItem>().Values.Select(row => new Line(
                row.mUIArtID, row.mEquipQuilty, TextOf(row.mEquipNameLoc), PriceOf(enShopItemType.enShopItemType_Item, row.mID) ?? First(row.mNeedMaterial),
                GameTool.CalculateFightValue(ItemFactory.GetEquipPropertyDic(row.mID, 0))))));
        Fill(shown, "Blocks", blocks.Select(row => new Line(
            row.mElementIcon,
            row.mQulity,
            $"{TextOf(row.mBlockName)} {row.mBlockLv}",
            PriceOf(enShopItemType.enShopItemType_Element, row.mBlockID) ?? First(row.mClickEffect),
            row.mBlockID <= LastBlock
                ? 0
                : GameTool.CalculateFightValue(ElementFactory.GetPimmPropertyDic(row.mBlockID, Pimm_Role_Tendency.Pimm_Role_Property_Power)))));
        Fill(shown, "Buildings", buildings.Values.Select(row => new Line(
            GameRes.GetData<ElementItem>()[row.mBuildingId].mElementIcon,
            GameRes.GetData<ElementItem>()[row.mBuildingId].mQulity,
            $"{TextOf(GameRes.GetData<ElementItem>()[row.mBuildingId].mBlockName)} {row.mBuildingLevel}",
            First(Cells.Groups(buildings.GetValueOrDefault(row.mBuildingId - 1)?.mBuildingLvUpNeed ?? "").LastOrDefault() ?? "")
                ?? PriceOf(enShopItemType.enShopItemType_Element, row.mBuildingId),
            0)));
    }

    private static void Fill(SceneObject shown, string list, IEnumerable<Line> lines)
    {
        var column = shown.GetAllBelow<ScrollView>().Find(view => view.Object.Name == list)!.Object.Children[0];
        foreach (var line in lines)
        {
            var row = Templates.Create("DataRow", column)!;
            row.GetBelow<UITextureInfo>()!.SetDisplay(line.Picture);
            Find<Sprite>("Quality").Image = $"slot_{Qualities[Math.Clamp(line.Quality, 0, Qualities.Length - 1)]}";
            Find<Label>("Name").Text = line.Name;
            Find<Label>("Worth").Text = line.Worth > 0 ? $"{line.Worth:N0}" : "";
            Find<Label>("Price").Text = line.Price is { } price ? $"{price.Count:N0}" : "";
            Find<Sprite>("Coin").Image = line.Price is { } coin ? ItemFactory.GetInstance().GetItem(coin.Id, (enAwardType)coin.Type, 0)?.mSmallArtID ?? "" : "";

            T Find<T>(string name)
                where T : Component => row.GetAllBelow<T>().Find(part => part.Object.Name == name)!;
        }
    }

    private static string TextOf(int id) => LocManager.GetInstance().GetText(id) ?? $"#{id}";

    private static Award? First(string awards) => Cells.Awards(awards) is [var first, ..] ? first : null;

    /// <summary>The price of one, where things are sold by the dozen.</summary>
    private static Award? PriceOf(enShopItemType type, int id) =>
        GameRes.GetData<Rows.ShopItem>().Values.FirstOrDefault(row => row.mItemType == (int)type && row.mItemID == id && row.mShopCost.Length > 0) is { } offer
        && First(offer.mShopCost) is { } price
            ? price with { Count = price.Count / Math.Max(offer.mCount, 1) }
            : null;

    private readonly record struct Line(string Picture, int Quality, string Name, Award? Price, int Worth);
}
