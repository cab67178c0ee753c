namespace VL2.Gameplay;

/// <summary>What a hero pays for skills with.</summary>
public sealed partial class Player
{
    public float maxSkillEnergy { get; private set; }

    public void AddEnergy(float value) => throw new NotImplementedException();

    /// <summary>Every unit lost gives energy, the more the lower the morale.</summary>
    public void OnUnitLost(float count, PlayerStatistic.Key reason, bool addEnergy) => throw new NotImplementedException();

    public void AddPassiveEnergy(float deltaTime) => throw new NotImplementedException();
}
