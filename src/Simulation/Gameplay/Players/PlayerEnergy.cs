using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Gameplay;

/// <summary>The energy that a hero needs for skills.</summary>
public sealed class PlayerEnergy(Player player)
{
    private const float EndlessCooldownSpeed = 100;

    private readonly Battle battle = player.battle;

    /// <summary>Called when the player has lost units, and when the energy has been set or restored.</summary>
    public event Action<Player>? onUnitLost;

    public float maxSkillEnergy => player.heroInfo == null ? 0
        : player.customRules.skills.GetMaxEnergy(player.values.passiveSkills.maxEnergy * player.heroInfo.maxSkillEnergy);

    public float skillEnergy
    {
        get => canUseSkills ? values.skillEnergy : values.minSkillEnergy;
        private set => values.skillEnergy = float.Max(float.Min(value, maxSkillEnergy), values.minSkillEnergy);
    }

    private ref Values values => ref player.values.energy;

    /// <summary>
    /// Whether the match allows the player to use skills. The result must be the same on all clients, so it must not depend on which players are
    /// local.
    /// </summary>
    public bool canUseSkills => !battle.setup.startParameters.manualMorale
        && (!battle.ContainsFlag(BattleFlags.NoSkills) || (!player.isBot && battle.ContainsFlag(BattleFlags.ShowMySkills)));

    public void AddEnergy(float value) => Collect(player.customRules.skills.GetEnergy(value));

    /// <summary>Called when the player has lost units. Lost units can give the player energy: the lower the morale, the more.</summary>
    public void OnUnitLost(float count, Key reason, bool addEnergy)
    {
        if (addEnergy && reason != Key.UnitsDeadByDefense && player.heroInfo is { } hero)
        {
            var missingLevels = battle.morale.levelsCount - player.values.morale.currentMoraleIndex - 1;
            AddEnergy(hero.energyPerUnit * battle.time.GetSuddenDeathFactor() * missingLevels * count);
        }
        onUnitLost?.Invoke(player);
    }

    public void AddPassiveEnergy(float deltaTime)
    {
        if (player.heroInfo is not { } hero) return;
        var value = hero.passiveEnergyPerSecond * battle.time.GetSuddenDeathFactor() * deltaTime * player.values.passiveSkills.skillsSpeedEnergy;
        Collect(player.customRules.skills.GetPassiveEnergy(value));
        player.customRules.skills.AddTimedEnergy();
    }

    internal void Set(float value)
    {
        skillEnergy = value;
        onUnitLost?.Invoke(player);
    }

    /// <summary>Enables or disables unlimited energy and very short cooldowns.</summary>
    internal void SetEndless(bool isEndless)
    {
        values.minSkillEnergy = isEndless ? maxSkillEnergy : 0;
        player.values.skillCooldownCoefficient = isEndless ? EndlessCooldownSpeed : 1;
        Set(values.skillEnergy);
    }

    /// <returns>The energy that was actually available and spent.</returns>
    internal float SpendEnergy(float cost)
    {
        var before = skillEnergy;
        skillEnergy = before - cost;
        player.stats.Add(Key.EnergySpent, before - skillEnergy);
        return before - skillEnergy;
    }

    internal void RefundEnergy(float paid)
    {
        skillEnergy += paid;
        player.stats.Add(Key.EnergySpent, -paid);
    }

    /// <summary>Called when the match has jumped to another time.</summary>
    internal void OnStateRestored() => onUnitLost?.Invoke(player);

    private void Collect(float value)
    {
        if (values.disableSkillEnergyCollecting) return;
        player.stats.Add(Key.EnergyReceive, value);
        skillEnergy += value;
    }

    public struct Values
    {
        public float skillEnergy;
        public float minSkillEnergy;
        public bool disableSkillEnergyCollecting;
    }
}
