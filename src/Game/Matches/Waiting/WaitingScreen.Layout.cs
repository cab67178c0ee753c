using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class WaitingScreen
{
    private const float TipWidth = 640, SidesHeight = 430, BarHeight = 44;

    /// <summary>All components of the screen, which fade in together.</summary>
    private WindowComponent view = null!;

    /// <summary>The panel with tips. On a low screen it disappears once the players are shown.</summary>
    private PanelComponent tip = null!;

    private ProgressComponent bar = null!;
    private BackButtonComponent back = null!;

    protected override void BuildLayout(UiBuilder ui) => ui.Root(view = ui.Stack(
        new BackgroundComponent(pictures),
        ui.Column(
            ui.Row(back = new() { skipsNavigation = true }, new GameInfoComponent().Grow().Align(Align.Center)),
            ui.Stack(new PlayersListComponent().MaxHeight(SidesHeight)).Grow(),
            ui.Column(tip = ui.Panel(new FoundPlayersComponent().Align(Align.Center), new TipsComponent()), bar = ui.Progress().MinHeight(BarHeight))
                .Width(TipWidth).Align(Align.Center))
        .Margin(Theme.screenMargin)));
}

/// <summary>Shows the players found so far, while the search for a match continues.</summary>
internal sealed class FoundPlayersComponent : WindowComponent
{
    private const float FaceSize = 56;

    private readonly TextComponent count = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly ListComponent faces = new()
    {
        template = () => new ProfileAvatarComponent().Size(FaceSize, FaceSize),
        layout = LineLayout.Row(Theme.smallGap, Align.Center),
    };

    private Matching.Result? shown;

    public FoundPlayersComponent()
    {
        layout = LineLayout.Row(Theme.gap, Align.Center);
        Add(faces.Align(Align.Center));
        Add(count.Align(Align.Center));
    }

    /// <param name="company">The match with the players found so far; null hides the component.</param>
    public void SetInfo(Matching.Result? company)
    {
        active = company != null;
        if (company == null || company == shown) return;
        shown = company;
        var people = company.connectedPlayers;
        count.SetText("Waiting|Company", people.Length, company.players);
        faces.Fill<ProfileAvatarComponent>(people.Length, (avatar, index) =>
        {
            if (PlayerLook.Of(people[index].user) is { } look) avatar.SetInfo(look);
        });
    }
}

/// <summary>Shows the tips one after the other.</summary>
internal sealed class TipsComponent : TextComponent
{
    /// <summary>Seconds for which a tip is shown.</summary>
    private const float TipTime = 7;

    /// <summary>Space for three lines, so that the panel keeps its size.</summary>
    private const float MinHeight = 78;

    private readonly TipsInfo? tips = DatabaseManager.GetFilteredFirst<TipsInfo>();
    private readonly int victories = FinishedMatches.instance.victories;
    private float age;
    private int shown;

    public TipsComponent()
    {
        this.MinHeight(MinHeight);
        tips?.Shuffle(victories);
    }

    /// <param name="map">The map of the match; null while it isn't known.</param>
    public void SetMap(MapHeader? map)
    {
        if (map == null) Show("Waiting|Flight");
        else Show(tips?.GetTip(map, victories)?.Write());
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        age += elapsed;
        if (age >= TipTime) Show(tips?.GetTip(shown++, victories)?.Write());
    }

    private void Show(LocalizationKey tip)
    {
        age = 0;
        SetText(tip);
    }
}
