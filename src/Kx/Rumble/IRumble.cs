namespace KX.Taptic;

/// <summary>The motors of a gamepad.</summary>
public interface IRumble
{
    /// <summary>Whether it has any.</summary>
    bool isAvailable { get; }

    /// <summary>Runs the motors from now on, in place of what they did before. The strength goes from 0 to 1.</summary>
    void Rumble(float strength, float seconds);
}
