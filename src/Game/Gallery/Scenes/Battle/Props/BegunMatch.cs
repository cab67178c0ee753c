using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay;
using VL2.Gameplay.HUD;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>
/// A match without a countdown, played by somebody to whom nothing there has to be explained. As soon as it runs, the scene brings about what it
/// wants to show.
/// </summary>
internal sealed class BegunMatch : Node
{
    private readonly GameplayComponent gameplay;
    private readonly Action<GameplayComponent> arrange;
    private bool isArranged;

    /// <param name="isFirst">Whether the one who plays is told what they have never met.</param>
    public BegunMatch(Pictures pictures, BattleSetup setup, Action<GameplayComponent> arrange, bool isFirst = false)
    {
        (gameplay, this.arrange) = (MatchScenes.Show(pictures, setup), arrange);
        FirstSights.SetKnown(gameplay, areKnown: !isFirst);
        gameplay.battle.Start();
    }

    protected override void Update(float elapsed)
    {
        if (isArranged || gameplay.battle.tick == 0) return;
        isArranged = true;
        arrange(gameplay);
    }
}
