namespace VL2.Gameplay;

/// <summary>Whom a script of the map means.</summary>
public enum PlayerType
{
    /// <summary>The first person. Where only computer players fight each other, the first of them takes this part.</summary>
    Player,

    /// <summary>The first computer player beside that one, or else the second person.</summary>
    Bot,
    Neutral,
}

internal static class PlayerTypes
{
    public static Player FindPlayer(this Battle battle, PlayerType type)
    {
        if (type == PlayerType.Neutral) return battle.players.neutral;
        var players = battle.players.players;
        var person = FindFirst(players, isBot: false) ?? players[0];
        if (type == PlayerType.Player) return person;
        return FindFirst(players, isBot: true, except: person) ?? players[person == players[0] ? 1 : 0];
    }

    private static Player? FindFirst(Player[] players, bool isBot, Player? except = null)
    {
        foreach (var player in players)
            if (player.isBot == isBot && player != except) return player;
        return null;
    }
}
