using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>A bar over a block or a creature: how far something is, or how long it still takes.</summary>
public sealed class BlockProgress : Component
{
    private const int BuildingText = 766, SleepingText = 767, LeftText = 3;

    /// <summary>Of times that the player waits for.</summary>
    private static readonly Color WaitingColor = new(0.55f, 0.88f, 0.4f);

    /// <summary>Bars have room for words; whoever collects has none, and often works beside others.</summary>
    private static readonly (float Width, float Height) FullSize = (104, 19), WorkingSize = (46, 12);

    /// <summary>What flies about while somebody collects.</summary>
    private SceneObject? mCollectEffect;

    public ProgressBar? mSlider;
    public Label? mText;
    public Label? mSleepText;

    /// <summary>Wakes all who sleep in a house for diamonds.</summary>
    public SceneObject? mSpeedUp;

    /// <summary>Wakes one of them for an advert. It stays hidden where there are none.</summary>
    public SceneObject? mAdSpeedUp;

    public ProgressType mType { get; private set; }

    /// <summary>What the bar is over.</summary>
    [NotAValue]
    public SceneObject? Target { get; private set; }

    /// <summary>The sleeper whom an advert would wake.</summary>
    [NotAValue]
    public ActorAI? m_firstPimm { get; private set; }

    /// <summary>The bar over something that has one already.</summary>
    public static BlockProgress? Find(SceneObject target, string name = "prosess_bar") =>
        World.Find("UI Root/MapSigns") is { } root ? Find(root, target, name) : null;

    /// <summary>The bar over something; made when there is none. Null when there is no interface.</summary>
    public static BlockProgress? Over(SceneObject target, string name)
    {
        if (World.Find("UI Root/MapSigns") is not { } root)
        {
            return null;
        }

        if (Find(root, target, name) is { } known)
        {
            return known;
        }

        // Hidden ones don't notice that what they belonged to has gone.
        root.GetAllBelow<BlockProgress>(hidden: true).FindAll(static old => !old.Target.Exists()).ForEach(static old => old.Object.Destroy());
        if (Templates.Create("BlockProsess", root)?.Get<BlockProgress>() is not { } made)
        {
            return null;
        }

        (made.Target, made.Object.Name, made.Object.Ensure<Pinned>().Target) = (target, name, target);
        return made;
    }

    /// <summary>Shows the bar for some seconds, counted from the last time that somebody asked for it.</summary>
    public void ShowFor(float seconds)
    {
        Object.Active = true;
        Cancel(Hide);
        After(seconds, Hide);
    }

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_MAP_TREAT_BLOCK, HandleTreatBlock);

    protected override void EachFrame()
    {
        if (!Target.Exists())
        {
            Object.Destroy();
        }
    }

    protected override void SwitchedOff() => mCollectEffect.IfExists()?.Active = false;

    protected override void Destroyed() => mCollectEffect.IfExists()?.Destroy();

    public void SetDisplay(ProgressType type, float cur, float max, int sleepers = 0, ActorAI? firstPimm = null)
    {
        var texts = LocManager.GetInstance();
        var part = max > 0 ? Math.Clamp(cur / max, 0, 1) : 0;
        if (mSlider.Exists())
        {
            (mSlider.Value, mSlider.Bar) = (part, BarOf(type));
            if (type != mType)
            {
                (mSlider.Width, mSlider.Height) = type == ProgressType.collect ? WorkingSize : FullSize;
            }
        }

        (mType, m_firstPimm) = (type, firstPimm);

        mSpeedUp.IfExists()?.Active = type == ProgressType.sleep;
        mSleepText.IfExists()?.Text = type == ProgressType.sleep ? $"{texts.GetText(SleepingText)}({sleepers})" : "";
        mText.IfExists()?.Text = type switch
        {
            ProgressType.health => $"{(int)Math.Min(cur, max)}/{(int)max}",
            ProgressType.build => texts.GetText(BuildingText) ?? "",
            ProgressType.sleep or ProgressType.shop => BuildingLvUpFactory.GetInstance().GetTimeStr((int)MathF.Ceiling(max - cur)),
            ProgressType.countdown => texts.Format(LeftText, BuildingLvUpFactory.GetInstance().GetTimeStr((int)MathF.Ceiling(cur))),
            _ => "",
        };
        mText.IfExists()?.Color = type is ProgressType.sleep or ProgressType.shop ? WaitingColor : Color.White;
        ShowWork();
    }

    /// <summary>Bars are asked for in every step, so this leaves no garbage.</summary>
    private static BlockProgress? Find(SceneObject root, SceneObject target, string name)
    {
        foreach (var sign in root.Children)
        {
            if (sign.Name == name && sign.Get<BlockProgress>() is { } bar && bar.Target == target)
            {
                return bar;
            }
        }

        return null;
    }

    private static string BarOf(ProgressType type) => type switch
    {
        ProgressType.collect or ProgressType.build => "bar_orange",
        ProgressType.sleep => "bar_blue",
        ProgressType.shop or ProgressType.countdown => "bar_violet",
        _ => "bar_green",
    };

    private void Hide() => Object.Active = false;

    /// <summary>Work is heard and seen while it goes on.</summary>
    private void ShowWork()
    {
        var isCollecting = mType == ProgressType.collect;
        if (!Object.Active || !(isCollecting || mType == ProgressType.build))
        {
            return;
        }

        // Nobody hears the island below another screen.
        if (TileMapEditorManager.GetInstance().EditCameraObject.IfExists()?.Active == true)
        {
            ZqAudioSgl.GetInstance().PlaySingleLoopSoundEffect(isCollecting ? "City_collection" : "City_building");
        }

        if (isCollecting && Target.Exists())
        {
            mCollectEffect = mCollectEffect.IfExists() ?? Templates.Create("effect_caiji", Target);
            mCollectEffect.IfExists()?.Active = true;
        }
    }

    private void HandleTreatBlock(int iEventID, object? args)
    {
        if (args is EventArgs_TreatBlock treated && treated.block == Target)
        {
            SetDisplay(ProgressType.health, treated.curValue, treated.maxValue);
        }
    }
}
