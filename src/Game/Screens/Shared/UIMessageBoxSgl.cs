using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>
/// The one box for questions and notices. It works before any other content is there, and lies above all screens without
/// being one of the stack.
/// </summary>
[Screen("UI/MessageBox")]
public sealed class UIMessageBoxSgl : OpenerSgl<UIMessageBoxSgl, UIMessageBoxScript>
{
    // A box that is opened again at once stays, without blinking.
    private const float CloseSeconds = 0.1f;

    public static bool IsOpen => GetInstanceWithoutCreate()?.mPrefaObj.Exists() == true;

    public static new void Hidden()
    {
        if (GetInstanceWithoutCreate() is { } opener)
        {
            opener.mPrefaObj.IfExists()?.Get<UIMessageBoxScript>()?.Leave();

            // In real time, or a paused battle could not close it.
            opener.After(CloseSeconds, opener.DoHidden, realTime: true);
        }
    }

    public static void PopHidden() => Hidden();

    /// <param name="callback">Closes the box itself. Without one, every button does.</param>
    public void Open(MessageBoxData data, OnEventCallBack? callback = null) => FindBox()?.Open(data, callback);

    /// <summary>Says what the player has too little of, and leads to where there is more.</summary>
    /// <param name="btnstr">For hero pieces: "text#0#stage" if a stage has them.</param>
    public void Open(enMessageGetMoreType type, string btnstr = "") => FindBox()?.OpenGetMore(type, btnstr);

    /// <summary>Asks whether the player wants to pay <see cref="MessageBoxData.mCost"/> diamonds, and offers more of them to who has too few.</summary>
    /// <param name="send">The player wants to and can.</param>
    /// <param name="refuse">The player has pressed the other button, and not just closed the box.</param>
    public static void PayWithDiamonds(MessageBoxData question, Action send, Action? refuse = null)
    {
        question.mMessageBoxType = enMessageBoxType.enType_COST_CANCEL;
        var price = new NewPrice();
        price.BeginBox();
        GetInstance().Open(question, answer =>
        {
            if (answer == enClickType.enType_YES && !price.IsSeen())
            {
                // He has bought something else here, and taps on.
                return;
            }

            PopHidden();
            if (answer != enClickType.enType_YES)
            {
                refuse?.Invoke();
                return;
            }

            if (GameManager.GetInstance().CheckMoney(enMonetaryUnitType.enMonetaryUnitType_GEM, question.mCost))
            {
                send();
            }
            else
            {
                GetInstance().Open(enMessageGetMoreType.enType_Diamond);
            }
        });
    }

    protected override SceneObject FindParent(SceneObject root) => MessageBoxRoot.Find(root);

    private UIMessageBoxScript? FindBox()
    {
        Cancel(DoHidden);
        var box = Show();
        UIRoots.SetCamera(UIRoots.Screens, true);
        return box;
    }

    private void DoHidden()
    {
        UIRoots.SetCamera(UIRoots.Screens, false);
        Object.Destroy();
    }
}
