using KX;
using static VL2.Database.Map.MapEnvironmentModule;

namespace VL2.Gameplay;

/// <summary>
/// Where each player has a frame of their own, people see and hear only what lies in theirs. Whoever is beaten or only watches looks into that of
/// somebody who still fights. On the way from one to another it grows dark, so that nobody loses their bearings.
/// </summary>
public sealed class ShownFrame(Battle battle)
{
    /// <summary>Seconds for which one still sees the place where somebody was beaten.</summary>
    private const float Farewell = 3;

    // How much of the light goes out and comes back in a second.
    private const float Closing = 2, Opening = 1.4f;

    /// <summary>The light at which the view comes to its new place. It lies below 0, so that it stays dark for a moment.</summary>
    private const float Darkest = -0.6f;

    /// <summary>How wide the fog at the edge of a frame is. A frame has to be smaller than nothing by this until even its middle is dark.</summary>
    private const float EdgeWidth = 900;

    private float light = 1, sinceEnd;

    private bool isWatched => battle.HasMode(Battle.Mode.Replay | Battle.Mode.Spectator);

    /// <summary>The player whose frame is on the screen; none where everybody sees the same.</summary>
    public Player? owner { get; private set; }

    /// <summary>The player whom people want to see. Soon that is the <see cref="owner"/>, too.</summary>
    public Player? chosen { get; private set; }

    /// <summary>
    /// The middle of what is shown, and how far it reaches. It is found once in each frame, since every soldier is looked for there.
    /// </summary>
    public Rect? place { get; private set; }

    /// <summary>The owner's frame as it was when the match began.</summary>
    public Rect first => battle.battleRoyal!.GetFrame(owner!, -battle.tick);

    /// <summary>The players into whose frames somebody can look who doesn't fight.</summary>
    public IEnumerable<Player> others
    {
        get
        {
            var shown = battle.players.localPlayers.Where(player => !player.values.dead);
            return shown.Any() ? shown : battle.players.alivePlayers;
        }
    }

    public bool Contains(Vector2 place) => this.place is not { } lit || BattleRoyal.Contains(lit, place);

    /// <summary>The part of the owner's frame that can be seen, now or after some ticks. It is smaller than nothing while it is dark.</summary>
    public Rect FindLit(long later = 0)
    {
        var frame = battle.battleRoyal!.GetFrame(owner!, later);
        var dark = 1 - Ease.InOutSine(float.Clamp(light, 0, 1));
        return frame with { width = frame.width - dark * (frame.width + EdgeWidth), height = frame.height - dark * (frame.height + EdgeWidth) };
    }

    /// <summary>Looks at the next of the others.</summary>
    /// <param name="direction">1 for the next player, -1 for the one before.</param>
    public void Step(int direction)
    {
        Player[] choice = [.. others];
        if (choice.Length > 0) chosen = choice[(Array.IndexOf(choice, chosen) + direction + choice.Length) % choice.Length];
    }

    /// <summary>Begins with a player whom somebody has come to see.</summary>
    public void Begin(Player player)
    {
        (owner, chosen) = (player, player);
        place = FindLit();
    }

    /// <summary>Has to be called once in each frame, before anybody looks.</summary>
    internal void Update(float elapsed)
    {
        if (battle.battleRoyal is not { } royal) return;
        chosen = Choose(elapsed);
        if (owner == null || royal.GetFrame(owner).Equals(royal.GetFrame(chosen))) owner = chosen;
        light = float.Clamp(light + (owner == chosen ? Opening : -Closing) * elapsed, Darkest, 1);
        if (light == Darkest) owner = chosen;
        place = FindLit();
    }

    private Player Choose(float elapsed)
    {
        var own = isWatched ? null : battle.players.firstLocalPlayerNotBot;
        if (own is { values.dead: false }) return own;
        sinceEnd = chosen is { values.dead: true } ? sinceEnd + elapsed : 0;
        if (chosen != null && IsPicked(chosen) && (!chosen.values.dead || sinceEnd < Farewell)) return chosen;
        return FindNearest() ?? chosen ?? own ?? battle.players.players[0];
    }

    /// <summary>Whether a player can be shown to somebody who watches others: they pick whose side they see.</summary>
    private bool IsPicked(Player player) => !isWatched || battle.players.localPlayers.Contains(player);

    /// <summary>
    /// The player who is nearest to the present frame, so that perhaps the view doesn't even have to move. People who watch their own match again
    /// begin with themselves.
    /// </summary>
    private Player? FindNearest()
    {
        if (owner == null) return others.FirstOrDefault(player => battle.host.profile.IsLocalUser(player.userInfo!.id)) ?? others.FirstOrDefault();
        var present = FindPlace(owner);
        return others.MinBy(player => Vector2.Distance(FindPlace(player), present));

        Vector2 FindPlace(Player player) => battle.battleRoyal!.GetFrame(player).position;
    }
}
