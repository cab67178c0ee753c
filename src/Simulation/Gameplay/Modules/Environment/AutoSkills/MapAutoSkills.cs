namespace VL2.Gameplay.Modules.Environment;

/// <summary>Skills that the map casts by itself, and that wander along its paths.</summary>
public sealed class MapAutoSkills(Module environment)
{
    private Battle battle => environment.battle;

    /// <summary>Begins those that the map has.</summary>
    internal void InitSkills() { }

    internal void AdvanceTick(float deltaTime) { }
}
