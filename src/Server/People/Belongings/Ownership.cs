namespace Server.People;

/// <summary>What a player has, including what everybody has from the start.</summary>
public static class Ownership
{
    /// <summary>The looks that the player has for one of their heroes, or for the soldiers or the houses of that hero's people.</summary>
    public static Wardrobe.OwnedSkins GetLooks(this CallContext context, GiftType type, OwnedHero hero)
        => context.person.wardrobe.Get(type, SkinDefinition.FindOwner(type, context.server.records, hero.clientId));

    public static bool HasEmotion(this CallContext context, int clientId)
        => context.economy.start.emotions.Contains(clientId) || context.person.emotions.Contains(clientId);

    public static bool HasBorder(this CallContext context, int clientId)
        => context.economy.start.borders.Contains(clientId) || context.person.borders.Contains(clientId);

    public static bool HasTrophy(this CallContext context, int clientId) => context.person.trophies.Exists(trophy => trophy.id == clientId);
}
