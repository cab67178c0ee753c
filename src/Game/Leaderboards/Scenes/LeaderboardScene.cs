using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Leaderboards.Scenes;

/// <summary>A ranking with rewards, in which the player can climb.</summary>
internal sealed class LeaderboardScene : LayoutWindow
{
    private const int People = 30;

    private int ownPlace = 14;
    private LeaderboardComponent leaderboard = null!;

    [GalleryScene("components/board")]
    public static void Open()
    {
        AccountScenes.SignIn();
        WindowSystem.Show<LeaderboardScene>();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        leaderboard = new LeaderboardComponent(PointsKind.rating, player => ownPlace = player.place).Grow();
        var climb = ui.NextButton("Gallery|Climb");
        climb.SetCallback(Climb);
        ui.Page("Gallery|Board", ui.Panel(PanelKind.Wood, leaderboard).MaxWidth(900)).Corner(climb);
        Refresh();
    }

    private void Climb()
    {
        ownPlace = Math.Max(1, ownPlace - 1);
        Refresh();
    }

    private void Refresh() => leaderboard.SetRows(
    [
        Head(1, 3), .. Enumerable.Range(1, 3).Select(MakePlayer),
        Head(4, 10), .. Enumerable.Range(4, 7).Select(MakePlayer),
        Head(11, People), .. Enumerable.Range(11, People - 10).Select(MakePlayer),
        MakePlayer(0),
    ]);

    private static LeaderboardHeading Head(int from, int to)
        => new("Board|Places", from, to)
        {
            rewards = [CraftManager.MakeCargo(GiftType.Gold, 0, 600 / to), CraftManager.MakeCargo(GiftType.Chest, 12, 1)],
        };

    private LeaderboardPlayer MakePlayer(int place)
    {
        var isOwn = place == ownPlace;
        var points = place == 0 ? 0 : 2400 - 73 * place;
        return new(place, isOwn ? 1 : 1000 + place, isOwn ? SocialUtils.player.userName : Localization.Get("Gallery|Player", 7 * place + 1),
            new(1 + place % 6, 1 + place % 3, place % 4, isComputer: false) { isPremium = place % 4 == 1 }, points)
        {
            league = place == 0 ? -1 : 7 - place / 4,
            sign = place % 5 == 4 ? "icon/clockwork" : default,
        };
    }
}
