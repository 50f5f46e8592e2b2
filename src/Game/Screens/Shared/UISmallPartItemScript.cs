using Pimm.Engine.Drawing;
using Pimm.Game.Base;
using Pimm.Game.Config;

namespace Pimm.Game.Screens.Shared;

/// <summary>One place on the stage, for a hero in one of its skins.</summary>
public sealed class UISmallPartItemScript : Component
{
    private const float Spacing = 1.5f;
    private const float SecondsToTurn = 0.25f;
    private const float SecondsToAppear = 0.4f;

    /// <summary>What the models stand in. It moves as a whole.</summary>
    public SceneObject? m3DRootObj;

    /// <summary>How far who looks to the right turns to the player.</summary>
    public float mYaw = 35;

    private readonly List<(Renderer Part, float Alpha)> _appearing = [];
    private Skeleton[] _models = [];
    private float _shown;
    private float? _yaw;

    public int mIndex { get; private set; }

    public void Setdisplay(Rows.TankSkinItem? tankSkin, int iIndex)
    {
        mIndex = iIndex;
        if (tankSkin is null || !m3DRootObj.Exists())
        {
            return;
        }

        m3DRootObj.DestroyChildren();
        _appearing.Clear();
        var models = ModelsOf(tankSkin);
        var places = QueueHelp.CalculateArrangementPos(Vector3.Zero, models.Count, Spacing);
        for (var i = 0; i < models.Count; i++)
        {
            models[i].SetParent(m3DRootObj, keepWorld: false);
            (models[i].LocalPosition, models[i].LocalRotation, models[i].LocalScale) = (places[i], Quaternion.Identity, Vector3.One);
        }

        _models = [.. models.Select(model => model.GetBelow<Skeleton>(hidden: true)).OfType<Skeleton>()];
    }

    /// <summary>Has who was just placed here appear little by little.</summary>
    public void FadeIn()
    {
        if (m3DRootObj.Exists() && _appearing.Count == 0)
        {
            _appearing.AddRange(m3DRootObj.GetAllBelow<Renderer>(hidden: true).Select(part => (part, part.Alpha)));
            Fade(0);
        }
    }

    public void MoveToTargetPos(Vector3 vTargetPos, float duration)
    {
        if (m3DRootObj.Exists())
        {
            var way = m3DRootObj.Ensure<TweenPosition>();
            (way.From, way.To, way.Duration) = (m3DRootObj.LocalPosition, vTargetPos, duration);
            way.Restart();
        }
    }

    /// <param name="isLoop">False goes back to standing afterwards.</param>
    public void PlayAnimation(TankAnimtionType animtionType, bool isRight, bool isLoop)
    {
        if (animtionType.ClipName() is not { } clip)
        {
            return;
        }

        Face(isRight ? mYaw : 180 - mYaw);
        foreach (var model in _models.Where(model => model.Exists()))
        {
            // What the last clip has hung on the hero goes with it.
            model.Object.Send("OnInterrupt");
            model.ToSetUpPose();
            model.ClearTracks();
            model.Play(clip, isLoop);
            if (!isLoop)
            {
                model.Queue(TankAnimtionType.TankBodyAnimtionType_Stand.ClipName()!, loop: true);
            }
        }
    }

    protected override void EachFrame()
    {
        if (_appearing.Count > 0)
        {
            Fade(MathF.Min(_shown + Clock.RealFrameTime / SecondsToAppear, 1));
        }
    }

    /// <summary>Glass stays as clear as it is.</summary>
    private void Fade(float share)
    {
        _shown = share;
        foreach (var (part, alpha) in _appearing.Where(entry => entry.Part.Exists()))
        {
            part.Alpha = alpha * share;
        }

        if (share >= 1)
        {
            _appearing.Clear();
        }
    }

    private void Face(float yaw)
    {
        if (m3DRootObj.Exists() && _yaw != yaw)
        {
            // A place that is hidden turns when it comes to the front.
            _yaw = yaw;
            var turn = m3DRootObj.Ensure<TweenRotation>();
            (turn.From, turn.To, turn.Duration, turn.Easing) = (m3DRootObj.LocalAngles, new Vector3(0, yaw, 0), SecondsToTurn, Easing.InOut);
            turn.Restart();
        }
    }

    /// <summary>Heroes that call helpers are shown by these, all others in the skin itself.</summary>
    private static List<SceneObject> ModelsOf(Rows.TankSkinItem skin)
    {
        var models = TankFactory.GetInstance().GetTankObjsByTankID(skin.mTankID);
        if (models.Count == 1 && Assets.Get<Template>(skin.mArtName) is { } template)
        {
            models[0].Destroy();
            return [template.Create()];
        }

        return models;
    }
}
