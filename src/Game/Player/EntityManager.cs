using Pimm.Core;
using Pimm.Game.Config;

namespace Pimm.Game.Player;

/// <summary>Makes entities.</summary>
public sealed class EntityManager : ZqSingleton<EntityManager>
{
    /// <summary>Null when the entity can't be made.</summary>
    public T? CreateEntityCommon<T>(EntityCreateCtx ctx)
        where T : Entity, new()
    {
        var entity = new T();
        return entity.Create(ctx) ? entity : null;
    }

    /// <summary>Makes a hero; null when the game has no such hero.</summary>
    /// <param name="bAutoCreateGameObj">1 also makes its model, hidden, in place of the object in <paramref name="ctx"/>.</param>
    public Entity? CreateTank(EntityCreateCtx ctx, int bAutoCreateGameObj)
    {
        if (TankFactory.GetInstance().GetTankItem(ctx.mTankID) is not { } row)
        {
            return null;
        }

        if (bAutoCreateGameObj == 1 && TankFactory.GetInstance().GetTankSkinItemByID(row.mTankDefaultSkinID) is { } skin)
        {
            if (ctx.mBindObj.Exists())
            {
                ctx.mBindObj.Destroy();
            }

            ctx.mBindObj = Templates.Create(skin.mArtName);
            if (ctx.mBindObj.Exists())
            {
                ctx.mBindObj.Active = false;
            }
            else
            {
                Log.Error($"坦克ID : {row.mID} 不存在资源名为:{skin.mArtName}的坦克!!!");
            }
        }

        return CreateEntityCommon<Tank>(ctx);
    }
}
