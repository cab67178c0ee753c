using KX.Content;
using VL2.Managers;
using VL2.Managers.Multiplayer;

namespace VL2.Database;

/// <summary>A computer player in everybody's friends list, with a name and a hero of its own.</summary>
public sealed class BotFriendInfo : DatabaseItem<BotFriendInfo>
{
    public LocalizationKey nameLocalized;

    /// <summary>Their motto.</summary>
    public LocalizationKey saying;

    /// <summary>Their own portrait; empty if they use that of their hero.</summary>
    public PictureId portrait;
    public AIComplexity aiComplexity;

    /// <summary>Their own AI; null for the usual one of each map.</summary>
    public AIComplexityInfo? aiComplexityInfo;
    public List<SkillItem> skills = [];
    public HeroInfo? heroInfo;

    /// <summary>Special rules for the human players in a match with them.</summary>
    public List<CustomRulesInfo> playerCustomRules = [];

    /// <summary>Special rules for the computer player.</summary>
    public List<CustomRulesInfo> botCustomRules = [];

    /// <summary>Further special rules for the computer player, depending on the league of the human player.</summary>
    public List<BattleParametersInfo.CustomConfigsByLeague.Item> configsByLeague = [];
    public int defaultHeroLevel = 2;

    // The hours of the day at which they come online and leave. Some stay past midnight.
    public int comes;
    public int goes;

    /// <summary>The talent that their hero uses.</summary>
    public HeroTalentSkillHeader? talent;

    /// <summary>The gear of their hero, in addition to the hero's <see cref="HeroInfo.keepsake"/>.</summary>
    public HeroInfo.Keepsake[] gear = [];

    /// <inheritdoc cref="gear"/>
    public WornItem[] worn => Array.ConvertAll(gear, piece => piece.place);

    /// <summary>The user id by which other players know them. All computer players have negative ids.</summary>
    public long userId => -id;

    public CustomRulesInfo? GetCustomRuleByLeague(int league) => configsByLeague.Find(item => item.leagueIndex == league).customRulesInfo;

    public bool IsOnline(int hour) => comes < goes ? hour >= comes && hour < goes : hour >= comes || hour < goes;

    /// <summary>Gives a hero the talent, cards and gear of this computer player.</summary>
    public void Equip(Matching.HeroChoice hero)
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
