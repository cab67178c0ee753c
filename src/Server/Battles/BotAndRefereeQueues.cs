namespace Server.Battles;

/// <summary>The work queues for the server's own part in matches: the computer players and the replays.</summary>
internal sealed class BotAndRefereeQueues(int maxParallel)
{
    /// <summary>Where computer players load their matches and run.</summary>
    public readonly WorkQueue computerPlayers = new(maxParallel);

    /// <summary>Where matches are replayed to judge them.</summary>
    public readonly WorkQueue referees = new(maxParallel / 2);
}
