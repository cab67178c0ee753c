using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Map;
using VL2.UI;

namespace VL2.Matches;

/// <summary>Lets the player choose special rules for their matches, as far as the map allows them.</summary>
public sealed partial class MatchOptionsScreen : Container
{
    private MapHeader map = null!;
    private MapWeather[] weathers = [];
    private Action onChanged = null!;

    public void OnParametersPass(MapHeader map, Action onChanged)
        => (this.map, weathers, this.onChanged) = (map, MatchOptions.GetWeathers(map), onChanged);

    public override WindowObject? GetNavigationDefault() => Get<VariantsComponent>();

    public override void OnInit()
    {
        base.OnInit();
        var weather = Get<VariantsComponent>()!;
        weather.SetSilently(Array.IndexOf(weathers, MatchOptions.GetWeather(map)));
        weather.SetCallback(index => Change(() => MatchOptions.SetWeather(map, weathers[index])));
        SetSwitch(Tag.Tag1, MatchOptions.manualMorale, isOn => MatchOptions.manualMorale = isOn);
        SetSwitch(Tag.Tag2, MatchOptions.noSuddenDeath, isOn => MatchOptions.noSuddenDeath = isOn);
        Get<ButtonComponent>(Tag.Tag3)!.SetCallback(() => Hide());
    }

    private void SetSwitch(Tag tag, bool isOn, Action<bool> set)
    {
        var checkbox = Get<CheckboxComponent>(tag)!;
        checkbox.SetSilently(isOn);
        checkbox.SetCallback(isOn => Change(() => set(isOn)));
    }

    private void Change(Action change)
    {
        change();
        onChanged();
    }
}
