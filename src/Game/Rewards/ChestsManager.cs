using Stage.Texts;
using Stage.Windows;
using VL2.Database.Managers;
using VL2.Notifications;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>Shows rewards to the player: opens chests, and lets resources fly to their counters.</summary>
public static class ChestsManager
{
    /// <summary>
    /// The most resources other than gold and gems that fly to their counters after a reward summary. There is no room for more counters.
    /// </summary>
    private const int MaxNewCounters = 2;

    /// <summary>The record of a chest; null if this version of the game doesn't know it.</summary>
    public static ChestInfo? GetItem(int clientId) => DatabaseManager.GetFilteredFirst<ChestInfo>(chest => chest.clientId == clientId);

    /// <summary>Shows the rewards of all drops together. During a match, they wait until the player is back in the main menu.</summary>
    /// <param name="source">The component from which the resources fly.</param>
    /// <param name="callback">Called once. If a window opens for the rewards, the callback waits until this window is closed.</param>
    /// <param name="flies">Whether resources fly to their counters. Pages that list the rewards themselves don't need this.</param>
    /// <param name="goOn">Called last if a window has opened for the rewards, and the player has left it with its main button.</param>
    /// <param name="alwaysReveals">Whether a window opens even for rewards that could just fly to their counters.</param>
    public static void OpenChestCustom(
        DropItemResponseTO[] drops, WindowComponent? source = null, Action? callback = null, bool flies = true, Action? goOn = null,
        bool alwaysReveals = false)
    {
        var entries = DropEntry.Of(drops);
        ChestInfo[] chests = [.. drops.Select(drop => GetItem(drop.chestId)).OfType<ChestInfo>()];
        if (entries.Length == 0) callback?.Invoke();
        else if (WindowSystem.Find<MatchScreen>() is { isRunning: true })
            PopupQueue.Add(PopupQueue.Urgency.Reward, () => OpenChestCustom(drops, callback: callback, flies: flies, alwaysReveals: alwaysReveals));
        else if (alwaysReveals || chests.Length > 0 || Array.Exists(entries, entry => !entry.isMinor))
            Reveal(screen => screen.OnParametersPass(chests, entries, FindMedals(drops)), entries, callback, flies, goOn);
        else
        {
            source?.motion.Hop();
            if (flies) Fly(entries, source);
            callback?.Invoke();
        }
    }

    /// <summary>Opens one of the player's unopened chests, together with all rewards that wait for their medals.</summary>
    /// <param name="index">0 is the newest.</param>
    /// <param name="list">
    /// Receives the contents of the chest, to list them on the page; null if the chest couldn't be opened. With this callback, the contents don't fly
    /// to their counters.
    /// </param>
    /// <param name="goOn"><inheritdoc cref="OpenChestCustom" path="/param[@name='goOn']"/></param>
    public static void UseCargo(int index, WindowComponent source, Action<Gain[]?>? list = null, Action? goOn = null)
    {
        Gain[]? found = null; // read before the chest is shown, because afterwards its cards no longer count as new
        new Claim<OpenCargoResponseTO>(source)
        {
            request = callback => NetworkManager.OpenCargo(index, callback),
            drops = data =>
            {
                DropItemResponseTO[] drops = [.. new[] { data.drop }.OfType<DropItemResponseTO>(), .. data.forMedals ?? []];
                found = [.. Gain.Of(drops)];
                return drops;
            },
            flies = list == null,
            goOn = goOn,
        }.Start(_ => list?.Invoke(found));
    }

    /// <summary>Opens all unopened chests, and claims all available rewards on the reward tracks of the season and the heroes.</summary>
    public static void UseAllCargoes(WindowComponent? source, Action<bool>? onEnd = null) => new Claim<OpenAllCargoesResponseTO>(source)
    {
        request = NetworkManager.OpenCargoAll,
        drops = data => data.drops,
    }.Start(onEnd);

    /// <summary>Describes with how many medals the player has earned the drops, or a part of them; null if medals have earned none.</summary>
    private static Func<string>? FindMedals(DropItemResponseTO[] drops)
    {
        var isAll = Array.TrueForAll(drops, drop => drop.medals != null);
        return drops.Max(drop => drop.medals) is { } medals ? () => Localization.Get(isAll ? "Reveal|ForMedals" : "Reveal|WithMedals", medals) : null;
    }

    private static void Reveal(Action<OpenChestScreen> open, DropEntry[] entries, Action? callback, bool flies, Action? goOn)
    {
        if (WindowSystem.Show(open, End) == null) End();

        void End(int result = (int)OpenChestScreen.Result.Back)
        {
            SocialUtils.player.skills.CleanUpNew(SocialUtils.player.binDataRaw);
            SocialUtils.player.newGear.Clear();
            foreach (var skin in entries.Select(entry => entry.skin).OfType<ProfileSkin>()) NewSkins.SetSeen(skin);
            foreach (var entry in entries.Where(entry => entry.kind == GiftType.Trophy))
                ProfileThings.SetSeen(SocialUtils.player.binDataRaw, entry.id);
            var plain = entries.Where(entry => entry.isPlain).ToLookup(entry => entry.resource.info.effect is ResourceType.Gold or ResourceType.Gems);
            if (flies) Fly(plain[true].Concat(plain[false].Take(MaxNewCounters)), source: null); // from the middle, where the summary was
            callback?.Invoke();
            if (result == (int)OpenChestScreen.Result.Onwards) goOn?.Invoke();
        }
    }

    private static void Fly(IEnumerable<DropEntry> entries, WindowComponent? source)
    {
        DropEntry[] flying = [.. entries];
        CraftManager.ShowEffect(flying.Select(entry => entry.cargo), source);
        var lesson = flying.Select(entry => GainLesson.Of(entry.resource)).FirstOrDefault(lesson => lesson is { isNew: true });
        if (lesson == null) return;
        lesson.Remember();
        NotificationsManager.AddNew(new NotificationPicture(lesson.picture, lesson.text));
    }
}
