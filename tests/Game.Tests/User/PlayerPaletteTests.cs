using KX;
using KX.Engine;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Matches;
using VL2.User;
using Registry = VL2.Managers.Managers;

namespace Game.Tests.User;

public sealed class PlayerPaletteTests : IDisposable
{
    public PlayerPaletteTests()
    {
        Registry.Register(false);
        DatabaseManager.Register(false);
        UsersManager.Register(false);
        MultiplayerManager.Register(false);
        DatabaseManager.instance.Load(ContentFolder.Of("data"));
    }

    public void Dispose() => Registry.instance.Destroy();

    [Fact]
    public void TheOwnSideAlwaysLooksTheSameAndChangesPlacesWithWhoeverLooksSo()
    {
        var (blue, red, yellow) = (Find(RaceInfo.PlayerColor.Player1), Find(RaceInfo.PlayerColor.Player2), Find(RaceInfo.PlayerColor.Player3));
        MultiplayerManager.instance.Seat(new() { players = [new() { player = red }, new() { player = blue }] }, 1, new(), new(), seat: 0);
        Assert.Same(blue.palette, red.GetPalette());
        Assert.Same(red.palette, blue.GetPalette());
        Assert.Same(yellow.palette, yellow.GetPalette());

        UsersManager.instance.settings.useDefaultColorPalette = false;
        Assert.Same(red.palette, red.GetPalette());
    }

    [Fact]
    public void TheColoursOfAPeopleDependOnItsSideAndOnThePlayersEyes()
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
