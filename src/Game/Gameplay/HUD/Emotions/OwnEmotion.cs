namespace VL2.Gameplay.HUD;

/// <summary>What the person here shows the others: one emotion after the other, as long as they play.</summary>
internal static class OwnEmotion
{
    public static bool CanShow(Player player)
    {
        ref var values = ref player.values;
        if (player.battle.status != Battle.Status.Started || values.dead) return false;
        return values.lastEmotionTick == 0 || player.battle.setup.emotions.ElementAtOrDefault(values.lastEmotion) is not { } last
            || player.battle.time.IsPast(values.lastEmotionTick, EmotionStates.GetLength(last.motion));
    }

    /// <param name="emotion">Its place among all that players can show.</param>
    public static void Show(Player player, int emotion)
    {
        if (CanShow(player)) player.SendEmotion(emotion);
    }
}
