using Game.Tests;
using KX;
using KX.Content;
using Stage.Input;
using Stage.Scene;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.MapEditor.Generator;
using VL2.Matches;

namespace Gameplay.Tests.HUD;

/// <summary>Tests that the interface never covers what it refers to.</summary>
public class ClearViewTests
{
    /// <summary>In the first seconds players look at their buildings while the others already march. Later they aim.</summary>
    [Theory]
    [InlineData("two", 1280)]
    [InlineData("three-wells", 1280)]
    [InlineData("four", 1280)]
    [InlineData("four", 960)]
    [InlineData("gale-crown", 1280)]
    [InlineData("harvest-moon", 960)]
    public void GoalAndCardTipCoverNoBuildingOrPlayer(string scene, int width)
    {
        var driver = new Driver(width, 720);
        VL2.Gallery.Scene.Find($"battle/intro/{scene}")!.Open(driver.stage, GameContent.Load());
        driver.Run(1);
        var gameplay = WindowSystem.Find<GameplayScreen>()!.gameplay;
        AssertHidesNothing(gameplay, "GoalPanel");
        gameplay.battle.Start();
        gameplay.actor!.energy.AddEnergy(500);
        foreach (var skill in gameplay.battle.skills.items) skill.values.cooldown = 0;
        // Some skills need no target.
        for (var slot = 0; gameplay.playerInput!.skills.aim == null; slot++) gameplay.playerInput.skills.SelectCard(slot);
        driver.Run(1);
        AssertHidesNothing(gameplay, "DragTipComponent");
    }

    /// <summary>
    /// On this map there is no free space for large texts. Covering woods and windmills is better than covering the players' homes.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(1.6f)]
    public void TheGoalHidesNobodysHome(float interfaceScale)
    {
        var driver = new Driver(1280, 720);
        driver.Resize(1280, 720, interfaceScale);
        VL2.Gallery.Scene.Find("battle/intro/market-cross")!.Open(driver.stage, GameContent.Load());
        driver.Run(1);
        var gameplay = WindowSystem.Find<GameplayScreen>()!.gameplay;
        var board = gameplay.hud!.FindAllInChildren<PanelComponent>().Single(panel => panel.GetType().Name == "GoalPanel");
        Assert.True(board.isVisible);
        Assert.All(gameplay.battle.gameplay.points.Where(point => !point.owner.info.isNeutral),
            point => Assert.False(Cover(board.placeOnStage, Around(gameplay.camera.WorldToScreen(point.position)))));
    }

    /// <summary>On this map the player's home is the uppermost building, so there is only room for its arrow beside the roof.</summary>
    [Fact]
    public void TheGoalHidesNoArrowBesideARoof()
    {
        DatabaseManager.LoadIfNeeded();
        var match = PlayedMatch.On(MapGenerator.Generate(6, playersCount: 3), seat: 2);
        match.driver.Run(0.5f);
        var arrow = match.gameplay.layers.signs.Children.OfType<RoofMark>().Single(mark => mark.isShown);
        Assert.NotEqual(0, arrow.aside.x);
        var goal = match.gameplay.hud!.FindAllInChildren<PanelComponent>().Single(panel => panel.GetType().Name == "GoalPanel");
        Assert.True(goal.isVisible);
        Assert.False(goal.placeOnStage.Contains(arrow.position - new Vector2(0, arrow.room.y / 2)));
    }

    /// <summary>Armies come from the south behind the cards, and the last one passes a village on its way to the tower.</summary>
    [Theory]
    [InlineData(62, "3/12", 1280, 720, 1)]
    [InlineData(62, "3/12", 1024, 600, 1)]
    [InlineData(262, "12/12", 1280, 720, 1)]
    [InlineData(262, "12/12", 1280, 720, 1.6f)]
    public void ArmyWarningCoversNoGarrisonNumberOrCard(float time, string turn, int width, int height, float interfaceScale)
    {
        var match = PlayedMatch.On("maps/valley/night-watch");
        match.driver.Resize(width, height, interfaceScale);
        match.driver.Run(1);
        match.battle.environment.outmapUnits.values.timer = time;
        match.driver.Run(2);
        var sign = match.gameplay.FindAllInChildren<Label>().Single(label => label.text == turn).parent!;
        var covered = new Rect(sign.position.x - 28, sign.position.y - 40, 56, 83);
        Assert.DoesNotContain(match.gameplay.points, point => point.hud.place.Overlaps(covered));
        var panels = match.gameplay.hud!.FindAllInChildren<WindowComponent>()
            .Where(part => part.isActiveInTree && (part is ButtonComponent || part.GetType().Name == "KeyPrompt"));
        Assert.DoesNotContain(panels, part => part.placeOnStage.Overlaps(covered));
    }

