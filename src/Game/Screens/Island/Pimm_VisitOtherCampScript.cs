using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Island;

/// <summary>On another player's island: whose it is, and the way home. What belongs to the own island is away meanwhile.</summary>
public sealed class Pimm_VisitOtherCampScript : Component
{
    public Label? mLabelName;
    public Label? mLabelLevel;
    public UITextureInfo? mTextureInfo;
    public Label? mLabelFightValue;

    /// <summary>The bar, which only visitors see.</summary>
    public SceneObject? mBar;

    private string _owner = "";

    public void OnVisitOtherCloseClick()
    {
        UINetTipsSgl.Show();
        TileMapEditorManager.QueryMyDiyMap(eMapMode.eBMD_Commander);
    }

    /// <summary>The owner's card has the ways to write to him and to fight.</summary>
    public void OnPortraitClick(SceneObject portrait) =>
        Pimm_PlayerSampleInfoSgl.GetInstance().Open(_owner, portrait, PimmPlayerSampleInfoShowMode.PimmPlayerSampleInfoShowMode_Normal);

    protected override void Created()
    {
        TileMapEditorManager.GetInstance().MapShown.Add(Show, this);
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_PLAYERINFOREFRESH, (_, args) => Describe((EventArgs_PlayerInfoRefreshInfo)args!));
    }

    private void Show(bool isVisit, string owner)
    {
        var wasVisit = mBar.IfExists()?.Active == true;
        _owner = isVisit ? owner : "";
        mBar.IfExists()?.Active = isVisit;
        if (isVisit != wasVisit)
        {
            // Signs over areas and blocks are for their owner.
            World.Find("UI Root")?.Child("MapSigns")?.Active = !isVisit;
            MainTapScript.GetInstanceWithoutCreate()?.Object.Active = !isVisit;
            DraskEditMapScript.GetInstanceWithoutCreate()?.Object.Active = !isVisit;
        }

        if (isVisit)
        {
            Own.Profile?.SendQueryPlayerInfoRequest(owner);
        }
    }

    private void Describe(EventArgs_PlayerInfoRefreshInfo reply)
    {
        // Other screens ask for players, too.
        if (DraskActorInfo.Of(reply.mPlayerInfoRes) is not { } info || info.strUUID != _owner)
        {
            return;
        }

        mLabelName.IfExists()?.Text = info.strActorName;
        mLabelLevel.IfExists()?.Text = GameTool.ShortLevel(info.iActorLevel);
        mTextureInfo.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(info.iHeadID));
        mLabelFightValue.IfExists()?.Text = GameTool.Grouped(info.mHeroList.Take(KnownNumbers.LineUpHeroes).Sum(TankSystem.ValueOf));
    }
}
