using KX;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Modules;
using VL2.Profiles;
using VL2.UI;
using VL2.Views;

namespace VL2.Menu;

/// <summary>
/// Lets the player watch how new houses are built in the village behind the main menu, and lets everything there react to a press. A speech bubble
/// says who lives in a house, and after which victory they came.
/// </summary>
internal sealed class VillageLife(PlayerVillage village) : WindowModule
{
    /// <summary>How many new houses the player watches at most. Earlier ones are already there.</summary>
    private const int MostToWatch = 3;

    /// <summary>Seconds from the opening of the menu, or from a speech bubble, until the next house is built.</summary>
    private const float Pause = 0.8f;

    private const float BuildingTime = 1, ReadingTime = 4.5f;

    /// <summary>The number of texts in which people at home say something.</summary>
    private const int Remarks = 6;

    /// <summary>The new houses that the player will watch, in the order in which they are built.</summary>
    private readonly List<LandscapeSprite> toBuild = [];

    /// <summary>The place of the <see cref="speaker"/>, to which the speech bubble belongs.</summary>
    private readonly Group door = village.Add(new Group());

    /// <summary>The house whose people have spoken last, and the one that was last visited.</summary>
    private LandscapeSprite? speaker, visited;
    private SpeechTip? speech;
    private float quiet;
    private int said;

    /// <summary>Whether the player looks at the village.</summary>
    private bool isWatched => window is HomeScreen { state: WindowState.Shown, activeState: ActiveState.Active, isFirstPageOpen: true };

    /// <summary>Updates the village after a change of the player's profile.</summary>
    public void Refresh()
    {
        village.SetOwner();
        LandscapeSprite[] added = [.. village.addedHouses.Where(house => !SettledHouses.Has(house.thing.level))];
        var toWatch = SettledHouses.hasAny || SocialUtils.player.isNewcomer ? MostToWatch : 0; // others have known their village for a long time
        var known = int.Max(0, added.Length - toWatch);
        for (var i = 0; i < known; i++)
        {
            SettledHouses.MoveIn(added[i].thing.level, others: added.Length - i - 1);
            added[i].Rise(); // it may have waited for the player, who has won more houses in the meantime
        }
        toBuild.Clear();
        toBuild.AddRange(added[known..]);
        foreach (var house in toBuild) house.Wait();
    }

    /// <summary>Lets the thing at a point of the stage react to a press.</summary>
    /// <returns>False if nothing is there.</returns>
    public bool Press(Vector2 point)
    {
        if (!isWatched || village.FindAt(point) is not { } thing) return false;
        Visit(thing);
        return true;
    }

    /// <summary>Visits the next house to the right; after the last one, the first one again.</summary>
    /// <returns>False if no house is visible.</returns>
    public bool VisitNext()
    {
        LandscapeSprite[] houses = [.. village.visibleHouses];
        if (houses.Length > 0) Visit(houses[(Array.IndexOf(houses, visited) + 1) % houses.Length]);
        return houses.Length > 0;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (speech is { isOnScreen: true })
        {
            if (isWatched) PlaceDoor();
            else speech.Hide();
        }
        if (toBuild.Count == 0) return;
        quiet = isWatched && !WindowSystem.IsOpen<TipWindow>() ? quiet + elapsed : 0;
        if (quiet < Pause || toBuild.Find(house => house.isFree) is not { } next) return;
        quiet = -BuildingTime;
        Build(next);
    }

    private void Build(LandscapeSprite house)
    {
        toBuild.Remove(house);
        SettledHouses.MoveIn(house.thing.level, others: toBuild.Count);
        PlayerVillage.Build(house);
        Coroutines.RunWaitSeconds(() => Say(house, () => WriteArrival(house)), BuildingTime, this);
    }

    private void Visit(LandscapeSprite thing)
    {
        village.Knock(thing);
        if (!thing.thing.isHouse) return;
        said = thing == visited ? said + 1 : 0;
        visited = thing;
        var remark = said;
        Say(thing, () => remark == 0 ? Describe(thing) : Localization.Get($"HouseholdSays|{(remark - 1) % Remarks + 1}"));
    }

    private static string WriteArrival(LandscapeSprite house)
        => SettledHouses.FindOrigin(house.thing.level) is { } map ? Localization.Get("Village|New", map.GetTitle())
            : Localization.Get("Village|NewFromAfar");

    /// <summary>Says who lives in a house, and since when.</summary>
    private static string Describe(LandscapeSprite house)
    {
        var people = Localization.Get($"Household|{house.thing.level}");
        return SettledHouses.FindOrigin(house.thing.level) is { } map ? $"{people} {Localization.Get("Village|Since", map.GetTitle())}" : people;
    }

    private void Say(LandscapeSprite house, Func<string> words)
    {
        speech?.Hide();
        if (!isWatched) return;
        speaker = house;
        PlaceDoor();
        var tip = speech = Tips.Show<SpeechTip>(door, onParametersPass: tip => tip.OnParametersPass(words));
        Coroutines.RunWaitSeconds(() => tip?.Hide(), ReadingTime, tip);
    }

    private void PlaceDoor() => door.Arrange(speaker!.localTransform.ApplyToRect(speaker.rect));
}
