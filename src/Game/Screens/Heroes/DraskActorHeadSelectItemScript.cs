using Pimm.Game.Config;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Heroes;

/// <summary>One of the portraits.</summary>
public sealed class DraskActorHeadSelectItemScript : Component
{
    public UITextureInfo? mHeadUITextureInfo;

    private int mID;

    [NotAValue]
    public Action<int>? Chosen { get; set; }

    public void SetDisplay(Rows.HeadPortraitItem item)
    {
        mID = item.mID;
        mHeadUITextureInfo.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(mID));
    }

    public void OnClick() => Chosen?.Invoke(mID);
}