    /// <summary>At the start of a battle the camera zooms while the player reads the goal.</summary>
    [Fact]
    public void TheGoalStaysInItsPlaceUntilItIsGone()
    {
        var driver = new Driver(1280, 720);
        VL2.Gallery.Scene.Find("battle/countdown")!.Open(driver.stage, GameContent.Load());
        driver.Run(0.1f);
        var gameplay = WindowSystem.Find<GameplayScreen>()!.gameplay;
        var board = gameplay.hud!.FindAllInChildren<PanelComponent>().Single(panel => panel.GetType().Name == "GoalPanel");
        var (place, zoom) = (board.placeOnStage, gameplay.camera.zoom);
        driver.Run(2.5f);
        Assert.True(gameplay.camera.zoom < zoom);
        for (; board.active; driver.Run()) Assert.Equal(place, board.placeOnStage); // also while it disappears
    }

    /// <summary>Meanwhile numbers on other panels change, and the counter disappears.</summary>
    [Theory]
    [InlineData("battle/intro/neighbour")]
    [InlineData("battle/intro/night-watch")]
    public void GoalStaysInPlaceWhenOtherPanelsChange(string scene)
    {
        var driver = new Driver(1280, 720);
        VL2.Gallery.Scene.Find(scene)!.Open(driver.stage, GameContent.Load());
        driver.Run(0.1f);
        var board = WindowSystem.Find<HUDScreen>()!.FindAllInChildren<PanelComponent>().Single(panel => panel.GetType().Name == "GoalPanel");
        var place = board.placeOnStage.position;
        for (; board.active; driver.Run()) Assert.Equal(place, board.placeOnStage.position);
    }

    /// <summary>There is enough space for the goal in the fog.</summary>
    [Theory]
    [InlineData("battle/lantern/4")]
    [InlineData("battle/gorvak")]
    [InlineData("battle/intro/toll-gate")]
    public void TheGoalHidesNoLandmarkAndNoGate(string scene)
    {
        var driver = new Driver(1280, 720);
        VL2.Gallery.Scene.Find(scene)!.Open(driver.stage, GameContent.Load());
        driver.Run(0.3f); // the goal disappears as soon as the match has begun
        var gameplay = WindowSystem.Find<GameplayScreen>()!.gameplay;
        var board = gameplay.hud!.FindAllInChildren<PanelComponent>().Single(panel => panel.GetType().Name == "GoalPanel");
        Assert.True(board.isVisible);
        Assert.All(gameplay.camera.ground.FindLandmarks(gameplay.pictures).Select(landmark => landmark.center)
                .Concat(gameplay.battle.walls.objects.SelectMany(wall => wall.pieces)),
            place => Assert.False(board.placeOnStage.Contains(gameplay.cameraFocus.PredictPosition(place)))); // the camera is still zooming out
    }

    /// <summary>With large texts the panel needs space, so it may cover what belongs to others.</summary>
    [Fact]
    public void WithLargeTextsTheGoalHidesNothingOfThePlayersOwn()
    {
        var match = PlayedMatch.On("maps/north/feast-day");
        match.driver.Resize(1280, 720, 1.6f);
        match.driver.Run(0.5f);
        var board = match.gameplay.hud!.FindAllInChildren<PanelComponent>().Single(panel => panel.GetType().Name == "GoalPanel");
        Assert.True(board.isVisible);
        Assert.All(match.points.Where(point => point.owner == match.me),
            point => Assert.False(Cover(board.placeOnStage, Around(match.gameplay.camera.WorldToScreen(point.position)))));
    }

