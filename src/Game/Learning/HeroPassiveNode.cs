using Stage.Texts;
using VL2.Database;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Learning;

/// <summary>
/// A skill in a hero's tree. It is unlocked when the hero has joined the player and at least one level of each skill that leads to it is learned.
/// </summary>
/// <param name="prices">The prices, one for each level.</param>
internal sealed class HeroPassiveNode(int heroId, HeroPassiveInfo skill, PassiveSkillTO.Up[] prices) : PassiveSkillNode(skill, skill.strength)
{
    private static LocalProfile player => SocialUtils.player;

    public override int level => int.Min(player.GetHeroItem(heroId)?.skills.GetPassiveLevel(skill.clientId) ?? 0, maxLevel);
    public override int maxLevel => prices.Length;
    public override int nextLevel => int.Min(level + 1, maxLevel);
    public override bool isReached => level > 0;
    public override bool isUnlocked => hasJoined && (isReached || prev.TrueForAll(node => node.isReached));

    public override CostTO[] cost
    {
        get
        {
            var price = prices[nextLevel - 1];
            var money = new CostResources(price.gold, 0, price.runes).ToCostArray();
            return price.skillPoints > 0 ? [.. money, new() { skillPoints = new() { heroId = heroId, count = price.skillPoints } }] : money;
        }
    }

    private HeroInfo hero => HeroesManager.GetInfo(heroId)!;

    private bool hasJoined => player.GetHeroItem(heroId)?.CanPlay() == true;

    public override string DescribeLock()
    {
        if (!hasJoined)
            return NextHero.GetLevel(hero) > 0 ? NextHero.Describe(hero) : Localization.Get("Hero|WinInEvent");
        var missing = prev.Where(node => !node.isReached).Select(node => Localization.Get(node.info.GetTitle()));
        return Localization.Get("Learning|NeedsAll", string.Join(", ", missing));
    }

    public override void Learn(CostButtonComponent button, Action<bool> onEnd) => new Purchase<ModelTO>(button)
    {
        request = callback => NetworkManager.CraftPassiveSkill(heroId, skill.clientId, nextLevel, callback),
    }.Start(onEnd);

    protected override string DescribeUse() => Localization.Get("Learning|WithHero", Localization.Get(hero.GetTitle()));

    protected override IReadOnlyCollection<object> GetParts(int level) => skill.GetLevel(level);
}
