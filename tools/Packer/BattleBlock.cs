using System.Globalization;
using System.Xml.Linq;
using Pimm.Engine;
using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.Packer;

/// <summary>A block of battle maps: its number, what the battle room makes of it, and its character in the ground's text.</summary>
internal sealed record BattleBlock(int Id, SceneItem Item, char Sign)
{
    public const string Folder = "content/templates/blocks";

    public bool StopsTanks => Item.iSceneItemType
        is enSceneItemType.enSceneItem_Brick or enSceneItemType.enSceneItem_RiverBrick or enSceneItemType.enSceneItem_Blocking;

    /// <summary>All blocks by their numbers: Block11 is 11. Templates without a part in battles are no blocks of battle maps.</summary>
    public static SortedDictionary<int, BattleBlock> ReadAll(Repository repository)
    {
        var blocks = new SortedDictionary<int, BattleBlock>();
        foreach (var file in repository.Files(Folder, "*.xml"))
        {
            if (Read(file, XmlText.Parse(file, repository.Read(file))) is { } block)
            {
                blocks.Add(block.Id, block);
            }
        }

        return blocks;
    }

    /// <summary>The table from which battle rooms read them: their count, then number, length and item of each.</summary>
    public static byte[] PackTable(IReadOnlyCollection<BattleBlock> blocks)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write((short)blocks.Count);
        foreach (var block in blocks)
        {
            using var item = new MemoryStream();
            Serializer.Serialize(item, block.Item);
            writer.Write((short)block.Id);
            writer.Write((int)item.Length);
            writer.Write(item.ToArray());
        }

        writer.Flush();
        return stream.ToArray();
    }

    private static BattleBlock? Read(string file, XElement root)
    {
        if (root.Element("SceneBlock") is not { } scene
            || !int.TryParse(Path.GetFileNameWithoutExtension(file)["Block".Length..], CultureInfo.InvariantCulture, out var id))
        {
            return null;
        }

        var type = Enum.TryParse<enSceneItemType>(Text(scene, "type"), out var known)
            ? known
            : throw new ContentException(file, 1, $"there is no kind of item \"{Text(scene, "type")}\"");
        var item = new SceneItem { iSceneItemType = type, pos = new PBVector3(), qua = new PBQuat { w = 1 }, iScneID = (int)Number(scene, "id") };
        if (Number(scene, "radius") is > 0 and var radius)
        {
            var height = scene.Attribute("height") is null ? 1 : Number(scene, "height");
            (item.iShapeType, item.capsuleShape) = (enShape.enShape_Capsule, new CapsuleShape { radius = radius, height = height });
            item.centerPos = new PBVector3 { y = height / 2 };
        }
        else if (Array.ConvertAll(Text(scene, "size").Split(' ', StringSplitOptions.RemoveEmptyEntries), Parse) is [var x, var y, var z])
        {
            (item.iShapeType, item.boxShape) = (enShape.enShape_Box, new BoxShape { x = x, y = y, z = z });
        }

        return new BattleBlock(id, item, Text(scene, "sign") is [var sign, ..] ? sign : '.');
    }

    private static string Text(XElement element, string name) => element.Attribute(name)?.Value ?? "";

    private static float Number(XElement element, string name) => Parse(Text(element, name));

    private static float Parse(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