    [Fact]
    public void GoalDoesntCoverArmyStrengthButton()
    {
        var match = PlayedMatch.On("maps/valley/new-roofs");
        match.driver.Resize(1280, 720, 1.4f); // large texts need much space
        match.driver.Key(Key.Tab); // ends the lesson, which hides both
        match.driver.Run(1);
        match.driver.Click(FindButton("Sign|Goal"));
        match.driver.Click(FindButton("Sign|Strength"));
        match.driver.Run(1);
        var goal = match.gameplay.hud!.FindAllInChildren<PanelComponent>().Single(panel => panel.GetType().Name == "GoalPanel");
        Assert.True(goal.isVisible);
        Assert.False(Cover(goal.placeOnStage, FindButton("Sign|Strength").placeOnStage));

        ButtonComponent FindButton(LocalizationKey meaning)
            => match.gameplay.hud!.FindAllInChildren<ButtonComponent>().Single(button => button.meaning == meaning);
    }

    /// <summary>On these maps, a building stands not far from the lower right corner.</summary>
    [Theory]
    [InlineData("valley/first-spark")]
    [InlineData("maize-maze")]
    [InlineData("north/ember-road")]
    [InlineData("whisper-valley")]
    public void OpenArmyStrengthsCoverNoGarrisonNumber(string map)
    {
        var match = PlayedMatch.On($"maps/{map}");
        match.driver.Key(Key.Tab); // ends the lesson, which hides the strengths
        match.driver.Run(5);
        var strengths = match.gameplay.hud!.FindAllInChildren<ButtonComponent>().Single(button => button.meaning == "Sign|Strength");
        match.driver.Click(strengths);
        match.driver.Run(1);
        Assert.InRange(strengths.placeOnStage.height, 80, 120);
        Assert.All(match.gameplay.points.Where(point => point.hud.alpha > 0),
            point => Assert.False(Cover(strengths.placeOnStage, point.hud.place)));
    }

    /// <summary>Some buildings near the border of a section take part in two of them.</summary>
    [Theory]
    [InlineData("valley/long-road")]
    [InlineData("the-king-moves-out")]
    public void EachSectionShowsAllItsBuildings(string map)
    {
        var match = PlayedMatch.On($"maps/{map}");
        foreach (var section in new VL2.Database.Map.MapViewports(match.battle.mapHeader, match.battle.map).places)
        {
            match.battle.multiscreen.SetOffset(-section);
            match.points.MinBy(point => Vector2.Distance(point.position, section))!.SetOwner(match.me);
            match.driver.Run(5);
            var shown = match.gameplay.points.Where(point => point.hud.alpha > 0).Select(point => point.hud.place).ToArray();
            Assert.NotEmpty(shown);
            Assert.All(shown, number => Assert.True(number.xMin > 0 && number.xMax < match.gameplay.size.x));
        }
    }

    /// <summary>Players still see these buildings, and the number of soldiers that they have seen last.</summary>
    [Theory]
    [InlineData("hide-and-seek")]
    [InlineData("night-watch")]
    public void MessagesCoverNoBuildingInTheDark(string map)
    {
        var match = PlayedMatch.On($"maps/valley/{map}");
        match.driver.Run(2);
        var boards = FindBoards(match);
        Assert.NotEmpty(boards);
        Assert.All(match.gameplay.points.Where(point => point.hud.alpha > 0),
            point => Assert.DoesNotContain(boards, board => Cover(board.placeOnStage, Around(match.At(point.position)))));
    }

    /// <summary>The message speaks of this shield, which says how many soldiers come.</summary>
    [Fact]
    public void MessageAboutRaidsDoesntCoverTheirShields()
    {
        PlayerPrefs.SetBool("Battle.Knows.Raid", false);
        var match = PlayedMatch.On("maps/valley/night-watch");
        for (var seconds = 0; !match.driver.Dump().Contains("A horn!"); seconds++)
        {
            Assert.True(seconds < 60, "There is no message");
            match.driver.Run(1);
        }
        var shield = match.gameplay.layers.signs.FindAllInChildren<Sprite>().Single(sprite => sprite.picture?.id == "sign/raid").parent!;
        match.driver.Run(1);
        var message = WindowSystem.Current!.FindInChildren<PanelComponent>()!;
        Assert.False(Cover(message.placeOnStage, new(shield.position.x - 30, shield.position.y - 40, 60, 80)));
    }

