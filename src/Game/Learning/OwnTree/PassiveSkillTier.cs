using KX.Content;
using Stage.Texts;
using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Learning;

/// <summary>A part of the player's own tree. It opens when all of the part before it has been learned, and at its end lie rewards.</summary>
/// <param name="number">The tier's number, from 1.</param>
public sealed class PassiveSkillTier(int number, PassiveSkillTier? before, PassiveSkillNode[] nodes, CargoTO[] prizes) : PassiveSkillGraph(nodes)
{
    public int number { get; } = number;

    /// <summary>The rewards as they are for the player.</summary>
    public CargoTO[] rewards => Array.ConvertAll(prizes, prize => SocialUtils.player.surplus.Replace(prize, isRewardTaken));
    public LocalizationKey title => GetTitle(number);

    /// <summary>The number and the name, if the part has one.</summary>
    public string heading => string.Join(". ", new[] { $"{number}", Localization.Get(title) }.Distinct());

    public bool isOpen => before?.isComplete != false;
    public bool isRewardTaken => SocialUtils.player.passiveSkills.data.awardsAcquired?.ElementAtOrDefault(number - 1) > 0;
    public bool isRewardReady => prizes.Length > 0 && isComplete && !isRewardTaken;

    /// <summary>The name of a part. Trees of owners can have more parts than there are names.</summary>
    public static LocalizationKey GetTitle(int number)
        => $"Learning|Tier|{number}" is var name && Localization.Has(name) ? name : $"{number}";

    /// <param name="source">The part that was pressed for the reward.</param>
    public void TakeReward(WindowComponent source, Action<bool> onEnd) => new Claim<TierAwardTO>(source)
    {
        request = answer => NetworkManager.AcquirePassiveSkillsTierReward(number, answer),
        drops = data => data.drops,
    }.Start(onEnd);
}
