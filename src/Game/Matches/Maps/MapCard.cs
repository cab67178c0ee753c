using KX.Content;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.Modules.Mods;
using VL2.Gameplay.Summary;
using VL2.MapEditor;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>The card of a map in a list, with the map's picture and name, the number of players, and the player's successes on the map.</summary>
public sealed class MapCard : ButtonComponent
{
    private const float PictureHeight = 120, SignSize = 32;

    private readonly MapPictureComponent picture = new();
    private readonly PictureBadgeComponent badge;
    private readonly TextComponent boardText = new() { role = TextRole.Strong };
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent players = new() { role = TextRole.Small, maxLines = 1, bestFit = true };
    private readonly MapMedalsComponent medals = new();
    private readonly RecommendedMapSign firstSign = new();

    public MapCard()
    {
        kind = ButtonKind.Card;
        layout = LineLayout.Column(Theme.smallGap);
        padding = (14, 14, 14, 22);
        var view = Add(new Group().MinHeight(PictureHeight).Grow().Align(Align.Stretch));
        view.Add(picture);
        view.Add(badge = new PictureBadgeComponent(SignSize, boardText).Margin(-6).Align(Align.Start, Align.Start));
        view.Add(firstSign.Align(Align.Center, Align.End));
        var texts = Add(new Group { layout = LineLayout.Column(0) }.Align(Align.Stretch));
        texts.Add(title);
        var line = texts.Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        line.Add(players.Grow().Align(Align.Center));
        line.Add(medals);
        picture.Failed += () => Disable(() => Localization.Get("Map|Damaged"));
    }

    /// <param name="reason">The reason why the map can't be chosen now.</param>
    public void Disable(Func<string> reason)
    {
        players.SetText(reason);
        firstSign.SetMap(null); // don't recommend a map that can't be chosen
    }

    /// <summary>Turns the card into a button for a new map.</summary>
    /// <param name="idea">The key of the title. The key with "Idea" appended is that of the description.</param>
    /// <param name="glimpse">A map whose picture serves as an example; null to show an empty sheet, because the player draws the map.</param>
    public void SetNewMap(Pictures pictures, string idea, PictureId icon, MapHeader? glimpse)
    {
        if (glimpse != null) picture.SetMap(pictures, glimpse);
        else picture.SetSheet("sign/empty-map");
        title.SetText(idea);
        players.SetText($"{idea}Idea");
        medals.active = firstSign.active = false;
        ShowSign(icon, "Editor|New");
    }

    public void SetMap(DamagedMap map)
    {
        picture.SetSheet(MapPictureComponent.torn);
        title.SetValue(map.name);
        Disable(() => Localization.Get("Map|Damaged"));
        medals.active = firstSign.active = false;
        ShowSign("icon/brush", "Editor|Own");
    }

    /// <param name="wanted">The preferred win mode, used if the map supports it.</param>
    public void SetMap(Pictures pictures, MapHeader map, ModType wanted = ModType.Any)
    {
        var winMode = map.FindMode(wanted);
        picture.SetMap(pictures, map, winMode);
        title.SetText(map.GetTitle());
        firstSign.SetMap(map);
        if (map.error != null) Disable(() => Localization.Get("Map|Unfinished"));
        else players.SetText("Map|Players", map.players!.Length);
        medals.active = true;
        medals.SetMap(map);
        if (EditorLauncher.IsOwn(map))
        {
            ShowSign("icon/brush", "Editor|Own");
            return;
        }
        var info = WinModeInfo.Find(winMode, map);
        ShowSign(info.GetIconResource(IconSize.Small), info.title);
        badge.active = info.modType != ModType.Conquest || info.suddenDeath;
    }

    private void ShowSign(PictureId icon, LocalizationKey text)
    {
        badge.active = true;
        badge.sign.picture = icon;
        boardText.SetText(text);
    }
}

/// <summary>Marks the recommended map for a new player's first match.</summary>
internal sealed class RecommendedMapSign : PanelComponent
{
    private MapHeader? map;

    public RecommendedMapSign() : base(PanelKind.Wood)
    {
        color = Theme.accent;
        padding = (18, 3, 18, 11);
        Add(new TextComponent { role = TextRole.Button }.Align(Align.Center)).SetText("Map|First");
    }

    /// <param name="map">The map; null if it can't be chosen.</param>
    public void SetMap(MapHeader? map)
    {
        this.map = map;
        Show();
    }

    public override void OnWindowActive()
    {
        base.OnWindowActive();
        Show();
    }

    private void Show() => active = map != null && map == FreePlayMaps.first;
}
