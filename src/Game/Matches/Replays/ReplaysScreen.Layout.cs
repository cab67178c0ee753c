using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Matches.Replays;

public sealed partial class ReplaysScreen
{
    private const float MaxWidth = 1100, NothingWidth = 600, ChoiceWidth = 300;

    private readonly PlayerVillage village = new();

    /// <summary>Switches between the matches of one player and the best matches of all players.</summary>
    private readonly VariantsComponent choice = new() { repeatAfterBorder = true };

    /// <summary>Opens the filter by heroes.</summary>
    private ButtonComponent heroes = null!;

    /// <summary>Shown when the server's matches couldn't be loaded.</summary>
    private Group missing = null!;
    private ButtonComponent tryAgain = null!;

    /// <summary>Shown in place of an empty list, with the reason.</summary>
    private readonly EmptyPageComponent nothing = new("waiting/easel");

    protected override void BuildLayout(UiBuilder ui)
    {
        const float row = ReplaysItemComponent.Height;
        var list = new ListViewComponent { template = () => new ReplaysItemComponent(), rowHeight = row, maxPreferredHeight = row };
        missing = ui.Row(ui.Panel(ui.Text("Replay|Missing")).Grow().Align(Align.Center), tryAgain = ui.Button("Problem|TryAgain", "icon/restart"));
        ui.Page("Replay|Title", ui.Column(
            ui.Row(choice.Width(ChoiceWidth).Align(Align.Center), ui.InputField("Replay|Number", ShareLink.Longest).Grow().Align(Align.Center),
                search = ui.Sign("icon/search", "Sign|Search"), heroes = ui.Sign(filter.picture, "HeroFilter|Title")).MaxWidth(MaxWidth),
            missing.MaxWidth(MaxWidth),
            ui.Stack(
                list.MaxWidth(MaxWidth).Margin((0, 0, 0, -Theme.screenMargin)), // the list extends to the edge of the screen
                nothing.MaxWidth(NothingWidth).Align(Align.Center)).Grow()))
        .Land(village).Back(new BackButtonComponent());
    }
}
