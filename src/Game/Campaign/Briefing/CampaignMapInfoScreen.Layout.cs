using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Story;
using VL2.Heroes;
using VL2.UI.Components;

namespace VL2.Campaign;

public sealed partial class CampaignMapInfoScreen
{
    /// <summary>The width of the map's picture, where there is room for it.</summary>
    public const float PictureWidth = 470;

    private const float Width = 1060, NarrowestPart = 300;

    /// <summary>The height from which on a screen counts as high. Below it the map and the faces leave the room to what has to be pressed.</summary>
    private const float HighScreen = 620;

    private ButtonComponent fight = null!;

    protected override void BuildLayout(Ui ui)
    {
        var isHigh = WindowSystem.screen.height >= HighScreen;
        var title = ui.Text(skirmish?.place.title ?? battle.map.GetTitle(), TextRole.Heading).Grow();
        (title.maxLines, title.bestFit) = (1, true);
        ui.Popup(Width, ui.Columns(NarrowestPart,
            ui.Column([
                ui.Row(new BackButtonComponent(), title.Align(Align.Center)),
                new MapPictureComponent().MinHeight(isHigh ? 270 : 90).Grow(),
                Story(ui),
                .. RuleLine.Of([battle.rules]).Select(rule => new RuleLineComponent().SetInfo(rule)),
                new BestTimeComponent()]),
            ui.Column(
                new HeroesGridComponent(pictures, isHigh ? 84 : 42, hasWords: isHigh).Grow().Align(Align.Stretch),
                new ComplexityChooserComponent(),
                ui.Checkbox("Campaign|Help"),
                fight = ui.NextButton("Campaign|Go", "icon/sword").Align(Align.Stretch))));
    }

    private TextComponent Story(Ui ui)
    {
        var story = ui.Text(battle.map.GetDescription());
        if (skirmish != null) story.SetText("Skirmish|Idea", Localization.Get(skirmish.hero.GetTitle()));
        return story;
    }
}
