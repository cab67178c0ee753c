using VL2.Database;

namespace Server.People;

/// <summary>The forge of somebody, and what it is making.</summary>
public sealed class ForgeWork
{
    public int level = 1;

    /// <summary>Null while it rests. What is ready stays there until somebody takes it.</summary>
    public Order? order;

    /// <summary>How many it has made of parts. The next gets its number by it.</summary>
    public int made;

    /// <summary>Room for artifacts that nobody wears, beside what everybody has.</summary>
    public int placesBought;

    /// <summary>When the chest is better that somebody has left there, by the person's clock; 0 while there is none.</summary>
    public long chestReadyAt;

    public sealed class Order
    {
        public HeroInventoryItemRarity rarity;
        public ArtifactSlotType slotType;

        /// <summary>By the person's clock.</summary>
        public long endsAt;

        /// <summary>What has come out and lies on the anvil; 0 before.</summary>
        public int made;
    }
}
