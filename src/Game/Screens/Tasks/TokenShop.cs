using Pimm.Core.Events;
using Pimm.Game.Languages;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Tasks;

/// <summary>Where the season token is sold.</summary>
internal static class TokenShop
{
    private const int JustToBeSure = 571, No = 514, GoAhead = 656;

    public static void Open() => GlobalEventManager.GetInstance().SetEvent(
        GlobalEventDef.EVENT_MAINTAP_SHOPTOBOTTOM, new EventArgs_MainTap_ChangeEnType(enType_HomeTap.enType_HomeTap_Shop, enMessageGetMoreType.enType_Null));

    /// <param name="question">What needs the token.</param>
    public static void Offer(int question) => Question.Ask(LocManager.GetInstance().GetText(question), Open, title: JustToBeSure, no: No, yes: GoAhead);
}
