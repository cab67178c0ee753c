using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Rewards;

/// <summary>Says that a hero brings their look into battles, beside what will stand on their roofs. Other looks have no such line.</summary>
internal sealed class BattleLookComponent : WindowComponent
{
    private readonly ImageComponent roof = new();
    private readonly TextComponent text = new() { role = TextRole.Small, maxLines = 2, bestFit = true };

    public BattleLookComponent()
    {
        layout = new LineLayout(false, Theme.smallGap);
        Add(roof.Size(Theme.iconSize, Theme.iconSize).Align(Align.Center));
        Add(text.Align(Align.Stretch, Align.Center)).SetText("Look|InBattles");
    }

    public void SetInfo(IDatabaseItemInfo look)
    {
        var effects = (look as SkinHeroInfo)?.effects;
        active = effects != null;
        roof.picture = effects?.roofEffect?.layers.FirstOrDefault()?.picture ?? default;
    }

    /// <summary>Hides everything in a low window, where the look itself needs the room more.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        roof.active = text.active = !WindowSystem.isLow;
        return base.Measure(available);
    }
}
