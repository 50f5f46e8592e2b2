using Pimm.Engine.Ui;
using Pimm.Game.Languages;

namespace Pimm.Game.Ui;

/// <summary>A keypad. What has been typed is never shown.</summary>
public sealed class UIPassworldInput : Component
{
    public Label? mValue;

    private string passwd = "";
    private Action<string>? confirm;

    public void Open(Action<string> c) => confirm = c;

    public void OnKeyPad0Event() => ProccssKeyPadEvent("0");

    public void OnKeyPad1Event() => ProccssKeyPadEvent("1");

    public void OnKeyPad2Event() => ProccssKeyPadEvent("2");

    public void OnKeyPad3Event() => ProccssKeyPadEvent("3");

    public void OnKeyPad4Event() => ProccssKeyPadEvent("4");

    public void OnKeyPad5Event() => ProccssKeyPadEvent("5");

    public void OnKeyPad6Event() => ProccssKeyPadEvent("6");

    public void OnKeyPad7Event() => ProccssKeyPadEvent("7");

    public void OnKeyPad8Event() => ProccssKeyPadEvent("8");

    public void OnKeyPad9Event() => ProccssKeyPadEvent("9");

    public void OnKeyPadDelEvent()
    {
        passwd = passwd.Length > 0 ? passwd[..^1] : "";
        RefreshUI();
    }

    public void OnKeyPadBackEvent() => UIPassworldInputSgl.PopHidden();

    public void OnKeyPadUnLockEvent()
    {
        if (passwd.Length == 0)
        {
            SampleTipsSgl.GetInstance().Open(LocManager.GetInstance().GetText(enLanguage.KEY_PASSWD_NULLNOTICE) ?? "");
        }
        else if (confirm is null)
        {
            Log.Warning("没有回调");
        }
        else
        {
            confirm(passwd);
            UIPassworldInputSgl.PopHidden();
        }
    }

    public void ProccssKeyPadEvent(string? key)
    {
        passwd += key is [>= '0' and <= '9'] ? key : "";
        RefreshUI();
    }

    public void RefreshUI() => mValue.IfExists()?.Text = new string('*', passwd.Length);
}
