using KX;
using KX.Content;
using VL2.Database.Camera;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Host;

/// <summary>
/// Passes the events of a match on to the view. When ticks are simulated again because a command came late, events that were already passed on are
/// left out.
/// </summary>
internal sealed class RollbackEventFilter(Battle battle) : IBattleView
{
    // In ticks: the age from which events are no longer passed on, and how long earlier events are remembered to recognise repetitions.
    private const int Recent = 30, Remembered = 2 * Recent;

    /// <summary>If ticks are simulated again and an event moves by at most this many ticks, it counts as the same event.</summary>
    private const int Shift = 15;

    private readonly List<Item> passedEvents = [];

    public void PlaySound(SoundId sound, Player? player, Vector2? position)
    {
        if (IsNew(Kind.Sound, player?.index ?? -1, sound)) battle.host.view.PlaySound(sound, player, position);
    }

    public void OnPointAttacked(PointInfo point, Player? attacker)
    {
        if (IsNew(Kind.Attack, point.index)) battle.host.view.OnPointAttacked(point, attacker);
    }

    public void OnPointCaptured(PointInfo point, Player oldOwner, Player newOwner)
    {
        if (IsNew(Kind.Capture, point.index)) battle.host.view.OnPointCaptured(point, oldOwner, newOwner);
    }

    public void OnSoulReleased(Player unitOwner, Vector2 position)
    {
        if (IsNew(Kind.Soul, unitOwner.index)) battle.host.view.OnSoulReleased(unitOwner, position);
    }

    public void OnUnitShot(Unit unit, Unit target)
    {
        if (IsNew(Kind.Shot, unit.owner.index)) battle.host.view.OnUnitShot(unit, target);
    }

    public void OnUnitKilled(Unit unit, DeathCause effect)
    {
        if (IsNew(Kind.Death, unit.owner.index)) battle.host.view.OnUnitKilled(unit, effect);
    }

    public void ShakeCamera(CameraShakeInfo shake, Vector2 position)
    {
        if (IsNew(Kind.Shake, -1)) battle.host.view.ShakeCamera(shake, position);
    }

    /// <summary>Called when the match has gone back to an earlier tick. Events from that tick on may happen again.</summary>
    public void OnStateRestored()
    {
        for (var i = 0; i < passedEvents.Count; i++)
            if (passedEvents[i].tick >= battle.tick) passedEvents[i] = passedEvents[i] with { isRepeatable = true };
    }

    /// <param name="subject">The index of the player or building concerned.</param>
    private bool IsNew(Kind kind, int subject, SoundId sound = default)
    {
        if (!battle.advanceTick) return true; // the sound for a new order, which isn't played again when ticks are simulated again
        if (!battle.isMultiplayer || battle.HasMode(Battle.Mode.Replay)) return !battle.isRestoring;
        var newest = long.Max(battle.maxTick, battle.network.GetDueTick() - 1);
        while (passedEvents.Count > 0 && passedEvents[0].tick <= newest - Remembered) passedEvents.RemoveAt(0);
        if (battle.tick <= newest - Remembered) return false;
        var item = new Item(battle.tick, kind, subject, sound);
        for (var i = 0; i < passedEvents.Count; i++)
        {
            if (!passedEvents[i].IsRepeatedBy(item)) continue;
            passedEvents[i] = item;
            return false;
        }
        if (battle.tick <= newest - Recent) return false;
        passedEvents.Add(item);
        return true;
    }

    private enum Kind : byte
    {
        Sound,
        Attack,
        Capture,
        Soul,
        Shot,
        Death,
        Shake,
    }

    private readonly record struct Item(long tick, Kind kind, int subject, SoundId sound)
    {
        /// <summary>Whether the tick of this event was reverted.</summary>
        public bool isRepeatable { get; init; }

        public bool IsRepeatedBy(Item next)
            => isRepeatable && kind == next.kind && subject == next.subject && sound == next.sound && long.Abs(tick - next.tick) <= Shift;
    }
}
