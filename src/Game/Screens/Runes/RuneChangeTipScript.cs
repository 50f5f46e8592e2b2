using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Runes;

/// <summary>What has happened to a rune.</summary>
public enum SlotChangeType
{
    Up,
    Down,
}

/// <summary>Names a rune that was placed or taken out, and what that changes. It goes away by itself.</summary>
public sealed class RuneChangeTipScript : Component
{
    private const int Placed = 1315, TakenOut = 1316;
    private const float Seconds = 2;

    public Label? mName;
    public Label? mDes;

    public void RefreshUI(int runeId, SlotChangeType t)
    {
        Cancel(OnClose);
        if (RuneFactory.GetInstance().GetRuneItemByID(runeId) is not { } rune)
        {
            Log.Error("RuneChangeTipScript loData null");
            OnClose();
            return;
        }

        var (texts, isOn) = (LocManager.GetInstance(), t == SlotChangeType.Up);
        mName.IfExists()?.Text = texts.Format(isOn ? Placed : TakenOut, texts.GetText(rune.mName) ?? "");
        mDes.IfExists()?.Text = string.Join("   ", RuneFactory.CSVStringToPropDataList(rune.mProperty)
            .Select(property => RuneZonePropTextScript.NameOf(property) + (isOn ? " +" : " -") + RuneZonePropTextScript.TextOf(property)));
        After(Seconds, OnClose);
    }

    public void OnClose() => RuneChangeTipSgl.Hidden();
}

[Screen("UI/RuneChangeTip")]
public sealed class RuneChangeTipSgl : OpenerSgl<RuneChangeTipSgl, RuneChangeTipScript>
{
    public void Open(int runeId, SlotChangeType t) => Show()?.RefreshUI(runeId, t);
}
