using VL2.Gameplay.Story;

namespace VL2.Matches.Replays;

/// <summary>Past matches from one place or several, each of which tells its own in its time.</summary>
/// <param name="askServer">Asks the server for its matches, again if it hasn't answered.</param>
/// <param name="isRanked">Whether the matches stay in the order in which they come. Otherwise the latest is first.</param>
internal sealed class ReplayList(Func<Task<PlayedMatch[]>> askServer, bool isRanked = false)
{
    private readonly List<Task<PlayedMatch[]>> loading = [];

    public PlayedMatch[] matches { get; private set; } = [];

    /// <summary>Whether the server hasn't told its matches.</summary>
    public bool isMissing { get; private set; }

    public bool isEmpty => loading.Count == 0 && matches.Length == 0 && !isMissing;

    public void Add(params ReadOnlySpan<Task<PlayedMatch[]>> sources) => loading.AddRange(sources);

    public void AskServer()
    {
        isMissing = false;
        loading.Add(askServer());
    }

    /// <summary>Takes what has come meanwhile, and tells whether that was anything.</summary>
    public bool Update()
    {
        var answers = loading.FindAll(source => source.IsCompleted);
        foreach (var source in answers) Take(source);
        return answers.Count > 0;
    }

    private void Take(Task<PlayedMatch[]> source)
    {
        loading.Remove(source);
        if (source.IsCanceled) isMissing = true;
        else
            matches = isRanked ? source.GetAwaiter().GetResult()
                : [.. matches.Concat(source.GetAwaiter().GetResult()).OrderByDescending(match => match.startBattleTime)];
    }
}
