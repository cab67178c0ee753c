namespace VL2.Gameplay.Modules;

/// <summary>
/// A part of a match, such as its units, its victory rules or its display. The order in which the match calls its modules influences the results.
/// </summary>
public abstract class ModuleBase(Battle battle)
{
    public Battle battle { get; } = battle;

    public string name => GetType().FullName!;

    /// <summary>Determines which of the match's two time scales applies to the module.</summary>
    public virtual ModuleGroup group => ModuleGroup.Common;

    /// <summary>Called when the match is loaded. Creates the module's data.</summary>
    public virtual void OnLoadBegin() { }

    /// <summary>Called when all modules have created their data.</summary>
    public virtual void OnLoadEnd() { }

    public virtual void OnBattleStarted() { }

    public virtual void OnBattleEnded() { }

    public virtual void OnUnload() { }

    /// <summary>Simulates one tick. The duration is in scaled seconds.</summary>
    public virtual void AdvanceTick(float deltaTime) { }

    /// <summary>Called after the ticks of a frame. Not called while the match is paused.</summary>
    public virtual void Update(float deltaTime) { }

    public virtual void LateUpdate(float deltaTime) { }

    public virtual void SetPause(bool paused) { }

    /// <summary>Called when the players whose side is shown have changed.</summary>
    public virtual void OnSpectatorViewChanged() { }

    /// <summary>Called when an earlier state has been restored. Everything derived from the state must be reset.</summary>
    public virtual void OnStateRestored() { }
}

public enum ModuleGroup : byte
{
    Common,
    Gameplay,
}
