using VL2.Gameplay.Modules.AI;
using static VL2.Database.RaceInfo;

namespace VL2.DeveloperConsole.Topics;

/// <summary>The computer players of an offline match.</summary>
[Topic("bots")]
internal sealed class BotsTopic
{
    [Command("Whether all of them sleep, so that one can look at something in peace. The script of a map can wake them, too")]
    public void Sleep(bool state)
    {
        foreach (var player in CurrentMatch.GetChangeable().players.players)
            if (player.isBot) player.SetAsleepRemote(state);
    }

    [Command("What one of them, such as Player2, has thought of at its last decision. \"tags switch\" shows the numbers of buildings")]
    public string Plans(PlayerColor player)
    {
        var battle = CurrentMatch.GetChangeable();
        if (battle.players.GetByColor(player) is not { } found || battle.GetModule<Module>()?.Find(found) is not { } bot)
            throw new FormatException($"{player} is no computer player here");
        return bot.DescribePlans().ToArray() is { Length: > 0 } lines ? string.Join('\n', lines) : $"{player} has no plans";
    }
}
