using KX.Content;
using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Learning;

/// <summary>A part of the player's own tree. It opens when all of the part before it has been learned, and at its end lies a reward.</summary>
/// <param name="number">The tier's number, from 1.</param>
public sealed class PassiveSkillTier(int number, PassiveSkillTier? before, PassiveSkillNode[] nodes, CargoTO? prize) : PassiveSkillGraph(nodes)
{
    public int number { get; } = number;
    public CargoTO? reward => prize == null ? null : Show(prize);

    /// <summary>Rewards that come with the main one.</summary>
    public CargoTO[] more { get => Array.ConvertAll(field, Show); init; } = [];
    public LocalizationKey title => $"Learning|Tier|{number}";

    public bool isOpen => before?.isComplete != false;
    public bool isRewardTaken => SocialUtils.player.passiveSkills.data.awardsAcquired?.ElementAtOrDefault(number - 1) > 0;
    public bool isRewardReady => reward != null && isComplete && !isRewardTaken;

    /// <param name="source">The part that was pressed for the reward.</param>
    public void TakeReward(WindowComponent source, Action<bool> onEnd) => new Claim<TierAwardTO>(source)
    {
        request = answer => NetworkManager.AcquirePassiveSkillsTierReward(number, answer),
        drops = data => data.drops,
    }.Start(onEnd);

    /// <summary>The reward as it is for the player.</summary>
    private CargoTO Show(CargoTO part) => SocialUtils.player.surplus.Replace(part, isRewardTaken);
}
