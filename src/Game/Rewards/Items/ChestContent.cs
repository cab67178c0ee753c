using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.ChestsConfigTO.ChestConfigTO;

namespace VL2.Rewards;

/// <summary>Evaluates the contents of chests as sent by the server.</summary>
internal static class ChestContent
{
    extension(ChestsConfigTO.ChestConfigTO chest)
    {
        /// <summary>
        /// The minimum and maximum amounts of the rewards in the chest, without gear. Rewards that the player can't use count as gold.
        /// </summary>
        /// <remarks>Shards use their rarity as the id.</remarks>
        public IEnumerable<(GiftType type, int id, int min, int max)> GetRanges(LocalUser player)
        {
            var gold = Of(GiftType.Gold, chest.gold, GetGoldFactor(player));
            var useful = new List<(GiftType type, int id, int min, int max)>();
            foreach (var thing in GetThings(chest, player.passiveSkills.GetFactorValue(PassiveSkill.Chest_Cards), CountMoreCards(player)))
            {
                var worth = player.surplus.GetGold(CraftManager.MakeCargo(thing.type, thing.id, 1));
                if (worth > 0)
                {
                    gold.min += worth * thing.min;
                    gold.max += worth * thing.max;
                }
                else useful.Add(thing);
            }
            return [gold, .. useful];
        }

        /// <summary>The cards that the chest can contain and that the player doesn't have yet.</summary>
        public DeckCard[] GetNewCards(LocalUser player)
            => [.. Show(FindCards(chest).Where(card => player.skills.GetSkillById(card) == null))];
    }

    /// <summary>
    /// The league that determines the contents of a chest; null if there is none, as for chests of gear, or if the player doesn't know leagues yet.
    /// </summary>
    /// <param name="league">The number of the league in which the chest is opened.</param>
    public static LeagueInfo? FindLeague(ChestInfo chest, int league)
    {
        var ranges = CraftManager.GetChestConfig(chest.clientId, league).GetRanges(SocialUtils.player);
        return SocialUtils.player.knowsRating && ranges.Any(range => range.max > 0) ? LeagueInfo.Get(league) : null;
    }

    /// <summary>Whether a chest contains random gear.</summary>
    public static bool HoldsGear(ChestInfo chest)
        => CraftManager.GetChestConfig(chest.clientId, SocialUtils.player.leagueIndex).inventory != null;

    /// <summary>The cards that chests can contain in a league, but not in the given lower league.</summary>
    public static DeckCard[] FindNewCards(int league, int lower)
    {
        return [.. Show(FindAll(league).Except(FindAll(lower)))];

        static IEnumerable<int> FindAll(int league) => (ServerTables.instance.chests.data.chestConfigs ?? [])
            .Where(chest => chest.league == league).SelectMany(FindCards);
    }

    private static IEnumerable<int> FindCards(ChestsConfigTO.ChestConfigTO chest)
        => (chest.cards?.newCards?.pool ?? []).SelectMany(entry => entry.skills ?? []).Distinct();

    private static IEnumerable<DeckCard> Show(IEnumerable<int> cards)
        => cards.Select(card => DeckCard.Of(SkillsManager.GetSkill(card))).OfType<DeckCard>();

    /// <param name="cards">The factor for the number of cards, from the player's passive skills.</param>
    /// <param name="more">How many more cards a chest with cards contains for this player.</param>
    private static (GiftType type, int id, int min, int max)[] GetThings(ChestsConfigTO.ChestConfigTO chest, float cards, int more) =>
    [
        Of(GiftType.Gems, chest.gems),
        (GiftType.Card, 0, CountCards(chest.cards?.min, cards, more), CountCards(chest.cards?.max, cards, more)),
        (GiftType.Soul, 0, chest.souls?.min ?? 0, chest.souls?.max ?? 0),
        Of(GiftType.Runes, chest.runes), Of(GiftType.SpareParts, chest.spareParts), Of(GiftType.Glyph, chest.glyphs),
        .. (chest.shards ?? []).Select((shards, rarity) => Of(GiftType.ArtifactShard, shards) with { id = rarity }),
        .. from other in chest.others ?? []
           let count = int.Max(1, CraftManager.GetGiftValue(other)) // some things, such as portraits, have no amount
           select ((GiftType)other.type, CraftManager.GetGiftId(other), count, count),
    ];

    private static int CountCards(int? usual, float factor, int more) => usual > 0 ? (int)MathF.Ceiling((usual.Value + more) * factor) : 0;

    private static int CountMoreCards(LocalUser player)
    {
        var (table, wins) = (ServerTables.instance.chests.data, player.stat.total.GetVariantByType(VariantType.AllMatches));
        return wins.Get(StatisticItem.Victories) <= table.newcomerVictories ? table.newcomerCopies : 0;
    }

    private static (GiftType type, int id, int min, int max) Of(GiftType type, ChestResourceConfig? range, float factor = 1)
        => range == null ? (type, 0, 0, 0)
            : (type, 0, range.chance < 100 ? 0 : (int)MathF.Round(range.min * factor), (int)MathF.Round(range.max * factor));

    /// <summary>The factor for the amount of gold, from the player's passive skills and premium.</summary>
    private static float GetGoldFactor(LocalUser player)
        => player.passiveSkills.GetFactorValue(PassiveSkill.Chest_Gold) * player.premium.chestsGoldFactor;
}
