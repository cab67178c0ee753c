using VL2.Gameplay.Modules;

namespace VL2.Gameplay.Host;

/// <summary>All that a match knows of the world around it. Without any of it a match runs just the same.</summary>
public sealed class BattleHost
{
    internal static readonly Nothing nobody = new();

    public IBattleClock clock = new ManualClock();
    public IBattleView view = nobody;
    public IMatchServer server = nobody;
    public IBattleProfile profile = nobody;
    public IWorkWatch work = nobody;

    /// <summary>Makes the modules that show a match or bring orders into it. A slot may stay empty.</summary>
    public Func<ModuleSlot, Battle, ModuleBase?> createModule = (_, _) => null;

    /// <summary>
    /// Whether a frame that has played so many ticks can play one more. Whoever shows a match may have to answer its player before it has played
    /// all that are due.
    /// </summary>
    public Func<int, bool> hasTimeAfter = _ => true;

    internal sealed class Nothing : IBattleView, IMatchServer, IBattleProfile, IWorkWatch;
}
