using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Engine.Drawing;
using Pimm.Game.Config;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;

namespace Pimm.Game.Actors;

/// <summary>Shows what lies on the field beside the tanks: things to pick up, mines, a ball.</summary>
public sealed class SceneEntityManager : ZqSingleton<SceneEntityManager>
{
    private readonly OrderedDictionary<int, SceneEntity> mSceneEntityDic = [];
    private readonly List<SceneEntity> mSceneEntityList = [];

    /// <summary>Where the last thing lay that somebody has picked up.</summary>
    public Vector3 LastTaken { get; private set; }

    /// <summary>Begins anew for a battle. What the last one has left goes back to its pool.</summary>
    public void Initlize()
    {
        PBNetworkWrapper.Listen(OnReplicateMoveMsg, this);
        foreach (var entity in mSceneEntityDic.Values)
        {
            Release(entity);
        }

        mSceneEntityDic.Clear();
    }

    public SceneEntity? GetSceneEntity(int handle) => mSceneEntityDic.GetValueOrDefault(handle).IfExists();

    /// <summary>All that is shown. The list is used again for the next question.</summary>
    public List<SceneEntity> GetAllSceneEntity()
    {
        mSceneEntityList.Clear();
        mSceneEntityList.AddRange(mSceneEntityDic.Values.Where(entity => entity.Exists()));
        return mSceneEntityList;
    }

    public void AddSceneEntity(SceneEntityBase entity)
    {
        if (SkillFactory.GetInstance().GetSceneEntityItem(entity.iBaseID) is not { } row)
        {
            Log.Error($"No Config CSV : {entity.iBaseID}");
            return;
        }

        var (master, player) = (TankActorManager.GetPlayer(entity.iMasterHandle), TankActorManager.GetLocalPlayer());
        var isEnemy = entity.iBaseID switch
        {
            SceneEntity.LeftGoal => player?.GetRoomSide() == RoomSide.enRoomSide_Red,
            SceneEntity.RightGoal => player?.GetRoomSide() != RoomSide.enRoomSide_Red,

            // Mines hurt without sides, too: there all are enemies.
            _ => master is not null && player is not null
                && (TankActor.IsPlainGame ? master != player : master.GetRoomSide() != player.GetRoomSide()),
        };
        var model = isEnemy && row.mModel1.Length > 0 ? row.mModel1 : row.mModel;
        if (model.Length == 0)
        {
            Log.Warning($"No Config Model In BaseID : {entity.iBaseID}");
            return;
        }

        if (ZqObjectPoolManager.GetInstance().Aquire(model) is not { } pooled)
        {
            return;
        }

        if (GetSceneEntity(entity.iHandle) is { } old)
        {
            Release(old);
        }

        if (row.mIsUsePrefabRotate == 1 && master is not null)
        {
            FaceLike(master, pooled);
        }

        var shown = pooled.Object.Ensure<SceneEntity>();
        shown.SetSceneEntity(entity);
        mSceneEntityDic[entity.iHandle] = shown;
        pooled.Object.JumpTo(shown.GetPos());
        shown.PlayAppearAnimtion();
    }

    /// <param name="delList">Where those that go have been last.</param>
    public void RemoveSceneEntity(int handle, List<SceneEntityBase> delList)
    {
        if (!mSceneEntityDic.Remove(handle, out var entity) || !entity.Exists())
        {
            return;
        }

        LastTaken = entity.GetMasterHandleID() > 0 ? LastTaken : entity.GetPos();
        if (SkillFactory.GetInstance().GetSceneEntityItem(entity.GetBaseID()) is { mDisAppearEffect.Length: > 0 } row
            && ZqObjectPoolManager.GetInstance().Aquire(row.mDisAppearEffect) is { } effect)
        {
            const float WithoutParticles = 1.5f;
            var place = delList.Find(last => last.iHandle == handle)?.pos is { } pos ? new Vector3(pos.x, pos.y, pos.z) : entity.GetPos();
            effect.Object.JumpTo(place, Quaternion.CreateFromAxisAngle(Vector3.UnitY, entity.GetRotation()));
            effect.DelayRelease(effect.Object.GetBelow<Particles>()?.Duration ?? WithoutParticles);
        }

        Release(entity);
    }

    public void OnReplicateMoveMsg(ReplicateMsg msg)
    {
        for (var i = 0; i < msg.count; i++)
        {
            GetSceneEntity(msg.szMoveList[i].entityHandle)?.AddReplicateMove(msg.szMoveList[i]);
        }
    }

    private static void Release(SceneEntity entity)
    {
        if (entity.Exists())
        {
            entity.ClearMove();
            ZqObjectPoolManager.GetInstance().Release(entity.Object);
        }
    }

    /// <summary>Turns the parts as their template has them, or the other way round for whoever looks there.</summary>
    private static void FaceLike(TankActor master, ZqObjectPoolRes pooled)
    {
        var yaw = Angles3.Of(master.GetRotation()).Y;
        foreach (var part in pooled.Object.Children)
        {
            part.LocalAngles = part.LocalAngles with { Y = yaw >= 180 ? 180 : 0 };
        }
    }
}
