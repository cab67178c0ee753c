namespace KX.Taptic;

/// <summary>The motors of a gamepad.</summary>
public interface IRumble
{
    /// <summary>Whether the gamepad has motors.</summary>
    bool isAvailable { get; }

    /// <summary>Runs the motors for some seconds, and replaces the previous effect. The strength goes from 0 to 1.</summary>
    void Rumble(float strength, float seconds);
}
