using Pimm.Core.Events;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>
/// Whatever moves about the base by itself: creatures, bubbles, hearts, drops. What they do in which case says their
/// behaviour; the free layer decides when sleep and work are over.
/// </summary>
public sealed partial class ActorAI : BehaviourAgent, ICreature
{
    private FreeLayer _layer = null!;
    private Skeleton? _skeleton;
    private PimmSign? _sign;

    /// <summary>What flies about while it works.</summary>
    private SceneObject? _workEffect;

    private string _shown = "";

    /// <summary>Its own number on the map. 0 for what is never saved.</summary>
    public int UID { get; set; }

    public ActorType Type { get; set; }

    /// <summary>The element that says what it is, or what a bubble holds.</summary>
    public int m_BlockId;

    int ICreature.Element => m_BlockId;

    [NotAValue]
    public bool Clicked { get; set; }

    [NotAValue]
    public bool OnDrag { get; set; }

    /// <summary>The hero that carries the creature; none when not above 0.</summary>
    public int m_EquippedHeroID = -1;

    /// <summary>The element in its hands; none when not above 0.</summary>
    public int m_CollectedItemID = -1;

    public int m_curEnergy;

    public int m_maxEnergy;

    /// <summary>Points of work a second.</summary>
    public int m_ActionSpeed;

    /// <summary>Seconds; 0 when awake.</summary>
    public float m_SleepingLeftTime;

    /// <summary>Points of work until it has something in its hands.</summary>
    public float m_CollectingLeftPoint;

    [NotAValue]
    public SceneObject? m_ActionTarget { get; set; }

    [NotAValue]
    public SceneObject? m_SleepingTarget { get; set; }

    /// <summary>The block to which the player has sent it.</summary>
    [NotAValue]
    public SceneObject? m_ManualActionTarget { get; private set; }

    private TileMapEdit Map => Editor.m_tileMapEdit;

    private TileMapEditorManager Editor => (TileMapEditorManager)_layer.m_TileMapEditorMgr;

    public bool IsEquipped() => m_EquippedHeroID > 0;

    public int GetEquippedHeroUid() => m_EquippedHeroID;

    public bool IsSleeping() => m_SleepingLeftTime > 0;

    public bool IsCollecting() => m_CollectingLeftPoint > 0;

    public bool HasCollectedItem() => m_CollectedItemID > 0;

    public int GetCurEnergy() => m_curEnergy;

    public bool IsClicked() => Clicked;

    public bool IsOnDrag() => OnDrag;

    /// <summary>Has it time and strength for something new?</summary>
    public bool CanUse() =>
        m_curEnergy > 0 && !IsSleeping() && !IsCollecting() && !HasCollectedItem() && !m_ManualActionTarget.Exists() && !_layer.IsPimmInBuilding(this);

    /// <summary>Puts it onto its layer and lets it begin.</summary>
    public void Begin(FreeLayer layer, bool isGuest)
    {
        _layer = layer;
        UseTree(Type switch
        {
            ActorType.eBubble => "BubbleAI",
            ActorType.eHealthBubble => "HealthBubbleAI",
            ActorType.eLoveHeart => "LoveHeartAI",
            ActorType.eWaterDrop => "WaterDropAI",
            _ => isGuest ? "GuestPimmAI" : "PimmAI",
        });
    }

    /// <summary>Takes from the table what all creatures of a kind have in common.</summary>
    public void InitPimm(Rows.ElementItem row) => (m_maxEnergy, m_curEnergy, m_ActionSpeed) = (row.mPimmEnergy, row.mPimmInitEnergy, row.mPimmActionSpeed);

    /// <summary>Goes on where the creature was when it was saved. One that slept lies down again, if its house is still there.</summary>
    public void InitPimmRecord(stPimm record)
    {
        (m_curEnergy, m_EquippedHeroID, m_CollectedItemID) = (Math.Max(record.iCurEnergy, 0), record.iEquippedHeroID, record.iCollectedItemID);
        ShowCollectedItem();
        if (record.fSleepingLeftTime > 0)
        {
            m_SleepingTarget = _layer.BlockBelow(this);
            if (_layer.DoSleep(this))
            {
                m_SleepingLeftTime = Math.Min(record.fSleepingLeftTime, m_SleepingLeftTime);
                PauseAI();
                Object.Active = false;
            }
        }
    }

    public void PauseAI() => IsPaused = true;

    /// <summary>Forgets what it was told, and begins its behaviour anew.</summary>
    public void RestartAI()
    {
        (IsPaused, m_ManualActionTarget) = (false, null);
        StartOver();
    }

    public void SavePimm() => Editor.SaveMap(SaveMapFlags.Pimm);

    public void SaveBubble() => Editor.SaveMap(SaveMapFlags.Bubble);

    public bool Equip(int heroID)
    {
        if (IsEquipped())
        {
            return false;
        }

        m_EquippedHeroID = heroID;
        SavePimm();
        return true;
    }

    public void Unequip()
    {
        if (m_EquippedHeroID >= 0)
        {
            m_EquippedHeroID = -1;
            SavePimm();
        }
    }

    /// <summary>Plays a clip of the model again and again. At work there are sparks.</summary>
    public void SetAnimation(string name)
    {
        _skeleton = _skeleton.IfExists() ?? Object.GetBelow<Skeleton>();
        if (_skeleton.Exists() && _skeleton.Clip != name)
        {
            _skeleton.Play(name, loop: true);
        }

        if (name != "attack")
        {
            _workEffect.IfExists()?.Destroy();
        }
        else if (!_workEffect.Exists())
        {
            _workEffect = Templates.Create("jinglign_caiji", Object);
        }
    }

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_MAP_TOUCH_BLOCK, HandleTouchBlock);

    /// <summary>The picture for what the creature is up to; "" when it only strolls about or has its hands full, which everybody sees.</summary>
    private string Doing() =>
        _layer.IsPimmInBuilding(this) ? "build"
        : m_SleepingTarget.Exists() || _skeleton.IfExists()?.Clip == "sleep" ? "sleep"
        : "";

    private void ShowDoing()
    {
        var doing = Doing();
        if (doing != _shown)
        {
            _sign = _sign.IfExists() ?? PimmSign.Over(this);
            _sign.IfExists()?.Show(doing);
            _shown = doing;
        }
    }

    protected override void Destroyed()
    {
        _sign.IfExists()?.Object.Destroy();
        if (_layer.Exists())
        {
            _layer.Remove(this);
        }
    }

    protected override void EachFrame()
    {
        if (Type == ActorType.ePimm)
        {
            ShowDoing();
        }
        else if (Type == ActorType.eWaterDrop)
        {
            TellOfWater();
        }

        if (OnDrag)
        {
            return;
        }

        if (m_ManualActionTarget.Exists())
        {
            GoToWork(m_ManualActionTarget);
        }
        else if (Tick() is BehaviourStatus.Success or BehaviourStatus.Failure)
        {
            StartOver();
        }
    }

    private void HandleTouchBlock(int iEventID, object? args)
    {
        if (args is SceneObject block && block == m_ManualActionTarget)
        {
            RestartAI();
        }
    }
}
