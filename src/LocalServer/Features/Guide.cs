using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>How far the tutorial has come.</summary>
internal sealed class Guide(Services services)
{
    [Answers(GAMECMD.CMD_REQ_IF_SKIP_GUID)]
    public SCMessage? Skip(Connection connection, CSMessage request)
    {
        return new()
        {
            scReqIfSkipGuid = new()
            {
                bSkipGuid = request.csReqIfSkip?.bSkipGuid ?? false,

                // Whoever keeps the guide would wait for a battle that this server doesn't start.
                bCurGuidFinish = true,
            },
        };
    }

    /// <summary>Steps are bits, and one that was done stays done.</summary>
    [Answers(GAMECMD.CMD_UPDATE_GUIDESTEP)]
    public SCMessage? FinishStep(Connection connection, CSMessage request)
    {
        var step = request.csUpdateGuideStep?.iGuideStep ?? 0;
        services.Accounts.Change(connection.AccountId, account => account.Segment.iGuideStep |= step);
        return new() { scUpdateGuideStep = new() { iGuideStep = services.AccountOf(connection).Segment.iGuideStep } };
    }
}
