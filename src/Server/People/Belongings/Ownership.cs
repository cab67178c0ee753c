namespace Server.People;

/// <summary>What a player has, including what everybody has from the start.</summary>
public static class Ownership
{
    /// <summary>The looks that the player has for one of their heroes, or for the soldiers or the houses of that hero's people.</summary>
    public static Wardrobe.Looks GetLooks(this Turn turn, GiftType type, OwnedHero hero)
        => turn.person.wardrobe.Get(type, Look.FindOwner(type, turn.server.records, hero.clientId));

    public static bool HasEmotion(this Turn turn, int clientId)
        => turn.economy.start.emotions.Contains(clientId) || turn.person.emotions.Contains(clientId);

    public static bool HasBorder(this Turn turn, int clientId)
        => turn.economy.start.borders.Contains(clientId) || turn.person.borders.Contains(clientId);

    public static bool HasTrophy(this Turn turn, int clientId) => turn.person.trophies.Exists(trophy => trophy.id == clientId);
}
