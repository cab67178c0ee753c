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
    public static bool CanMake(this CallContext context, ArtifactSlotType slotType, HeroInventoryItemRarity rarity)
        => rarity <= BestOfParts ? FindUpgrades(context, slotType).Any() : FindLacking(context, slotType, rarity).Any();

    /// <summary>
    /// How many more artifacts of a rarity the player can forge, including those for heroes whom they don't have yet. This limits how many shards are
    /// useful to the player. Up to the rarity RARE the forge has no limit, so three artifacts are counted for each hero.
    /// </summary>
    public static int CountToMake(this CallContext context, HeroInventoryItemRarity rarity)
        => rarity <= BestOfParts ? context.economy.heroes.all.Length * ForEachHero : context.server.records.gear.all.OfType<ArtifactInfo>()
            .Count(artifact => artifact.rarity == rarity && !context.person.gearKinds.Contains(artifact.clientId));

    /// <summary>
    /// Chooses the artifact that the forge has made, once the order's time is over. The artifact counts as owned from then on, so that the player
    /// can't win the same one before they take it.
    /// </summary>
    public static void FinishArtifact(this CallContext context)
    {
        var (person, rules) = (context.person, context.economy.gear.forge);
        if (person.forge.order is not { made: 0 } order || order.endsAt > context.now) return;
        person.hasChanged = true;
        if (context.CanMake(order.slotType, order.rarity) || FindAll(context, order.slotType, order.rarity).Any())
        {
            person.gearKinds.Add(order.made = Make(context, order.slotType, order.rarity));
            return;
        }
        // A new version of the game, or the server's owner, has left nothing that could be made.
        person.forge.order = null;
        var gold = new Gold { count = rules.GetGold(person.forge.level, order.rarity) };
        context.Grant([gold, new Shards { id = (int)order.rarity, count = rules.shards }]);
    }

    /// <summary>Returns what the player has left in a forge that never opens again: the finished artifact and the chest.</summary>
    public static void EmptyForge(this CallContext context)
    {
        var (person, forge) = (context.person, context.person.forge);
        if (forge.order is { made: > 0 and var made })
        {
            context.Store(made);
            (forge.order, person.hasChanged) = (null, true);
        }
        if (forge.chestReadyAt == 0) return;
        person.chests.Insert(0, context.economy.gear.forge.chest.gives);
        (forge.chestReadyAt, person.hasChanged) = (0, true);
    }

    /// <summary>
    /// Makes an artifact and returns its number. A predefined one is chosen from those that the player lacks. If they have won all of these since
    /// they placed the order, they get a second copy of one.
    /// </summary>
    private static int Make(CallContext context, ArtifactSlotType slotType, HeroInventoryItemRarity rarity)
    {
        if (rarity <= BestOfParts) return PutTogether(context, slotType, rarity);
        ArtifactInfo[] lacking = [.. FindLacking(context, slotType, rarity)];
        return context.chance.GetItems(lacking.Length > 0 ? lacking : [.. FindAll(context, slotType, rarity)], 1)[0].clientId;
    }

    private static int PutTogether(CallContext context, ArtifactSlotType slotType, HeroInventoryItemRarity rarity)
    {
        var (card, upgrade) = context.chance.GetItems(FindUpgrades(context, slotType).ToArray(), 1)[0];
        var gain = 1 + context.economy.gear.forge.percent[(int)rarity] / 100;
        var artifact = new ForgedArtifact
        {
            clientId = ForgedArtifact.FirstNumber + context.person.forge.made++,
            rarity = rarity,
            slotType = slotType,
            card = card,
            upgrade = upgrade,
            factor = upgrade == ForgedUpgradeType.Cooldown ? 1 / gain : gain,
        };
        context.person.forged.Add(artifact);
        return artifact.clientId;
    }

    private static IEnumerable<(int card, ForgedUpgradeType upgrade)> FindUpgrades(CallContext context, ArtifactSlotType slotType)
    {
        var (person, records) = (context.person, context.server.records);
        IEnumerable<(int clientId, SlotSkillInfo? skill)> skills = slotType == ArtifactSlotType.Amulet
            ? person.heroes.SelectMany(hero => records.FindHero(hero.clientId)?.talentSkills ?? [])
                .Select(own => (own.skill?.clientId ?? 0, own.skill?.skill))
            : person.cards.Select(card => (card.clientId, records.FindCard(card.clientId)?.skill));
        return from skill in skills
               where skill.skill != null
               from upgrade in ArtifactGenerator.FindUpgrades(skill.skill, slotType)
               select (skill.clientId, upgrade);
    }

    private static IEnumerable<ArtifactInfo> FindLacking(CallContext context, ArtifactSlotType slotType, HeroInventoryItemRarity rarity)
        => Artifacts.FindLacking(context).Where(artifact => artifact.slotType == slotType && artifact.rarity == rarity);

    /// <summary>All predefined artifacts of a type and rarity for the player's heroes, whether or not the player has them.</summary>
    private static IEnumerable<ArtifactInfo> FindAll(CallContext context, ArtifactSlotType slotType, HeroInventoryItemRarity rarity)
        => context.server.records.gear.all.OfType<ArtifactInfo>().Where(artifact => artifact.slotType == slotType && artifact.rarity == rarity
            && context.person.heroes.Exists(hero => artifact.IsFor(hero.clientId)));
}

/// <summary>A player's forge, and what it is making.</summary>
public sealed class ForgeState
{
    public int level = 1;

    /// <summary>The artifact that the forge is making, or has finished and the player hasn't taken yet; null if there is none.</summary>
    public ForgeOrder? order;

    /// <summary>
    /// How many artifacts the forge has made that aren't predefined. The number of the next <see cref="ForgedArtifact"/> is calculated from this.
    /// </summary>
    public int made;

    /// <summary>How many storage places for artifacts the player has bought, in addition to those that everybody has.</summary>
    public int placesBought;

    /// <summary>When the chest that the player has left in the forge is ready, by the player's own clock; 0 if there is no chest.</summary>
    public long chestReadyAt;

    /// <summary>An artifact that the player has ordered from the forge.</summary>
    public sealed class ForgeOrder
    {
        public HeroInventoryItemRarity rarity;
        public ArtifactSlotType slotType;

        /// <summary>When the artifact is ready, by the player's own clock.</summary>
        public long endsAt;

        /// <summary>The number of the finished artifact; 0 until it is finished.</summary>
        public int made;
    }
}
