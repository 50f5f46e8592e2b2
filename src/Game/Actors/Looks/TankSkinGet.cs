using Pimm.Engine.Drawing;
using Pimm.Game.Config;

namespace Pimm.Game.Actors;

/// <summary>The looks that a tank's model can take: unseen by enemies, hit, chosen, crumbling away.</summary>
public sealed class TankSkinGet : Component
{
    private const float Pulse = 0.2f;

    private static readonly Color Red = new(1, 0.6039216f, 0.6039216f, 1);
    private static readonly Color Pale = new(0.84f, 0.76f, 0.82f, 1);
    private static readonly Color Faint = new(0.5f, 0.5f, 0.5f, 0.5f);

    private Renderer[] _parts = [];
    private Color _usual = Color.White;
    private float mDissolveThreshold = 1;
    private bool mIsSelect;
    private int mHeroID;

    /// <summary>Takes the model as it is now.</summary>
    public void SetSkinMaterial(int iHeroID, int iCurrentSkinID)
    {
        mHeroID = iHeroID;
        _parts = [.. Object.GetAllBelow<Renderer>(hidden: true)];
    }

    /// <summary>Heroes fight for both sides, in a paler paint against the player.</summary>
    public void PaintAsFoe()
    {
        _usual = Pale;
        Tint(_usual);
    }

    /// <summary>Half there, for those who may see it at all.</summary>
    public void SetBuffMaterial(bool bAdd) => Tint(bAdd ? Faint : _usual);

    /// <param name="bIsDissolve">Begins at once, and takes a second.</param>
    public void SetDeathSkinMaterial(bool bIsDissolve) => mDissolveThreshold = bIsDissolve ? 0 : mDissolveThreshold;

    public void SetHitStatus(bool bHit, int iTankID)
    {
        if (IsKnown(iTankID))
        {
            Tint(bHit ? Red : _usual);
        }
    }

    /// <summary>Pulses while it is chosen.</summary>
    public void SetSelectedStatus(bool bSelected)
    {
        if (bSelected != mIsSelect)
        {
            mIsSelect = bSelected;
            if (IsKnown(mHeroID) && !bSelected)
            {
                Tint(_usual);
            }
        }
    }

    protected override void EachFrame()
    {
        if (mDissolveThreshold < 1)
        {
            mDissolveThreshold = Math.Min(mDissolveThreshold + Clock.FrameTime, 1);
            foreach (var part in _parts)
            {
                part.Material.Dissolved = mDissolveThreshold;
            }
        }
        else if (mIsSelect)
        {
            var wave = 0.5f - MathF.Cos((float)Clock.RealNow / Pulse * MathF.PI) / 2;
            Tint(new Color(1, 1 + (Red.G - 1) * wave, 1 + (Red.B - 1) * wave, 1));
        }
    }

    private static bool IsKnown(int iTankID) => TankFactory.GetInstance().GetTankItem(iTankID) is not null;

    private void Tint(Color color)
    {
        foreach (var part in _parts)
        {
            if (part.Exists())
            {
                part.Material.Color = color;
            }
        }
    }
}
