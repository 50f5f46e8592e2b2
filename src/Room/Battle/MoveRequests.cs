using Pimm.Room.Battle.Field;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;
using static Pimm.Room.Framework.EntityPropDef;
using MoveSave = Pimm.Shared.Protocol.MoveSave;
using PBVector3 = Pimm.Shared.Protocol.PBVector3;

namespace Pimm.Room.Battle;

/// <summary>Takes the moves of players who drive their tanks themselves.</summary>
internal sealed class MoveRequests(TankGame game)
{
    /// <summary>Milliseconds.</summary>
    private const float FrameTime = RoomMoves.StepTime * 1000;

    private const float Hundredths = 100;

    private readonly List<MoveSave> _samples = [];
    private readonly MoveCSMsg _record = new();

    public void processCsMove(IEntity player, CMD_MOVE_CS request)
    {
        if (!CanDrive(player) || game.Minds.m_tankAIMap.ContainsKey(player.getHandle()))
        {
            return;
        }

        if (request.szMoveList.Count > 0)
        {
            Move(player, request.szMoveList);
            return;
        }

        _samples.Clear();
        foreach (var sample in request.szShortMoveList)
        {
            Add(player, sample.timeStamp, new Vector2(sample.resultX, sample.resultZ), sample.bMove, sample.bFire, sample.rotation, sample.shootRotation);
        }

        Move(player, _samples);
    }

    /// <summary>A player moves, and says so in a binary record. Whoever moves takes the tank back from a mind.</summary>
    public void onCustomMessage(string strAccount, byte[] pBuff, int iSize)
    {
        if (game.Players.getPlayerEntityByUUID(strAccount) is not { } player
            || game.Loading.m_waitLoadList.ContainsKey(player.getHandle()) || !Read(pBuff, iSize))
        {
            return;
        }

        if (game.Minds.m_tankAIMap.ContainsKey(player.getHandle()))
        {
            game.Players.resumePlayControl(player);
        }
        else if (CanDrive(player) && player.getProperty(PROP_ENTITY_TRANSLOCATION_TYPE, 0) != ForcedMoves.Dash)
        {
            _samples.Clear();
            foreach (ref readonly var sample in _record.szMoveList.AsSpan(0, _record.count))
            {
                Add(player, sample.timeStamp, new Vector2(sample.resultX, sample.resultZ), sample.bMove, sample.bFire, sample.rotation, sample.shootRotation);
            }

            Move(player, _samples);
        }
    }

    private bool CanDrive(IEntity player) => !game.Loading.m_waitLoadList.ContainsKey(player.getHandle()) && player.getProperty(PROP_ENTITY_HP, 0) > 0;

    /// <returns>False for a record that is none, or was cut short.</returns>
    private bool Read(byte[] bytes, int size)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes, 0, Math.Clamp(size, 0, bytes.Length)));
        try
        {
            if (reader.ReadInt32() != (int)GAMECMD.CMD_MOVE)
            {
                return false;
            }

            _record.ReadFrom(reader);
            return true;
        }
        catch (Exception exception) when (exception is InvalidDataException or EndOfStreamException)
        {
            Log.Warning($"A record of moves can't be read: {exception.Message}");
            return false;
        }
    }

    private void Add(IEntity player, float timeStamp, Vector2 place, bool bMove, bool bFire, int rotation, int shootRotation) => _samples.Add(new MoveSave
    {
        timeStamp = timeStamp,
        resultPos = new PBVector3 { x = place.X / Hundredths, y = player.BodyPosition().Y, z = place.Y / Hundredths },
        speed = bMove ? player.getProperty(PROP_ENTITY_MAXSPEED, 0f) : 0,
        rotation = rotation,
        bFire = bFire,
        shootRotation = shootRotation,
    });

    private void Move(IEntity player, List<MoveSave> samples)
    {
        game.Moves.performEntityMove(player.getHandle(), samples, FrameTime);
        game.Sight.updatePlayerGrid(player.getHandle(), true);
        player.setProperty(PROP_EMNTITY_LASTACTIVE_TIME, Global.TimeNowS());
    }
}
