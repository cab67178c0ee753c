using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Heroes;

/// <summary>Tells what a bonus does, and whether it does so already.</summary>
internal sealed class BonusTipComponent : WindowComponent
{
    public BonusTipComponent(CustomRulesInfo bonus, int requiredLevel, bool isReached)
    {
        layout = new LineLayout(true, Theme.smallGap);
        Add(new TextComponent { role = TextRole.Strong }).SetText(bonus.GetTitle());
        Add(new TextComponent()).SetValue(DataText.Write(bonus.GetDescription(), bonus.rules));
        Add(new TextComponent { role = TextRole.Small }).SetText(isReached ? "Hero|BonusWorks" : "Hero|BonusComes", requiredLevel);
    }
}
