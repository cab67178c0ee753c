using KX;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Tutorials;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Gameplay;

/// <summary>
/// What a player can do. A method such as <see cref="MoveUnits"/> checks a wish and sends it to all clients; at the same tick of
/// each the method with _RPC after its name carries it out. That one trusts nobody and checks everything again.
/// </summary>
public sealed partial class Player
{
    private const int CountedEmotions = 4;

    /// <summary>So far from the border of their frame somebody can still aim, in each direction.</summary>
    private static readonly float[] aimMargins = [-150, 0, 150];

    /// <summary>Sends part of the units in some buildings to another one, at least one from each.</summary>
    /// <param name="part">How much of each garrison goes, from 0 to 1.</param>
    /// <returns>Whether an order was given: there may be nobody to send.</returns>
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

    /// <summary>Sends so many units, for those who count for themselves.</summary>
    public void SendUnits(PointInfo from, PointInfo to, int count)
        => RPC(nameof(MoveUnits_RPC), new List<int> { from.index }, new List<int> { count }, to.index);

    /// <summary>How many units leave a building when so much of its garrison is sent.</summary>
    public static int CountToMove(PointInfo from, float part)
        => int.Max((int)(from.garrison.value * part), from.garrison.value >= 1 ? 1 : 0);

    /// <summary>How many units this player can send from a building. In the building of somebody else only some of them obey.</summary>
    public int CountToSend(PointInfo from, float part) => CountToMove(from, from.owner == this ? part : from.GetObeyingShare(this));

    internal void MoveUnits_RPC(List<int> pointIndexes, List<int> pointValues, int toIndex)
    {
        if (!values.enableUnitsMoving || pointIndexes.Count != pointValues.Count) return;
        values.hasAnyActionComplete = true;
        if (battle.gameplay.GetPointInfo(toIndex) is not { } to || !CanReach(to) || !battle.tutorials.AllowsOrderTo(this, pointIndexes.Count)
            || !pointIndexes.TrueForAll(from => battle.tutorials.Allows(this, from, toIndex))) return;
        if (pointIndexes.Count > 0) battle.tutorials.Hear(this, new(LessonEvent.Sent, target: toIndex) { from = pointIndexes });
        for (var i = 0; i < pointIndexes.Count; i++)
        {
            if (battle.gameplay.GetPointInfo(pointIndexes[i]) is not { } from || from == to || !CanReach(from) || !from.Obeys(this)) continue;
            if (from.owner == this) from.garrison.Go(to, pointValues[i]);
            else from.garrison.Go(to, CountToSend(from, 0), sender: this);
        }
    }

    /// <summary>Turns buildings into the next level, into others, or into a gift for an ally.</summary>
    /// <returns>Whether an order was given: none of the buildings may be able to.</returns>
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

    /// <summary>Casts the skill of a slot, once the player has aimed.</summary>
    public void ActivateSkillElement(int slotIndex, int elementIndex, Vector2 position)
        => RPC(nameof(ActivateSkillElement_RPC), slotIndex, elementIndex, position.x, position.y);

    internal void ActivateSkillElement_RPC(int slotIndex, int elementIndex, float x, float y)
    {
        // skills of special rules lie in no slot: only the match itself casts them
        if (slotIndex < 0 || values.dead || !float.IsFinite(x) || !float.IsFinite(y)) return;
        values.hasAnyActionComplete = true;
        if (battle.skills.FindItemBySlotIndex(this, slotIndex) is { } skill && CanAim(skill, elementIndex, new(x, y)))
            skill.ActivateElement(elementIndex, new(x, y), true, false, true);
    }

    /// <summary>Lets the map's lesson know what the player has done with the interface. Where there is none, nobody has to hear of it.</summary>
    public void TellLesson(LessonEvent what, int point = -1, int count = 0)
    {
        if (battle.tutorials.isRunning) RPC(nameof(TellLesson_RPC), (byte)what, point, count);
    }

    internal void TellLesson_RPC(byte what, int point, int count)
    {
        if (what == (byte)LessonEvent.Left) battle.tutorials.End();
        else if (what >= (byte)LessonEvent.Pressed) battle.tutorials.Hear(this, new((LessonEvent)what, point, count: count));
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

    // Commands for trying things out.
    public void SetEnergyLevel(int value) => RPC(nameof(SetEnergyLevel_RPC), value);

    internal void SetEnergyLevel_RPC(int value) => energy.Set(value);

    public void SetMoraleLevelRemote(float value) => RPC(nameof(SetMoraleLevel_RPC), value);

    internal void SetMoraleLevel_RPC(float value) => morale.SetMoraleLevel(value, GenericMoraleChangeSource.Generic);

    /// <summary>Lets a computer player sleep, or wakes it.</summary>
    public void SetAsleepRemote(bool isAsleep) => RPC(nameof(SetAsleep_RPC), isAsleep ? 1 : 0);

    internal void SetAsleep_RPC(int value) => values.orders.isDisabled = value != 0;

    private bool CanBecome(PointInfo point, InputAction action)
        => point.owner == this && !point.upgradeData.upgrading && buildings.FindUpgrade(point, action) != null;

    private PointInfo? FindOwnPoint(int pointIndex)
        => battle.gameplay.GetPointInfo(pointIndex) is { isOutmap: false } point && point.owner == this ? point : null;

    /// <summary>Whether the player can give orders there: not beyond their screen, nor where armies come from afar.</summary>
    private bool CanReach(PointInfo point) => !point.isOutmap && battle.multiscreen.IsPointInsideScreen(this, point);

    /// <summary>Where everybody has a frame of their own, skills are aimed within it, or at its border while it moves.</summary>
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

    /// <summary>The ally who gets the player's buildings as presents, if there is one who still fights.</summary>
    public Player? FindGiftReceiver()
        => battle.parameters.common.mode == Mode.COOP && battle.players.GetFirstAlly(this) is { values.dead: false } ally ? ally : null;
}
