using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;

namespace Pimm.Game.Screens.Shared;

/// <summary>What screens know of heroes before a battle.</summary>
internal static class HeroCells
{
    /// <summary>The opponents of a level by their places, with a null for each that no table knows.</summary>
    public static List<TankItemInfo?> EnemiesOf(int level)
    {
        var cells = PVEFactory.GetInstance().GetPveRobot(level);
        var enemies = new List<TankItemInfo?>();
        for (var i = 0; i + 2 < cells.Length; i += 3)
        {
            enemies.Add(TankFactory.GetInstance().GetTankItem(Cells.Int(cells[i])) is { } tank
                ? new TankItemInfo
                {
                    mTankID = tank.mID,
                    iCurSkin = tank.mTankDefaultSkinID,
                    iCurQuilty = Cells.Int(cells[i + 1]),
                    iHealthLv = Cells.Int(cells[i + 2]),
                    strPlayerUUID = PVEFactory.GetInstance().PvELevelItem(level)?.mRobotID ?? "",
                }
                : null);
        }

        return enemies;
    }

    /// <summary>Whom the others of a level follow.</summary>
    public static TankItemInfo? BossOf(int level) => EnemiesOf(level).OfType<TankItemInfo>().MaxBy(enemy => enemy.iCurQuilty);

    /// <summary>Says who a hero is, beside the thing that shows it.</summary>
    public static void Explain(TankItemInfo hero, Vector3 position, SceneObject shown)
    {
        if (TankFactory.GetInstance().GetTankItem(hero.mTankID) is not { } tank)
        {
            return;
        }

        var texts = LocManager.GetInstance();
        var name = TankFactory.GetInstance().GetTankSkinItemByID(hero.iCurSkin)?.mNameLocID ?? tank.mNameLocID;
        var panel = shown.GetAbove<Panel>();
        InfoShowSgl.GetInstance().Open(
            $"{texts.GetText(name)} ({texts.Format(enLanguage.KEY_ROLEDETAIL_LEVEL, hero.iFightLv)})\n{texts.GetText(tank.mDesLocID)}",
            position,
            shown.Get<Widget>()?.Depth ?? 0,
            (panel?.SortingOrder ?? 0) + 2,
            panel?.Depth ?? 0);
    }
}
