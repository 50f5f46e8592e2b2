using Pimm.Shared.Protocol;

namespace Pimm.Room.Battle.Field;

/// <summary>Where players of a side begin. Its capsule is the shape of their tanks.</summary>
public sealed class ScenePlayerStart : Component
{
    /// <summary>The side.</summary>
    public int ID { get; set; }

    internal SceneItem ToItem()
    {
        var capsule = Object.Get<CapsuleCollider>();
        return new SceneItem
        {
            iSceneItemType = enSceneItemType.enSceneItem_PlayerStart,
            iScneID = ID,
            pos = Object.Position.ToProtocol(),
            qua = Object.Rotation.ToProtocol(),
            centerPos = (capsule?.Center ?? Vector3.Zero).ToProtocol(),
            iShapeType = enShape.enShape_Capsule,
            capsuleShape = new CapsuleShape { radius = capsule?.Radius ?? 0.5f, height = capsule?.Height ?? 1 },
        };
    }
}
