using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

public sealed class CommonTipScript : Component
{
    public Widget? mRoot;
    public RuneTipScript? runeTipScript;

    /// <summary>Units between the finger and the tip.</summary>
    public int fingerSize = 30;

    private object? mData;

    /// <param name="data">Left out, what was shown last is shown again.</param>
    public void RefreshUI(object? data)
    {
        mData = data ?? mData;
        var size = new Vector2(200);
        switch (mData)
        {
            case OpenChestResult result:
                size = runeTipScript.IfExists()?.SetDisplay(result) ?? size;
                break;
            case AwardUnit { iType: enAwardType.enAwardType_Rune } award:
                size = runeTipScript.IfExists()?.SetDisplay(award) ?? size;
                break;
            default:
                Log.Error("未能识别的类型");
                break;
        }

        SetPos(size.X, size.Y);
    }

    /// <summary>Puts the tip beside the finger, to the right and below it if there is room.</summary>
    public void SetPos(float width, float height)
    {
        if (!mRoot.Exists())
        {
            return;
        }

        var finger = Pointer.LastTouch / Interface.PixelsPerUnit;
        var isRight = width + finger.X + fingerSize <= Interface.Width;
        var isBelow = finger.Y >= height + fingerSize;
        mRoot.Object.Position = Interface.ToWorld(Pointer.LastTouch);
        mRoot.Object.LocalPosition += new Vector3(
            (isRight ? 1 : -1) * (width / 2 + fingerSize), (isBelow ? -1 : 1) * (height / 2 + fingerSize), 0);
    }
}
