using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay;
using VL2.Gameplay.HUD;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>A match that starts without a countdown. The scene's changes are applied as soon as the match runs.</summary>
internal sealed class MatchWithoutCountdown : Node
{
    private readonly GameplayComponent gameplay;
    private readonly Action<GameplayComponent> arrange;
    private bool isArranged;

    /// <param name="isFirst">Whether explanations for new players are shown.</param>
    public MatchWithoutCountdown(Pictures pictures, BattleSetup setup, Action<GameplayComponent> arrange, bool isFirst = false)
    {
        (gameplay, this.arrange) = (MatchScenes.Show(pictures, setup), arrange);
        FirstTimeHints.SetKnown(gameplay, areKnown: !isFirst);
        gameplay.battle.Start();
    }

    protected override void Update(float elapsed)
    {
        if (isArranged || gameplay.battle.tick == 0) return;
        isArranged = true;
        arrange(gameplay);
    }
}
