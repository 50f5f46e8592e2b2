using Pimm.Game.Config;

namespace Pimm.Game.Core;

public sealed partial class GameTool
{
    /// <summary>Starts one of the hall's pieces of music.</summary>
    public void PlayRandomBGM()
    {
        if (Cells.Ints(PlayerFactory.GetInstance().GetGlobalValue(enGlobal.KEY_RANDOM_BGM)) is { Length: > 0 } pieces)
        {
            ZqAudioSgl.GetInstance().PlayBGM((enSound)pieces[Chance.Range(0, pieces.Length)], loop: true);
        }
    }
}
