/*
 * Connects the controls of the map settings with the edited map. OnParametersPass must come first,
 * since both the layout and OnInit use the objects it stores. A choice goes through MapSettings,
 * which changes the map, and then ShowState reads everything back, because one setting can alter
 * others. Symmetry and grid bypass MapSettings: they belong to the Buildings object and the
 * canvas.
 */
using KX.Content;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using VL2.Gameplay.Summary;
using VL2.MapEditor.Record;
using VL2.UI;
using VL2.Views.Ground;

namespace VL2.MapEditor.Panels;

/// <summary>The settings of the whole map. Changes are visible at once on the map behind the panel.</summary>
public sealed partial class MapSettingsScreen : Container
{
    /// <summary>The name that servers already have in their statistics.</summary>
    protected override string analyticsName => "PreferencesScreen";

    /// <summary>
    /// The checkboxes in wins are created from this array and later zipped with it, so its order
    /// decides which box stands for which mode.
    /// </summary>
    private static readonly ModType[] ways = [ModType.Conquest, ModType.Domination, ModType.KingOfTheHill, ModType.TimeMod];

    private Pictures pictures = null!;
    private EditedMap edited = null!;
    private Buildings buildings = null!;
    private EditorCanvasComponent canvas = null!;
    private MapSettings settings = null!;

    internal void OnParametersPass(Pictures pictures, EditedMap edited, Buildings buildings, EditorCanvasComponent canvas)
    {
        this.pictures = pictures;
        this.edited = edited;
        this.buildings = buildings;
        this.canvas = canvas;
        settings = new(edited, buildings);
    }

    public override void OnInit()
    {
        base.OnInit();
        country.SetCallback(Then(settings.SetCountry));
        season.SetCallback(Then(index => settings.SetSeason((MapSeason)index)));
        light.SetCallback(Then(index => settings.SetLight((MapLight)index)));
        // The index refers to the weathers of the current season, so the list is read when the
        // player chooses, not when the callback is set.
        weather.SetCallback(Then(index => settings.SetWeather(settings.weathers[index])));
        sides.SetCallback(index => buildings.symmetry = Symmetry.all[index]);
        grid.SetCallback(isOn => canvas.showsGrid = isOn);
        // Turning off the last mode makes MapSettings turn on Conquest. If Conquest itself was the
        // last one, ShowState ticks the box again that the player has just cleared.
        foreach (var (box, mode) in wins.Zip(ways)) box.SetCallback(isOn =>
        {
            settings.SetWinMode(mode, isOn);
            ShowState();
        });
        empty.SetCallback(() =>
        {
            settings.Empty();
            Hide();
        });
        photo.SetCallback(() => WindowSystem.Show<LandPhotoScreen>(screen => screen.OnParametersPass(pictures, edited.state)));
        record.SetCallback(() =>
        {
            Hide();
            WindowSystem.Show<RecordScreen>(board => board.OnParametersPass(edited));
        });
        done.SetCallback(() => Hide());
        ShowState();
    }

    /// <summary>
    /// Wraps a choice so that the controls are refreshed after it. Choosing a frozen country, for
    /// example, also sets the season to winter, which changes the list of weathers and may reset
    /// the weather.
    /// </summary>
    private Action<int> Then(Action<int> choose) => index =>
    {
        choose(index);
        ShowState();
    };

    /// <summary>
    /// Sets the controls without raising their callbacks, which would change the map and call this
    /// method again. Lists that can vary get their items before their index.
    /// </summary>
    private void ShowState()
    {
        var header = edited.state.header;
        country.SetItems(GetCountryNames);
        country.SetWithoutNotify(settings.country); // -1 selects the last name
        season.SetWithoutNotify((int)header.seasonConfig.mapSeason);
        light.SetWithoutNotify((int)header.seasonConfig.mapLight);
        weather.SetItems(() => [.. settings.weathers.Select(kind => Localization.Get(LandLook.GetTitle(kind)))]);
        weather.SetWithoutNotify(Array.IndexOf(settings.weathers, header.seasonConfig.mapWeather));
        sides.SetWithoutNotify(Array.IndexOf(Symmetry.all, buildings.symmetry));
        grid.SetWithoutNotify(canvas.showsGrid);
        foreach (var (box, mode) in wins.Zip(ways)) box.SetWithoutNotify(header.HasModType(mode));
    }

    /// <summary>Returns the names of all countries. If the map has another landscape, a general name for it follows.</summary>
    private string[] GetCountryNames()
    {
        var names = MapSettings.countries.Select(landStyle => Localization.Get(landStyle.title));
        // The extra name comes last because the index -1 selects the last item. With three
        // countries it would be the fourth name.
        return [.. settings.country >= 0 ? names : names.Append(Localization.Get("Country|Special"))];
    }

    private LocalizationKey TitleOf(ModType mode) => WinModeInfo.Find(mode, edited.state.header).title;
}
