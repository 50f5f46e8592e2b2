using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>
/// Puts a dragged card onto the field: the tile below the finger lights up where the card may go. The room has the last word.
/// </summary>
public sealed class CardPlacer : Component
{
    /// <summary>Where the interface shows what belongs to the field.</summary>
    private const string Marks = "Panel_Dy";

    /// <summary>Where the two sides meet.</summary>
    public float Middle = 12;

    /// <summary>The light on a tile, and the one that says no.</summary>
    public SceneObject? mGood;
    public SceneObject? mBad;

    /// <summary>The way from the own crystal to where the hero comes in.</summary>
    public DraskBattleParabolicScript? mArc;

    /// <summary>Says where a card has been let go, and whether it could go there.</summary>
    public Template? mTapMark;

    /// <summary>Of everybody on the field: a spell also hits whom its circle only touches.</summary>
    private const float Radius = 0.5f;

    private readonly List<TankActor> _targets = [];
    private TileMap? _map;
    private UIClick? _mark;

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_MAP_COMMANDER_TIEM_DRAG, (_, args) =>
    {
        if (args is EventArgs_CommanderDrag drag)
        {
            OnDrag(drag);
        }
    });

    /// <summary>A card that is let go over the hand stays there.</summary>
    private static Vector3? FindPlace(Vector3 finger)
    {
        var isOverHand = DraskCommanderScript.GetInstanceWithoutCreate()?.Object.Get<Widget>()?.LiesAt(finger.AsVector2()) == true;
        if (finger.X < 0 || finger.Y < 0 || isOverHand || BattleStage.GetMainCamera() is not { } camera)
        {
            return null;
        }

        var ray = camera.ScreenToRay(new Vector2(finger.X, finger.Y));
        var ground = ray.Start - (ray.Direction * (ray.Start.Y / ray.Direction.Y));
        return new Vector3(MathF.Round(ground.X), 0, MathF.Round(ground.Z));
    }

    private void OnDrag(EventArgs_CommanderDrag drag)
    {
        var place = FindPlace(drag.position);
        var isFree = place is { } tile && MayGo(drag, tile);
        var isOver = drag.state == eMapEditDragState.eMEDS_End;
        Show(mGood, place, isFree && !isOver);
        Show(mBad, place, !isFree && !isOver && IsOnMap(place));
        ShowArc(isFree && !isOver ? place : null, drag);
        if (isOver && IsOnMap(place))
        {
            ShowMark(isFree, drag.position);
        }

        if (isOver && isFree)
        {
            Play(drag, place!.Value);
        }
    }

    /// <summary>Units come in on the own side, heroes also behind whoever has broken through, and spells reach everywhere.</summary>
    private bool MayGo(EventArgs_CommanderDrag drag, Vector3 tile)
    {
        if (drag.type == Type_CommanderItem.Type_Skill)
        {
            return IsOnMap(tile);
        }

        var side = TankActorManager.GetLocalPlayer()?.GetRoomSide() ?? RoomSide.enRoomSide_None;
        var isOwnSide = side == RoomSide.enRoomSide_Blue ? tile.Z > Middle : tile.Z < Middle;
        return FindMap() is { } map && map.IsFree(tile)
            && (isOwnSide || (IsHero(drag.itemId) && TankActorManager.GetMostFarFriend() is { } leader && map.MayFollow(side, tile, leader.Object.Position)));
    }

    private static bool IsHero(int card) => TankFactory.GetInstance().GetTankItem(card)?.mCardPosition < (int)emCardType.emCardTypeSkillCard;

    private bool IsOnMap(Vector3? place) => place is { } tile && FindMap()?.Contains(tile) == true;

    private TileMap? FindMap() => _map.IfExists() ?? (_map = World.First<TileMap>());

    private static void Show(SceneObject? light, Vector3? place, bool isShown)
    {
        if (light.Exists())
        {
            light.Active = isShown;
            if (isShown && place is { } tile)
            {
                light.JumpTo(tile);
            }
        }
    }

    private void ShowMark(bool isFree, Vector3 finger)
    {
        if (!_mark.Exists() && World.Find(Marks) is { } layer)
        {
            _mark = mTapMark?.Create(layer).Get<UIClick>();
        }

        _mark.IfExists()?.ShowClick(isFree, Interface.ToWorld(finger.AsVector2()));
    }

    /// <summary>The way there, and around its end how far a spell reaches, and whom.</summary>
    private void ShowArc(Vector3? goal, EventArgs_CommanderDrag drag)
    {
        ShowTargets(drag.type == Type_CommanderItem.Type_Skill ? goal : null, drag.itemId);
        if (mArc.Exists())
        {
            var home = goal is null ? null : TankActorManager.GetMyBase();
            mArc.Object.Active = home is not null;
            if (home is not null)
            {
                mArc.Object.Position = home.Object.Position;
                mArc.SetTargetPosition(goal!.Value);
                mArc.SetTargetScale(drag.type == Type_CommanderItem.Type_Skill ? ReachOf(drag.itemId) : 0);
            }
        }
    }

    private void ShowTargets(Vector3? goal, int spell)
    {
        _targets.ForEach(static target => target.IfExists()?.SetSelectedStatus(false));
        _targets.Clear();
        if (goal is { } middle && SkillOf(spell) is { } skill && TankActorManager.GetLocalPlayer() is { } player)
        {
            var isForFriends = skill.mTargetTeam == 0;
            _targets.AddRange(TankActorManager.GetAllTank().Where(actor => actor is { mNPC: true, mInVisible: 0 }
                && player.IsFriend(actor, actor.GetRoomSide()) == isForFriends
                && Vector3.Distance(actor.Object.Position, middle) <= skill.mDamageRange + Radius));
            _targets.ForEach(static target => target.SetSelectedStatus(true));
        }
    }

    private static float ReachOf(int spell) => SkillOf(spell)?.mDamageRange ?? 0;

    private static Rows.SkillItem? SkillOf(int spell) =>
        TankFactory.GetInstance().GetTankItem(spell) is { } row ? SkillFactory.GetInstance().GetSkillItem(row.mSkillID) : null;

    private static void Play(EventArgs_CommanderDrag drag, Vector3 place)
    {
        if (Own.Commander is { } commander)
        {
            var cost = TankFactory.GetInstance().GetTankItem(drag.itemId)?.mEnergyPoint ?? 0;
            commander.m_PreSendUseReqPosition[drag.iIndex] = new UseCommanderInfo(place, cost);
            commander.SendUseCommanderTankReq(drag.itemId, place.X, place.Y, place.Z, drag.iIndex);
        }
    }
}
