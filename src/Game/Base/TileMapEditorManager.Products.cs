using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Base;

/// <summary>What appears on the base without a tile of its own: bubbles, health, creatures, beams of light.</summary>
public sealed partial class TileMapEditorManager
{
    private const float BeamTime = 10;

    /// <summary>Which elements the player has found: element 70 is bit 6 of word 2.</summary>
    private static readonly Static<List<uint>> FoundElements = new(() => []);

    /// <summary>Who has found them.</summary>
    private static readonly Static<string> Finder = new(() => "");

    public static List<uint> s_ElementFlag => FoundElements.Value;

    public SceneObject m_TreatBubbleRoot { get; private set; } = null!;

    public SceneObject m_BubbleRoot { get; private set; } = null!;

    public SceneObject m_PimmRoot { get; private set; } = null!;

    /// <summary>Where bubbles appear that come from nowhere on the map.</summary>
    public Vector3 m_BubbleBornPoint { get; set; }

    /// <summary>Gives what lives on the free layer its places there.</summary>
    public void InitFreeLayerChildRoots()
    {
        m_TreatBubbleRoot = new SceneObject("TreatBubbleRoot", m_freeLayer.Object);
        m_BubbleRoot = new SceneObject("BubbleRoot", m_freeLayer.Object);
        m_PimmRoot = new SceneObject("PimmRoot", m_freeLayer.Object);
    }

    /// <summary>A number that no bubble and no creature has: the one that came second would replace the first in the next save.</summary>
    public int GenerateBubbleUID()
    {
        int uid;
        do
        {
            uid = Chance.Range(1, int.MaxValue);
        }
        while (m_freeLayer.m_Bubbles.ContainsKey(uid) || m_freeLayer.m_Pimms.ContainsKey(uid));

        return uid;
    }

    /// <summary>Puts an element into a new bubble, which appears near the place for bubbles.</summary>
    public ActorAI CreateElementBubble(int blockId)
    {
        var bubble = AddBubble(blockId, GenerateBubbleUID(), m_BubbleBornPoint + SomeWay(3));
        SaveMap(SaveMapFlags.Bubble);
        return bubble;
    }

    SceneObject ITileMapEditor.CreateElementBubble(int blockId, Vector3 position)
    {
        var bubble = CreateElementBubble(blockId).Object;
        bubble.LocalPosition = position + SomeWay(1);
        return bubble;
    }

    /// <summary>Shows a bubble that exists, with its element inside.</summary>
    public ActorAI AddBubble(int blockId, int uid, Vector3 position)
    {
        var bubble = AddActor("paopao", m_BubbleRoot, ActorType.eBubble, blockId, uid, position);
        if (m_freeLayer.createBlock(blockId) is { } model)
        {
            TileMap.getBlockSize(blockId, out var sizeX, out var sizeY);
            var scale = sizeX > 1 || sizeY > 1 ? 0.35f : 0.5f;
            model.SetParent(bubble.Object.Children.Count > 0 ? bubble.Object.Children[0] : bubble.Object, keepWorld: false);
            model.LocalScale = new Vector3(scale);
            model.LocalPosition = new Vector3((sizeX - 1) * scale / 2, -0.15f, (sizeY - 1) * scale / 2);
        }

        m_freeLayer.AddBubble(bubble);
        return bubble;
    }

    /// <summary>Lets health out that looks for ground to heal. It isn't saved.</summary>
    public void CreateTreatBubble(Vector3 position, int healthPoint) =>
        AddActor("zhiliao", m_TreatBubbleRoot, ActorType.eHealthBubble, 0, 0, position).m_HealthPoint = healthPoint;

