using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Runes;

/// <summary>What a place of the board is.</summary>
public enum SlotState
{
    None,

    /// <summary>Open, without a rune.</summary>
    Empty,
    Fill,

    /// <summary>Locked, and for sale.</summary>
    Limiting,

    /// <summary>Locked, until the one before it is open.</summary>
    Close,
}

/// <summary>The places of the board, in the order of their numbers.</summary>
public sealed class RunePosScript : Component
{
    public PageRuneUnitScript[] mUnits = [];

    public void SetHighLight(int highLightId) => Array.ForEach(mUnits, unit => unit.SetHighLight(unit.slotid == highLightId));

    public SlotState GetSlotState(int slotId) => Array.Find(mUnits, unit => unit.slotid == slotId).IfExists()?.state ?? SlotState.None;

    protected override void Created()
    {
        foreach (var (place, unit) in mUnits.Index())
        {
            (unit.slotid, unit.mRunePagesScript) = (place + 1, Object.GetAbove<RunePagesScript>());
        }
    }
}

/// <summary>One place of the board.</summary>
public sealed class PageRuneUnitScript : Component
{
    private const int OpensAtLevel = 1215;

    /// <summary>The frames of each colour: open, for sale, locked.</summary>
    private static readonly string[] Frames = ["hong", "lan", "lv"];

    public UITextureInfo? mT;
    public Sprite? mD;
    public SceneObject? mHl;
    public Label? mLbl;
    public SceneObject? mLock;

    [NotAValue]
    public RunePagesScript? mRunePagesScript { get; set; }

    [NotAValue]
    public int slotid { get; set; }

    [NotAValue]
    public SlotState state { get; private set; } = SlotState.Close;

    public void RefreshUI(SlotState stat, int runeId)
    {
        if (stat is < SlotState.Empty or > SlotState.Close || RuneFactory.GetInstance().GetRuneSlotItemByID(slotid) is not { mType: >= 1 and <= 3 } slot)
        {
            Log.Error($"未知类型 {stat}");
            return;
        }

        state = stat;
        var frame = stat switch { SlotState.Limiting => 2, SlotState.Close => 3, _ => 1 };
        mD.IfExists()?.Image = $"zb_di{Frames[slot.mType - 1]}{frame}";
        mT.IfExists()?.Object.Active = stat == SlotState.Fill;
        if (stat == SlotState.Fill)
        {
            mT.IfExists()?.SetDisplay(RuneFactory.GetInstance().GetRuneItemByID(runeId)?.mArtID ?? "");
        }

        mLock.IfExists()?.Active = stat == SlotState.Close;
        if (mLbl.Exists())
        {
            mLbl.Object.Active = stat == SlotState.Limiting;
            mLbl.Text = LocManager.GetInstance().Format(OpensAtLevel, slot.mLimitLevel);
        }
    }

    public void OnBtnClick() => mRunePagesScript.IfExists()?.OnSlotClick(slotid);

    public void SetHighLight(bool b) => mHl.IfExists()?.Active = b;
}
