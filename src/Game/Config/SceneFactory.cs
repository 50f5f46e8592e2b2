using Pimm.Core;
using Pimm.Game.Audio;

namespace Pimm.Game.Config;

/// <summary>The battle maps, and what stands on them to be shot at.</summary>
public sealed class SceneFactory : ZqSingleton<SceneFactory>
{
    private const int Brick = 2;
    private const float EffectSeconds = 3;

    private readonly Table<Rows.SceneItem> mSceneItemDic = new();
    private readonly Table<Rows.SceneElementItem> mSceneElementItemDic = new();

    public void Initlize()
    {
        mSceneItemDic.Load();
        mSceneElementItemDic.Load();
    }

    public Rows.SceneItem? GetSceneItem(int iID) => mSceneItemDic[iID];

    public Rows.SceneElementItem? GetSceneElementItem(int iSceneElementID) => mSceneElementItemDic[iSceneElementID];

    public List<Rows.SceneItem> GetAllSceneItemList() => [.. mSceneItemDic];

    /// <summary>The maps on which a rule can be played.</summary>
    public List<Rows.SceneItem> GetSceneItemListByType(int iType) => [.. mSceneItemDic.Where(row => row.mRule == iType && row.mIsBan != 1)];

    /// <summary>Plays an effect once at a place of the battle.</summary>
    public SceneObject? PlayEffect(string strEffect, Vector3 vPos)
    {
        if (Templates.Create(strEffect, World.Find("SceneRoot")) is not { } effect)
        {
            return null;
        }

        effect.Position = vPos;
        effect.LocalScale = Vector3.One;
        effect.Active = true;

        // What can break apart does so.
        effect.Send("Explosion");
        effect.DestroyAfter(EffectSeconds);
        return effect;
    }

    public void PlaySceneElementAppearEffect(int id, Vector3 vPos) => PlayEffect(GetSceneElementItem(id)?.mAppearEffects ?? "", vPos);

    public void PlaySceneElementDisAppearEffect(int id, Vector3 vPos)
    {
        if (GetSceneElementItem(id) is not { } element)
        {
            return;
        }

        var effect = element.mID == Brick ? PlayEffect(GetSceneItem(CurrentGame.Now.mMapID)?.mBrickDisappearEffect ?? "", vPos) : null;
        BattleSounds.Play(element.mDisAppearSound, effect);
    }
}
