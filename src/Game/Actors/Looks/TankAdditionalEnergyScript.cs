using Pimm.Core.Events;
using Pimm.Engine.Ui;

namespace Pimm.Game.Actors;

/// <summary>A tank that brings its side energy again and again. A counter beside it tells how much.</summary>
public sealed class TankAdditionalEnergyScript : Component
{
    private SceneObject? mOilUI;
    private int iAddEnergyNum;

    /// <summary>The counter.</summary>
    public string mPrefabPath { get; set; } = "EnergyGain";

    public void AddEnergyNum(int iEnergyNum, int iIntervalTime)
    {
        if (!mOilUI.Exists() && World.Find("UI Root/Panel_Dy") is { } panel && Templates.Create(mPrefabPath, panel) is { } counter)
        {
            mOilUI = counter;
            counter.Ensure<Pinned>().Target = Object;
        }

        iAddEnergyNum = iEnergyNum;
        Cancel(AdditionalEnergy);
        Every(Math.Max(iIntervalTime, 1), Math.Max(iIntervalTime, 1), AdditionalEnergy);
    }

    public void AdditionalEnergy()
    {
        if (mOilUI.Exists())
        {
            mOilUI.Send("SetDisplay", iAddEnergyNum);
            Tell(iAddEnergyNum);
        }
    }

    public void OnFinishCallBack() => Tell(1);

    protected override void SwitchedOff() => Cancel(AdditionalEnergy);

    protected override void Destroyed() => mOilUI.IfExists()?.Destroy();

    private static void Tell(int energy) =>
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_ADDITIONAL_ENERGY, new EventArgs_AdditionalEnergy(energy));
}
