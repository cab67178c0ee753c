using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Leaderboards;
using VL2.People;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.Seasons.Rankings;

/// <summary>A ranking of a season. It is loaded whenever the player opens it, and again when their place or rating changes.</summary>
internal sealed class SeasonLeaderboardComponent : PanelComponent
{
    private readonly LeaderboardComponent people = new(PointsKind.rating, player => ProfilePopupScreen.Open(player, "Places|Rival"));
    private readonly EmptyPageComponent nobody = new("waiting/curtain", pictureSize: 150);
    private readonly LoadingComponent loading;

    public SeasonLeaderboardComponent(SeasonLeaderboard leaderboard) : base(PanelKind.Wood)
    {
        board = leaderboard;
        (layout, padding) = (StackLayout.instance, 12);
        var content = new Group { layout = StackLayout.instance };
        content.Add(people);
        content.Add(nobody);
        loading = Add(new LoadingComponent(content));
        this.Follow(Load, CallbackEventType.LeagueChanged);
    }

    internal SeasonLeaderboard board { get; private set; }

    /// <summary>Raised whenever the ranking is refreshed, even if loading has failed.</summary>
    public event Action<SeasonLeaderboard>? Changed;

    /// <summary>Shows another ranking, and loads its current state.</summary>
    public void Show(SeasonLeaderboard leaderboard)
    {
        board = leaderboard;
        if (leaderboard.known != null) Refresh();
        Load();
        if (leaderboard.known == null) loading.SetEmpty();
    }

    internal void Refresh()
    {
        if (board.known != null) loading.SetFilled();
        else loading.SetEmpty();
        var rows = board.rows;
        var isEmpty = rows is [LeaderboardHeading]; // a single heading explains why the ranking is empty
        (nobody.active, people.active) = (isEmpty, !isEmpty);
        if (isEmpty) nobody.SetText(((LeaderboardHeading)rows[0]).title);
        people.SetRows(rows);
        Changed?.Invoke(board);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Load();
    }

    private void Load() => loading.Load(() => board, (asked, onAnswer) => asked.Fetch(onAnswer), () =>
    {
        Refresh();
        return board.known != null;
    });
}
