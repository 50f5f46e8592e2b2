using Pimm.Core;

namespace Pimm.Game.Config;

/// <summary>The skills and the things that lie in a scene, as the client shows them.</summary>
public sealed partial class SkillFactory : ZqSingleton<SkillFactory>
{
    private readonly Table<Rows.SkillItem> mSkillItemDic = new();
    private readonly Table<Rows.SceneEntityItem> mSceneEntityItemDic = new();

    public void Initlize()
    {
        mSkillItemDic.Load();
        mSceneEntityItemDic.Load();
    }

    public Rows.SkillItem? GetSkillItem(int iID) => mSkillItemDic[iID];

    public Rows.SceneEntityItem? GetSceneEntityItem(int iID) => mSceneEntityItemDic[iID];

    public List<Rows.SkillItem> GetAllSkillList() => [.. mSkillItemDic];

    public List<Rows.SceneEntityItem> GetAllSceneEntityList() => [.. mSceneEntityItemDic];
}
