using Pimm.Game.Audio;
using Pimm.Game.Config;

namespace Pimm.Game.Ui;

/// <summary>What the game asks of its music.</summary>
public static class GameToolMusic
{
    extension(GameTool tool)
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
}
