using System.Collections;
using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.MapEditor;
using VL2.Matches.Replays;
using VL2.UI;
using VL2.UI.Popups;
using VL2.Views.Ground;

namespace VL2.Matches;

/// <summary>The list of all maps for matches on this machine.</summary>
public sealed partial class MapListScreen : Container
{
    private const int MaxCharacters = 200;

    /// <summary>The cards for new maps, shown before all other cards: one to draw a map, and one to generate a random map.</summary>
    private static readonly (string title, PictureId icon, bool isDrawn, Action<MapListScreen> open)[] newMapCards =
    [
        ("Editor|OwnLand", "icon/brush", true, list => EditorLauncher.Begin(list.pictures, list.playerCount.count)),
        ("Land|New", "icon/pinwheel", false, list => list.OpenNew()),
    ];

    private static readonly ConfirmationPopupSourceInfo removing = new()
    {
        header = "Map|Damaged", text = "Map|DamagedText", buttonOk = "Map|RemoveYes", buttonCancel = "Map|Keep",
    };

    private Pictures pictures = null!;

    public void OnParametersPass(Pictures pictures) => this.pictures = pictures;

    public override WindowObject? GetNavigationDefault() => Get<MapCard>();

    public override void OnInit()
    {
        base.OnInit();
        toReplays.SetCallback(() => ReplaysScreen.Open(pictures, LocalPlayerIds.UserId));
        playerCount.SetCallback(_ => ShowMaps());
    }

    /// <summary>Updates the list, since the player may have created or changed a map in another window.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        ShowMaps();
    }

    private void ShowMaps()
    {
        var maps = playerCount.Filter([.. FreePlayMaps.ownFirst]).ToLookup(EditorLauncher.IsOwn);
        Action<MapCard>[] cards =
        [
            .. newMapCards.Select(land => (Action<MapCard>)(card =>
            {
                card.SetNewMap(pictures, land.title, land.icon, land.isDrawn ? null : FreePlayMaps.exampleMap);
                card.SetCallback(() => land.open(this));
            })),
            .. maps[true].Select(Offer),
            .. DatabaseManager.instance.mapFiles.damaged.Select(OfferRemoval),
            .. maps[false].Select(Offer),
        ];
        Get<ListComponent>()!.Fill<MapCard>(cards.Length, (card, index) => cards[index](card));
    }

    private Action<MapCard> Offer(MapHeader map) => card =>
    {
        card.SetMap(pictures, map);
        card.SetCallback(() => Coroutines.Run(OpenAfterTrial(map)));
    };

    /// <summary>Shows a damaged map on a card, which offers to delete the map when pressed.</summary>
    private Action<MapCard> OfferRemoval(DamagedMap map) => card =>
    {
        card.SetMap(map);
        card.SetCallback(() => AskToRemove(map.name, () => DatabaseManager.instance.mapFiles.Delete(map)));
    };

    /// <summary>Opens a map after testing whether it can be painted. If it can't, the player is asked whether to delete it.</summary>
    private IEnumerator OpenAfterTrial(MapHeader map)
    {
        var trial = LandPaintingCheck.Of(pictures, map);
        if (!trial.IsCompleted) Loader.Show();
        while (!trial.IsCompleted) yield return null;
        Loader.Hide();
        if (trial.Exception is not { } error)
        {
            Open(pictures, map);
            yield break;
        }
        Log.Warning($"The landscape of {map.name} can't be drawn: {error.GetBaseException().Message}");
        AskToRemove(Localization.Get(map.GetTitle()), () => DatabaseManager.instance.ownMaps.Delete(map));
    }

    /// <summary>Asks whether to delete a damaged map. The exact error is only in the log, since it would help few players.</summary>
    private void AskToRemove(string name, Action remove) => WindowSystem.Show<ConfirmationPopupScreen>(popup =>
    {
        popup.textParameters = [Cut(name)];
        popup.OnParametersPass(removing, () =>
        {
            if (MapFolderAccess.TryRemove(remove)) ShowMaps();
        });
    });

    /// <summary>Shortens a name, because a damaged map can have a name of any length.</summary>
    private static string Cut(string text)
    {
        var beginning = string.Concat(text.EnumerateRunes().Take(MaxCharacters));
        return beginning.Length < text.Length ? beginning + '…' : text;
    }

    private static void Open(Pictures pictures, MapHeader map) => WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(pictures, map));

    /// <summary>Opens a new random map with enough seats for all players at this machine.</summary>
    private void OpenNew()
    {
        var count = playerCount.count;
        if (count == 0) count = GlobalRandom.Range(0, 3) > 0 ? 2 : GlobalRandom.Range(3, 5);
        BackgroundMapGenerator.Find(int.Max(count, LocalPlayers.guests.Count + 1), map => Open(pictures, map));
    }
}
