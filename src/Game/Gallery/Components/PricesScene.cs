/*
 * Shows price buttons and a separate cost display with five kinds of resources. Open signs in
 * first and then shows the window, whose layout builds the prices with Money and hands them to
 * Button. The examples cover a single price, a very high one, several resources, a reduction and
 * an empty price.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.ServerApi.Gifts;

namespace VL2.Gallery.Components;

/// <summary>Prices in one or several resources. Some are too high for the player, and one is reduced.</summary>
internal sealed class PricesScene : LayoutWindow
{
    [GalleryScene("components/prices")]
    public static void Open()
    {
        // Must come before the window is shown, so that an account exists when the prices are
        // built.
        AccountScenes.SignIn();
        WindowSystem.Show<PricesScene>();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        // Made by hand, because Money covers only gold, gems and runes.
        CostTO souls = new() { souls = new Soul { heroId = 2, count = 30 } },
            points = new() { skillPoints = new SkillPoint { heroId = 2, count = 3 } };
        var level = new CostComponent();
        level.SetInfo([.. Money(gold: 1500, gems: 20, runes: 10), souls, points]);
        ui.Page("Gallery|Prices", ui.Columns(380,
            ui.Panel(
                ui.Centered(Button("Gallery|Take", Money(gold: 250)), Button("Gallery|Take", Money(gems: 99_000))),
                ui.Centered(Button(null, Money(gold: 1500, gems: 20))),
                ui.Centered(Button(null, Money(gold: 800), Money(gold: 1000)))),
            ui.Panel(PanelKind.Wood,
                level.Align(Align.Center),
                ui.Centered(Button("Gallery|Take", [])))));
    }

    private static CostTO[] Money(int gold = 0, int gems = 0, int runes = 0) => new CostResources(gold, gems, runes).ToCostArray();

    /// <summary>
    /// The old cost is given only for a reduction: a cost of 800 gold with an old cost of 1000
    /// stands for a price lowered by 200. The text may be null, for a button with nothing but its
    /// price.
    /// </summary>
    private static CostButtonComponent Button(string? text, CostTO[] cost, CostTO[]? oldCost = null)
    {
        var button = new CostButtonComponent().Align(Align.Center).MinWidth(Theme.buttonWidth);
        button.SetText(text);
        button.SetInfo(cost, oldCost);
        return button;
    }
}