    /// <summary>Makes a creature near a place; null when there is no such element.</summary>
    public ActorAI? CreateElementPimm(int blockId, Vector3 position)
    {
        if (ElementFactory.GetInstance().ElementItem(blockId) is null)
        {
            Log.Error($"not exist this pimm {blockId},please check element.csv file....");
            return null;
        }

        var beside = position + SomeWay(1);
        var creature = AddPimm(blockId, GenerateBubbleUID(), m_freeLayer.IsLand(beside) ? beside : position);
        creature.InitPimm(ElementFactory.GetInstance().ElementItem(blockId)!);
        SaveMap(SaveMapFlags.Pimm);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PLAYERINFO_ADVANCE_RED);
        return creature;
    }

    SceneObject? ITileMapEditor.CreateElementPimm(int blockId, Vector3 position) => CreateElementPimm(blockId, position)?.Object;

    /// <summary>Shows a creature that exists.</summary>
    public ActorAI AddPimm(int blockId, int uid, Vector3 position)
    {
        var creature = AddActor(m_freeLayer.CreateBlockAt(0, 0, blockId), m_PimmRoot, ActorType.ePimm, blockId, uid, position);
        m_freeLayer.AddPimm(creature);
        return creature;
    }

    /// <summary>Is it something that the player has still to find?</summary>
    public static bool IsElementLocked(int blockId) => ElementFactory.GetInstance().IsBeNewFound(blockId)
        && (s_ElementFlag.ElementAtOrDefault(blockId / 32) & (1u << (blockId % 32))) == 0;

    /// <summary>The player has got an element, perhaps for the first time.</summary>
    public void CheckFindNewElement(int blockId)
    {
        if (IsElementLocked(blockId))
        {
            InitElementFlag([.. Enumerable.Repeat(0u, blockId / 32), 1u << (blockId % 32)]);
            SaveMap(SaveMapFlags.ElementFlag);
            Log.Info($"Found new Element : {blockId}");
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_FOUND_NEW_BLOCK, blockId);
        }
    }

    /// <summary>Another player may have been here before.</summary>
    private static void ForgetOthersElements()
    {
        if (Finder.Value != MyUUID)
        {
            Finder.Value = MyUUID;
            s_ElementFlag.Clear();
        }
    }

    /// <summary>Adds elements to those that have been found: nothing is ever forgotten.</summary>
    public static void InitElementFlag(IReadOnlyList<uint> words)
    {
        for (var i = 0; i < words.Count; i++)
        {
            if (i == s_ElementFlag.Count)
            {
                s_ElementFlag.Add(0);
            }

            s_ElementFlag[i] |= words[i];
        }
    }

    /// <summary>Lets a beam of light fall on something new.</summary>
    public void AddBornEffect(SceneObject? newBlock)
    {
        if (newBlock.Exists() && Templates.Create("guangshu", newBlock) is { } beam)
        {
            beam.Position = getBlockCenterPos(newBlock);
            beam.DestroyAfter(BeamTime);
        }
    }

    /// <summary>The middle of what a block covers, in the world.</summary>
    public static Vector3 getBlockCenterPos(SceneObject? block) => !block.Exists() ? Vector3.Zero
        : block.Get<OrientedBlock>() is { } size ? block.Position - new Vector3((size.m_blockSizeX - 1) / 2f, 0, (size.m_blockSizeY - 1) / 2f)
        : block.Position;

    public bool HasRoomFor(int element, bool tell)
    {
        var elements = ElementFactory.GetInstance();
        var isHero = elements.GetShopItemId(element) > 0;
        if (isHero ? GameTool.IsCanAddHero() : elements.GetPimmEggNextId(element).Length == 0 || GameTool.IsCanAddPimm())
        {
            return true;
        }

        if (tell)
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PIMM_ADVANCE_BAG_ENOUGH, isHero);
        }

        return false;
    }

    private static Vector3 SomeWay(float farthest)
    {
        var (sin, cos) = MathF.SinCos(Chance.Range(0f, MathF.Tau));
        return new Vector3(cos, 0, sin) * Chance.Range(0f, farthest);
    }

    private ActorAI AddActor(string template, SceneObject root, ActorType type, int blockId, int uid, Vector3 position) =>
        AddActor(Templates.Create(template, root), root, type, blockId, uid, position);

    private ActorAI AddActor(SceneObject? item, SceneObject root, ActorType type, int blockId, int uid, Vector3 position)
    {
        // What has no picture is there all the same, or it would be missing in the next save.
        item ??= new SceneObject("", root);
        item.SetParent(root, keepWorld: false);
        (item.Name, item.LocalPosition) = ($"{uid}", position);
        if (item.GetBelow<Collider>() is null && type is not (ActorType.eHealthBubble or ActorType.eLoveHeart))
        {
            // What fingers take hold of.
            var body = item.Add<SphereCollider>();
            (body.Radius, body.Center) = (0.5f, new Vector3(0, 0.45f, 0));
        }

        item.SetLayerBelow(type == ActorType.ePimm ? Layers.Pimm : Layers.Bubble);
        var actor = item.Ensure<ActorAI>();
        (actor.UID, actor.Type, actor.m_BlockId) = (uid, type, blockId);
        actor.Begin(m_freeLayer, IsGuest);
        return actor;
    }
}
