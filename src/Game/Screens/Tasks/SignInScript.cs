using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Tasks;

/// <summary>A reward for every day of the month on which the player is here.</summary>
public sealed class SignInScript : Component
{
    public Label? mMonth;
    public Label? mSignCount;
    public SignInItemScript[] mSignInItems = [];
    public Button? mBtn;

    /// <summary>One of the other gifts waits.</summary>
    public SceneObject? mGiftsRedObj;

    private CMD_QUERY_SIGNIN_SC? mData;

    public void Open() => Query();

    public void OnSignIn()
    {
        if (mData is { bCanGetAward: true } data)
        {
            // What it has brought is shown with the answer, and a second touch would be refused.
            data.bCanGetAward = false;
            PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_SIGNIN_GETAWARD });
            Query();
        }
    }

    /// <summary>Other gifts, for the day and the week.</summary>
    public void OnGifts() => Own.Gifts?.SendQueryActivityRequest(isToOpen: true);

    public void OnClose() => SignInSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(msg =>
        {
            if (msg is { iCmd: GAMECMD.CMD_QUERY_SIGNIN, scQuerySignIn: { iFrom: not 0 } reply })
            {
                RefreshUI(reply);
            }
        });
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => Query());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_OPEN_WELFARE, (_, _) => ShowGiftsRed());
        ShowGiftsRed();
    }

    private void ShowGiftsRed() => mGiftsRedObj.IfExists()?.Active = Own.Gifts?.CanGetFree() == true;

    /// <summary>Once for this screen, and once for the red dot of the hall.</summary>
    private static void Query()
    {
        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_QUERY_SIGNIN, csQuerySignin = new() { iFrom = 1 } });
        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_QUERY_SIGNIN, csQuerySignin = new() });
    }

    public void RefreshUI(CMD_QUERY_SIGNIN_SC data)
    {
        mData = data;
        var texts = LocManager.GetInstance();

        // The text has the names of all months.
        mMonth.IfExists()?.Text = texts.GetText(enLanguage.KEY_SIGHIN_MONTHDES)?.Split(' ').ElementAtOrDefault(data.iCurMonth - 1) ?? "";
        mSignCount.IfExists()?.Text = texts.Format(enLanguage.KEY_SIGHIN_COUNTDES, data.iAccSignIn);
        var days = DailyTaskFactory.GetInstance().GetSignInItemByMonth(data.iCurMonth);
        foreach (var (place, slot) in mSignInItems.Index())
        {
            slot.Object.Active = place < days.Count;
            if (place < days.Count)
            {
                slot.SetDisplay(
                    days[place],
                    place < data.iAccSignIn ? SignInItemScript.State.HaveGet
                    : place == data.iAccSignIn && data.bCanGetAward ? SignInItemScript.State.CanGet
                    : SignInItemScript.State.Normal);
            }
        }

        mBtn.IfExists()?.Usable = data.bCanGetAward && data.iAccSignIn < days.Count;
    }
}

/// <summary>A day of the month.</summary>
public sealed class SignInItemScript : Component
{
    public RewardRow? mGameItemScript;
    public SceneObject? mHighLight;
    public SceneObject? mHaveGet;
    public Label? mDay;

    private State mState;

    public enum State
    {
        Normal,
        CanGet,
        HaveGet,
    }

    public void SetDisplay(Rows.SignInItem data, State state)
    {
        mState = state;
        mDay.IfExists()?.Text = $"{data.mDay}";
        mGameItemScript.IfExists()?.SetDisPlay(data.mAward);
        mHighLight.IfExists()?.Active = state == State.CanGet;
        mHaveGet.IfExists()?.Active = state == State.HaveGet;
        mGameItemScript.IfExists()?.Object.Get<Widget>()?.Alpha = state == State.HaveGet ? 0.5f : 1;
    }

    public void OnBtnClick()
    {
        if (mState == State.CanGet)
        {
            Object.GetAbove<SignInScript>()?.OnSignIn();
        }
    }
}

[Screen("SignIn", enFuncName.enFuncName_SignIn, hidesBottom: true)]
public sealed class SignInSgl : ScreenSgl<SignInSgl, SignInScript>
{
    public void Open() => Show()?.Open();

    [Door(enFunctionOpen.KEY_PLACE_SIGN_IN)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}
