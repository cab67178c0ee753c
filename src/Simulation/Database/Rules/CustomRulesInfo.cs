using KX.Content;

namespace VL2.Database;

/// <summary>Rules that change a battle for those who bring them.</summary>
public sealed class CustomRulesInfo : DatabaseServerTagItemInfo<CustomRulesInfo>
{
    public bool useInMultiplayer = true;
    public bool useInCampaign = true;
    public CustomRule[] rules = [];
    public LocalizationKey keyGameplayStartHint;
    public LocalizationKey keyGameplayTooltip;
    public LocalizationKey keyFinishScreenTooltip;
    public LocalizationKey keyCampaignDescription;
    public LocalizationKey ketCampaignDescriptionActivated;

    public abstract class CustomRule
    {
        public SlotSkillInfo.UpgradeDescription description;
        public TimeSlots timeSlots;
    }

    /// <summary>When a rule counts. Times are milliseconds of the match.</summary>
    public struct TimeSlots
    {
        public Item[]? items;

        public struct Item
        {
            public bool checkTime;
            public long from;
            public long to;
            public bool enableIteration;
            public long enableEveryMs;
            public long enableEveryMsDuration;
            public bool enableStarsDiff;
            public int starsDiff;
            public bool enablePlayerCardStat;
            public int eachCardIndex;
        }
    }
}
