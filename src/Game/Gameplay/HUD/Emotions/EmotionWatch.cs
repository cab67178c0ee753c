using VL2.Database;
using VL2.User;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Finds out when a player shows the others something new. It reads the state alone: what has been seen doesn't come again when late
/// commands take the match back, and replays show it as well.
/// </summary>
internal sealed class EmotionWatch(Player player)
{
    private readonly Battle battle = player.battle;
    private long seenTick;

    /// <returns>None while there is nothing new, and where the person here doesn't want to know.</returns>
    public EmotionInfo? TakeNew()
    {
        ref var values = ref player.values;
        if (battle.tick < seenTick) seenTick = 0; // a replay was set back
        if (values.lastEmotionTick <= seenTick) return null;
        seenTick = values.lastEmotionTick;
        if (battle.setup.emotions.ElementAtOrDefault(values.lastEmotion) is not { } emotion) return null;
        var isOver = battle.time.IsPast(seenTick, EmotionStates.GetLength(emotion.motion));
        return !isOver && (player.isLocalNotBot || UsersManager.instance.settings.showEmotions) ? emotion : null;
    }
}
