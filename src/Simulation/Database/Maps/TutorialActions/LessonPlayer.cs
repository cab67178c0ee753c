using VL2.Gameplay;

namespace VL2.Database.Map.TutorialActions;

/// <summary>Whom a step means.</summary>
public enum LessonPlayer
{
    /// <summary>The one who learns: the first who isn't led by the computer.</summary>
    Player,

    /// <summary>The first whom the computer leads.</summary>
    Bot,
    Neutral,
}

internal static class LessonPlayers
{
    /// <summary>Where only computer players fight, the first of them learns. Among people the last is in the place of the computer.</summary>
    public static Player Find(this LessonPlayer who, Battle battle)
    {
        if (who == LessonPlayer.Neutral) return battle.players.neutral;
        foreach (var player in battle.players.players)
            if (player.isBot == (who == LessonPlayer.Bot)) return player;
        return battle.players.players[who == LessonPlayer.Bot ? ^1 : 0];
    }
}
