using Server.Economy;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Library;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.ServerApi;

namespace Tools.Economy.Rules;

/// <summary>Each hero, card, chest and rarity must have exactly one row, and each row must refer to something that exists.</summary>
internal sealed class IdValidator : EconomyValidator
{
    protected override void Check()
    {
        CheckLines(economy.heroes, nameof(Heroes.all), economy.heroes.all, hero => hero.clientId,
            DatabaseManager.GetFiltered<HeroInfo>().Select(hero => hero.clientId));
        CheckLines(economy.cards, nameof(Cards.all), economy.cards.all, card => card.clientId,
            DatabaseManager.GetFiltered<HeroEquipSkillHeader>(card => card.allowedSlot != SkillSlotType.None).Select(card => card.clientId));
        CheckLines(economy.chests, nameof(Chests.all), economy.chests.all, chest => (int)chest.kind,
            Enum.GetValues<ChestKind>().Where(kind => kind != ChestKind.None).Select(kind => (int)kind));
        CheckLines(economy.cards, nameof(Cards.rarities), economy.cards.rarities, row => (int)row.rarity, Enum.GetValues<CardRarity>().Cast<int>());
        CheckLines(economy.modes, nameof(MatchModes.all), economy.modes.all, mode => mode.clientId,
            // Friendly matches and event matches have no row in this table.
            DatabaseManager.GetFiltered<BattleModeInfo>(mode => mode.battleType is not (BattleType.Custom or BattleType.Challenge))
            .Select(mode => mode.clientId));
        CheckLines(economy.library, nameof(Server.Economy.Library.articles), economy.library.articles, articleReward => articleReward.number,
            economy.library.articles.Select(articleReward => articleReward.number).Where(number => LibraryArticles.FindGroup(number) != null));
        foreach (var mode in economy.modes.all)
        {
            var info = BattleModesManager.GetInfo(mode.type);
            Expect(info?.clientId == mode.clientId, mode, $"In the game's records {mode.clientId} is another type of match");
            Expect((info?.requiredFeatures ?? []).Select(feature => (FeatureId?)feature.clientId).SingleOrDefault() == mode.feature, mode,
                "In the game's records this type of match is unlocked by another feature");
        }
    }

    private void CheckLines<T>(object table, string field, T[] rows, Func<T, int> getId, IEnumerable<int> existing) where T : class
    {
        var missing = existing.ToHashSet();
        foreach (var row in rows) Expect(missing.Remove(getId(row)), row, $"There is no {getId(row)}, or there are two lines for it");
        Expect(missing.Count == 0, table, $"{string.Join(", ", missing)} has no line here", field);
    }
}
