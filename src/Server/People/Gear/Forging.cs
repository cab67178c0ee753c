using VL2.Database;

namespace Server.People;

/// <summary>
/// Chooses the artifacts that the forge makes. Up to the rarity RARE, they improve one value of a card or talent that the player has. Better ones are
/// predefined, and chosen from those that the player lacks.
/// </summary>
internal static class Forging
{
    internal const HeroInventoryItemRarity BestOfParts = HeroInventoryItemRarity.RARE;

    /// <summary>A weapon, a shield and an amulet.</summary>
    private const int ForEachHero = 3;

    /// <returns>Whether an artifact of this type and rarity is left to make.</returns>
    public static bool CanMake(this Turn turn, ArtifactSlotType slotType, HeroInventoryItemRarity rarity)
        => rarity <= BestOfParts ? FindUpgrades(turn, slotType).Any() : FindLacking(turn, slotType, rarity).Any();

    /// <summary>
    /// How many more artifacts of a rarity the player can forge, including those for heroes whom they don't have yet. This limits how many shards are
    /// useful to the player. Up to the rarity RARE the forge has no limit, so three artifacts are counted for each hero.
    /// </summary>
    public static int CountToMake(this Turn turn, HeroInventoryItemRarity rarity)
        => rarity <= BestOfParts ? turn.economy.heroes.all.Length * ForEachHero : turn.server.records.gear.all.OfType<ArtifactInfo>()
            .Count(artifact => artifact.rarity == rarity && !turn.person.gearKinds.Contains(artifact.clientId));

    /// <summary>
    /// Chooses the artifact that the forge has made, once the order's time is over. The artifact counts as owned from then on, so that the player
    /// can't win the same one before they take it.
    /// </summary>
    public static void FinishArtifact(this Turn turn)
    {
        var (person, rules) = (turn.person, turn.economy.gear.forge);
        if (person.forge.order is not { made: 0 } order || order.endsAt > turn.now) return;
        person.hasChanged = true;
        if (turn.CanMake(order.slotType, order.rarity) || FindAll(turn, order.slotType, order.rarity).Any())
        {
            person.gearKinds.Add(order.made = Make(turn, order.slotType, order.rarity));
            return;
        }
        // A new version of the game, or the server's owner, has left nothing that could be made.
        person.forge.order = null;
        var gold = new Gold { count = rules.GetGold(person.forge.level, order.rarity) };
        turn.Grant([gold, new Shards { id = (int)order.rarity, count = rules.shards }]);
    }

    /// <summary>
    /// Makes an artifact and returns its number. A predefined one is chosen from those that the player lacks. If they have won all of these since
    /// they placed the order, they get a second copy of one.
    /// </summary>
    private static int Make(Turn turn, ArtifactSlotType slotType, HeroInventoryItemRarity rarity)
    {
        if (rarity <= BestOfParts) return PutTogether(turn, slotType, rarity);
        ArtifactInfo[] lacking = [.. FindLacking(turn, slotType, rarity)];
        return turn.chance.GetItems(lacking.Length > 0 ? lacking : [.. FindAll(turn, slotType, rarity)], 1)[0].clientId;
    }

    private static int PutTogether(Turn turn, ArtifactSlotType slotType, HeroInventoryItemRarity rarity)
    {
        var (card, upgrade) = turn.chance.GetItems(FindUpgrades(turn, slotType).ToArray(), 1)[0];
        var gain = 1 + turn.economy.gear.forge.percent[(int)rarity] / 100;
        var artifact = new ForgedArtifact
        {
            clientId = ForgedArtifact.FirstNumber + turn.person.forge.made++,
            rarity = rarity,
            slotType = slotType,
            card = card,
            upgrade = upgrade,
            factor = upgrade == ForgedUpgrade.Cooldown ? 1 / gain : gain,
        };
        turn.person.forged.Add(artifact);
        return artifact.clientId;
    }

    private static IEnumerable<(int card, ForgedUpgrade upgrade)> FindUpgrades(Turn turn, ArtifactSlotType slotType)
    {
        var (person, records) = (turn.person, turn.server.records);
        IEnumerable<(int clientId, SlotSkillInfo? skill)> skills = slotType == ArtifactSlotType.Amulet
            ? person.heroes.SelectMany(hero => records.FindHero(hero.clientId)?.talentSkills ?? [])
                .Select(own => (own.skill?.clientId ?? 0, own.skill?.skill))
            : person.cards.Select(card => (card.clientId, records.FindCard(card.clientId)?.skill));
        return from skill in skills
               where skill.skill != null
               from upgrade in ArtifactGenerator.FindUpgrades(skill.skill, slotType)
               select (skill.clientId, upgrade);
    }

    private static IEnumerable<ArtifactInfo> FindLacking(Turn turn, ArtifactSlotType slotType, HeroInventoryItemRarity rarity)
        => Artifacts.FindLacking(turn).Where(artifact => artifact.slotType == slotType && artifact.rarity == rarity);

    /// <summary>All predefined artifacts of a type and rarity for the player's heroes, whether or not the player has them.</summary>
    private static IEnumerable<ArtifactInfo> FindAll(Turn turn, ArtifactSlotType slotType, HeroInventoryItemRarity rarity)
        => turn.server.records.gear.all.OfType<ArtifactInfo>().Where(artifact => artifact.slotType == slotType && artifact.rarity == rarity
            && turn.person.heroes.Exists(hero => artifact.IsFor(hero.clientId)));
}

/// <summary>A player's forge, and what it is making.</summary>
public sealed class ForgeWork
{
    public int level = 1;

    /// <summary>The artifact that the forge is making, or has finished and the player hasn't taken yet; null if there is none.</summary>
    public Order? order;

    /// <summary>
    /// How many artifacts the forge has made that aren't predefined. The number of the next <see cref="ForgedArtifact"/> is calculated from this.
    /// </summary>
    public int made;

    /// <summary>How many storage places for artifacts the player has bought, in addition to those that everybody has.</summary>
    public int placesBought;

    /// <summary>When the chest that the player has left in the forge is ready, by the player's own clock; 0 if there is no chest.</summary>
    public long chestReadyAt;

    /// <summary>An artifact that the player has ordered from the forge.</summary>
    public sealed class Order
    {
        public HeroInventoryItemRarity rarity;
        public ArtifactSlotType slotType;

        /// <summary>When the artifact is ready, by the player's own clock.</summary>
        public long endsAt;

        /// <summary>The number of the finished artifact; 0 until it is finished.</summary>
        public int made;
    }
}
