using KX;
using Stage.Particles;
using Stage.Scene;
using VL2.Managers;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>Shows where a player's morale has gained or lost a level. A star in the player's colour rises or falls there.</summary>
internal sealed class MoraleTipsComponent : Node
{
    private static readonly Spray appear = new("morale/won")
    {
        maximum = 40, life = (2, 2), speed = (95, 95), direction = (90, 90), drag = 0.8f, scale = (2, 2),
        scaleOverLife = new(new(0, 0.2f), new(0.12f, 1.25f), new(0.2f, 1), new(1, 1)),
        colorOverLife = new(new(0.75f, Color.white), new(1, Color.clear)),
    };

    private static readonly Spray disappear = appear with
    {
        picture = "morale/lost",
        speed = (60, 60),
        drag = 0,
        gravity = new(0, -190),
        spin = (-70, 70),
    };

    private readonly GameplayComponent root;
    private readonly Emitter risingStars;
    private readonly Emitter fallingStars;
    private readonly MoraleTipsPlayerElement[] playerElements;

    public MoraleTipsComponent(GameplayComponent root)
    {
        this.root = root;
        risingStars = Add(new Emitter(appear));
        fallingStars = Add(new Emitter(disappear));
        playerElements = [.. root.battle.players.players.Select(player => new MoraleTipsPlayerElement(player))];
    }

    protected override void Update(float elapsed)
    {
        foreach (var element in playerElements)
        {
            if (root.hasSkipped) element.Forget();
            if (element.FindChange() is not { } change || element.player.morale.ignoreMorale) continue;
            if (UsersManager.instance.settings.drawTipsMorale && root.perception.IsVisible(change.position))
                Spawn(element.player, change.position, change.increased);
        }
    }

    private void Spawn(Player player, Vector2 position, bool increased)
    {
        var stars = increased ? risingStars : fallingStars;
        stars.startColor = player.info.GetPalette()!.crownColor;
        stars.Emit(1, position);
    }
}

/// <summary>Detects when a player's morale has gained or lost a level, and where the star for this change should appear.</summary>
internal sealed class MoraleTipsPlayerElement
{
    /// <summary>
    /// The star for a lost level appears where an event last reduced the player's morale, but only if that was at most this many seconds ago.
    /// </summary>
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

    /// <returns>The position for the star, and whether a level was gained; null if no star should appear.</returns>
    public (Vector2 position, bool increased)? FindChange()
    {
        var (before, now) = (lastLevel, level);
        lastLevel = now;
        if (now == before) return null;
        if (now < before && player.battle.time.IsPast(lossTick, CooldownRecallTime)) return null;
        var isGain = now > before;
        var changed = isGain ? gainPosition : lossPosition;
        return changed is { } position ? (position, isGain) : null;
    }

    /// <summary>Ignores all changes up to now, because the match has jumped to another time.</summary>
    public void Forget() => (lastLevel, gainPosition, lossPosition) = (level, null, null);

    private void OnMoraleChanged(Player player, IMoraleChangeSource source)
    {
        var increased = player.morale.moralePoints >= lastPoints;
        lastPoints = player.morale.moralePoints;
        if (source.GetMoraleChangeSourceType() == MoraleChangeSourceType.Cooldown) return;
        Vector2? position = source is GenericMoraleChangeSource ? null : source.GetMoraleChangeSourcePosition();
        if (increased) gainPosition = position;
        else (lossPosition, lossTick) = (position, player.battle.tick);
    }
}
