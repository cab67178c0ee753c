using KX;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Tutorials;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Gameplay;

/// <summary>
/// The commands of a player. A method such as <see cref="MoveUnits"/> sends a command to all clients. Each client executes it at the same tick of the
/// match, in the matching method that ends in _RPC. That method must check the command, since the sender can't be trusted.
/// </summary>
public sealed partial class Player
{
    private const int CountedEmotions = 4;

    /// <summary>
    /// The offsets of the positions around a target that are checked. Players can aim there if one of these positions is inside their frame.
    /// </summary>
    private static readonly float[] aimMargins = [-150, 0, 150];

    /// <summary>Sends a share of the units in one or more buildings to another building.</summary>
    /// <param name="part">The share of each garrison, from 0 to 1.</param>
    /// <returns>False if none of the buildings can send units.</returns>
    public bool MoveUnits(IReadOnlyCollection<PointInfo> from, PointInfo to, float part)
    {
        if (from.Count == 0) return false;
        battle.view.PlaySound(race.audioShowArrow, this);
        battle.view.PlaySound(race.audioUnitsGo, this);
        List<int> pointIndexes = [], pointValues = [];
        foreach (var point in from)
        {
            if (point == to || !point.Obeys(this) || !point.canSend) continue;
            pointIndexes.Add(point.index);
            pointValues.Add(CountToSend(point, part));
        }
        if (pointIndexes.Count == 0) return false;
        RPC(nameof(MoveUnits_RPC), pointIndexes, pointValues, to.index);
        return true;
    }

    /// <summary>Sends an exact number of units.</summary>
    public void SendUnits(PointInfo from, PointInfo to, int count)
        => RPC(nameof(MoveUnits_RPC), new List<int> { from.index }, new List<int> { count }, to.index);

    /// <summary>
    /// The number of units that leave a building when a share of its garrison (0 to 1) is sent. At least one unit leaves if there are any.
    /// </summary>
    public static int CountToMove(PointInfo from, float part)
        => int.Max((int)(from.garrison.value * part), from.garrison.value >= 1 ? 1 : 0);

    /// <summary>
    /// The number of units that a building sends at this player's order. For another player's building, <paramref name="part"/> is ignored: the skill
    /// that makes the building obey determines the share.
    /// </summary>
    public int CountToSend(PointInfo from, float part) => CountToMove(from, from.owner == this ? part : from.GetObeyingShare(this));

    internal void MoveUnits_RPC(List<int> pointIndexes, List<int> pointValues, int toIndex)
    {
        if (!values.enableUnitsMoving || pointIndexes.Count != pointValues.Count) return;
        values.hasAnyActionComplete = true;
        if (battle.gameplay.GetPointInfo(toIndex) is not { } to || !CanReach(to) || !battle.tutorials.AllowsOrderTo(this, pointIndexes.Count)
            || !pointIndexes.TrueForAll(from => battle.tutorials.Allows(this, from, toIndex))) return;
        if (pointIndexes.Count > 0) battle.tutorials.OnEvent(this, new(TutorialEventType.Sent, target: toIndex) { from = pointIndexes });
        for (var i = 0; i < pointIndexes.Count; i++)
        {
            if (battle.gameplay.GetPointInfo(pointIndexes[i]) is not { } from || from == to || !CanReach(from) || !from.Obeys(this)) continue;
            if (from.owner == this) from.garrison.Go(to, pointValues[i]);
            else from.garrison.Go(to, CountToSend(from, 0), sender: this);
        }
    }

    /// <summary>Upgrades buildings, converts them, or gives them to an ally.</summary>
    /// <returns>False if none of the buildings can be changed in this way.</returns>
    public bool UpgradeBuildings(IEnumerable<PointInfo> points, InputAction upgradeAction)
    {
        List<int> pointIdx = [.. points.Where(point => CanBecome(point, upgradeAction)).Select(point => point.index)];
        if (pointIdx.Count == 0) return false;
        RPC(nameof(UpgradeBuildings_RPC), pointIdx, (byte)upgradeAction);
        return true;
    }

    internal void UpgradeBuildings_RPC(List<int> pointIdx, byte upgradeAction)
    {
        var action = (InputAction)upgradeAction;
        if ((action == InputAction.COOPGift ? FindGiftReceiver() : this) is not { } newOwner) return;
        foreach (var pointIndex in pointIdx)
            if (FindOwnPoint(pointIndex) is { } point) point.upgrade.UpgradeTo(buildings.FindUpgrade(point, action), newOwner);
    }

    /// <summary>Casts an element of a skill at a position on the map.</summary>
    public void ActivateSkillElement(int slotIndex, int elementIndex, Vector2 position)
        => RPC(nameof(ActivateSkillElement_RPC), slotIndex, elementIndex, position.x, position.y);