    /// <summary>If a hint avoided such a panel, it would jump as soon as the panel is gone.</summary>
    [Fact]
    public void HintsIgnorePanelsThatAreClosing()
    {
        var match = new PlayedMatch();
        var hud = match.gameplay.hud!;
        var (goal, button) = (hud.FindAllInChildren<PanelComponent>().Single(panel => panel.GetType().Name == "GoalPanel"),
            hud.FindAllInChildren<ButtonComponent>().Single(button => button.meaning == "Sign|Goal"));
        match.driver.Click(button);
        match.driver.Run(1);
        Assert.True(goal.isVisible);
        match.driver.Click(button);
        hud.hints.AddText("word", 60);
        match.driver.Run(0.05f);
        Assert.True(goal is { isVisible: false, active: true });
        var place = FindHint();
        match.driver.Run(1);
        Assert.InRange(Vector2.Distance(place, FindHint()), 0, 5);

        Vector2 FindHint() => hud.hints.FindAllInChildren<TextComponent>().Single(line => line.text == "word").placeOnStage.center;
    }

    [Fact]
    public void NoSignHidesAnAlarm()
    {
        var match = new PlayedMatch();
        match.battle.units.Go(match.points.Find(point => point.owner == match.battle.players.players[1])!, match.points[0], 5);
        match.driver.Run(1);
        var signs = match.gameplay.layers.signs.Children;
        var alarm = signs.OfType<RoofMark>()
            .Single(mark => mark.alpha > 0 && mark.FindAllInChildren<Sprite>().Any(sprite => sprite.picture?.id == "sign/alert"));
        Assert.All(signs.OfType<GameplayHUDComponent>(), sign => Assert.True(alarm.depth < sign.depth));
    }

    /// <summary>The signpost shows where to send soldiers, while enemies attack the same place.</summary>
    [Fact]
    public void AnAlarmStandsBesideASignpost()
    {
        var match = PlayedMatch.On("maps/the-king-moves-out");
        match.points[25].SetOwner(match.me);
        match.battle.environment.scroller.values.step = 7;
        match.battle.units.Go(match.points[8], match.points[25], 5);
        match.driver.Run(1);
        var shown = match.gameplay.layers.signs.Children.OfType<RoofMark>().Where(mark => mark.alpha > 0)
            .ToLookup(mark => mark.FindInChildren<Sprite>()!.picture!.id);
        Assert.InRange(MathF.Abs(shown["sign/alert"].Single().position.x - shown["sign/road"].Single().position.x), 40, 60);
    }

    /// <summary>On this map the player starts with one of the beacons that decide the battle, and captures another one, whose bell rings.</summary>
    [Fact]
    public void BeaconSignOverlapsNoOtherSign()
    {
        var match = PlayedMatch.On("maps/valley/three-bells");
        var (own, taken) = (match.gameplay.points[3], match.gameplay.points[7]);
        match.driver.Run(0.5f);
        var goals = FindMarks("sign/goal");
        var start = FindMarks("sign/start").Single(mark => mark.roof.x == own.position.x);
        Assert.InRange(Vector2.Distance(goals.Single(goal => goal.roof == start.roof).position, start.position), 40, 80);
        taken.info.capture.Catch(match.me);
        match.driver.Run(0.5f);
        Assert.Equal(goals.Length - 1, FindMarks("sign/goal").Length);

        RoofMark[] FindMarks(string picture) => [.. match.gameplay.layers.signs.Children.OfType<RoofMark>()
            .Where(mark => mark.alpha > 0.1f && mark.FindInChildren<Sprite>()!.picture!.id == picture)];
    }

    /// <summary>
    /// The numbers of buildings stay visible, and so does the text above a new forge. Some buildings are just below the bar with the players.
    /// </summary>
    [Theory]
    [InlineData("battle/alarms")]
    [InlineData("battle/alarms/friends")]
    public void TextsAboveRoofsDontCoverNumbers(string scene)
    {
        var match = new PlayedMatch(scene, ownPoints: 0);
        match.driver.Run(0.8f); // the texts of the forges are visible by then
        var signs = match.gameplay.layers.signs;
        var boards = signs.FindAllInChildren<PanelComponent>().Where(board => board.isVisible).Select(board => board.placeOnStage).ToArray();
        var alarms = signs.Children.OfType<RoofMark>().Where(mark => mark.alpha > 0)
            .SelectMany(mark => mark.FindAllInChildren<Sprite>()).Where(sprite => sprite.picture?.id == "sign/alert").ToArray();
        Assert.NotEmpty(boards);
        Assert.All(boards, board => Assert.True(board.width > 0));
        Assert.NotEmpty(alarms);
        Assert.All(match.gameplay.points, point => Assert.DoesNotContain(boards, board => board.Contains(point.hud.place.center)));
        foreach (var numbers in match.gameplay.points.Select(point => point.hud.place).Concat(boards))
            Assert.All(alarms, alarm => Assert.False(numbers.Contains(alarm.worldTransform.Apply(new(0, -20)))));
    }

