using Stage.Texts;
using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Tutorials;

/// <summary>How many victories of so many the player has. The bar is gone when they have them all.</summary>
internal sealed class TutorialProgressVictoryComponent : ProgressComponent
{
    public void SetInfo(int winsCount)
    {
        var wins = TutorialCounter.Get(TutorialCounterId.GameVictory);
        active = wins < winsCount;
        if (!active) return;
        SetValue(wins / (float)winsCount);
        label.SetText("Tutorial|Victories", Localization.Write(wins), Localization.Write(winsCount));
    }
}
