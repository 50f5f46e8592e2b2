using System.Numerics;
using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

/// <summary>All kinds of numbers side by side, again and again.</summary>
internal sealed class JumpNumEntry : GalleryEntry
{
    private const float Pause = 1.2f, Gap = 0.3f;

    private static readonly (JumpNumType Type, string Text)[] Kinds =
    [
        (JumpNumType.JumpNumType_HP_Damage_Normal, "36"), (JumpNumType.JumpNumType_Kock, "184"), (JumpNumType.JumpNumType_HP_Damage_Treatment, "52"),
        (JumpNumType.JumpNumType_HP_Damage_Dodge, "0"), (JumpNumType.JumpNumType_KillEnergy, "20"), (JumpNumType.JumpNumType_Kill, "3"),
        (JumpNumType.JumpNumType_Narrow, "5"),
    ];

    public override void Fill(SceneObject shown)
    {
        shown.Add<Fountain>();
        shown.Active = false;
    }

    private sealed class Fountain : Component
    {
        protected override void Created() => Every(0.2f, Pause, Throw);

        private static void Throw()
        {
            for (var i = 0; i < Kinds.Length; i++)
            {
                JumpNumManager.GetInstance().PlayJumpNum(
                    new JumpNumData(Kinds[i].Type, Kinds[i].Text, new Vector3((i - (Kinds.Length - 1) / 2f) * Gap, 0, 0), 0, 1));
            }
        }
    }
}
