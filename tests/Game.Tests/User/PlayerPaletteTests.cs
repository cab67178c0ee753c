using KX;
using KX.Engine;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers;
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
        DatabaseManager.instance.Load(ContentFolder.Of("data"));
    }

    public void Dispose() => Registry.instance.Destroy();

    [Fact]
    public void TheOwnSideHasItsOwnColoursAndTheySuitThePlayersEyes()
    {
        var settings = UsersManager.instance.settings;
        var own = new PlayerColorPalette();
        var ownWithoutColours = new PlayerColorPalette();
        var first = DatabaseManager.GetFilteredFirst<PlayerInfo>(player => player.color == RaceInfo.PlayerColor.Player1)!.palette;
        Assert.Same(first, settings.GetPlayerPalette(RaceInfo.PlayerColor.Player1));

        DatabaseManager.GetSource(database => database.gameplayDatabaseMap.currentPlayerPalette = own);
        DatabaseManager.GetSource(database => database.gameplayDatabaseMap.currentPlayerPaletteColorblindAchromatopsia = ownWithoutColours);
        Assert.Same(own, settings.GetPlayerPalette(RaceInfo.PlayerColor.Player1));
        Assert.Same(first, settings.GetPlayerPalette(RaceInfo.PlayerColor.Player1, isMe: false));
        Assert.Same(first, new Settings { useDefaultColorPalette = false }.GetPlayerPalette(RaceInfo.PlayerColor.Player1));

        settings.colorblind = new() { enabled = true, achromatopsia = true };
        Assert.Same(ownWithoutColours, settings.GetPlayerPalette(RaceInfo.PlayerColor.Player1));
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
}
