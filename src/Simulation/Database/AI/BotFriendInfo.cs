using KX.Content;
using VL2.Managers;

namespace VL2.Database;

/// <summary>A computer player with a name and a hero of its own, who behaves like a friend of the player.</summary>
public sealed class BotFriendInfo : DatabaseItem<BotFriendInfo>
{
    public List<HeroInfo> lastHeroes = [];
    public LocalizationKey nameLocalized;
    public AIComplexity aiComplexity;
    public AIComplexityInfo? aiComplexityInfo;
    public bool campaignSkirmishOnly;
    public List<int> battlePassiveSkills = [];
    public List<SkillItem> skills = [];
    public HeroInfo? heroInfo;
    public List<CustomRulesInfo> playerCustomRules = [];
    public List<CustomRulesInfo> botCustomRules = [];
    public int defaultHeroLevel = 2;
    public int rank;

    public struct SkillItem
    {
        public HeroEquipSkillHeader? header;
        public int level;
    }
}
