using VL2.Database;
using VL2.Managers;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Finds out when a player shows the others something new. It reads the state alone: what has been seen doesn't come again when late
/// commands take the match back, and replays show it as well.
/// </summary>
internal sealed class EmotionWatch(Player player)
{
    private long seenTick;

    /// <returns>What the player shows at this moment; none most of the time.</returns>
    public static EmotionInfo? Find(Player player)
    {
        ref var values = ref player.values;
        if (values.lastEmotionTick == 0 || player.battle.setup.emotions.ElementAtOrDefault(values.lastEmotion) is not { } emotion) return null;
        return player.battle.time.IsPast(values.lastEmotionTick, EmotionStates.GetLength(emotion.motion)) ? null : emotion;
    }

    /// <returns>None while there is nothing new, and where the person here doesn't want to know.</returns>
    public EmotionInfo? TakeNew()
    {
        if (player.battle.tick < seenTick) seenTick = 0; // a replay was set back
        if (player.values.lastEmotionTick <= seenTick) return null;
        seenTick = player.values.lastEmotionTick;
        return player.isLocalNotBot || UsersManager.instance.settings.showEmotions ? Find(player) : null;
    }
}
