using VL2.Database;
using VL2.Profiles;

namespace VL2.Gameplay.HUD;

/// <summary>Sends the emotions of the players at this machine. Each player has to wait until their previous emotion has ended.</summary>
internal static class EmotionSender
{
    /// <summary>The number of emotions that a hero can have.</summary>
    public const int Slots = 6;

    public static bool CanShow(Player player)
        => player.battle.status == Battle.Status.Started && !player.battle.session.isOffline && !player.values.dead
        && EmotionDetector.Find(player) == null;

    /// <summary>The emotions that the player's hero can show.</summary>
    /// <returns>The emotions by slot; null for an empty slot.</returns>
    public static EmotionInfo?[] GetSlots(Player player)
    {
        var all = player.battle.setup.emotions;
        return player.userInfo is { hero.emotions: { Length: > 0 } carried } ? Find(carried, all) : GetSlots(player.heroInfo!.clientId, all);
    }

    /// <inheritdoc cref="GetSlots(Player)"/>
    public static EmotionInfo?[] GetSlots(int hero, EmotionInfo[] all)
    {
        var chosen = SocialUtils.player.GetHeroItem(hero)?.emotions ?? [];
        return Array.Exists(chosen, id => id > 0) ? Find(chosen, all) : [.. all.Take(Slots)];
    }

    public static void Show(Player player, int slot)
    {
        if (CanShow(player) && GetSlots(player).ElementAtOrDefault(slot) is { } emotion)
            player.SendEmotion(Array.IndexOf(player.battle.setup.emotions, emotion));
    }

    private static EmotionInfo?[] Find(int[] chosen, EmotionInfo[] all)
        => [.. chosen.Take(Slots).Select(id => Array.Find(all, emotion => emotion.clientId == id))];
}
