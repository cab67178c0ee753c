namespace VL2.Gameplay.HUD;

/// <summary>What the person here shows the others: one emotion after the other, as long as they play.</summary>
internal static class OwnEmotion
{
    public static bool CanShow(Player player)
        => player.battle.status == Battle.Status.Started && !player.battle.session.isOffline && !player.values.dead && EmotionWatch.Find(player) == null;

    /// <param name="emotion">Its place among all that players can show.</param>
    public static void Show(Player player, int emotion)
    {
        if (CanShow(player)) player.SendEmotion(emotion);
    }
}
