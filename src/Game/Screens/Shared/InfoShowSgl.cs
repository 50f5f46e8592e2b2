using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

public enum InfoShowType
{
    /// <summary>A title and a text.</summary>
    InfoShowType_Normal,

    InfoShowType_Property,

    /// <summary>A text and what can be won.</summary>
    InfoShowType_Trophy,
}

/// <summary>A bubble that explains what the player has pointed at.</summary>
[Screen("InfoShow")]
public sealed class InfoShowSgl : OpenerSgl<InfoShowSgl, InfoShowScript>
{
    /// <param name="strContext">The first line is the title, if there are several.</param>
    /// <param name="position">Where in the world the thing is.</param>
    /// <param name="iDepth">With the next two: a little above those of the thing.</param>
    /// <param name="fTime">Seconds until it closes by itself; 0 waits for the player.</param>
    public void Open(
        string strContext,
        Vector3 position,
        int iDepth = 0,
        int iSortingOrder = 0,
        int iPanelDepth = 0,
        float fTime = 0,
        InfoShowType enType = InfoShowType.InfoShowType_Normal,
        IReadOnlyDictionary<Pimm_Role_Property, int>? dic = null,
        List<ShopItemInfo>? list = null) =>
        Show()?.Open(strContext, position, iDepth, iSortingOrder, iPanelDepth, fTime, enType, dic, list);

    /// <summary>The text alone, without a title.</summary>
    /// <inheritdoc cref="Open"/>
    public void Open2(string strContext, Vector3 position, int iDepth = 0, int iSortingOrder = 0, int iPanelDepth = 0, float fTime = 0) =>
        Show()?.Open2(strContext, position, iDepth, iSortingOrder, iPanelDepth, fTime);
}
