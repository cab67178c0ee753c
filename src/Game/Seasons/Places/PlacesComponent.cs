using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Boards;
using VL2.Online;
using VL2.People;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Seasons.Places;

/// <summary>Who stands where in a season. It asks the server by itself whenever somebody comes to look, or has fought.</summary>
public sealed class PlacesComponent : WindowComponent
{
    /// <summary>For the season that runs.</summary>
    private const int Running = -1;

    private readonly int season;
    private readonly BoardComponent board = new("icon/cup", person => ProfilePopupScreen.Open(person.userId));
    private readonly LoadingComponent loading;

    /// <param name="season">The last one can be seen, too.</param>
    public PlacesComponent(int season = Running)
    {
        this.season = season;
        layout = new LineLayout(true, Theme.smallGap);
        if (season == Running) Add(new NextLeagueComponent());
        var sheet = Add(new PanelComponent(PanelKind.Wood) { layout = StackLayout.instance, padding = 12 }.Grow());
        loading = sheet.Add(new LoadingComponent(board));
        this.Follow(Load, CallbackEventType.LeagueChanged);
    }

    internal void SetBoard(BoardTO data)
    {
        loading.SetFilled();
        board.SetRows(PlaceRows.Of(data, isRunning: season == Running));
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Load();
    }

    private void Load() => loading.Load(onEnd => NetworkManager.GetLeaderboard(season, answer =>
    {
        if (answer.data is { list: not null } data && !IsDestroyed) SetBoard(data);
        onEnd(answer.error == null);
    }));
}
