using Game.Tests;
using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Testing;
using VL2.Gallery;
using VL2.Online;

namespace Gallery.Tests;

/// <summary>
/// Goes through the scenes frame by frame. Things that are visible only for a moment, or that jump to another place, are noticed by players, but
/// can't be found in single pictures.
/// </summary>
public class FlashTests
{
    /// <summary>The time after which windows have opened, and have changed according to the data that they were waiting for.</summary>
    private const float Opening = 1.2f;

    /// <summary>How long the test watches a scene after using it.</summary>
    private const float Use = 0.25f;

    /// <summary>
    /// The number of frames in which a window fades in. These scenes begin in the middle of a battle, and everything in it first has to find its
    /// place.
    /// </summary>
    private const int FadingIn = 12;

    /// <summary>The library's articles differ only in their texts, but a landscape is painted for each of them. One of them is enough.</summary>
    private static readonly Scene[] scenes = [.. Scene.All.Where(scene => !scene.name.StartsWith("library/") || scene.name == "library/6")];

    private const string moves = "the view still moves, and the panel looks for a place where it hides nothing";

    private const string board = "somebody chooses another leaderboard";

    /// <summary>Everything that appears, disappears or jumps on purpose: the scenes, the parts, and the reason.</summary>
    private static readonly (string scenes, string[] parts, string why)[] onPurpose =
    [
        ("battle/emotions", ["EmotionBubble"], moves),
        ("battle/friends/4", ["BuildingMenu", "DragTip"], moves),
        ("battle/gorvak-", ["GoalPanel"], moves),
        ("battle/sudden-death/rule", ["CounterItem"], moves),
        ("campaign/valley-victory", ["IconComponent"], "a house falls into the place of the sword"),
        ("screens/main-offline", ["NextHero"], "the server goes just as the window comes"),
        ("screens/quests/fair", ["icon/coin"], "the player gets other things just as the page comes"),
        ("screens/quests/full", ["icon/check"], "what is done gets a mark"),
        ("screens/quests/full", ["Group in DailyQuestTab"], "what there is to say then fades in where the taken quests were"),
        ("screens/roulette", ["\"Spin again\""], "makes room for another button beside it"),
        ("screens/season/places/all", [""], board), ("screens/season/places/empty", [""], board),
        ("screens/season/places/hero", [""], board),
        ("", ["BirdFlock"], "birds fly in slow steps, so that the processor can rest"),
    ];

    /// <summary>
    /// The parts with pictures of maps that are painted one after the other, so that the page opens at once. Each picture fades in when it's ready.
    /// </summary>
    private static readonly string[] paintedLater =
    [
        "MapCard", "CampaignButton", "CampaignItem", "VideoItem", "OfferPicture", "ReplaysItem", "JoinRoom", "MapPictureComponent map in Group",
        "StillComponent film in Group",
    ];

    private readonly Pictures pictures = GameContent.Load();

    public FlashTests() => HttpSender.Use(new SilentServer());

    /// <inheritdoc cref="SceneTests.ScenesHaveNoLayoutErrorsMissingContentOrLeaks"/>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void NothingFlickersOrJumps(int part)
    {
        string[] errors = [.. from scene in scenes.Where((_, index) => index % 2 == part)
                              from error in Watch(scene)
                              where !onPurpose.Any(known => scene.name.StartsWith(known.scenes) && known.parts.Any(error.Contains))
                              select $"{scene.name}: {error}"];
        Assert.True(errors.Length == 0, string.Join('\n', errors));
    }

    private IEnumerable<string> Watch(Scene scene)
    {
        GameReset.Forget();
        ConnectionClock.source = Driver.clock = new();
        WallClock.StopAt(Driver.clock.GetUtcNow());
        var driver = new Driver();
        var detector = new FlickerDetector(driver.stage, first: scene.name.StartsWith("battle/") ? FadingIn : 1);
        Coroutines.RunNextFrame(() => scene.Open(driver.stage, pictures)); // after the updates of a frame, as in the game
        driver.Run(Opening);
        var opening = detector.Take().Where(error => !paintedLater.Any(error.Contains));
        if (!UsedScenes.all.TryGetValue(scene.name, out var use)) return opening;
        driver.Draw(pictures).Dispose(); // by now a player has seen all pictures; besides, only drawing puts the landscape behind them in its place
        driver.Run(Use);
        detector.Take();
        use(driver);
        driver.Run(Use);
        return opening.Concat(detector.Take());
    }
}
