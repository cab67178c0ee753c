/*
 * Shows a room's map, team choice, win mode and special rules, and sends the host's changes to the
 * room. The constructor builds and wires the controls once; SetInfo then stores the room and the
 * map and refreshes the controls from room.matchingResult. The callbacks read those two fields, so
 * SetInfo has to run before a button is pressed. Changes leave through room.SetMap,
 * room.UpdateSpecialParameters or an upload, and the controls show the room as it was at the last
 * SetInfo.
 */
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers.Rooms;
using VL2.Online;

namespace VL2.Matches;

/// <summary>The map and the rules of a room. The host can change them, the others can only read them.</summary>
internal sealed class RoomSettingsComponent : WindowComponent
{
    /// <summary>The least screen height at which the map's description is shown.</summary>
    private const float HighScreen = 450;

    private readonly Pictures pictures;
    private readonly ButtonComponent mapButton = new() { sound = Theme.pressSound };
    private readonly ButtonComponent keep = new();
    private readonly TextComponent descriptionText = new() { role = TextRole.Small };
    private readonly RulesComponent rules = new();
    private readonly VariantsComponent teams = new() { repeatAfterBorder = true };
    private readonly ButtonComponent options = new();
    private Room room = null!;
    private MapHeader map = null!;

    public RoomSettingsComponent(Pictures pictures)
    {
        this.pictures = pictures;
        layout = LineLayout.Column(Theme.smallGap);
        mapButton.SetIcon("icon/map");
        mapButton.SetCallback(ChooseMap);
        // The host's name is read when the explanation is asked for, because room is still null
        // while the constructor runs.
        mapButton.explainDisabled = () => Tips.Explain(mapButton, "Room|HostChooses", room.hostName);
        options.SetIcon("icon/options");
        options.SetCallback(ShowOptions);
        keep.SetIcon("icon/backpack");
        keep.SetCallback(Keep);
        var first = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        first.Add(mapButton.Grow());
        first.Add(keep);
        first.Add(options);
        Add(descriptionText);
        Add(rules);
        Add(teams);
        // The order is fixed: index 0 means FFA and index 1 means COOP, in the callback below as
        // well as in SetInfo.
        teams.SetItems(() => [Localization.Get("Map|ForThemselves"), Localization.Get("Map|InTeams")]);
        teams.SetCallback(index => room.SetMap(map.mapId, index == 0 ? Mode.FFA : Mode.COOP, room.matchingResult.winMode));
    }

    /// <summary>
    /// Falls back to parameters made from the map as long as the room has no special ones, so
    /// callers don't need a null check.
    /// </summary>
    public static BattleStartParameters GetLook(Room room, MapHeader map) => room.matchingResult.specialParameters ?? new(map);

    public void SetInfo(Room room, MapHeader map)
    {
        (this.room, this.map) = (room, map);
        var (match, look, isHost) = (room.matchingResult, GetLook(room, map), room.IsHost());
        mapButton.SetText(map.GetTitle());
        mapButton.SetEnabledState(isHost);
        // Only a guest is offered a copy, and only of a map that has a pack, because Keep passes
        // the pack on.
        keep.active = map.pack != null && !isHost;
        // The check of keep.active comes first, so a null pack never reaches Has.
        keep.SetEnabledState(keep.active && !DatabaseManager.instance.ownMaps.Has(map.pack!));
        descriptionText.SetText(map.GetDescription());
        // A height of exactly 450 still shows the text. The height is read only here, so a resized
        // screen counts from the next SetInfo.
        descriptionText.active = WindowSystem.screen.height >= HighScreen;
        // The host's callback changes the win mode and repeats the current map and mode. Guests
        // pass null, so they have no callback that could change the room.
        rules.SetMap(map, match.winMode, isHost ? chosen => room.SetMap(map.mapId, match.mode, chosen) : null);
        rules.ShowSpecialRules(map, look, match.useCustomTournamentConfig, BotFriends.FindRules(match));
        teams.active = MatchOptions.OffersTeams(map);
        // The selection must not run the callback, or each refresh would send SetMap to the room
        // again. Modes other than COOP select index 0.
        teams.SetWithoutNotify(match.mode == Mode.COOP ? 1 : 0);
        teams.SetEnabledState(isHost);
        // An options screen that is already open gets the new parameters too, so it follows
        // changes in the room.
        WindowSystem.Find<MatchOptionsScreen>()?.Show(look);
    }

    internal void ShowOptions()
    {
        // Manual morale is offered only if no machine has more than one player: with maxPerMachine
        // at 2 it is left out, even if the map would allow it.
        OptionalRule[] offered
            = [.. OptionalRule.all.Where(rule => rule.IsOpen(map) && (rule != OptionalRule.manualMorale || room.maxPerMachine <= 1))];
        WindowSystem.Show<MatchOptionsScreen>(screen => screen.OnParametersPass(
            map, offered, GetLook(room, map), room.IsHost() ? room.UpdateSpecialParameters : null, new TournamentRulesComponent(room)));
    }

    private void ChooseMap()
    {
        var match = room.matchingResult;
        // Banned maps count only while the custom tournament rules are switched on and present;
        // otherwise the list is empty.
        var banned = match is { useCustomTournamentConfig: true, customTournamentConfig: { } tournament } ? tournament.bannedMapIds : [];
        WindowSystem.Show<MapsChooserScreen>(screen
            => screen.OnParametersPass(pictures, map, match.winMode, banned, room.FindObstacle, SetMap));
    }

    /// <summary>Sets the room's map. A map that doesn't come with the game is uploaded to the server, so that the other players get it.</summary>
    private void SetMap(MapHeader chosen)
    {
        var match = room.matchingResult;
        // A map without a pack is set by its id alone. For one with a pack, room.SetMap isn't
        // called: the upload carries the mode and the win mode, and its response is read only for
        // an error to show.
        if (chosen.pack is not { } pack)
        {
            room.SetMap(chosen.mapId, match.mode, match.winMode);
            return;
        }
        DatabaseManager.instance.packs.Remember(chosen);
        NetworkManager.UploadMap(pack, (int)match.mode, (int)match.winMode, response => response.error?.ShowToPlayer());
    }

    /// <summary>Saves a copy of the room's map among the player's own maps.</summary>
    private void Keep()
    {
        // If the copy can't be added, the button stays enabled and the player can try again.
        if (!MapFolderAccess.TryAdd(() => DatabaseManager.instance.ownMaps.Keep(map.pack!))) return;
        keep.SetEnabledState(false);
        Tips.Explain(keep, "Room|Kept");
    }
}
