using VL2.Gameplay.Summary;

namespace VL2.Matches.Replays;

/// <summary>Past matches from one or several sources, each of which is loaded asynchronously.</summary>
/// <param name="requestMatches">Requests the matches from the server. The task is cancelled if they can't be loaded.</param>
/// <param name="isRanked">Whether the matches keep the order of the server's list. Otherwise the latest comes first.</param>
internal sealed class ReplayList(Func<Task<PlayedMatch[]>> requestMatches, bool isRanked = false)
{
    private readonly List<Task<PlayedMatch[]>> loading = [];

    public PlayedMatch[] matches { get; private set; } = [];

    /// <summary>Whether the server's matches couldn't be loaded.</summary>
    public bool hasFailed { get; private set; }

    public bool isEmpty => loading.Count == 0 && matches.Length == 0 && !hasFailed;

    public void Add(params ReadOnlySpan<Task<PlayedMatch[]>> sources) => loading.AddRange(sources);

    public void LoadFromServer()
    {
        hasFailed = false;
        loading.Add(requestMatches());
    }

    /// <summary>Takes over the results of all sources that have answered or failed since the last call. Returns whether there were any.</summary>
    public bool Update()
    {
        var answers = loading.FindAll(source => source.IsCompleted);
        foreach (var source in answers) Take(source);
        return answers.Count > 0;
    }

    private void Take(Task<PlayedMatch[]> source)
    {
        loading.Remove(source);
        if (source.IsCanceled) hasFailed = true;
        else
            matches = isRanked ? source.GetAwaiter().GetResult()
                : [.. matches.Concat(source.GetAwaiter().GetResult()).OrderByDescending(match => match.startBattleTime)];
    }
}
