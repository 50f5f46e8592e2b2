using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens;

/// <summary>What a hero is good at, with what its next level adds.</summary>
public sealed class PropertyListScript : Component
{
    private const float SecondsBetween = 0.1f, SecondsToAppear = 0.2f;

    public SceneObject? mGrid;
    public Template? mPropertyPrefab;
    public Label? mLabelQualityValue;
    public Label? mLabelEnergyValue;

    private readonly List<PropertyItemScript> mPropertyItemList = [];

    /// <param name="strPropertyInfo">Kind, name, value and icon of each property, see <see cref="TankFactory.GetTankProperty"/>.</param>
    /// <param name="cumulativeDamage">What each level adds: for each property a list, with '|' between them.</param>
    /// <param name="bIsUpProperty">Shows what the next level adds, too.</param>
    public void SetDisplay(string strPropertyInfo, string cumulativeDamage, TankItemInfo heroItemInfo, bool bIsUpProperty)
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
        foreach (var (place, property) in TankFactory.GetInstance().GetTankProperty(strPropertyInfo).Index())
        {
            var perLevel = Cells.List(steps.ElementAtOrDefault(place) ?? "").Select(step => Cells.Float(step)).ToArray();
            var value = property.fValue + perLevel.Take(heroItemInfo.iHealthLv - 1).Sum();
            var next = bIsUpProperty ? perLevel.ElementAtOrDefault(heroItemInfo.iHealthLv - 1) : 0;
            if (Item(place) is { } item)
            {
                item.SetDisplay(place, property, Text(property, value), next);
                Appear(item.Object, place);
            }
        }
    }

    private static string Text(TankProperty property, float value) =>
        property.strValue == Number(property.fValue) ? Number(value) : property.strValue;

    private static string Number(float value) => value.ToString("0.##", CultureInfo.InvariantCulture);

    private static void Appear(SceneObject item, int place)
    {
        item.Active = true;
        var rise = item.Ensure<TweenScale>();
        (rise.From, rise.To, rise.Delay, rise.Duration) = (Vector3.Zero, Vector3.One, place * SecondsBetween, SecondsToAppear);
        rise.Restart();
    }

    private PropertyItemScript? Item(int place)
    {
        if (place == mPropertyItemList.Count && mPropertyPrefab?.Create(mGrid).Get<PropertyItemScript>() is { } made)
        {
            mPropertyItemList.Add(made);
        }

        return mPropertyItemList.ElementAtOrDefault(place);
    }
}
