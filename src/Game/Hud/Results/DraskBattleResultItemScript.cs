using System.Globalization;
using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Game.Screens.Rankings;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Teams;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>A row of the result: a tank that cheers or mourns, its player, and what both have done.</summary>
public sealed class DraskBattleResultItemScript : Component
{
    private const int OwnTeamWon = 0, AllWon = 1;

    /// <summary>Begins what a rule says of things that are worth points.</summary>
    private const int Things = 4;

    /// <summary>The tank stands here.</summary>
    public SceneObject? m3dRoleRoot;

    public UITextureInfo? mHeadPortrait;
    public SceneObject? mMVPObj;
    public SceneObject? mHoldKingObj;
    public Label? mPlayerName;

    /// <summary>The player's country, if he has said it.</summary>
    public DraskCollectionFlagItemScript? mFlag;

    /// <summary>Kills, deaths, and what was picked up, or goals.</summary>
    public Label[] mLabelInfos = [];
    public SceneObject? mPickedObj;
    public Sprite? mPickedSign;

    /// <summary>Where everybody fights for himself: the place, and what marks the player's own row.</summary>
    public RankSign? mPlace;
    public SceneObject? mOwnObj;

    /// <summary>The row belongs to the player's team.</summary>
    public bool bIsMyTeam;

    private static bool GathersThings => PlayerFactory.GetInstance().GetRuleItem((int)CurrentGame.Now.mFightRule) is { } rule
        && Cells.Groups(rule.mGetScore).Any(group => Cells.Ints(group) is [Things, ..]);

    private string _player = "";

    public void SetDisplay(DraskBattleResultItemData row, int type)
    {
        _player = row.strUUID;
        mPlayerName.IfExists()?.Text = row.mPlayerName;
        mMVPObj.IfExists()?.Active = row.bIsMvp;
        mHoldKingObj.IfExists()?.Active = row.bIsHoldKing;
        var player = TankActorManager.GetPlayer(row.strUUID);
        ShowFlag(player?.mCountry ?? "");
        mPlace.IfExists()?.SetDisplay(row.iRank);
        mOwnObj.IfExists()?.Active = row.bIsPlayer;
        var isFootball = CurrentGame.Now.mFightRule == RoomGameRule.enRoomGameRule_Soccer;
        var picked = isFootball ? row.iGoals : player?.GetResultShowBuff().iOverlap ?? 0;
        mPickedObj.IfExists()?.Active = isFootball || GathersThings;
        mPickedSign.IfExists()?.Image = isFootball ? "football" : "basket";
        int[] counts = [row.iKill, row.iDeath, picked];
        for (var i = 0; i < Math.Min(counts.Length, mLabelInfos.Length); i++)
        {
            mLabelInfos[i].Text = counts[i].ToString(CultureInfo.InvariantCulture);
        }

        if (TankFactory.GetInstance().GetTankSkinItemByID(row.iSkinID) is { } skin)
        {
            mHeadPortrait.IfExists()?.SetDisplay(skin.mUIArtName);
            ShowTank(skin.mArtName, mPlace.Exists() ? row.iRank == 1 : type == AllWon || bIsMyTeam == (type == OwnTeamWon));
        }
    }

    /// <summary>Offers to follow the player, or to like him.</summary>
    public void OnHeadClick() => UIGetFocusBoxSgl.GetInstance().Open(_player, hasFought: true);

    private void ShowFlag(string country)
    {
        mFlag.IfExists()?.Object.Active = DraskCollectionFlagItemScript.FindPicture(country) is not null;
        mFlag.IfExists()?.SetDisPlay(isDark: false, country);
    }

    /// <summary>Whoever has lost keeps the engine running and looks down.</summary>
    private void ShowTank(string model, bool cheers)
    {
        if (!m3dRoleRoot.Exists())
        {
            return;
        }

        foreach (var before in m3dRoleRoot.Children.ToArray())
        {
            before.Destroy();
        }

        if (Templates.Create(model, m3dRoleRoot) is { } tank)
        {
            tank.Layer = m3dRoleRoot.Layer;
            tank.GetBelow<Skeleton>(hidden: true)?.Play(cheers ? "win" : "stand", loop: true);
        }
    }
}
