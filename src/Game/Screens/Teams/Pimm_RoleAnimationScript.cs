using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>A place on the stage of a clan, where a member or a boss stands.</summary>
public sealed class Pimm_RoleAnimationScript : Component
{
    private static readonly Color Own = Color.FromBytes(139, 224, 102);

    /// <summary>What the model stands in.</summary>
    public SceneObject? mRoot;
    public Label? mLabelInfo;

    /// <summary>Who stands here; null for bosses.</summary>
    [NotAValue]
    public TeamMember? mTeamMember { get; set; }

    public void SetDisplay(stSpecTank specTank)
    {
        if (mTeamMember is { } member && mLabelInfo.Exists())
        {
            mLabelInfo.Text = $"{GameTool.ShortLevel(member.iPlayerLevel)} {member.strName}";
            mLabelInfo.Color = MyClan.IsMe(member.strUUID) ? Own : Color.White;
        }

        SetModel(specTank.lstSkinList is [var skin, ..] ? skin.iSkinID : 0);
    }

    public void SetDisplay(int iSkinID, string strName)
    {
        mLabelInfo.IfExists()?.Text = strName;
        SetModel(iSkinID);
    }

    public void OnRoleAnimationClick()
    {
        if (mTeamMember is { } member)
        {
            Pimm_PlayerSampleInfoSgl.GetInstance().Open(member.strUUID, Object, PimmPlayerSampleInfoShowMode.PimmPlayerSampleInfoShowMode_FightTeam);
        }
    }

    private void SetModel(int skin)
    {
        if (mRoot.Exists())
        {
            mRoot.DestroyChildren();
            Assets.Get<Template>(TankFactory.GetInstance().GetTankSkinItemByID(skin)?.mArtName)?.Create(mRoot);
        }
    }
}
