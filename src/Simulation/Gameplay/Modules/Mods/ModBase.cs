/*
 * Gives rules the match's state through the control, which also carries out their verdicts.
 */
namespace VL2.Gameplay.Modules.Mods;

/// <summary>One rule of winning.</summary>
internal abstract class ModBase(Module control)
{
    protected readonly Module control = control;

    protected Battle battle => control.battle;

    protected Player[] players => battle.players.players;

    protected bool isFreeForAll => control.isFreeForAll;

    /// <summary>
    /// Still runs when an earlier rule has decided the match in the same tick.
    /// </summary>
    public abstract void AdvanceTick(float deltaTime);
}
