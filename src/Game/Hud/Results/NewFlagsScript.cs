using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>The flags that a battle has brought, if there are any.</summary>
public sealed class NewFlagsScript : Component
{
    public SceneObject? mFlags;
    public Template? mItem;

    /// <param name="nothing">Says that the battle has brought nothing, which a flag would belie.</param>
    public void Show(CMD_GAME_FINISH_SC finish, SceneObject? nothing)
    {
        var own = Own.Info?.mUUID;
        var won = finish.memberList.Find(member => member.strUUID == own)?.vecNationalFlag ?? [];
        Object.Active = won.Count > 0;
        if (won.Count > 0)
        {
            nothing.IfExists()?.Active = false;
        }

        if (mFlags.Exists())
        {
            mFlags.DestroyChildren();
            won.ForEach(flag => mItem?.Create(mFlags).Get<DraskCollectionFlagItemScript>()?.SetDisPlay(isDark: false, flag));
        }
    }
}
