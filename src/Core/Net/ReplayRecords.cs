using Pimm.Shared.Protocol;

namespace Pimm.Core.Net;

/// <summary>A message of a recorded game.</summary>
/// <param name="m_FrameCount">The frame of the replay in which it comes.</param>
public sealed record ReplayMsg(int m_FrameCount, SCMessage pMsgPack);

/// <summary>A binary battle record of a recorded game, as <see cref="PBNetworkWrapper.ProcessLocalCustomMsg"/> takes it.</summary>
/// <param name="m_FrameCount">The frame of the replay in which it comes.</param>
public sealed record ReplayCustomMsg(int m_FrameCount, byte[] pBuff, int iLen);
