/*
 * Presents what is played in a room and lets the host change it. SetInfo is the entry point: it
 * keeps the room and the map for the callbacks wired in the constructor, then copies the room's
 * matchingResult into the controls. The host's choices go straight to the room, while guests get
 * disabled buttons and null callbacks. Since the callbacks use the stored room and map, none of
 * them may run before the first SetInfo.
 */
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers.Rooms;

namespace VL2.Matches;

/// <summary>What is played in a room. The host changes it here, and all others see what it is.</summary>
internal sealed class RoomSheetComponent : WindowComponent
{
    private readonly Pictures pictures;
    private readonly ButtonComponent mapButton = new() { sound = Theme.pressSound };
    private readonly TextComponent story = new() { role = TextRole.Small };
    private readonly RulesComponent rules = new();
    private readonly VariantsComponent teams = new() { repeatAfterBorder = true };
    private readonly ButtonComponent options = new();
    /// <summary>
    /// Null until the first SetInfo, like map below. The lambdas in the constructor capture this
    /// component rather than the values, so they see the latest room and map.
    /// </summary>
    private Room room = null!;
    private MapHeader map = null!;

    public RoomSheetComponent(Pictures pictures)
    {
        this.pictures = pictures;
        layout = new LineLayout(true, Theme.smallGap);
        mapButton.SetIcon("icon/map");
        mapButton.SetCallback(ChooseMap);
        options.SetIcon("icon/options");
        options.SetCallback(ShowOptions);
        var first = Add(new Group { layout = new LineLayout(false, Theme.smallGap) });
        first.Add(mapButton.Grow());
        first.Add(options);
        Add(story);
        Add(rules);
        Add(teams);
        // Both texts are looked up once, while the constructor runs. Their positions matter: 0 is
        // FFA and 1 is COOP.
        teams.SetItems([Localization.Get("Map|ForThemselves"), Localization.Get("Map|InTeams")]);
        // SetMap takes map, mode and win mode together, so the two that don't change are passed
        // again.
        teams.SetCallback(index => room.SetMap(map.mapId, index == 0 ? Mode.FFA : Mode.COOP, room.matchingResult.winMode));
    }

    /// <summary>
    /// A room without special parameters looks like its map's defaults, which are built anew at
    /// each call.
    /// </summary>
    public static BattleStartParameters GetLook(Room room, MapHeader map) => room.matchingResult.specialParameters ?? new(map);

    public void SetInfo(Room room, MapHeader map)
    {
        (this.room, this.map) = (room, map);
        var (match, look, isHost) = (room.matchingResult, GetLook(room, map), room.IsHost());
        mapButton.SetText(map.GetTitle());
        mapButton.SetEnabledState(isHost);
        story.SetText(map.GetDescription());
        // With null in place of the callback, a guest's page has no way to send a win mode.
        rules.SetMap(map, match.winMode, isHost ? chosen => room.SetMap(map.mapId, match.mode, chosen) : null);
        rules.ShowSpecialRules(map, look, match.useCustomTournamentConfig);
        teams.active = MatchOptions.OffersTeams(map);
        // Selects the current mode without running the callback, which would otherwise answer each
        // refresh with another SetMap.
        teams.SetSilently(match.mode == Mode.COOP ? 1 : 0);
        teams.SetEnabledState(isHost);
        WindowSystem.Find<MatchOptionsScreen>()?.Show(look);
    }

    internal void ShowOptions()
    {
        SpecialRule[] offered = [.. SpecialRule.all.Where(rule => rule.IsOpen(map))];
        // The screen gets UpdateSpecialParameters only if the player is the host; for others the
        // argument is null.
        WindowSystem.Show<MatchOptionsScreen>(screen => screen.OnParametersPass(
            map, offered, GetLook(room, map), room.IsHost() ? room.UpdateSpecialParameters : null, new TournamentComponent(room)));
    }

    private void ChooseMap()
    {
        var match = room.matchingResult;
        var banned = match is { useCustomTournamentConfig: true, customTournamentConfig: { } tournament } ? tournament.bannedMapIds : [];
        // The chosen map replaces the old one, while mode and win mode are those the room had when
        // the chooser was opened, since match is read before.
        WindowSystem.Show<MapsChooserScreen>(screen
            => screen.OnParametersPass(pictures, map, banned, room.FindObstacle, chosen => room.SetMap(chosen.mapId, match.mode, match.winMode)));
    }
}
