using KX;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Views;

namespace Game.Tests.Views;

public sealed class SideColorsTests
{
    public SideColorsTests() => GameContent.Load();

    [Fact]
    public void LocalPlayerSwapsColorsWithBlueSide()
    {
        var (blue, red, yellow) = (Find(RaceInfo.PlayerColor.Player1), Find(RaceInfo.PlayerColor.Player2), Find(RaceInfo.PlayerColor.Player3));
        LocalPlayerSeat.Take(new() { players = [new() { player = red }, new() { player = blue }] }, 1, new(),
            new() { id = LocalPlayerIds.UserId }, seat: 0);
        Assert.Same(blue.palette, red.GetPalette());
        Assert.Same(red.palette, blue.GetPalette());
        Assert.Same(yellow.palette, yellow.GetPalette());
        SideColors.ResetPerspective();
        Assert.Same(red.palette, red.GetPalette());

        LocalPlayerSeat.Take(new() { players = [new() { player = red }, new() { player = blue }] }, 1, new(),
            new() { id = LocalPlayerIds.UserId }, seat: 0);
        UsersManager.instance.settings.useDefaultColorPalette = false;
        Assert.Same(red.palette, red.GetPalette());
    }

    [Theory]
    [InlineData(1, 4)]
    [InlineData(2, 3)]
    [InlineData(2, 1)]
    [InlineData(4, 1)]
    public void AllyAlwaysHasSameColorAndAllSidesDiffer(int own, int ally)
    {
        var sides = Enumerable.Range(1, 4).Select(color => Find((RaceInfo.PlayerColor)color)).ToArray();
        var seats = sides.Select((side, i) => new PlayerData { player = side, team = i + 1 == own || i + 1 == ally ? Team.Team1 : Team.Team2 })
            .ToArray();
        var match = LocalPlayerSeat.Take(new() { players = seats, modes = Mode.Any }, 1, new(), new() { id = LocalPlayerIds.UserId }, seat: own - 1);
        Assert.Null(SideColors.ally);
        match.mode = Mode.COOP;
        Assert.Same(sides[0].palette, sides[own - 1].GetPalette());
        Assert.Same(sides[3].palette, sides[ally - 1].GetPalette());
        Assert.Equal(4, sides.Select(side => side.GetPalette()).Distinct().Count());
    }

    /// <summary>Cards can also be viewed during a battle, in which the player may have any side.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(4)]
    public void DemonstrationsUseThePlayersColour(int own)
    {
        LocalPlayerSeat.Take(new() { players = [new() { player = Find((RaceInfo.PlayerColor)own) }] }, 1, new(),
            new() { id = LocalPlayerIds.UserId }, seat: 0);
        var shown = SkillDemoScript.CreateMatch().mapHeader.players!.Select(seat => seat.player!.GetPalette()).ToArray();
        Assert.Same(Find(RaceInfo.PlayerColor.Player1).palette, shown[0]);
        Assert.Equal(2, shown.Distinct().Count());
    }

    [Fact]
    public void RaceColorsDependOnSideAndColorblindSetting()
    {
        var sideColor = Color.Parse("#4083f3");
        var delvers = new RaceInfo { raceType = RaceInfo.Race.Race3 };
        var side = new PlayerInfo { palette = Paint(Color.white), colorblindPalette = Paint(Color.black) };
        Assert.Equal(Color.white, delvers.GetColors(side).unitColor);

        UsersManager.instance.settings.colorblind = new() { enabled = true };
        Assert.Equal(Color.black, delvers.GetColors(side).unitColor);
        Assert.Equal(sideColor, new RaceInfo { raceType = RaceInfo.Race.Race1 }.GetColors(side).unitColor);

        PlayerColorPalette Paint(Color color)
            => new() { uiColor = sideColor, colors = [new() { race = RaceInfo.Race.Race2 | RaceInfo.Race.Race3, unitColor = color }] };
    }

    private static PlayerInfo Find(RaceInfo.PlayerColor color) => DatabaseManager.GetFilteredFirst<PlayerInfo>(player => player.color == color)!;
}
