using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.UI;
using VL2.Views.Ground;

namespace VL2.Matches;

/// <summary>Shows the season, light, weather and special rules of a match, which the player can change or only read.</summary>
public sealed class MatchOptionsScreen : Container
{
    private const float Width = 1180, ColumnWidth = 400, Indent = 50;

    private readonly VariantsComponent season = new() { repeatAfterBorder = true }, light = new() { repeatAfterBorder = true },
        weather = new() { repeatAfterBorder = true };
    private readonly TextComponent weatherText = new() { role = TextRole.Small };
    private MapHeader map = null!;
    private OptionalRule[] offered = [];
    private BattleStartParameters rules;
    private Action<BattleStartParameters>? onChanged;
    private WindowObject[] others = [];
    private ButtonComponent done = null!;

    /// <param name="onChanged">Called with the new options after each change; null if the player can only read the options.</param>
    /// <param name="others">Additional controls of the calling page. They handle their changes themselves.</param>
    public void OnParametersPass(MapHeader map, OptionalRule[] offered, BattleStartParameters rules, Action<BattleStartParameters>? onChanged,
        params WindowObject[] others)
    {
        this.map = map;
        this.offered = offered;
        this.rules = rules;
        this.onChanged = onChanged;
        this.others = others;
    }

    public override WindowObject? GetNavigationDefault() => onChanged == null ? done : season;

    public override void OnInit()
    {
        base.OnInit();
        SetChoice(season, index => MatchLook.SetSeason(map, rules, (MapSeason)index));
        SetChoice(light, index => rules with { mapLight = (MapLight)index });
        SetChoice(weather, index => rules with { mapWeather = MatchLook.GetWeathers(map, rules.mapSeason)[index] });
        foreach (var (checkbox, rule) in FindCheckboxes())
        {
            checkbox.SetEnabledState(onChanged != null);
            checkbox.SetCallback(isOn => Change(rule.set(rules, isOn)));
        }
        done.SetCallback(() => Hide());
        Show(rules);
    }

    /// <summary>Shows these options, for example after the host of a room has changed them.</summary>
    public void Show(BattleStartParameters rules)
    {
        this.rules = rules;
        var weathers = MatchLook.GetWeathers(map, rules.mapSeason);
        weather.SetItems(() => [.. weathers.Select(weather => Localization.Get(MatchLook.GetTitle(map, rules.mapSeason, weather)))]);
        weather.SetWithoutNotify(Array.IndexOf(weathers, rules.mapWeather));
        weatherText.active = rules.mapWeather != MapWeather.Clear; // clear weather has no effect
        if (weatherText.active) weatherText.SetText(LandLook.GetText(rules.mapWeather, rules.mapSeason));
        season.SetWithoutNotify((int)rules.mapSeason);
        light.SetWithoutNotify((int)rules.mapLight);
        foreach (var (checkbox, rule) in FindCheckboxes()) checkbox.SetWithoutNotify(rule.isOn(rules));
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var look = ui.Column(
            Choice("Options|Season", season, "Look|Summer", "Look|Winter"),
            Choice("Options|Light", light, "Look|Day", "Look|Night"),
            Choice("Options|Weather", weather),
            weatherText.Margin((0, -Theme.smallGap, 0, 0)),
            ui.Column(others));
        ui.Popup(Width,
            ui.Text("Options|Title", TextRole.Heading),
            ui.Columns(ColumnWidth, look, ui.Column([.. offered.Select(Switch)])),
            ui.Centered(done = ui.NextButton("Options|Done")));
        ui.Module(new BackgroundCloseable());

        Group Choice(LocalizationKey name, VariantsComponent choice, params LocalizationKey[] items)
        {
            choice.SetItems(() => [.. items.Select(item => Localization.Get(item))]);
            var group = ui.Column(ui.Text(name, TextRole.Strong), choice);
            group.layout = LineLayout.Column(4);
            return group;
        }

        Group Switch(OptionalRule rule) => ui.Column(ui.Checkbox(rule.title), ui.Text(rule.text, TextRole.Small).Margin((Indent, -Theme.gap, 0, 0)));
    }

    /// <summary>Returns the checkboxes of the special rules, which are the last checkboxes in the window.</summary>
    private IEnumerable<(CheckboxComponent checkbox, OptionalRule rule)> FindCheckboxes()
        => this.FindAllInChildren<CheckboxComponent>().TakeLast(offered.Length).Zip(offered);

    private void SetChoice(VariantsComponent choice, Func<int, BattleStartParameters> choose)
    {
        choice.SetEnabledState(onChanged != null);
        choice.SetCallback(index => Change(choose(index)));
    }

    private void Change(BattleStartParameters changed)
    {
        Show(changed);
        onChanged!(changed);
    }
}