    /// <summary>A player who reads the forecast may choose another target, and has to see all of them.</summary>
    [Fact]
    public void TheForecastOfAnAttackHidesNoBuildingWhereThereIsRoom()
    {
        var match = PlayedMatch.On("maps/two-fords");
        var home = match.points.Find(point => point.owner == match.me)!;
        match.Drag(match.At(home.index), match.At(PlayedMatch.freeLand));
        var forecast = match.gameplay.hud!.FindAllInChildren<WindowComponent>()
            .Single(part => part.GetType().Name == "AttackParametersPanelComponent");
        foreach (var target in match.points.Where(point => point != home))
        {
            match.driver.Move(match.At(target.index));
            match.driver.Run(0.8f);
            AssertHidesNothing(match.gameplay, forecast.Children.OfType<PanelComponent>().Single());
        }
    }

    [Fact]
    public void AttackForecastWithLargeTextsCoversNoBuilding()
    {
        var gameplay = OpenWithLargeTexts("battle/attack");
        var forecast = gameplay.hud!.FindAllInChildren<WindowComponent>().Single(part => part.GetType().Name == "AttackParametersPanelComponent");
        AssertHidesNothing(gameplay, forecast.Children.OfType<PanelComponent>().Single());
    }

    /// <summary>The towers that open the gates are close to other buildings.</summary>
    [Fact]
    public void GateKeySignsStayAtTheirTowersWithLargeTexts()
    {
        var gameplay = OpenWithLargeTexts("battle/walls/keys");
        var keys = gameplay.layers.signs.Children.OfType<RoofMark>().Where(mark => mark.alpha > 0)
            .Select(mark => (tip: mark.position, middle: mark.position - new Vector2(0, mark.room.y / 2))).ToArray();
        Assert.NotEmpty(keys);
        var marked = keys.Select(key => gameplay.points.MinBy(point => Vector2.Distance(key.tip, point.hud.position))!.info.index);
        Assert.Equal([4, 6], marked.Distinct().Order());
        Assert.All(gameplay.points, point => Assert.DoesNotContain(keys, key => point.hud.place.Contains(key.middle)));
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(960, 540)]
    public void LessonWithLargeTextsDoesntCoverBuildingMenu(int width, int height)
    {
        var beginner = new FingerFollower("battle/lesson/menu");
        beginner.driver.Resize(width, height, 1.6f);
        beginner.Watch(1);
        var hud = beginner.gameplay.hud!;
        var (menu, words) = (hud.FindAllInChildren<PanelComponent>().Single(panel => panel.GetType().Name == "BuildingMenuComponent"),
            hud.FindInChildren<LessonComponent>()!);
        Assert.True(menu.isVisible && words.isVisible);
        Assert.InRange(menu.placeOnStage.yMin, words.placeOnStage.yMax, hud.size.y);
        Assert.InRange(menu.placeOnStage.yMax, 0, hud.size.y);
    }

    /// <summary>The red tower is just above a grey one.</summary>
    [Fact]
    public void LargeNumbersHideNoOtherBuilding()
    {
        var match = PlayedMatch.On("maps/valley/toll-gate");
        match.driver.Resize(1280, 720, 1.6f);
        foreach (var point in match.points) point.SetOwner(match.battle.players.players[1]);
        match.driver.Run(1);
        Assert.All(match.gameplay.points, point => Assert.DoesNotContain(match.points,
            other => other != point.info && point.hud.place.Contains(match.At(other.position + new Vector2(0, 50)))));
    }

