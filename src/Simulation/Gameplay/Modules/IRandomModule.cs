namespace VL2.Gameplay.Modules;

/// <summary>The match's own source of chance: it gives every client the same numbers.</summary>
public interface IRandomModule
{
    /// <summary>Any number from <paramref name="min"/> to <paramref name="max"/>.</summary>
    float GetFloat(float min, float max);

    /// <summary>A whole number from <paramref name="min"/> to one below <paramref name="max"/>.</summary>
    int GetInt(int min, int max);
}
