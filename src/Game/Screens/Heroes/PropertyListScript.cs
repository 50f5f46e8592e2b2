using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Heroes;

/// <summary>What a hero is good at, with what its runes and levels add.</summary>
public sealed class PropertyListScript : Component
{
    private const float SecondsBetween = 0.1f, SecondsToAppear = 0.2f;
    private const int Columns = 2;

    public SceneObject? mGrid;
    public Template? mPropertyPrefab;
    public Label? mLabelQualityValue;
    public Label? mLabelEnergyValue;
    public PropertyDetailTipsScript? mPropertyDetailTips;

    private readonly List<PropertyItemScript> mPropertyItemList = [];

    /// <param name="strPropertyInfo">Kind, name, value and icon of each property, see <see cref="TankFactory.GetTankProperty"/>.</param>
    /// <param name="cumulativeDamage">What each level adds: for each property a list, with '|' between them.</param>
    /// <param name="propertyOrder">What the server calls each property, with '|' between them. Runes raise properties by these names.</param>
    /// <param name="bIsUpProperty">Shows what the next level adds, too.</param>
    /// <param name="posType">The place of the line-up whose runes count.</param>
    public void SetDisplay(
        string strPropertyInfo, string cumulativeDamage, string propertyOrder, TankItemInfo heroItemInfo, bool bIsUpProperty, int posType)
    {
        if (mLabelQualityValue.Exists())
        {
            (mLabelQualityValue.Text, mLabelQualityValue.Color) =
                (GameTool.GetQualityName(heroItemInfo.iCurQuilty), GameTool.GetQualityColor(heroItemInfo.iCurQuilty));
        }

        mLabelEnergyValue.IfExists()?.Text = heroItemInfo.mEnergyPoint.ToString(CultureInfo.InvariantCulture);
        if (strPropertyInfo.Length == 0 || !mGrid.Exists())
        {
            return;
        }

        mPropertyItemList.ForEach(item => item.Object.Active = false);
        var steps = Cells.Groups(cumulativeDamage);
        var names = Cells.Groups(propertyOrder);
        foreach (var (place, property) in TankFactory.GetInstance().GetTankProperty(strPropertyInfo).Index())
        {
            var (ratio, bonus) = RuneOf(posType, names.ElementAtOrDefault(place) ?? "");
            var perLevel = Cells.List(steps.ElementAtOrDefault(place) ?? "").Select(step => PropertyValue(Cells.Float(step), ratio)).ToArray();
            var value = bonus + PropertyValue(property.fValue, ratio) + perLevel.Take(heroItemInfo.iHealthLv - 1).Sum();
            var next = bIsUpProperty && heroItemInfo.iHealthLv < perLevel.Length ? perLevel.ElementAtOrDefault(heroItemInfo.iHealthLv - 1) : 0;
            if (Item(place) is { } item)
            {
                item.SetDisplay(place, property, TextOf(property.iType, value), next);
                Appear(item.Object, place);
            }
        }
    }

    /// <summary>What a rune makes of a value: whole numbers, in favour of the hero.</summary>
    public static float PropertyValue(float fVal, float fRatio) => fRatio > 1 ? MathF.Ceiling(fVal * fRatio) : fVal;

    /// <summary>How many rows are filled.</summary>
    public int GetRows() => (mPropertyItemList.Count(item => item.Object.Active) + Columns - 1) / Columns;

    private static string TextOf(int type, float value) => type switch
    {
        1 or 2 or 3 => value.ToString("0.##", CultureInfo.InvariantCulture),
        4 => LocManager.GetInstance().GetText((int)value) ?? "",
        _ => "",
    };

    /// <summary>What the player's runes do for a property: some raise it by a part of it, others by a number.</summary>
    private static (float Ratio, float Bonus) RuneOf(int place, string property)
    {
        var rune = property.Length == 0
            ? null
            : Own.Runes?.GetRuneItemByPosPropertyName(place, property);
        return Cells.List(rune?.mProperty ?? "") switch
        {
            ["1", var percent, ..] => ((Cells.Int(percent) + 100) * 0.01f, 0),
            ["2", var number, ..] => (1, Cells.Float(number)),
            _ => (1, 0),
        };
    }

    private static void Appear(SceneObject item, int place)
    {
        item.Active = true;
        var rise = item.Ensure<TweenScale>();
        (rise.From, rise.To, rise.Delay, rise.Duration) = (Vector3.Zero, Vector3.One, place * SecondsBetween, SecondsToAppear);
        rise.Restart();
        var fade = item.Ensure<TweenAlpha>();
        (fade.From, fade.To, fade.Delay, fade.Duration) = (0, 1, place * SecondsBetween, SecondsToAppear);
        fade.Restart();
    }

    private void OnInfoShowClick(PropertyItemScript propertyItem)
    {
        if (mPropertyDetailTips.Exists())
        {
            // It is as wide as the list, and stands above the row.
            mPropertyDetailTips.Object.Active = true;
            mPropertyDetailTips.Object.Position = Object.Position with { Y = propertyItem.Object.Position.Y };
            mPropertyDetailTips.SetDisplay(propertyItem.mLabelName.IfExists()?.Text ?? "", propertyItem.mStrText, propertyItem.mSkinID);
        }
    }

    private PropertyItemScript? Item(int place)
    {
        if (place == mPropertyItemList.Count && mPropertyPrefab?.Create(mGrid).Get<PropertyItemScript>() is { } made)
        {
            made.InfoClicked = OnInfoShowClick;
            mPropertyItemList.Add(made);
        }

        return mPropertyItemList.ElementAtOrDefault(place);
    }
}
