using Pimm.Game.Actors;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>Both sides face each other while the server finishes a battle that the player doesn't want to watch.</summary>
public sealed class FightSkipScript : Component
{
    public List<UITextureInfo> mTextureInfoWeRoles = [];
    public List<UITextureInfo> mTextureInfoEnemeyRoles = [];
    /// <summary>Flashes between the two sides.</summary>
    public SceneObject? mParticleSys;
    public TweenPosition? mWePosition;
    public TweenPosition? mEnemyPosition;

    private bool _isClosing;

    public void SetDisplay()
    {
        if (TankActorManager.GetLocalPlayer() is not { } player)
        {
            return;
        }

        var (friends, foes) = (0, 0);
        foreach (var actor in TankActorManager.GetAllTank())
        {
            if (actor.mNPC && actor.mNPCType != (int)enNPCType.emNPCTypeCrystal && TankFactory.GetInstance().GetTankSkinItemByID(actor.mSkinID) is { } skin)
            {
                if (player.IsFriend(actor, actor.GetRoomSide()))
                {
                    ShowRole(mTextureInfoWeRoles, friends++, skin.mUIArtName);
                }
                else
                {
                    ShowRole(mTextureInfoEnemeyRoles, foes++, skin.mUIArtName);
                }
            }
        }
    }

    public void OnCloseClick() => FightSkipSgl.Hidden();

    /// <summary>The end of coming in and of going out.</summary>
    public void OnAnimationFinish()
    {
        if (_isClosing || !mParticleSys.Exists())
        {
            FightSkipSgl.Hidden();
            return;
        }

        ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_Click_skip);
        mParticleSys.Active = true;
    }

    public void OnCloseAnimation()
    {
        _isClosing = true;
        mWePosition.IfExists()?.PlayBackward();
        mEnemyPosition.IfExists()?.PlayBackward();
    }

    internal static void ShowRole(List<UITextureInfo> roles, int index, string art)
    {
        if (index < roles.Count && roles[index].Exists())
        {
            roles[index].SetDisplay(art);
            roles[index].Object.Parent.IfExists()?.Active = true;
        }
    }
}

[Screen("FightSkip")]
public sealed class FightSkipSgl : OpenerSgl<FightSkipSgl, FightSkipScript>
{
    public void Open() => Show()?.SetDisplay();

    public static void OnCloseAnimation() => GetInstanceWithoutCreate()?.mPrefaObj.IfExists()?.Get<FightSkipScript>()?.OnCloseAnimation();
}
