using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Gameplay;

/// <summary>What a hero pays for skills with.</summary>
public sealed partial class Player
{
    /// <summary>Units of the player have died, or its energy was set.</summary>
    public event Action<Player>? onUnitLost;

    public float maxSkillEnergy { get; }

    public float skillEnergy
    {
        get => canUseSkills ? values.skillEnergy : values.minSkillEnergy;
        private set => values.skillEnergy = float.Max(float.Min(value, maxSkillEnergy), values.minSkillEnergy);
    }

    /// <summary>In battles without skills people can still have theirs. Who sits at which machine mustn't matter here.</summary>
    private bool canUseSkills => !battle.ContainsFlag(BattleFlags.NoSkills) || (!isBot && battle.ContainsFlag(BattleFlags.ShowMySkills));

    public void AddEnergy(float value) => Collect(customRules.GetEnergy(value));

    /// <returns>What was really there to spend.</returns>
    internal float SpendEnergy(float cost)
    {
        var before = skillEnergy;
        skillEnergy = before - cost;
        stats.Add(Key.EnergySpent, before - skillEnergy);
        return before - skillEnergy;
    }

    internal void GetEnergyBack(float paid)
    {
        skillEnergy += paid;
        stats.Add(Key.EnergySpent, -paid);
    }

    /// <summary>Every unit lost gives energy, the more the lower the morale.</summary>
    public void OnUnitLost(float count, Key reason, bool addEnergy)
    {
        if (addEnergy && reason != Key.UnitsDeadByDefense && heroInfo != null)
            AddEnergy(heroInfo.energyPerUnit * battle.GetSuddenDeathFactor() * (battle.morale.levelsCount - values.currentMoraleIndex - 1) * count);
        onUnitLost?.Invoke(this);
    }

    public void AddPassiveEnergy(float deltaTime)
    {
        if (heroInfo == null) return;
        var value = heroInfo.passiveEnergyPerSecond * battle.GetSuddenDeathFactor() * deltaTime * values.passiveSkills.skillsSpeedEnergy;
        Collect(customRules.GetPassiveEnergy(value));
        values.skillEnergyAdditionalTimer += deltaTime;
        customRules.AddTimedEnergy(this);
    }

    private void Collect(float value)
    {
        if (values.disableSkillEnergyCollecting) return;
        stats.Add(Key.EnergyReceive, value);
        skillEnergy += value;
    }
}
