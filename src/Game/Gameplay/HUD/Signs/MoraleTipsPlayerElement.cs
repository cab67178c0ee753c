using KX;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Notices when a player's morale is on another level than in the last frame. The match tells only where gains and losses happened,
/// and may tell it again after late commands: what counts is the level that is left.
/// </summary>
internal sealed class MoraleTipsPlayerElement
{
    /// <summary>A level that morale loses by itself within so many seconds is shown where it was last hurt.</summary>
    private const float CooldownRecallTime = 10;

    private int lastLevel;
    private float lastPoints;
    private Vector2? gainPosition;
    private Vector2? lossPosition;
    private long lossTick;

    public MoraleTipsPlayerElement(Player player)
    {
        this.player = player;
        (lastLevel, lastPoints) = (level, player.morale.moralePoints);
        player.morale.onMoraleChangedExt += OnMoraleChanged;
        player.morale.onMoraleRestored += restored => lastPoints = restored.morale.moralePoints;
    }

    public Player player { get; }

    private int level => (int)player.morale.GetMoraleStarsCount();

    /// <returns>Nothing while the level is the same, and where it has changed at no place of the map.</returns>
    public (Vector2 place, bool increased)? FindChange()
    {
        var (before, now) = (lastLevel, level);
        lastLevel = now;
        if (now == before) return null;
        if (now < before && player.battle.time.IsPast(lossTick, CooldownRecallTime)) return null;
        return (now > before ? gainPosition : lossPosition) is { } place ? (place, now > before) : null;
    }

    private void OnMoraleChanged(Player player, IMoraleChangeSource source)
    {
        var increased = player.morale.moralePoints >= lastPoints;
        lastPoints = player.morale.moralePoints;
        var type = source.GetMoraleChangeSourceType();
        if (type == MoraleChangeSourceType.Cooldown) return;
        Vector2? place = type == MoraleChangeSourceType.Generic ? null : source.GetMoraleChangeSourcePosition();
        if (increased) gainPosition = place;
        else (lossPosition, lossTick) = (place, player.battle.tick);
    }
}
