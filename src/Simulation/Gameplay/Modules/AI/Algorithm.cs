namespace VL2.Gameplay.Modules.AI;

/// <summary>The ways in which computer players think.</summary>
public enum Algorithm : byte
{
    None,
    Tamsel,
    Quorne,
    AI6,
    Neural,
}
