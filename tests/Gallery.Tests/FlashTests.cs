using Game.Tests;
using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Testing;
using VL2.Gallery;
using VL2.Online;

namespace Gallery.Tests;

/// <summary>
/// Goes through the scenes frame by frame. What is there for a moment only, or leaps to another place, is seen by every player, and by nobody who
/// looks at pictures.
/// </summary>
public class FlashTests
{
    /// <summary>By then windows have come, and whatever they still had to find out has changed them.</summary>
    private const float Opening = 1.2f;

    /// <summary>The time in which somebody who goes on with a scene sees what comes of that.</summary>
    private const float Use = 0.25f;

    /// <summary>
    /// The frames in which a window fades in. Scenes begin in the midst of a battle, and all that goes on there finds its place first.
    /// </summary>
    private const int FadingIn = 12;

    /// <summary>Articles of the library are one page with other words, and paint a land for each: one of them is enough.</summary>
    private static readonly Scene[] scenes = [.. Scene.All.Where(scene => !scene.name.StartsWith("library/") || scene.name == "library/6")];

    private const string moves = "the view still moves, and the board looks for a place where it hides nothing";

    private const string board = "somebody chooses another board";

    /// <summary>What comes, goes or leaps on purpose: the scenes, the kind of thing, and why.</summary>
    private static readonly (string scenes, string[] parts, string why)[] onPurpose =
    [
        ("battle/emotions", ["EmotionBubble"], moves),
        ("battle/friends/4", ["BuildingMenu", "DragTip"], moves),
        ("battle/gorvak-", ["GoalBoard"], moves),
        ("battle/sudden-death/rule", ["CounterItem"], moves),
        ("campaign/valley-victory", ["IconComponent"], "a house falls into the place of the sword"),
        ("screens/main-offline", ["NextHero"], "the server goes just as the window comes"),
        ("screens/quests/fair", ["icon/coin"], "the player gets other things just as the page comes"),
        ("screens/quests/full", ["icon/check"], "what is done gets a mark"),
        ("screens/quests/full", ["Group in DayBoard"], "what there is to say then fades in where the taken quests were"),
        ("screens/roulette", ["\"Spin again\""], "makes room for another button beside it"),
        ("screens/season/places/all", [""], board), ("screens/season/places/empty", [""], board), ("screens/season/places/hero", [""], board),
        ("", ["Flock"], "birds fly in slow steps, so that the processor can rest"),
    ];

    /// <summary>Where pictures of lands take turns, so that a page opens at once: each of them fades in when it is painted.</summary>
    private static readonly string[] takingTurns =
    [
        "MapCard", "CampaignDoor", "CampaignItem", "VideoItem", "OfferPicture", "ReplaysItem", "OpenRoom", "MapPictureComponent map in Group",
        "StillComponent film in Group",
    ];

    private readonly Pictures pictures = GameContent.Load();

    public FlashTests() => HttpSender.Use(new SilentServer());

    /// <inheritdoc cref="SceneTests.EverySceneHasRoomForItsTextsAndButtonsAndMissesNothing"/>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void NothingFlashesUpOrLeaps(int part)
    {
        string[] faults = [.. from scene in scenes.Where((_, index) => index % 2 == part)
                              from fault in Watch(scene)
                              where !onPurpose.Any(known => scene.name.StartsWith(known.scenes) && known.parts.Any(fault.Contains))
                              select $"{scene.name}: {fault}"];
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    private IEnumerable<string> Watch(Scene scene)
    {
        RunningGame.Forget();
        GameClock.source = Driver.clock = new();
        WallClock.StopAt(Driver.clock.GetUtcNow());
        var driver = new Driver();
        var watch = new FrameWatch(driver.stage, first: scene.name.StartsWith("battle/") ? FadingIn : 1);
        Coroutines.RunNextFrame(() => scene.Open(driver.stage, pictures)); // as the game does, when the updates of a frame are over
        driver.Run(Opening);
        var opening = watch.Take().Where(fault => !takingTurns.Any(fault.Contains));
        if (!UsedScenes.all.TryGetValue(scene.name, out var use)) return opening;
        driver.Draw(pictures).Dispose(); // whoever goes on has seen all pictures, and the land behind them lies only now where it is drawn
        driver.Run(Use);
        watch.Take();
        use(driver);
        driver.Run(Use);
        return opening.Concat(watch.Take());
    }
}
