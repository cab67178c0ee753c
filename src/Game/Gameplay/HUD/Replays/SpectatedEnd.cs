using Stage.Scene;
using VL2.Gameplay.Story;

namespace VL2.Gameplay.HUD;

/// <summary>Follows a match of others to its end. After a moment to read how it went, it leads back to where the player came from.</summary>
internal sealed class SpectatedEnd(HUDScreen hud) : Node
{
    private const float TimeToRead = 10;

    private readonly Battle battle = hud.gameplay.battle;
    private readonly ArmyChronicle armies = new(hud.gameplay.battle);
    private float time;

    /// <summary>Once it has ended.</summary>
    public PlayedMatch? match { get; private set; }

    protected override void Update(float elapsed)
    {
        armies.Update();
        if (battle.status != Battle.Status.Stopped) return;
        match ??= LocalMatch.Describe(battle, armies);
        time += elapsed;
        if (time >= TimeToRead && time - elapsed < TimeToRead) hud.Leave();
    }
}
