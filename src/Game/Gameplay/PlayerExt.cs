using Stage.Texts;

namespace VL2.Gameplay;

public static class PlayerExt
{
    /// <summary>What a player is called on this machine. Whoever has no name is called like their hero.</summary>
    public static string GetName(this Player player)
    {
        if (player.isLocalNotBot) return Sofa.GetName(player.userInfo!.id, isAlone: player.battle.players.players.Count(other => other.isLocalNotBot) == 1);
        return player.userInfo is { name.Length: > 0 } user ? user.name : Localization.Get(player.heroInfo?.GetTitle() ?? default);
    }
}
