using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Summary;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Profiles;

namespace Game.Tests.Matches.Results;

public class BestCardsTests
{
    /// <summary>Where upgrades don't count, all cards have their highest level.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void CardsAreShownAsTheyWereInTheMatch(bool areBest)
    {
        GameContent.Load();
        var driver = new Driver();
        var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == "maps/two-fords")!;
        var card = DatabaseManager.GetFilteredFirst<HeroEquipSkillHeader>(card => card.levels!.Length > 3)!;
        var parameters = new Matching.Parameters { emulator = true, mapId = map.mapId };
        var seats = LocalPlayerSeat.Take(map, 1, parameters, new() { id = LocalPlayerIds.UserId }, seat: 0);
        var user = seats.connectedPlayers[0].user;
        user.hero = user.hero with { skills = [new(card.clientId, 2)] };
        var setup = MatchFactory.Create(map, seats, parameters);
        var battle = new Battle(setup with { startParameters = setup.startParameters with { ignoreCardsUpgrade = areBest } }, new());
        battle.Load();
        var match = LocalMatchSummary.Describe(battle, new(battle));
        WindowSystem.Show<CompletedMatchPlayerInfoPopupScreen>(popup => popup.OnParametersPass(match, match.me!));
        driver.Settle();
        var level = WindowSystem.Current!.Get<EquippedCardsComponent>()!.FindAllInChildren<TextComponent>().First().text;
        Assert.Equal($"{(areBest ? card.levels![^1].level : 2)}", level);
    }
}