    internal void ActivateSkillElement_RPC(int slotIndex, int elementIndex, float x, float y)
    {
        // players can't cast skills without a slot, only the match itself can
        if (slotIndex < 0 || values.dead || !float.IsFinite(x) || !float.IsFinite(y)) return;
        values.hasAnyActionComplete = true;
        if (battle.skills.FindItemBySlotIndex(this, slotIndex) is { } skill && CanAim(skill, elementIndex, new(x, y)))
            skill.ActivateElement(elementIndex, new(x, y), true, false, true);
    }

    /// <summary>Sends an event of the user interface to the map's tutorial, if one is running.</summary>
    public void SendTutorialEvent(TutorialEventType eventType, int point = -1, int count = 0)
    {
        if (battle.tutorials.isRunning) RPC(nameof(TellLesson_RPC), (byte)eventType, point, count);
    }

    internal void TellLesson_RPC(byte what, int point, int count)
    {
        if (what == (byte)TutorialEventType.Left) battle.tutorials.End();
        else if (what >= (byte)TutorialEventType.Pressed) battle.tutorials.OnEvent(this, new((TutorialEventType)what, point, count: count));
    }

    public void UpgradeManualMorale(ManualMoraleParameterType type) => RPC(nameof(UpgradeManualMorale_RPC), (int)type);

    internal void UpgradeManualMorale_RPC(int typeVal) => manualMorale.Upgrade((ManualMoraleParameterType)typeVal);

    public void SendEmotion(int emotionIndex) => RPC(nameof(SendEmotion_RPC), emotionIndex);

    internal void SendEmotion_RPC(int emotionIndex)
    {
        if (emotionIndex < 0 || !Carries(emotionIndex)) return;
        values.lastEmotion = emotionIndex;
        values.lastEmotionTick = battle.tick;
        if (emotionIndex < CountedEmotions) stats.Add(Key.Emotion1 + (byte)emotionIndex, 1);
    }

    private bool Carries(int emotionIndex) => userInfo is not { hero.emotions: { Length: > 0 } carried }
        || (battle.setup.emotions.ElementAtOrDefault(emotionIndex) is { } emotion && carried.Contains(emotion.clientId));

    public void Surrender() => RPC(nameof(OnPlayerSurrender_RPC));

    internal void OnPlayerSurrender_RPC() => battle.gameMod.ForceDefeat(this, Battle.Results.DefeatStatus.Surrender);

    internal void OnPlayerDefeatTimeout_RPC() => battle.gameMod.ForceDefeat(this, Battle.Results.DefeatStatus.Disconnect);

    internal void OnPlayerConnected_RPC() => status.hasBeenDisconnected = false;

    internal void OnPlayerDisconnected_RPC() => status.hasBeenDisconnected = true;

    internal void OnPlayerConnectionPoor_RPC() => status.connectionQuality = ConnectionQuality.Poor;

    internal void OnPlayerConnectionGood_RPC() => status.connectionQuality = ConnectionQuality.Good;

    // Commands for debugging.
    public void SetEnergyLevel(int value) => RPC(nameof(SetEnergyLevel_RPC), value);

    internal void SetEnergyLevel_RPC(int value) => energy.Set(value);

    public void SetMoraleLevelRemote(float value) => RPC(nameof(SetMoraleLevel_RPC), value);

    internal void SetMoraleLevel_RPC(float value) => morale.SetMoraleLevel(value, GenericMoraleChangeSource.Generic);

    /// <summary>Deactivates a computer player, or activates it again.</summary>
    public void SetAsleepRemote(bool isAsleep) => RPC(nameof(SetAsleep_RPC), isAsleep ? 1 : 0);

    internal void SetAsleep_RPC(int value) => values.orders.isDisabled = value != 0;

    private bool CanBecome(PointInfo point, InputAction action)
        => point.owner == this && !point.upgradeData.upgrading && buildings.FindUpgrade(point, action) != null;

    private PointInfo? FindOwnPoint(int pointIndex)
        => battle.gameplay.GetPointInfo(pointIndex) is { isOutmap: false } point && point.owner == this ? point : null;

    /// <summary>Whether the player can send units from or to this building: it must be on the player's screen, and not outside the map.</summary>
    private bool CanReach(PointInfo point) => !point.isOutmap && battle.multiscreen.IsPointInsideScreen(this, point);

    /// <summary>
    /// Whether the player can aim the skill at this place. If each player has their own frame, the place must be inside the frame or close to it.
    /// </summary>
    private bool CanAim(SkillItem skill, int element, Vector2 place)
    {
        if (battle.battleRoyal == null
            || skill.skillData.items.ElementAtOrDefault(element)?.activateCondition is not SkillModificatorConditionMapClick)
            return true;
        foreach (var x in aimMargins)
            foreach (var y in aimMargins)
                if (battle.multiscreen.IsPointInsideScreen(this, place + new Vector2(x, y))) return true;
        return false;
    }

    /// <summary>The ally to whom the player can give buildings, or null.</summary>
    public Player? FindGiftReceiver()
        => battle.parameters.common.mode == Mode.COOP && battle.players.GetFirstAlly(this) is { values.dead: false } ally ? ally : null;
}
