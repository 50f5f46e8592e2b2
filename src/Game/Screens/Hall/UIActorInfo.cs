using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Hall;

/// <summary>The player's own card in the hall: portrait, name, level, tiers.</summary>
public sealed class UIActorInfo : Component
{
    /// <summary>How often the server is asked for news, in seconds.</summary>
    private const float NewsPeriod = 10;

    public UITextureInfo? mTextureInfo;
    public Label? mActorName;
    public Sprite? mSegment;
    public Label? mSegmentName;
    public Sprite? mTeamSegment;
    public Label? mTeamSegmentName;
    public Label? mLabelLevel;

    private static PlayerFactory Tables => PlayerFactory.GetInstance();

    /// <summary>Shows the name and portrait that were set last.</summary>
    public void SetDisplayNickName()
    {
        Show(mActorName, Preferences.GetString(LocalConstKey.NickName));
        ShowPortrait(Preferences.GetInt(LocalConstKey.HeadID, 1));
    }

    public void SetDisplay(HomeActorInfo? info)
    {
        if (info is null)
        {
            return;
        }

        GameManager.GetInstance().GetActor()?.SetHomeActorInfo(info);
        Show(mActorName, info.strActorName);
        ShowPortrait(info.iHeadID);
        Tiers.Show(info.iJobID, mSegment, mSegmentName);
        Tiers.ShowTeam(info.iDuanweiID, mTeamSegment, mTeamSegmentName);

        // Everybody has the first one.
        (mSegment.IfExists()?.Object)?.Active = info.iJobID > 1;
        (mTeamSegment.IfExists()?.Object)?.Active = info.iDuanweiID > 1;
        ShowLevel(info.iLevel);
    }

    public void CheckNoticeRed() => Own.Profile?.SendRedNoticeRequest();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_LANGUAGE_CONFIG_CHANGE, OnLanguageConfigChange);
        this.Listen(GlobalEventDef.EVENT_PLAYERLEVEL_CHANGE, OnPlayerLevelChange);
        this.Listen(GlobalEventDef.EVENT_HEADITEM_SELECT, (_, _) => SetDisplayNickName());
        Every(0, NewsPeriod, CheckNoticeRed, realTime: true);
    }

    protected override void FirstFrame() => SetDisplayNickName();

    private static string TextOf(int id) => LocManager.GetInstance().GetText(id) ?? "";

    private static void Show(Label? label, string text)
    {
        if (label is not null)
        {
            label.Text = text;
        }
    }

    private void ShowPortrait(int id)
    {
        mTextureInfo.IfExists()?.SetDisplay(Tables.GetHeadPortraitIcon(id == 0 ? 1 : id));
    }

    private void ShowLevel(int level) => Show(mLabelLevel, $"{TextOf((int)enLanguage.KEY_ACTOR_LEVELDES)}{level}");

    private void OnLanguageConfigChange(int iEventID, object? args)
    {
        SetDisplay(GameManager.GetInstance().GetActor()?.GetHomeActorInfo());

        // Name and level may have changed since.
        SetDisplayNickName();
        OnPlayerLevelChange(iEventID, args);
    }

    private void OnPlayerLevelChange(int iEventID, object? args)
    {
        if (Own.Info is { } profile)
        {
            ShowLevel(profile.mPlayerLevel);
        }
    }
}
