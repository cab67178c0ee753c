using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.HUD;

namespace VL2.Rewards;

/// <summary>Says what a resource or a reward is and what it is good for. An emotion is played, and of a chest it tells what it can hold.</summary>
internal sealed class RewardTipComponent : WindowComponent
{
    public RewardTipComponent(GameResource resource)
    {
        layout = new LineLayout(true, Theme.smallGap);
        Add(new TextComponent { role = TextRole.Strong }).SetValue(resource.GetTitle());
        Add(new TextComponent()).SetValue(resource.GetDescription());
        if (resource.subject is ChestInfo chest) Add(new ChestContentsComponent()).SetInfo(chest);
        if (resource.subject is EmotionInfo emotion) Add(new EmotionView().Align(Stage.Windows.Align.Center)).Play(emotion, null, playSounds: true);
    }
}
