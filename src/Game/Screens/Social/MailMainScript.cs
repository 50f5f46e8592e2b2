using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Social;

/// <summary>The player's letters: the list, and the one that is being read, with what it holds.</summary>
public sealed class MailMainScript : Component
{
    private const int Validity = 639, StillHoldsSomething = 93118, NoRoom = 93119, NothingTicked = 1743;
    private const int Hour = 3600, HoursOfDay = 24;

    /// <summary>The letter that is being read.</summary>
    public SceneObject? mHaveMail;
    public Label? mTitle;
    public Label? mDes;
    public Label? mTime;
    public SceneObject? mAttachments;
    public Template? mRewardItemPrefab;
    public SceneObject? mGetBtnObj;
    public SceneObject? mDelBtnObj;

    public SceneObject? mMailListObj;
    public SceneObject? mDontHaveMail;
    public SceneObject? mGetAllBtnObj;
    public ZqGridScript? mGrid;

    private CMD_MAIL_LIST_SC? mData;

    /// <summary>The letter that is being read. Its place changes whenever another one comes. Null for none, "" for the first that there is.</summary>
    private string? _shown = "";

    /// <summary>The button that has taken a gift throws the next letter away.</summary>
    private readonly NewPrice _disposal = new();

    /// <summary>The player takes all gifts, one letter after the other.</summary>
    private bool isGetAllReward;

    /// <summary>Those whose turn has been, as some can't be taken now.</summary>
    private readonly HashSet<string> _tried = [];

    private List<MailUnit> Mails => mData?.mailList ?? [];

    private MailUnit? Shown => Mails.Find(mail => mail.strMailUUID == _shown);

    public static bool IsAttachmentMail(MailUnit mail) => mail.szAttachment.Count > 0;

    /// <param name="data">Null while it isn't known.</param>
    public void Open(CMD_MAIL_LIST_SC? data)
    {
        mData = data;
        RefreshUI();
    }

    public void OnSelectMail(string uuid)
    {
        _shown = uuid;
        RefreshUI();
    }

    public void OnGetAwards()
    {
        // An answer that got lost may have left it on.
        isGetAllReward = false;
        if (Shown is { } mail && IsAttachmentMail(mail))
        {
            TakeFrom(mail);
        }
    }

    public void OnGeAllAwards()
    {
        isGetAllReward = true;
        _tried.Clear();
        TakeNext();
    }

    public void OnDel()
    {
        if (Shown is { szAttachment.Count: 0 } mail && _disposal.IsSeen())
        {
            Delete([mail]);
        }
    }

    /// <summary>Throws away what is read and empty.</summary>
    public void OnOneKeyDel() => Delete(Mails.FindAll(mail => mail.bHaveRead && !IsAttachmentMail(mail)));

    public void OnDelSelect()
    {
        var ticked = Cells().Where(cell => cell.GetSelectState()).Select(cell => cell.GetMailUnitData()).ToList();
        if (ticked.Count == 0)
        {
            Feedback.Warn(NothingTicked);
        }
        else if (ticked.Exists(IsAttachmentMail))
        {
            Question.Ask(LocManager.GetInstance().GetText(StillHoldsSomething), () => Delete(ticked), isLoss: true);
        }
        else
        {
            Delete(ticked);
        }
    }

    public void OnAllSelectClick() => Cells().ForEach(cell => cell.SetSelectBoxState(true));

    public void OnSelectReadClick() => Cells().ForEach(cell => cell.SetSelectReadState());

