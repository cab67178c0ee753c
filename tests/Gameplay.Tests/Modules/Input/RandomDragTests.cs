using KX;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Scene.Orders;

namespace Gameplay.Tests.Modules.Input;

/// <summary>Simulates a player who knows nothing, and drags at random from building to building, and cards onto the map.</summary>
public class RandomDragTests
{
    private const int Drags = 50;

    /// <summary>The height of the panels below the map. A card dropped there is put back.</summary>
    private const int StripHeight = 80;

    /// <summary>The names of the campaigns' maps and those of the short lessons. Each campaign has a folder of its own.</summary>
    public static TheoryData<string> maps
    {
        get
        {
            DatabaseManager.LoadIfNeeded();
            return [.. DatabaseManager.GetFiltered<MapHeader>(map => map.name.Count(letter => letter == '/') == 2 && !map.isOnlyLesson)
                .Select(map => map.name)];
        }
    }

    [Theory]
    [MemberData(nameof(maps))]
    public void EveryDragDoesSomethingOrALineSaysWhyNot(string name)
    {
        DatabaseManager.LoadIfNeeded(); // another process could have read the names
        var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == name)!;
        var (match, random) = (Begin(map), new Random(map.mapId));
        for (var i = 0; i < Drags; i++)
        {
            if (match.battle.isOver) match = Begin(map);
            ReadWhatWaits(match);
            match.me.energy.AddEnergy(100);
            var orders = CountOrders(match);
            var hasSelected = random.Next(3) == 0 && FindCards(match) is { Length: > 0 } cards
                ? DropCard(match, cards, random) : DragBetweenBuildings(match, random);
            match.driver.Run(0.1f);
            Assert.True(hasSelected || CountOrders(match) > orders || IsTold(match), $"Drag {i} is lost");
            match.driver.Run(1.8f); // until the message has disappeared
        }
    }

    /// <summary>Begins a match in which the opponents do nothing, so that it lasts long enough.</summary>
    private static PlayedMatch Begin(MapHeader map)
    {
        var match = PlayedMatch.On(map);
        foreach (var player in match.battle.players.players) player.values.orders.isDisabled = player != match.me;
        return match;
    }

    /// <summary>Closes all texts for which the match waits. After each one, the lesson continues or explains the next thing.</summary>
    private static void ReadWhatWaits(PlayedMatch match)
    {
        while (WindowSystem.Current is HintsScreen)
        {
            match.driver.Click("I see");
            match.driver.Run(1);
        }
    }

    /// <returns>true if the drag selected buildings of the player by a rectangle instead of giving a command.</returns>
    private static bool DragBetweenBuildings(PlayedMatch match, Random random)
    {
        var frame = match.gameplay.perception.frame;
        PointInfo[] seen = [.. match.points
            .Where(point => frame.Contains(point.position) && WindowInput.FindAt(match.At(point.index)) == match.gameplay)];
        random.Shuffle(seen);
        var from = Array.Find(seen, point => point.type != PointInfo.Type.Graveyard)!;
        var isOrder = from.owner == match.me;
        match.driver.Drag(match.At(from.index), match.At(Array.Find(seen, point => point != from)!.index));
        return !isOrder && match.selected.Length > 0;
    }

    private static bool DropCard(PlayedMatch match, WindowObject[] cards, Random random)
    {
        var land = match.driver.pixels - new Vector2(0, StripHeight);
        Vector2 place;
        do place = new(random.Next((int)land.x), random.Next((int)land.y));
        while (WindowInput.FindAt(place) != match.gameplay);
        match.driver.Drag(cards[random.Next(cards.Length)].placeOnStage.center, place);
        return false;
    }

    /// <summary>The cards of the player; empty in lessons without cards.</summary>
    private static WindowObject[] FindCards(PlayedMatch match)
        => [.. match.gameplay.hud!.FindAllInChildren<WindowObject>()
            .Where(part => part.GetType().Name == "HeroSkillComponent" && part.isActiveInTree)];

    private static int CountOrders(PlayedMatch match) => match.battle.network.playedCommands
        .Count(command => command.header.playerIndex == match.me.index && command.methodName is "MoveUnits_RPC" or "ActivateSkillElement_RPC");

    private static bool IsTold(PlayedMatch match) => match.gameplay.hud!.Children.OfType<RefusedActionText>().Any();
}
