using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>The flag of a country: bright for a player who has it, dark for one who has still to find it.</summary>
public sealed class DraskCollectionFlagItemScript : ZqBaseCellScript
{
    private const string Prefix = "flag_";

    private static readonly Color Dark = Color.FromBytes(70, 78, 104);

    public Sprite? mTextureIcon;

    /// <param name="strCountry">A country code, or the whole name of the picture. Without one that is known, and in the first battle, there is no flag.</param>
    public void SetDisPlay(bool isDark, string strCountry)
    {
        if (mTextureIcon.Exists())
        {
            var flag = FindPicture(strCountry);
            mTextureIcon.Object.Active = !CurrentGame.Now.mIsGuideBattle && flag is not null;
            mTextureIcon.Image = flag ?? mTextureIcon.Image;
            mTextureIcon.Color = isDark ? Dark : Color.White;
        }
    }

    /// <inheritdoc cref="SetDisPlay"/>
    /// <returns>Null for a country without a flag here.</returns>
    public static string? FindPicture(string strCountry)
    {
        var flag = strCountry.StartsWith(Prefix, StringComparison.Ordinal) ? strCountry : Prefix + strCountry.ToLowerInvariant();
        return GameRes.Tables.Rows<Rows.FlagItem>().Values.Any(row => row.mFlag == flag) ? flag : null;
    }
}
