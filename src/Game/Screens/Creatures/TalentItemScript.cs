using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;

namespace Pimm.Game.Screens.Creatures;

/// <summary>One talent on a hero's page, dim until it is learnt.</summary>
public sealed class TalentItemScript : Component
{
    private const float Dim = 0.5f;

    public Sprite? mSpriteIcon;
    public Sprite? mSpriteMask;

    /// <summary>1 to 3: the last of a page is larger than the others.</summary>
    private float mScale = 1;

    public void SetDisplay(Rows.TalentLvupItem? row, bool isActive)
    {
        if (row is null)
        {
            return;
        }

        mSpriteIcon.IfExists()?.Image = GetTalentIcon(row.mEquipProperty1);
        mScale = row.mTalentScale;
        Object.LocalScale = new Vector3((mScale * 0.15f) + 0.35f);
        mSpriteMask.IfExists()?.Alpha = isActive ? 0 : Dim;
    }

    /// <summary>The talent lights up.</summary>
    public void PlayAnimation(Particles? particleSystem)
    {
        mSpriteMask.IfExists()?.Alpha = 0;
        if (particleSystem.Exists())
        {
            var burst = particleSystem.Object;
            burst.LocalPosition = Object.LocalPosition;
            burst.LocalScale = new Vector3((mScale * 0.3f) + 0.7f);
            particleSystem.Play();
        }
    }

    /// <param name="strProperty">What the talent brings, as the table has it.</param>
    public static string GetTalentIcon(string strProperty) => Cells.List(strProperty).FirstOrDefault() switch
    {
        "物理防御增加值" => "ic_tf_02",
        "魔法防御增加值" => "ic_tf_03",
        "物理攻击增加值" => "ic_tf_04",
        "魔法攻击增加值" => "ic_tf_05",
        _ => "ic_tf_01",
    };
}
