using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Creatures;

/// <summary>A small window beside the sign of a people: whom it hits harder, and who hits it harder.</summary>
public sealed class Pimm_RestraintInfoScript : Component
{
    private const int Gap = 30;

    /// <summary>The arrow of each people.</summary>
    private static readonly string[] strRestraintArrows =
        ["race_arrow_qing", "race_arrow_org", "race_arrow_blue", "race_arrow_pur", "race_arrow_green", "race_arrow_red"];

    /// <summary>Whom each people beats. Four go in a circle, the last two beat each other.</summary>
    private static readonly int[] Beaten = [2, 3, 4, 1, 6, 5];

    /// <summary>What hangs beside the sign.</summary>
    public SceneObject? mBubble;
    public Widget? mBg;

    public Label? mLabelRace;
    public Sprite? mSpriteRace;
    public Sprite? mSpriteRestraintRace;
    public Sprite? mSpriteBeRestraintRace;
    public Sprite? mSpriteRestraintArrow;
    public Sprite? mSpriteBeRestraintArrow;

    /// <summary>In place of the two: who beats this people and is beaten by it.</summary>
    public Sprite? mSpriteRestraintRace2;

    public void Open(int race, Vector3 position)
    {
        if (race < 1 || race > Beaten.Length)
        {
            OnCloseClick();
            return;
        }

        var (beaten, beater) = (Beaten[race - 1], Array.IndexOf(Beaten, race) + 1);
        mLabelRace.IfExists()?.Text = LocManager.GetInstance().GetText(TankFactory.GetRaceNameLocID(race));
        mSpriteRace.IfExists()?.Image = GameTool.GetRaceIcon(race);
        Show(mSpriteRestraintRace, beaten, beaten != beater);
        Show(mSpriteBeRestraintRace, beater, beaten != beater);
        Show(mSpriteRestraintRace2, beaten, beaten == beater);
        mSpriteRestraintArrow.IfExists()?.Image = strRestraintArrows[race - 1];
        mSpriteBeRestraintArrow.IfExists()?.Image = strRestraintArrows[beater - 1];
        if (mBubble.Exists() && mBg.Exists())
        {
            mBubble.LocalScale = new Vector3(GrowsInTallWindows.ScaleOf(mBg));
            InfoShowScript.Place(mBubble, position, mBg.Extent * mBubble.LocalScale.X + new Vector2(0, Gap));
        }
    }

    public void OnCloseClick() => Pimm_RestraintInfoSgl.Hidden();

    private static void Show(Sprite? sign, int race, bool isShown)
    {
        if (sign.Exists())
        {
            (sign.Image, sign.Object.Active) = (GameTool.GetRaceIcon(race), isShown);
        }
    }
}

[Screen("Restraint")]
public sealed class Pimm_RestraintInfoSgl : OpenerSgl<Pimm_RestraintInfoSgl, Pimm_RestraintInfoScript>
{
    /// <param name="position">Where the people's sign was touched.</param>
    public void Open(int race, Vector3 position) => Show()?.Open(race, position);

    public void Open(TankItemInfo? hero, Vector3 position)
    {
        if (TankFactory.GetInstance().GetTankItem(hero?.mTankID ?? 0) is { } row)
        {
            Open(row.mRaceType, position);
        }
    }
}
