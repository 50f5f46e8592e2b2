using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.LineUp;

/// <summary>Who beats whom, all at once: for each people the one that it hits harder.</summary>
public sealed class Pimm_TotalRestraintInfoScript : Component
{
    /// <summary>Buildings are a kind, too, but nobody chooses them.</summary>
    private const int Kinds = 6;
    private const int Harder = 105;

    /// <summary>A line with the sign of a kind and room for others.</summary>
    public Template? mRow;
    public Template? mSign;
    public SceneObject? mRows;

    public void OnCloseClick() => Pimm_TotalRestraintInfoSgl.Hidden();

    protected override void Created()
    {
        for (var kind = 1; kind <= Kinds && mRows.Exists(); kind++)
        {
            var beaten = Enumerable.Range(1, Kinds).Where(other => Matchup.Share(kind, other) > Harder).ToArray();
            if (beaten.Length > 0 && mRow?.Create(mRows) is { } row)
            {
                ShowKind(row.Child("Row/Kind"), kind);
                foreach (var other in beaten)
                {
                    ShowKind(row.Child("Row/Beats"), other);
                }
            }
        }
    }

    private void ShowKind(SceneObject? place, int kind)
    {
        if (place is not null && mSign?.Create(place) is { } sign && TankFactory.GetInstance().GetAttackDefensiveByADID(kind) is { } people)
        {
            sign.Child("Sign")?.Get<Sprite>()?.Image = people.mADSmallIcon;
            sign.Child("Name")?.Get<Label>()?.TextId = people.mNameLocID;
        }
    }
}

[Screen("TotalRestraint")]
public sealed class Pimm_TotalRestraintInfoSgl : OpenerSgl<Pimm_TotalRestraintInfoSgl, Pimm_TotalRestraintInfoScript>
{
    public void Open() => Show();
}
