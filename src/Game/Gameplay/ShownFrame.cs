using KX;

namespace VL2.Gameplay;

/// <summary>
/// Where each player has a frame of their own, people see and hear only what lies in theirs. Whoever is beaten or only watches looks into that of
/// somebody who still fights.
/// </summary>
public sealed class ShownFrame(Battle battle)
{
    /// <summary>None where everybody sees the same.</summary>
    public Player? owner { get; private set; }

    /// <summary>The middle of what is shown, and how far it reaches.</summary>
    public Rect? place => owner == null ? null : battle.battleRoyal!.GetFrame(owner);

    /// <summary>Those into whose frame somebody can look who doesn't fight.</summary>
    public IEnumerable<Player> others => battle.players.localPlayers.Where(player => !player.values.dead) is var shown && shown.Any()
        ? shown : battle.players.players.Where(player => !player.values.dead);

    public bool Contains(Vector2 place) => owner == null || battle.battleRoyal!.IsPointInsideScreen(owner, place);

    /// <summary>Looks at the next one of the others.</summary>
    /// <param name="direction">-1 for the one before.</param>
    public void Step(int direction)
    {
        Player[] choice = [.. others];
        if (choice.Length > 0) owner = choice[(Array.IndexOf(choice, owner) + direction + choice.Length) % choice.Length];
    }

    /// <summary>Once in each frame, before anybody looks.</summary>
    internal void Update()
    {
        if (battle.battleRoyal == null) return;
        var own = battle.HasMode(Battle.Mode.Replay | Battle.Mode.Spectator) ? null : battle.players.firstLocalPlayerNotBot;
        if (own is { values.dead: false }) owner = own;
        else if (owner == null || !others.Contains(owner)) owner = others.FirstOrDefault() ?? owner ?? own ?? battle.players.players[0];
    }
}
