using Server.Battles.Matchmaking;
using Server.Economy;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace Tools.Campaign;

/// <summary>Creates players for battles of the campaign. All heroes take turns.</summary>
internal sealed class CampaignPlayers
{
    private readonly EconomyData economy = EconomyReader.Load();
    private readonly IReadOnlyList<HeroInfo> heroes = HeroesManager.GetItems();
    private readonly TypicalProgression typical;

    public CampaignPlayers() => typical = new(DatabaseManager.instance.sharedMatches, economy);

    /// <summary>A player whose hero and cards have the same levels as the opponents'.</summary>
    public Matching.UserInfo CreateEqual(int match, CampaignBotLevels growth)
    {
        var userInfo = Equip(match);
        growth.Equip(userInfo.hero);
        return userInfo;
    }

    /// <summary>A player whose hero has this level, with everything that players usually have at that level.</summary>
    public Matching.UserInfo Create(int match, int level)
    {
        var userInfo = Equip(match);
        userInfo.hero.level = int.Clamp(level, 1, economy.heroes.topLevel);
        userInfo.hero.skills = [.. userInfo.hero.skills!.Select((card, slot) => card with { level = GetCardLevel(userInfo.hero.level, slot) })];
        return typical.Give(userInfo);
    }

    /// <summary>A player with one of the heroes, and one of the decks that computer players use for that hero. All cards have level 1.</summary>
    private Matching.UserInfo Equip(int match)
    {
        var hero = heroes[match % heroes.Count];
        var userInfo = new Matching.UserInfo { hero = new() { clientId = hero.clientId } };
        hero.decks[match / heroes.Count % hero.decks.Length].Equip(userInfo.hero, level: 1);
        return userInfo;
    }

    /// <summary>
    /// The level of the card in this slot, for a hero of this level. It is interpolated between the steps of "growth" in <c>matches.json</c>. Cards
    /// in later slots reach the next level earlier, so that not all cards rise at the same time.
    /// </summary>
    private int GetCardLevel(int level, int slot)
    {
        var growth = economy.matches.opponents.growth;
        var next = Array.FindIndex(growth, step => step.heroLevel > level);
        if (next < 0) return growth[^1].cardLevel;
        var (from, to) = (growth[next - 1], growth[next]);
        var part = (level - from.heroLevel) / (float)(to.heroLevel - from.heroLevel);
        return (int)(float.Lerp(from.cardLevel, to.cardLevel, part) + slot / 4f);
    }
}
