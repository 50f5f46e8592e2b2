using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Languages;

namespace Pimm.Game.Hud;

public enum enBattleEnemyArrowType
{
    enBattleEnemyArrowType_Boss,
    enBattleEnemyArrowType_Soccer,
    enBattleEnemyArrowType_Base,
}

/// <summary>Points from the edge of the screen to what is outside: the boss, the ball or who has it, the enemy's base.</summary>
public sealed class BattleEnemyArrowScript : Component
{
    private const int Ball = 10, HasBall = 54;
    private const int EnemyBase = 1403;

    // Pixels of the window that stay free between the arrow and the edges.
    private const float Side = 50, Below = 70, Above = 40;

    private static readonly Color BaseColor = Color.FromBytes(255, 128, 128), BossColor = Color.FromBytes(255, 255, 128);

    /// <summary>Its right points at the target.</summary>
    public SceneObject? mSpriteArrows;

    public Label? mLabelName;
    public Sprite? mSpriteCrown;

    /// <summary>The crown stays here.</summary>
    public SceneObject? mTransformPos;

    public SceneObject? mSoccerObj;
    public SceneObject? mBossObj;

    /// <summary>Seen only while the target isn't.</summary>
    public SceneObject? mRoot;

    private enBattleEnemyArrowType mEnType;
    private TankActor? mBossTankActor;

    public void SetTarget(enBattleEnemyArrowType type)
    {
        mEnType = type;
        var isBoss = type == enBattleEnemyArrowType.enBattleEnemyArrowType_Boss;
        mSoccerObj.IfExists()?.Active = !isBoss;
        mBossObj.IfExists()?.Active = isBoss;
        (mSpriteCrown.IfExists()?.Object)?.Active = isBoss;
        (mLabelName.IfExists()?.Object)?.Active = type != enBattleEnemyArrowType.enBattleEnemyArrowType_Soccer;
    }

    protected override void FrameEnd()
    {
        if (!mSpriteArrows.Exists() || !mRoot.Exists() || TankActorManager.GetLocalPlayer() is not { } player)
        {
            return;
        }

        var target = mEnType switch
        {
            enBattleEnemyArrowType.enBattleEnemyArrowType_Base => FindBase(),
            enBattleEnemyArrowType.enBattleEnemyArrowType_Soccer => FindBall(),
            _ => FindBoss(player),
        };
        mRoot.Active = target is { } place && !IsSeen(place);
        if (mRoot.Active)
        {
            PointAt(target!.Value);
        }
    }

    private static bool IsSeen(Vector3 place) => place.X > 0 && place.X < Screen.Width && place.Y > 0 && place.Y < Screen.Height;

    private void PointAt(Vector3 target)
    {
        var size = new Vector2(Screen.Width, Screen.Height);
        var way = Vector2.Normalize(new Vector2(target.X, target.Y) - (size / 2));
        var place = Vector2.Clamp(
            (size / 2) + (way * Math.Max(size.X, size.Y) / 2), new Vector2(Side, Below), size - new Vector2(Side, Above));
        mSpriteArrows!.Position = Interface.ToWorld(place);
        mSpriteArrows.LocalAngles = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)));
        if (mSpriteCrown.Exists() && mTransformPos.Exists())
        {
            mSpriteCrown.Object.Position = mTransformPos.Position;
        }
    }

    private Vector3? FindBase()
    {
        Name(LocManager.GetInstance().GetText(EnemyBase), BaseColor);
        return TankActorManager.GetEnemyBase()?.GetScreenPos();
    }

    /// <summary>Who has the ball is followed in its place.</summary>
    private static Vector3? FindBall()
    {
        foreach (var tank in TankActorManager.GetAllTank())
        {
            if (tank.GetPlayerBuffList()?.Exists(static buff => buff.iBuffID == HasBall) == true)
            {
                return tank.GetScreenPos();
            }
        }

        var ball = SceneEntityManager.GetInstance().GetAllSceneEntity().Find(static entity => entity.GetBaseID() == Ball);
        return ball is null ? null : BattleStage.GetMainCamera()?.WorldToScreen(ball.Object.Position);
    }

    private Vector3? FindBoss(TankActor player)
    {
        if (!mBossTankActor.Exists())
        {
            mBossTankActor = DraskBattleBossHpScript.FindBoss();
        }

        if (!mBossTankActor.Exists() || mBossTankActor == player)
        {
            return null;
        }

        Name(mBossTankActor.GetName(), BossColor);
        return mBossTankActor.GetScreenPos();
    }

    private void Name(string? name, Color color)
    {
        if (mLabelName.Exists())
        {
            (mLabelName.Text, mLabelName.Color) = (name, color);
        }
    }
}
