using KX;
using static VL2.Database.Map.MapEnvironmentModule;

namespace VL2.Gameplay;

/// <summary>
/// The visible part of the map in a battle royale, where each player sees only a frame of their own. Defeated players and spectators see the frame of
/// another player.
/// </summary>
public sealed class BattleRoyalFrame(Battle battle)
{
    /// <summary>Seconds for which the frame of a defeated player stays visible.</summary>
    private const float Farewell = 3;

    // The change in brightness per second when the view fades out and in.
    private const float Closing = 2, Opening = 1.4f;

    /// <summary>The brightness at which the view switches to another frame. It is negative, so that the screen stays dark for a moment.</summary>
    private const float Darkest = -0.6f;

    /// <summary>
    /// When the view fades out, the frame shrinks to minus this size. At size 0, the soft edge of the fog would leave the centre visible.
    /// </summary>
    private const float EdgeWidth = 900;

    private float light = 1, sinceEnd;

    private bool isWatched => battle.HasMode(Battle.Mode.Replay | Battle.Mode.Spectator);

    /// <summary>The player whose frame is on the screen; null outside of a battle royale.</summary>
    public Player? owner { get; private set; }

    /// <summary>The player whose frame should be on the screen. The <see cref="owner"/> follows after the fade.</summary>
    public Player? chosen { get; private set; }

    /// <summary>The centre and size of the visible part of the map; null if the whole map is visible.</summary>
    public Rect? place { get; private set; }

    /// <summary>The owner's frame at the start of the match.</summary>
    public Rect first => battle.battleRoyal!.GetFrame(owner!, -battle.tick);

    /// <summary>The players who can be watched.</summary>
    public IEnumerable<Player> others
    {
        get
        {
            var shown = battle.players.localPlayers.Where(player => !player.values.dead);
            return shown.Any() ? shown : battle.players.alivePlayers;
        }
    }

    public bool Contains(Vector2 position) => this.place is not { } lit || BattleRoyal.Contains(lit, position);

    /// <summary>The visible part of the owner's frame, now or after some ticks. Its size is negative while the screen is dark.</summary>
    public Rect FindVisible(long later = 0)
    {
        var frame = battle.battleRoyal!.GetFrame(owner!, later);
        var dark = 1 - Ease.InOutSine(float.Clamp(light, 0, 1));
        return frame with { width = frame.width - dark * (frame.width + EdgeWidth), height = frame.height - dark * (frame.height + EdgeWidth) };
    }

    /// <summary>Switches to another player.</summary>
    /// <param name="direction">1 for the next player, -1 for the one before.</param>
    public void Step(int direction)
    {
        Player[] choice = [.. others];
        if (choice.Length > 0) chosen = choice[(Array.IndexOf(choice, chosen) + direction + choice.Length) % choice.Length];
    }

    /// <summary>Starts with the frame of this player.</summary>
    public void Begin(Player player)
    {
        (owner, chosen) = (player, player);
        place = FindVisible();
    }

    /// <summary>Has to be called in each update, before anything uses the visible part.</summary>
    internal void Update(float elapsed)
    {
        if (battle.battleRoyal is not { } royal) return;
        chosen = Choose(elapsed);
        if (owner == null || royal.GetFrame(owner).Equals(royal.GetFrame(chosen))) owner = chosen;
        light = float.Clamp(light + (owner == chosen ? Opening : -Closing) * elapsed, Darkest, 1);
        if (light == Darkest) owner = chosen;
        place = FindVisible();
    }

    private Player Choose(float elapsed)
    {
        var own = isWatched ? null : battle.players.firstLocalPlayerNotBot;
        if (own is { values.dead: false }) return own;
        sinceEnd = chosen is { values.dead: true } ? sinceEnd + elapsed : 0;
        if (chosen != null && IsPicked(chosen) && (!chosen.values.dead || sinceEnd < Farewell)) return chosen;
        return FindNearest() ?? chosen ?? own ?? battle.players.players[0];
    }

    /// <summary>Whether a player can be watched: in replays and for spectators, only the selected ones.</summary>
    private bool IsPicked(Player player) => !isWatched || battle.players.localPlayers.Contains(player);

    /// <summary>
    /// The player whose frame is closest to the current one. At first there is no current frame, and a player from this machine is preferred.
    /// </summary>
    private Player? FindNearest()
    {
        if (owner == null)
            return others.FirstOrDefault(player => battle.host.localPlayers.IsLocalUser(player.userInfo!.id)) ?? others.FirstOrDefault();
        var present = FindPlace(owner);
        return others.MinBy(player => Vector2.Distance(FindPlace(player), present));

        Vector2 FindPlace(Player player) => battle.battleRoyal!.GetFrame(player).position;
    }
}
