using KX.Content;
using VL2.Managers;
using VL2.Managers.Multiplayer;

namespace VL2.Database;

/// <summary>A computer player with a name and a hero of its own, who behaves like a friend of the player.</summary>
public sealed class BotFriendInfo : DatabaseItem<BotFriendInfo>
{
    public LocalizationKey nameLocalized;

    /// <summary>What they say of themselves, in a few words.</summary>
    public LocalizationKey saying;

    /// <summary>A face of their own; none for that of their hero.</summary>
    public PictureId portrait;
    public AIComplexity aiComplexity;

    /// <summary>The way in which they think on every map; none for the usual one of each map.</summary>
    public AIComplexityInfo? aiComplexityInfo;
    public List<SkillItem> skills = [];
    public HeroInfo? heroInfo;

    /// <summary>What is different for every person in a match with them.</summary>
    public List<CustomRulesInfo> playerCustomRules = [];

    /// <summary>What is different for themselves.</summary>
    public List<CustomRulesInfo> botCustomRules = [];

    /// <summary>What is different for themselves in one league alone, so that they can grow with whom they meet.</summary>
    public List<BattleParametersInfo.CustomConfigsByLeague.Item> configsByLeague = [];
    public int defaultHeroLevel = 2;

    // The hours of the day at which they come and go. Some stay up past midnight.
    public int comes;
    public int goes;

    /// <summary>The talent that goes with their cards.</summary>
    public HeroTalentSkillHeader? talent;

    /// <summary>What their hero wears, beside what is that hero's own.</summary>
    public HeroInfo.Keepsake[] gear = [];

    /// <inheritdoc cref="gear"/>
    public WornItem[] worn => Array.ConvertAll(gear, piece => piece.place);

    /// <summary>
    /// The number by which others know them. Computer players have negative numbers, and those who only fill a seat the first ones.
    /// </summary>
    public long userId => -id;

    public CustomRulesInfo? GetCustomRuleByLeague(int league) => configsByLeague.Find(item => item.leagueIndex == league).customRulesInfo;

    public bool IsThere(int hour) => comes < goes ? hour >= comes && hour < goes : hour >= comes || hour < goes;

    /// <summary>Equips them with what they always take along.</summary>
    public void GiveTo(Matching.HeroChoice hero)
    {
        hero.talent = new(talent?.clientId ?? 0, level: 1);
        hero.skills = [.. skills.Select(skill => new Matching.SkillChoice(skill.header?.clientId ?? 0, skill.level))];
        hero.gear = worn;
    }

    public struct SkillItem
    {
        public HeroEquipSkillHeader? header;
        public int level;
    }
}