    /// <summary>Players aim at what they see, while panels come and go.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(1.6f)]
    public void TheLandKeepsItsPlaceWhenALessonEndsAndWhileAHintIsRead(float interfaceScale)
    {
        var match = PlayedMatch.On("maps/valley/new-roofs");
        match.driver.Resize(1280, 720, interfaceScale);
        match.driver.Run(5);
        var places = FindPlaces();
        match.driver.Key(Key.Tab);
        match.driver.Run(3);
        Assert.False(match.battle.tutorials.isRunning);
        Assert.Equal(places, FindPlaces());
        WindowSystem.Show<HintsScreen>(screen => screen.OnParametersPass(match.gameplay.hud!, "Sight|Wall", [match.points[0].position]));
        match.driver.Run(3);
        Assert.Equal(places, FindPlaces());

        Vector2[] FindPlaces() => [.. match.points.Select(point => match.At(point.position))];
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(640, 480)]
    public void HintWithoutTargetDoesntCoverOwnVillage(int width, int height)
    {
        var match = PlayedMatch.On("maps/eight-lanterns");
        match.driver.Resize(width, height, interfaceScale: 1);
        match.driver.Run(5);
        WindowSystem.Show<HintsScreen>(screen => screen.OnParametersPass(match.gameplay.hud!, "Sight|Lantern", []));
        match.driver.Run(1);
        var words = WindowSystem.Current!.FindInChildren<SpeechComponent>()!.placeOnStage;
        var home = match.points.Single(point => point.owner == match.me);
        var flag = new Vector2(0, match.gameplay.points[home.index].visual.view.top);
        Assert.False(words.Contains(match.At(home.position)) || words.Contains(match.At(home.position + flag)));
    }

    /// <summary>Players look for the places that a text is about, and see where their soldiers are.</summary>
    [Theory]
    [InlineData("hide-and-seek", "Sight|Shade", 9)]
    [InlineData("toll-gate", "Sight|Key", 6)]
    [InlineData("long-road", "Sight|Road", 3)]
    [InlineData("toad-pond", "Sight|Toad", 0)]
    public void AnExplanationHidesNoBuilding(string map, string text, int about)
    {
        var match = PlayedMatch.On($"maps/valley/{map}");
        match.driver.Run(6);
        WindowSystem.Show<HintsScreen>(screen => screen.OnParametersPass(match.gameplay.hud!, text, [match.points[about].position]));
        match.driver.Run(1);
        var words = WindowSystem.Current!.FindInChildren<SpeechComponent>()!.placeOnStage;
        Assert.All(match.points.Where(point => match.gameplay.perception.IsVisible(point)),
            point => Assert.False(words.Contains(match.At(point.position + new Vector2(0, 30)))));
    }

    [Fact]
    public void ReplayPanelsFitOnScreenWithLargeTexts()
    {
        var gameplay = OpenWithLargeTexts("battle/replay");
        var names = gameplay.hud!.FindAllInChildren<TextComponent>()
            .Where(text => text.isActiveInTree && text.FindInParents<WoodenPanelComponent>() != null).ToArray();
        Assert.NotEmpty(names);
        Assert.All(names, name => Assert.InRange(name.placeOnStage.yMax, 0, WindowSystem.screen.yMax));
    }

    private static GameplayComponent OpenWithLargeTexts(string scene)
    {
        var driver = new Driver(interfaceScale: 1.6f);
        VL2.Gallery.Scene.Find(scene)!.Open(driver.stage, GameContent.Load());
        driver.Run(1.5f);
        return WindowSystem.Find<GameplayScreen>()!.gameplay;
    }

    private static void AssertHidesNothing(GameplayComponent gameplay, string name)
        => AssertHidesNothing(gameplay, gameplay.hud!.FindAllInChildren<PanelComponent>().Single(panel => panel.GetType().Name == name));

    private static void AssertHidesNothing(GameplayComponent gameplay, PanelComponent board)
    {
        Assert.True(board.isVisible);
        Assert.All(gameplay.battle.gameplay.points,
            point => Assert.False(Cover(board.placeOnStage, Around(gameplay.camera.WorldToScreen(point.position)))));
        Assert.All(gameplay.hud!.FindAllInChildren<TipSourceComponent>()
            .Where(part => part.description?.StartsWith("player ", StringComparison.Ordinal) == true),
            player => Assert.False(Cover(board.placeOnStage, player.placeOnStage)));
    }

    /// <summary>The area of a house and its number, without margins.</summary>
    private static PanelComponent[] FindBoards(PlayedMatch match) => [.. match.gameplay.hud!.FindAllInChildren<PanelComponent>()
        .Where(board => board is { isVisible: true, isActiveInTree: true })];

    private static Rect Around(Vector2 foot) => new(foot.x - 30, foot.y - 45, 60, 70);

    private static bool Cover(Rect one, Rect other)
        => one.xMin < other.xMax && other.xMin < one.xMax && one.yMin < other.yMax && other.yMin < one.yMax;
}
