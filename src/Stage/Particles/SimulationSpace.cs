namespace Stage.Particles;

/// <summary>What particles keep to once they are born.</summary>
public enum SimulationSpace
{
    /// <summary>They move with their emitter.</summary>
    Local,

    /// <summary>They stay where they are when their emitter moves on: trails, dust, smoke.</summary>
    World,

    /// <summary>No emitter, no space.</summary>
    Custom,
}
