using Stage.Texts;
using VL2.Database;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Learning;

/// <summary>A node of the player's own tree, where one level of a skill can be learned.</summary>
/// <param name="before">The tier that has to be complete first; null for the first tier.</param>
/// <param name="step">The level of the skill that the player learns at this node.</param>
/// <param name="last">The highest level of the skill in the whole tree.</param>
internal sealed class PassiveSkillNodeUpgrade(PassiveSkillTier? before, PassiveSkillInfo record, int step, int last, PassiveSkillTO.Up price)
    : PassiveSkillNode(record, record.strength)
{
    public override int level => SocialUtils.player.passiveSkills.GetLevel(record.skill);
    public override int maxLevel => last;
    public override int nextLevel => step;
    public override CostTO[] cost => new CostResources(price.gold, 0, price.runes).ToCostArray();
    public override bool isReached => isComplete;
    public override bool isUnlocked => before?.isComplete != false && (prev.Count == 0 || prev.Exists(node => node.isReached));

    public override string DescribeLock() => before is { isComplete: false }
        ? Localization.Get("Learning|NeedsTier", Localization.Get(before.title))
        : Localization.Get("Learning|NeedsOne", string.Join(", ", prev.Select(node => Localization.Get(node.info.GetTitle()))));

    /// <summary>Returns a text with the name of the tier that contains the next level; null if there is no higher level.</summary>
    public override string? DescribeNext()
    {
        var next = Array.Find(PassiveSkillsManager.GetGraph(), tier => Array.Exists(tier.nodes, IsNext));
        return next == null ? null : Localization.Get("Learning|Next", Localization.Get(next.title));

        bool IsNext(PassiveSkillNode node) => node.info == info && node.nextLevel == level + 1;
    }

    public override void Learn(CostButtonComponent button, Action<bool> onEnd) => new Purchase<ProfileResponseTO.PassiveTO>(button)
    {
        request = callback => NetworkManager.UpgradePassiveSkill((int)record.skill, nextLevel, callback),
    }.Start(onEnd);

    protected override string DescribeUse() => Localization.Get("Learning|WithAnyHero");

    protected override IReadOnlyCollection<object> GetParts(int level) => [record.factorLevels[int.Clamp(level, 1, record.maxLevel) - 1]];
}
