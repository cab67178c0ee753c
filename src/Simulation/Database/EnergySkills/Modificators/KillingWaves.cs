namespace VL2.Database.EnergySkills.Modificators;

/// <summary>What an effect remembers that kills wave by wave, until it has killed enough.</summary>
internal struct KillingWaves
{
    private float timer;
    public int killed;

    /// <param name="limit">Below 0 it never ends.</param>
    public readonly int GetLeft(int limit) => limit < 0 ? int.MaxValue : limit - killed;

    /// <summary>The first one begins at once.</summary>
    /// <param name="every">Seconds between two waves; up to 0 there is one in every tick.</param>
    public bool Begins(float every, float deltaTime)
    {
        var isWaiting = timer > 0;
        timer -= deltaTime;
        if (isWaiting) return false;
        timer = every;
        return true;
    }
}
