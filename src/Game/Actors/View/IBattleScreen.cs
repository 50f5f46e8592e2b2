using Pimm.Shared.Protocol;

namespace Pimm.Game.Actors;

/// <summary>What tanks need of the screen in front of them. It sets <see cref="BattleStage.Screen"/> to itself.</summary>
public interface IBattleScreen
{
    /// <summary>The battle is decided, and its result about to be shown.</summary>
    bool bIsFinish { get; }

    /// <summary>The part of the picture that its panels leave free while nobody opens one: from 0 to 1, from the lower left.</summary>
    (Vector2 Low, Vector2 High) FreeOfPanels { get; }

    /// <summary>Makes the plate of a tank, hidden; null for what has none.</summary>
    INamePlate? CreateHeadName(string strName, RoomSide iSide, TankActor tankActor);

    /// <summary>Starts the clock.</summary>
    void StartTime(int iTime, bool bOverTimeGame);

    /// <summary>Darkens the field for a big skill, or lights it again.</summary>
    void SetSuperSkillMaskState(bool isShowMask);

    void DoBattleGuideStep(int iStep);
}
