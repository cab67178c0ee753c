using KX.Content;
using Stage.Texts;
using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Learning;

/// <summary>A tier of the player's own tree. It is open once the previous tier is complete.</summary>
/// <param name="number">The tier's number, from 1.</param>
public sealed class PassiveSkillTier(int number, PassiveSkillTier? before, PassiveSkillNode[] nodes, CargoTO[] prizes) : PassiveSkillGraph(nodes)
{
    public int number { get; } = number;

    /// <summary>The rewards. Those that the player has no use for are replaced by gold.</summary>
    public CargoTO[] rewards => Array.ConvertAll(prizes, prize => SocialUtils.player.surplus.Replace(prize, isRewardTaken));
    public LocalizationKey title => GetTitle(number);

    /// <summary>The number of the tier, and its name if it has one.</summary>
    public string heading => string.Join(". ", new[] { $"{number}", Localization.Get(title) }.Distinct());

    public bool isOpen => before?.isComplete != false;
    public bool isRewardTaken => SocialUtils.player.passiveSkills.data.awardsAcquired?.ElementAtOrDefault(number - 1) > 0;
    public bool isRewardReady => prizes.Length > 0 && isComplete && !isRewardTaken;

    /// <summary>Returns the name of a tier. Tiers that the owner of a server has added have no name, so their number is returned.</summary>
    public static LocalizationKey GetTitle(int number)
        => $"Learning|Tier|{number}" is var name && Localization.Has(name) ? name : $"{number}";

    /// <param name="source">The component from which the rewards fly.</param>
    public void TakeReward(WindowComponent source, Action<bool> onEnd) => new Claim<TierAwardTO>(source)
    {
        request = callback => NetworkManager.AcquirePassiveSkillsTierReward(number, callback),
        drops = data => data.drops,
    }.Start(onEnd);
}
