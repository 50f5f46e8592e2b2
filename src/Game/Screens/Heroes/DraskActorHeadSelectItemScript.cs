using Pimm.Game.Config;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Heroes;

/// <summary>One of the portraits.</summary>
public sealed class DraskActorHeadSelectItemScript : Component
{
    public UITextureInfo? mHeadUITextureInfo;
    public SceneObject? mInUseObj;

    private int mID;

    [NotAValue]
    public Action<int>? Chosen { get; set; }

    public void SetDisplay(Rows.HeadPortraitItem item, bool isInUse)
    {
        mID = item.mID;
        mInUseObj.IfExists()?.Active = isInUse;
        mHeadUITextureInfo.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(mID));
    }

    public void OnClick() => Chosen?.Invoke(mID);
}
