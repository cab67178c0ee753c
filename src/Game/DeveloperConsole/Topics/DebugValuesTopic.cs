using VL2.Gameplay.HUD.Tags;

namespace VL2.DeveloperConsole.Topics;

/// <summary>Shows internal values of buildings and players, such as owners and strengths.</summary>
[Topic("tags")]
internal sealed class DebugValuesTopic(CommandConsole console)
{
    [Command("Shows numbers at buildings and players", button = "Match/TAGS SWITCH")]
    public void Switch() => DatabaseTagsComponent.areShown = !DatabaseTagsComponent.areShown;

    [Command("Lists them for all buildings and players")]
    public void List()
    {
        var battle = CurrentMatch.current?.battle ?? throw new FormatException("There is no match");
        foreach (var player in battle.players.allPlayers) Print($"{player.info.color}", new PlayerDebugTags(player));
        foreach (var building in battle.gameplay.points) Print($"{building.type}", new BuildingDebugTags(building));
    }

    private void Print(string name, object tags) => console.Print($"{name}\t{string.Join("  ", TagDataReflection.Describe(tags))}");
}
