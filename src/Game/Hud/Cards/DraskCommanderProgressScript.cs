using Pimm.Engine.Ui;
using Pimm.Game.Player;

namespace Pimm.Game.Hud;

/// <summary>The whole points of energy, a cell each, and a frame around those that the chosen card would take.</summary>
public sealed class DraskCommanderProgressScript : Component
{
    private const int NoCard = -1;

    /// <summary>What the frame is wider than the cells in it.</summary>
    private const float Border = 4;

    /// <summary>A cell grows when its point has come.</summary>
    public List<Sprite> mProgress = [];

    public Sprite? mSprtieCostBorder;

    private int iCurEnergy;
    private int iCurTankID = NoCard;

    protected override void EachFrame()
    {
        if (Own.Commander is not { } commander)
        {
            return;
        }

        var hasChanged = commander.curEnergy != iCurEnergy && commander.curEnergy <= mProgress.Count;
        if (hasChanged)
        {
            ShowEnergy(commander.curEnergy);
        }

        if (hasChanged || commander.chooseIndex != iCurTankID)
        {
            ShowCost(iCurTankID = commander.chooseIndex);
        }
    }

    private void ShowEnergy(int energy)
    {
        for (var k = 0; k < mProgress.Count; k++)
        {
            mProgress[k].Object.Active = k < energy;
        }

        if (energy > iCurEnergy)
        {
            mProgress[energy - 1].Object.Get<TweenScale>()?.Restart();
        }

        iCurEnergy = energy;
    }

    /// <summary>The last points go first. What is still missing is framed, too.</summary>
    private void ShowCost(int slot)
    {
        var cost = DraskCommanderScript.GetInstanceWithoutCreate()?.mTankItemList.ElementAtOrDefault(slot)?.GetCost() ?? 0;
        if (!mSprtieCostBorder.Exists() || mProgress.Count == 0)
        {
            return;
        }

        mSprtieCostBorder.Object.Active = cost > 0;
        var cell = mProgress[0].Extent.X;
        mSprtieCostBorder.Width = cost * cell + Border;
        mSprtieCostBorder.Left = (Math.Max(iCurEnergy, cost) - cost) * cell - Border / 2;
    }
}