    public void OnMailCloseClick() => UIMailSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_MAIL_OPEN, (_, args) => Open(((EventArgs_Mail_Open)args!).data));
        this.Listen(GlobalEventDef.EVENT_MAIL_GETATTACHMENT, (_, args) => HandleMailGetAttachEvent((EventArgs_Mail_GetAttachment)args!));
        this.Listen(GlobalEventDef.EVENT_MAIL_DELETE, (_, args) => HandleMailDelEvent(((EventArgs_Mail_Delete)args!).data));
        this.Listen(HandleRefusal);

        // After a new login: an answer may have got lost with the connection.
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => AskForList());
        if (mGrid.IfExists() is { } grid)
        {
            grid.onSetCell += cell => ((MailItemScript)cell).SetDisplay(Mails[cell.mRow], Mails[cell.mRow] == Shown, OnSelectMail);
        }
    }

    protected override void FirstFrame() => AskForList();

    private static void AskForList() => PBNetworkWrapper.SendData(new() { iCmd = GAMECMD.CMD_MAIL_LIST });

    private List<MailItemScript> Cells() => [.. mGrid.IfExists()?.GetListData().OfType<MailItemScript>() ?? []];

    private static void Delete(List<MailUnit> mails)
    {
        if (mails.Count > 0)
        {
            var request = new CMD_MAIL_DELETE_CS();
            request.mailList.AddRange(mails.Select(mail => mail.strMailUUID));
            PBNetworkWrapper.SendData(new() { iCmd = GAMECMD.CMD_MAIL_DELETE, csMailDelete = request });
        }
    }

    private static void TakeFrom(MailUnit mail) => PBNetworkWrapper.SendData(
        new() { iCmd = GAMECMD.CMD_MAIL_GET_ATTACHMENT, csMailGetAttachment = new() { strMailUUID = mail.strMailUUID } }, false);

    private void TakeNext()
    {
        if (Mails.Find(mail => IsAttachmentMail(mail) && !_tried.Contains(mail.strMailUUID)) is { } mail)
        {
            _tried.Add(mail.strMailUUID);
            TakeFrom(mail);
        }
        else
        {
            isGetAllReward = false;
        }
    }

    private void HandleRefusal(SCMessage msg)
    {
        if (msg is { iCmd: GAMECMD.CMD_MAIL_GET_ATTACHMENT, scMailGetAttachment.iResult: not 0 })
        {
            Feedback.Warn(NoRoom);
            if (isGetAllReward)
            {
                TakeNext();
            }
        }
    }

    private void HandleMailGetAttachEvent(EventArgs_Mail_GetAttachment taken)
    {
        Mails.RemoveAll(mail => mail.strMailUUID == taken.uuid);
        _shown = "";
        _disposal.Begin();
        RefreshUI();

        // Nothing comes when it was taken before and only the answer had got lost.
        if (taken.awards.Count > 0)
        {
            UIRewardsShowSgl.GetInstance().Open(taken.awards, e: HandleRewardOperaEvent);
            ElementFactory.SendElementsToMap(taken.awards);
        }
        else if (isGetAllReward)
        {
            TakeNext();
        }
    }

    private void HandleRewardOperaEvent(List<AwardUnit>? rewards)
    {
        // The gift has covered the letters until now.
        _disposal.Begin();
        if (isGetAllReward && this.Exists())
        {
            TakeNext();
        }
    }

    private void HandleMailDelEvent(CMD_MAIL_DELETE_SC deleted)
    {
        // Nothing takes the place of a letter that is gone: a second click would throw that away, too.
        Mails.RemoveAll(mail => deleted.mailList.Contains(mail.strMailUUID));
        RefreshUI();
    }

    private void RefreshUI()
    {
        if (mData is null)
        {
            return;
        }

        Mails.Sort(mailCompare);
        _shown = _shown == "" && Mails is [var first, ..] ? first.strMailUUID : _shown;
        var news = Mails.Exists(mail => !mail.bHaveRead || IsAttachmentMail(mail));
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAIL_REDPOINT, new EventArgs_Mail_RedNotice(news));
        mDontHaveMail.IfExists()?.Active = Mails.Count == 0;
        mMailListObj.IfExists()?.Active = Mails.Count > 0;
        mHaveMail.IfExists()?.Active = Shown is not null;
        mGetBtnObj.IfExists()?.Active = Shown is { szAttachment.Count: > 0 };
        mDelBtnObj.IfExists()?.Active = Shown is { szAttachment.Count: 0 };
        mGetAllBtnObj.IfExists()?.Active = Mails.Exists(IsAttachmentMail);
        if (Shown is { } mail)
        {
            ShowMail(mail);
        }

        mGrid.IfExists()?.SetCount(Mails.Count, bResetMode: false);
    }

    private void ShowMail(MailUnit mail)
    {
        if (!mail.bHaveRead)
        {
            PBNetworkWrapper.SendData(new() { iCmd = GAMECMD.CMD_MAIL_READ, csReadMail = new() { strMailUUID = mail.strMailUUID } });
            mail.bHaveRead = true;
        }

        mTitle.IfExists()?.Text = MailText.Title(mail);
        mDes.IfExists()?.Text = MailText.Body(mail);

        // Gifts wait until they are taken.
        mTime.IfExists()?.Text = IsAttachmentMail(mail)
            ? ""
            : LocManager.GetInstance().Format(Validity, mail.iRemaindSec / Hour / HoursOfDay, mail.iRemaindSec / Hour % HoursOfDay);
        if (mAttachments.Exists())
        {
            mAttachments.DestroyChildren();
            foreach (var info in mail.szAttachment.Select(UIRewardsShowScript.Describe).OfType<ShopItemInfo>().Where(DraskBagItemScript.Knows))
            {
                mRewardItemPrefab?.Create(mAttachments).Get<DraskBagItemScript>()?.SetDisPlay(info);
            }
        }
    }

    /// <summary>The newest first.</summary>
    private static int mailCompare(MailUnit x, MailUnit y) =>
        y.iSendSec.CompareTo(x.iSendSec) is not 0 and var newer ? newer : string.CompareOrdinal(x.strMailUUID, y.strMailUUID);
}

[Screen("MailNew", enFuncName.enFuncName_Mail)]
public sealed class UIMailSgl : ScreenSgl<UIMailSgl, MailMainScript>
{
    /// <param name="data">Without it, the screen asks for the letters itself.</param>
    public void Open(CMD_MAIL_LIST_SC? data = null) => Show()?.Open(data);

    [Door(enFunctionOpen.KEY_PLACE_MAIL)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}
